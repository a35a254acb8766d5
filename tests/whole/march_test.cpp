#include "Enum/GameState.h"
#include "Enum/Item.h"
#include "Enum/March.h"
#include "Enum/Tile.h"
#include "core/AccountData.h"
#include "core/Host.h"
#include "host/AccountData.h"
#include "host/ActorManger.h"
#include "outside/MainMenuBarPage.h"
#include "outside/SendPage.h"
#include "outside/Soldier.h"
#include "support/Online.h"

namespace {
struct Traveller : Online {
  Traveller() {
    enterCity();
    tap("UI/ui_mainmenubar", MenuBar::kSwitch);
    until([] { return state() == enGameState_WildMap; });
    run(3);
  }
  int x(int offset) { return GetAccountData().GetPlayerTilePosX() + offset; }
  int y(int offset) { return GetAccountData().GetPlayerTilePosY() + offset; }
  zgame::CWildMapBuilding at(int dx, int dy) { return GetActorManager().FindWildMapBuildingByTilePos(x(dx), y(dy)); }

  bool send(int dx, int dy) {
    Soldier_Send_OpenSendPage({.srcX = x(0), .srcY = y(0), .dstX = x(dx), .dstY = y(dy), .marchType = MARCH_OCCUPY});
    run(1);
    return tap("UI/Soldier_SendNew", "QuickTroops") && tap("UI/Soldier_SendNew", "Send");
  }
  int64_t soldiers() {
    int64_t total = 0;
    const zgame::CTroopInfo& troops = GetAccountData().GetTroopInfo();
    for (int i = 0; i < troops.GetCityTroopsDataLen(); ++i)
      total += troops.GetCityTroopByIndex(i).GetSubParam().GetInt64("ArmyCount");
    return total;
  }
};
}  // namespace

TEST(March, GatherersBringHomeWhatTheyFound) {
  Traveller game;
  const int64_t food = AccountData_GetResNumByType(RES_FOOD), soldiers = game.soldiers();
  ASSERT_EQ(game.at(2, 1).GetType(), enActorType_WildResBuilding);
  ASSERT_TRUE(game.send(2, 1));
  EXPECT_TRUE(game.until([&] { return game.at(2, 1).GetOwnderUserId() == GetAccountData().GetPlayerUserID(); }, 20));
  EXPECT_LT(game.soldiers(), soldiers);
  EXPECT_TRUE(game.until([&] { return game.soldiers() == soldiers; }, 60));
  game.run(1);
  EXPECT_GT(AccountData_GetResNumByType(RES_FOOD), food);
}

TEST(March, WhoIsCalledBackTurnsRoundWhereHeIs) {
  Traveller game;
  const int64_t soldiers = game.soldiers();
  ASSERT_TRUE(game.send(4, -3));
  game.run(4);
  Soldier_Send_OccupyBack(game.x(4), game.y(-3), 0, 0);
  game.run(1);
  EXPECT_LT(game.soldiers(), soldiers);
  EXPECT_TRUE(game.until([&] { return game.soldiers() == soldiers; }, 8));
}
