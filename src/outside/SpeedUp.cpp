#include "outside/SpeedUp.h"

#include <cmath>

#include "Enum/DataFile.h"
#include "Enum/Item.h"
#include "ProgManager/Queues.h"
#include "SceneMap/city/MainCity.h"
#include "UISystem/Changed.h"
#include "UISystem/Icon.h"
#include "UISystem/ItemUse.h"
#include "UISystem/Period.h"
#include "UISystem/Tips.h"
#include "UISystem/UI.h"
#include "core/GameData.h"
#include "core/Host.h"
#include "host/AccountData.h"
#include "host/DataManager.h"
#include "host/Log.h"
#include "host/ProgManager.h"

namespace {
const char* const kPage = "UI/ui_SpeedUpList";

struct State {
  int m_type = 0;
  int64_t m_id = 0;
} state;

void Use(int item, int64_t count = 1) {
  Util_UseItem(item, count, "SpeedUp#" + std::to_string(state.m_type) + "#" + std::to_string(state.m_id));
}

int SecondsOf(int item) {
  const zgame::DataRow row = GetGameData(DataFileItem, item);
  return row.GetInt("INT_OpType") == ITEM_OP_HOURGLASS ? row.GetInt("INT_OpValue") : 0;
}

// Returns hourglasses that cover the remaining time, small ones first. Empty if the player has too few.
ItemList ItemsFor(double secondsLeft) {
  int64_t seconds = std::llround(std::ceil(secondsLeft));
  std::multimap<int64_t, ItemCount> used;  // by the seconds that one of them saves
  for (const auto& [item, count] : GetAccountData().GetProItems())
    if (const int each = SecondsOf(item); each > 0 && count > 0) used.emplace(each, ItemCount{item, count});
  for (auto& [each, item] : used) {
    item.count = std::clamp<int64_t>((seconds + each - 1) / each, 0, item.count);
    seconds -= each * item.count;
  }
  if (seconds > 0) return {};
  ItemList enough;
  for (auto& [each, item] : used) {  // leave out those that the larger ones have made unnecessary
    const int64_t spared = std::min(item.count, -seconds / each);
    seconds += each * spared;
    if (item.count > spared) enough.push_back({item.id, item.count - spared});
  }
  return enough;
}

// The last minutes of a build are free, so they need no hourglasses.
ItemList ItemsToFinish(int64_t end) {
  return ItemsFor(GetSecondsLeft(end) - (state.m_type == enProgType_Build ? GetUserFreeTime() / 1000.0 : 0));
}

void ShowFinishButton(const Page& page, int64_t end) {
  std::string taken;
  for (const auto& [item, count] : ItemsToFinish(end))
    taken += (taken.empty() ? "" : ", ") + GetGameTextChar(GetGameData(DataFileItem, item).GetChar("STR_LC_T")) + " x" +
             std::to_string(count);
  Show(page, "AtOnce", !taken.empty());
  Say(page, "Takes", "LC_COMMON_Speed_Up_Takes", {taken});
  Say(page, "End", "LC_COMMON_Speed_Up_End");
  OnTouch(page, "End", [end] {
    SpeedUp_ClosePage();  // a second tap would use the same items again
    for (const auto& [item, count] : ItemsToFinish(end)) Use(item, count);
    if (state.m_type == enProgType_Build) maincity_FinishForFree(static_cast<int>(state.m_id));
  });
}

void AddItem(const Page& page, int item, int64_t count) {
  const zgame::DataRow row = GetGameData(DataFileItem, item);
  if (!SecondsOf(item)) return;
  const Layout line = UI_AddRow(UI_GetListView(page, "Items"), UI_GetNode(page, "Item"));
  Util_SetIcon(UI_GetImageView(line, "Icon"), row);
  Write(line, "ItemName", GetGameTextChar(row.GetChar("STR_LC_T")) + " x " + std::to_string(count));
  Button use = UI_GetButton(line, "Use");
  use.setTitleText(GetGameTextChar("LC_BUILD_Menu_Use"));
  use.addTouchEventListener([item] { Use(item); });
}
}  // namespace

void SpeedUp_OpenSpeedUpPage(int progType, int64_t progID) {
  state = {progType, progID};
  const Page page = UI_CreatePageLayerByFileName(kPage);
  Say(page, "Title", "LC_COMMON_Speed_Up");
  Say(page, "None", "LC_BUILD_Menu_NoItems");
  OnTouch(page, "Close", SpeedUp_ClosePage);
  Items_Changed.on(page, SpeedUp_UpdateData);
  SpeedUp_UpdateData();
}

void SpeedUp_UpdateData() {
  const Page page = UI_GetPageLayerByName(kPage);
  if (!page) return;
  const zgame::ZGProperty queue = GetProgManager().GetProgData(state.m_type, static_cast<int>(state.m_id)).GetSubParam();
  if (!queue || queue.GetBoolean("IsWait")) return SpeedUp_ClosePage();  // the queue has ended
  if (!UI_ShowPeriod(page, queue.GetInt64("ProgStart"), queue.GetInt64("ProgEnd"), {}, SpeedUp_ClosePage)) return;
  if (state.m_type == enProgType_Build && maincity_CanFinishForFree(queue)) {
    SpeedUp_ClosePage();  // the player can finish the build free
    return Tip("LC_BUILD_Free_Now");
  }
  ListView items = UI_GetListView(page, "Items");
  items.removeAllItems();
  for (const auto& [item, count] : GetAccountData().GetProItems()) AddItem(page, item, count);
  Show(page, "None", items.getItemsCount() == 0);
  ShowFinishButton(page, queue.GetInt64("ProgEnd"));
}

void SpeedUp_RefreshDiamond() { zgame::Note(__func__); }

void SpeedUp_ClosePage() { UI_ClosePageLayerByName(kPage); }
void SpeedUp_PerClear() { state = {}; }

// The stand-in page has no button for many items. The game calls both functions in every frame, so they aren't logged.
int64_t SpeedUp_GetPopBtachUseButtonLastShowTime() { return 0; }
void SpeedUp_SetBtachUseButtonState(bool) {}
