/*
 * Shows one event page with three tabs: the store, the alliance feast and the prayers. This code
 * paints the store, and the feast and prayer code paint the other two. The data of the two wheels
 * lie under two event types, and the store's data lie with the first. The second type has no page
 * of its own: opening it leads to the page of the first, but its draws are reported under its own
 * type.
 */
#include "event/festival/ThanksGivenDay.h"

#include "Enum/Cmd.h"
#include "Enum/EventType.h"
#include "core/Module.h"
#include "event/ChestBar.h"
#include "event/EventTabs.h"
#include "event/Stores.h"
#include "event/festival/ThanksGivenFeast.h"
#include "event/festival/ThanksGivenPray.h"
#include "host/Actions.h"
#include "protobuf/draw3.pb.h"
#include "protobuf/shop2.pb.h"

namespace {
constexpr int kType = SPECIAL_EVENT_THANKS_GIVING, kOtherWheel = SOLO_EVENT_THANKS_GIVING_SECOND_TURN_TABLE;

// Reads the wheel without a check, so the page must not open before the wheel is received.
// Event_ThanksGivenDay_OpenPage makes sure of that.
void PaintStore(const EventPage& page) {
  constexpr int kPoints = 10;  // for each prayer that costs an item
  const Node panel = UI_GetNode(page, "Store");
  const protocol::TurntableList& wheel = *page.data().wheel;
  Say(panel, "PointsTitle", "LC_EVENT_EVENT_my_glory_point");
  Write(panel, "Points", Whole(wheel.curpoint()));
  Say(panel, "Tip1", "LC_EVENT_Thansgiving_S_3", {kPoints});
  Say(panel, "Tip2", "LC_EVENT_Thanksgiving_event_1");
  // The number above and this bar use the same points of the same wheel, so they agree.
  ChestBar_Show(UI_GetNode(panel, "Chests"), PointChests_Of(wheel.chests()), wheel.curpoint());
  Exchange_ShowRows(panel, page.type);
}

void Paint(const EventPage& page) {
  // Repaints skip the timeline. Otherwise it would start again with each change of the data.
  if (page.cause == kPageOpened) zgame::PlayTimeline(page, true);
  Say(page, "Title", "LC_STORE_ITM_SKIN_Thanksgiving");
  // Only the feast has its own request and a condition for opening, since its data belong to
  // another event type and need an alliance.
  EventTabs_Show(page, {{.caption = "LC_OTHER_exchange_code_button", .panel = "Store", .paint = PaintStore},
                        {.caption = "LC_STORE_ITM_SKIN_Thanksgiving",
                         .panel = "Rewards",
                         .paint = ThanksGiven_PaintFeast,
                         .asks = {AskFeast},
                         .mayOpen = ThanksGiven_MayFeast},
                        {.caption = "LC_ALLIANCE_guild_pray1", .panel = "Prayers", .paint = ThanksGiven_PaintPrayers}});
}
}  // namespace

void Event_ThanksGivenDay_OpenPageSure() {
  const EventData &data = Event_Data(kType), &other = Event_Data(kOtherWheel);
  // A wheel without prizes counts as not ready, like a missing store. In that case nothing opens
  // and nothing is requested.
  if (data.store && data.wheel->nodes_size() && other.wheel->nodes_size()) Event_ThanksGivenDay_OpenPage();
}
// Less strict than Event_ThanksGivenDay_OpenPageSure: only the first wheel and a running event are
// required.
void Event_ThanksGivenDay_OpenPage() {
  if (Event_HasEventByType(kType) && Event_ThanksGivenDay_GetMsg()) EventPage_Open(kType);
}
void Event_ThanksGivenDay_Refresh() { EventPage_Refresh(kType); }

Held<protocol::TurntableList> Event_ThanksGivenDay_GetMsg() { return Event_Data(kType).wheel; }
void Event_ThanksGivenDay_SetMsg(Held<protocol::TurntableList> wheel) {
  Event_Keep(kType, TURNTABLE_LIST_ACK, &EventData::wheel, std::move(wheel));
}
// Same message and same field as for the first wheel. Only the event type keeps the two apart, so
// mixing them up would overwrite the other wheel.
void Event_ThanksGivenDay_SetOtherMsg(Held<protocol::TurntableList> wheel) {
  Event_Keep(kOtherWheel, TURNTABLE_LIST_ACK, &EventData::wheel, std::move(wheel));
}
void Event_ThanksGivenDay_SetExchangeMsg(Held<protocol::ProExchangeStoreList> store) {
  Event_Keep(kType, EXCHANGE_STORE_LIST_ACK, &EventData::store, std::move(store));
}

MODULE(Events, ThanksGivenDay) {
  EventAsk otherWheel = AskWheel;
  // The argument is ignored on purpose. The page asks for its own type, but this request must name
  // the second wheel.
  otherWheel.send = [](int) { AskWheel.send(kOtherWheel); };
  otherWheel.about = kOtherWheel;
  Event_Is({kType}, {.asks = {AskWheel, otherWheel, AskStore},
                     .page = "UI/Event_ThanksGivenDay",
                     .paint = Paint,
                     .drawn = ThanksGiven_ShowPrayed});
  // Draws on the second wheel arrive under this type, so it needs the handler for prizes too.
  Event_Is({kOtherWheel}, {.asks = {}, .open = [](int) { Event_GotoByType(kType); }, .drawn = ThanksGiven_ShowPrayed});
}
