#pragma once
#include <string>

#include "host/MapLevel.h"

// Relocations of the player's city to another kingdom. SceneMap/moves/Relocated.cpp handles the response.

// Returns how the city can relocate to the kingdom in view, as a KRELOCATE_TYPE_...: for a kingdom war or revenge, to or
// from the top battle or the dragon battle, or home after an invasion. Returns -1 if none of these applies.
int worldmap_GetAwsomeRelocateType();
bool WorldBuilding_CheckIsImmigrantTeleportType();  // returns whether relocating to the kingdom in view is an immigration
// Returns whether the player can relocate to the kingdom in view for revenge.
bool WorldBuilding_CheckIsCurrentViewRevengeServer();

constexpr zgame::Tile kFreeTile{-1, -1};  // the server selects a free tile
void Relocate(int type, int server, zgame::Tile tile = kFreeTile, int opType = 0);

// Returns the warning that attacks on this kingdom earn fewer points for some time, or "" if they don't.
std::string RevengeWarning(int server);

// Opens the page for a relocation to a random tile of the kingdom in view.
void worldmap_EventClickToRandomTeleportToEnemeyServer();
