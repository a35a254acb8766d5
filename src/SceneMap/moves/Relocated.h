#pragma once
#include "core/Waiting.h"

// Handles the relocations that the server reports: of the player's city, requested or forced, and of other cities in view.

extern Wanted CityMove;  // the pending relocation of the player's city

void WorldMapMsg_SetRelocateType(int reason);  // why the player's city relocates next: RELOCATE_REASON_...

// Plays the effect of a city that leaves the tile or arrives there.
void Worldmap_ShowRelocateParticle(int tileX, int tileY, bool leaves);
void WorldMapMsg_JumpToForceRelocate();  // shows the tile to which the player's city was moved by force
void WorldMapMsg_ShowZVZTeleportPage();  // shows how long the city can stay in another kingdom, if there is a limit
