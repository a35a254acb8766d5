/*
 * Moves the view between the city, the own kingdom's map and another kingdom's map through the
 * client's calls and buttons, and polls until the client's state or its map shows that it has
 * arrived.
 */
#include "Enum/GameState.h"
#include "Enum/MenuBar.h"
#include "SceneMap/map/WorldMapJump.h"
#include "core/Host.h"
#include "gamestate/ViewServer.h"
#include "host/AccountData.h"
#include "host/ActorManger.h"
#include "host/Log.h"
#include "support/Online.h"

// A jump to a tile highlights it as soon as the mist has opened.
TEST(Travel, JumpShowsTheTileOnTheMap) {
  Online game;
  ASSERT_TRUE(game.enterCity());
  CommUIFunc_JumpToWorldMap(120, 130);
  EXPECT_TRUE(game.until([] { return std::ranges::count(zgame::Notes(), "PlayMapClickFocusAnim 120 130") == 1; }));
  EXPECT_EQ(Online::state(), enGameState_WildMap);
}

// Goes from the city to the world map, to the map of another kingdom, and back to the city.
TEST(Travel, MenuBarSwitchesBetweenCityAndMap) {
  Online game;
  ASSERT_TRUE(game.enterCity());
  const auto tapSwitch = [] { return Game::tap("UI/ui_mainmenubar", MenuBar::kSwitch); };
  // Searches by tile position only, without naming a kingdom, so a hit tells which kingdom's map
  // the client holds at the moment.
  const auto cityOf = [](const practice::Role& role) {
    return GetActorManager().FindWildMapBuildingByTilePos(role.user.xpos(), role.user.ypos());
  };
  practice::Role& mine = game.server.world.roles.at(GetAccountData().GetPlayerUserID());
  practice::Role& other = game.server.world.NewRole("other", practice::World::kServers[1]);

  ASSERT_TRUE(tapSwitch());
  ASSERT_TRUE(game.until([] { return Online::state() == enGameState_WildMap; }));
  game.run(3);
  EXPECT_TRUE(cityOf(mine));
  EXPECT_FALSE(cityOf(other));

  Call_SwitchServerByID(other.user.locationserverid(), enGameState_WildMap, other.user.xpos(), other.user.ypos());
  game.run(5);
  EXPECT_TRUE(cityOf(other));
  EXPECT_FALSE(cityOf(mine));

  ASSERT_TRUE(tapSwitch());
  ASSERT_TRUE(game.until([] { return Online::state() == enGameState_MainCity; }));
  game.run(3);
  // The trip left the view on the other kingdom, so the way back must also restore the viewed
  // server, not just the state.
  EXPECT_EQ(GetAccountData().GetCurrentViewServerID(), mine.user.locationserverid());
  EXPECT_TRUE(tapSwitch()) << "a page covers the menu bar";
}
