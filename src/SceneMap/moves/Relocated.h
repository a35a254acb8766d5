#pragma once
#include "core/Waiting.h"

// The server has moved a city: the player's own, by his wish or by force, or another one on the map in view.

extern Wanted CityMove;  // the player waits until his city has arrived

void WorldMapMsg_SetRelocateType(int reason);  // why the player's city moves next: RELOCATE_REASON_...

void Worldmap_ShowRelocateParticle(int tileX, int tileY, bool leaves);  // a city leaves that tile, or reaches it
void WorldMapMsg_JumpToForceRelocate();                                 // to where the city was moved by force
void WorldMapMsg_ShowZVZTeleportPage();  // how long the city may stay in another kingdom, if there is a limit
