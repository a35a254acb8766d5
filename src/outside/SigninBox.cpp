#include "outside/SigninBox.h"

#include "Enum/DataFile.h"
#include "UISystem/AwardBox.h"
#include "UISystem/UIManager.h"
#include "core/GameData.h"
#include "core/Text.h"
#include "host/Log.h"

using zgame::Note;

void SigninBox_OpenPreviewPage(const std::vector<SignBoxReward>& rewards, int itemID) {
  UI_ClosePageLayerByName("UI/Event_chest");  // the player may have opened this preview from the preview of a chest
  ItemList items;
  for (const SignBoxReward& reward : rewards) items.push_back({reward.ItemId, reward.ItemCnt});
  Event_OpenAwardBoxByID(items, GetGameTextChar(GetGameData(DataFileItem, itemID).GetChar("STR_LC_T")), "");
}
void SigninBox_SetBoxItemID(int) { Note(__func__); }
