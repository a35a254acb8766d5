#pragma once
#include <string>

// Spear points: attacks on monsters cost them.
int WorldMap_XerxesRPValue(int monsterId);    // of an attack or a rally; more than anybody has for an unknown monster
int RebelPoints_CostOfHunt(int monsterId);    // of one attack on a roaming monster
double WorldMap_XerxesMaxRPValue();           // that a player can have
std::string RebelPoints_Text();               // "25/100"
bool RebelPoints_Suffice(int cost);           // if not, the player is told, and led to more
void worldmap_openRebelActionPointBuyPage();  // the items that restore them

// Tells what was spent, and paints the pages that show points.
void worldmap_RebelPointChgRefresh(int change);
