#include "practice/events/Events.h"

#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/EventType.h"
#include "core/GameData.h"
#include "core/Host.h"
#include "core/Text.h"
#include "host/Clock.h"
#include "host/DataManager.h"
#include "practice/City.h"
#include "practice/Mail.h"
#include "practice/Session.h"
#include "protobuf/event3.pb.h"

namespace practice {
namespace {
constexpr int64_t kRound = 6 * kDay;  // then a new round of all events begins

// How far the events of a player have been processed.
struct Visitor {
  int eventRound = 0;        // the round to which the records in ThisRound belong
  int64_t eventsToldAt = 0;  // the hour up to which beginnings and ends were processed
};
void Keep(Saved& saved, Visitor& visitor) { KEEP_ALL(saved, visitor, eventRound, eventsToldAt); }
Visitor& VisitorOf(const Session& session) { return session.role->records.Of<Visitor>("Events"); }

protocol::EventReadList& ReadEvents(Session& session) {
  return ThisRound(*session.role).Of<protocol::EventReadList>("readEvents");
}
std::set<int>& SeenAwards(Session& session) {  // events whose rewards the player has seen
  return ThisRound(*session.role).Of<std::set<int>>("seenAwards");
}

int RoundNow(const World& world) {
  return static_cast<int>(std::max<int64_t>(0, zgame::DeviceTime() - DayOf(world.eventsSince)) / kRound);
}
}  // namespace

bool HasPlaceFor(const Session& session, int building) {
  return session.practice.world.hasAllEvents || LevelOf(*session.role, building) > 0;
}

bool IsOffered(const Session& session, int type) {
  const World& world = session.practice.world;
  if (const auto isHeld = EventOf(type).isHeld; isHeld && !isHeld(session)) return false;
  if (world.hasAllEvents) return true;
  if (const auto until = EventOf(type).until) return until(session) > 0;
  if (EventClass(type) == ALLIANCE_EVENT && !session.role->user.alliance().allianceid()) return false;
  const int64_t came = std::max<int64_t>(0, session.role->user.registertime() - DayOf(world.eventsSince)) / kRound;
  const int week = VisitorOf(session).eventRound - static_cast<int>(came);
  return IsInProgram(type, week + (world.beginning != Beginning::New));
}

namespace {
// Spreads the times when all events are held at once: some are announced, most run, and some have ended, but can still show
// their rewards.
template <class Event>
void SpreadTimes(Event& event, int type, int64_t since) {
  const int64_t day = DayOf(since);
  // Always over: while it runs, the shop is cheaper, but some pages show the usual prices.
  const bool isSale = type == SOLO_EVENT_DIAMONDS_CONSUMPTION;
  const int phase = isSale ? 2 : EventOf(type).runsFromStart ? 0 : (type + 5) % 10;
  event.set_begintime(phase == 1 ? since : day - kDay);
  event.set_readytime(phase == 1 ? 2 * kHour : 0);
  event.set_lasttime(phase == 2 ? kDay : (48 + type % 5 * 24) * kHour);
  if (type == SOLO_EVENT_CHRISTMAS_SEVEN_DAY) event.set_lasttime(7 * kDay);  // each day opens new tasks
  event.set_awardtime(phase == 2 ? 2 * kDay : 0);
}

int64_t EndOf(const auto& event) { return event.begintime() + event.lasttime(); }
int64_t CloseOf(const auto& event) { return EndOf(event) + event.awardtime(); }

// Sets the times of an event in a round. They are the same for all players.
template <class Event>
void SetTimes(const World& world, int round, Event& event, int type) {
  const int64_t since = world.eventsSince + round * kRound;
  event.set_begintime(DayOf(since) - kDay);
  event.set_lasttime(kRound + kDay);
  if (world.hasAllEvents) SpreadTimes(event, type, since);
  const int outcome = EventOf(type).outcome;
  if (outcome) event.set_lasttime(event.lasttime() - kDay);
  if (outcome == type) event.set_awardtime(kDay);
}

template <class Event>
void SetTimes(const Session& session, Event& event, int type) {
  const World& world = session.practice.world;
  const int round = VisitorOf(session).eventRound, before = EventOf(type).outcomeOf;
  const bool follows = before && IsOffered(session, before);
  SetTimes(world, round, event, follows ? before : type);
  if (follows) event.set_begintime(EndOf(event));
  if (follows) event.set_lasttime(kDay);
  // The page of an event from last week may still be open. It must show that the event is over.
  if (world.hasAllEvents) return;
  if (!IsOffered(session, type)) event.set_begintime(event.begintime() - kRound);
  if (const auto until = EventOf(type).until) event.set_lasttime(until(session) - event.begintime());
}

protocol::EventListInfo AllEvents(Session& session) {
  protocol::EventListInfo list;
  for (int i = 0; i < GetDataManager().GetDataSize(DataFileEventClient); ++i) {
    const zgame::DataRow row = GetDataManager().GetGameDataByIndex(DataFileEventClient, i);
    const int type = row.GetInt("Type");
    if (!IsOffered(session, type)) continue;
    protocol::SimpleEventInfo& event = *list.add_events();
    event.set_id(type);
    event.set_type(type);
    event.set_bigtype(EventClass(type));
    SetTimes(session, event, type);
    event.set_read(SeenAwards(session).contains(type));
  }
  return list;
}
}  // namespace

static std::map<int, EventKind>& Kinds() {
  static std::map<int, EventKind> kinds;
  return kinds;
}
EventKind& EventOf(int type) { return Kinds()[type]; }

bool IsOfUse(Session& session, int item) {
  bool isTaken = false;
  for (const auto& [type, kind] : Kinds()) {
    if (!std::ranges::count(kind.takes, item)) continue;
    if (RunsNow(session, type)) return true;
    isTaken = true;
  }
  return !isTaken;
}
Records& ThisRound(Role& role) { return role.records.Of<Records>("ThisRound"); }
const Records& ThisRound(const Role& role) { return role.records.Of<Records>("ThisRound"); }

int EventClass(int type) {
  if (type >= 200 && type < 300) return KING_EVENT;
  if (type >= ALLIANCE_EVENT_ARENA_AWARD && type < SERVER_EVENT_SEA_PVP) return ALLIANCE_EVENT;
  return type >= SERVER_EVENT_SEA_PVP && type < SPECIAL_AWS_TRANSFER ? SERVER_EVENT : 1;
}
std::string EventName(int type) { return GetGameTextChar(GetGameData(DataFileEventClient, type).GetChar("Name")); }

bool Period::isOn() const { return begin <= zgame::DeviceTime() && zgame::DeviceTime() < end; }
Period PeriodOf(const World& world, int type) {
  protocol::SimpleEventInfo event;
  SetTimes(world, RoundNow(world), event, type);
  return {event.begintime(), EndOf(event)};
}

int64_t RoundStart(const Session& session) {
  const int64_t first = session.practice.world.eventsSince;
  return std::max(first, DayOf(first) + VisitorOf(session).eventRound * kRound);
}

bool Runs(const protocol::SimpleEventInfo& event) {
  return event.begintime() + event.readytime() <= zgame::DeviceTime() && zgame::DeviceTime() < EndOf(event);
}

protocol::SimpleEventInfo ListedEvent(Session& session, int type) {
  const protocol::EventListInfo events = ListedEvents(session);
  const auto event = std::ranges::find(events.events(), type, &protocol::SimpleEventInfo::type);
  return event == events.events().end() ? protocol::SimpleEventInfo() : *event;
}
bool IsListed(Session& session, int type) { return ListedEvent(session, type).type() != 0; }
bool RunsNow(Session& session, int type) { return Runs(ListedEvent(session, type)); }

void OnlyDuring(int type, Answers& answers, std::initializer_list<int> requests) {
  for (const int request : requests) {
    auto& answer = answers.byCommand.at(request);
    answer = [=, during = std::move(answer)](Session& session, std::string_view body) {
      if (!RunsNow(session, type)) return session.Refuse(request, "This event isn't open now.");
      during(session, body);
    };
  }
}

protocol::EventListInfo ListedEvents(Session& session) {
  protocol::EventListInfo list = AllEvents(session);
  const auto isGone = [now = zgame::DeviceTime()](const protocol::SimpleEventInfo& event) {
    return CloseOf(event) <= now || event.begintime() > now;  // closed, or not announced yet
  };
  auto& events = *list.mutable_events();
  events.erase(std::remove_if(events.begin(), events.end(), isGone), events.end());
  return list;
}

namespace {
// Returns the listed events with the player's points, the chests and the rewards for ranks.
protocol::EventListInfo Events(Session& session) {
  protocol::EventListInfo list = ListedEvents(session);
  for (protocol::SimpleEventInfo& event : *list.mutable_events()) {
    event.set_points(PointsIn(*session.role, event.type()));
    if (!CountsPoints(event.type())) continue;
    protocol::EventInfo points;
    points.set_type(event.type());
    DescribePoints(points);
    *event.mutable_rewards() = points.rewards();
    *event.mutable_rankrewards() = points.rankrewards();
  }
  return list;
}

void SendList(Session& session) { session.Send(EVENT_LIST_NTF, Events(session)); }

// Begins a new round if it is time: deletes the player's progress in the last one. Returns whether a round has begun.
bool BeginRound(Session& session) {
  const int round = RoundNow(session.practice.world);
  if (std::exchange(VisitorOf(session).eventRound, round) == round) return false;
  ThisRound(*session.role) = {};
  RenewQuests(session);
  return true;
}

// Sends the rewards of the events and days that have ended since the last check, and closes events. The check may have been
// long ago if nobody played.
void EndEvents(Session& session, int64_t before, int64_t now) {
  if (before && DayOf(before) != DayOf(now)) RewardDay(session);
  const auto isPast = [=](int64_t time) { return before && before < time && time <= now; };
  const protocol::EventListInfo list = AllEvents(session);
  for (const protocol::SimpleEventInfo& event : list.events()) {
    if (isPast(EndOf(event))) RewardRank(session, event.type());
    if (!isPast(CloseOf(event))) continue;
    PostUnclaimed(session, event.type());
    session.Send(EVENT_STOP_NTF, event);
  }
}
void BeginEvents(Session& session, int64_t before, int64_t now) {
  if (DayOf(before) != DayOf(now)) RenewPoints(session);
  const protocol::EventListInfo list = AllEvents(session);
  const bool begins = std::ranges::any_of(list.events(), [=](const protocol::SimpleEventInfo& event) {
    return before < event.begintime() && event.begintime() <= now;
  });
  const bool isNewRound = BeginRound(session);
  if ((!isNewRound && !begins) || !before) return;
  SendList(session);
  session.Send(EVENT_READ_NTF, ReadEvents(session));
}

// Checks the events of all players when a new hour begins, also for offline players: the ranks need the points of everybody,
// and a new round deletes them.
void UpdateAllPlayers(Session& session) {
  const int64_t now = zgame::DeviceTime() / kHour * kHour;
  if (VisitorOf(session).eventsToldAt == now) return;
  std::vector<std::pair<std::shared_ptr<Session>, int64_t>> players;  // with the hour of the last check
  for (const auto& [id, role] : session.practice.world.roles)
    if (const auto player = session.practice.SessionOf(id); VisitorOf(*player).eventsToldAt != now)
      players.emplace_back(player, std::exchange(VisitorOf(*player).eventsToldAt, now));
  for (const auto& [player, before] : players) EndEvents(*player, before, now);
  for (const auto& [player, before] : players) BeginEvents(*player, before, now);
}

void SendAtLogin(Session& session) {
  World& world = session.practice.world;
  if (!world.eventsSince) world.eventsSince = zgame::DeviceTime() / kHour * kHour;
  UpdateAllPlayers(session);
  protocol::EventListInfo list = Events(session);
  list.set_isloginntf(true);
  session.Send(EVENT_LIST_NTF, list);
  session.Send(EVENT_READ_NTF, ReadEvents(session));
}

void StoreReadEvents(Session& session, const protocol::EventReadList& marks) {
  ReadEvents(session) = marks;
  session.Send(EVENT_READ_NTF, marks);
}

// Sends the list of rewards that the player has seen in an event. With an optype, stores the client's list instead.
void HandleSeenLevels(Session& session, const protocol::EventChestReadList& seen) {
  auto& lists = ThisRound(*session.role).Of<std::map<int, protocol::EventChestReadList>>("seenLevels");
  protocol::EventChestReadList& list = lists[seen.eventtype()];
  list.set_eventtype(seen.eventtype());
  if (!seen.optype()) return session.Send(EVENT_CHEST_NEW_ACK, list);
  *list.mutable_read() = seen.read();
  SeenAwards(session).insert(seen.eventtype());
}

void SendDetail(Session& session, const protocol::EventDetailReqInfo& request) {
  protocol::ProEventDetailInfo detail;
  protocol::EventInfo& event = *detail.mutable_info();
  event.set_id(request.id());
  event.set_type(request.type());
  event.set_bigtype(EventClass(request.type()));
  SetTimes(session, event, request.type());
  if (CountsPoints(request.type())) {
    DescribePoints(event);
    detail.set_points(PointsIn(*session.role, request.type()));
    detail.set_alliancepoint(detail.points());
    detail.set_rank(RankIn(session, request.type()));
  }
  if (const auto complete = EventOf(request.type()).detail) complete(session, detail);
  session.Send(GET_EVENT_DETAIL_ACK, detail);
}

// The number of locked items, by event and item
using Unopened = std::map<int, std::map<int, int64_t>>;
Unopened& UnopenedOf(Session& session) { return session.role->records.Of<Unopened>("unopenedAwards"); }
}  // namespace

void KeepUnopened(Session& session, int type, const ItemList& items) {
  UnopenedOf(session).erase(type);
  for (const ItemCount& item : items) UnopenedOf(session)[type][item.id] += item.count;
}
bool PostUnopened(Session& session, int type) {
  UpdateAllPlayers(session);  // the event may have ended a moment ago
  if (IsListed(session, type)) return false;
  ItemList items;
  for (const auto& [item, count] : UnopenedOf(session)[type]) items.push_back({item, count});
  UnopenedOf(session).erase(type);
  if (!items.empty())
    PostGift(session, EventName(type), "Your payment arrived after the end of the event. This is what it opened.", items);
  return true;
}

ANSWERS(Events) {
  // Never held: the seven winter nights are similar.
  EventOf(SOLO_EVENT_NEWBIE).isHeld = [](const Session&) { return false; };
  for (const int type : {SOLO_EVENT_DRAGON_EXPLAIN, SOLO_EVENT_START_TURN_TABLE_PKG})  // no rewards to show after the end
    EventOf(type).runsFromStart = true;
  answers.atLogin.push_back(&SendAtLogin);
  answers.everyFrame.push_back(&UpdateAllPlayers);
  answers.atDeed.push_back([](Session& session, const Deed& deed) {
    if (deed.kind == Deed::Build) SendList(session);  // some events need a building
  });
  answers.Add(EVENT_CHEST_NEW_REQ, &HandleSeenLevels);
  answers.Add(EVENT_LIST_REQ, &SendList);
  answers.Add(EVENT_READ_REQ, &StoreReadEvents);
  answers.Add(GET_EVENT_DETAIL_REQ, &SendDetail);
}

}  // namespace practice
