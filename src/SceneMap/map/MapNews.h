#pragma once
#include "host/Particle.h"
#include "host/calls.h"

// What happens on the world map and only shows: hits on the boss of the world, goals, the end of a monster.
zgame::Particle WorldMap_PlayOnce(std::string_view file, int layer, zgame::Point place);  // enMapZorder_...
void InitSomeWildParams();                                           // as the tables are loaded. The map needs nothing then
void WorldmapBuilding_BarMenuTimeEnd(const zgame::Node& countdown);  // of the camp whose actor ID it holds
