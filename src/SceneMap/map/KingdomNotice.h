#pragma once

// On the world map of another server than the player's own, the menu bar says so.
void worldmap_setViewOtherServerNotice();

bool RefusedAbroad();  // the player can't do that on another server's map, and is told so
