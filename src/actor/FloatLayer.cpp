/*
 * Finds a building's floating layer or has it created, and bounces its three panels. isNew is also
 * true if creation failed, so test node too.
 */
#include "actor/FloatLayer.h"

#include "UISystem/Attention.h"
#include "UISystem/Widgets.h"
#include "actor/Bubbles.h"

FloatLayerResult FloatLayer_Get(const zgame::CMainCityBuilding& building) {
  if (const Node layer = building.GetTopFloatLayerNode()) return {layer, false};
  return {MainCityBuilding_CreateFloat(building), true};
}

void FloatLayer_DrawAttention(const Node& layer) {
  for (int panel : {kFinishPanel, kHelpPanel, kFunctionPanel}) Util_EaseBounceOut(UI_GetNode(layer, panel));
}
