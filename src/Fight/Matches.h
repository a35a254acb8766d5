#pragma once
#include <cstdint>

#include "host/Action.h"
#include "host/Held.h"

namespace protocol {
class ArenaMultiGroupMatchFightScene;
class GetGroupArenaMatchFightReportAck;
class PvpFlightOver;
class StartGroupArenaFightReq;
}  // namespace protocol

// Matches of the arenas: several battles in a row, between groups (wildPVPFightSeries_) or two players
// (wildOnePVPFightSeries_). The page of the arena registers callbacks, in which it starts each battle and leaves at the end.
// Without callbacks, the match plays by itself.

void wildPVPFightSeries_AskForMatch(const protocol::StartGroupArenaFightReq& request);  // requests a match and plays it
// Replay a finished match. The last of these functions only requests the reports if some of them aren't stored.
void wildPVPFightSeries_AskForMailFightReport(int64_t matchID);
void wildOnePVPFightSeries_AskForMailFightReport(int64_t matchID);
void wildPVPFightSeries_AskForReviewGROUP_ARENA_FIGHT(int64_t matchID);

// Register the callbacks for the start of the match, each round, the end of a battle, the start of the next one, and the end
// of the match.
void wildPVPFightSeries_SetUIFuncForBattle(Action start, Action refresh, Action endSlice, Action startSlice, Action finish);
void wildOnePVPFightSeries_SetFunForBattle(Action start, Action refresh, Action endSlice, Action startSlice, Action finish);
void wildOnePVPFightSeries_SetFunForSkip(Action end);  // `end` runs when the match's result arrives, except in a replay
void wildOnePVPFightSeries_ClearFunForSkip();

void wildPVPFight_StartFightWhenMiscOpened();  // called when the battlefield is visible; allows touches and starts a match
void wildPVPFightSeries_CreateCurrentBattle();
void wildOnePVPFightSeries_CreateCurrentBattle();
void wildPVPFightSeries_ForceFightFinish();
void wildOnePVPFightSeries_ForceFightFinish();

int wildPVPFightSeries_GetCurrentFightSliceIndex();  // the shown battle, starting at 0
int wildOnePVPFightSeries_GetCurrentFightSliceIndex();
int64_t wildPVPFightSeries_GetCurrentFightMatchId();
int64_t wildOnePVPFightSeries_GetCurrentFightMatchId();
bool wildPVPFightSeries_InReplayMode();  // true: started with wildPVPFightSeries_AskForReviewGROUP_ARENA_FIGHT
bool wildOnePVPFightSeries_InReplayMode();
Held<protocol::ArenaMultiGroupMatchFightScene> wildPVPFightSeries_GetMatchFightScene(int64_t matchID);
Held<protocol::ArenaMultiGroupMatchFightScene> wildOnePVPFightSeries_GetMatchFightScene(int64_t matchID);
Held<protocol::GetGroupArenaMatchFightReportAck> wildPVPFightSeries_GetFightReportByMatchIdAndSlice(int64_t matchID,
                                                                                                    int slice);
Held<protocol::GetGroupArenaMatchFightReportAck> wildOnePVPFightSeries_GetFightReportByMatchIdAndSlice(int slice);
Held<protocol::PvpFlightOver> wildOnePVPFightSeries_FinishReward();
