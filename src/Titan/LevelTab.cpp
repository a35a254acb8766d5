#include "Titan/LevelTab.h"

#include "Enum/DataFile.h"
#include "Titan/Detail.h"
#include "Titan/Growth.h"
#include "Titan/ItemSources.h"
#include "UISystem/ExpItems.h"
#include "UISystem/UI.h"
#include "core/City.h"
#include "protobuf/titan3.pb.h"

namespace {
// Returns the experience that the next level takes or, at the highest level, what that level took.
int64_t NeededFor(const Titan& titan) {
  const int next = std::min(titan.info->level() + 1, std::max(Titan_MostLevel(titan), titan.info->level()));
  return GetGameData(DataFileTitanLevelEXP, next, titan.row.GetInt("Type")).GetInt64("NeedExp");
}

// Uses one item per tap, without waiting for the last response. If the player has none, shows where to get it.
void UseExpItem(int titanId, int item) {
  if (Util_GetItemCount(item) <= 0) return TitanDetail_OpenItemSourcePage(item);
  protocol::TitanLevelReq request;
  request.set_id(titanId);
  request.set_itemid(item);
  request.set_cnt(1);
  request.set_auto_(0);
  TitanDetail_AskForLevel(request, false);
}

void AskForNextLevel(int titanId) {
  const Titan titan = Titan_Get(titanId);
  if (!titan.own || titan.info->level() >= Titan_MostLevel(titan)) return;
  TitanDetail_ShowExpItemsConfirmPage(titanId, TitanDetail_CalculateNeedExpItems(NeededFor(titan) - titan.info->exp()),
                                      titan.info->level() + 1);
}
}  // namespace

void TitanDetail_ShowExpItemsConfirmPage(int titanId, const ExpItems& items, int toLevel) {
  const std::string text = items.enough ? GameTextStringReplace(GetGameTextChar("LC_COMMON_Titan_Level_Up_Tips"), toLevel, 1)
                                        : GetGameTextChar("LC_COMMON_Titan_Auto_Upgrade_Des");
  const auto askAgain = [=] { AskForNextLevel(titanId); };
  const auto levelUp = [=] {
    // If the titan has leveled up meanwhile, the next level has another price, so the player must confirm again.
    if (Titan_Get(titanId).info->level() + 1 != toLevel) return askAgain();
    protocol::TitanLevelReq request;
    request.set_id(titanId);
    request.set_itemid(0);
    request.set_cnt(0);
    request.set_auto_(1);
    TitanDetail_AskForLevel(request, true);
  };
  ExpItems_Confirm("UI/Titan_useexp", text, items, levelUp, askAgain);
}

void TitanDetail_ShowLevelTab(const Node& panel, const Titan& titan) {
  const int64_t need = NeededFor(titan);
  for (const Node& part : panel.getChildren()) part.setVisible(need > 0);  // hidden if the table doesn't contain the level
  if (!titan.own || need <= 0) return;
  const bool highest = titan.info->level() >= Titan_MostLevel(titan);
  const int64_t gathered = highest ? need : titan.info->exp();
  UI_GetLoadingBar(panel, "ExpBar").setPercent(Percent(gathered, need));
  Write(panel, "Exp", std::to_string(gathered) + "/" + std::to_string(need));
  Show(panel, "Highest", highest);
  Say(panel, "Highest", "LC_COMMON_Titan_Level_MAX");
  Show(panel, "ExpItems", !highest);
  if (highest) return;
  const Node items = UI_GetNode(panel, "ExpItems");
  const int id = titan.id();
  Say(items, "ItemsTitle", "LC_COMMON_Titan_Detail_EXP_Item_Title");
  const bool any = ExpItems_Show(items, m_ExpItemList, [=](int item) { UseExpItem(id, item); });
  Say(items, "LevelUp", "LC_COMMON_Titan_Detail_Quick_Upgrade");
  UI_GetNode(items, "LevelUp").setEnabled(any);
  OnTouch(items, "LevelUp", [=] { AskForNextLevel(id); });
}
