/*
 * Holds the list of matches, paints it as the event's main page, and provides the helpers that the
 * other bet pages share. The list arrives in a response, is sorted with the matches open for bets
 * first, and then replaces the old one in the state. MatchBets_Take later changes a single match
 * in it after a bet. When the countdown of a waiting match ends, the list is requested again,
 * which brings the new states of the matches.
 */
#include "event/shops/MatchBets.h"

#include <algorithm>

#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/EventType.h"
#include "UISystem/Description.h"
#include "UISystem/Icon.h"
#include "UISystem/Period.h"
#include "core/City.h"
#include "core/Module.h"
#include "event/EventPage.h"
#include "protobuf/draw3.pb.h"

using protocol::GambleInfo;
using protocol::GambleInfoListAck;

namespace {
constexpr int kType = SPECIAL_EVENT_GAMBLE_WORLDCUP;
constexpr Color kGood{0x23, 0x82, 0x2E};

struct State {
  Held<GambleInfoListAck> m_matches;
  int64_t m_deadline = 0;  // the deadline that last caused a request for the matches
} state;

// Used both when the event asks for its data and when a deadline has passed.
const EventAsk kAskMatches = AskFor(GAMBLE_INFO_LIST_REQ, GAMBLE_INFO_LIST_ACK, [](int type) {
  protocol::GambleInfoListReq request;
  request.set_typeid_(type);
  return request;
});

// Requests the matches once per deadline, because many of them start at the same time.
void RequestAtDeadline(int64_t deadline) {
  // The exchange stores the new deadline and returns the old one. If three matches expire
  // together, the first call sends the request and the other two find the same deadline and do
  // nothing.
  if (std::exchange(state.m_deadline, deadline) != deadline) kAskMatches.send(kType);
}

// ---- A match: the player can bet on it, has placed a bet, or sees the result

void ShowChoice(const Node& panel, const GambleInfo& match) {
  for (int outcome = GAMBLE_BET_STATUS_WIN; outcome <= GAMBLE_BET_STATUS_LOSE; ++outcome) {
    const std::string button = "Bet" + std::to_string(outcome);
    Write(panel, button, MatchBets_Odds(match, outcome));
    // Keeps the id and not a reference, because the list may have been replaced before the touch.
    // If the match is gone, the lookup gives null and Event_WorldCupBet does nothing.
    OnTouch(panel, button,
            [id = match.gambleid(), outcome] { Event_WorldCupBet(Event_GetWorldCupGambleInfoById(id), outcome); });
  }
}

void ShowBet(const Node& panel, const GambleInfo& match) {
  const int outcome = match.betstatus();
  // ShowMatch calls this only for a placed bet, so what is neither a win nor a draw is a bet on
  // the away team.
  const std::string choice = outcome == GAMBLE_BET_STATUS_WIN    ? MatchBets_Team(match.hometeamid())
                             : outcome == GAMBLE_BET_STATUS_DRAW ? GetGameTextChar("LC_EVENT_World_Cup_7")
                                                                 : MatchBets_Team(match.awayteamid());
  Write(panel, "Choice", GetGameTextChar("LC_EVENT_World_Cup_8") + ":" + choice);
  Write(panel, "Odds", MatchBets_Odds(match, outcome));
  Write(panel, "Stake", std::to_string(match.coincount()));
  Util_SetIconByItemID(UI_GetNode(panel, "Coin"), MatchBets_Coin());
}

void ShowResult(const Node& panel, const GambleInfo& match) {
  // This panel also shows a match that is still being played if the player hasn't bet on it, so
  // being here doesn't mean that the match is over.
  const bool over = match.gamestatus() == GAME_FINISH, bet = match.betstatus() != GAMBLE_BET_STATUS_NORMAL;
  const bool won = bet && over && match.finalresult() == GAMBLE_FINAL_RESULT_WIN;
  const bool lost = bet && over && match.finalresult() == GAMBLE_FINAL_RESULT_LOSE;
  for (const char* control : {"WonTitle", "Coin", "Won"}) Show(panel, control, won);
  Say(panel, "WonTitle", "LC_EVENT_World_Cup_5");
  Util_SetIconByItemID(UI_GetNode(panel, "Coin"), MatchBets_Coin());
  Write(panel, "Won", Whole(match.wincoin()));
  // Remains for a bet that is neither won nor lost. Winning and losing both require a bet, so the
  // cases below don't overwrite each other wrongly.
  std::string_view result = "LC_EVENT_World_Cup_prompt_6";
  if (!bet) result = "LC_EVENT_World_Cup_prompt_3";
  if (won) result = "LC_EVENT_EVENT_detail_getreward";
  if (lost) result = "LC_MAIL_Mail_stencil_pvp_4";
  Say(panel, "Result", result);
  if (bet && !lost) UI_GetText(panel, "Result").setTextColor(kGood);
}

void ShowMatch(const Node& row, const GambleInfo& match) {
  MatchBets_ShowTeams(row, match.hometeamid(), match.awayteamid());
  MatchBets_ShowState(row, match, RequestAtDeadline);
  const bool runs = match.gamestatus() == GAME_NOT_OPEN || match.gamestatus() == GAME_PLAYING;
  // An open match has no bet, so open and bet exclude each other and exactly one of the three
  // panels is shown. A match being played appears under HasBet with a bet, and under Over without
  // one.
  const bool open = MatchBets_IsOpen(match), bet = runs && match.betstatus() != GAMBLE_BET_STATUS_NORMAL;
  Show(row, "Choose", open);
  Show(row, "HasBet", bet);
  Show(row, "Over", !open && !bet);
  if (open) ShowChoice(UI_GetNode(row, "Choose"), match);
  else if (bet) ShowBet(UI_GetNode(row, "HasBet"), match);
  else ShowResult(UI_GetNode(row, "Over"), match);
}

void Paint(const EventPage& page) {
  MatchBets_ShowTitle(page);
  Say(page, "Schedule", "LC_EVENT_World_Cup_9");
  OnTouch(page, "Schedule", [] { MatchHistory_Ask(); });
  Say(page, "Store", "LC_EVENT_Exchange_Item");
  OnTouch(page, "Store", [store = state.m_matches->exchangeeventid()] { Event_GotoByType(store); });
  Util_SetIconByItemID(UI_GetNode(page, "Coin"), MatchBets_Coin());
  Write(page, "Owned", Whole(Util_GetItemCount(MatchBets_Coin())));
  const ListView list = UI_GetListView(page, "List");
  list.removeAllItems();
  for (const GambleInfo& match : state.m_matches->infolist()) ShowMatch(UI_AddRow(list, UI_GetNode(page, "Match")), match);
}
}  // namespace

