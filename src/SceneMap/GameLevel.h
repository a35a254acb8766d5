#pragma once
#include "host/UIManager.h"

void worldmap_CloseCurActivePanel();  // the menu over what the player has tapped on the map

void GameLevel_ResetMainMenuBarDownAction();                // the map hides the menu bar no longer
void GameLevel_RunScript(int level);                        // every frame, with the GameMapLevelType_ of the state
void GameLevel_SetWildLevelCameraFollowArmyID(int armyID);  // 0: none

// The page of an army that walks over the world map, which the camera follows meanwhile. From elsewhere the player is
// taken to the map first.
void GameLevel_OpenMapArmyDetail(int armyID);
void GameLevel_OpenMapArmyDetailInner(int armyID);  // on the map
void GameLevel_RefreshMapArmyDetail(const zgame::Page& page,
                                    int marchID);  // the march has changed; without a page: the open one
void GameLevel_MapArmyDetailClose();
const char* GameLevel_GetMarchKind(int marchType);  // why it is out, as a text's key
