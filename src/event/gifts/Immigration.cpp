/*
 * Serves two event types with one page, which shows the first quest of the event, the item it
 * gives and a single button. The type decides which passport is meant and is sent along with the
 * request for kingdoms. The type opened last is remembered, because EventImmigrant_Refresh and
 * EventImmigrant_GetMsg take none.
 */
#include "event/gifts/Immigration.h"

#include "Enum/DataFile.h"
#include "Enum/EventType.h"
#include "Enum/Task.h"
#include "UISystem/AppStore.h"
#include "UISystem/ItemRow.h"
#include "core/City.h"
#include "core/Module.h"
#include "core/Packet.h"
#include "core/Waiting.h"
#include "event/EventPage.h"
#include "event/Quests.h"
#include "protobuf/draw2.pb.h"
#include "protobuf/server2.pb.h"

namespace {
struct State {
  // Set by Open before the page opens. Until then, refreshes and EventImmigrant_GetMsg refer to
  // type A.
  int m_EventImmigrantType = SOLO_EVENT_IMMIGRATION_A;
} state;

// Requests the kingdoms to which the player can move. The response opens their list.
void RequestKingdoms(int type) {
  protocol::ServerMapReq request;
  request.set_uid(0);
  // Type 0 stands for no particular event, so the field is left unset.
  if (type) request.set_optype(type);
  WaitingConnnect_Start();
  Packet_Full(SERVER_MAP_REQ, request);
}

int ItemOf(int type) { return type == SOLO_EVENT_IMMIGRATION_A ? kPassportA : kPassportB; }

void ShowItem(const EventPage& page, const protocol::TurntableQuest& quest) {
  // Without a quest item, the page shows one passport of the event's type.
  const ItemCount item =
      quest.items_size() ? ItemCount{quest.items(0).id(), quest.items(0).amount()} : ItemCount{ItemOf(page.type), 1};
  // Checked only when the page opens; otherwise each repaint would lead the player to the store
  // again.
  if (page.cause == kPageOpened && !GetGameData(DataFileItem, item.id)) Util_ItemIDNotFoundAndGoToStore();
  UI_ShowItem(page, item, {.icon = "Item"});
}

// The button first claims the quest's reward, the passport, and then uses it.
void Paint(const EventPage& page) {
  constexpr Color kPlain{255, 255, 255}, kRed{255, 0, 0};
  const auto& quests = page.data().quests->quests();
  const protocol::TurntableQuest& quest = quests.empty() ? protocol::TurntableQuest::default_instance() : quests[0];
  // Any status but QSTATUS_FINISH counts as claimed. Without a quest, isClaimed is false, and the
  // button below is disabled.
  const bool opened = Event_IsEventOpened(page.type), isClaimed = !quests.empty() && quest.status() != QSTATUS_FINISH;
  const bool uses = opened && isClaimed, owns = Util_GetItemCount(ItemOf(page.type)) > 0;
  Write(page, "Text", GetGameTextChar(page.row().GetChar("Desc")));
  Say(page, "TipsTitle", "LC_EVENT_EVENT_title_tips");
  ShowItem(page, quest);
  Say(page, "Tip", uses ? "LC_EVENT_service_immigration_2" : "LC_EVENT_service_immigration_1");
  UI_GetText(page, "Tip").setTextColor(uses ? kRed : kPlain);
  const Button act = UI_GetButton(page, "Act");
  Say(page, "Act", !uses ? "LC_OTHER_PrizeCenter_Button" : owns ? "LC_COMMON_Use" : "LC_EVENT_Daily_recharge_btn_1");
  act.loadTextureNormal(isClaimed ? "ui_button_2.png" : "ui_button_1.png");
  // Claiming needs no passport, but using one does: after the claim, the button is disabled with 0
  // passports and enabled with 1.
  act.setEnabled(opened && !quests.empty() && (!isClaimed || owns));
  act.addTouchEventListener(
      [type = page.type, isClaimed, id = quest.id()] { isClaimed ? RequestKingdoms(type) : Quest_Claim(type, id); });
}

void Open(int type) {
  state.m_EventImmigrantType = type;
  EventPage_Open(type);
}
}  // namespace

void EventImmigrant_Open(int type) {
  // Other types are ignored, so the state holds one of the two events.
  if (type == SOLO_EVENT_IMMIGRATION_A || type == SOLO_EVENT_IMMIGRATION_B) Open(type);
}
void EventImmigrant_Refresh() { EventPage_Refresh(state.m_EventImmigrantType); }
void EventImmigrant_SetMsg(Held<protocol::TurntableQuestList> quests) { Event_TurntableQuestListNtf(std::move(quests)); }
Held<protocol::TurntableQuestList> EventImmigrant_GetMsg() { return Event_Data(state.m_EventImmigrantType).quests; }
void EventImmigrant_UseItem(int itemID) {
  // Item 909 gives type A and 910 type B. Any other item gives 0, and the request then names no
  // type.
  RequestKingdoms(itemID == kPassportA ? SOLO_EVENT_IMMIGRATION_A : itemID == kPassportB ? SOLO_EVENT_IMMIGRATION_B : 0);
}

MODULE(Events, Immigration) {
  state = {};
  // The server sends the quest without a request.
  Event_Is({SOLO_EVENT_IMMIGRATION_A, SOLO_EVENT_IMMIGRATION_B},
           {.asks = {}, .page = "UI/Event_Immigration", .paint = Paint, .open = Open, .hasReward = Quest_CanClaim});
}
