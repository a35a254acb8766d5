#pragma once
#include <optional>

#include "UISystem/UIManager.h"
#include "host/MapLevel.h"
#include "host/calls.h"

// The camera of the world map. worldmap_setCityBuildings (host/calls.h) moves it to the player's city.
void worldmpa_SetToCamera(int tileX, int tileY);

// Shows on the main menu bar how far the middle of the screen, or `tile`, is from the player's city. Hides it while the city
// is on the screen or another kingdom is in view.
void worldmap_refreshDistanceFromMyCityBrand(const Page& bar, bool inLocalServer = true,
                                             std::optional<zgame::Tile> tile = {});
