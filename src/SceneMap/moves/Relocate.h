#pragma once
#include <string>

#include "host/MapLevel.h"

// Moves of the player's city to another server. The answer is SceneMap/moves/Relocated.cpp's.

// How the city may come to the server in view, a KRELOCATE_TYPE_: by a war, for revenge, into a battle of the kingdoms or
// out of it; -1 for none of these.
int worldmap_GetAwsomeRelocateType();
bool WorldBuilding_CheckIsImmigrantTeleportType();     // going to the server in view means to settle in a strange kingdom
bool WorldBuilding_CheckIsCurrentViewRevengeServer();  // the player may go there for revenge

constexpr zgame::Tile kFreeTile{-1, -1};  // the server chooses one
void Relocate(int type, int server, zgame::Tile tile = kFreeTile, int opType = 0);

std::string RevengeWarning(int server);  // attacks on that server earn less for some time; "" when they don't

// To any place of the server in view.
void worldmap_EventClickToRandomTeleportToEnemeyServer();
