/*
 * Plays matches that consist of several battles, for groups and for two players. Responses are
 * stored by match and battle; when the last report arrives, Enter opens the replay. Once it has
 * loaded, wildPVPFight_StartFightWhenMiscOpened starts the first battle. After each battle,
 * Match_EndBattle either finishes the match or sets a state that the frame update turns into
 * Match_StageNextBattle and then Match_StartNextBattle. Both types share this code: `replay.kind`
 * selects the current match. A page can register callbacks to take over the start of the battles
 * and the finish; without them, the match plays on the standard page.
 */
#include "Fight/Matches.h"

#include "Enum/Cmd.h"
#include "Fight/ReplayState.h"
#include "core/Host.h"
#include "core/Module.h"
#include "core/Waiting.h"
#include "gamestate/Load.h"
#include "host/GameLogic.h"
#include "host/Log.h"
#include "protobuf/arena3.pb.h"
#include "protobuf/grouparena3.pb.h"

using Scene = protocol::ArenaMultiGroupMatchFightScene;
using Slice = protocol::GetGroupArenaMatchFightReportAck;

namespace {
constexpr size_t kMaxRecords = 5;  // the number of matches of each type whose reports are kept

// Scene and reports arrive separately, and whichever comes first creates the record, so either may
// be missing. `slices` is keyed by the index of the battle, from 0.
struct Recorded {
  int64_t id = 0;
  Held<Scene> scene;
  std::map<int, Held<Slice>> slices;
};

// The callbacks of a match's page. They are copied before each call, because a callback may unregister itself.
struct Listeners {
  Action start, refresh, endSlice, startSlice, finish;
};

// `slice` is the index of the current battle and `slices` their number. `id` already changes when
// reports are requested, before Enter sets the other two.
struct Match {
  int kind, background;
  int64_t id = 0;
  int slice = 0, slices = 0;
  bool review = false;
  Wanted wanted{};                  // the request for the scene, then the one for the reports
  std::vector<Recorded> records{};  // from oldest to newest
  Listeners listeners{};
};

struct State {
  Match group{WILD_PVP_FIGHT_TYPE_SERIES_BATTLE, 5}, arena{WILD_PVP_FIGHT_TYPE_ARENA_BATTLE, 1};
  Action onSkipped;
  Held<protocol::PvpFlightOver> reward;
} state;

// Returns the group match for all other kinds of replay too, so check Match_IsOn first where that
// matters.
Match& CurrentMatch() { return replay.kind == WILD_PVP_FIGHT_TYPE_ARENA_BATTLE ? state.arena : state.group; }

// ---- Stored reports

Recorded Find(const Match& match, int64_t id) {
  // Returns a copy, and an empty record for an unknown ID, so that callers can test its scene or
  // slices directly.
  const auto found = std::ranges::find(match.records, id, &Recorded::id);
  return found == match.records.end() ? Recorded() : *found;
}
// Adding a sixth match drops the one that was added first: 1 to 5 become 2 to 6. Finding an old
// record doesn't make it newer. The reference is valid only until the next record is added, which
// can move the others.
Recorded& EnsureRecord(Match& match, int64_t id) {
  const auto found = std::ranges::find(match.records, id, &Recorded::id);
  if (found != match.records.end()) return *found;
  if (match.records.size() == kMaxRecords) match.records.erase(match.records.begin());
  match.records.emplace_back().id = id;
  return match.records.back();
}
// Reports that are already stored for this match are kept.
void StoreScene(Match& match, Held<Scene> scene) {
  const int64_t id = scene->matchid();
  EnsureRecord(match, id).scene = std::move(scene);
}

// Uses find instead of the index operator, so that a question about an unknown battle doesn't add
// an empty entry. Such entries would spoil the count by which a review decides whether all reports
// are there.
Held<Slice> GetSlice(const Match& match, int64_t id, int slice) {
  const Recorded record = Find(match, id);
  const auto found = record.slices.find(slice);
  return found == record.slices.end() ? Held<Slice>() : found->second;
}
Held<protocol::FightReport> ReportOf(const Match& match, int slice) {
  Held<Slice> found = GetSlice(match, match.id, slice);
  // The report is a part of the slice's message, so the result is built from the slice and a
  // reference to that part instead of a copy.
  return found ? Held<protocol::FightReport>(found, *found.edit().mutable_report()) : Held<protocol::FightReport>();
}

// The position is set before the replay opens, because the reports of the replay are looked up by
// `id` and `slice`.
void Enter(Match& match, int64_t id, int slices) {
  match.id = id;
  match.slice = 0;
  match.slices = slices;
  EnterReplay(match.kind, match.background);
}

bool IsInReplay() { return GetGameLogicManager().GetCurrentStateType() == enGameState_SLGBattle; }
// A finished match doesn't count as being played, even if its replay is still open. So the same
// match can be started again from there.
bool IsPlaying(const Match& match, int64_t id) {
  return IsInReplay() && Match_IsOn() && &CurrentMatch() == &match && match.id == id &&
         replay.state != PVPFIGHT_STATE_FINISH;
}

// Stores the report of one battle. After the last report, the match starts if it was requested and isn't being played
// already. A match of two players also starts without a request, and may have no ID: it is new if its report has changed.
void ReceiveReport(Match& match, const Held<Slice>& slice) {
  // Also drops messages with a maxslice of 0, since no index is below it. So the stored indexes
  // always lie between 0 and maxslice - 1.
  if (!slice->has_report() || slice->curslice() < 0 || slice->curslice() >= slice->maxslice()) return;
  Held<Slice>& kept = EnsureRecord(match, slice->matchid()).slices[slice->curslice()];
  // Must be compared before `kept` is overwritten. The result only matters for the last report, as
  // the others return below.
  const bool isNewFight = &match == &state.arena && kept->SerializePartialAsString() != slice->SerializePartialAsString();
  kept = slice;
  // Of 3 reports, those with index 0 and 1 are only stored, and the one with index 2 goes on to
  // start the match.
  if (slice->curslice() != slice->maxslice() - 1) return;
  // Called before the decision, so that the request is settled even if the match doesn't start.
  const bool requested = Answered(match.wanted);
  if ((!requested && !isNewFight) || IsPlaying(match, slice->matchid())) return;
  Enter(match, slice->matchid(), slice->maxslice());
}

// ---- Playing a match

void Finish(Match& match) {
  // The state comes first: it makes later reports of a battle's end have no effect, and tells
  // NotifyPageOrPlay not to open the page. With a `finish` callback, leaving the replay is up to
  // the page.
  replay.state = PVPFIGHT_STATE_FINISH;
  if (const Action finish = match.listeners.finish) return finish();
  if (IsInReplay()) wildPVPFight_ExitState();
}
// Jumps to the last battle, index 4 of 5. The lower limit keeps the index at 0 for a match without
// battles.
void ForceFinish(Match& match) {
  match.slice = std::max(match.slices - 1, 0);
  Finish(match);
}

// The reset must come first. It cancels the timers of the previous battle and restores the tile,
// which a battle without a defender has moved to the far end; the new armies are placed by that
// tile. Returns false without creating armies if the report is missing.
bool StageBattle(const Match& match, int show) {
  wildPVPFight_ResetlocalParams();
  wildPVPFight_InitFightUIFromReport();
  const Held<protocol::FightReport> report = ReportOf(match, match.slice);
  if (!report) {
    zgame::Log("The match has no report of battle " + std::to_string(match.slice + 1));
    return false;
  }
  wildPVPFight_CreateArmyInReplay(*report, kReplayStart, replay.fightTile, show);
  LookAtFight();
  return true;
}

// Starts the current battle. All but the first one have already been prepared at the end of the previous battle.
void StartBattle(Match& match) {
  if (match.slice == 0 && !StageBattle(match, PERSONARENA_SHOW_ALL)) return ForceFinish(match);
  wildPVPFight_StartFight();
}

void Skip() {
  wildPVPFight_StopFight();
  ForceFinish(CurrentMatch());
}
Fighter FighterOf(const protocol::FightUser& user) {
  return {.name = user.name(), .userID = user.userid(), .icon = user.icon(), .avatar = user.avatar()};
}
// Needs the report of the current battle. The number is counted from 1: index 0 of 3 battles is
// shown with 1 and 3.
void ShowBattle(Match& match) {
  const Held<protocol::FightReport> report = ReportOf(match, match.slice);
  const Page page = OpenBattlePage(*report, FighterOf(report->attacker()), FighterOf(report->defender()), Skip);
  Say(page, "Number", "LC_ARENA_Battle", {match.slice + 1, match.slices});
}

// A registered callback replaces the standard start completely. The page then has to start the
// battle itself, through the CreateCurrentBattle function of its type of match.
void NotifyPageOrPlay(Action page, Match& match) {
  if (page) return page();
  StartBattle(match);
  // StartBattle may have finished the match because the first report is missing. Then there is no
  // battle to show.
  if (replay.state != PVPFIGHT_STATE_FINISH) ShowBattle(match);
}
}  // namespace

