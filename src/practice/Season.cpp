// The season of sea battles. Whenever the player opens its page, a round is open. Players whose senate is too small to sign
// up are already signed up for it.
#include "Enum/Cmd.h"
#include "Enum/SeaPVP.h"
#include "core/Text.h"
#include "host/Clock.h"
#include "practice/Leaders.h"
#include "practice/Mail.h"
#include "practice/Purse.h"
#include "practice/Sea.h"
#include "practice/Session.h"
#include "practice/events/Events.h"
#include "protobuf/common.pb.h"

namespace practice {
void Keep(Saved& saved, SeaSeason& mine) { KEEP_ALL(saved, mine, season, matches, lastRound, queuedAt); }

namespace {
using protocol::SeaPvPSceneList;

constexpr int64_t kMinute = 60'000, kEntryTime = 2 * kMinute, kDuration = 10 * kMinute;
// A level takes 300 points: a score of 299 is still level 1, and 300 is level 2. The level is only
// given after `kPlacements` battles.
constexpr int kPlayers = 8, kSenate = 21, kPlacements = 3, kPointsPerLevel = 300;
constexpr int kInQueue = 1, kAdmitted = 2;  // states of a player in the queue for a round that has begun
constexpr std::string_view kCaptains[] = {"Kora", "Milo", "Thais", "Leon", "Phoebe", "Damon", "Iris", "Nikias"};

// Adds a round at the end of the list and returns it, so that the caller can still change it. The
// IDs start at 1, and a new season keeps the counter, so they don't repeat.
SeaPvPSceneList& AddRound(SeaSeason& season, int64_t start, int state) {
  SeaPvPSceneList& round = *season.season.add_scenelist();
  round.set_sceneid(++season.lastRound);
  round.set_starttime(start);
  round.set_endtime(start + kDuration);
  round.set_opentag(state);
  round.set_rank(season.season.rank());
  round.set_usernums(state == SEA_PVP_BATTLE_STATUS_WAITING ? 3 : kPlayers - 1);
  round.set_totalusernums(kPlayers);
  return round;
}

// Updates the list of rounds. Ended rounds stay for a while, one round is open unless the player is at sea, and others
// follow.
void RenewRounds(const Session& session) {
  constexpr int kShown = 5;
  SeaSeason& mine = SeasonOf(session);
  protocol::SeaPvPBattleEventInfo& season = mine.season;
  const int64_t now = zgame::ServerTime();
  auto& rounds = *season.mutable_scenelist();
  bool open = false;
  for (SeaPvPSceneList& round : rounds) {
    // One call can take a round through several states. A round that should have started three
    // minutes ago opens here and is ended below, because its entry time is over too.
    if (round.opentag() == SEA_PVP_BATTLE_STATUS_WAITING && round.starttime() <= now) {
      round.set_opentag(SEA_PVP_BATTLE_STATUS_FIGHTING);
      round.set_issignup(round.issignup() || session.role->SenateLevel() < kSenate);
    }
    // A player who is at sea isn't late. The round has to stay open until `Settle` marks it with
    // `isjoin`, because `Settle` only gives the result to open rounds.
    const bool tooLate = round.starttime() + kEntryTime <= now && !IsAtSea(session);
    if (round.opentag() == SEA_PVP_BATTLE_STATUS_FIGHTING && (tooLate || round.isjoin())) {
      round.set_opentag(SEA_PVP_BATTLE_STATUS_END);
      // A round without the player gets its champion by ID: round 10 has the index 10 % 8 = 2,
      // which is Thais. After a battle, `Settle` has already stored the winner.
      if (!round.isjoin()) round.set_championinfo(std::string(kCaptains[round.sceneid() % std::size(kCaptains)]));
    }
    open |= round.opentag() == SEA_PVP_BATTLE_STATUS_FIGHTING;
  }
  if (!open && !IsAtSea(session)) {
    // Later rounds are created again, so that they follow this one. Those that the player has signed up for stay.
    const auto gone = std::ranges::remove_if(rounds, [](const SeaPvPSceneList& round) {
      return round.opentag() == SEA_PVP_BATTLE_STATUS_WAITING && !round.issignup();
    });
    rounds.erase(gone.begin(), gone.end());
    AddRound(mine, now, SEA_PVP_BATTLE_STATUS_FIGHTING).set_issignup(session.role->SenateLevel() < kSenate);
  }
  // Adds rounds ten minutes apart. If only a round that opens now is in the list, four follow it,
  // after 10, 20, 30 and 40 minutes. `max` keeps new rounds in the future if the last start is
  // long past. The last round has to be a waiting one, even if there are five already. Then ended
  // rounds are dropped from the front while more than six are left.
  while (rounds.size() < kShown || rounds.rbegin()->opentag() != SEA_PVP_BATTLE_STATUS_WAITING)
    AddRound(mine, std::max(now, rounds.rbegin()->starttime()) + kDuration, SEA_PVP_BATTLE_STATUS_WAITING);
  while (rounds.size() > kShown + 1 && rounds[0].opentag() == SEA_PVP_BATTLE_STATUS_END) rounds.erase(rounds.begin());
}

// The list of rounds is only brought up to date here. The other handlers use the states that this
// call has left, so a waiting round doesn't open for them by itself.
void SendSeason(Session& session) {
  RenewRounds(session);
  session.Send(SEA_PVP_BATTLE_EVENT_ACK, SeasonOf(session).season);
}

SeaPvPSceneList* RoundOf(const Session& session, int id) {
  auto& rounds = *SeasonOf(session).season.mutable_scenelist();
  const auto round = std::ranges::find(rounds, id, &SeaPvPSceneList::sceneid);
  return round == rounds.end() ? nullptr : &*round;
}
void SendRound(Session& session, const SeaPvPSceneList& round) {
  protocol::SeaPvPBattleSceneInfo news;
  news.set_userid(session.role->user.id());
  *news.mutable_sceneinfo() = round;
  session.Send(SEA_PVP_BATTLE_EVENT_UPDATE_NTF, news);
}

void SignUp(Session& session, const protocol::UserSignUpReq& request) {
  SeaPvPSceneList* round = RoundOf(session, request.sceneid());
  // A missing round counts as an ended one. Signing up needs a waiting round and the queue an open
  // one, so the second check refuses it, and `round` isn't null after that.
  const int operation = request.optype(), state = round ? round->opentag() : SEA_PVP_BATTLE_STATUS_END;
  if (operation != SEA_PVP_LEAVE_QUEUE && session.role->SenateLevel() < kSenate)
    return session.Refuse(SEA_PVP_BATTLE_USER_SIGN_UP_REQ, "Your senate needs level 21 for that.");
  if (state != (operation == SEA_PVP_SIGN_UP ? SEA_PVP_BATTLE_STATUS_WAITING : SEA_PVP_BATTLE_STATUS_FIGHTING))
    return session.Refuse(SEA_PVP_BATTLE_USER_SIGN_UP_REQ, "Nobody can sign up for this round now.");
  if (operation == SEA_PVP_SIGN_UP) {
    round->set_issignup(true);
    round->set_usernums(round->usernums() + 1);
  } else {
    // The comparison gives 1, which is `kInQueue`, or 0 for a player who leaves. `AdmitFromQueue`
    // looks for this value and for a `queuedAt` that isn't 0.
    round->set_optype(operation == SEA_PVP_QUEUE);
    SeasonOf(session).queuedAt = operation == SEA_PVP_QUEUE ? zgame::ServerTime() : 0;
  }
  protocol::UserSignUpInfo answer;
  answer.set_optype(operation);
  answer.set_currank(operation == SEA_PVP_QUEUE ? 2 : 0);
  session.Send(SEA_PVP_BATTLE_USER_SIGN_UP_ACK, answer);
  SendRound(session, *round);
}

// Admits the player from the queue after five seconds.
void AdmitFromQueue(Session& session) {
  constexpr int64_t kWaits = 5000;
  SeaSeason& season = SeasonOf(session);
  if (!season.queuedAt || zgame::ServerTime() < season.queuedAt + kWaits) return;
  // Without this reset, the next frame would handle the same wait again. If the round has ended in
  // the meantime, the loop admits nobody, and the wait is over all the same.
  season.queuedAt = 0;
  for (SeaPvPSceneList& round : *season.season.mutable_scenelist()) {
    if (round.opentag() != SEA_PVP_BATTLE_STATUS_FIGHTING || round.optype() != kInQueue) continue;
    round.set_optype(kAdmitted);
    SendRound(session, round);
  }
}

// Ranks the player among the captains, whose points are fixed: 1500 for the first, then 170 fewer
// for each, down to 310. The table is built anew for each request.
void SendRanks(Session& session, const protocol::PairValueInt64& request) {
  const protocol::SeaPvPBattleEventInfo& season = SeasonOf(session).season;
  protocol::SeaPvPEventRankInfo ranks;
  ranks.set_optype(static_cast<int>(request.key()));
  const auto add = [&](std::string_view name, int64_t id, int64_t points, int server) {
    protocol::ProRankInfo& rank = *ranks.add_seapvpeventrank();
    rank.set_userid(id);
    rank.set_name(std::string(name));
    rank.set_serverid(server);
    rank.set_power(static_cast<int>(points));
    // Grows like the level in `Settle`, but ends at 4: 820 points give 1 + 2 = 3, while 1500 would
    // give 6 and are cut to 4.
    rank.set_amlevel(static_cast<int>(std::min<int64_t>(4, 1 + points / kPointsPerLevel)));
  };
  const int home = session.role->user.homeserverid(), others = request.key() == SEA_PVP_EVENT_TOTAL_RANK ? 12 : home;
  int64_t points = 1500;
  for (const std::string_view captain : kCaptains) {
    add(captain, LordNamed(captain)->id, points, others);
    points -= 170;
  }
  add(session.role->user.name(), session.role->user.id(), season.rankscore(), home);
  // The player was added last and the sort is stable, so a captain with the same points comes
  // first: with 820 points, Phoebe is fifth and the player sixth.
  std::ranges::stable_sort(*ranks.mutable_seapvpeventrank(), std::greater(), &protocol::ProRankInfo::power);
  for (int i = 0; i < ranks.seapvpeventrank_size(); ++i) ranks.mutable_seapvpeventrank(i)->set_rank(i + 1);
  *ranks.mutable_usereventrank() =
      *std::ranges::find(ranks.seapvpeventrank(), session.role->user.id(), &protocol::ProRankInfo::userid);
  session.Send(GET_SEA_PVP_BATTLE_EVENT_RANK_ACK, ranks);
}

// Returns the rewards of the season by level, or those of a round by place.
RankRewards RewardsFor(int64_t kind) {
  constexpr int kPlaces = 3;
  RankRewards awards;
  const auto add = [&](int from, int to, int amount) {
    protocol::EventRankRewardInfo& award = *awards.Add();
    award.set_rankd(from);
    award.set_ranku(to);
    AddItems(*award.mutable_items(), {{EventItem(0), amount}, {EventItem(1), amount}});
  };
  // A kind other than the season's gives the rewards of a round: 9 of each item for the first
  // place, 8 for the second and 7 for the third. In a season's rewards, level 2 gets 2 * 3 = 6 of
  // each.
  if (kind == SEA_PVP_EVENT_TOTAL_REWARD)
    for (int level = SEA_PVP_BATTLE_RANK_KING; level >= 1; --level) add(0, level, level * 3);
  else
    for (int place = 1; place <= kPlaces; ++place) add(place, place, 10 - place);
  return awards;
}
void SendRewards(Session& session, const protocol::PairValueInt64& request) {
  protocol::SeaPvPEventAward awards;
  awards.set_optype(static_cast<int>(request.key()));
  *awards.mutable_seapvpawarddetail() = RewardsFor(request.key());
  session.Send(GET_SEA_PVP_BATTLE_EVENT_AWARD_ACK, awards);
}
// Posts a gift only if the `ranku` of an award equals the level or place reached. After a round,
// the fourth place and those behind it match no award and get no mail.
void PostReward(Session& session, int kind, int reached, const char* title, const std::string& text) {
  for (const protocol::EventRankRewardInfo& award : RewardsFor(kind))
    if (award.ranku() == reached) PostGift(session, GetGameTextChar(title), text, award.items());
}

// Rewards the player's level when the season ends, and starts the next season.
void EndSeason(Session& session) {
  protocol::SeaPvPBattleEventInfo& season = SeasonOf(session).season;
  // A battle that is still going on counts for the old season, so the end waits until the player
  // has left the sea.
  if (zgame::ServerTime() < season.eventawardtime() || IsAtSea(session)) return;
  const int number = season.seasonnum();
  PostReward(session, SEA_PVP_EVENT_TOTAL_REWARD, season.rank(), "LC_EVENT_Season_reward",
             "Season " + std::to_string(number) + " is over.");
  season.Clear();
  // `Clear` has also erased the user ID, so this call of `SeasonOf` fills in a new season with
  // number 1, which is replaced at once. The matches and `lastRound` are outside the cleared
  // message and stay.
  SeasonOf(session).season.set_seasonnum(number + 1);
  SendSeason(session);
}

void SendMatches(Session& session) { session.Send(GET_SEA_PVP_BATTLE_USER_COMPETITION_LIST_ACK, SeasonOf(session).matches); }
}  // namespace

SeaSeason& SeasonOf(const Session& session) {
  SeaSeason& mine = session.role->records.Of<SeaSeason>("SeaSeason");
  protocol::SeaPvPBattleEventInfo& season = mine.season;
  // The user ID marks a season that is already filled in. It is 0 in a new record and after
  // `Clear`, and then the defaults below are set.
  if (season.userid()) return mine;
  season.set_userid(session.role->user.id());
  season.set_rank(SEA_PVP_BATTLE_RANK_NO_GRADE);
  season.set_usermaxrank(SEA_PVP_BATTLE_RANK_NO_GRADE);
  season.set_totalrankscore(kPointsPerLevel);
  season.set_seasonnum(1);
  season.set_eventawardtime(zgame::ServerTime() + 28 * kDay);
  season.set_eventendtime(season.eventawardtime());
  season.set_mintotalarmy(20);
  season.set_maxtotalarmy(5000);
  return mine;
}

protocol::SeaSettlementInfo Settle(Session& session, int place, int sunk, const std::string& champion) {
  constexpr int kMostKept = 20;
  SeaSeason& mine = SeasonOf(session);
  protocol::SeaPvPBattleEventInfo& season = mine.season;
  protocol::SeaSettlementInfo result;
  result.set_rank(place);
  result.set_killedcnt(sunk);
  // The first place gives 5 * 7 = 35 points and the eighth 0. A winner who has sunk three ships
  // gets 35 + 15 = 50.
  result.set_rankpoint(5 * (kPlayers - place));
  result.set_killedpoint(5 * sunk);
  // The list of matches shows the level from before the battle, so it has to be read before the
  // rank changes below.
  const int level = season.rank();
  // The count stops at 3. The first two battles leave the level as it is, but their points count:
  // with 320 points after the third, it becomes 1 + 1 = 2.
  season.set_nogradetimes(std::min(season.nogradetimes() + 1, kPlacements));
  season.set_rankscore(season.rankscore() + result.rankpoint() + result.killedpoint());
  if (season.nogradetimes() == kPlacements)
    season.set_rank(std::min<int>(SEA_PVP_BATTLE_RANK_KING, 1 + static_cast<int>(season.rankscore() / kPointsPerLevel)));
  // The score at which the next level begins: 320 points give 600, and exactly 600 give 900.
  season.set_totalrankscore((season.rankscore() / kPointsPerLevel + 1) * kPointsPerLevel);
  season.set_usermaxrank(season.rank());
  result.set_rankid(season.rank());
  result.set_totalpoint(season.rankscore());
  for (SeaPvPSceneList& round : *season.mutable_scenelist()) {
    round.set_rank(season.rank());
    if (round.opentag() != SEA_PVP_BATTLE_STATUS_FIGHTING) continue;
    // The next `RenewRounds` ends a round with this flag and keeps the champion that is stored
    // here.
    round.set_isjoin(true);
    round.set_championinfo(champion);
  }
  PostReward(session, SEA_PVP_EVENT_SCENE_REWARD, place, "LC_EVENT_Round_Reward",
             "You finished in place " + std::to_string(place) + " in a battle at sea.");

