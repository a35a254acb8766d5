#pragma once
#include <string>

#include "host/HeroBattle.h"

namespace protocol {
class FightCell;
}  // namespace protocol

// The hero battle: a stage of the campaign, fought by the player's heroes while the server referees.
//
// From the stage's page to the battlefield
void gamestate_generalbattlestate_ChallegeScenceReq(int dungeonId);
void gamestate_generalbattlestate_setCurrentBattleDungeonId(int dungeonId);
int gamestate_generalbattlestate_getCurrentBattleDungeonId();
void gamestate_generalbattlestate_setIslientFightBattle(bool computedHere);  // not by the server
bool gamestate_generalbattlestate_getIslientFightBattle();
void gamestate_generalbattlestate_EnterBattle();
void gamestate_generalbattlestate_AddArmyInMapByRecv();
zgame::CHeroArmy gamestate_generalbattlestate_CreateArmyByFightCell(const protocol::FightCell& cell, int uniID);
bool gamestate_generalbattlestate_StartFight();  // false without armies
void gamestate_generalbattlestate_Clear();
// Whether heroes release their skills by themselves: the player's choice outlives the battle.
void gamestate_generalbattlestate_InitAutoFight();
void gamestate_generalbattlestate_SaveAutoFight();

// Stopping it and setting it going again. What the server needn't hear is done at once, else when it agrees.
void gamestate_generalbattlestate_pause(bool tellServer = true);
void gamestate_generalbattleState_resume(bool tellServer = true);
void gamestate_generalbattlestate_AskFightDetail();  // how it ended, unless that is known
void gamestate_generalbattlestate_SyncTeamStateToServer();

// The ways out lead into the city.
void gamestate_generalbattle_FightLeave();                            // and on to the campaign
void gamestate_generalbattleExecuteFightExit();                       // and no further
void gamestate_generalbattle_FightError(const std::string& textKey);  // the server can't go on with it

// For the lessons that are held in a battle. The attacking side is the player's.
int gamestate_getFightActorObjectIdByHeroId(bool attacker, int heroID);  // -1 for none
void gamestate_setActorOneSideStateAction(bool attacker, int action);    // enActionState_...
void gamestate_ForceCompleteClientBattle();                              // has the server end one that is computed here
bool gamestate_checkInCinematicPauseState();  // a lesson wants something else of the player, and says so