// Tells only the kind of the replay, not whether a battle is running.
bool Match_IsOn() {
  return replay.kind == WILD_PVP_FIGHT_TYPE_SERIES_BATTLE || replay.kind == WILD_PVP_FIGHT_TYPE_ARENA_BATTLE;
}
Held<protocol::FightReport> Match_GetReport() { return ReportOf(CurrentMatch(), CurrentMatch().slice); }
void Match_Enter() { CurrentMatch().slice = 0; }
void Match_ShowRound() {
  if (const Action refresh = CurrentMatch().listeners.refresh) refresh();
}

void wildPVPFight_StartFightWhenMiscOpened() {
  // The wait ends for all replays, so this comes before the check for a match.
  WaitingConnnect_End(kCityLoadLock);
  if (!Match_IsOn()) return;
  Match_Enter();
  NotifyPageOrPlay(CurrentMatch().listeners.start, CurrentMatch());
}

void Match_EndBattle() {
  Match& match = CurrentMatch();
  // With 3 battles, the index goes from 0 to 1 and 2, and the match finishes when it reaches 3.
  // Otherwise the frame update prepares the next battle, outside the call that reported the end of
  // this one.
  if (++match.slice >= match.slices) return Finish(match);
  replay.state = PVPFIGHT_STATE_END_PRE;
}

