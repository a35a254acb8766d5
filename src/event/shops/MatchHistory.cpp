/*
 * Shows the bets of one stage at a time, and a separate summary of a day's stake and winnings.
 * MatchHistory_Ask sends the request, and its response is stored before it refreshes the open page
 * or, if it was asked for, opens the page. The buttons Before and After only send requests, so the
 * page keeps showing the old stage until the new one arrives. The summary opens by itself on a
 * notification, and its Details button leads to the stages through the same request.
 */
#include <algorithm>

#include "Enum/Cmd.h"
#include "Enum/EventType.h"
#include "Enum/Page.h"
#include "UISystem/Effect.h"
#include "UISystem/Icon.h"
#include "UISystem/UI.h"
#include "core/Module.h"
#include "core/Numbered.h"
#include "core/Waiting.h"
#include "event/shops/MatchBets.h"
#include "host/ListContents.h"
#include "protobuf/draw3.pb.h"

using protocol::GambleHistoryInfo;
using protocol::GambleHistoryInfoAck;

// Two pages: the player's bets of each stage of the tournament, and the coins that the player staked and won in a day.
namespace {
constexpr char kPage[] = "UI/Event_worldcup_schedule", kDay[] = "UI/Event_worldcup_lastdaybet";

struct State {
  Held<GambleHistoryInfoAck> m_stage;
  int m_place = 1;  // the position of the stage in the list of stages, from 1
  Wanted m_stageRequest;
} state;

std::string TitleOf(int stage) {
  constexpr int kGroups = 3;
  constexpr Numbered<std::string_view, 4> kFinals{{"LC_EVENT_World_Cup_Grouping_1", "LC_EVENT_World_Cup_Grouping_2",
                                                   "LC_EVENT_World_Cup_Grouping_3", "LC_EVENT_World_Cup_Grouping_4"}};
  // The group stages share one text, into which their number is put.
  if (stage >= 1 && stage <= kGroups)
    return GameTextStringReplaceTab(GetGameTextChar("LC_EVENT_World_Cup_Grouping"), {stage});
  // Counts on from the groups: stage 4 gives index 1 and stage 7 gives index 4. An empty key makes
  // the title empty.
  const std::string_view key = kFinals[stage - kGroups];
  return key.empty() ? "" : GetGameTextChar(key);
}

// ---- A bet that was won, was lost, or isn't decided yet

struct Look {
  std::string_view result;
  // The first two tint the row, won is for the coins won, and words is for the stake and the
  // choice.
  Color head, back, won, words;
  // The colour of the result. Only kWon replaces this default.
  Color text{0x3D, 0x2F, 0x24};
};
constexpr Color kDark{0x3D, 0x2F, 0x24}, kPale{0x6E, 0x63, 0x58};
constexpr Look kWon{"LC_COMMON_Success", {0xFF, 0xE3, 0x81}, {0xFD, 0xEC, 0xCF}, kDark, kDark, {0x23, 0x82, 0x2E}};
constexpr Look kLost{"LC_MAIL_Mail_stencil_pvp_4", {0xE0, 0xD5, 0xC3}, {0xD6, 0xD6, 0xD6}, kPale, kPale};
constexpr Look kPending{"LC_EVENT_World_Cup_prompt_6", {0xFF, 0xE3, 0xAE}, {0xFB, 0xF0, 0xC2}, kPale, kDark};

std::string ChoiceOf(const GambleHistoryInfo& bet) {
  // Both teams' victories are named by the team that wins, so a bet that the home team loses reads
  // as a win of the away team.
  const auto wins = [](int country) { return MatchBets_Team(country) + " " + GetGameTextChar("LC_EVENT_World_Cup_6"); };
  switch (bet.betstatus()) {
    case GAMBLE_BET_STATUS_WIN: return wins(bet.hometeamid());
    case GAMBLE_BET_STATUS_DRAW: return GetGameTextChar("LC_EVENT_World_Cup_7");
    case GAMBLE_BET_STATUS_LOSE: return wins(bet.awayteamid());
  }
  return "";
}

void ShowBet(const Node& row, const GambleHistoryInfo& bet) {
  const bool won = bet.finalstatus() == GAMBLE_FINAL_RESULT_WIN, lost = bet.finalstatus() == GAMBLE_FINAL_RESULT_LOSE;
  // A final status that is neither won nor lost counts as undecided.
  const Look& look = won ? kWon : lost ? kLost : kPending;
  MatchBets_ShowTeams(row, bet.hometeamid(), bet.awayteamid());
  Write(row, "HomeScore", std::to_string(bet.hometeamscore()));
  Write(row, "AwayScore", std::to_string(bet.awayteamscore()));
  Util_SetIconByItemID(UI_GetNode(row, "Coin"), bet.cointype());
  Write(row, "Won", Whole(bet.wincoin()));
  // A stake of 100 at odds of 1.85 reads "100 x 1.85". A lost bet has a fixed text in place of the
  // odds.
  Write(row, "Stake",
        Whole(bet.betcoin()) + (lost ? GetGameTextChar("LC_EVENT_World_Cup_Grouping_8") : " x " + ToText(bet.betodds())));
  Write(row, "Choice", ChoiceOf(bet));
  Say(row, "Result", look.result);
  Show(row, "Mark", won);
  UI_GetNode(row, "Head").setColor(look.head);
  UI_GetNode(row, "Back").setColor(look.back);
  UI_GetText(row, "Won").setTextColor(look.won);
  for (const char* control : {"Stake", "Choice"}) UI_GetText(row, control).setTextColor(look.words);
  UI_GetText(row, "Result").setTextColor(look.text);
}

// From place 3, Before asks for the stage at position 2. The refresh disables the buttons at both
// ends of the list, which keeps the position within it.
void RequestNeighbour(int way) { MatchHistory_Ask(At(state.m_stage->pagelist(), state.m_place + way)); }
}  // namespace

