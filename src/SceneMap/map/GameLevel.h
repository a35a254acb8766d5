#pragma once
// The camera and the scripts of the city and the maps.
void GameLevel_ResetMainMenuBarDownAction();  // shows the main menu bar again, which is hidden while the map moves
void GameLevel_RunScript(int level);          // called every frame with a GameMapLevelType_...
void GameLevel_SetWildLevelCameraFollowArmyID(int armyID);  // 0 for none