// The winner's army stays visible. If the next report is missing, ends the match, because nothing else would end it.
void Match_StageNextBattle() {
  Match& match = CurrentMatch();
  RemoveReplayArmies();
  // The index already points to the next battle, so the winner comes from the one before.
  const Held<protocol::FightReport> last = ReportOf(match, match.slice - 1);
  const int winner = last->result() == enFightResult_ATK_WIN ? PERSONARENA_SHOW_ATTACK : PERSONARENA_SHOW_DEFEND;
  if (!StageBattle(match, last ? winner : PERSONARENA_SHOW_ALL)) return ForceFinish(match);
  replay.state = PVPFIGHT_STATE_TO_NEXT;
  if (const Action endSlice = match.listeners.endSlice) endSlice();
}

void Match_StartNextBattle() {
  // Set before the call, because a callback may finish the match, and setting it afterwards would
  // overwrite that state.
  replay.state = PVPFIGHT_STATE_IN_FIGHT;
  NotifyPageOrPlay(CurrentMatch().listeners.startSlice, CurrentMatch());
}

// ---- Matches of groups

void wildPVPFightSeries_AskForMailFightReport(int64_t matchID) {
  state.group.id = matchID;
  protocol::GetGroupArenaMatchFightReportReq request;
  request.set_matchid(matchID);
  request.set_uid(0);
  Request(GET_GROUP_ARENA_MATCH_FIGHT_REPORT_REQ, request, state.group.wanted);
}

