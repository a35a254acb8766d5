#pragma once
// Runs the scripts of guides and scenes, and lets the camera of the world map follow an army.
void GameLevel_ResetMainMenuBarDownAction();  // shows the main menu bar again, which is hidden while the map moves
void GameLevel_RunScript(int level);          // called every frame with a GameMapLevelType_...
void GameLevel_SetWildLevelCameraFollowArmyID(int armyID);  // 0 for none
