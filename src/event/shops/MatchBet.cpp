/*
 * Lets the player choose the outcome and the stake for one match and sends them as a bet.
 * Event_WorldCupBet copies the match into the state and connects the controls, whose handlers
 * change the state and then repaint from it. Confirm checks the stake and asks the player before
 * Send builds the request from the same state. For a match that isn't open for bets, the page
 * shows the state of the match with its controls disabled.
 */
#include <algorithm>
#include <cmath>

#include "Enum/Cmd.h"
#include "Enum/EventType.h"
#include "UISystem/Icon.h"
#include "UISystem/MessageBox.h"
#include "UISystem/UI.h"
#include "core/City.h"
#include "core/GameData.h"
#include "core/Module.h"
#include "core/Waiting.h"
#include "event/shops/MatchBets.h"
#include "protobuf/draw3.pb.h"

using protocol::GambleInfo;

// The page where the player chooses the outcome and the stake of a bet.
namespace {
constexpr char kPage[] = "UI/Event_worldcup_bet";

struct State {
  // A copy, because a response can replace the list of matches while this page is open.
  GambleInfo m_match;
  int m_outcome = 0;
  int64_t m_stake = 0;
  Wanted m_betRequest;
} state;

int64_t Owned() { return Util_GetItemCount(MatchBets_Coin()); }
int64_t Least() {
  // A constant of 0 counts as not set and gives 100.
  const int least = GetConstInt("MIN_GAMBLE_COIN_NUM");
  return least ? least : 100;
}

// Returns what the player would win. Products such as 100 x 1.15 are slightly too small as a double, which must not cost a
// coin.
int64_t Prediction() {
  constexpr double kNothing = 1e-6;
  const GambleInfo& match = state.m_match;
  // Stays 0 if no outcome is chosen, so the prediction is 0 as well.
  double odds = 0;
  if (state.m_outcome == GAMBLE_BET_STATUS_WIN) odds = match.winodds();
  if (state.m_outcome == GAMBLE_BET_STATUS_DRAW) odds = match.drawodds();
  if (state.m_outcome == GAMBLE_BET_STATUS_LOSE) odds = match.loseodds();
  // For 100 x 1.15, the floor alone would give 114, and with the small addition it gives 115. A
  // real fraction is still cut off: 50 x 1.15 = 57.5 gives 57.
  return GetIntPartOfNumber(std::floor(static_cast<double>(state.m_stake) * odds + kNothing));
}

void PaintNumbers(const Page& page) {
  Write(page, "Prediction", std::to_string(Prediction()));
  UI_GetTextField(page, "Stake").setString(std::to_string(state.m_stake));
  // The limit keeps the conversion to int in range for a very large stake.
  UI_GetSlider(page, "Slider").setPercent(static_cast<int>(std::min<int64_t>(state.m_stake, 1 << 30)));
}
void SetStake(const Page& page, int64_t stake) {
  state.m_stake = stake;
  PaintNumbers(page);
}

void PaintOutcomes(const Page& page) {
  const bool isNew = state.m_match.betstatus() == GAMBLE_BET_STATUS_NORMAL;
  // Both loops over the outcomes need the enum values from WIN to LOSE to follow one another, and
  // these values also form the names of the buttons.
  for (int outcome = GAMBLE_BET_STATUS_WIN; outcome <= GAMBLE_BET_STATUS_LOSE; ++outcome) {
    const Button button = UI_GetButton(page, "Bet" + std::to_string(outcome));
    const bool chosen = outcome == state.m_outcome;
    button.loadTextureNormal(chosen ? "ui_button_14.png" : "ui_button_1.png");
    button.setScale(chosen ? 1.2 : 1);
    button.setBright(isNew || chosen);
  }
}

void Send() {
  protocol::GambleBetReq request;
  request.set_gambelid(state.m_match.gambleid());
  request.set_betcoin(state.m_stake);
  request.set_betstatus(state.m_outcome);
  Request(GAMBLE_BET_REQ, request, state.m_betRequest);
}
void Confirm() {
  // The controls allow a stake below the least one, for example 1 with Minus, so it's checked here
  // before the question.
  if (state.m_stake < Least())
    return MessageBox_CreateOne(GetGameTextChar("LC_EVENT_World_Cup_prompt"), GetGameTextChar("LC_ALLIANCE_Create_Lock"),
                                GetGameTextChar("LC_COMMON_Ok"));
  MessageBox_Ask(GetGameTextChar("LC_EVENT_World_Cup_13"), "LC_COMMON_sever_restart_title", "LC_COMMON_Ok", Send);
}

void AddHandlers(const Page& page) {
  for (int outcome = GAMBLE_BET_STATUS_WIN; outcome <= GAMBLE_BET_STATUS_LOSE; ++outcome) {
    const std::string button = "Bet" + std::to_string(outcome);
    Write(page, button, MatchBets_Odds(state.m_match, outcome));
    OnTouch(page, button, [page, outcome] {
      state.m_outcome = outcome;
      PaintOutcomes(page);
      PaintNumbers(page);
    });
  }
  OnTouch(page, "Plus", [page] {
    if (state.m_stake < Owned()) SetStake(page, state.m_stake + 1);
  });
  OnTouch(page, "Minus", [page] {
    if (state.m_stake > 1) SetStake(page, state.m_stake - 1);
  });
  UI_GetSlider(page, "Slider").addEventListener([page](const Slider& slider) { SetStake(page, slider.getPercent()); });
  UI_GetTextField(page, "Stake").addReturnListener([page](const EditBox& typed) {
    const int64_t stake = GetIntPartOfNumber(ToNumber(typed.getString()));
    // A negative input keeps the old stake, and one above the player's coins is reduced to them:
    // with 250 coins, 400 becomes 250. SetStake also writes the corrected number back into the
    // field.
    SetStake(page, stake < 0 ? state.m_stake : std::min(stake, Owned()));
  });
  OnTouch(page, "Ok", Confirm);
}
}  // namespace

