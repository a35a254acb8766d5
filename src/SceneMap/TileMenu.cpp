/*
 * Leads a touch on a tile's function to its command and decides which style of menu opens. Modules
 * register commands by function number through TileMenu_OnTouch, and TileMenu_Run looks the number
 * up once a button is touched. Opening chooses one style, while refreshing and closing go to both,
 * so callers needn't know which one is open.
 */
#include "SceneMap/TileMenu.h"

#include <map>

#include "Cinematic/Guide.h"
#include "Enum/Guide.h"
#include "Olympus/Temples.h"
#include "SceneMap/TilePanel.h"
#include "SceneMap/TileRing.h"
#include "UISystem/UIManager.h"
#include "core/AccountData.h"
#include "core/Host.h"
#include "core/Session.h"
#include "host/AccountData.h"
#include "host/Kept.h"
#include "outside/NotAvailable.h"

namespace {
std::map<int, TileCommand>& Commands() {
  // Made at the first call, so registering doesn't depend on the order in which files are
  // initialised.
  static Kept<std::map<int, TileCommand>> commands;
  return *commands;
}
}  // namespace

// One function has one command; registering it again replaces the earlier one.
void TileMenu_OnTouch(int function, TileCommand command) { Commands()[function] = command; }

void TileMenu_Run(int function, const MapTarget& target, const TileChoice& choice) {
  if (target.kind != enActorType_None && !target.object) return StartClosePanel();  // it has left, another may stand there
  const auto found = Commands().find(function);
  if (found == Commands().end()) return NotAvailable("TileMenu_Run");
  found->second(MapTarget(target), choice);  // a copy: the menu closes with its own
}

void WorldmapBuilding_OpenMapBuildingMenu(int sequenceID, int tileX, int tileY) {
  if (WildMap_GetTarget().kind == enActorType_WildTempleBuilding) return WorldMap_OpenTemplePopMenu(WildMap_GetTarget().object);
  const bool atSea = GetAccountData().GetLocationServerID() == Util_GetSeaBattleServerID();
  // The panel serves the sea battle server whatever style the player has set.
  if (atSea || AccountData_GetMapMenuStyleFlag()) return WorldmapBuilding_OpenBuildingPopPanelMenu(sequenceID, tileX, tileY);
  TileRing_Open(WildMap_GetTarget());
}
void WorldmapBuilding_RefreshBuildingMenu(const protocol::ResTileDetail& resource) {
  TilePanel_ShowResource(resource);
  TileRing_ShowResource(resource);
}

void StartClosePanel() {
  TileRing_Close();
  WorldmapBuilding_CloseBuildingPopPanelMenu();
  // Reported even if no menu was open.
  Cinematic_Guide_FinishWaitingEvent(Cinematic_WaitingEvent_MapMenuClose);
}

void WorldmapBuilding_EventMenuTimeEnd() {
  StartClosePanel();
  UI_ClosePageLayerByName("UI/wildbuilding_info");
}
void WorldmapBuilding_EventLandTimeEnd() {
  StartClosePanel();
  UI_ClosePageLayerByName("UI/wildlandbuilding_info");
}
