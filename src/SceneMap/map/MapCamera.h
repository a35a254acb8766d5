#pragma once
#include <optional>

#include "UISystem/UIManager.h"
#include "host/MapLevel.h"
#include "host/calls.h"

// The camera of the world map. worldmap_setCityBuildings (host/calls.h) brings it home.
void worldmpa_SetToCamera(int tileX, int tileY);

// How far the middle of the map is from the player's city, on the menu bar. At home and abroad there is nothing to tell.
void worldmap_refreshDistanceFromMyCityBrand(const Page& bar, bool inLocalServer = true,
                                             std::optional<zgame::Tile> tile = {});
