#pragma once
#include "host/Particle.h"
#include "host/calls.h"

// Events on the world map that the game only shows: hits on the world boss, football goals, the death of festival monsters.
zgame::Particle WorldMap_PlayOnce(std::string_view file, int layer, zgame::Point place);  // layer: enMapZorder_...
void InitSomeWildParams();  // called when the tables are loaded; does nothing
// Closes the open tile menu if it belongs to the object whose actor ID the countdown stores.
void WorldmapBuilding_BarMenuTimeEnd(const zgame::Node& countdown);
