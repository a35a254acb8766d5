#pragma once
#include <string>

#include "host/HeroBattle.h"

namespace protocol {
class FightCell;
}  // namespace protocol

// The hero battle: the player's heroes fight in a stage of the campaign, and the server decides the result.
void gamestate_generalbattlestate_ChallegeScenceReq(int dungeonId);
void gamestate_generalbattlestate_setCurrentBattleDungeonId(int dungeonId);
int gamestate_generalbattlestate_getCurrentBattleDungeonId();
void gamestate_generalbattlestate_setIslientFightBattle(bool computedHere);  // true: the device computes the battle
bool gamestate_generalbattlestate_getIslientFightBattle();
void gamestate_generalbattlestate_EnterBattle();
void gamestate_generalbattlestate_AddArmyInMapByRecv();
zgame::CHeroArmy gamestate_generalbattlestate_CreateArmyByFightCell(const protocol::FightCell& cell, int uniID);
bool gamestate_generalbattlestate_StartFight();  // returns false if there are no armies
void gamestate_generalbattlestate_Clear();
// Load and save whether the heroes cast their skills automatically, in the game record.
void gamestate_generalbattlestate_InitAutoFight();
void gamestate_generalbattlestate_SaveAutoFight();

// Pause and resume the battle. With `tellServer`, the battle stops at once, but its countdown stops and the battle resumes
// only after the server's response, unless the battle has ended or is computed on the device.
void gamestate_generalbattlestate_pause(bool tellServer = true);
void gamestate_generalbattleState_resume(bool tellServer = true);
void gamestate_generalbattlestate_AskFightDetail();  // requests the result, unless it has been received; removes all buffs
void gamestate_generalbattlestate_SyncTeamStateToServer();

// Leave the battle and load the city.
void gamestate_generalbattle_FightLeave();                            // also opens the campaign there
void gamestate_generalbattleExecuteFightExit();                       // without the campaign
void gamestate_generalbattle_FightError(const std::string& textKey);  // shows the error first

// For lessons. `attacker` is true for the player's side, false for the enemies.
int gamestate_getFightActorObjectIdByHeroId(bool attacker, int heroID);  // the object ID of an active hero; -1 for none
void gamestate_setActorOneSideStateAction(bool attacker, int action);    // enActionState_...
void gamestate_ForceCompleteClientBattle();   // asks the server to end a battle that is computed on the device
bool gamestate_checkInCinematicPauseState();  // returns whether a lesson expects a certain order, and shows a tip about it
