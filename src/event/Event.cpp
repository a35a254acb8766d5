/*
 * Keeps the list of events and their read marks, and answers the questions of other modules about
 * them. The server sends the whole list and later single starts and stops; a change rebuilds the
 * index by type, then refreshes the menu bar and pages and calls the functions of the event's
 * kind. Read marks arrive separately, and until then every event counts as unread. The rest
 * derives from these two: the order in a tab, the red dots and the events shown outside the event
 * center.
 */
#include "event/Event.h"

#include <map>
#include <optional>
#include <unordered_map>

#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/EventType.h"
#include "UISystem/Changed.h"
#include "core/City.h"
#include "core/Host.h"
#include "core/Jump.h"
#include "core/Module.h"
#include "core/Packet.h"
#include "core/Text.h"
#include "core/Time.h"
#include "event/EventCentre.h"
#include "event/EventPage.h"
#include "event/shops/EndNotice.h"
#include "gamestate/TaskJump.h"
#include "host/DataManager.h"
#include "host/ZGUtils.h"
#include "outside/MainMenuBar.h"
#include "protobuf/event.pb.h"
#include "protobuf/event3.pb.h"

using protocol::SimpleEventInfo;

EventShowcase g_eventShowTab;
int g_EventShortCutType = 0;

namespace {
struct State {
  bool m_isListReceived = false;
  std::vector<EventRecord> m_events;          // in the order in which the server sent them
  std::unordered_map<int, size_t> m_byType;   // index of the first event of each type
  std::optional<std::map<int, bool>> m_read;  // by event ID; null until received
} state;

// The index holds positions in m_events, so it must be rebuilt after each insertion or removal,
// before anyone looks up a type.
void IndexByType() {
  state.m_byType.clear();
  for (size_t i = 0; i < state.m_events.size(); ++i) state.m_byType.emplace(state.m_events[i]->type(), i);
}

void ShowOnMenuBar() {
  MainMenuBar_RefreshGoldenAgeBtn();
  MainMenuBar_RefreshGoldenAgeBtnAndRedPoint();
}

auto IsSame(const SimpleEventInfo& event) {
  return [&](const EventRecord& other) { return other->id() == event.id() && other->type() == event.type(); };
}

// The position of an event in its tab. A key for each event ensures a consistent order, whatever the server sends.
struct SortKey {
  int weight;
  int64_t ends;
  int id;
  // Compares the members in their order of declaration, so that order is the priority: weight,
  // then the earlier end, then the lower ID.
  auto operator<=>(const SortKey&) const = default;
};
SortKey SortKeyOf(const SimpleEventInfo& event) {
  const EventTimes times = Event_Times(event);
  // A chest that the player hasn't read keeps the event among those that need attention until the
  // time for rewards closes, even if the event itself is read.
  const bool hasChest = event.awardtime() > 0 && !event.read() && GetCurrServerTime() <= times.closes;
  const bool needsAttention = hasChest || !Event_HasReaded(event.id(), event.type());
  // Negated, so that larger values in the table come first: 50 becomes -50 and sorts before -20.
  return {-Event_Row(event.type()).GetInt(needsAttention ? "INT_Order" : "INT_Order2"), times.ends, event.id()};
}
}  // namespace

// ---- The list

EventRecord Event_GetSimpleEventInfo(int type) {
  const auto place = state.m_byType.find(type);
  return place == state.m_byType.end() ? EventRecord() : state.m_events[place->second];
}
const std::vector<EventRecord>& Event_List() { return state.m_events; }
bool Event_HasEventByType(int type) { return state.m_byType.contains(type); }
int Event_GetIDByType(int type) { return Event_GetSimpleEventInfo(type)->id(); }
std::string Event_GetNameByType(int type) {
  const zgame::DataRow row = Event_Row(type);
  return row ? GetGameTextChar(row.GetChar("Name")) : "";
}
bool Event_EventIsShow(int type) { return Event_HasEventByType(type) && !Event_GetSimpleEventInfo(type)->hide(); }
bool Event_IsEventOpened(int type) {
  const EventRecord event = Event_GetSimpleEventInfo(type);
  return event && GetCurrServerTime() >= Event_Times(*event).opens;
}

zgame::DataRow Event_Row(int type) { return GetGameData(DataFileEventClient, type); }

