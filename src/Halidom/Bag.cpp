#include "Halidom/Bag.h"

#include "Enum/DataFile.h"
#include "Enum/Item.h"
#include "UISystem/ItemInfo.h"
#include "core/GameData.h"
#include "core/Host.h"
#include "core/Module.h"
#include "core/Text.h"
#include "outside/NotAvailable.h"

// How many of these pieces make their treasure; "" when no treasure is made of them.
static std::string PiecesOfTreasure(int itemId) {
  const zgame::CDataManager& data = GetDataManager();
  for (int i = 0; i < data.GetDataSize(DataFileTreasureBase); ++i) {
    const zgame::DataRow treasure = data.GetGameDataByIndex(DataFileTreasureBase, i);
    if (treasure.GetInt("PiecesID") != itemId) continue;
    const std::vector<std::string> cost = Split(treasure.GetChar("ComposeCost"), '#');
    return cost.size() > 1 ? cost[1] : "";
  }
  return "";
}

void Halidom_BagOpenMaxInfo(int) { NotAvailable(__func__); }
void Halidom_BagOpenDetail(int) { NotAvailable(__func__); }

MODULE(Features, HalidomBag) {
  ItemInfo_On(ITEM_OP_TREASURE, [](const TappedItem& tapped) { Halidom_BagOpenMaxInfo(tapped.id); });
  ItemInfo_On(ITEM_OP_TREASURE_PIECE, [](const TappedItem& tapped) {
    if (tapped.mark != kInfoOfPieces) return Halidom_BagOpenDetail(tapped.id);
    tapped.showText(GameTextStringReplace(tapped.description(), PiecesOfTreasure(tapped.id), 1));
  });
}
