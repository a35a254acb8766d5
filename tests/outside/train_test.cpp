#include "Enum/Cmd.h"
#include "UISystem/UIManager.h"
#include "host/Screen.h"
#include "outside/TrainPage.h"
#include "protobuf/march.pb.h"
#include "support/City.h"

TEST(Training, AnotherCampsReportLeavesTheAmountThatThePlayerHasSet) {
  City city({{MainCity_Type_Barracks, 5}, {MainCity_Type_Stable, 5}});
  SoldierCamp_Train_OpenTrainPage(MainCity_Type_Barracks, 0);
  const auto first = [](zgame::Control control) {
    return UI_GetNode(UI_GetListView(UI_GetPageLayerByName("UI/SoldierCamp_Train"), "Soldiers").getItem(0), control);
  };
  ASSERT_TRUE(zgame::Screen_Slide(first("Amount"), 300));
  protocol::TroopProgInfo collected;
  collected.set_progid(7);
  collected.set_armytype(2);
  city.deliver(TROOP_TRAIN_NTF, collected);
  ASSERT_TRUE(zgame::Screen_Tap(first("Train")));
  EXPECT_EQ(city.sent<protocol::ProArmyInfo>(TROOP_TRAIN_REQ).armycount(), 300);
}