namespace {
template <class Event>
EventTimes TimesOf(const Event& event) {
  // The duration includes the preparation. With begin 1000, ready 100, last 500 and award 200, the
  // event opens at 1100, ends at 1500 and closes at 1700.
  const int64_t ends = event.begintime() + event.lasttime();
  return {event.begintime() + event.readytime(), ends, ends + event.awardtime()};
}
}  // namespace
EventTimes Event_Times(const SimpleEventInfo& event) { return TimesOf(event); }
EventTimes Event_Times(const protocol::EventInfo& event) { return TimesOf(event); }

bool Event_EventListCompare(const SimpleEventInfo& one, const SimpleEventInfo& other) {
  return SortKeyOf(one) < SortKeyOf(other);
}

std::vector<EventRecord> Event_GetEventListInfoByEventPage(int tab) {
  // The keys depend on the clock and the read marks, so each is computed once before sorting; a
  // key that changed midway would break the order.
  std::vector<std::pair<SortKey, EventRecord>> events;
  for (const EventRecord& event : state.m_events)
    if (const zgame::DataRow row = Event_Row(event->type()); row && row.GetInt("Event_page") == tab)
      events.emplace_back(SortKeyOf(*event), event);
  std::ranges::stable_sort(events, {}, &std::pair<SortKey, EventRecord>::first);
  std::vector<EventRecord> sorted;
  for (auto& [place, event] : events) sorted.push_back(std::move(event));
  return sorted;
}

void Event_Open() { EventCentre_Ask(); }
void Event_GotoFirst(int fromType, int toType) {
  for (int type = fromType; type <= toType; ++type) {
    if (Event_HasEventByType(type)) return Event_GotoByType(type);
  }
}

// The server sends the list after a login, on request, and when it has changed.
void Event_ListNtf(Held<protocol::EventListInfo> list) {
  state.m_isListReceived = true;
  state.m_events.clear();
  if (list)
    for (SimpleEventInfo& event : *list.share()->mutable_events()) state.m_events.emplace_back(list, event);
  IndexByType();
  EventCentre_ListCame(!list->isloginntf());
  EventPage_ListCame(list->isloginntf());
  Event_FindSoloAndKing();
  ShowOnMenuBar();
  MainMenuBar_RefreshZVZButton();
  // Goes through a sorted copy: each type is called once, lowest first, and the functions may
  // change the index without disturbing the loop.
  for (const auto& [type, place] : std::map(state.m_byType.begin(), state.m_byType.end()))
    if (const auto listed = Event_KindOf(type).listed) listed(type);
  Event_ShowExchangeEventEndNotice();
}

void Event_StartNtf(const SimpleEventInfo& started) {
  // Before the first list, a start is dropped, because the list replaces everything anyway.
  if (!state.m_isListReceived) return;
  // A repeated start adds nothing and doesn't call listed again, but the pages still refresh.
  if (std::ranges::none_of(state.m_events, IsSame(started))) {
    state.m_events.emplace_back(started);
    IndexByType();
    if (const auto listed = Event_KindOf(started.type()).listed) listed(started.type());
  }
  ShowOnMenuBar();
  Event_Refresh();
  EventPage_ListCame(false);
}

// Removes the event from the list. Other modules that hold its record can still read it.
void Event_StopNtf(const SimpleEventInfo& stopped) {
  std::erase_if(state.m_events, IsSame(stopped));
  IndexByType();
  ShowOnMenuBar();
  Event_Refresh();
  // Runs after the removal, so the function no longer finds the event by its type, unless another
  // of the same type is left.
  if (const auto over = Event_KindOf(stopped.type()).stopped) over(stopped.type());
}

// ---- Red dots

void Event_ReadNtf(const protocol::EventReadList& marks) {
  // Creates an empty map, which drops all old marks and also records that the server's marks have
  // arrived.
  state.m_read.emplace();
  for (const protocol::EventRead& mark : marks.list()) state.m_read->emplace(mark.id(), mark.status());
  Event_Refresh();
}

bool Event_HasReaded(int id, int type) {
  if (!state.m_read) return false;
  // A waiting reward of this event outweighs its mark, so this check must precede the lookup.
  if (type == ALLIANCE_EVENT_MISSION && Event_HasReward(type)) return false;
  if (const auto mark = state.m_read->find(id); mark != state.m_read->end() && mark->second) return true;
  const zgame::DataRow row = Event_Row(type);
  // Without a mark, an event still counts as read if its row has 0 for RedDot_Prompt; without a
  // row, it is unread.
  return row && !row.GetInt("RedDot_Prompt");
}

bool Event_NeedsNewerClient(const SimpleEventInfo& event) { return event.minversion() > zgame::Device().versionCode; }

