#pragma once

void CommUIFunc_JumpToWorldMap(int tileX, int tileY, int serverId = 0);  // 0: the server that the player's city is on
