// The group arena: matches of three players against three.
#include "Enum/Cmd.h"
#include "Enum/EventType.h"
#include "Fight/ArmyBattle.h"
#include "Fight/BattleResult.h"
#include "Fight/Matches.h"
#include "UISystem/Changed.h"
#include "UISystem/UI.h"
#include "core/Host.h"
#include "core/Module.h"
#include "core/Packet.h"
#include "core/Waiting.h"
#include "event/EventCentre.h"
#include "host/AccountData.h"
#include "host/Log.h"
#include "outside/Arena.h"
#include "protobuf/grouparena3.pb.h"

using zgame::Note;

namespace {
constexpr char kPage[] = "UI/PersonArena_Hall";

// Lives across page openings. PersonArena_Hall_HasTeam reads the same m_info that the page paints.
struct State {
  Held<protocol::GetGroupArenaInfoAck> m_info;
  Wanted m_pageRequest;  // the response opens the page
  // Keeps PersonArena_Hall_HasTeam from sending a request at each call. It stays true until the
  // data is outdated or the state is cleared.
  bool m_isInfoRequested = false;
} state;

int64_t OwnUserID() { return GetAccountData().GetPlayerUserID(); }

// The response opens the page only if PersonArena_Hall_Open has marked m_pageRequest. Calls from
// elsewhere just refresh the data.
void RequestInfo() {
  protocol::GetGroupArenaInfoReq request;
  request.set_uid(OwnUserID());
  Packet_Full(GET_GROUP_ARENA_INFO_REQ, request);
}

// ---- A match

ItemList RewardsOf(const protocol::ArenaMultiGroupMatchFightScene& match) {
  // The list holds rewards of several users, so the player's own entry is found by user ID.
  // Without one, the result shows no rewards.
  for (const protocol::GroupArenaUserReward& reward : match.attackerdailyreward())
    if (reward.uid() == OwnUserID()) return reward.items();
  return {};
}

// Runs at the end of the battle, as the callback that Fight registers.
void ShowResult() {
  const auto match = wildPVPFightSeries_GetMatchFightScene(wildPVPFightSeries_GetCurrentFightMatchId());
  // Without an attacking team there is no result to show. This also protects the access to
  // attackerfightteam(0) below.
  if (match->attackerfightteam().empty()) return wildPVPFight_ExitState();
  // The score from before the match is the fallback if the match lists no new score for the
  // player.
  int64_t points = state.m_info->common().score();
  for (const protocol::GsArenaScoreChangeInfo& player : match->attackerscorelist())
    if (player.uid() == OwnUserID()) points = player.score();
  // The player's side is the attacker, so the match is won if the winning team's ID is that of the
  // first attacking team.
  const bool won = match->finalwinmultigroupteamid() == match->attackerfightteam(0).multigroupuid();
  const std::string meaning = GameTextStringReplace(GetGameTextChar("LC_ARENA_Points"), points, 1);
  ShowMatchResult(won, meaning, RewardsOf(*match), wildPVPFight_ExitState);
}

// Requests a match. The response starts it.
void Fight() {
  // Registered before the request, so that ShowResult is in place when the response starts the
  // match.
  wildPVPFightSeries_SetUIFuncForBattle({}, {}, {}, {}, ShowResult);
  protocol::StartGroupArenaFightReq request;
  request.set_uid(OwnUserID());
  wildPVPFightSeries_AskForMatch(request);
}

// ---- The player's team

// Returns a text with the team's rank in the last season, or the reason why there was no reward. Rewards arrive by mail.
std::string LastSeason() {
  const protocol::GroupArenaSeasonRewardInfo& season = state.m_info->seasonreward();
  // Rank 0 means that the team has no rank, and the server's text gives the reason.
  if (!season.rank()) return season.norewardreasonstr();
  return GameTextStringReplace(GetGameTextChar("LC_ARENA_Season"), season.rank(), 1);
}

void Paint() {
  const Page page = UI_GetPageLayerByName(kPage);
  // Responses also arrive while the page is closed, for example after a request by
  // PersonArena_Hall_HasTeam.
  if (!page) return;
  const protocol::GroupArenaCommonData& standing = state.m_info->common();
  Say(page, "Points", "LC_ARENA_Points", {standing.score()});
  Say(page, "Wins", "LC_ARENA_Wins", {standing.curdailywin(), standing.maxdailywin()});
  Show(page, "Wins", standing.maxdailywin() > 0);
  Write(page, "Season", LastSeason());
  ListView rows = UI_GetListView(page, "Team");
  rows.removeAllItems();
  for (const protocol::GroupArenaSimpleUserInfo& member : state.m_info->myformation().memberllist()) {
    const Layout row = UI_AddRow(rows, UI_GetNode(page, "Row"));
    const Fighter fighter{
        .name = member.name(), .userID = member.userid(), .icon = member.icon(), .avatar = member.avatar()};
    Arena_ShowFighter(row, fighter, member.power());
  }
  // A match needs a team, so the button stays disabled while the member list is empty.
  UI_GetButton(page, "Fight").setEnabled(rows.getItemsCount() > 0);
}

void OnInfo(Held<protocol::GetGroupArenaInfoAck> info) {
  state.m_info = std::move(info);
  if (Answered(state.m_pageRequest)) {
    const Page page = UI_OpenPage(kPage, "LC_EVENT_SOLO_USER_GROUP_ARENA_T");
    // Fetches the data again when the page comes back to the top, as the score and wins may have
    // changed in the meantime.
    UI_SetOnTopListener(page, RequestInfo);
    Say(page, "Fight", "LC_MAP_Stage_Button3");
    OnTouch(page, "Fight", Fight);
  }
  Paint();
  // If this refresh calls PersonArena_Hall_HasTeam, m_isInfoRequested stops it from requesting the
  // data again after each response.
  EventCentre_Refresh(SOLO_EVENT_USER_GROUP_ARENA);
}
}  // namespace

