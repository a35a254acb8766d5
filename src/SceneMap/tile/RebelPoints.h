#pragma once
#include <string>

// Spear points, which attacks on monsters cost.
int WorldMap_XerxesRPValue(int monsterId);    // the cost of an attack or rally; 99999 for an unknown monster
int RebelPoints_CostOfHunt(int monsterId);    // the cost of one attack on a normal monster
double WorldMap_XerxesMaxRPValue();           // the number up to which the points recover
std::string RebelPoints_Text();               // "25/100"
bool RebelPoints_Suffice(int cost);           // returns whether the points suffice; if not, a message offers more
void worldmap_openRebelActionPointBuyPage();  // opens the list of items that restore points

// Refreshes the pages that show spear points, and shows a tip if points were spent.
void worldmap_RebelPointChgRefresh(int change);
