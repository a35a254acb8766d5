#pragma once
#include "Enum/GameState.h"

// Switches between the world maps of the kingdoms. Some battles also have server IDs and maps of their own.

// By default, the player sees the city if it is in that kingdom, and otherwise the world map. The default tile is the
// player's city in its kingdom, the temple to fight for in a top battle, and the royal city elsewhere.
constexpr int kUsualTile = -1;
void Call_SwitchServerByID(int serverId, int nextState = enGameState_NULL, int focusX = kUsualTile, int focusY = kUsualTile);
void Call_BackToLocationServer();
void ViewServer_FollowCity();  // sets the kingdom in view to that of the player's city; the caller loads its map
// Loads the city behind a mist transition. Touches are blocked from now on, because pages stay open until the load starts:
// a tap could move the city again.
void ViewServer_LoadCity();
