/*
 * Moves the world map's camera to a tile or to the player's city, and shows how far away that city
 * is. A move first stops the camera's current movement, so that the two don't compete.
 */
#include "SceneMap/map/MapCamera.h"

#include <cmath>

#include "UISystem/UI.h"
#include "core/City.h"
#include "core/Host.h"
#include "host/GameLogic.h"
#include "host/ZGUtils.h"

void worldmpa_SetToCamera(int tileX, int tileY) {
  zgame::CGameMapLevel map = GetGameLogicManager().GetCurGameMapLevel();
  map.StopCamera();
  map.SetToCamera(tileX, tileY, false);
}

void worldmap_setCityBuildings() {
  worldmpa_SetToCamera(GetHome().x, GetHome().y);
  zgame::CZGUtils::SetEnableSendWildMapViewRequest(true);
}

void worldmap_refreshDistanceFromMyCityBrand(const Page& bar, bool inLocalServer, std::optional<zgame::Tile> tile) {
  if (!bar) return;
  const auto [x, y] = tile.value_or(GetGameLogicManager().GetCurGameMapLevel().GetCurCenterTilePos());
  const auto [homeX, homeY] = GetHome();
  // The straight distance in tiles: from a home at 10, 10 to the tile 13, 14 it is the root of 9 +
  // 16, which is 5.
  Write(bar, "Distance", std::to_string(GetIntPartOfNumber(std::hypot(double(x) - homeX, double(y) - homeY))));
  // The text is written even when it stays hidden.
  const bool away = inLocalServer && !zgame::CZGUtils::CheckTileInCurrentScreen(homeX, homeY);
  for (const char* part : {"DistanceBack", "DistanceText", "Distance"}) Show(bar, part, away);
}
