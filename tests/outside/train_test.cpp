/*
 * Follows the training of soldiers from the chosen amount to the collected troops. Tests with City
 * set up the player's state by hand and look at the page or the request that is sent. Tests with
 * Online talk to a running server, so they enter the city first and wait with until() for its
 * answers.
 */
#include "Enum/Actor.h"
#include "Enum/Cmd.h"
#include "Enum/Item.h"
#include "Enum/Progress.h"
#include "ProgManager/Queues.h"
#include "UISystem/UIManager.h"
#include "core/AccountData.h"
#include "host/ProgManager.h"
#include "host/Screen.h"
#include "outside/TrainPage.h"
#include "protobuf/march.pb.h"
#include "support/City.h"
#include "support/Online.h"

TEST(Training, RefreshKeepsTheChosenAmount) {
  City city({{MainCity_Type_Barracks, 5}, {MainCity_Type_Stable, 5}});
  for (const int resource : {RES_FOOD, RES_IRON}) city.own(resource, 1000);
  SoldierCamp_Train_OpenTrainPage(MainCity_Type_Barracks, 0);
  // Finds the control again on each call, so that the tap after the message meets the row as it is
  // then.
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

TEST(Training, CollectsTrainedSoldiers) {
  Online game;
  ASSERT_TRUE(game.enterCity());
  // Has to be a live view of the account, since the last line polls it until the count has risen
  // by 2.
  const zgame::CTroopInfo& troops = GetAccountData().GetTroopInfo();
  const int64_t before = troops.GetTotlalTroopsNumByType(1);
  SoldierCamp_Train_OpenTrainPage(MainCity_Type_Barracks, 1);
  const Page page = UI_GetPageLayerByName("UI/SoldierCamp_Train");
  const Node militia = UI_GetListView(page, "Soldiers").getItem(0);
  // The slider counts soldiers here, not a share: 2 trains two.
  UI_GetSlider(militia, "Amount").setPercent(2);
  ASSERT_TRUE(zgame::Screen_Tap(UI_GetButton(militia, "Train")));
  ASSERT_TRUE(game.until([&] { return !page; })) << "the page stays open after the training";

  // The page has closed after the first tap, so it is opened again to reach the running training.
  SoldierCamp_Train_OpenTrainPage(MainCity_Type_Barracks, 1);
  ASSERT_TRUE(game.tap("UI/SoldierCamp_Train", "SpeedUp"));
  EXPECT_TRUE(game.until([&] { return troops.GetTotlalTroopsNumByType(1) == before + 2; }));
}

TEST(Training, CostsResources) {
  Online game;
  ASSERT_TRUE(game.enterCity());
  const int64_t before = AccountData_GetResNumByType(RES_FOOD);
  SoldierCamp_Train_OpenTrainPage(MainCity_Type_Barracks, 1);
  const Node militia = UI_GetListView(UI_GetPageLayerByName("UI/SoldierCamp_Train"), "Soldiers").getItem(0);
  // The slider is untouched, so this is the cost of the preset amount, which the tap below then
  // takes.
  EXPECT_EQ(UI_GetText(militia, "Cost").getString(), "Food 100, Iron 100");
  ASSERT_TRUE(zgame::Screen_Tap(UI_GetButton(militia, "Train")));
  EXPECT_TRUE(game.until([&] { return AccountData_GetResNumByType(RES_FOOD) == before - 100; }));
}

TEST(Training, OffersMissingResources) {
  City city({{MainCity_Type_Barracks, 5}});
  SoldierCamp_Train_OpenTrainPage(MainCity_Type_Barracks, 1);
  const Node militia = UI_GetListView(UI_GetPageLayerByName("UI/SoldierCamp_Train"), "Soldiers").getItem(0);
  city.own(RES_IRON, 100);
  // The preset amount costs 100 food. With 99 the list of materials opens and nothing is sent;
  // with 100 it is the other way round. Iron is sufficient both times, so food alone decides.
  for (const int food : {99, 100}) {
    city.own(RES_FOOD, food);
    ASSERT_TRUE(zgame::Screen_Tap(UI_GetButton(militia, "Train")));
    EXPECT_EQ(UI_HasPageLayer("UI/Material_List"), food < 100);
    EXPECT_EQ(city.wasSent(TROOP_TRAIN_REQ), food == 100);
    UI_ClosePageLayerByName("UI/Material_List");
  }
}

TEST(Training, OtherCampsDoNotCloseThePage) {
  City city({{MainCity_Type_Barracks, 5}, {MainCity_Type_Stable, 5}});
  SoldierCamp_Train_OpenTrainPage(MainCity_Type_Stable, 1);
  protocol::TroopProgInfo trained;
  // Infantry isn't trained in the stable, whose page is open.
  trained.set_progid(TROOP_INFANTRY);
  trained.set_armytype(TROOP_INFANTRY);
  trained.set_iswait(true);
  trained.add_troops()->set_armytype(1);
  city.deliver(TROOP_TRAIN_NTF, trained);
  EXPECT_TRUE(UI_HasPageLayer("UI/SoldierCamp_Train"));
}

// The connection was lost before the message arrived that the soldiers had been collected.
TEST(Training, ReconnectingRemovesCollectedTraining) {
  Online game;
  ASSERT_TRUE(game.enterCity());
  // Adds the training to the client alone. The server knows of none, so its data after the
  // reconnect has to remove this one.
  AddTroopProg(TROOP_INFANTRY, 1, 2, true, TROOP_INFANTRY, 0);
  game.server.CutConnections();
  ASSERT_TRUE(game.until([] { return UI_HasPageLayer("UI/ui_messageBoxHyperlink"); }));
  ASSERT_TRUE(game.tap("UI/ui_messageBoxHyperlink", "Right"));
  EXPECT_TRUE(game.until([] { return GetProgManager().GetProgDataCount(enProgType_Troops) == 0; }));
}
