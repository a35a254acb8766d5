#pragma once
#include <string_view>

#include "host/OldSprite.h"

// Animated figures of the world map, playing over and over. None when their file is missing.
zgame::COldSpriteInstance CommUIFunc_CreateSpritInstanceByBuildingName(std::string_view name);
zgame::COldSpriteInstance CommUIFunc_CreateSpritInstanceByNpcId(std::string_view name);
zgame::COldSpriteInstance CommUIFunc_CreateSpritInstanceForLand(std::string_view animation, int godId);  // in his colour
zgame::COldSpriteInstance CommUIFunc_CreateSpritInstanceByResType(int tileType, bool inWater);
