#pragma once
#include <string>

// The hero battle, as far as others stop it and set it going again.
void gamestate_generalbattlestate_pause(bool tellServer = true);
void gamestate_generalbattleState_resume(bool tellServer = true);
void gamestate_generalbattlestate_AskFightDetail();
void gamestate_generalbattlestate_SyncTeamStateToServer();
void gamestate_generalbattlestate_setCurrentBattleDungeonId(int dungeonId);
void gamestate_generalbattlestate_setIslientFightBattle(bool computedHere);  // not by the server
void gamestate_generalbattle_FightError(const std::string& textKey);  // ends the battle
void gamestate_generalbattleExecuteFightExit();  // from the result into the city

void gamestate_recordplaystate_ResetSourcePage();  // opens the page from which a replay was started
