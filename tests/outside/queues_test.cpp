/*
 * Checks two queues of the city, training and building, in an online game whose server answers the
 * requests. Since the answers take time, the tests wait for their effect on the pages, the
 * soldiers or the progress manager before they go on.
 */
#include "Enum/MainCity.h"
#include "Enum/Progress.h"
#include "core/Host.h"
#include "host/AccountData.h"
#include "host/ProgManager.h"
#include "outside/BuildingLvup.h"
#include "outside/TrainPage.h"
#include "support/Online.h"

TEST(TrainPage, FetchesWhoIsTrained) {
  Online game;
  ASSERT_TRUE(game.enterCity());
  const zgame::CTroopInfo& troops = GetAccountData().GetTroopInfo();
  // Taken before the training, because the reference above follows the account and will show the
  // new soldiers.
  const int64_t before = troops.GetTotlalTroopsNumByType(1);
  SoldierCamp_Train_OpenTrainPage(MainCity_Type_Barracks, 1);
  const Page page = UI_GetPageLayerByName("UI/SoldierCamp_Train");
  const Node militia = UI_GetListView(page, "Soldiers").getItem(0);
  UI_GetSlider(militia, "Amount").setPercent(2);
  ASSERT_TRUE(zgame::Screen_Tap(UI_GetButton(militia, "Train")));
  // The handle turns false when its page has closed.
  ASSERT_TRUE(game.until([&] { return !page; })) << "the training is complete";

  SoldierCamp_Train_OpenTrainPage(MainCity_Type_Barracks, 1);
  ASSERT_TRUE(game.tap("UI/SoldierCamp_Train", "SpeedUp"));
  EXPECT_TRUE(game.until([&] { return troops.GetTotlalTroopsNumByType(1) == before + 2; }));
}

// Also for a new building, which nobody can name in the request yet.
TEST(BuildingLvup, ASecondBuilderWorksOnceHeIsHired) {
  Online game;
  ASSERT_TRUE(game.enterCity());
  // Makes a condition for waiting. It copies the count, which would be gone by the time the
  // condition is called.
  const auto builds = [](int count) { return [=] { return GetProgManager().GetProgDataCount(enProgType_Build) == count; }; };
  BuildingLvup_OpenLvupPage(MainCity_Type_Agora);
  ASSERT_TRUE(game.tap("UI/BuildingLvup", "Upgrade"));
  ASSERT_TRUE(game.until(builds(1)));
  BuildingLvup_OpenLvupPage(MainCity_Type_Stable);
  ASSERT_TRUE(game.tap("UI/BuildingLvup", "Upgrade"));
  game.run(1);
  // The Agora keeps the only builder busy, so the second upgrade first asks whether to hire
  // another.
  ASSERT_TRUE(game.tap("UI/ui_messageBox", "Right"));
  game.run(1);
  // Hiring doesn't start the upgrade by itself; the player taps again, and both buildings are then
  // in progress together.
  ASSERT_TRUE(game.tap("UI/BuildingLvup", "Upgrade"));
  EXPECT_TRUE(game.until(builds(2)));
}
