/*
 * Keeps a commission for the role: the player takes missions from a board, fulfils them by deeds
 * and commits them for points that open the alliance's chests. The handlers get the record from
 * CommissionOf, which sets it up on first use, refills places that are due and recalculates what
 * depends on the points. A mission moves from the list to `receive` in Operate, gains progress in
 * Count and is committed in Operate again. Chest choices can be stored early, but a claim by
 * request has to wait for `awardtime`. The rivals and the other member in the ranks are constants.
 */
#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/EventType.h"
#include "Enum/GameConstants.h"
#include "Enum/Task.h"
#include "host/Clock.h"
#include "practice/Leaders.h"
#include "practice/Purse.h"
#include "practice/Session.h"
#include "practice/events/Events.h"
#include "protobuf/event3.pb.h"

// The commissions of the alliance: a board of missions, of which each member can do one at a time. The missions of all
// members fill the alliance's chests.
namespace practice {
namespace {
constexpr int kType = ALLIANCE_EVENT_MISSION, kPlaces = 8, kChests = 24, kLevel = 2, kFreeMissions = 5, kBuyCost = 100;
constexpr int64_t kMissionTime = 6 * kHour, kRefillTime = 60'000;

struct Kind {
  Deed::Kind deed;
  const char* text;
  int64_t target;
  int score;
};
// The position in this array selects the kind of a new mission, and Count finds the kind again by
// its text. The texts must therefore differ from each other.
constexpr Kind kKinds[] = {{Deed::Train, "LC_EVENT_Alliance_commission_task_1", 100, 120},
                           {Deed::Build, "LC_EVENT_Alliance_commission_task_4", 1, 180},
                           {Deed::Gather, "LC_EVENT_Alliance_commission_task_2", 20'000, 200},
                           {Deed::DefeatMonster, "LC_EVENT_Alliance_commission_task_3", 3, 250}};

struct Commission {
  protocol::AllianceMissionInfo info;
  std::map<int, int> choices;  // number of the chosen item, by chest
  int lastMission = 0;
  int received = 0, finished = 0;  // by the player
  int64_t points = 0;              // earned by the player
};
void Keep(Saved& saved, Commission& commission) {
  KEEP_ALL(saved, commission, info, choices, lastMission, received, finished, points);
}

// The points of two other alliances, and of another member of the player's alliance.
constexpr int64_t kTitansPoints = 4000, kArgonautsPoints = 200, kFriendPoints = 600;

protocol::ProAllianceMission NewMission(Commission& commission, int place) {
  // IDs start at 1, so 0 can stand for "no mission" in `receive`. The first mission is kKinds[1]:
  // one building for 180 points, with the picture icon_quest_2.png.
  const int id = ++commission.lastMission;
  const Kind& kind = kKinds[id % std::size(kKinds)];
  protocol::ProAllianceMission mission;
  mission.set_id(id);
  mission.set_pos(place);
  mission.set_desc(kind.text);
  mission.set_condition(kind.target);
  mission.set_score(kind.score);
  mission.set_lasttime(kMissionTime);
  mission.set_pic("icon_quest_" + std::to_string(id % std::size(kKinds) + 1) + ".png");
  // Every fifth mission gets this mark: IDs 5, 10, 15 and so on.
  mission.set_random(id % 5 == 0);
  return mission;
}

Commission& CommissionOf(Session& session) {
  Commission& commission = ThisRound(*session.role).Of<Commission>("commission");
  protocol::AllianceMissionInfo& info = commission.info;
  // An empty list means that the record is new. It never becomes empty again, because a mission
  // that is taken or deleted leaves its place in the list.
  if (!info.list_size()) {
    const int64_t begin = ListedEvent(session, kType).begintime();
    info.set_level(kLevel);
    info.set_chestpoint(500);
    info.set_curtotalpoint(1400);  // points of the other members
    info.set_curjoin(12);
    info.set_leftcnt(kFreeMissions);
    info.set_costdiamond(kBuyCost);
    info.set_buycost(kBuyCost);
    info.set_promoterank(PROMOTE_LV);
    info.set_promotelevel(kLevel + 1);
    // If the event has no begin, `awardtime` stays 0 and Operate answers that the commission is
    // over.
    if (begin) info.set_awardtime(begin + 2 * kDay);
    AddRankRewards(*info.mutable_rankrewards());
    for (int place = 1; place <= kPlaces; ++place) *info.add_list() = NewMission(commission, place);
  }
  for (protocol::ProAllianceMission& mission : *info.mutable_list())
    if (mission.resettime() && mission.resettime() <= zgame::DeviceTime()) mission = NewMission(commission, mission.pos());
  // These three values follow from the total and are never changed elsewhere. The initial 1400
  // points give chest level 2, rank 2 and 400 points towards the next chest. After a mission for
  // 180 points, the total of 1580 gives level 3 and 80 points.
  info.set_chestlv(static_cast<int>(std::min<int64_t>(kChests, info.curtotalpoint() / info.chestpoint())));
  info.set_rank(1 + (info.curtotalpoint() < kTitansPoints));
  info.set_curchestpoint(info.curtotalpoint() % info.chestpoint());
  return commission;
}

void SendCommission(Session& session, bool isNotification) {
  // Works on a copy, so that `type` is set for this message only. Calling CommissionOf again after
  // an operation also brings the level and rank up to date.
  protocol::AllianceMissionInfo info = CommissionOf(session).info;
  info.set_type(isNotification);
  session.Send(ALLIANCE_MISSION_ACK, info);
}
void SendMissions(Session& session) { SendCommission(session, false); }

// Empties a place for kRefillTime. The position has to survive Clear, because Operate searches by
// it and CommissionOf passes it on to the new mission.
void ReplaceLater(protocol::ProAllianceMission& mission) {
  const int place = mission.pos();
  mission.Clear();
  mission.set_pos(place);
  mission.set_resettime(zgame::DeviceTime() + kRefillTime);
}

// Returns why the operation is impossible, or "" if it was done.
std::string Operate(Session& session, int operation, int place) {
  Commission& commission = CommissionOf(session);
  protocol::AllianceMissionInfo& info = commission.info;
  auto& own = *info.mutable_receive();
  const auto mission = std::ranges::find(*info.mutable_list(), place, &protocol::ProAllianceMission::pos);
  // A place that waits for its refill is still in the list, but counts as having no mission.
  const bool exists = mission != info.mutable_list()->end() && !mission->resettime();
  if (zgame::DeviceTime() >= info.awardtime()) return "The commission is over.";
  switch (operation) {
    case AM_BUY: info.set_leftcnt(info.leftcnt() + 1); break;
    case AM_DELETE:
      if (!exists) return "This mission is gone.";
      ReplaceLater(*mission);
      break;
    case AM_RECEIVE:
      if (!exists || own.id()) return "You can't take this mission.";
      // With no missions left, the count stays at 0; OperateMission has charged diamonds for this
      // case.
      if (info.leftcnt() > 0) info.set_leftcnt(info.leftcnt() - 1);
      ++commission.received;
      // Must come before ReplaceLater, which clears the mission on the board. The deadline starts
      // to run only now.
      own = *mission;
      own.set_deadline(zgame::DeviceTime() + own.lasttime());
      ReplaceLater(*mission);
      break;
    case AM_COMMIT:
      // Checks the ID too, since an empty `receive` has 0 of 0 points and would pass as done.
      if (!own.id() || own.curpoint() < own.condition()) return "This mission isn't done.";
      info.set_curtotalpoint(info.curtotalpoint() + own.score());
      ++commission.finished;
      commission.points += own.score();
      own.Clear();
      break;
    default: return "That can't be done.";
  }
  return "";
}

void OperateMission(Session& session, const protocol::AllianceMissionOperate& request) {
  protocol::AllianceMissionInfo& info = CommissionOf(session).info;
  // Has to be known before Operate runs, because taking a mission lowers the count: the last free
  // one would otherwise look like a paid one.
  const bool pays = request.optype() == AM_BUY || (request.optype() == AM_RECEIVE && !info.leftcnt());
  if (pays && !PayDiamonds(session, OPERATE_ALLIANCE_MISSION_REQ, kBuyCost)) return;
  if (const std::string why = Operate(session, request.optype(), request.pos()); !why.empty())
    return session.Refuse(OPERATE_ALLIANCE_MISSION_REQ, why);
  if (pays) info.set_buyedcnt(info.buyedcnt() + 1);
  SendCommission(session, true);
  session.Send(OPERATE_ALLIANCE_MISSION_ACK);
}

void GiveUp(Session& session) {
  // The mission doesn't return to the board, and `received` isn't lowered, so the ranks show one
  // more received than finished.
  CommissionOf(session).info.clear_receive();
  session.Send(DELETE_OWN_ALLIANCE_MISSION_ACK);
}

// Runs after each deed of the player and advances the current mission if the deed is of its kind
// and the deadline hasn't passed.
void Count(Session& session, const Deed& deed) {
  protocol::ProAllianceMission& own = *CommissionOf(session).info.mutable_receive();
  const auto kind = std::ranges::find(kKinds, own.desc(), &Kind::text);
  if (!own.id() || kind == std::end(kKinds) || kind->deed != deed.kind || own.deadline() < zgame::DeviceTime()) return;
  // Stops at the target: 15'000 gathered plus 8'000 more gives 20'000, not 23'000.
  own.set_curpoint(std::min(own.condition(), own.curpoint() + deed.amount));
  session.Send(ALLIANCE_MISSION_UPDATE_NTF, own);
}

// ---- Chests

protocol::AMChestList Chests(Session& session) {
  const Commission& commission = CommissionOf(session);
  protocol::AMChestList chests;
  chests.set_status(commission.info.cheststatus());
  for (int number = 1; number <= kChests; ++number) {
    protocol::AMChest& chest = *chests.add_list();
    chest.set_level(number);
    // The amount grows with the chest and the place: chest 5 offers 5, 6 and 7 pieces of three
    // items.
    for (int place = 0; place < 3; ++place) AddItems(*chest.mutable_items(), {{EventItem(place), number + place}});
    if (const auto choice = commission.choices.find(number); choice != commission.choices.end())
      chest.set_selectitem(choice->second);
  }
  return chests;
}
void SendChests(Session& session) { session.Send(ALLIANCE_MISSION_CHEST_LIST_ACK, Chests(session)); }

// Storing a choice has no response: the client would take it for a claim.
void ChooseOrClaim(Session& session, const protocol::GetAMChestReq& request) {
  Commission& commission = CommissionOf(session);
  protocol::AllianceMissionInfo& info = commission.info;
  // A request that doesn't claim only stores its choices, which is possible before `awardtime`.
  // Choices that come with a claim are stored first, so they count for it as well.
  const bool claims = request.type() == AM_CHEST_RECV;
  if (info.cheststatus() == AWARD_RECEIVED || (claims && zgame::DeviceTime() < info.awardtime()))
    return session.Refuse(GET_ALLIANCE_MISSION_CHEST_REQ, "These chests can't be opened now.");
  for (const protocol::AMChestReq& choice : request.req())
    if (choice.level() <= info.chestlv() && choice.itemid() >= 1 && choice.itemid() <= 3)
      commission.choices[choice.level()] = choice.itemid();
  if (!claims) return;
  protocol::RepeatedItemInfo won;
  const protocol::AMChestList chests = Chests(session);
  // Chest numbers and choices start at 1, the lists at 0: choice 2 in chest 4 is list(3).items(1).
  // Chests without a stored choice give nothing here, unlike in TakeUnclaimed.
  for (const auto& [chest, place] : commission.choices) *won.add_items() = chests.list(chest - 1).items(place - 1);
  info.set_cheststatus(AWARD_RECEIVED);
  GiveItems(session, won.items());
  session.Send(GET_ALLIANCE_MISSION_CHEST_ACK, won);
}

// Claims all chests that the alliance has reached, and returns one item from each: the one that the player has chosen, or
// else the first one.
ItemList TakeUnclaimed(Session& session) {
  Commission& commission = CommissionOf(session);
  // Shares this status with ChooseOrClaim, so whichever comes first closes the chests for the
  // other. A player without an alliance gets nothing.
  if (!session.role->user.alliance().allianceid() || commission.info.cheststatus() == AWARD_RECEIVED) return {};
  ItemList items;
  const protocol::AMChestList chests = Chests(session);
  for (int chest = 0; chest < commission.info.chestlv(); ++chest) {
    const protocol::AMChest& reached = chests.list(chest);
    // Without a choice, `selectitem` is 0 and becomes 1, which leads to the first item.
    items.push_back(ItemList(reached.items())[std::max(1, reached.selectitem()) - 1]);
  }
  commission.info.set_cheststatus(AWARD_RECEIVED);
  return items;
}

void SendRanks(Session& session, const protocol::AMRankReq& request) {
  protocol::AMRankList ranks;
  ranks.set_type(request.type());
  const bool members = request.type() == PERSON_RANK;
  const protocol::UserInfo& user = session.role->user;
  const Commission& commission = CommissionOf(session);
  const auto add = [&](int64_t id, const std::string& name, int64_t points) -> protocol::ProRankInfo& {
    protocol::ProRankInfo& rank = *ranks.add_ranklist();
    rank.set_name(name);
    rank.set_power(points);
    // The same message serves both lists, so the ID goes into the field that fits the kind of
    // rank.
    if (members) rank.set_userid(id);
    else rank.set_allianceid(static_cast<int>(id));
    return rank;
  };
  const auto addMember = [&](int64_t id, const std::string& name, int64_t points, int finished, int received) {
    protocol::ProRankInfo& rank = add(id, name, points);
    rank.set_finishedmission(finished);
    rank.set_recvmission(received);
  };
  const auto addAlliance = [&](int64_t id, const std::string& name, const std::string& abbreviation, int64_t points) {
    protocol::ProRankInfo& rank = add(id, name, points);
    rank.set_alliance(abbreviation);
    rank.set_amlevel(kLevel);
    // With 200 points, the Argonauts are at the limit and get demoted. The player's alliance
    // starts at 1400 and is promoted.
    rank.set_promote(points > kArgonautsPoints ? PROMOTE_LV : DEMOTE_LV);
  };
  if (members) {
    addMember(kFriends[0].id, kFriends[0].name, kFriendPoints, 3, 4);
    addMember(user.id(), user.name(), commission.points, commission.finished, commission.received);
  } else {
    const auto& own = user.alliance();
    addAlliance(901, "Titans", "TTN", kTitansPoints);
    addAlliance(own.allianceid(), own.name(), own.abbr(), commission.info.curtotalpoint());
    addAlliance(902, "Argonauts", "ARG", kArgonautsPoints);
  }
  // Sorts by points from high to low. The ranks can only be numbered after that, since the entries
  // were added in a fixed order.
  std::ranges::stable_sort(*ranks.mutable_ranklist(), std::greater(), &protocol::ProRankInfo::power);
  for (int i = 0; i < ranks.ranklist_size(); ++i) ranks.mutable_ranklist(i)->set_rank(i + 1);
  session.Send(GET_ALLIANCE_MISSION_RANK_ACK, ranks);
}
}  // namespace

ANSWERS(Commission) {
  EventOf(kType).runsFromStart = true;
  EventOf(kType).takeUnclaimed = &TakeUnclaimed;
  // Progress comes from deeds alone. Requests can take, commit or give up a mission, but not
  // advance it.
  answers.atDeed.push_back(&Count);
  answers.Add(ALLIANCE_MISSION_REQ, &SendMissions);
  answers.Add(OPERATE_ALLIANCE_MISSION_REQ, &OperateMission);
  answers.Add(DELETE_OWN_ALLIANCE_MISSION_REQ, &GiveUp);
  answers.Add(ALLIANCE_MISSION_CHEST_LIST_REQ, &SendChests);
  answers.Add(GET_ALLIANCE_MISSION_CHEST_REQ, &ChooseOrClaim);
  answers.Add(GET_ALLIANCE_MISSION_RANK_REQ, &SendRanks);
}

}  // namespace practice
