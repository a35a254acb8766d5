#pragma once
#include "host/Held.h"
#include "host/MapLevel.h"
#include "host/WildBuilding.h"
#include "host/calls.h"

namespace protocol {
class TileDetailInfo;
}

constexpr int kUsualLevels = 6;    // the highest level of a resource; places of special battles have higher ones
constexpr int kDragonBoss = 4002;  // configuration ID of the monster

// What is selected on the world map, mostly by a tap. A new selection replaces all of it. A command keeps a copy of its
// target, so later taps don't affect it.
struct MapTarget {
  int kind = enActorType_None;     // enActorType_None for bare ground
  zgame::CWildMapBuilding object;  // becomes empty when the object leaves
  zgame::Tile tile;
  int server = 0;                          // the kingdom
  int ground = 0;                          // enGround_... or enPlusMapGID...
  Held<protocol::TileDetailInfo> details;  // empty until received
};
const MapTarget& WildMap_GetTarget();
void WildMap_SetTarget(MapTarget target);
// Stores the details if the tile is still selected.
void WildMap_SetDetails(zgame::Tile tile, const Held<protocol::TileDetailInfo>& details);
MapTarget WildMap_TargetAt(zgame::Tile tile);  // what is on this tile of the kingdom in view; doesn't select it
// Selects the tile unless it is selected already, for a menu or page that opens without a tap.
const MapTarget& WildMap_Select(zgame::Tile tile);

zgame::CWildMapBuilding WildMap_GetCurrSelectedMapActor();
zgame::CWildMapBuilding WildMap_GetMapActorByPos(int x, int y);
zgame::Tile WildMap_GetCurrentClickPosition();
bool WildMap_IsClickEmpty();
bool WildMap_IsTileEffectByBuffer();  // returns whether bonuses to the army size apply on the selected tile
bool WildMap_CheckRebelNowPositionFighting(const zgame::CWildMapBuilding& monster);
// Returns whether it is an object on a tile, not an army.
bool worldmap_CheckIsWildBuildingActor(const zgame::CBaseActor& actor);

// The kind of the next attack on a monster: REBEL_BARBARIAN or REBEL_NEW_MONSTER; any other value sets REBEL_NORMAL.
void WildMap_SetCurrentAttackRebelType(int kind = 0);
int WildMap_GetCurrentAttackRebelType();