  protocol::CompetitionInfo match;
  match.set_scenerank(level);
  match.set_userrank(place);
  match.set_eliminatenum(sunk);
  match.set_currankscore(season.rankscore());
  match.set_optype(1);
  match.set_score(result.rankpoint() + result.killedpoint());
  match.set_starttime(zgame::ServerTime());
  auto& matches = *mine.matches.mutable_usercompetitionlist();
  *matches.Add() = match;
  // Moves the new match from the end to the front: a, b, new becomes new, a, b. The oldest matches
  // are then last, where those beyond 20 are removed.
  std::rotate(matches.begin(), matches.end() - 1, matches.end());
  while (matches.size() > kMostKept) matches.RemoveLast();
  return result;
}

ANSWERS(Season) {
  answers.Add(SEA_PVP_BATTLE_EVENT_REQ, &SendSeason);
  answers.Add(SET_PAGE_MANAGEMENT_REQ, [](Session&) {});  // needs no response: the player receives every change anyway
  answers.Add(SEA_PVP_BATTLE_USER_SIGN_UP_REQ, &SignUp);
  answers.Add(GET_SEA_PVP_BATTLE_EVENT_RANK_REQ, &SendRanks);
  answers.Add(GET_SEA_PVP_BATTLE_EVENT_AWARD_REQ, &SendRewards);
  answers.Add(GET_SEA_PVP_BATTLE_USER_COMPETITION_LIST_REQ, &SendMatches);
  // Both run for players who are online. A season that is over while the player is away therefore
  // ends at the next visit, and the new one counts its 28 days from then.
  answers.everyFrame.push_back(&AdmitFromQueue);
  answers.everyFrame.push_back(&EndSeason);
}

}  // namespace practice
