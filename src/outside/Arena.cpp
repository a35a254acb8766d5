/*
 * Runs the arena: it shows the player's standing and opponents, and starts a match either as a
 * replay or with the result alone. Arena_Main_Open sends a request, and OnInfo opens the page when
 * the response arrives; later responses just repaint it. StartMatch installs the callbacks that
 * show the result before it sends the fight request, and OnFight handles the answer. The shared
 * state holds the last response and the requests still waiting, so that an answer nobody asked for
 * opens nothing.
 */
#include "outside/Arena.h"

#include "Enum/AccountKey.h"
#include "Enum/Cmd.h"
#include "Fight/ArmyBattle.h"
#include "Fight/BattleResult.h"
#include "Fight/Matches.h"
#include "UISystem/PlayerIcon.h"
#include "UISystem/UI.h"
#include "core/Host.h"
#include "core/Module.h"
#include "core/Packet.h"
#include "core/Waiting.h"
#include "host/AccountData.h"
#include "host/Log.h"
#include "protobuf/arena3.pb.h"
#include "protobuf/common.pb.h"

using protocol::ChallengeInfo;
using zgame::Note;

namespace {
constexpr char kPage[] = "UI/Arena_Main", kChallenge[] = "UI/Arena_ChallengeFormation";

struct State {
  // The last response. Paint and OpenChallengePage read it, so it must be set before either runs.
  Held<protocol::PVpMainInfo> m_info;
  Wanted m_infoRequest;  // the response opens the page
  Wanted m_fightRequest, m_pendingResult;
  bool m_isWatching = false;  // the player watches a match; until its end, the page must not show the new rank
} state;

std::string OwnName() { return GetAccountData().GetStringParam(Account::Name); }

// ---- A match

void ShowResult(Action leave) {
  // If no result is there, the player still has to get out of the match, so `leave` runs at once.
  const Held<protocol::PvpFlightOver> over = wildOnePVPFightSeries_FinishReward();
  if (!over) return leave();
  // The text expects new before old: new rank, old rank, new points, old points.
  const std::string places = GameTextStringReplaceTab(
      GetGameTextChar("LC_ARENA_Result"), {over->newrank(), over->oldrank(), over->newpoint(), over->oldpoint()});
  ShowMatchResult(over->iswin(), places, over->rewards(), std::move(leave));
}

// Requests a match. If `watch` is false, the result is shown without a replay.
void StartMatch(int64_t opponent, bool watch) {
  state.m_isWatching = watch;
  if (watch) {
    // Drops the callback of an earlier skipped match, so that it can't act on this one.
    wildOnePVPFightSeries_ClearFunForSkip();
    wildOnePVPFightSeries_SetFunForBattle({}, {}, {}, {}, [] {
      // Cleared before the result is shown, so that the main page may request the new rank once it
      // is on top again.
      state.m_isWatching = false;
      ShowResult(wildPVPFight_ExitState);
    });
  } else {
    wildOnePVPFightSeries_SetFunForSkip([] {
      Answered(state.m_fightRequest);
      // The second wait makes sure that a result is shown once for a skipped match, even if the
      // callback runs again.
      if (Answered(state.m_pendingResult)) ShowResult([] { UI_ClosePageLayerByName("UI/FaithTitle_ChallengeResult"); });
    });
    // Separate from m_fightRequest, because OnFight may already have answered that one when the
    // result arrives.
    Await(PVP_ARENA_FIGHT_REQ, state.m_pendingResult, kQuietly);
  }
  Request(PVP_ARENA_FIGHT_REQ, opponent, state.m_fightRequest);
}

void OnFight(const protocol::SingleInt64& match) {
  // Ignores an answer that no request is waiting for. For a skipped match nothing more happens
  // here; the skip callback shows the result.
  if (!Answered(state.m_fightRequest)) return;
  if (state.m_isWatching) wildOnePVPFightSeries_AskForMailFightReport(match.id());
}

void OpenChallengePage(const ChallengeInfo& opponent) {
  const Page page = UI_OpenPage(kChallenge, "LC_BUILD_Name_Arena");
  Say(page, "Own", "LC_ARENA_Fighter", {OwnName(), Whole(state.m_info->power())});
  Say(page, "Enemy", "LC_ARENA_Fighter", {opponent.name(), Whole(opponent.power())});
  Say(page, "Skip", "LC_COMMON_Skip");
  Say(page, "Fight", "LC_MAP_Stage_Button3");
  // Copies the user ID, because the button outlives the reference to the opponent.
  OnTouch(page, "Skip", [id = opponent.userid()] { StartMatch(id, false); });
  OnTouch(page, "Fight", [id = opponent.userid()] { StartMatch(id, true); });
}

// ---- The main page

void Paint() {
  const Page page = UI_GetPageLayerByName(kPage);
  // Information can arrive while the page is closed; it is then stored but not painted.
  if (!page) return;
  Say(page, "Rank", "LC_ARENA_Standing", {state.m_info->rank(), state.m_info->point()});
  Say(page, "Own", "LC_ARENA_Fighter", {OwnName(), Whole(state.m_info->power())});
  Say(page, "Wins", "LC_ARENA_Wins", {state.m_info->atkwin(), state.m_info->atkcnt()});
  ListView rows = UI_GetListView(page, "Opponents");
  rows.removeAllItems();
  for (const ChallengeInfo& opponent : state.m_info->challengelist()) {
    const Layout row = UI_AddRow(rows, UI_GetNode(page, "Row"));
    const Fighter fighter{.name = opponent.name(), .userID = opponent.userid(), .icon = opponent.icon()};
    Arena_ShowFighter(row, fighter, opponent.power());
    Say(row, "Fight", "LC_MAP_Stage_Button3");
    // Captures a copy of the opponent, because a later response replaces m_info while the row may
    // still be in use.
    OnTouch(row, "Fight", [opponent] { OpenChallengePage(opponent); });
  }
}

void OnInfo(Held<protocol::PVpMainInfo> info) {
  state.m_info = std::move(info);
  if (Answered(state.m_infoRequest)) {
    const Page page = UI_OpenPage(kPage);
    UI_SetOnTopListener(page, [] {
      // This request isn't recorded in m_infoRequest, so its response repaints the page instead of
      // opening it again.
      if (!state.m_isWatching) Packet_Cmd(PVP_ARENA_INFO_REQ);  // a match changes the player's rank
    });
    Say(page, "Title", "LC_BUILD_Name_Arena");
  }
  Paint();
}
}  // namespace

void Arena_ShowFighter(const Node& row, const Fighter& fighter, int64_t power) {
  CommUIFunc_SetPlayerAvatar(fighter.userID, fighter.icon, fighter.avatar, UI_GetImageView(row, "Portrait"));
  Write(row, "Name", fighter.name);
  Write(row, "Power", GetGameTextChar("LC_COMMON_Power") + " " + Whole(power));
}

void Arena_Main_Open(bool) {
  // Resets a flag left over from a match whose end callback didn't run. Otherwise the page would
  // stop requesting the new rank.
  state.m_isWatching = false;
  Request(PVP_ARENA_INFO_REQ, state.m_infoRequest);
}
void Arena_Main_EventOpen(const protocol::SimpleEventInfo&) { Arena_Main_Open(); }
void Arena_MainList() { Arena_Main_Open(); }
void Arena_MainInfo(const protocol::ProEventRankListInfo&) { Note(__func__); }
void Arena_Battle_RefreshList() { Note(__func__); }

MODULE(Pages, Arena) {
  state = {};
  HANDLE(PVP_ARENA_INFO_ACK, OnInfo);
  HANDLE(PVP_ARENA_FIGHT_ACK, OnFight);
}