void wildPVPFightSeries_AskForMatch(const protocol::StartGroupArenaFightReq& request) {
  Request(START_GROUP_ARENA_FIGHT_REQ, request, state.group.wanted);
}
void wildPVPFightSeries_START_GROUP_ARENA_FIGHT_ACK(Held<protocol::StartGroupArenaFightAck> match) {
  // Settles the request even if the response has no scene or a known one.
  Answered(state.group.wanted);
  if (!match->has_fightscene() || Find(state.group, match->fightscene().matchid()).scene) return;
  UI_AddSLGFightReivewNotClosePage("UI/PersonArena_Hall");
  UI_AddSLGFightReivewNotClosePage("UI/PersonArena_MyTeam");
  state.group.review = false;
  StoreScene(state.group, {match, *match.edit().mutable_fightscene()});
  // Uses the same `wanted` again, so that ReceiveReport finds an open request when the last report
  // arrives.
  wildPVPFightSeries_AskForMailFightReport(match->fightscene().matchid());
}

void wildPVPFightSeries_REPLAY_GROUP_ARENA_MATCH_SCENE_ACK(Held<protocol::ReplayGroupArenaMatchSceneAck> match) {
  // A scene that nobody is waiting for is ignored, unlike in the handler above.
  if (!Answered(state.group.wanted) || !match->has_fightscene()) return;
  StoreScene(state.group, {match, *match.edit().mutable_fightscene()});
  wildPVPFightSeries_AskForMailFightReport(match->fightscene().matchid());
}

void wildPVPFightSeries_FAKE_MAIL_FIGHT_REPORT_ACK(Held<Slice> slice) { ReceiveReport(state.group, slice); }

void wildPVPFightSeries_AskForReviewGROUP_ARENA_FIGHT(int64_t matchID) {
  if (!matchID) return;
  state.group.review = true;
  const Recorded record = Find(state.group, matchID);
  const int slices = record.slices.empty() ? 0 : record.slices.begin()->second->maxslice();
  // Any stored report knows the total. With a maxslice of 3, the scene and 3 reports, the match
  // starts at once; otherwise everything is requested again.
  if (record.scene && slices && std::ssize(record.slices) == slices) return Enter(state.group, matchID, slices);
  state.group.id = matchID;
  protocol::ReplayGroupArenaMatchSceneReq request;
  request.set_matchid(matchID);
  request.set_uid(0);
  Request(REPLAY_GROUP_ARENA_MATCH_SCENE_REQ, request, state.group.wanted);
}

// ---- Matches of two players

void wildOnePVPFightSeries_AskForMailFightReport(int64_t matchID) {
  state.arena.id = matchID;
  Request(GET_PVP_ARENA_MATCH_FIGHT_REPORT_REQ, matchID, state.arena.wanted);
}

// The next two handlers aren't registered, because the protocol has no commands for these responses.
void wildPVPFightSeries_START_GROUP_ARENA_FIGHT_ARENA_ACK(Held<protocol::StartGroupArenaFightAck> match) {
  StoreScene(state.arena, {match, *match.edit().mutable_fightscene()});
  wildOnePVPFightSeries_AskForMailFightReport(match->fightscene().matchid());
}
void wildOnePVPFightSeries_REPLAY_GROUP_ARENA_MATCH_SCENE_ACK(Held<protocol::ReplayGroupArenaMatchSceneAck> match) {
  StoreScene(state.arena, {match, *match.edit().mutable_fightscene()});
  wildOnePVPFightSeries_AskForMailFightReport(match->fightscene().matchid());
}

void wildPVPFightSeries_GET_PVP_ARENA_MATCH_FIGHT_REPORT_NTF(Held<Slice> slice) {
  UI_AddSLGFightReivewNotClosePage("UI/Arena_Main");
  ReceiveReport(state.arena, slice);
}

// Reports the result to the page, unless the player is in a replay: that one shows its own result.
void wildPVPFightSeries_PVP_ARENA_MATCH_FIGHT_OVER_NTF(Held<protocol::PvpFlightOver> over) {
  UI_ClosePageLayerByName("UI/Arena_ChallengeFormation");
  // Stored before the callback runs, so that the page can read it with
  // wildOnePVPFightSeries_FinishReward.
  state.reward = std::move(over);
  Answered();
  if (const Action onSkipped = state.onSkipped; onSkipped && !IsInReplay()) onSkipped();
}