bool Event_IsRed(const SimpleEventInfo& event) {
  // The event center shows no red dot for these events.
  if (event.hide() || Event_NeedsNewerClient(event) || !Event_Row(event.type())) return false;
  return !Event_HasReaded(event.id(), event.type()) || Event_HasReward(event.type());
}
bool Event_HasUnreadEventByList(const std::vector<EventRecord>& events) {
  return std::ranges::any_of(events, [](const EventRecord& event) { return Event_IsRed(*event); });
}
bool Event_HasUnreadEvent() { return Event_HasUnreadEventByList(state.m_events); }

// The server replaces all read states by those in the request, so this sends the states of all events. It sends none before
// the server's own states have arrived.
void Event_Read(int id) {
  if (!state.m_read) return;
  (*state.m_read)[id] = true;
  protocol::EventReadList marks;
  for (const EventRecord& event : state.m_events) {
    protocol::EventRead& mark = *marks.add_list();
    mark.set_id(event->id());
    // The brackets add false for an event that has no mark yet, so each listed event is sent with
    // a state.
    mark.set_status((*state.m_read)[event->id()]);
  }
  Packet_Full(EVENT_READ_REQ, marks);
}

void Event_ReadChest(int type) {
  EventRecord event = Event_GetSimpleEventInfo(type);
  // Only an event that has ended, has a time for rewards and isn't read yet gets past this line,
  // so nothing is sent during the event itself.
  if (!event || event->read() || event->awardtime() <= 0 || GetCurrServerTime() < Event_Times(*event).ends) return;
  event.edit().set_read(true);
  protocol::EventChestReadList chests;
  chests.set_optype(1);
  chests.set_eventtype(type);
  chests.add_read(1);
  Packet_Full(EVENT_CHEST_NEW_REQ, chests);
}

// ---- For external pages

void Event_FindSoloAndKing() {
  g_eventShowTab = {};
  const auto take = [](EventRecord& shown, const EventRecord& event) {
    // With equal ends, the event earlier in the list stays.
    if (!shown || Event_Times(*event).ends < Event_Times(*shown).ends) shown = event;
  };
  for (const EventRecord& event : state.m_events) {
    if (event->hide() || GetCurrServerTime() >= Event_Times(*event).ends) continue;
    if (event->type() >= SOLO_EVENT_BUILDING && event->type() <= SOLO_EVENT_PVP) take(g_eventShowTab.solo, event);
    if (event->type() >= 201 && event->type() <= 208) take(g_eventShowTab.king, event);
  }
  // Falls back to the first event of the list, whatever its type, even a hidden or finished one.
  // The king entry stays empty instead.
  if (!g_eventShowTab.solo && !state.m_events.empty()) g_eventShowTab.solo = state.m_events.front();
}

void Event_ShortCutInit() {
  constexpr int kSenate = 5;
  g_EventShortCutType = 0;
  for (int i = 0; i < GetDataManager().GetDataSize(DataFileEventShortCut); ++i) {
    const int type = GetDataManager().GetGameDataByIndex(DataFileEventShortCut, i).GetInt("ID");
    // The first check also ensures that the event exists before its record is read.
    if (!Event_IsEventOpened(type) || GetCurrServerTime() >= Event_Times(*Event_GetSimpleEventInfo(type)).ends) continue;
    if (GetSenateBuildLevel() >= kSenate) g_EventShortCutType = type;
    // The first row with a running event decides. If the senate is below level 5, the type stays 0
    // and later rows aren't tried.
    return;
  }
}

MODULE(Events, Event) {
  // Forgets the list as well, so starts are ignored until the next list arrives.
  state = {};
  for (const int kind : {518, 519, 520}) Task_On(TaskBy::QuestClass, kind, Event_Open, Campaign::Closes);
  Task_On(TaskBy::MissionClass, 518, [] { Event_GotoFirst(1, 10); });
  Task_On(TaskBy::MissionClass, 520, [] { Event_GotoFirst(200, 217); });
  Day_Begun.always([] { Packet_Cmd(EVENT_LIST_REQ); });
  Jump_On("openwangzheevent", [] { Event_GotoFirst(200, 217); });
  Jump_On("opendanrenevent", [] { Event_GotoFirst(1, 10); });
  g_eventShowTab = {};
  g_EventShortCutType = 0;
  HANDLE(EVENT_LIST_NTF, Event_ListNtf);
  HANDLE(EVENT_START_NTF, Event_StartNtf);
  HANDLE(EVENT_STOP_NTF, Event_StopNtf);
  HANDLE(EVENT_READ_NTF, Event_ReadNtf);
}
