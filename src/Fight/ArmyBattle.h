#pragma once

// The state in which a battle of armies on the world map is shown.
void gamestate_Update_WildPVPFight();  // every frame

// Plays a battle of that kind (WILD_PVP_FIGHT_TYPE_...) before that picture, once the mist has closed. Leaving it leads
// back to where the player is now.
void EnterReplay(int kind, int background);