// The callback stays registered after a call, until it is replaced or cleared.
void wildOnePVPFightSeries_SetFunForSkip(Action end) { state.onSkipped = std::move(end); }
void wildOnePVPFightSeries_ClearFunForSkip() { state.onSkipped = {}; }
Held<protocol::PvpFlightOver> wildOnePVPFightSeries_FinishReward() { return state.reward; }

// ---- For pages, for both types of matches

void wildPVPFightSeries_SetUIFuncForBattle(Action start, Action refresh, Action endSlice, Action startSlice, Action finish) {
  // Replaces all five callbacks together. An empty one restores the standard behaviour at that
  // point.
  state.group.listeners = {std::move(start), std::move(refresh), std::move(endSlice), std::move(startSlice),
                           std::move(finish)};
}
void wildOnePVPFightSeries_SetFunForBattle(Action start, Action refresh, Action endSlice, Action startSlice, Action finish) {
  state.arena.listeners = {std::move(start), std::move(refresh), std::move(endSlice), std::move(startSlice),
                           std::move(finish)};
}
void wildPVPFightSeries_CreateCurrentBattle() { StartBattle(state.group); }
void wildOnePVPFightSeries_CreateCurrentBattle() { StartBattle(state.arena); }
void wildPVPFightSeries_ForceFightFinish() { ForceFinish(state.group); }
void wildOnePVPFightSeries_ForceFightFinish() { ForceFinish(state.arena); }
int wildPVPFightSeries_GetCurrentFightSliceIndex() { return state.group.slice; }
int wildOnePVPFightSeries_GetCurrentFightSliceIndex() { return state.arena.slice; }
int64_t wildPVPFightSeries_GetCurrentFightMatchId() { return state.group.id; }
int64_t wildOnePVPFightSeries_GetCurrentFightMatchId() { return state.arena.id; }
bool wildPVPFightSeries_InReplayMode() { return state.group.review; }
bool wildOnePVPFightSeries_InReplayMode() { return state.arena.review; }
Held<Scene> wildPVPFightSeries_GetMatchFightScene(int64_t matchID) { return Find(state.group, matchID).scene; }
Held<Scene> wildOnePVPFightSeries_GetMatchFightScene(int64_t matchID) { return Find(state.arena, matchID).scene; }
Held<Slice> wildPVPFightSeries_GetFightReportByMatchIdAndSlice(int64_t matchID, int slice) {
  return GetSlice(state.group, matchID, slice);
}
// Always reads from the current match, while the version for groups takes the ID of any stored
// match.
Held<Slice> wildOnePVPFightSeries_GetFightReportByMatchIdAndSlice(int slice) {
  return GetSlice(state.arena, state.arena.id, slice);
}

// In group States, to load before the pages, which may register their callbacks when they load.
MODULE(States, Matches) {
  // Starts without records, callbacks or open requests, so pages have to register again after each
  // load.
  state = {};
  HANDLE(START_GROUP_ARENA_FIGHT_ACK, wildPVPFightSeries_START_GROUP_ARENA_FIGHT_ACK);
  HANDLE(GET_GROUP_ARENA_MATCH_FIGHT_REPORT_ACK, wildPVPFightSeries_FAKE_MAIL_FIGHT_REPORT_ACK);
  HANDLE(REPLAY_GROUP_ARENA_MATCH_SCENE_ACK, wildPVPFightSeries_REPLAY_GROUP_ARENA_MATCH_SCENE_ACK);
  HANDLE(GET_PVP_ARENA_MATCH_FIGHT_REPORT_NTF, wildPVPFightSeries_GET_PVP_ARENA_MATCH_FIGHT_REPORT_NTF);
  HANDLE(PVP_ARENA_MATCH_FIGHT_OVER_NTF, wildPVPFightSeries_PVP_ARENA_MATCH_FIGHT_OVER_NTF);
}
