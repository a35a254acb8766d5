/*
 * Turns reported deeds into event points, and points into mailed rewards and ranks. Count stores
 * the amounts of each deed by event for the current round, and PointsIn computes the points from
 * them on demand, so no total is stored. ReportPoints mails the chests passed on the way, while
 * RewardRank pays for the final place. Other event sources adjust this through the fields of
 * EventOf, which take precedence over the defaults here.
 */
#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/EventType.h"
#include "core/GameData.h"
#include "practice/Leaders.h"
#include "practice/Mail.h"
#include "practice/Purse.h"
#include "practice/Session.h"
#include "practice/events/Events.h"
#include "protobuf/common.pb.h"

namespace practice {
namespace {
using Deeds = std::map<int, std::map<int, int64_t>>;  // by type of event and kind of action

// Each entry holds a deed, its points and, where given, the amount needed to earn them: 250 power
// make 250 / 100 * 10 = 20 points.
constexpr Way kWays[] = {{Deed::Build, 100},
                         {Deed::Research, 100},
                         {Deed::Train, 1},
                         {Deed::Power, 10, 100},
                         {Deed::Gather, 5, 1000},
                         {Deed::DefeatMonster, 50},
                         {Deed::DefeatSoldier, 2},
                         {Deed::HurryBuild, 2, 60'000},
                         {Deed::HurryTraining, 2, 60'000},
                         {Deed::HurryResearch, 2, 60'000}};

// Events pick from the common table, so a deed is worth the same in all events set up this way.
std::vector<Way> WaysBy(const std::vector<Deed::Kind>& deeds) {
  std::vector<Way> ways;
  for (const Way& way : kWays)
    if (std::ranges::count(deeds, way.deed)) ways.push_back(way);
  return ways;
}
std::vector<Way> WaysOf(int type) {
  // An event's own list wins even if it is empty. The full table is left for events that count
  // points but name no deeds.
  if (const auto& own = EventOf(type).ways) return *own;
  if (!CountsPoints(type)) return {};
  return {std::begin(kWays), std::end(kWays)};
}

void ReportPoints(Session& session, int type, int64_t before, int64_t points) {
  HasEarnedPoints(*session.role) = true;
  protocol::ProEventUpdate update;
  update.set_id(type);
  update.set_type(type);
  update.set_point(points);
  update.set_rank(RankIn(session, type));
  session.Send(EVENT_UPDATE_NTF, update);
  protocol::EventInfo event;
  event.set_type(type);
  DescribePoints(event);
  // Only chests between the old and the new total are mailed, so each comes once. With a scale of
  // 1, a jump from 90 to 600 points passes those at 100 and 500, and both are sent.
  for (const protocol::EventRewardParamInfo& chest : event.rewards())
    if (before < chest.score() && chest.score() <= points)
      PostGift(session, EventName(type), "You have reached " + std::to_string(chest.score()) + " points.", chest.items());
}

// A draw counts only in its own event, or in an event that counts the draws of that one.
bool IsDrawOfOtherEvent(const Deed& deed, int type) {
  // Zero in drawsOf means that the event counts its own draws. Deeds other than draws pass,
  // whatever they are about.
  const int from = EventOf(type).drawsOf;
  return deed.kind == Deed::Draw && deed.about != (from ? from : type);
}

void Count(Session& session, const Deed& deed) {
  Role& role = *session.role;
  const protocol::EventListInfo list = ListedEvents(session);
  for (const protocol::SimpleEventInfo& event : list.events()) {
    const int type = event.type();
    const std::vector<Way> ways = WaysOf(type);
    if (!Runs(event) || IsDrawOfOtherEvent(deed, type) || !std::ranges::count(ways, deed.kind, &Way::deed)) continue;
    const int64_t before = PointsIn(role, type);
    // The raw amount is stored, so remainders add up: 60 power earn nothing, but another 60 make
    // 120 and bring 10 points. The comparison below keeps the client from getting updates without
    // a change.
    DeedsIn(role, type)[deed.kind] += deed.amount;
    if (const int64_t points = PointsIn(role, type); points != before) ReportPoints(session, type, before, points);
  }
}
}  // namespace

// By default, events with a page of their own count nothing. Only they have a short description.
bool CountsPoints(int type) {
  return EventOf(type).ways || GetGameData(DataFileEventClient, type).GetChar("shortDesc").empty();
}

bool& HasEarnedPoints(Role& role) { return role.records.Of<bool>("hasEarnedPoints"); }

bool CountsNow(Session& session, Deed::Kind deed) {
  const protocol::EventListInfo list = ListedEvents(session);
  return std::ranges::any_of(list.events(), [=](const protocol::SimpleEventInfo& event) {
    return Runs(event) && std::ranges::count(WaysOf(event.type()), deed, &Way::deed);
  });
}

// Creates the entry if the event has none yet. RewardDay later visits just the events that have
// one.
std::map<int, int64_t>& DeedsIn(Role& role, int type) { return ThisRound(role).Of<Deeds>("eventDeeds")[type]; }

int64_t PointsIn(const Role& role, int type) {
  if (const auto own = EventOf(type).points) return own(role);
  // The search leaves the records untouched, so asking for points creates no empty entries.
  const Deeds& all = ThisRound(role).Of<Deeds>("eventDeeds");
  const auto deeds = all.find(type);
  if (deeds == all.end()) return 0;
  int64_t points = 0;
  for (const Way& way : WaysOf(type))
    if (const auto done = deeds->second.find(way.deed); done != deeds->second.end())
      points += done->second / way.each * way.points;
  return points;
}

void AddRankRewards(google::protobuf::RepeatedPtrField<protocol::EventRankRewardInfo>& tiers) {
  for (const auto& [from, to] : {std::pair{1, 1}, {2, 10}}) {
    protocol::EventRankRewardInfo& tier = *tiers.Add();
    tier.set_rankd(from);
    tier.set_ranku(to);
    // The first place gets 30 of each item, and places 2 to 10 get 3 of each.
    for (int i = 0; i < 3; ++i) AddItems(*tier.mutable_items(), {{EventItem(i), 30 / to}});
  }
}

// The caller must have set the type, since deeds, scale and changes are looked up by it.
void DescribePoints(protocol::EventInfo& event) {
  struct Chest {
    int64_t score;
    ItemList items;
  };
  const Chest chests[] = {{100, {{303, 2}}}, {500, {{303, 5}, {401, 2}}}, {1500, {{304, 5}, {401, 5}, {1003, 1}}}};
  const EventKind& kind = EventOf(event.type());
  for (const Way& way : WaysOf(event.type())) {
    event.add_params()->set_effectid(way.deed);
    event.mutable_params()->rbegin()->set_effectparam(way.points);
  }
  for (const Chest& content : chests) {
    protocol::EventRewardParamInfo& chest = *event.add_rewards();
    chest.set_score(content.score * kind.scale);
    AddItems(*chest.mutable_items(), content.items);
  }
  AddRankRewards(*event.mutable_rankrewards());
  // This comes last, so that an event can change or remove anything added above.
  if (kind.describe) kind.describe(event);
}

// ---- Ranks

google::protobuf::RepeatedPtrField<protocol::ProRankInfo> RanksIn(const Session& session, int type) {
  const int server = session.role->user.homeserverid();
  const bool alliances = EventClass(type) == ALLIANCE_EVENT;
  google::protobuf::RepeatedPtrField<protocol::ProRankInfo> ranks;
  const auto add = [&](int64_t id, const std::string& name, const std::string& alliance, int64_t points) {
    if (points <= 0) return;  // players without points have no rank
    // In alliance events, several roles arrive with the same alliance id, and their points are
    // summed in one entry. The power field carries points here.
    const auto held = std::ranges::find(ranks, id, &protocol::ProRankInfo::userid);
    protocol::ProRankInfo& rank = held == ranks.end() ? *ranks.Add() : *held;
    rank.set_userid(id);
    rank.set_name(name);
    rank.set_alliance(alliance);
    rank.set_serverid(server);
    rank.set_power(rank.power() + points);
  };
  // The rivals below get these fixed scores. If best is zero, add drops them and only real players
  // are ranked.
  const int64_t best = EventOf(type).best * EventOf(type).scale, good = best / 3;
  for (const auto& [id, role] : session.practice.world.roles) {
    const protocol::UserInfo& user = role.user;
    const protocol::SimpleAlliance& alliance = user.alliance();
    if (user.homeserverid() != server) continue;
    if (!alliances) add(id, user.name(), alliance.abbr(), PointsIn(role, type));
    else if (alliance.allianceid()) add(alliance.allianceid(), alliance.name(), "", PointsIn(role, type));
  }
  if (alliances) {
    add(901, "Titans", "", best);
    add(902, "Argonauts", "", good);
  } else {
    add(kLeaders[0].id, kLeaders[0].name, kLeaders[0].abbreviation, best);
    add(kLeaders[1].id, kLeaders[1].name, kLeaders[1].abbreviation, good);
  }
  // The sort is stable and the rivals were added last, so a player with as many points as a rival
  // stands before it.
  std::ranges::stable_sort(ranks, std::greater(), &protocol::ProRankInfo::power);
  for (int i = 0; i < ranks.size(); ++i) ranks[i].set_rank(i + 1);
  return ranks;
}

int RankIn(const Session& session, int type) {
  const protocol::UserInfo& user = session.role->user;
  const int64_t id = EventClass(type) == ALLIANCE_EVENT ? user.alliance().allianceid() : user.id();
  const auto ranks = RanksIn(session, type);
  const auto own = std::ranges::find(ranks, id, &protocol::ProRankInfo::userid);
  // Zero means no rank. It is also the result for a player without an alliance in an alliance
  // event, as such roles are not entered.
  return own == ranks.end() ? 0 : own->rank();
}

void RewardRank(Session& session, int type) {
  // An event's own reward replaces everything below, including the test for points.
  if (const auto reward = EventOf(type).reward) return reward(session);
  // The player's own points are tested, so a member who did nothing gets no share of the
  // alliance's place.
  if (!CountsPoints(type) || PointsIn(*session.role, type) <= 0) return;
  const int place = RankIn(session, type);
  protocol::EventInfo event;
  event.set_type(type);
  DescribePoints(event);
  RewardPlace(session, EventName(type), place, event.rankrewards());
}

void RewardPlace(Session& session, const std::string& title, int place, const RankRewards& tiers) {
  for (const protocol::EventRankRewardInfo& tier : tiers)
    if (tier.rankd() <= place && place <= tier.ranku())
      PostGift(session, title, "The event is over. Your rank: " + std::to_string(place) + ".", tier.items());
}

// This has to run before RenewPoints, which erases the deeds that the ranks are computed from.
void RewardDay(Session& session) {
  for (const auto& [type, deeds] : ThisRound(*session.role).Of<Deeds>("eventDeeds"))
    if (EventOf(type).renewsDaily) RewardRank(session, type);
}
void RenewPoints(Session& session) {
  std::erase_if(ThisRound(*session.role).Of<Deeds>("eventDeeds"),
                [](const auto& entry) { return EventOf(entry.first).renewsDaily; });
}

// Sets the counted actions of the events that don't set them in a source file of their own.
ANSWERS(EventPoints) {
  const std::initializer_list<std::pair<int, std::vector<Deed::Kind>>> ways{
      {SOLO_EVENT_BUILDING, {Deed::Build}},
      {SOLO_EVENT_RESEARCH, {Deed::Research}},
      {SOLO_EVENT_BUILD_SPEED, {Deed::HurryBuild}},
      {SOLO_EVENT_TROOP_SPEED, {Deed::HurryTraining}},
      {SOLO_EVENT_TROOPTRAINING, {Deed::Train}},
      {SOLO_EVENT_POWER, {Deed::Power}},
      {SOLO_EVENT_RESEARCH_SPEED, {Deed::HurryResearch}},
      {SOLO_EVENT_PVP, {Deed::DefeatSoldier}},
      {201, {Deed::Build, Deed::HurryBuild}},
      {202, {Deed::Research, Deed::HurryResearch}},
      {203, {Deed::DefeatMonster, Deed::DefeatSoldier}},
      {SOLO_EVENT_AFTER_WAR, {Deed::Train, Deed::HurryTraining}},
      {SOLO_EVENT_ZVZ_DEFENCE, {Deed::DefeatSoldier}},
      {SOLO_EVENT_ZVZ_INVASION, {Deed::DefeatSoldier}},
      {ALLIANCE_EVENT_RALLY_CAVE, {Deed::DefeatMonster}},
      {ALLIANCE_EVENT_PERSIA, {Deed::DefeatMonster}},
      {SOLO_EVENT_WEEK_1, {Deed::Gather}},
      {SOLO_EVENT_WEEK_4, {Deed::DefeatMonster}},
      {SOLO_EVENT_QUEST, {Deed::Build, Deed::Train, Deed::Gather}},
  };
  for (const auto& [type, deeds] : ways) EventOf(type).ways = WaysBy(deeds);

  // The common table has no entry for draws, so WaysBy would find nothing and the points are given
  // here.
  EventOf(SOLO_EVENT_ITEM).ways = {{Deed::Draw, 10}};
  EventOf(SOLO_EVENT_ITEM).describe = [](protocol::EventInfo& event) {  // the draws themselves are the reward
    event.clear_params();
    // Without these chests, ReportPoints has nothing to mail for this event. The rank rewards
    // remain.
    event.clear_rewards();
  };
  answers.atDeed.push_back(&Count);
}

}  // namespace practice
