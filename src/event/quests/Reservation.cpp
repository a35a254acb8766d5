/*
 * Shows a single sign-up page with its rewards and running total, all drawn from one held message.
 * The info reply replaces that message, and Event_Came then reports the news for the event type.
 * The page's button sends the sign-up request. Its reply carries no data here, so the handler
 * edits the held message itself to show the new state.
 */
#include "event/quests/Reservation.h"

#include "Enum/Cmd.h"
#include "Enum/EventType.h"
#include "UISystem/ItemRow.h"
#include "core/Module.h"
#include "core/Waiting.h"
#include "event/EventPage.h"
#include "protobuf/event.pb.h"

using protocol::AppointmentInfo;

namespace {
constexpr int kType = SOLO_EVENT_APPOINTMENT;

struct State {
  Held<AppointmentInfo> m_info;
  Wanted m_signUpRequest;
} state;

void Paint(const EventPage& page) {
  const AppointmentInfo& info = *state.m_info;
  Say(page, "RewardTitle", "LC_EVENT_New_Server_Appointment_Rewards_1");
  Say(page, "TotalTitle", "LC_EVENT_New_Server_Appointment_Rewards_3");
  Say(page, "Hint", "LC_EVENT_New_Server_Appointment_Rewards_4");
  const std::string opens = GetFormatTimeYMDHMString(info.newserveropen() / 1000, "/", true);
  // AddText appends rows, so without clearing the list each repaint would add the text once more.
  UI_GetListView(page, "List").removeAllItems();
  AddText(page, "List", "Text",
          GameTextStringReplaceTab(GetGameTextChar("LC_EVENT_New_Server_Appointment_Rewards_2"), {opens}));
  UI_ShowFirstItems(page, info.items(), "");
  Write(page, "Total", std::to_string(info.totalcnt()));
  Say(page, "Reserve", info.done() ? "LC_EVENT_New_Server_Appointment_Rewards_5" : "LC_EVENT_Reserve");
  UI_GetButton(page, "Reserve").setEnabled(!info.done());
  OnTouch(page, "Reserve", [] { Request(APPOINTMENT_REQ, state.m_signUpRequest); });
}
}  // namespace

void Event_AppointmentOpen() {
  // Paint dereferences m_info without a check, so the page must not open before the info has
  // arrived.
  if (state.m_info && Event_HasEventByType(kType)) EventPage_Open(kType);
}

void Event_AppointmentOpenAck(Held<AppointmentInfo> info) {
  state.m_info = info;
  Event_Came(kType, APPOINTMENT_INFO_ACK);
}
void Event_AppointmentAck() {
  Answered(state.m_signUpRequest);
  // A reply without stored info, or after the player is already marked as done, changes nothing. A
  // repeated reply therefore can't count the player twice: a total of 41 becomes 42 once and stays
  // there.
  if (!state.m_info || state.m_info->done()) return;
  state.m_info.edit().set_done(true);
  state.m_info.edit().set_totalcnt(state.m_info->totalcnt() + 1);
  Event_Came(kType, APPOINTMENT_ACK);
}

MODULE(Events, Reservation) {
  state = {};
  Event_Is({kType},
           {.asks = {AskFor(APPOINTMENT_INFO_REQ, APPOINTMENT_INFO_ACK)}, .page = "UI/Event_Appointment", .paint = Paint});
  HANDLE(APPOINTMENT_INFO_ACK, Event_AppointmentOpenAck);
  HANDLE(APPOINTMENT_ACK, Event_AppointmentAck);
}
