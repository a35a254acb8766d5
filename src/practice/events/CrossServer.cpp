/*
 * Answers the client's requests about the war between kingdoms, the donations with their awards,
 * and the altar. War scores aren't stored: they are added up from the roles' points each time, so
 * the event page, the score message and the final rewards agree. Donations are kept per player in
 * the records of the current round, and the donation score is derived from the counts there.
 * Donate raises the counts, IsReady compares the resulting score with the steps, and Claim or
 * TakeAwards marks a step as claimed. The registration at the end connects the handlers to
 * commands and sets the schedule of the events.
 */
#include "Enum/Cmd.h"
#include "Enum/EventType.h"
#include "Enum/Item.h"
#include "Enum/Task.h"
#include "host/Clock.h"
#include "practice/Altar.h"
#include "practice/Mail.h"
#include "practice/Purse.h"
#include "practice/Session.h"
#include "practice/events/Events.h"
#include "protobuf/common.pb.h"
#include "protobuf/event3.pb.h"
#include "protobuf/map2.pb.h"
#include "protobuf/task3.pb.h"

// The kingdom war, the donations for it, and the altar near the royal city.
namespace practice {
namespace {
// With all events at once, only a grown player is in the middle of a kingdom war. For other players it is over, so that
// their king can limit immigration, which isn't possible during a war.
bool IsHeld(const Session& session) {
  return !session.practice.world.hasAllEvents || session.practice.world.beginning == Beginning::Grown;
}

// Returns the scores of all kingdoms. All start with the same score, and the points of each player count for the home
// kingdom.
google::protobuf::RepeatedPtrField<protocol::EventZVZGsInfo> Scores(const Session& session) {
  constexpr int64_t kStartScore = 11'000;
  google::protobuf::RepeatedPtrField<protocol::EventZVZGsInfo> kingdoms;
  const int home = session.role->user.homeserverid();
  for (const int server : World::kServers) {
    int64_t score = kStartScore;
    for (const auto& [id, role] : session.practice.world.roles)
      if (role.user.homeserverid() == server) score += PointsIn(role, SOLO_EVENT_ZVZ_INVASION);
    protocol::EventZVZGsInfo& kingdom = *kingdoms.Add();
    kingdom.set_serverid(server);
    kingdom.set_serverscore(score);
    kingdom.set_serverscorestr(std::to_string(score));
    kingdom.set_isself(server == home);
  }
  return kingdoms;
}

// Returns the reward for the best players of a kingdom, by the kingdom's rank. It also says how many players get it.
protocol::ZVZPersonRankReward PrizeFor(int place) {
  protocol::ZVZPersonRankReward reward;
  reward.set_kinomrank(place);
  // Meant for places 1 to 3: the first kingdom rewards 4 - 1 = 3 players with 8 - 2 = 6 items
  // each, the third rewards 1 player with 2 items. Place 4 would leave neither players nor items.
  reward.set_personrank(4 - place);
  AddItems(*reward.mutable_items(), {{301, 8 - 2 * place}});
  return reward;
}

// The scores must be filled in first, because the last loop reads them back from the event to add
// one strength entry per kingdom.
void DescribeWar(Session& session, protocol::ProEventDetailInfo& detail) {
  protocol::EventInfo& event = *detail.mutable_info();
  *event.mutable_zvzgsinfo() = Scores(session);
  AddRankRewards(*event.mutable_rankrewards());
  for (int place = 1; place <= std::ssize(World::kServers); ++place) *event.add_personrewards() = PrizeFor(place);
  for (const protocol::EventZVZGsInfo& kingdom : event.zvzgsinfo()) {
    protocol::KVKBuffInfo& strength = *event.add_kvkbuff();
    strength.set_serverid(kingdom.serverid());
    strength.set_servericon(kingdom.isself() ? 1 : 2);
    strength.add_buffs()->set_bufftype(5);
    strength.mutable_buffs(0)->set_effectnum(10);
    AddItems(*strength.mutable_items(), {{201, 1}, {202, 1}});
  }
}
void DescribeRevenge(Session& session, protocol::ProEventDetailInfo& detail) {
  for (const int server : World::kServers)
    if (server != session.role->user.homeserverid()) detail.mutable_info()->add_zvzrevengegsinfo()->set_serverid(server);
}

void SendScores(Session& session, const protocol::EventZvzServerDataReq&) {
  protocol::EventZvzServerDataAck scores;
  *scores.mutable_gsdatainfo() = Scores(session);
  session.Send(EVENT_ZVZ_SERVER_SCORE_AKC, scores);
}

// RanksIn contributes only if the requested kingdom is the player's own. The fixed lords appear in
// every kingdom, but their power is divided by the server number, so the lists differ: a power of
// 900 becomes 300 in kingdom 3.
protocol::ZVZServerRankAck PlayerRanksOf(const Session& session, int server) {
  protocol::ZVZServerRankAck lords;
  if (server == session.role->user.homeserverid()) *lords.mutable_rank() = RanksIn(session, SOLO_EVENT_ZVZ_INVASION);
  for (const Lord& lord : kLords) {
    protocol::ProRankInfo& rank = *lords.add_rank();
    rank.set_serverid(server);
    rank.set_userid(lord.id);
    rank.set_name(lord.name);
    rank.set_alliance(lord.abbreviation);
    rank.set_icon(lord.icon);
    // The server number may come straight from a request. The lower bound of 1 prevents a division
    // by zero and a negative power.
    rank.set_power(lord.power / std::max(server, 1));
  }
  std::ranges::stable_sort(*lords.mutable_rank(), std::greater(), &protocol::ProRankInfo::power);
  // Ranks are numbered after sorting, and the player's entry is copied only once its rank is set,
  // because myrank is a copy. For a player who isn't in the list, myrank stays empty with rank 0.
  for (int i = 0; i < lords.rank_size(); ++i) {
    lords.mutable_rank(i)->set_rank(i + 1);
    if (lords.rank(i).userid() == session.role->user.id()) *lords.mutable_myrank() = lords.rank(i);
  }
  return lords;
}
void SendPlayerRanks(Session& session, const protocol::ZVZServerRankReq& request) {
  session.Send(EVENT_KVK_SERVER_RANK_ACK, PlayerRanksOf(session, request.serverid()));
}

// Rewards a player who has points in the war: for the rank of the player's kingdom, and for a top rank among its players.
void RewardWar(Session& session) {
  if (PointsIn(*session.role, SOLO_EVENT_ZVZ_INVASION) <= 0) return;
  const auto kingdoms = Scores(session);
  // The iterator points into kingdoms and is used without a check, so the player's home must be
  // one of World::kServers.
  const auto own = std::ranges::find_if(kingdoms, &protocol::EventZVZGsInfo::isself);
  const auto isAhead = [&](const auto& kingdom) { return kingdom.serverscore() > own->serverscore(); };
  // Counts only kingdoms with a strictly higher score, so equal kingdoms share the better place:
  // scores of 11,500, 11,500 and 11,000 give the places 1, 1 and 3.
  const int place = 1 + static_cast<int>(std::ranges::count_if(kingdoms, isAhead));
  RankRewards tiers;
  AddRankRewards(tiers);
  RewardPlace(session, EventName(SERVER_EVENT_ZVZ), place, tiers);
  const protocol::ZVZPersonRankReward prize = PrizeFor(place);
  if (PlayerRanksOf(session, own->serverid()).myrank().rank() <= prize.personrank())
    PostGift(session, EventName(SERVER_EVENT_ZVZ_SHOW), "You are among the top lords of your kingdom.", prize.items());
}

// ---- Donations

struct Donations {
  std::map<int, int> done;  // number of donations, by offer
  int64_t rests = 0;        // server time in ms when the first offer is available again
  std::set<int> claimed;
};
void Keep(Saved& saved, Donations& donations) { KEEP_ALL(saved, donations, done, rests, claimed); }
// The donations live in the records of the round, so they vanish when BeginRound replaces those
// records.
Donations& DonationsOf(Session& session) { return ThisRound(*session.role).Of<Donations>("KingdomDonations"); }

struct Offer {
  // For types 2 and 3, cost is the id of an item; for the others it is a resource. The amount and
  // the points are for a single donation.
  int type, cost;
  int64_t amount;
  int points, most;
};
constexpr int kScoreOfOthers = 900;
constexpr int kBuildersMark = 4617, kFoundersMark = 4618;
// The id of an offer is its position here plus 1, and the saved counts use that id. Reordering the
// offers would assign existing donations to the wrong ones.
constexpr Offer kOffers[] = {{1, RES_FOOD, 1000, 10, 1},
                             {1, RES_WOOD, 1000, 10, 20},
                             {2, 201, 1, 30, 20},
                             {4, RES_DIAMOND, 10, 50, 20},
                             {3, 202, 1, 40, 20}};

int64_t Score(Session& session) {
  // The score follows from the counts, so it can't drift from them: one donation of offer 1 and
  // two of offer 3 give 10 + 2 * 30 = 70. Offers that were merely looked up have a count of 0 and
  // add nothing.
  int64_t score = 0;
  for (const auto& [offer, times] : DonationsOf(session).done) score += int64_t{kOffers[offer - 1].points} * times;
  return score;
}

void SendDonations(Session& session, int answer) {
  Donations& donations = DonationsOf(session);
  protocol::EventKVKDonateInfo info;
  info.set_score(Score(session));
  info.set_serverscore(kScoreOfOthers + info.score());
  const int64_t left = std::max<int64_t>(0, donations.rests - zgame::ServerTime());
  for (int id = 1; id <= std::ssize(kOffers); ++id) {
    const Offer& offer = kOffers[id - 1];
    protocol::DonateItem& entry = *info.add_itemlist();
    entry.set_id(id);
    entry.set_donatetype(offer.type);
    entry.set_score(offer.points);
    entry.set_maxnum(offer.most);
    // The first offer is limited by its waiting time, not by a count, so it shows 1 when it is
    // available and 0 while it rests. The others show how many donations are left in this round.
    entry.set_num(id == 1 ? left == 0 : offer.most - donations.done[id]);
    entry.set_isrecover(id == 1);
    if (id == 1) entry.set_recovermsec(left);
    entry.set_isplural(offer.most > 1 && offer.cost != RES_DIAMOND);
    AddItems(*entry.mutable_awarditems(), {{offer.type > 2 ? kFoundersMark : kBuildersMark, 1}});
    // Must match the same test in Donate, so that the client shows the kind of payment that is
    // really taken.
    if (offer.type == 2 || offer.type == 3) {
      AddItems(*entry.mutable_needitems(), {{offer.cost, offer.amount}});
      continue;
    }
    entry.add_needres()->set_type(offer.cost);
    entry.mutable_needres(0)->set_amount(offer.amount);
  }
  session.Send(answer, info);
}
void OpenDonations(Session& session) { SendDonations(session, KVK_EVENT_DONATE_OPEN_ACK); }

void Donate(Session& session, const protocol::DoDonateReq& request) {
  constexpr int64_t kRests = 60'000;
  Donations& donations = DonationsOf(session);
  const int id = request.id(), times = request.times();
  const auto refuse = [&](const char* why) { session.Refuse(KVK_EVENT_DONATE_REQ, why); };
  if (id < 1 || id > std::ssize(kOffers) || times < 1) return refuse("Nobody wants this.");
  const Offer& offer = kOffers[id - 1];
  // Comparing with the remainder instead of adding to the count avoids an overflow for huge values
  // of times. With 18 of 20 donations done, 2 more are accepted and 3 are refused.
  const bool isTooMuch =
      id == 1 ? donations.rests > zgame::ServerTime() || times > 1 : times > offer.most - donations.done[id];
  if (isTooMuch) return refuse("That is enough for now.");
  const int64_t cost = offer.amount * times;
  if (offer.type == 2 || offer.type == 3) {
    if (!PayItems(session, KVK_EVENT_DONATE_REQ, {{offer.cost, cost}})) return;
  } else {
    // The balance is checked first, because the cost is then booked as a negative gift.
    if (session.role->Amount(offer.cost) < cost) return refuse("You have too little of this.");
    GiveResource(session, offer.cost, -cost);
  }
  // Counted only after the payment succeeded. The count of the first offer may exceed its maximum
  // of 1, since each donation after a rest still adds to the score.
  donations.done[id] += times;
  if (id == 1) donations.rests = zgame::ServerTime() + kRests;
  GiveItems(session, {{offer.type > 2 ? kFoundersMark : kBuildersMark, times}});
  SendDonations(session, KVK_EVENT_DONATE_ACK);
}

// A step needs both the player's score and the common score. The common score is the fixed 900
// plus the player's own, so 100 points reach step 2 with a total of exactly 1000, and 300 points
// reach step 3 with 1200.
constexpr int64_t kOwnSteps[] = {10, 100, 300}, kCommonSteps[] = {900, 1000, 1200};
ItemList AwardOf(int step) { return {{301, step}, {201, step * 5}}; }
bool IsReady(Session& session, int step) {  // returns whether it is reached, but not claimed
  // The range check comes first, because Claim passes on an unchecked id from the client that
  // would otherwise index past the arrays.
  return step >= 1 && step <= std::ssize(kOwnSteps) && Score(session) >= kOwnSteps[step - 1] &&
         kScoreOfOthers + Score(session) >= kCommonSteps[step - 1] && !DonationsOf(session).claimed.contains(step);
}

void SendAwards(Session& session, int answer) {
  protocol::DonateAwardInfo awards;
  awards.set_score(Score(session));
  awards.set_serverscore(kScoreOfOthers + awards.score());
  for (int id = 1; id <= std::ssize(kOwnSteps); ++id) {
    protocol::DonateAward& award = *awards.add_awardlist();
    award.set_id(id);
    award.set_score(kOwnSteps[id - 1]);
    award.set_serverscore(kCommonSteps[id - 1]);
    AddItems(*award.mutable_awarditems(), AwardOf(id));
    // IsReady is also false for a claimed step, so the claimed set is asked first. Otherwise
    // claimed steps would look as if they were still running.
    award.set_status(DonationsOf(session).claimed.contains(id) ? TASK_STATUS_AWARD
                     : IsReady(session, id)                    ? TASK_STATUS_AVAILABLE
                                                               : TASK_STATUS_RUNNING);
  }
  session.Send(answer, awards);
}
void OpenAwards(Session& session) { SendAwards(session, KVK_EVENT_AWARD_OPEN_ACK); }

void Claim(Session& session, const protocol::SingleInt32& request) {
  const int id = request.id();
  if (!IsReady(session, id)) return session.Refuse(KVK_EVENT_AWARD_GET_REQ, "There is nothing to claim.");
  // Marking the step before the items are given makes a repeated request fail in IsReady.
  DonationsOf(session).claimed.insert(id);
  GiveItems(session, AwardOf(id), REASON_COMMON_ITEM);
  SendAwards(session, KVK_EVENT_AWARD_GET_ACK);
}
ItemList TakeAwards(Session& session) {
  // Marks the steps as claimed but gives nothing to the player. The caller must deliver the
  // returned items, or they are lost.
  ItemList items;
  for (int id = 1; id <= std::ssize(kOwnSteps); ++id) {
    if (!IsReady(session, id)) continue;
    DonationsOf(session).claimed.insert(id);
    std::ranges::copy(AwardOf(id), std::back_inserter(items));
  }
  return items;
}

// ---- The altar

void SendAltar(Session& session) {
  protocol::AltarEventInfo altar;
  altar.set_isaltaralive(1);
  // Calculated from the current day for each request, so the end moves on by a day every day.
  altar.set_endtimestampms(DayOf(zgame::ServerTime()) + kDay);
  altar.set_needresnum(10'000);
  AddItems(*altar.mutable_awarditemlist(), {{201, 5}, {301, 1}});
  session.Send(ALTAR_Of_GOD_REBEL_EVENT_ACK, altar);
}
void FindAltar(Session& session) {
  protocol::SearchPersianCampAck found;
  *found.mutable_pos() = PlaceOf(ServerOf(session), kAltar).pos();
  session.Send(ALTAR_Of_GOD_REBEL_FIND_ACK, found);
}
}  // namespace

ANSWERS(CrossServer) {
  EventOf(SERVER_EVENT_ZVZ).isHeld = &IsHeld;
  // The war and its show form a pair. SetTimes ends the war a day early because it has an outcome,
  // and lets the show begin at that moment and last a day. Both directions of the link must be
  // set.
  EventOf(SERVER_EVENT_ZVZ).outcome = SERVER_EVENT_ZVZ_SHOW;
  EventOf(SERVER_EVENT_ZVZ).reward = &RewardWar;
  EventOf(SERVER_EVENT_ZVZ_SHOW).outcomeOf = SERVER_EVENT_ZVZ;
  // An event that is its own outcome also ends a day early, but stays listed for that day to show
  // its rewards.
  for (const int type : {SOLO_EVENT_ZVZ_DEFENCE, SOLO_EVENT_ZVZ_INVASION}) EventOf(type).outcome = type;
  for (const int type : {SERVER_EVENT_ZVZ, SERVER_EVENT_ZVZ_SHOW}) EventOf(type).runsFromStart = true;
  EventOf(SERVER_EVENT_ZVZ_REVENGE).runsFromStart = true;
  EventOf(SOLO_EVENT_KVK_DONATE).runsFromStart = true;
  EventOf(SOLO_EVENT_KVK_DONATE).takeUnclaimed = &TakeAwards;
  EventOf(SOLO_EVENT_MAP_BUILDING).runsFromStart = true;
  for (const int type : {SERVER_EVENT_ZVZ, SERVER_EVENT_ZVZ_SHOW}) EventOf(type).detail = &DescribeWar;
  EventOf(SERVER_EVENT_ZVZ_REVENGE).detail = &DescribeRevenge;
  answers.Add(EVENT_ZVZ_SERVER_SCORE_REQ, &SendScores);
  answers.Add(EVENT_KVK_SERVER_RANK_REQ, &SendPlayerRanks);
  answers.Add(KVK_EVENT_DONATE_OPEN_REQ, &OpenDonations);
  answers.Add(KVK_EVENT_DONATE_REQ, &Donate);
  answers.Add(KVK_EVENT_AWARD_OPEN_REQ, &OpenAwards);
  answers.Add(KVK_EVENT_AWARD_GET_REQ, &Claim);
  answers.Add(ALTAR_Of_GOD_REBEL_EVENT_REQ, &SendAltar);
  answers.Add(ALTAR_Of_GOD_REBEL_FIND_REQ, &FindAltar);
  // OnlyDuring wraps answers that are already registered, so it must come after the calls of Add.
  // The pages can still be opened when the event isn't running.
  OnlyDuring(SOLO_EVENT_KVK_DONATE, answers, {KVK_EVENT_DONATE_REQ, KVK_EVENT_AWARD_GET_REQ});
}

}  // namespace practice
