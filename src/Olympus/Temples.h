#pragma once
#include <string>
#include <utility>

#include "Olympus/CityState.h"
#include "host/MapManager.h"
#include "host/WildBuilding.h"

// The temples of the world map: the menu of who taps one, its details, and the list of them all.
void WorldMap_OpenTemplePopMenu(const zgame::CWildMapBuilding& temple);

// Paint the open menu as the temple is now, if it is about that one. There are three kinds of temples: those of the map,
// those that others command while kingdoms fight, and those of the peak battle.
void WorldMap_RefreshTemplePopMenu(const zgame::CWildMapBuilding& temple);
void WorldMap_RefreshOutTempleInOlympusWarPopMenu(const zgame::CWildMapBuilding& temple);
void WorldMap_RefreshTopBattleTemplePopMenu(const zgame::CWildMapBuilding& temple);

void WorldMap_OpenTempleDetail(const zgame::CWildMapBuilding& temple);
// What it brings; while kingdoms fight also what the temples bring that it commands, so many to a line. With the number of
// lines.
std::pair<std::string, int> WoldMapMsg_GetWildTempleDescription(const zgame::TempleInfo& temple, int templesPerLine = 2);
CityState TempleState(const zgame::CWildMapBuilding& temple);
CityState TopBattleState(const zgame::CWildMapBuilding& temple);  // of one of the peak battle

// The list is asked for first where the player is a guest.
void WorldMap_OpenOlympusTempleListPage();
