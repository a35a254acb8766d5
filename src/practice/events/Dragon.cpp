/*
 * Builds the dragon war's rankings, hands out what its monsters drop, and configures its events
 * together with those that count chest draws. An alliance ranking is requested by a command of its
 * own and put together in SendAllianceRanks, while the personal race is completed through a hook
 * of its event. Both get their times from AddTimes. The drops depend on deeds, which GiveRemains
 * filters by kind and by kingdom.
 */
#include "Enum/Cmd.h"
#include "Enum/EventType.h"
#include "practice/Moves.h"
#include "practice/Purse.h"
#include "practice/Session.h"
#include "practice/events/Events.h"
#include "protobuf/account2.pb.h"

// The war of the dragon, with rankings of players and alliances, and the events that count draws from treasure chests.
namespace practice {
namespace {
void AddTimes(google::protobuf::RepeatedPtrField<protocol::ProRankInfo>& ranks) {
  // The time is derived from the rank, so ranks must be set before: rank 2 gets two hours plus
  // 61,000, and better places always have shorter times.
  for (protocol::ProRankInfo& rank : ranks) rank.set_time(rank.rank() * kHour + 61'000);
}

void SendAllianceRanks(Session& session, const protocol::CommonOneRankReq& request) {
  // Any other requested type gets the ranking by score.
  const bool race = request.type() == ALLIANCE_ATTACK_DRAGON_DAMAGE_REACH_RANK;
  const int type = race ? ALLIANCE_EVENT_DRAGON_ALLIANCE_REACH_RANK : ALLIANCE_EVENT_DRAGON_ALLIANCE_SCORE_RANK;
  auto ranks = RanksIn(session, type);
  AddTimes(ranks);
  // Entries of an alliance ranking carry the id of the alliance as their user id.
  for (protocol::ProRankInfo& rank : ranks) rank.set_allianceid(static_cast<int>(rank.userid()));
  protocol::OneRankList list;
  list.set_type(request.type());
  list.mutable_myinfo()->set_serverid(session.role->user.homeserverid());
  // RankIn counts from 1, and 0 means that there is no rank. Then the entry with just the home
  // kingdom remains. The copy is made after the times and alliance ids are set, so it contains
  // them.
  if (const int own = RankIn(session, type)) *list.mutable_myinfo() = ranks[own - 1];
  for (const protocol::ProRankInfo& rank : ranks)
    if (list.list_size() < request.count()) *list.add_list() = rank;
  session.Send(DETAIL_RANKLIST_ACK, list);
}

// Monsters in the dragon's kingdom drop its breath, blood and hearts. Some attacks there cost them, and the market "Dragon's
// hoard" takes them.
void GiveRemains(Session& session, const Deed& deed) {
  constexpr int kBreath = 18701, kBlood = 18702, kHeart = 18703, kBloodOfLevel = 1000;
  if (deed.kind != Deed::DefeatMonster || ServerOf(session) != kDragonServer) return;
  // Blood grows with the deed's about value: 2 monsters with a value of 5 leave 2 * 5 * 1000 =
  // 10,000 blood, but only 2 breaths and 2 hearts.
  GiveItems(session, {{kBreath, deed.amount}, {kBlood, deed.amount * deed.about * kBloodOfLevel}, {kHeart, deed.amount}});
}

void CompleteRaceRanks(Session&, protocol::ProEventRankListInfo& ranks) {
  AddTimes(*ranks.mutable_infos());
  AddRankRewards(*ranks.mutable_rankrewards());
}
}  // namespace

ANSWERS(Dragon) {
  for (const int type : {SOLO_EVENT_DRAGON, ALLIANCE_EVENT_DRAGON_ALLIANCE_REACH_RANK,
                         ALLIANCE_EVENT_DRAGON_ALLIANCE_SCORE_RANK, SOLO_EVENT_DRAGON_PERSONAL_REACH_RANK}) {
    EventOf(type).runsFromStart = true;
    EventOf(type).ways = {{Deed::DefeatMonster, 50}, {Deed::WoundBoss, 5, 10'000}};
  }
  // Must follow the loop above, because it replaces the ways set there for the two races.
  for (const int race : {ALLIANCE_EVENT_DRAGON_ALLIANCE_REACH_RANK, SOLO_EVENT_DRAGON_PERSONAL_REACH_RANK}) {
    EventOf(race).ways = {{Deed::WoundBoss, 1}};  // the rankings show the damage
    EventOf(race).scale = 500;
    EventOf(race).describe = [](protocol::EventInfo& event) {  // the page shows only the ranking
      event.clear_params();
      event.clear_rewards();
    };
  }
  EventOf(SOLO_EVENT_DRAGON).needs = {SOLO_EVENT_DRAGON_EXCHANGE, SOLO_EVENT_DRAGON_PERSONAL_REACH_RANK,
                                      ALLIANCE_EVENT_DRAGON_ALLIANCE_REACH_RANK, ALLIANCE_EVENT_DRAGON_ALLIANCE_SCORE_RANK};
  // Only the personal race needs this hook, since SendAllianceRanks adds the times itself.
  EventOf(SOLO_EVENT_DRAGON_PERSONAL_REACH_RANK).ranks = &CompleteRaceRanks;
  constexpr int kChests[][3] = {
      {SOLO_EVENT_HALIDOM_CHEST_1, SOLO_EVENT_HALIDOM_CHEST_TOTAL_PAY, SOLO_EVENT_HALIDOM_CHEST_TOTAL_PAY_DAILY},
      {SOLO_EVENT_HALIDOM_CHEST_2, SOLO_EVENT_HALIDOM_3_CHEST_TOTAL_PAY, SOLO_EVENT_HALIDOM_3_CHEST_TOTAL_PAY_DAILY},
      {SOLO_EVENT_HALIDOM_CHEST_3, SOLO_EVENT_HALIDOM_4_CHEST_TOTAL_PAY, SOLO_EVENT_HALIDOM_4_CHEST_TOTAL_PAY_DAILY}};
  // Each row ties a chest to its two counting events. They are set up alike except that the daily
  // one is renewed.
  for (const auto& [chest, total, daily] : kChests) {
    for (const int type : {total, daily}) {
      EventOf(type).runsFromStart = true;
      EventOf(type).ways = {{Deed::Draw, 10}};
      EventOf(type).drawsOf = chest;
    }
    EventOf(daily).renewsDaily = true;
  }
  answers.atDeed.push_back(&GiveRemains);
  answers.Add(DETAIL_RANKLIST_REQ, &SendAllianceRanks);
}

}  // namespace practice
