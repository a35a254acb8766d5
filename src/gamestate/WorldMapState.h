#pragma once

// The world map as a state of the game: what sounds and shows when the player comes to it.
void WorldMapState_Load();
