/*
 * Fetches the player's past sea battles and lists them on a full page. SeaMatches_Ask sends the
 * request, the ACK handler stores the response in state and opens the page if that request was
 * awaited, and the page is built from the stored response alone.
 */
#include "SeaPVP/MatchRecord.h"

#include "Enum/Cmd.h"
#include "Enum/Page.h"
#include "SeaPVP/RankLevel.h"
#include "UISystem/RichTexts.h"
#include "UISystem/UI.h"
#include "core/Module.h"
#include "core/Session.h"
#include "core/Waiting.h"
#include "event/Ranks.h"
#include "protobuf/sea3.pb.h"

namespace {
constexpr char kPage[] = "UI/Event_SeaPVP_MatchRecord";
constexpr int kWon = 1, kMaxMatches = 20;

struct State {
  // Null until the first response arrives; until then the page does not open.
  Held<protocol::UserCompetitionRecord> m_matches;
  Wanted m_openRequest;
} state;

void ShowMatch(const Node& row, const protocol::CompetitionInfo& match) {
  UI_GetImageView(row, "Level").loadTexture(Event_SeaPVP_GetRankIcon(match.scenerank()));
  const std::string_view badge = PlaceBadge(match.userrank());
  Show(row, "Badge", !badge.empty());
  UI_GetImageView(row, "Badge").loadTexture(badge);
  Show(row, "Rank", badge.empty());
  Write(row, "Rank", std::to_string(match.userrank()));
  Write(row, "Sunk", Whole(match.eliminatenum()));
  // The sign comes from optype, not from the score: 900 points with a change of 25 read "900(+25)"
  // for a won battle and "900(-25)" for any other optype.
  const std::string change = match.optype() == kWon ? "//[{38,154,74}](+" : "//[{250,41,41}](-";
  UI_ShowRichText(UI_GetNode(row, "Score"), Whole(match.currankscore()) + change + std::to_string(match.score()) + ")/",
                  {.color = {61, 47, 36}});
  // The start time is in milliseconds, the formatter takes seconds.
  Write(row, "Time", GetFormatTimeYMDHMString(match.starttime() / 1000, "m/d H:M"));
}
}  // namespace

void SeaMatches_Ask() { Request(GET_SEA_PVP_BATTLE_USER_COMPETITION_LIST_REQ, Util_GetAccountID(), state.m_openRequest); }

void Event_SeaPVP_OpenMatchRecord() {
  if (!state.m_matches) return;
  const Page page = UI_OpenFullPageAnew(kPage, "LC_EVENT_Game_record");
  Say(page, "LevelTitle", "LC_EVENT_Sea_RankNum");
  Say(page, "RankTitle", "LC_ALLIANCE_rank_ranking");
  Say(page, "SunkTitle", "LC_EVENT_Sea_KillNum");
  Say(page, "ScoreTitle", "LC_EVENT_get_more_point_2");
  // The 20 only fills in the text of the rule; the loop below adds a row for each match the server
  // sent.
  Say(page, "Rule", "LC_EVENT_Sea_tips_1", {kMaxMatches});
  Say(page, "Nothing", "LC_EVENT_Sea_tips");
  Show(page, "Nothing", state.m_matches->usercompetitionlist().empty());
  for (const protocol::CompetitionInfo& match : state.m_matches->usercompetitionlist())
    ShowMatch(UI_AddRow(UI_GetListView(page, "List"), UI_GetNode(page, "Row")), match);
}

void Event_SeaPVP_OnMatchRecordACK(Held<protocol::UserCompetitionRecord> matches) {
  state.m_matches = std::move(matches);
  // A response that was not asked for here only replaces the stored matches.
  if (Answered(state.m_openRequest)) Event_SeaPVP_OpenMatchRecord();
}

MODULE(Events, SeaPVP_MatchRecord) {
  state = {};
  HANDLE(GET_SEA_PVP_BATTLE_USER_COMPETITION_LIST_ACK, Event_SeaPVP_OnMatchRecordACK);
}
