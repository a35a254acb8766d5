#pragma once

// Shows a tile of the world map from anywhere in the game. Server 0 is the one that the player's city is on.
void CommUIFunc_JumpToWorldMap(int tileX, int tileY, int serverId = 0);
void CommUIFunc_PlayMapFocusAnim(int tileX, int tileY);  // draws the eye to a tile of the current map
