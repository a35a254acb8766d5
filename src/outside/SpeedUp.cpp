#include "outside/SpeedUp.h"

#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/Item.h"
#include "ProgManager/Queues.h"
#include "UISystem/Icon.h"
#include "UISystem/Period.h"
#include "UISystem/UI.h"
#include "core/GameData.h"
#include "core/Host.h"
#include "core/Module.h"
#include "core/Packet.h"
#include "core/Waiting.h"
#include "gamestate/DeviceEvents.h"
#include "core/LogoutCleanup.h"
#include "host/AccountData.h"
#include "host/DataManager.h"
#include "host/ProgManager.h"
#include "protobuf/item.pb.h"

namespace {
const char* const kPage = "UI/ui_SpeedUpList";

struct State {
  int m_type = 0;
  int64_t m_id = 0;
} state;

void Use(int item) {
  protocol::UseItemInfo request;
  request.set_itemid(item);
  request.set_itemcnt(1);
  request.set_param("SpeedUp#" + std::to_string(state.m_type) + "#" + std::to_string(state.m_id));
  WaitingConnnect_Start();  // a second tap would spend another on a queue that may have ended
  Packet_Full(USE_ITEM_REQ, request);
}

void AddItem(const Page& page, int item, int64_t count) {
  const zgame::DataRow row = GetGameData(DataFileItem, item);
  if (row.GetInt("INT_OpType") != ITEM_OP_HOURGLASS) return;
  Layout line = UI_GetCloneLayout(UI_GetLayout(page, "Item"));
  Util_SetIcon(UI_GetImageView(line, "Icon"), row);
  Write(line, "ItemName", GetGameTextChar(row.GetChar("STR_LC_T")) + " x " + std::to_string(count));
  Button use = UI_GetButton(line, "Use");
  use.setTitleText(GetGameTextChar("LC_BUILD_Menu_Use"));
  use.addTouchEventListener([item] { Use(item); });
  UI_GetListView(page, "Items").pushBackCustomItem(line);
}
}  // namespace

void SpeedUp_OpenSpeedUpPage(int progType, int64_t progID) {
  state = {progType, progID};
  const Page page = UI_CreatePageLayerByFileName(kPage);
  Say(page, "Title", "LC_COMMON_Speed_Up");
  Say(page, "None", "LC_BUILD_Menu_NoItems");
  OnTouch(page, "Close", SpeedUp_ClosePage);
  SpeedUp_UpdateData();
}

void SpeedUp_UpdateData() {
  const Page page = UI_GetPageLayerByName(kPage);
  if (!page) return;
  const zgame::CZGBaseData queue = GetProgManager().GetProgData(state.m_type, static_cast<int>(state.m_id));
  if (!queue || queue.GetSubParam().GetBoolean("IsWait")) return SpeedUp_ClosePage();  // it has ended
  UI_ShowPeriod(page, queue.GetSubParam().GetInt64("ProgStart"), queue.GetSubParam().GetInt64("ProgEnd"), {}, SpeedUp_ClosePage);
  ListView items = UI_GetListView(page, "Items");
  items.removeAllItems();
  for (const auto& [item, count] : GetAccountData().GetProItems()) AddItem(page, item, count);
  Show(page, "None", items.getItemsCount() == 0);
}

void SpeedUp_RefreshDiamond() { SpeedUp_UpdateData(); }
void SpeedUp_ClosePage() { UI_ClosePageLayerByName(kPage); }
void SpeedUp_PerClear() { state = {}; }

// The button never pops up, as nothing but its page shows it; hiding it runs every frame.
int64_t SpeedUp_GetPopBtachUseButtonLastShowTime() { return 0; }
void SpeedUp_SetBtachUseButtonState(bool) {}

MODULE(Pages, SpeedUp) {
  Logout_OnCleanUp(LogoutPlace::SpeedUp, SpeedUp_PerClear);
  OnClosedByBackKey(kPage, SpeedUp_ClosePage);
}
