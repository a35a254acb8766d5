/*
 * Shows and hides the bubble above a city building. Harvest_Res_OpenPage gives the bubble its icon
 * and tap and raises the building's float state, Harvest_CloseTopFLoatLayer lowers that state, and
 * both then refresh the display. The functions for the single kinds of bubble pass their names to
 * Note.
 */
#include "ui/Harvest.h"

#include "Enum/MainCity.h"
#include "UISystem/BuildingFloat.h"
#include "UISystem/Widgets.h"
#include "actor/FloatLayer.h"
#include "host/Log.h"

using zgame::CMainCityBuilding;
using zgame::Note;

std::map<int, int64_t> g_Harvest_Res_PerNum;

void Harvest_Res_OpenPage(CMainCityBuilding building, const std::string& icon, Action tap, bool) {
  const Node layer = FloatLayer_Get(building).node;
  // Leaves before the state is raised, so that a building without a float layer is not marked as
  // showing a bubble.
  if (!layer) return;
  Button bubble = UI_GetButton(UI_GetNode(layer, kFunctionPanel), kBubbleButton);
  bubble.loadTextureNormal(icon);
  // The listener outlives this call, so it takes the action over instead of referring to the
  // parameter.
  bubble.addTouchEventListener([tap = std::move(tap)] { tap(); });
  // The refresh is given nothing but the building, so the state must be set first.
  building.SetTopFloatState(enMainCityTopFloatFunction, true);
  CommUIFunc_RefreshMainCityBuildingTopFloatDisplay(building);
}

void Harvest_CloseTopFLoatLayer(CMainCityBuilding building) {
  // A second close finds the state down and spares the refresh.
  if (!building.GetTopFloatState(enMainCityTopFloatFunction)) return;
  building.SetTopFloatState(enMainCityTopFloatFunction, false);
  CommUIFunc_RefreshMainCityBuildingTopFloatDisplay(building);
}

void Harvest_Res_EventOpenGetTroop() { Note(__func__); }
void Harvest_Res_EventOpenTrade() { Note(__func__); }
void Harvest_Res_EventOpenHospital() { Note(__func__); }
void Harvest_Res_EventOpenBarbarian() { Note(__func__); }
void Harvest_Res_EventOpenGodBlood() { Note(__func__); }
void Harvest_Res_EventOpenBillBoard() { Note(__func__); }
void Harvest_Res_EventOpenMilestone() { Note(__func__); }
void Harvest_Res_EventOpenHole() { Note(__func__); }
void Harvest_Res_EventOpenDungeon() { Note(__func__); }
void Harvest_Res_EventOpenDockShop() { Note(__func__); }
void Harvest_Res_EventOpenKnife() { Note(__func__); }
void Harvest_Res_EventOpenTemple() { Note(__func__); }
void Harvest_Res_EventOpenWallRepair() { Note(__func__); }
void Harvest_Res_EventOpenDiamondCave() { Note(__func__); }
