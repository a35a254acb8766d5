#pragma once
#include <string>
#include <utility>

#include "Olympus/CityState.h"
#include "host/MapManager.h"
#include "host/WildBuilding.h"

// The temples of the world map: their menu, their details and the list of all temples.
void WorldMap_OpenTemplePopMenu(const zgame::CWildMapBuilding& temple);

// Refresh the open menu if it belongs to this temple. There is one function for each kind of temple: normal ones, those that
// another temple commands during a kingdom war, and those of the top battle.
void WorldMap_RefreshTemplePopMenu(const zgame::CWildMapBuilding& temple);
void WorldMap_RefreshOutTempleInOlympusWarPopMenu(const zgame::CWildMapBuilding& temple);
void WorldMap_RefreshTopBattleTemplePopMenu(const zgame::CWildMapBuilding& temple);

void WorldMap_OpenTempleDetail(const zgame::CWildMapBuilding& temple);
// Returns the bonuses of the temple and the number of lines of this text. During a kingdom war, the text also contains the
// bonuses of the temples that this temple commands.
std::pair<std::string, int> WoldMapMsg_GetWildTempleDescription(const zgame::TempleInfo& temple, int templesPerLine = 2);
CityState TempleState(const zgame::CWildMapBuilding& temple);
CityState TopBattleState(const zgame::CWildMapBuilding& temple);  // for a temple of the top battle

// Opens the list at once in the kingdom of the player's city. On the map of the top battle, requests it first. Does nothing
// in other kingdoms.
void WorldMap_OpenOlympusTempleListPage();
