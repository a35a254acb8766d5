/*
 * Answers the client's requests about events and moves them along for each player. The times of an
 * event aren't stored: they follow from its type, from the moment when the world's events began,
 * and from the round that the role is in. Login and each frame lead to Step, which settles what
 * has ended since it last looked and only then begins a new round. The other handlers, registered
 * in Event_Answers, build their replies from the game's tables and from counters in the role, such
 * as draws, signed days and deeds, which a new round resets.
 */
#include "practice/Events.h"
#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/EventType.h"
#include "Enum/Item.h"
#include "core/GameData.h"
#include "core/Host.h"
#include "core/Text.h"
#include "host/Clock.h"
#include "host/DataManager.h"
#include "protobuf/common.pb.h"
#include "protobuf/draw3.pb.h"
#include "protobuf/event3.pb.h"
#include "protobuf/map2.pb.h"
#include "protobuf/shop2.pb.h"
#include "protobuf/task3.pb.h"

// Every type of event in the game's tables runs, each with the same steps, quests, ranks and goods, so that its page can be
// tried. An event with something of its own has a file of its own here.
namespace practice {
namespace {
// Times and durations here are in milliseconds.
constexpr int64_t kHour = 3600 * 1000LL;

// Whole days and hours matter: Step looks only at full hours, so each begin and end has to fall on
// one.
constexpr int64_t kDay = 24 * kHour;
constexpr int64_t kRound = 6 * kDay;  // then all events begin anew
constexpr int kSignInDays = 10;

// Rounds down to a multiple of 24 hours, so that 30 hours become 24.
int64_t DayOf(int64_t time) { return time / kDay * kDay; }

// The first call fixes the start of the world's events, rounded down to the hour. Anything that
// works out event times needs that start, so this has to run before them.
int RoundNow(World& world) {
  if (!world.eventsSince) world.eventsSince = zgame::DeviceTime() / kHour * kHour;
  // Rounds are counted from the start of the first day, not from the first hour. After 5 days and
  // 23 hours it's still round 0, after 6 days it's round 1. A clock that was set back gives 0, not
  // a negative round.
  return static_cast<int>(std::max<int64_t>(0, zgame::DeviceTime() - DayOf(world.eventsSince)) / kRound);
}

// Some are announced, most run, and some are over but give their awards.
template <class Event>
void SetTimes(const Session& session, Event& event, int type) {
  // This takes the round that the role has reached, not RoundNow. Step can thus still see the
  // times of the old round when a new one is due.
  const int64_t since = session.practice.world.eventsSince + session.role->eventRound * kRound, day = DayOf(since);
  // The type alone picks the phase. Type 16 gets phase 1: it begins at `since` and opens two hours
  // later. Type 17 gets phase 2: it ended when the round's first day began, and gives its awards
  // for two more days. Types with other phases began a day before the round.
  const int phase = (type + 5) % 10;
  event.set_begintime(phase == 1 ? since : day - kDay);
  event.set_readytime(phase == 1 ? 2 * kHour : 0);
  // Outside phase 2 this is 2 to 6 days. The longest begin a day early and so end on day 5 of the
  // round, which leaves no event running when the next round begins.
  event.set_lasttime(phase == 2 ? kDay : (48 + type % 5 * 24) * kHour);
  event.set_awardtime(phase == 2 ? 2 * kDay : 0);
}

// The end is counted from the begin time. The two hours of announcement are part of the duration
// and don't prolong it.
int64_t EndOf(const protocol::SimpleEventInfo& event) { return event.begintime() + event.lasttime(); }
int64_t CloseOf(const protocol::SimpleEventInfo& event) { return EndOf(event) + event.awardtime(); }

// Lists events of the role's current round, even those that are closed already. Step needs these
// to notice that they have closed; for the client, ListedEvents removes them.
protocol::EventListInfo AllEvents(Session& session) {
  protocol::EventListInfo list;
  for (int i = 0; i < GetDataManager().GetDataSize(DataFileEventClient); ++i) {
    const zgame::DataRow row = GetDataManager().GetGameDataByIndex(DataFileEventClient, i);
    const int type = row.GetInt("Type");
    if (type == SERVER_EVENT_ZVZ) continue;        // the kingdoms are at peace, or their kings could not limit immigration
    if (type == SOLO_EVENT_SKIN_SELL_2) continue;  // nobody sells it
    protocol::SimpleEventInfo& event = *list.add_events();
    // There is one event per type, so the type also serves as its ID.
    event.set_id(type);
    event.set_type(type);
    event.set_bigtype(EventClass(type));
    SetTimes(session, event, type);
    event.set_read(session.role->seenAwards.contains(type));
  }
  return list;
}
}  // namespace

// The first range that fits wins, so 200 to 299 are KING_EVENT whatever the later ranges cover. A
// type outside the ranges gets class 1.
int EventClass(int type) {
  if (type >= 200 && type < 300) return KING_EVENT;
  if (type >= ALLIANCE_EVENT_ARENA_AWARD && type < SERVER_EVENT_SEA_PVP) return ALLIANCE_EVENT;
  return type >= SERVER_EVENT_SEA_PVP && type < SPECIAL_AWS_TRANSFER ? SERVER_EVENT : 1;
}
std::string EventName(int type) { return GetGameTextChar(GetGameData(DataFileEventClient, type).GetChar("Name")); }

// An event that is only announced, or only gives awards, doesn't run, though it is listed. The end
// itself no longer belongs to the event.
bool Runs(const protocol::SimpleEventInfo& event) {
  return event.begintime() + event.readytime() <= zgame::DeviceTime() && zgame::DeviceTime() < EndOf(event);
}

// Drops the events whose time for awards is over too. What remains may be announced, running or
// ended, so a caller that needs a running one has to ask Runs as well.
protocol::EventListInfo ListedEvents(Session& session) {
  protocol::EventListInfo list = AllEvents(session);
  const auto isGone = [](const protocol::SimpleEventInfo& event) { return CloseOf(event) <= zgame::DeviceTime(); };
  auto& events = *list.mutable_events();
  events.erase(std::remove_if(events.begin(), events.end(), isGone), events.end());
  return list;
}

namespace {
// As the list shows them: with the chests that the player fills.
protocol::EventListInfo Events(Session& session) {
  protocol::EventListInfo list = ListedEvents(session);
  for (protocol::SimpleEventInfo& event : *list.mutable_events()) {
    event.set_points(PointsIn(*session.role, event.type()));
    // Only events without a short description in the table get chests and rewards for ranks in the
    // list.
    if (!GetGameData(DataFileEventClient, event.type()).GetChar("shortDesc").empty()) continue;
    protocol::EventInfo points;
    points.set_type(event.type());
    DescribePoints(points);
    *event.mutable_rewards() = points.rewards();
    *event.mutable_rankrewards() = points.rankrewards();
  }
  return list;
}

void SendList(Session& session) { session.Send(EVENT_LIST_NTF, Events(session)); }

// What he did in the last round counts no more.
bool BeginRound(Session& session) {
  Role& role = *session.role;
  const int round = RoundNow(session.practice.world);
  // Stores the new round and compares the old one in one step, so the resets below happen once per
  // round.
  if (std::exchange(role.eventRound, round) == round) return false;
  role.eventDeeds.clear();
  role.draws.clear();
  role.seenAwards.clear();
  role.readEvents.Clear();
  role.catDraws = 0;
  // A series of ten days goes on over the end of a round, and only a complete one starts again.
  // The day of the last signature stays, so nobody signs twice on one day because of the reset.
  if (role.signedDays >= kSignInDays) role.signedDays = 0;  // they are more than a round has
  RenewQuests(session);
  return true;
}

// The player hears of an event that is over, and has its rewards for ranks: those, too, that have ended while he was away.
void Step(Session& session) {
  // Rounded to the hour, so that of all the frames in an hour only the first gets past the next
  // line.
  const int64_t now = zgame::DeviceTime() / kHour * kHour, before = std::exchange(session.role->eventsToldAt, now);
  if (before == now) return;
  // Takes times after the last look, up to and including now. An event that ends at 15:00 is found
  // once, by the first step at or after 15:00, even if that is days later. On the very first step
  // `before` is 0 and nothing counts as past.
  const auto isPast = [=](int64_t time) { return before && before < time && time <= now; };
  const protocol::EventListInfo list = AllEvents(session);
  for (const protocol::SimpleEventInfo& event : list.events()) {
    // The rank depends on points of the old round, so this has to come before BeginRound, which
    // clears the deeds.
    if (isPast(EndOf(event))) RewardRank(session, event.type());
    if (!isPast(CloseOf(event))) continue;
    PostUnclaimed(session, event.type());
    session.Send(EVENT_STOP_NTF, event);
  }
  // BeginRound stands first because it has to run even on a role's first step. That step sends
  // nothing, as SendAtLogin sends the list itself.
  if (!BeginRound(session) || !before) return;
  SendList(session);
  session.Send(EVENT_READ_NTF, session.role->readEvents);
}

void SendAtLogin(Session& session) {
  // Called for its effect: Step works out the old event times before it asks for the round, and
  // needs the world's start to be set by then.
  RoundNow(session.practice.world);
  Step(session);
  protocol::EventListInfo list = Events(session);
  list.set_isloginntf(true);
  session.Send(EVENT_LIST_NTF, list);
  session.Send(EVENT_READ_NTF, session.role->readEvents);
}

// The client sends its whole list of marks, which replaces the old one and goes back unchanged.
void Read(Session& session, const protocol::EventReadList& marks) {
  session.role->readEvents = marks;
  session.Send(EVENT_READ_NTF, marks);
}

// AllEvents turns this into the read flag of the event, until the next round forgets it.
void ReadAward(Session& session, const protocol::EventChestReadList& seen) {
  session.role->seenAwards.insert(seen.eventtype());
}

void SendDetail(Session& session, const protocol::EventDetailReqInfo& request) {
  protocol::ProEventDetailInfo detail;
  protocol::EventInfo& event = *detail.mutable_info();
  event.set_id(request.id());
  event.set_type(request.type());
  event.set_bigtype(EventClass(request.type()));
  SetTimes(session, event, request.type());
  // Events that count no points get their times and class, but no chests, ranks or points.
  if (!CountsPoints(request.type())) return session.Send(GET_EVENT_DETAIL_ACK, detail);
  DescribePoints(event);
  // The points start afresh for the client at the next multiple of 24 hours. This part of the
  // message is filled for each event with points, whatever its type.
  event.mutable_soccer()->set_nextfreshtime(DayOf(zgame::DeviceTime()) + kDay);
  event.mutable_soccer()->set_topbattleserverid(ServerOf(session));
  detail.set_points(PointsIn(*session.role, request.type()));
  // There is no separate count for the alliance, so it shows the player's own points.
  detail.set_alliancepoint(detail.points());
  detail.set_rank(RankIn(*session.role, request.type()));
  session.Send(GET_EVENT_DETAIL_ACK, detail);
}

// ---- Ranks

using Ranks = google::protobuf::RepeatedPtrField<protocol::ProRankInfo>;

// Without a name it is the player himself.
void AddRank(Ranks& ranks, const Role& role, std::string_view name, int points) {
  protocol::ProRankInfo& rank = *ranks.Add();
  // The rank is the position in the list after adding, so callers have to add the best first.
  rank.set_rank(ranks.size());
  rank.set_name(name.empty() ? role.user.name() : std::string(name));
  rank.set_alliance(name.empty() ? "" : "OAK");
  rank.set_serverid(role.user.homeserverid());
  // The others have no user ID, so their points stand in for it. They need different points to
  // stay distinct.
  rank.set_userid(name.empty() ? role.user.id() : points);
  rank.set_power(points);
}
void SendRanks(Session& session, const protocol::EventRankListReqInfo& request) {
  protocol::ProEventRankListInfo ranks;
  ranks.set_eventtype(request.eventtype());
  ranks.set_eventid(request.eventid());
  ranks.set_serverid(request.reqseverid());
  ranks.set_points(PointsIn(*session.role, request.eventtype()));
  ranks.set_rank(RankIn(*session.role, request.eventtype()));
  *ranks.mutable_infos() = RanksIn(*session.role, request.eventtype());
  session.Send(EVENT_RANKLIST_ACK, ranks);
}

void SendServerScores(Session& session, const protocol::KvkTrainServerScoreReq& request) {
  protocol::KvkTrainServerList scores;
  for (const int server : World::kServers) {
    protocol::KvkTrainServerScore& score = *scores.add_serverscore();
    score.set_serverid(server);
    // Server 3, for example, has 1500 points. The player's own points come on top for his home
    // server only.
    score.set_totalscore(1200 + server * 100);
    if (server == session.role->user.homeserverid())
      score.set_totalscore(score.totalscore() + PointsIn(*session.role, request.type()));
  }
  session.Send(KVK_TRANING_SERVER_SCORE_ACK, scores);
}

// The week that still runs comes with those of the past, and is read first.
void SendWeek(Session& session) {
  constexpr std::string_view kLords[] = {"Kora",   "Milo",  "Thais", "Leon",   "Phoebe", "Damon", "Iris",
                                         "Nikias", "Kleio", "Solon", "Rhea",   "Lykos",  "Dora",  "Theron",
                                         "Zoe",    "",      "Kreon", "Anthea", "Drakon", "Lydia"};
  protocol::ProWeekEventRank week;
  // Reduced by 250 before each entry: the first lord has 8750 points and the twentieth 4000.
  // Falling points keep the ranks in order and the IDs in AddRank distinct.
  int points = 9000;
  for (const std::string_view lord : kLords) {
    AddRank(*week.mutable_infos(), *session.role, lord, points -= 250);
    if (lord.empty()) *week.mutable_myinfo() = *week.infos().rbegin();
  }
  AddRankRewards(*week.mutable_rankrewards());
  session.Send(EVENT_WEEK_EVENT_RANK_ACK, week);
}

constexpr int kPlayers = 1;  // or alliances
void SendPast(Session& session, const protocol::LastEventListReq& request) {
  protocol::LastEventListInfo past;
  for (int type : {SOLO_EVENT_BUILDING, SOLO_EVENT_RESEARCH}) {
    protocol::ProLastEventInfo& event = *past.add_events();
    event.set_eventtype(request.eventtype());
    event.set_eventtypeid(type);
    // Both past events began two weeks ago and lasted two days, reckoned from the moment of the
    // request.
    event.set_begintime(zgame::DeviceTime() - 14 * 24 * kHour);
    event.set_lasttime(48 * kHour);
    *event.mutable_ranks() = RanksIn(*session.role, type);
    // The player took no part in past events. RanksIn has to contain him, because erase needs a
    // valid position.
    event.mutable_ranks()->erase(std::ranges::find(event.ranks(), session.role->user.id(), &protocol::ProRankInfo::userid));
    // Closes the gap that he leaves: ranks 1, 2, 4 become 1, 2, 3.
    for (int i = 0; i < event.ranks_size(); ++i) event.mutable_ranks(i)->set_rank(i + 1);
  }
  session.Send(LAST_EVENT_LIST_ACK, past);
  if (request.eventtype() == kPlayers) SendWeek(session);
}

// ---- Wheels, stores and packs

constexpr int kDrawPoints = 50;
// This is also one of the items in EventItem, so places 3, 6, 9 and 12 of the wheel win new
// tickets.
constexpr int kTicket = 201;

// Each draw wins something, and fills the chests.
protocol::TurntableList Wheel(const Role& role, int type) {
  // Built anew from the number of draws, the only thing that is stored. Place 5 holds five of item
  // 301. The chests stand at 100, 200 and 300 points, so at 50 points a draw they fill after 2, 4
  // and 6 draws.
  protocol::TurntableList wheel;
  wheel.set_eventtype(type);
  for (int place = 1; place <= 12; ++place) {
    protocol::TurntableNode& node = *wheel.add_nodes();
    node.set_index(place);
    node.mutable_item()->set_id(EventItem(place));
    node.mutable_item()->set_amount(place);
  }
  for (int step = 1; step <= 3; ++step) {
    protocol::ProChest& chest = *wheel.add_chests();
    chest.set_index(step);
    chest.set_point(step * 100);
    AddItems(*chest.mutable_items(), {{EventItem(step), step * 2}});
  }
  wheel.mutable_item()->set_id(kTicket);
  wheel.mutable_item()->set_amount(1);
  // A type without draws has no entry, and counts as 0 points.
  const auto drawn = role.draws.find(type);
  wheel.set_curpoint(drawn == role.draws.end() ? 0 : drawn->second * kDrawPoints);
  return wheel;
}
void SendWheel(Session& session, const protocol::SingleInt32& type) {
  session.Send(TURNTABLE_LIST_ACK, Wheel(*session.role, type.id()));
}
void Draw(Session& session, const protocol::SingleInt32& type) {
  const protocol::EventListInfo events = ListedEvents(session);
  const auto event = std::ranges::find(events.events(), type.id(), &protocol::SimpleEventInfo::type);
  if (event == events.events().end() || !Runs(*event)) return session.Refuse(TURNTABLE_REQ, "This event isn't open now.");
  // Taken before the draw is counted, because the chests below compare the points before and after
  // it.
  const protocol::TurntableList before = Wheel(*session.role, type.id());
  if (session.role->ItemAmount(kTicket) < before.item().amount()) return session.Refuse(TURNTABLE_REQ, "You need a ticket.");
  ++session.role->draws[type.id()];
  protocol::TurntableAck won;
  // The clock's milliseconds choose the place. A remainder of 5 gives place 6, which is node 5 in
  // the list.
  won.set_index(1 + zgame::DeviceTime() % before.nodes_size());
  won.set_eventtype(type.id());
  *won.mutable_get() = before.nodes(won.index() - 1).item();
  *won.mutable_item() = before.item();
  won.set_curpoint(before.curpoint() + kDrawPoints);
  // The ticket goes and the prize comes in one call, also when the prize is tickets.
  GiveItems(session, {{kTicket, -before.item().amount()}, {won.get().id(), won.get().amount()}});
  session.Did({Deed::Draw});
  session.Send(TURNTABLE_ACK, won);
  // For other types the draw ends here, without mail for chests.
  if (type.id() != SPECIAL_EVENT_GIFT) return;
  // A chest counts when this draw reaches its points. Going from 50 to 100 fills the first chest;
  // going from 100 to 150 doesn't fill it again.
  for (const protocol::ProChest& chest : before.chests())
    if (before.curpoint() < chest.point() && chest.point() <= won.curpoint())
      PostGift(session, EventName(type.id()), "You have filled a chest.", chest.items());
}
// The same wheel as in SendWheel, sent under the message for chests.
void SendChests(Session& session, const protocol::SingleInt32& type) {
  session.Send(TURNTABLE_CHEST_NTF, Wheel(*session.role, type.id()));
}

void SendStore(Session& session, const protocol::SingleInt32& type) {
  protocol::ProExchangeStoreList store;
  store.set_type(type.id());
  for (int number = 1; number <= 3; ++number) {
    // Offer 2, for example, gives two of item 301 for two of item 201, and has a limit of 10.
    protocol::ExchangeDetail& entry = *store.add_list();
    entry.set_exchangeid(number);
    entry.set_exchangelimit(number * 5);
    AddItems(*entry.mutable_itemsreq(), {{EventItem(0), number}});
    AddItems(*entry.mutable_itemsget(), {{EventItem(number), number}});
  }
  session.Send(EXCHANGE_STORE_LIST_ACK, store);
}

// What monsters carry: the most that there is of each.
void SendLoot(Session& session, const protocol::SingleInt32& type) {
  // An item not seen before starts at 0. If two monsters carry 2 and 5 of an item, the list shows
  // 5.
  std::map<int, int64_t> most;
  for (int i = 0; i < GetDataManager().GetDataSize(DataFileTypePVEEnemy); ++i)
    for (const ItemCount& item : GetItemList(GetDataManager().GetGameDataByIndex(DataFileTypePVEEnemy, i).GetChar("Award1")))
      most[item.id] = std::max(most[item.id], item.count);
  protocol::RepeatedItemInfo items;
  items.set_eventtype(type.id());
  for (const auto& [id, count] : most) AddItems(*items.mutable_items(), {{id, count}});
  session.Send(REBEL_TO_RES_ACK, items);
}

// One body for two requests: SignIn<false> only tells how things stand, SignIn<true> signs first
// and then tells.
template <bool kSigns>
void SignIn(Session& session) {
  constexpr int kFirstBox = 18637, kSecondBox = 18638;
  int& days = session.role->signedDays;
  int64_t& last = session.role->signedOn;
  const int64_t today = DayOf(zgame::DeviceTime());
  // Once a day, up to ten times. The days needn't follow each other: a missed day only delays the
  // boxes.
  const bool can = last != today && days < kSignInDays;
  protocol::AnniversarySignInInfo record;
  // After a request to sign this is false in any case: either he has just signed, or he couldn't.
  record.set_cansign(!kSigns && can);
  if (kSigns && can) {
    ++days;
    last = today;
    // Each day gives two of the first event item. The fifth day adds the first box and the tenth
    // the second.
    ItemList gift{{EventItem(0), 2}};
    if (days == 5) gift.push_back({kFirstBox, 1});
    if (days == kSignInDays) gift.push_back({kSecondBox, 1});
    PostGift(session, "Years of the game", "Thank you for keeping the feast with us.", gift);
  }
  record.set_signedday(days);
  session.Send(ANNIVERSARY_EVENT_SIGN_IN_ACK, record);
}

void SendCat(Session& session) {
  protocol::LuckyCatInfo cat;
  cat.set_step(session.role->catDraws);
  cat.set_maxstep(5);
  // The price rises from 10 for the first draw to 50 for the fifth.
  cat.set_cost(10 * (cat.step() + 1));
  cat.mutable_item()->set_id(EventItem(0));
  cat.mutable_item()->set_amount(1);
  session.Send(LUCKYCAT_INFO_NTF, cat);
}
void PayCat(Session& session) {
  // He wins a fifth more than he pays: 12 for 10, up to 60 for 50.
  const int cost = 10 * (session.role->catDraws + 1), won = cost * 12 / 10;
  if (session.role->catDraws >= 5 || session.role->Amount(RES_DIAMOND) < cost)
    return session.Refuse(DO_LUCKYCAT_REQ, "The cat sleeps.");
  ++session.role->catDraws;
  // Only the difference is booked, but the check above still asks for the full price.
  GiveResource(session, RES_DIAMOND, won - cost);
  // After the count has gone up, so that the client sees the next price.
  SendCat(session);
  protocol::LuckyCatRewardInfo reward;
  reward.set_value(won);
  session.Send(DO_LUCKYCAT_ACK, reward);
}
void SendWinners(Session& session, const protocol::SingleInt64& newest) {
  protocol::LuckyCatUser winners;
  // Only a request with ID 0 gets the winner. Any other gets an empty list, so that he isn't shown
  // twice.
  if (!newest.id()) {
    protocol::ProLuckyUser& winner = *winners.add_users();
    winner.set_name("Kora");
    winner.set_abbr("OAK");
    winner.set_diamond(120);
    winner.set_index(1);
  }
  session.Send(LUCKYCAT_USER_ACK, winners);
}

void SendCalendar(Session& session) {
  protocol::EventCalendarListInfo calendar;
  const protocol::EventListInfo list = ListedEvents(session);
  for (const protocol::SimpleEventInfo& event : list.events()) {
    // The calendar shows only types up to SOLO_EVENT_PVP.
    if (event.type() > SOLO_EVENT_PVP) continue;
    const zgame::DataRow row = GetGameData(DataFileEventClient, event.type());
    protocol::EventCalendarInfo& entry = *calendar.add_eventlist();
    entry.set_eventtype(event.type());
    // The name and description go out as the table has them, without the text lookup that
    // EventName does.
    entry.set_name(row.GetChar("Name"));
    entry.set_desc(row.GetChar("Desc"));
    // One of four colours, from 1 to 4: type 6 gets 3.
    entry.set_colour(1 + event.type() % 4);
    entry.set_starttime(event.begintime());
    entry.set_endtime(event.begintime() + event.lasttime());
    AddItems(*entry.mutable_item(), {{EventItem(event.type()), 5}});
  }
  session.Send(EVENT_CALENDAR_LIST_ACK, calendar);
}

// ---- Enemies on the map

void SendBossRewards(Session& session) {
  // The steps of damage are the point chests of SOLO_EVENT_MONSTER, with their scores read as
  // bounds.
  protocol::EventInfo event;
  event.set_type(SOLO_EVENT_MONSTER);
  DescribePoints(event);
  protocol::MonsterHurtList steps;
  for (int i = 0; i < event.rewards_size(); ++i) {
    protocol::MonsterHurtReward& step = *steps.add_reward();
    step.set_lowhp(event.rewards(i).score());
    // Each step reaches up to the next one's score. The last has no upper bound.
    if (i + 1 < event.rewards_size()) step.set_highhp(event.rewards(i + 1).score());
    *step.mutable_items() = event.rewards(i).items();
  }
  session.Send(MONSTER_HURT_REWARD_LIST_ACK, steps);
}
}  // namespace

// A wave comes in each tenth of the event.
void TellWaves(Session& session) {
  constexpr int kWaves = 10;
  const protocol::EventListInfo list = ListedEvents(session);
  const auto event = std::ranges::find(list.events(), SOLO_EVENT_PVE, &protocol::SimpleEventInfo::type);
  // Sends nothing if the event isn't in the table or has closed.
  if (event == list.events().end()) return;
  const int64_t each = event->lasttime() / kWaves, since = zgame::DeviceTime() - event->begintime();
  // In an event of 48 hours a wave lasts 4.8 hours, so after 10 hours it is wave 3. The limits
  // give wave 1 before the event begins and wave 10 after it has ended.
  const int64_t wave = std::clamp<int64_t>(since / each + 1, 1, kWaves);
  protocol::PVEEventInfo waves;
  waves.set_curwave(static_cast<int>(wave));
  waves.set_maxwave(kWaves);
  waves.set_killnum(static_cast<int>(session.role->eventDeeds[SOLO_EVENT_PVE][Deed::DefeatMonster]));
  // The end of the current wave: 14.4 hours after the begin for wave 3 of that event.
  waves.set_nextfreshtime(event->begintime() + wave * each);
  session.Send(PVE_EVENT_NTF, waves);
}

// Step is called each frame and limits itself to once an hour. Both sign-in requests lead to the
// same template.
void Event_Answers(Answers& answers) {
  answers.Add(MONSTER_HURT_REWARD_LIST_REQ, &SendBossRewards);
  answers.atLogin.push_back(&SendAtLogin);
  answers.everyFrame.push_back(&Step);
  answers.Add(EVENT_CHEST_NEW_REQ, &ReadAward);
  answers.Add(KVK_TRANING_SERVER_SCORE_REQ, &SendServerScores);
  answers.Add(EVENT_LIST_REQ, &SendList);
  answers.Add(EVENT_READ_REQ, &Read);
  answers.Add(GET_EVENT_DETAIL_REQ, &SendDetail);
  answers.Add(EVENT_RANKLIST_REQ, &SendRanks);
  answers.Add(LAST_EVENT_LIST_REQ, &SendPast);
  answers.Add(TURNTABLE_LIST_REQ, &SendWheel);
  answers.Add(TURNTABLE_REQ, &Draw);
  answers.Add(TURNTABLE_CHEST_REQ, &SendChests);
  answers.Add(EXCHANGE_STORE_LIST_REQ, &SendStore);
  answers.Add(REBEL_TO_RES_REQ, &SendLoot);
  answers.Add(ANNIVERSARY_EVENT_SIGN_LIST_REQ, &SignIn<false>);
  answers.Add(ANNIVERSARY_EVENT_SIGN_IN_REQ, &SignIn<true>);
  answers.Add(LUCKYCAT_INFO_REQ, &SendCat);
  answers.Add(DO_LUCKYCAT_REQ, &PayCat);
  answers.Add(LUCKYCAT_USER_REQ, &SendWinners);
  answers.Add(EVENT_CALENDAR_LIST_REQ, &SendCalendar);
  answers.Add(PVE_EVENT_REQ, &TellWaves);
}

}  // namespace practice
