/*
 * Checks how the mist between scenes treats its callbacks, and how the shop sorts packs into tabs.
 * Each test sets up a game and registers callbacks or fills the global shop data. The mist tests
 * then let time pass with `game.run` and look at which callbacks ran, and in what order.
 */
#include "gamestate/EnterFunc.h"
#include "protobuf/shop2.pb.h"
#include "support/Game.h"
#include "ui/DiamondShop.h"
#include "ui/Loading.h"

// Two quick taps on the switch between city and map must not start two loads.
TEST(Loading, TheMistLoadsOnceWhenItHasClosed) {
  Game game;
  int first = 0, second = 0;
  Loading_MistClose([&] { ++first; }, 0.6, 0.45);
  game.run(0.3);
  // This call comes 0.3 after the first and replaces its callback. At 0.7 in total the second
  // hasn't run yet; later it runs once, and the first never does.
  Loading_MistClose([&] { ++second; }, 0.6, 0.45);
  game.run(0.4);
  EXPECT_EQ(second, 0);
  game.run(5);
  EXPECT_EQ(first, 0);
  EXPECT_EQ(second, 1);
}

TEST(Loading, WhatWaitsForAStateRunsWhenTheMistHasOpenedOnIt) {
  Game game(enGameState_WildMap);
  std::string order;
  // The game is on the map, so the callback for the city must stay silent.
  Loading_SetEnterFunc(enGameState_MainCity, [&] { order += "focus "; });
  gamestate_worldmapstate_SetEnterFunc([&] { order += "map "; });
  Loading_OnMistOpened(enGameState_WildMap, [&] { order += "opened "; });
  Loading_MistOpen(5.3, 0.9);
  game.run(0.5);
  EXPECT_EQ(order, "");
  game.run(1);
  EXPECT_EQ(order, "map opened ");
}

TEST(DiamondShop, ATabHoldsItsPacksAndALogoutForgetsThem) {
  Game game;
  protocol::IAPListInfo list;
  for (const auto& [id, tab] : {std::pair{11, 1}, {12, 2}, {13, 1}}) {
    protocol::IAPPackageInfo& package = *list.add_list();
    package.set_id(id);
    package.set_subscribe(tab);
  }
  g_IAPListInfo = Held(list);
  MainMenuBar_SetForceTypeDiamondShop(1);
  ASSERT_EQ(MainMenuBar_GetIapListByType().size(), 2u);
  // Packs 11 and 13 share tab 1 and keep their order in the list, so index 1 is 13.
  EXPECT_EQ(MainMenuBar_GetIapListByType()[1]->id(), 13);
  ClearIAPInfo();
  EXPECT_TRUE(MainMenuBar_GetIapListByType().empty());
}
