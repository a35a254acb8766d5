#pragma once
#include "host/UIManager.h"

// The page of an army that moves on the world map. The camera follows the army while the page is open.
// GameLevel_OpenMapArmyDetail switches to the world map first if necessary.
void GameLevel_OpenMapArmyDetail(int armyID);
void GameLevel_OpenMapArmyDetailInner(int armyID);  // works only on the world map
// Updates the page if it shows this march. An empty page stands for the open one.
void GameLevel_RefreshMapArmyDetail(const zgame::Page& page, int marchID);
void GameLevel_MapArmyDetailClose();
const char* GameLevel_GetMarchKind(int marchType);  // returns the text key of the march's purpose
