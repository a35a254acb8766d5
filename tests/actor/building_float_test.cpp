/*
 * Gives one barracks a free-finish state and an alliance-help state together and checks which
 * panel stays visible after a refresh, at two building levels.
 */
#include "actor/BuildingFloat.h"

#include "UISystem/Attention.h"
#include "UISystem/Widgets.h"
#include "actor/FloatLayer.h"
#include "support/City.h"

TEST(BuildingFloat, FreeFinishReplacesTheHelpOfAllies) {
  City city({{MainCity_Type_Barracks, 1}});
  zgame::CMainCityBuilding barracks = city.at(MainCity_Type_Barracks);
  const Node layer = FloatLayer_Get(barracks).node;
  barracks.SetTopFloatState(enMainCityTopFloatFinish, true);
  barracks.SetTopFloatState(enMainCityTopFloatAllianceHelp, true);
  for (int level : {1, 2}) {
    city.put({MainCity_Type_Barracks, level});
    CommUIFunc_RefreshMainCityBuildingTopFloatDisplay(barracks);
    EXPECT_TRUE(UI_GetNode(layer, kFinishPanel).isVisible());
    EXPECT_FALSE(UI_GetNode(layer, kHelpPanel).isVisible());
    // Both levels share one layer, so the refresh at level 2 must remove the ring of level 1.
    EXPECT_EQ(bool(UI_Find(UI_GetNode(layer, kFinishPanel), kFocusRing)), level == 1);
  }
}
