/*
 * Runs three small event pages whose state lives in the player's data for the current round. A
 * match is never stored: its teams, odds, phase and result are computed from its number, the begin
 * of the event and the clock, and the stored bet is merged in whenever the match is built. Won
 * coins are paid by a sweep over the bets, which login, midnight, the match list, the market and
 * the end of the event all trigger. The survey and the sign-up each keep one mark that stops a
 * second reward in the same round. The block at the end connects the handlers to requests and
 * event rules.
 */
#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/EventType.h"
#include "core/GameData.h"
#include "host/Clock.h"
#include "practice/Bag.h"
#include "practice/HeroBattle.h"
#include "practice/Mail.h"
#include "practice/Purse.h"
#include "practice/Session.h"
#include "practice/events/Events.h"
#include "protobuf/common.pb.h"
#include "protobuf/draw3.pb.h"
#include "protobuf/event3.pb.h"
#include "protobuf/task3.pb.h"

// Bets on matches, a survey, and the announcement of a new kingdom.
namespace practice {
namespace {
// ---- Bets. A match begins every four hours and lasts one hour.
constexpr int kCoin = 17648, kMatches = 12, kTeams = 12;

// `outcome` 0 means that there is no bet. `paid` and `settled` are separate because login or
// midnight can pay a bet long before the player opens the page, and the summary there must still
// count it.
struct Bet {
  int outcome = 0;
  int64_t stake = 0;
  bool paid = false;
  bool settled = false;  // the player has seen the result
};
void Keep(Saved& saved, Bet& bet) { KEEP_ALL(saved, bet, outcome, stake, paid, settled); }
// `hasCoins` is set when the starting coins are given. Both fields belong to the round, so a new
// round brings new bets and new starting coins.
struct Bets {
  std::map<int, Bet> bets;  // by match
  bool hasCoins = false;
};
void Keep(Saved& saved, Bets& all) { KEEP_ALL(saved, all, bets, hasCoins); }
Bets& BetsOf(Session& session) { return ThisRound(*session.role).Of<Bets>("matchBets"); }

// Match 1 starts 28 hours after the event begins (24 + 4), match 12 after 72 hours. If the event
// isn't listed, the result is 0, and so every match then counts as finished.
int64_t StartOf(Session& session, int match) {
  const int64_t begin = ListedEvent(session, SPECIAL_EVENT_GAMBLE_WORLDCUP).begintime();
  return begin ? begin + kDay + match * 4 * kHour : 0;
}
// The result depends on the number alone, so each call agrees without anything being saved. Match
// 3 gives 3 % 3 = 0, a win of the home team.
int ResultOf(int match) { return GAMBLE_BET_STATUS_WIN + match % 3; }

// Builds the match anew from the clock and the stored bet. Until it is finished, scores, final
// result and won coins stay unset, so callers can add up `wincoin` without checking the phase.
protocol::GambleInfo Match(Session& session, int id) {
  // Looking up a match without a bet creates an empty entry. The loops over the bets therefore
  // skip entries whose outcome is 0.
  const Bet& bet = BetsOf(session).bets[id];
  const int64_t start = StartOf(session, id), now = zgame::DeviceTime();
  protocol::GambleInfo match;
  match.set_gambleid(id);
  match.set_betstatus(bet.outcome);
  match.set_gamestatus(now < start ? GAME_NOT_OPEN : now < start + kHour ? GAME_PLAYING : GAME_FINISH);
  match.set_expiredmsec(start);
  match.set_hometeamid(1 + id % kTeams);
  // The offset of 5 keeps the two teams different: match 12 has teams 1 and 6.
  match.set_awayteamid(1 + (id + 5) % kTeams);
  match.set_winodds(1.5 + id % 3 * 0.25);
  match.set_drawodds(3);
  match.set_loseodds(2.15);
  match.set_coincount(bet.stake);
  if (match.gamestatus() != GAME_FINISH) return match;
  const int result = ResultOf(id);
  match.set_hometeamscore(result == GAMBLE_BET_STATUS_WIN ? 2 : 1);
  match.set_awayteamscore(result == GAMBLE_BET_STATUS_LOSE ? 2 : 1);
  if (!bet.outcome) return match;
  const double odds = result == GAMBLE_BET_STATUS_WIN    ? match.winodds()
                      : result == GAMBLE_BET_STATUS_DRAW ? match.drawodds()
                                                         : match.loseodds();
  match.set_finalresult(bet.outcome == result ? GAMBLE_FINAL_RESULT_WIN : GAMBLE_FINAL_RESULT_LOSE);
  // The stake was taken when the bet was placed, so this amount includes it: 1000 coins on the
  // home team in match 3, at odds of 1.5, bring 1500. Fractions are dropped, and the small addend
  // saves a coin when rounding lands just below a whole number.
  if (bet.outcome == result) match.set_wincoin(static_cast<int64_t>(static_cast<double>(bet.stake) * odds + 1e-6));
  return match;
}

bool IsOver(Session& session, int match) { return zgame::DeviceTime() >= StartOf(session, match) + kHour; }

// Marks the bets on finished matches as paid, and returns the coins that they have won. The caller must give them.
ItemList TakeWonCoins(Session& session) {
  int64_t won = 0;
  for (auto& [id, bet] : BetsOf(session).bets) {
    // Settled bets are skipped too, so a bet that is settled before it is paid would never be
    // paid.
    if (bet.paid || bet.settled || !bet.outcome || !IsOver(session, id)) continue;
    // Lost bets are marked as well; they add 0 coins.
    bet.paid = true;
    won += Match(session, id).wincoin();
  }
  return won ? ItemList{{kCoin, won}} : ItemList();
}
// Can be called at any time and repeatedly, since a paid bet isn't counted again.
void PayWonBets(Session& session) { GiveItems(session, TakeWonCoins(session)); }
// Sends the won coins by mail. Its text says that they can be used at the next cup, because the market closes with the
// event.
ItemList PostWonCoins(Session& session) {
  if (const ItemList won = TakeWonCoins(session); !won.empty())
    PostGift(session, EventName(SPECIAL_EVENT_GAMBLE_WORLDCUP),
             "Your bets have won these coins. You can spend them, or stake them at the next cup.", won);
  // The coins are already in the mail. Returning them here would hand them out a second time.
  return {};
}

// Sums up the bets on matches that have ended since the player's last visit.
protocol::GambleDailyInfoNtf SettleBets(Session& session) {
  protocol::GambleDailyInfoNtf totals;
  totals.set_cointype(kCoin);
  for (auto& [id, bet] : BetsOf(session).bets) {
    if (bet.settled || !bet.outcome || !IsOver(session, id)) continue;
    bet.settled = true;
    totals.set_totalbetcoin(totals.totalbetcoin() + bet.stake);
    totals.set_dailywincount(totals.dailywincount() + Match(session, id).wincoin());
  }
  return totals;
}

// Pays the won bets and sends the matches. At the first visit, also gives some coins to play with.
void SendMatches(Session& session, const protocol::GambleInfoListReq&) {
  if (!std::exchange(BetsOf(session).hasCoins, true)) GiveItem(session, kCoin, 1000);
  // Must come before SettleBets, because TakeWonCoins passes over settled bets.
  PayWonBets(session);
  const protocol::GambleDailyInfoNtf totals = SettleBets(session);
  protocol::GambleInfoListAck list;
  list.set_cointype(kCoin);
  list.set_exchangeeventid(SPECIAL_EVENT_GAMBLE_WORLDCUP_EXCHANGE);
  for (int id = 1; id <= kMatches; ++id) *list.add_infolist() = Match(session, id);
  session.Send(GAMBLE_INFO_LIST_ACK, list);
  // The stakes decide, not the winnings, so the player also hears of bets that were all lost.
  if (totals.totalbetcoin()) session.Send(GAMBLE_DAILY_INFO_NTF, totals);
}

void PlaceBet(Session& session, const protocol::GambleBetReq& request) {
  const int id = request.gambelid(), outcome = request.betstatus();
  const int64_t stake = request.betcoin();
  // The range of the number is tested first, so that an unknown match never gets an entry in the
  // map. An existing bet can't be changed or raised.
  if (id < 1 || id > kMatches || Match(session, id).gamestatus() != GAME_NOT_OPEN || BetsOf(session).bets[id].outcome ||
      outcome < GAMBLE_BET_STATUS_WIN || outcome > GAMBLE_BET_STATUS_LOSE)
    return session.Refuse(GAMBLE_BET_REQ, "It is too late to bet on this match.");
  if (stake < GetConstInt("MIN_GAMBLE_COIN_NUM") || session.role->ItemAmount(kCoin) < stake)
    return session.Refuse(GAMBLE_BET_REQ, "You can't bet that many coins.");
  // A negative amount takes the coins. The check above has made sure that the player owns them.
  GiveItem(session, kCoin, -stake);
  BetsOf(session).bets[id] = {outcome, stake};
  protocol::GambleBetAck answer;
  *answer.mutable_info() = Match(session, id);
  session.Send(GAMBLE_BET_ACK, answer);
}

// Sends the bets of one stage. A stage has four matches.
void SendHistory(Session& session, const protocol::GambleHistoryInfoReq& request) {
  constexpr int kStages = 3, kEach = kMatches / kStages;
  protocol::GambleHistoryInfoAck history;
  for (int stage = 1; stage <= kStages; ++stage) history.add_pagelist(stage);
  // A page outside the range shows the nearest stage: 0 becomes 1, and 9 becomes 3.
  history.set_pageid(std::clamp(request.pageid(), 1, kStages));
  history.set_cointype(kCoin);
  int64_t won = 0;
  for (int id = 1; id <= kMatches; ++id) {
    const protocol::GambleInfo match = Match(session, id);
    // Added before the filter, so the total covers all stages and not just the requested page.
    won += match.wincoin();
    // Match 4 gives 3 / 4 + 1 = 1 and match 5 gives 4 / 4 + 1 = 2.
    if (!match.betstatus() || (id - 1) / kEach + 1 != history.pageid()) continue;
    protocol::GambleHistoryInfo& bet = *history.add_historyinfo();
    bet.set_betstatus(match.betstatus());
    bet.set_finalstatus(match.finalresult());
    bet.set_hometeamid(match.hometeamid());
    bet.set_awayteamid(match.awayteamid());
    bet.set_hometeamscore(match.hometeamscore());
    bet.set_awayteamscore(match.awayteamscore());
    bet.set_cointype(kCoin);
    bet.set_wincoin(match.wincoin());
    bet.set_betcoin(match.coincount());
    // The odds of the outcome that the player chose, even if the match ended differently.
    bet.set_betodds(match.betstatus() == GAMBLE_BET_STATUS_WIN    ? match.winodds()
                    : match.betstatus() == GAMBLE_BET_STATUS_DRAW ? match.drawodds()
                                                                  : match.loseodds());
  }
  history.set_wincoin(won);
  session.Send(GAMBLE_HISTORY_INFO_ACK, history);
}

// ---- The survey
constexpr int kSubmitted = 1;
// The stored object is the answer message itself, so it can be sent as it is.
protocol::SurveyMainAck& SurveyOf(Session& session) {
  return ThisRound(*session.role).Of<protocol::SurveyMainAck>("survey");
}
void SendSurvey(Session& session, const protocol::SingleInt64&) { session.Send(PLAYER_SURVEY_MAIN_ACK, SurveyOf(session)); }
void SubmitSurvey(Session& session, const protocol::SurveyReq& answers) {
  protocol::SurveyMainAck& survey = SurveyOf(session);
  // An empty list is refused too, so the reward needs at least one answer.
  if (survey.status() == kSubmitted || answers.surveylist().empty())
    return session.Refuse(PLAYER_SURVEY_REQ, "You have already answered.");
  survey.set_status(kSubmitted);
  *survey.mutable_surveylist() = answers.surveylist();
  GiveItems(session, GetItemList(GetConstText("Self_Survey_Rewards")));
  session.Send(PLAYER_SURVEY_ACK, protocol::SingleInt64());
}

// ---- The new kingdom
const ItemList kWelcome = {{304, 5}, {1003, 1}, {4001, 10}};
bool& HasSignedUp(Session& session) { return ThisRound(*session.role).Of<bool>("newServer"); }
void SendAnnouncement(Session& session) {
  protocol::AppointmentInfo info;
  // The player's own sign-up raises the number from 1204 to 1205.
  info.set_totalcnt(1204 + HasSignedUp(session));
  info.set_done(HasSignedUp(session));
  // The copy must stay in a variable, because the iterator below points into it.
  const protocol::EventListInfo events = ListedEvents(session);
  const auto event = std::ranges::find(events.events(), SOLO_EVENT_APPOINTMENT, &protocol::SimpleEventInfo::type);
  // Rounds down to the start of the day, then adds 8 days. If the event isn't listed, the time
  // stays unset.
  if (event != events.events().end()) info.set_newserveropen(DayOf(event->begintime()) + 8 * kDay);
  AddItems(*info.mutable_items(), kWelcome);
  session.Send(APPOINTMENT_INFO_ACK, info);
}
void SignUp(Session& session) {
  // Tests and sets the mark in one step, so the gift is posted once per round.
  if (std::exchange(HasSignedUp(session), true)) return session.Refuse(APPOINTMENT_REQ, "You have already signed up.");
  session.Send(APPOINTMENT_ACK, protocol::NewUserTaskInfo());
  PostGift(session, EventName(SOLO_EVENT_APPOINTMENT), "Your place in the new kingdom is reserved.", kWelcome);
}
}  // namespace

ANSWERS(Games) {
  for (int type : {SPECIAL_EVENT_GAMBLE_WORLDCUP, SPECIAL_EVENT_GAMBLE_WORLDCUP_EXCHANGE, SOLO_EVENT_PLAYER_SURVEY})
    EventOf(type).runsFromStart = true;
  EventOf(SPECIAL_EVENT_GAMBLE_WORLDCUP).needs = {SPECIAL_EVENT_GAMBLE_WORLDCUP_EXCHANGE};
  EventOf(SPECIAL_EVENT_GAMBLE_WORLDCUP).takes = {kCoin};
  EventOf(SPECIAL_EVENT_GAMBLE_WORLDCUP).takeUnclaimed = &PostWonCoins;
  // Leaves the goods as they are and uses the opening of the market just to pay, so that fresh
  // winnings are there to spend.
  EventOf(SPECIAL_EVENT_GAMBLE_WORLDCUP_EXCHANGE).store = [](Session& session, protocol::ProExchangeStoreList&) {
    PayWonBets(session);  // the coins can be spent in this market
  };
  answers.atLogin.push_back(&PayWonBets);
  answers.atMidnight.push_back(&PayWonBets);
  answers.Add(GAMBLE_INFO_LIST_REQ, &SendMatches);
  answers.Add(GAMBLE_BET_REQ, &PlaceBet);
  answers.Add(GAMBLE_HISTORY_INFO_REQ, &SendHistory);
  answers.Add(PLAYER_SURVEY_MAIN_REQ, &SendSurvey);
  answers.Add(PLAYER_SURVEY_REQ, &SubmitSurvey);
  answers.Add(APPOINTMENT_INFO_REQ, &SendAnnouncement);
  answers.Add(APPOINTMENT_REQ, &SignUp);
  // Only the requests that change something are bound to the running event. The pages can still be
  // read outside of it.
  OnlyDuring(SPECIAL_EVENT_GAMBLE_WORLDCUP, answers, {GAMBLE_BET_REQ});
  OnlyDuring(SOLO_EVENT_PLAYER_SURVEY, answers, {PLAYER_SURVEY_REQ});
  OnlyDuring(SOLO_EVENT_APPOINTMENT, answers, {APPOINTMENT_REQ});
}

}  // namespace practice
