// The ground of the world map. There is no map file here: the ground is computed from the position of a tile.
#include "Enum/Tile.h"
#include "host/Kept.h"
#include "host/MapLevel.h"
#include "host/MapManager.h"
#include "host/ZGUtils.h"

namespace zgame {
namespace {
// Distances from the royal city, in tiles, up to which the rock, the clouds and the land of the mountain extend.
constexpr int kRock = 2, kClouds = 8, kMountain = 16;
constexpr int kPatchSize = 6;  // in tiles; all tiles of a patch have the same ground

std::map<Tile, int>& ChangedGround() {
  static Kept<std::map<Tile, int>> changed;
  return *changed;
}

int DistanceToRoyalCity(int x, int y) { return std::max(std::abs(x - kRoyalCity), std::abs(y - kRoyalCity)); }

// Returns the ground outside the mountain. About half of it is plains.
int Terrain(int x, int y) {
  const uint32_t patch =
      static_cast<uint32_t>(x / kPatchSize) * 73856093u ^ static_cast<uint32_t>(y / kPatchSize) * 19349663u;
  constexpr int kKinds[] = {enGround_Plain, enGround_Water,  enGround_Plain, enGround_Hill,
                            enGround_Plain, enGround_Forest, enGround_Plain, enGround_Desert};
  return kKinds[patch >> 7 & 7];
}
}  // namespace

namespace CZGUtils {
int GetGIDFromTile(int x, int y) {
  if (const auto changed = ChangedGround().find({x, y}); changed != ChangedGround().end()) return changed->second;
  const CMapManager& map = CMapManager::GetInstance();
  if (map.IsCurrentInSeaBattle()) return enPlusMapGIDSeaBattleSeaTile;
  if (map.CheckIsTempleTilePos(x, y)) return enPlusMapGIDTempleTile;
  const int distance = DistanceToRoyalCity(x, y);
  if (distance <= kRock) return enPlusMapGIDOlmpusCenterMountainTile;
  const bool topBattle = map.IsCurrentInTopBattleWild();
  if (distance <= kClouds) return topBattle ? enPlusMapGIDTopBattleHolyZone : enPlusMapGIDOlmpusCloudTile;
  if (distance <= kMountain) return topBattle ? enPlusMapGIDTopBattleRestrictedZone : enPlusMapGIDOlmpusEnableTile;
  return Terrain(x, y);
}
void SetGround(int x, int y, int ground) { ChangedGround()[{x, y}] = ground; }

bool CheckIsOlympusMountainArea(int x, int y) { return DistanceToRoyalCity(x, y) <= kMountain; }
}  // namespace CZGUtils

bool CMapManager::CheckTileIsWaterGid(int x, int y) const {
  const int ground = CZGUtils::GetGIDFromTile(x, y);
  return ground == enGround_Water || ground == enPlusMapGIDSeaBattleSeaTile;
}
bool CMapManager::CheckTileIsBottomCloudGid(int x, int y) const {
  return CZGUtils::GetGIDFromTile(x, y) == enPlusMapGIDOlmpusCloudTile;
}

}  // namespace zgame
