#pragma once
void worldmap_CloseCurActivePanel();  // the menu over what the player has tapped on the map

void GameLevel_ResetMainMenuBarDownAction();                // the map hides the menu bar no longer
void GameLevel_RunScript(int level);                        // every frame, with the GameMapLevelType_ of the state
void GameLevel_SetWildLevelCameraFollowArmyID(int armyID);  // 0: none