void MatchHistory_Ask(int stage) {
  protocol::GambleHistoryInfoReq request;
  request.set_pageid(stage);
  request.set_typeid_(SPECIAL_EVENT_GAMBLE_WORLDCUP);
  Request(GAMBLE_HISTORY_INFO_REQ, request, state.m_stageRequest);
}

void Event_WorldCupScheduleOpen() {
  // Applies if the response's own stage isn't in its list, since the refresh then leaves the place
  // unchanged.
  state.m_place = 1;
  const Page page = UI_OpenFullPage(kPage);
  MatchBets_ShowTitle(page);
  Say(page, "Head", "LC_EVENT_World_Cup_Grouping_7");
  Say(page, "WonTitle", "LC_EVENT_World_Cup_5");
  Say(page, "Before", "LC_EVENT_World_Cup_Grouping_5");
  Say(page, "After", "LC_EVENT_World_Cup_Grouping_6");
  OnTouch(page, "Before", [] { RequestNeighbour(-1); });
  OnTouch(page, "After", [] { RequestNeighbour(1); });
  Event_WorldCupScheduleRefresh();
}

void Event_WorldCupScheduleRefresh() {
  const Page page = UI_GetPageLayerByName(kPage);
  if (!page) return;
  const GambleHistoryInfoAck& stage = *state.m_stage;
  const auto& stages = stage.pagelist();
  // Finds the place from the stage that the response names, because a request for stage 0 doesn't
  // tell which one will come. With the stages 1, 2 and 4 and a response for 4, the place is 3 and
  // After is disabled.
  for (int place = 1; place <= stages.size(); ++place)
    if (stages[place - 1] == stage.pageid()) state.m_place = place;
  UI_GetButton(page, "Before").setEnabled(state.m_place > 1);
  UI_GetButton(page, "After").setEnabled(state.m_place < stages.size());
  Util_SetIconByItemID(UI_GetNode(page, "Coin"), stage.cointype());
  Write(page, "Won", Whole(stage.wincoin()));
  Write(page, "Stage", TitleOf(stage.pageid()));
  const ListView list = UI_GetListView(page, "List");
  SetContents(list, {stage.pageid()});
  list.removeAllItems();
  for (const GambleHistoryInfo& bet : stage.historyinfo()) ShowBet(UI_AddRow(list, UI_GetNode(page, "Row")), bet);
}

void Event_WorldCupLastBetOpen(const protocol::GambleDailyInfoNtf& day) {
  const Page page = UI_OpenAnew(kDay, "LC_EVENT_World_Cup_9");
  // Plays only for a real gain: winning back exactly the stake isn't enough.
  if (day.dailywincount() > day.totalbetcoin()) UI_PlayEffect(UI_GetNode(page, "Effect"), "UI_LevelUp_up.bin");
  Say(page, "StakeTitle", "LC_EVENT_World_Cup_prompt_6");
  Say(page, "WonTitle", "LC_HINT_GetDailyReward");
  for (const char* coin : {"Coin1", "Coin2"}) Util_SetIconByItemID(UI_GetNode(page, coin), day.cointype());
  Write(page, "Stake", Whole(day.totalbetcoin()));
  Write(page, "Won", Whole(day.dailywincount()));
  Say(page, "Details", "LC_OTHER_Details_Button");
  OnTouch(page, "Details", [] {
    // The response opens the page of stages, because this request marks it as wanted.
    MatchHistory_Ask();
    UI_ClosePageLayerByName(kDay);
  });
}

void Event_GAMBLE_HISTORY_INFO_ACK(Held<GambleHistoryInfoAck> stage) {
  state.m_stage = stage;
  // Checked before looking for the page, so that the request is also settled when the page is
  // already open. A response that nobody asked for is stored but doesn't open the page.
  const bool wanted = Answered(state.m_stageRequest);
  if (UI_HasPageLayer(kPage)) Event_WorldCupScheduleRefresh();
  else if (wanted) Event_WorldCupScheduleOpen();
}

MODULE(Events, MatchHistory) {
  state = {};
  HANDLE(GAMBLE_HISTORY_INFO_ACK, Event_GAMBLE_HISTORY_INFO_ACK);
  HANDLE(GAMBLE_DAILY_INFO_NTF, Event_WorldCupLastBetOpen);
}
