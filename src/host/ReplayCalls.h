#pragma once

// Functions that the host calls for replays of army battles, in addition to those in calls.h.
extern "C" {

void wildPVPFight_ExcuteStartFight();
void wildPVPFight_LeaveSLGBattleState();
void gamestate_SLGBatle_FightFinished(int deadArmyID);  // the battle has ended; deadArmyID: the defeated army

// The battle against the boss of a chapter. The army marches from the start tile to the end tile of the battlefield.
void TaskFight_ExcuteStartFight(int startX, int startY, int endX, int endY);
void TaskFight_LeaveTaskBossState();
void gamestate_taskboss_FightFinished(int result);

}  // extern "C"
