#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/ErrorCode.h"
#include "Enum/EventType.h"
#include "Enum/Item.h"
#include "Enum/Monster.h"
#include "Enum/Task.h"
#include "core/GameData.h"
#include "core/Host.h"
#include "host/Clock.h"
#include "host/DataManager.h"
#include "practice/Session.h"
#include "protobuf/common.pb.h"
#include "protobuf/draw3.pb.h"
#include "protobuf/event.pb.h"
#include "protobuf/event3.pb.h"
#include "protobuf/map2.pb.h"
#include "protobuf/shop2.pb.h"

// Every type of event in the game's tables runs, each with the same steps, quests, ranks and goods, so that its page can be
// tried. An event with something of its own has a file of its own here.
namespace practice {
namespace {
constexpr int64_t kHour = 3600 * 1000LL;
constexpr int kItems[] = {201, 202, 301};

template <class Items>
void AddItem(Items& items, int number, int amount) {
  auto& item = *items.Add();
  item.set_id(kItems[number % std::size(kItems)]);
  item.set_amount(amount);
}

int BigType(int type) {
  if (type >= 200 && type < 300) return KING_EVENT;
  if (type >= ALLIANCE_EVENT_ARENA_AWARD && type < SERVER_EVENT_SEA_PVP) return ALLIANCE_EVENT;
  return type >= SERVER_EVENT_SEA_PVP && type < SPECIAL_AWS_TRANSFER ? SERVER_EVENT : 1;
}

// Some are announced, most run, and some are over but give their awards.
template <class Event>
void SetTimes(Event& event, int type) {
  const int64_t today = zgame::DeviceTime() / (24 * kHour) * 24 * kHour;
  const int phase = type % 8;
  event.set_begintime(phase == 1 ? zgame::DeviceTime() : today - 24 * kHour);
  event.set_readytime(phase == 1 ? 2 * kHour : 0);
  event.set_lasttime(phase == 2 ? 24 * kHour : (48 + type % 5 * 24) * kHour);
  event.set_awardtime(phase == 2 ? 48 * kHour : 0);
}

void AddTiers(google::protobuf::RepeatedPtrField<protocol::EventRankRewardInfo>& tiers) {
  for (const auto& [from, to] : {std::pair{1, 1}, {2, 10}}) {
    protocol::EventRankRewardInfo& tier = *tiers.Add();
    tier.set_rankd(from);
    tier.set_ranku(to);
    for (int i = 0; i < 3; ++i) AddItem(*tier.mutable_items(), i, 30 / to);
  }
}

template <class Event>
void SetAwards(Event& event) {
  for (int step = 1; step <= 3; ++step) {
    protocol::EventRewardParamInfo& chest = *event.add_rewards();
    chest.set_score(step * 500);
    for (int i = 0; i < step + 1; ++i) AddItem(*chest.mutable_items(), i, step * 5);
  }
  AddTiers(*event.mutable_rankrewards());
}

// The others have pages of their own, where nothing is counted.
bool CountsPoints(int type) {
  constexpr int kAlso[] = {SOLO_EVENT_ITEM, SOLO_EVENT_LUCKYCAT, SOLO_EVENT_MONSTER, SOLO_EVENT_PVE, ALLIANCE_EVENT_PERSIA};
  return GetGameData(DataFileEventClient, type).GetChar("shortDesc").empty() || std::ranges::count(kAlso, type);
}

constexpr int kPoints = 700;  // of the player, in each

protocol::EventListInfo Events() {
  protocol::EventListInfo list;
  for (int i = 0; i < GetDataManager().GetDataSize(DataFileEventClient); ++i) {
    const zgame::DataRow row = GetDataManager().GetGameDataByIndex(DataFileEventClient, i);
    const int type = row.GetInt("Type");
    if (type == SERVER_EVENT_ZVZ) continue;  // the kingdoms are at peace, or their kings could not limit immigration
    protocol::SimpleEventInfo& event = *list.add_events();
    event.set_id(type);
    event.set_type(type);
    event.set_bigtype(BigType(type));
    SetTimes(event, type);
    if (row.GetChar("shortDesc").empty()) SetAwards(event);
    event.set_points(kPoints);
  }
  return list;
}

void SendList(Session& session) { session.Send(EVENT_LIST_NTF, Events()); }

void SendAtLogin(Session& session) {
  protocol::EventListInfo list = Events();
  list.set_isloginntf(true);
  session.Send(EVENT_LIST_NTF, list);
  session.Send(EVENT_READ_NTF, session.role->readEvents);
}

void Read(Session& session, const protocol::EventReadList& marks) {
  session.role->readEvents = marks;
  session.Send(EVENT_READ_NTF, marks);
}

void SendDetail(Session& session, const protocol::EventDetailReqInfo& request) {
  protocol::ProEventDetailInfo detail;
  protocol::EventInfo& event = *detail.mutable_info();
  event.set_id(request.id());
  event.set_type(request.type());
  event.set_bigtype(BigType(request.type()));
  SetTimes(event, request.type());
  if (!CountsPoints(request.type())) return session.Send(GET_EVENT_DETAIL_ACK, detail);
  SetAwards(event);
  for (int effect = 1; effect <= 7; ++effect) {
    protocol::EventParamInfo& way = *event.add_params();
    way.set_effectid(effect);
    way.set_effectparam(effect * 10);
  }
  event.add_bonusid(1);
  detail.set_points(kPoints);
  detail.set_rank(2);
  session.Send(GET_EVENT_DETAIL_ACK, detail);
}

// ---- Ranks

using Ranks = google::protobuf::RepeatedPtrField<protocol::ProRankInfo>;

// Without a name it is the player himself.
void AddRank(Ranks& ranks, const Role& role, std::string_view name, int points) {
  protocol::ProRankInfo& rank = *ranks.Add();
  rank.set_rank(ranks.size());
  rank.set_name(name.empty() ? role.user.name() : std::string(name));
  rank.set_alliance(name.empty() ? "" : "OAK");
  rank.set_serverid(role.user.homeserverid());
  rank.set_userid(name.empty() ? role.user.id() : points);
  rank.set_power(points);
}
void AddRanks(Ranks& ranks, const Role& role) {
  AddRank(ranks, role, "Kora", 900);
  AddRank(ranks, role, "", kPoints);
  AddRank(ranks, role, "Milo", 300);
}

void SendRanks(Session& session, const protocol::EventRankListReqInfo& request) {
  protocol::ProEventRankListInfo ranks;
  ranks.set_eventtype(request.eventtype());
  ranks.set_eventid(request.eventid());
  ranks.set_serverid(request.reqseverid());
  ranks.set_points(kPoints);
  ranks.set_rank(2);
  AddRanks(*ranks.mutable_infos(), *session.role);
  session.Send(EVENT_RANKLIST_ACK, ranks);
}

// The week that still runs comes with those of the past, and is read first.
void SendWeek(Session& session) {
  constexpr std::string_view kLords[] = {"Kora",  "Milo", "Thais", "Leon", "Phoebe", "Damon",  "Iris", "Nikias", "Kleio", "Solon", "Rhea",
                                         "Lykos", "Dora", "Theron", "Zoe", "", "Kreon", "Anthea", "Drakon", "Lydia"};
  protocol::ProWeekEventRank week;
  int points = 9000;
  for (const std::string_view lord : kLords) {
    AddRank(*week.mutable_infos(), *session.role, lord, points -= 250);
    if (lord.empty()) *week.mutable_myinfo() = *week.infos().rbegin();
  }
  AddTiers(*week.mutable_rankrewards());
  session.Send(EVENT_WEEK_EVENT_RANK_ACK, week);
}

constexpr int kPlayers = 1;  // or alliances
void SendPast(Session& session, const protocol::LastEventListReq& request) {
  protocol::LastEventListInfo past;
  for (int type : {SOLO_EVENT_BUILDING, SOLO_EVENT_RESEARCH}) {
    protocol::ProLastEventInfo& event = *past.add_events();
    event.set_eventtype(request.eventtype());
    event.set_eventtypeid(type);
    event.set_begintime(zgame::DeviceTime() - 14 * 24 * kHour);
    event.set_lasttime(48 * kHour);
    AddRanks(*event.mutable_ranks(), *session.role);
  }
  session.Send(LAST_EVENT_LIST_ACK, past);
  if (request.eventtype() == kPlayers) SendWeek(session);
}

// ---- Quests: the table's own of a type, or those of any

constexpr int kAllOthers = 5;  // the type of a quest: to finish the others

protocol::TurntableQuestList& Quests(Session& session, int type) {
  protocol::TurntableQuestList& list = session.role->eventQuests[type];
  if (list.quests_size()) return list;
  list.set_eventtype(type);
  for (const int owner : {type, 0}) {
    for (int i = 0; i < GetDataManager().GetDataSize(DataFileTurntableQuest); ++i) {
      const zgame::DataRow row = GetDataManager().GetGameDataByIndex(DataFileTurntableQuest, i);
      if (row.GetInt("EventType") != owner) continue;
      protocol::TurntableQuest& quest = *list.add_quests();
      const bool done = list.quests_size() % 2 && row.GetInt("Type") != kAllOthers;  // half of them are open
      quest.set_id(row.GetInt("ID"));
      quest.set_status(done ? QSTATUS_FINISH : QSTATUS_NORMAL);
      quest.set_curpoint(done ? row.GetInt("Score") : 0);
      quest.set_eventtype(type);
    }
    if (list.quests_size()) break;
  }
  return list;
}

void SendQuests(Session& session, const protocol::SingleInt32& type) {
  session.Send(TURNTABLE_QUEST_LIST_NTF, Quests(session, type.id()));
}

// What the player owns now and the quest's new state go out before the answer: pages are painted from them.
void Claim(Session& session, const protocol::TurntableRewardReq& request) {
  auto& quests = *Quests(session, request.type()).mutable_quests();
  const auto quest = std::ranges::find(quests, request.id(), &protocol::TurntableQuest::id);
  if (quest == quests.end() || quest->status() != QSTATUS_FINISH)
    return session.Refuse(TURNTABLE_QUEST_REWARD_REQ, "This quest isn't done.");
  quest->set_status(QSTATUS_REWARD);
  session.Send(TURNTABLE_QUEST_NTF, *quest);
  protocol::TurntableRewardAck reward;
  reward.set_id(request.id());
  reward.set_eventtype(request.type());
  const ItemList items = GetItemList(GetGameData(DataFileTurntableQuest, request.id()).GetChar("AwardItem"));
  AddItems(*reward.mutable_items(), items);
  GiveItems(session, items);
  session.Send(TURNTABLE_QUEST_REWARD_ACK, reward);
}

// ---- Wheels, stores and packs

protocol::TurntableList Wheel(int type) {
  protocol::TurntableList wheel;
  wheel.set_eventtype(type);
  for (int place = 1; place <= 12; ++place) {
    protocol::TurntableNode& node = *wheel.add_nodes();
    node.set_index(place);
    node.mutable_item()->set_id(kItems[place % std::size(kItems)]);
    node.mutable_item()->set_amount(place);
  }
  for (int step = 1; step <= 3; ++step) {
    protocol::ProChest& chest = *wheel.add_chests();
    chest.set_index(step);
    chest.set_point(step * 100);
    AddItem(*chest.mutable_items(), step, step);
  }
  wheel.mutable_item()->set_id(kItems[0]);
  wheel.mutable_item()->set_amount(1);
  return wheel;
}
void SendWheel(Session& session, const protocol::SingleInt32& type) { session.Send(TURNTABLE_LIST_ACK, Wheel(type.id())); }
void Draw(Session& session, const protocol::SingleInt32& type) {
  const protocol::TurntableList wheel = Wheel(type.id());
  if (session.role->ItemAmount(wheel.item().id()) < wheel.item().amount())
    return session.Refuse(TURNTABLE_REQ, "You need a ticket.");
  protocol::TurntableAck won;
  won.set_index(1 + zgame::DeviceTime() % wheel.nodes_size());
  won.set_eventtype(type.id());
  *won.mutable_get() = wheel.nodes(won.index() - 1).item();
  *won.mutable_item() = wheel.item();
  won.set_curpoint(150);
  GiveItems(session, {{wheel.item().id(), -wheel.item().amount()}, {won.get().id(), won.get().amount()}});
  session.Send(TURNTABLE_ACK, won);
}
void SendChests(Session& session, const protocol::SingleInt32& type) { session.Send(TURNTABLE_CHEST_NTF, Wheel(type.id())); }

void SendStore(Session& session, const protocol::SingleInt32& type) {
  protocol::ProExchangeStoreList store;
  store.set_type(type.id());
  for (int number = 1; number <= 3; ++number) {
    protocol::ExchangeDetail& entry = *store.add_list();
    entry.set_exchangeid(number);
    entry.set_exchangelimit(number * 5);
    AddItem(*entry.mutable_itemsreq(), 0, number);
    AddItem(*entry.mutable_itemsget(), number, number);
  }
  session.Send(EXCHANGE_STORE_LIST_ACK, store);
}

void SendItems(Session& session, const protocol::SingleInt32& type) {
  protocol::RepeatedItemInfo items;
  items.set_eventtype(type.id());
  for (int i = 0; i < 5; ++i) AddItem(*items.mutable_items(), i, i + 1);
  session.Send(REBEL_TO_RES_ACK, items);
}

template <bool kSigns>
void SignIn(Session& session) {
  int& days = session.role->signedDays;
  protocol::AnniversarySignInInfo record;
  record.set_cansign(!kSigns && !days);
  if (kSigns && !days) {
    ++days;
    PostGift(session, "Years of the game", "Thank you for keeping the feast with us.", {{kItems[0], 2}});
  }
  record.set_signedday(days);
  session.Send(ANNIVERSARY_EVENT_SIGN_IN_ACK, record);
}

void SendCat(Session& session) {
  protocol::LuckyCatInfo cat;
  cat.set_step(session.role->catDraws);
  cat.set_maxstep(5);
  cat.set_cost(10 * (cat.step() + 1));
  cat.mutable_item()->set_id(kItems[0]);
  cat.mutable_item()->set_amount(1);
  session.Send(LUCKYCAT_INFO_NTF, cat);
}
void PayCat(Session& session) {
  const int cost = 10 * (session.role->catDraws + 1), won = cost * 12 / 10;
  if (session.role->catDraws >= 5 || session.role->Amount(RES_DIAMOND) < cost)
    return session.Refuse(DO_LUCKYCAT_REQ, "The cat sleeps.");
  ++session.role->catDraws;
  GiveResource(session, RES_DIAMOND, won - cost);
  SendCat(session);
  protocol::LuckyCatRewardInfo reward;
  reward.set_value(won);
  session.Send(DO_LUCKYCAT_ACK, reward);
}
void SendWinners(Session& session, const protocol::SingleInt64& newest) {
  protocol::LuckyCatUser winners;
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
  const protocol::EventListInfo list = Events();
  for (const protocol::SimpleEventInfo& event : list.events()) {
    if (event.type() > SOLO_EVENT_PVP) continue;
    const zgame::DataRow row = GetGameData(DataFileEventClient, event.type());
    protocol::EventCalendarInfo& entry = *calendar.add_eventlist();
    entry.set_eventtype(event.type());
    entry.set_name(row.GetChar("Name"));
    entry.set_desc(row.GetChar("Desc"));
    entry.set_colour(1 + event.type() % 4);
    entry.set_starttime(event.begintime());
    entry.set_endtime(event.begintime() + event.lasttime());
    AddItem(*entry.mutable_item(), event.type(), 5);
  }
  session.Send(EVENT_CALENDAR_LIST_ACK, calendar);
}

// ---- Enemies on the map

void SendWaves(Session& session, const protocol::SingleInt64&) {
  protocol::PVEEventInfo waves;
  waves.set_curwave(2);
  waves.set_maxwave(10);
  waves.set_killnum(17);
  waves.set_nextfreshtime(zgame::DeviceTime() + kHour);
  session.Send(PVE_EVENT_NTF, waves);
}
}  // namespace

void Event_Answers(Answers& answers) {
  answers.atLogin.push_back(&SendAtLogin);
  answers.Add(EVENT_LIST_REQ, &SendList);
  answers.Add(EVENT_READ_REQ, &Read);
  answers.Add(GET_EVENT_DETAIL_REQ, &SendDetail);
  answers.Add(EVENT_RANKLIST_REQ, &SendRanks);
  answers.Add(LAST_EVENT_LIST_REQ, &SendPast);
  answers.Add(TURNTABLE_QUEST_LIST_REQ, &SendQuests);
  answers.Add(TURNTABLE_QUEST_REWARD_REQ, &Claim);
  answers.Add(TURNTABLE_LIST_REQ, &SendWheel);
  answers.Add(TURNTABLE_REQ, &Draw);
  answers.Add(TURNTABLE_CHEST_REQ, &SendChests);
  answers.Add(EXCHANGE_STORE_LIST_REQ, &SendStore);
  answers.Add(REBEL_TO_RES_REQ, &SendItems);
  answers.Add(ANNIVERSARY_EVENT_SIGN_LIST_REQ, &SignIn<false>);
  answers.Add(ANNIVERSARY_EVENT_SIGN_IN_REQ, &SignIn<true>);
  answers.Add(LUCKYCAT_INFO_REQ, &SendCat);
  answers.Add(DO_LUCKYCAT_REQ, &PayCat);
  answers.Add(LUCKYCAT_USER_REQ, &SendWinners);
  answers.Add(EVENT_CALENDAR_LIST_REQ, &SendCalendar);
  answers.Add(PVE_EVENT_REQ, &SendWaves);
}

}  // namespace practice
