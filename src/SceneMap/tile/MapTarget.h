#pragma once
#include "host/Held.h"
#include "host/MapLevel.h"
#include "host/WildBuilding.h"
#include "host/calls.h"

namespace protocol {
class TileDetailInfo;
}

constexpr int kUsualLevels = 6;    // of tiles and monsters: above them lie those of the battles
constexpr int kDragonBoss = 4002;  // the monster

// What the player has tapped on the world map. Each tap replaces it whole. A command keeps the target that it began with,
// whatever is tapped, arrives or leaves meanwhile.
struct MapTarget {
  int kind = enActorType_None;     // enActorType_None: bare ground
  zgame::CWildMapBuilding object;  // empty once it has left
  zgame::Tile tile;
  int server = 0;                          // whose map
  int ground = 0;                          // enGround_... or enPlusMapGID...
  Held<protocol::TileDetailInfo> details;  // once the server has told
};
const MapTarget& WildMap_GetTarget();
void WildMap_SetTarget(MapTarget target);
void WildMap_SetDetails(zgame::Tile tile, const Held<protocol::TileDetailInfo>& details);  // ignored for any other tile
MapTarget WildMap_TargetAt(zgame::Tile tile);       // of the map in view, as if it had been tapped
const MapTarget& WildMap_Select(zgame::Tile tile);  // guides ask for tiles that nobody has tapped

zgame::CWildMapBuilding WildMap_GetCurrSelectedMapActor();
zgame::CWildMapBuilding WildMap_GetMapActorByPos(int x, int y);
zgame::Tile WildMap_GetCurrentClickPosition();
bool WildMap_IsClickEmpty();
bool WildMap_IsTileEffectByBuffer();  // the player's bonuses to the number of troops sent count there
bool WildMap_CheckRebelNowPositionFighting(const zgame::CWildMapBuilding& monster);
bool worldmap_CheckIsWildBuildingActor(const zgame::CBaseActor& actor);  // it can be tapped

// The kind of the next attack on a monster. Anything but REBEL_BARBARIAN and REBEL_NEW_MONSTER is REBEL_NORMAL.
void WildMap_SetCurrentAttackRebelType(int kind = 0);
int WildMap_GetCurrentAttackRebelType();
