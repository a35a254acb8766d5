#include "outside/SigninBox.h"

#include "Enum/DataFile.h"
#include "Enum/Item.h"
#include "UISystem/AwardBox.h"
#include "UISystem/ItemInfo.h"
#include "core/GameData.h"
#include "core/Module.h"
#include "core/Text.h"
#include "host/Log.h"

using zgame::Note;

bool SigninBox_OpenPreviewPage(const std::vector<SignBoxReward>& rewards, int itemID) {
  ItemList items;
  for (const SignBoxReward& reward : rewards) items.push_back({reward.ItemId, reward.ItemCnt});
  return Event_OpenAwardBoxByID(items, GetGameTextChar(GetGameData(DataFileItem, itemID).GetChar("STR_LC_T")), "");
}
void SigninBox_SetBoxItemID(int) { Note(__func__); }

MODULE(Pages, SigninBox) {
  ItemInfo_On(ITEM_OP_SIGNIN_BOX, [](const TappedItem& tapped) {
    std::vector<SignBoxReward> rewards;
    for (const ItemCount& item : GetItemList(tapped.item.GetChar("SignReward")))
      rewards.push_back({.Id = static_cast<int>(rewards.size()) + 1, .ItemId = item.id, .ItemCnt = item.count});
    if (!SigninBox_OpenPreviewPage(rewards, tapped.id)) tapped.showText(tapped.description());  // it lies in a chest itself
  });
}
