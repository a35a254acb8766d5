#include "SceneMap/map/MapCamera.h"

#include <cmath>

#include "UISystem/UI.h"
#include "core/Host.h"
#include "host/GameLogic.h"
#include "host/ZGUtils.h"
#include "outside/MainMenuBar.h"

void worldmpa_SetToCamera(int tileX, int tileY) {
  zgame::CGameMapLevel map = GetGameLogicManager().GetCurGameMapLevel();
  map.StopCamera();
  map.SetToCamera(tileX, tileY, false);
}

void worldmap_setCityBuildings() {
  worldmpa_SetToCamera(g_MainMenuBar_HomePosX, g_MainMenuBar_HomePosY);
  zgame::CZGUtils::SetEnableSendWildMapViewRequest(true);
}

void worldmap_refreshDistanceFromMyCityBrand(const Page& bar, bool inLocalServer, std::optional<zgame::Tile> tile) {
  if (!bar) return;
  const auto [x, y] = tile.value_or(GetGameLogicManager().GetCurGameMapLevel().GetCurCenterTilePos());
  const int homeX = g_MainMenuBar_HomePosX, homeY = g_MainMenuBar_HomePosY;
  Write(bar, "Distance", std::to_string(GetIntPartOfNumber(std::hypot(double(x) - homeX, double(y) - homeY))));
  const bool away = inLocalServer && !zgame::CZGUtils::CheckTileInCurrentScreen(homeX, homeY);
  for (const char* part : {"DistanceBack", "DistanceText", "Distance"}) Show(bar, part, away);
}