void Event_WorldCupBet(const GambleInfo* match, int outcome) {
  constexpr int64_t kLongest = 99'999;  // limits the maximum of the slider
  // Null comes from looking up a match that is no longer in the list.
  if (!match) return;
  const bool open = MatchBets_IsOpen(*match);
  // With fewer coins than the least stake, the page starts at 0.
  const int64_t first = Owned() >= Least() ? Least() : 0;
  state.m_match = *match;
  // If the player has already bet on the match, the placed bet decides the outcome and the stake,
  // not the argument.
  state.m_outcome = open ? outcome : match->betstatus();
  state.m_stake = match->betstatus() ? match->coincount() : first;
  const Page page = UI_OpenAnew(kPage, "LC_EVENT_World_Cup_8");
  Say(page, "Ok", "LC_EVENT_World_Cup_8");
  Say(page, "PredictionTitle", "LC_EVENT_World_Cup_5");
  Say(page, "OwnedTitle", "LC_EVENT_World_Cup_4");
  Write(page, "Owned", Whole(Owned()));
  for (const char* coin : {"Coin1", "Coin2"}) Util_SetIconByItemID(UI_GetNode(page, coin), MatchBets_Coin());
  MatchBets_ShowTeams(page, match->hometeamid(), match->awayteamid());
  MatchBets_ShowState(page, *match);
  UI_GetSlider(page, "Slider").setMaxPercent(static_cast<int>(std::min(Owned(), kLongest)));
  AddHandlers(page);
  PaintOutcomes(page);
  PaintNumbers(page);
  for (const char* control : {"Plus", "Minus", "Ok", "Stake", "Slider", "Bet1", "Bet2", "Bet3"})
    UI_GetNode(page, control).setEnabled(open);
}

void Event_GAMBLE_BET_ACK(const protocol::GambleBetAck& bet) {
  // The list takes the changed match even if this page isn't waiting for the response.
  MatchBets_Take(bet.info());
  if (Answered(state.m_betRequest)) UI_ClosePageLayerByName(kPage);
}

MODULE(Events, MatchBet) {
  state = {};
  HANDLE(GAMBLE_BET_ACK, Event_GAMBLE_BET_ACK);
}
