#pragma once
#include <string_view>

#include "host/OldSprite.h"

// Create looping animations of objects on the world map and of figures in the city.
zgame::COldSpriteInstance CommUIFunc_CreateSpritInstanceByBuildingName(std::string_view name);
zgame::COldSpriteInstance CommUIFunc_CreateSpritInstanceByNpcId(std::string_view name);
// The border of a land, in the color of its god.
zgame::COldSpriteInstance CommUIFunc_CreateSpritInstanceForLand(std::string_view animation, int godId);
zgame::COldSpriteInstance CommUIFunc_CreateSpritInstanceByResType(int tileType, bool inWater);
