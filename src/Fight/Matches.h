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

// Matches of the arenas: several battles in a row, of groups (wildPVPFightSeries_) or of two players
// (wildOnePVPFightSeries_). The arena's pages lead a match: they start each battle when they are told of it, and leave at
// the end. Where nobody listens, the match shows itself and goes on.

void wildPVPFightSeries_AskForMatch(const protocol::StartGroupArenaFightReq& request);  // it begins with the answer
// Reports of a match that is over. The second only asks again when some are missing.
void wildPVPFightSeries_AskForMailFightReport(int64_t matchID);
void wildOnePVPFightSeries_AskForMailFightReport(int64_t matchID);
void wildPVPFightSeries_AskForReviewGROUP_ARENA_FIGHT(int64_t matchID);

// Who listens: to its start, to each round, to the end of a battle, to the start of the next, to its end.
void wildPVPFightSeries_SetUIFuncForBattle(Action start, Action refresh, Action endSlice, Action startSlice, Action finish);
void wildOnePVPFightSeries_SetFunForBattle(Action start, Action refresh, Action endSlice, Action startSlice, Action finish);
void wildOnePVPFightSeries_SetFunForSkip(Action end);  // to the result of a match that isn't watched
void wildOnePVPFightSeries_ClearFunForSkip();

void wildPVPFight_StartFightWhenMiscOpened();  // the player sees the battlefield: the match on show begins
void wildPVPFightSeries_CreateCurrentBattle();
void wildOnePVPFightSeries_CreateCurrentBattle();
void wildPVPFightSeries_ForceFightFinish();
void wildOnePVPFightSeries_ForceFightFinish();

int wildPVPFightSeries_GetCurrentFightSliceIndex();  // the battle on show, from 0
int wildOnePVPFightSeries_GetCurrentFightSliceIndex();
int64_t wildPVPFightSeries_GetCurrentFightMatchId();
int64_t wildOnePVPFightSeries_GetCurrentFightMatchId();
bool wildPVPFightSeries_InReplayMode();  // it is over, and looked at again
bool wildOnePVPFightSeries_InReplayMode();
Held<protocol::ArenaMultiGroupMatchFightScene> wildPVPFightSeries_GetMatchFightScene(int64_t matchID);
Held<protocol::ArenaMultiGroupMatchFightScene> wildOnePVPFightSeries_GetMatchFightScene(int64_t matchID);
Held<protocol::GetGroupArenaMatchFightReportAck> wildPVPFightSeries_GetFightReportByMatchIdAndSlice(int64_t matchID,
                                                                                                    int slice);
Held<protocol::GetGroupArenaMatchFightReportAck> wildOnePVPFightSeries_GetFightReportByMatchIdAndSlice(int slice);
Held<protocol::PvpFlightOver> wildOnePVPFightSeries_FinishReward();
