#pragma once
#include <array>
#include <cstdint>
#include <string_view>

#include "core/ItemList.h"
#include "host/MapLevel.h"

// The player's city, its buildings, marches and items.

// The tile of the player's city; (-1, -1) until it is received. SetHome also informs the host and external pages.
zgame::Tile GetHome();
void SetHome(zgame::Tile tile);
extern int g_MainMenuBar_HomePosX, g_MainMenuBar_HomePosY;  // for external pages; our own code calls GetHome

int GetSenateBuildLevel();  // the level of the main building; 0 if there is none
int Util_GetMainLevel();    // the level of the main building; -1 if there is none
int GetBuildLevel(int buildingType);
int Util_getMainCityBuildingLvByType(int buildingType);
bool CheckMainCityBuildOK(int buildingType);  // returns whether the player has this building

bool GetSingleResourceShowFlag(std::string_view constant, int level);
// Returns whether food, wood, iron and coins are shown at this level of the main building.
std::array<bool, 4> GetResourceShowFlag(int level);

bool HasTroopProgsBySoldierAttackType(int attackType);  // true: such soldiers are being trained, or wait to be collected
bool IsWarriorBlocked(int armyType);
int Util_GetMaxMarchProgCnt();
int Util_GetCurrentScoutCnt();
int Hero_GetMarchedCount();   // marches and stationed armies, without scouts and special marches
int Hero_GetCanMarchCount();  // how many more marches are possible; negative if the limit has dropped
int64_t Util_GetItemCount(int itemId);
ItemList GetBag(int number);  // the player's items whose INT_SubType is `number`, sorted by ID
