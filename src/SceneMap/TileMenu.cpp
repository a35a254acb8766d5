#include "SceneMap/TileMenu.h"

#include <map>

#include "Cinematic/Guide.h"
#include "Enum/Guide.h"
#include "SceneMap/TilePanel.h"
#include "host/Kept.h"
#include "outside/NotAvailable.h"

namespace {
std::map<int, TileCommand>& Commands() {
  static Kept<std::map<int, TileCommand>> commands;
  return *commands;
}
}  // namespace

void TileMenu_OnTouch(int function, TileCommand command) { Commands()[function] = command; }

void TileMenu_Run(int function, const MapTarget& target, const TileChoice& choice) {
  const auto found = Commands().find(function);
  if (found == Commands().end()) return NotAvailable("TileMenu_Run");
  found->second(MapTarget(target), choice);  // a copy: the menu closes with its own
}

void WorldmapBuilding_OpenMapBuildingMenu(int sequenceID, int tileX, int tileY) {
  if (WildMap_GetTarget().kind == enActorType_WildTempleBuilding) return NotAvailable("WorldMap_OpenTemplePopMenu");
  WorldmapBuilding_OpenBuildingPopPanelMenu(sequenceID, tileX, tileY);
}
void WorldmapBuilding_RefreshBuildingMenu(const protocol::ResTileDetail& resource) { TilePanel_ShowResource(resource); }

void StartClosePanel() {
  WorldmapBuilding_CloseBuildingPopPanelMenu();
  Cinematic_Guide_FinishWaitingEvent(Cinematic_WaitingEvent_MapMenuClose);
}
