#pragma once
#include "host/UIManager.h"

// The page of an army that walks over the world map, which the camera follows meanwhile. From elsewhere the player is
// taken to the map first.
void GameLevel_OpenMapArmyDetail(int armyID);
void GameLevel_OpenMapArmyDetailInner(int armyID);  // on the map
// the march has changed; without a page: the open one
void GameLevel_RefreshMapArmyDetail(const zgame::Page& page, int marchID);
void GameLevel_MapArmyDetailClose();
const char* GameLevel_GetMarchKind(int marchType);  // why it is out, as a text's key
