#pragma once

// The first fight that a new player sees on the world map.
void Script_FightAtWildMap_StartWildFirstFight();
