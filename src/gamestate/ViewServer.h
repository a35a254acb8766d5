#pragma once
#include "Enum/GameState.h"

// The player sees the world map of the server on which his city stands, or looks at another one's.

// Left out, the state is the city for the player's own server and the world map for others; the tile is his city there,
// his temple in the top battle, and the royal city elsewhere.
constexpr int kUsualTile = -1;
void Call_SwitchServerByID(int serverId, int nextState = enGameState_NULL, int focusX = kUsualTile, int focusY = kUsualTile);
void Call_BackToLocationServer();
void ViewServer_FollowCity();  // his city has moved to another one, and he with it
