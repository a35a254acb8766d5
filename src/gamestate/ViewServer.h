#pragma once
#include "Enum/GameState.h"

// Switches between the world maps of the kingdoms. Battles between kingdoms also have server IDs and maps of their own.

// By default, the player sees the city if it is in that kingdom, and otherwise the world map. The default tile is the
// player's city in its kingdom, the player's temple in a top battle, and the royal city elsewhere.
constexpr int kUsualTile = -1;
void Call_SwitchServerByID(int serverId, int nextState = enGameState_NULL, int focusX = kUsualTile, int focusY = kUsualTile);
void Call_BackToLocationServer();
void ViewServer_FollowCity();  // shows the kingdom to which the player's city has moved
