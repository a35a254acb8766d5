#pragma once
#include <array>
#include <cstdint>
#include <string_view>

#include "core/ItemList.h"
#include "host/MapLevel.h"

// The tile of the player's city; (-1, -1) until the server has told. Whoever learns of it says so with SetHome, which tells
// the host and the pages outside too; our code reads GetHome.
zgame::Tile GetHome();
void SetHome(zgame::Tile tile);
extern int g_MainMenuBar_HomePosX, g_MainMenuBar_HomePosY;  // the same for pages outside

// Questions that every feature asks about the player's city, army and bag.
int GetSenateBuildLevel();  // 0 without a senate
int Util_GetMainLevel();    // the same, -1 without a senate
int GetBuildLevel(int buildingType);
int Util_getMainCityBuildingLvByType(int buildingType);
bool CheckMainCityBuildOK(int buildingType);  // it stands

bool GetSingleResourceShowFlag(std::string_view constant, int level);
std::array<bool, 4> GetResourceShowFlag(int level);  // food, wood, iron, coin

bool HasTroopProgsBySoldierAttackType(int attackType);  // a training queue of that type runs
bool IsWarriorBlocked(int armyType);
int Util_GetMaxMarchProgCnt();
int Util_GetCurrentScoutCnt();
int Hero_GetMarchedCount();   // marches in use, those that hold a place on the map too
int Hero_GetCanMarchCount();  // what is left of them; below 0 when the player may have fewer than he had
int64_t Util_GetItemCount(int itemId);
ItemList GetBag(int number);  // what the player owns of that INT_SubType, by ID
