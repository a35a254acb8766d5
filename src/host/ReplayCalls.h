#pragma once

// What the host calls for the replay of a battle between armies; as in calls.h.
extern "C" {

void wildPVPFight_ExcuteStartFight();
void wildPVPFight_LeaveSLGBattleState();
void gamestate_SLGBatle_FightFinished(int deadArmyID);  // its armies are done

}  // extern "C"
