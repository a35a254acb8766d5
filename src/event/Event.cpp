#include "event/Event.h"

#include <map>

#include "Enum/Cmd.h"
#include "core/Jump.h"
#include "core/Module.h"
#include "core/Packet.h"
#include "core/Waiting.h"
#include "host/Kept.h"
#include "protobuf/event.pb.h"
#include "outside/MainMenuBar.h"
#include "outside/NotAvailable.h"

namespace {
struct State {
  Held<protocol::EventListInfo> m_eventList;
} state;
Kept<std::map<int, EventKind>> kinds;

bool IsSame(const protocol::SimpleEventInfo& one, const protocol::SimpleEventInfo& other) {
  return one.id() == other.id() && one.type() == other.type();
}
}  // namespace

Held<protocol::SimpleEventInfo> Event_GetSimpleEventInfo(int type) {
  if (!state.m_eventList) return {};
  for (protocol::SimpleEventInfo& event : *state.m_eventList.share()->mutable_events()) {
    if (event.type() == type) return {state.m_eventList, event};
  }
  return {};
}
bool Event_HasEventByType(int type) { return bool(Event_GetSimpleEventInfo(type)); }

void Event_Is(std::initializer_list<int> types, const EventKind& kind) {
  for (int type : types) (*kinds)[type] = kind;
}
const EventKind& Event_KindOf(int type) {
  static const EventKind any;
  const auto kind = kinds->find(type);
  return kind == kinds->end() ? any : kind->second;
}

void Event_Open() {
  WaitingConnnect_Start();
  Packet_Cmd(EVENT_LIST_REQ);
}

// The pages of the events aren't there yet.
void Event_OpenInner() { NotAvailable(__func__); }
void Event_GotoByType(int type) {
  if (Event_HasEventByType(type)) NotAvailable("Event_GotoByType " + std::to_string(type));
}
void Event_GotoFirst(int fromType, int toType) {
  for (int type = fromType; type <= toType; ++type) {
    if (Event_HasEventByType(type)) return Event_GotoByType(type);
  }
}

// The server also sends the list by itself, at the login.
void Event_ListNtf(Held<protocol::EventListInfo> list) {
  state.m_eventList = list;
  if (!list->isloginntf()) {
    Event_OpenInner();
    WaitingConnnect_End();
  }
  MainMenuBar_RefreshEventResPoint();
}

// Whoever holds an event of the old list keeps it.
void Event_StopNtf(const protocol::SimpleEventInfo& stopped) {
  if (!state.m_eventList) return;
  state.m_eventList = Held(*state.m_eventList);
  auto& events = *state.m_eventList.edit().mutable_events();
  const auto isStopped = [&](const protocol::SimpleEventInfo& event) { return IsSame(event, stopped); };
  events.erase(std::remove_if(events.begin(), events.end(), isStopped), events.end());
  MainMenuBar_RefreshEventResPoint();
}

void Event_StartNtf(const protocol::SimpleEventInfo& started) {
  if (!state.m_eventList) return;
  Event_StopNtf(started);
  *state.m_eventList.edit().add_events() = started;
}

MODULE(Events, Event) {
  state = {};
  Jump_On("openwangzheevent", [] { Event_GotoFirst(200, 217); });
  Jump_On("opendanrenevent", [] { Event_GotoFirst(1, 10); });
  HANDLE(EVENT_LIST_NTF, Event_ListNtf);
  HANDLE(EVENT_START_NTF, Event_StartNtf);
  HANDLE(EVENT_STOP_NTF, Event_StopNtf);
}
