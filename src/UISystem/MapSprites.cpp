/*
 * Builds sprites that are visible and already playing their animation in a loop. The public
 * functions choose the sprite file and the animation, and one shared helper does the setup.
 * Sprites start at (0, 0), so placing them is left to the caller.
 */
#include "UISystem/MapSprites.h"

#include "UISystem/ResourceTiles.h"

using zgame::COldSpriteInstance;

static COldSpriteInstance Create(std::string_view file, std::string_view animation) {
  COldSpriteInstance sprite = COldSpriteInstance::create(file);
  sprite.setPosition(0, 0);
  sprite.setVisible(true);
  sprite.Play(animation, true);
  return sprite;
}

COldSpriteInstance CommUIFunc_CreateSpritInstanceByBuildingName(std::string_view name) {
  return Create("wild_tilebuilding.bsprite", name);
}
COldSpriteInstance CommUIFunc_CreateSpritInstanceByNpcId(std::string_view name) {
  return Create("NpcAnimation.bsprite", name);
}

COldSpriteInstance CommUIFunc_CreateSpritInstanceForLand(std::string_view animation, int godId) {
  COldSpriteInstance border = Create("wild_landlines.bsprite", animation);
  // Other IDs match no case, and the border keeps the colors it was created with.
  switch (godId) {
    case 1: border.setColor({0xFD, 0xFF, 0x4A}); break;
    case 2: border.setColor({0xFE, 0x53, 0x23}); break;
    case 3: border.setColor({0x59, 0xD5, 0xFF}); break;
  }
  return border;
}

COldSpriteInstance CommUIFunc_CreateSpritInstanceByResType(int tileType, bool inWater) {
  return CommUIFunc_CreateSpritInstanceByBuildingName(WorldMap_GetResShowAnimType(tileType, false, false, inWater));
}
