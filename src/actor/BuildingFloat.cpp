#include "actor/BuildingFloat.h"

#include "Cinematic/Focus.h"
#include "Enum/MainCity.h"
#include "UISystem/Attention.h"
#include "UISystem/UI.h"
#include "actor/BuildLink.h"
#include "actor/FloatLayer.h"
#include "core/Session.h"

using zgame::CMainCityBuilding;

namespace {
// The buildings and levels at which a finger points at the free finish.
constexpr BuildingLevel FREE_FINISH_FOCUS_BUILDINFO[] = {{MainCity_Type_Barracks, 1}};

void CommUIFunc_SetFocusToFloatButton(const CMainCityBuilding& building, Node panel) {
  if (!TableFind(FREE_FINISH_FOCUS_BUILDINFO, BuildingLevel{building.GetBuildType(), building.GetBuildLevel()}))
    // The finger may be left from the previous level, if the player didn't use the free finish.
    return panel.removeChildByTag(kFocusRing);
  if (!Gamelogic_IsGuideRunning()) Cinematic_Guide_FocusControl(panel, {.onControl = true, .focusType = 3});
}
}  // namespace

void CommUIFunc_RefreshMainCityBuildingTopFloatDisplay(const CMainCityBuilding& building) {
  const Node layer = building.GetTopFloatLayerNode();
  if (!layer) return;
  int shown = 0;
  if (building.GetTopFloatState(enMainCityTopFloatFinish)) {
    shown = kFinishPanel;
  } else if (building.GetTopFloatState(enMainCityTopFloatAllianceHelp)) {
    shown = kHelpPanel;
  } else if (building.GetTopFloatState(enMainCityTopFloatFunction)) {
    shown = kFunctionPanel;
  }
  for (int panel : {kFinishPanel, kHelpPanel, kFunctionPanel}) Show(layer, panel, panel == shown);
  if (shown == kFinishPanel) CommUIFunc_SetFocusToFloatButton(building, UI_GetNode(layer, kFinishPanel));
}