// ---- Functions that all pages of bets share

void MatchBets_ShowTitle(const Node& page) {
  Say(page, "Title", "LC_EVENT_World_Cup");
  UI_HelpOnTouch(page, "Help", "LC_EVENT_World_Cup", "LC_EVENT_World_Cup_D");
}

int MatchBets_Coin() { return state.m_matches->cointype(); }
bool MatchBets_IsOpen(const GambleInfo& match) {
  return match.gamestatus() == GAME_NOT_OPEN && match.betstatus() == GAMBLE_BET_STATUS_NORMAL;
}
std::string MatchBets_Team(int country) { return GetGameData(DataFileWorldCupCountry, country).GetChar("ShortName"); }

void MatchBets_ShowTeams(const Node& row, int home, int away) {
  for (const auto& [control, country] : {std::pair<std::string, int>{"Home", home}, {"Away", away}}) {
    const zgame::DataRow data = GetGameData(DataFileWorldCupCountry, country);
    // A country without a data row hides its flag.
    Show(row, control, bool(data));
    UI_GetImageView(row, control).loadTexture("icon_flag_" + std::to_string(data.GetInt("Flag")) + ".png");
    UI_Find<Text>(row, control + "Name").setString(data.GetChar("ShortName"));
  }
}

void MatchBets_ShowState(const Node& row, const GambleInfo& match, void (*atDeadline)(int64_t deadline)) {
  const int status = match.gamestatus();
  const Node panel = UI_GetNode(row, "State");
  const bool waits = status == GAME_NOT_OPEN;
  Say(panel, "Title",
      waits                    ? "LC_EVENT_World_Cup_1"
      : status == GAME_PLAYING ? "LC_EVENT_World_Cup_2"
                               : "LC_EVENT_World_Cup_3");
  Show(panel, "TimeLeft", waits);
  // Nothing here sets the image back, so the row or page should be a freshly made one.
  if (!waits && status != GAME_PLAYING) UI_GetImageView(panel, "Strip").loadTexture("ui_title_rect_bg2.png");
  if (!waits) return;
  const int64_t deadline = match.expiredmsec();
  // The action copies the deadline and the function pointer, so it doesn't depend on the match
  // still existing. Without a function, nothing happens at the deadline.
  UI_ShowPeriod(panel, 0, deadline, {}, atDeadline ? Action([=] { atDeadline(deadline); }) : Action());
}

std::string MatchBets_Odds(const GambleInfo& match, int outcome) {
  const bool draw = outcome == GAMBLE_BET_STATUS_DRAW;
  const double odds = draw ? match.drawodds() : outcome == GAMBLE_BET_STATUS_WIN ? match.winodds() : match.loseodds();
  // A win of either team has the same text, and only the odds differ.
  return GetGameTextChar(draw ? "LC_EVENT_World_Cup_7" : "LC_EVENT_World_Cup_6") + ToText(odds);
}

// ---- Public functions, and responses

const GambleInfo* Event_GetWorldCupGambleInfoById(int id) {
  const auto& matches = state.m_matches->infolist();
  const auto match = std::ranges::find(matches, id, &GambleInfo::gambleid);
  return match == matches.end() ? nullptr : &*match;
}
void Event_WorldCupOpen() {
  if (state.m_matches) EventPage_Open(kType);
}
bool Event_WorldComps(const GambleInfo& b, const GambleInfo& a) {
  const auto place = [](const GambleInfo& match) {
    // False sorts before true, so the negation puts open matches first: an open match that expires
    // at 900 comes before a closed one that expired at 100. The id gives matches with the same
    // time a fixed order.
    return std::tuple(!MatchBets_IsOpen(match), match.expiredmsec(), match.gambleid());
  };
  return place(b) < place(a);
}

void Event_GAMBLE_INFO_LIST_ACK(Held<GambleInfoListAck> matches) {
  auto& list = *matches.edit().mutable_infolist();
  // Sorted once on arrival, so that painting can follow the list's order.
  std::sort(list.begin(), list.end(), Event_WorldComps);
  state.m_matches = matches;
  Event_Came(kType, GAMBLE_INFO_LIST_ACK);
}

void MatchBets_Take(const GambleInfo& news) {
  // An unknown id changes nothing. The list isn't sorted again, so a match that has just received
  // a bet keeps its place until the next full list.
  for (GambleInfo& match : *state.m_matches.edit().mutable_infolist())
    if (match.gambleid() == news.gambleid()) match = news;
  Event_News(kType, GAMBLE_BET_ACK);
}

MODULE(Events, MatchBets) {
  state = {};
  Event_Is({kType}, {.asks = {kAskMatches}, .page = "UI/Event_worldcup", .paint = Paint});
  HANDLE(GAMBLE_INFO_LIST_ACK, Event_GAMBLE_INFO_LIST_ACK);
}
