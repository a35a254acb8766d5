#include "Enum/Cmd.h"
#include "Enum/Item.h"
#include "Enum/Relocate.h"
#include "SceneMap/moves/Teleport.h"
#include "UISystem/UI.h"
#include "core/City.h"
#include "core/Host.h"
#include "host/AccountData.h"
#include "host/ActorManger.h"
#include "gamestate/ViewServer.h"
#include "outside/MainMenuBar.h"
#include "practice/TopBattle.h"
#include "support/Online.h"

// The server refuses a place that is taken, and keeps no item for it. A free one is the player's home from then on.
TEST(Move, ARefusedMoveCostsNothing) {
  Online game;
  ASSERT_TRUE(game.enterCity());
  MainMenuBar_SwitchToWMState();
  ASSERT_TRUE(game.until([] { return Online::state() == enGameState_WildMap; }));
  game.run(3);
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
  EXPECT_FALSE(GetActorManager().FindWildMapBuildingByTilePos(before.xpos(), before.ypos()));
  EXPECT_TRUE(GetActorManager().FindWildMapBuildingByTilePos(before.xpos() - 4, before.ypos() + 2)) << "neighbours stay";
}

// Another item than at home, or its price; and when all is over there, the city comes home by itself.
TEST(Move, TheTopBattleTakesWhatItsPageShows) {
  constexpr int kHour = 3600;
  Online game;
  ASSERT_TRUE(game.enterCity());
  practice::Role& role = game.server.world.roles.at(GetAccountData().GetPlayerUserID());
  role.Add(RES_DIAMOND, 1000);
  const int64_t diamonds = role.Amount(RES_DIAMOND);
  const int home = GetAccountData().GetLocationServerID();
  const auto moves = [&](int server) {
    return game.until([=] { return GetAccountData().GetLocationServerID() == server; }, 10);
  };
  zgame::Clock_Step(72 * kHour);  // the football is over
  game.run(5);
  Call_SwitchServerByID(practice::kTopBattleServer);
  ASSERT_TRUE(game.until([] { return Online::state() == enGameState_WildMap; }));
  game.run(3);
  WorldmapBuilding_OpenTeleportPositionPage(420, 520);
  const std::string price = UI_GetText(UI_GetPageLayerByName("UI/ui_teleport"), "Price").getString();
  EXPECT_TRUE(Game::tap("UI/ui_teleport", "Use"));
  EXPECT_TRUE(moves(practice::kTopBattleServer));
  EXPECT_EQ(std::to_string(diamonds - role.Amount(RES_DIAMOND)), price);
  zgame::Clock_Step(48 * kHour);
  EXPECT_TRUE(moves(home));
}