void PersonArena_Hall_Open() {
  // Marked before the request is sent, so that OnInfo recognises the response as the one that
  // opens the page.
  Await(GET_GROUP_ARENA_INFO_REQ, state.m_pageRequest);
  RequestInfo();
}
// Returns whether the player has a team and can still win a reward today. Requests the data if it is missing or out of date.
// The response then refreshes the red dot of the event.
bool PersonArena_Hall_HasTeam() {
  // The exchange sets the flag and returns its old value, so a series of calls sends one request.
  // This call still answers from the data at hand.
  if (!std::exchange(state.m_isInfoRequested, true)) RequestInfo();
  const protocol::GroupArenaCommonData& standing = state.m_info->common();
  // With 3 of 5 daily wins the result is true; with 5 of 5, or a maximum of 0, it is false.
  return !state.m_info->myformation().memberllist().empty() && standing.curdailywin() < standing.maxdailywin();
}
int PersonArena_Hall_GetMyRankLv() { return 1; }
// An index means the same class here and in g_PersonArena_Hall_tableLvName: index 0 is class 1 in
// both.
const std::vector<std::string> g_PersonArena_Hall_tableLvIcon = {"icon_Arena_class_1.png", "icon_Arena_class_2.png",
                                                                 "icon_Arena_class_3.png"};
const std::vector<std::string> g_PersonArena_Hall_tableLvName = {"LC_ARENA_Class_1", "LC_ARENA_Class_2", "LC_ARENA_Class_3"};
Held<protocol::GroupArenaAwardInfo> m_NewPrizeInfo;
void PersonArena_Hall_BulletTextTest(const zgame::ChatMessage&) { Note(__func__); }
void PersonArena_Hall_PerClear() { state = {}; }
void PersonArena_RankPrize_PerClear() { Note(__func__); }

MODULE(Pages, PersonArena) {
  state = {};
  HANDLE(GET_GROUP_ARENA_INFO_ACK, OnInfo);
  // Clears only the flag. The old data stays readable until the next response replaces it.
  Outdated.always([] { state.m_isInfoRequested = false; });
}
