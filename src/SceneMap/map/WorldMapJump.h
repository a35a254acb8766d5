#pragma once

// Shows a tile of the world map, from the city or from the map itself. Server ID 0 is the kingdom of the player's city.
void CommUIFunc_JumpToWorldMap(int tileX, int tileY, int serverId = 0);
void CommUIFunc_PlayMapFocusAnim(int tileX, int tileY);  // highlights a tile of the current map
