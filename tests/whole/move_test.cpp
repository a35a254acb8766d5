/*
 * Relocates the player's city through the teleport page of the world map, first onto an occupied
 * tile and then onto a free one. After each attempt, the city's position and the item count are
 * compared with values taken beforehand, and at the end the buildings on the map are checked as
 * well.
 */
#include "Enum/Cmd.h"
#include "Enum/Relocate.h"
#include "SceneMap/moves/Teleport.h"
#include "core/City.h"
#include "core/Host.h"
#include "host/AccountData.h"
#include "host/ActorManger.h"
#include "outside/MainMenuBar.h"
#include "support/Online.h"

// The server refuses an occupied tile and uses up no item. A free tile becomes the city's new position.
TEST(Move, RefusedRelocationCostsNothing) {
  Online game;
  ASSERT_TRUE(game.enterCity());
  MainMenuBar_SwitchToWMState();
  ASSERT_TRUE(game.until([] { return Online::state() == enGameState_WildMap; }));
  game.run(3);
  // A copy, so that a later change of the role on the server can't shift the coordinates
  // calculated from it.
  const protocol::UserInfo before = game.server.world.roles.at(GetAccountData().GetPlayerUserID()).user;
  const auto moveTo = [&](int x, int y) {
    WorldmapBuilding_OpenTeleportPositionPage(x, y);
    EXPECT_TRUE(Game::tap("UI/ui_teleport", "Use"));
    game.run(1);
  };
  const int64_t items = Util_GetItemCount(TELEPORT_ITEM_NEW);
  ASSERT_GT(items, 0);

  moveTo(before.xpos() - 4, before.ypos() + 2);  // Nestor's city
  EXPECT_EQ(GetHome().x, before.xpos());
  EXPECT_EQ(Util_GetItemCount(TELEPORT_ITEM_NEW), items);
  EXPECT_TRUE(Game::tap("UI/ui_messageBox", "Middle"));

  moveTo(before.xpos() + 5, before.ypos() + 5);
  EXPECT_EQ(GetHome().x, before.xpos() + 5);
  EXPECT_EQ(Util_GetItemCount(TELEPORT_ITEM_NEW), items - 1);
  EXPECT_EQ(GetActorManager().FindWildMapBuildingByTilePos(before.xpos() + 5, before.ypos() + 5).GetOwnderUserId(),
            before.id());
  // The old tile must be empty, or the city would stand on the map twice.
  EXPECT_FALSE(GetActorManager().FindWildMapBuildingByTilePos(before.xpos(), before.ypos()));
  EXPECT_TRUE(GetActorManager().FindWildMapBuildingByTilePos(before.xpos() - 4, before.ypos() + 2))
      << "other cities must stay on the map";
}
