/*
 * Closes the menu over the map, and takes the camera back to the stored home position, after which
 * the map may send its view requests again.
 */
#include "SceneMap/GameLevel.h"

#include "core/Host.h"
#include "host/GameLogic.h"
#include "host/ZGUtils.h"
#include "host/calls.h"
#include "ui/MainMenuBar.h"

void worldmap_CloseCurActivePanel() {
  zgame::CZGUtils::GetCurrentControlPanel().removeFromParent();
  zgame::CZGUtils::SetCurrentControlPanel({});
}

void worldmap_setCityBuildings() {
  zgame::CGameMapLevel map = GetGameLogicManager().GetCurGameMapLevel();
  map.StopCamera();
  map.SetToCamera(g_MainMenuBar_HomePosX, g_MainMenuBar_HomePosY, false);
  zgame::CZGUtils::SetEnableSendWildMapViewRequest(true);
}
