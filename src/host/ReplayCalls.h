#pragma once

// What the host calls for the replay of a battle between armies; as in calls.h.
extern "C" {

void wildPVPFight_ExcuteStartFight();
void wildPVPFight_LeaveSLGBattleState();
void gamestate_SLGBatle_FightFinished(int deadArmyID);  // its armies are done

// The fight against a chapter's boss: the army's way to him, by tiles of the field.
void TaskFight_ExcuteStartFight(int startX, int startY, int endX, int endY);
void TaskFight_LeaveTaskBossState();
void gamestate_taskboss_FightFinished(int result);

}  // extern "C"
