#pragma once
void GameLevel_ResetMainMenuBarDownAction();                // the map hides the menu bar no longer
void GameLevel_RunScript(int level);                        // every frame, with the GameMapLevelType_ of the state
void GameLevel_SetWildLevelCameraFollowArmyID(int armyID);  // 0: none
