#include "Enum/Cmd.h"
#include "Enum/GameState.h"
#include "Enum/Item.h"
#include "Enum/March.h"
#include "Enum/Tile.h"
#include "core/AccountData.h"
#include "core/Host.h"
#include "core/Packet.h"
#include "host/AccountData.h"
#include "host/ActorManger.h"
#include "outside/MainMenuBarPage.h"
#include "outside/SendPage.h"
#include "outside/Soldier.h"
#include "protobuf/march3.pb.h"
#include "support/Online.h"

namespace {
struct Traveller : Online {
  Traveller() {
    enterCity();
    switchTo(enGameState_WildMap);
  }
  void switchTo(int scene) {
    tap("UI/ui_mainmenubar", MenuBar::kSwitch);
    until([=] { return state() == scene; });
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
  practice::Role& role() { return server.world.roles.begin()->second; }
  int64_t wounded() {
    int64_t total = 0;
    for (const protocol::ProArmyInfo& troop : role().hospital.pendinglist()) total += troop.armycount();
    return total;
  }

  static zgame::CArmy army(int id = 1) { return GetActorManager().FindArmyByUniID(id); }
  static bool fights() {
    return army().IsCurrentActionAt(enActionState_Attack) || army().IsCurrentActionAt(enActionState_Siege);
  }
  static bool comesHome() { return army().GetMission() == enMissionType_FightGoBack; }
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

TEST(Fight, IsSeenWonAndLostAndCostsSoldiers) {
  struct Case {
    const char* target;
    int dx, dy;
    bool won, stays, empties;
  };
  for (const Case& c : {Case{"a city", 3, 5, true, false, false}, Case{"wolves", 2, 3, true, false, true},
                        Case{"a camp", 4, 2, true, false, true}, Case{"held fields", -1, -3, true, true, true},
                        Case{"Xerxes", -5, 3, false, false, false}}) {
    SCOPED_TRACE(c.target);
    Traveller game;
    const int64_t soldiers = game.soldiers(), hurt = game.wounded();
    const int type = game.at(c.dx, c.dy).GetType();
    ASSERT_TRUE(game.send(c.dx, c.dy));
    ASSERT_TRUE(game.until(game.fights, 30));
    EXPECT_EQ(GetActorManager().GetTileInFightingData(game.x(c.dx), game.y(c.dy)), 1);
    game.run(7);
    EXPECT_EQ(GetActorManager().GetTileInFightingData(game.x(c.dx), game.y(c.dy)), -1);
    ASSERT_EQ(game.role().fights.size(), 1u);
    const practice::MapFight& fight = game.role().fights.front();
    EXPECT_EQ(fight.won(), c.won);
    const protocol::FightStatic& losses = fight.report.attacker().stat();
    EXPECT_GT(losses.trooplostcnt(), 0);

    if (c.stays) EXPECT_EQ(game.at(c.dx, c.dy).GetOwnderUserId(), GetAccountData().GetPlayerUserID());
    ASSERT_TRUE(game.until(game.comesHome, 40));
    EXPECT_EQ(game.at(c.dx, c.dy).GetType(), c.empties ? 0 : type);
    EXPECT_TRUE(game.until([&] { return !game.army(); }, 60));
    game.run(1);
    EXPECT_TRUE(game.server.world.maps.marches.empty()) << "it is home before its soldiers";
    EXPECT_EQ(game.soldiers(), soldiers - losses.trooplostcnt() - losses.trooprepaircnt());
    EXPECT_EQ(game.wounded(), hurt + losses.trooprepaircnt());
  }
}

TEST(Fight, GoesOnBeforeWhoeverComesBackToIt) {
  struct Case {
    const char* what;
    double after;  // the march began
    bool inCity;
  };
  for (const Case& c : {Case{"cut off before it", 8, false}, Case{"cut off during it", 15, false}, Case{"looks into his city", 8, true}}) {
    SCOPED_TRACE(c.what);
    Traveller game;
    ASSERT_TRUE(game.send(3, 5));
    game.run(c.after);
    if (c.inCity) {
      game.switchTo(enGameState_MainCity);
      game.switchTo(enGameState_WildMap);
    } else {
      game.server.CutConnections();
      ASSERT_TRUE(game.until([] { return UI_HasPageLayer("UI/ui_messageBoxHyperlink"); }));
      EXPECT_TRUE(game.tap("UI/ui_messageBoxHyperlink", "Right"));
    }
    EXPECT_TRUE(game.until(game.fights, 5));
    EXPECT_TRUE(game.until(game.comesHome, 12));
    EXPECT_TRUE(game.until([&] { return !game.army(); }, 30));
  }
}

TEST(Fight, WhoComesSecondWaitsItsTurnAndFindsNothingLeft) {
  Traveller game;
  protocol::MarchReqInfo march;
  march.set_marchtype(MARCH_OCCUPY);
  march.set_dstx(game.x(2));
  march.set_dsty(game.y(3));
  march.add_troops()->set_armytype(1);
  march.mutable_troops(0)->set_armycount(60);
  Packet_Full(MARCH_REQ, march);
  game.run(1);
  Packet_Full(MARCH_REQ, march);
  ASSERT_TRUE(game.until(game.comesHome, 30));
  EXPECT_TRUE(game.army(2)) << "it leaves the map while it waits";
  EXPECT_TRUE(game.until([&] { return !game.army(2); }, 30));
  EXPECT_EQ(game.role().fights.size(), 1u);
  EXPECT_EQ(game.at(2, 3).GetType(), 0);
}

TEST(Fight, ABossLosesAPartOfItsLifeAndCanBeFoughtAgain) {
  Traveller game;
  const int server = game.role().user.locationserverid();
  protocol::ProTile boss = practice::TileAt(game.server.world, server, {game.x(2), game.y(3)});
  boss.mutable_rebel()->set_curhp(64);
  boss.mutable_rebel()->set_maxhp(100);
  game.server.world.maps.changed[{server, {game.x(2), game.y(3)}}] = boss;
  game.switchTo(enGameState_MainCity);
  game.switchTo(enGameState_WildMap);
  for (const int life : {44, 24}) {
    ASSERT_TRUE(game.send(2, 3));
    game.run(1);
    ASSERT_TRUE(game.until([&] { return game.server.world.maps.marches.empty(); }, 40));
    EXPECT_EQ(game.at(2, 3).GetTile()->rebel().curhp(), life);
    EXPECT_FALSE(game.at(2, 3).IsArmyAllDie());
    game.run(1);
  }
}
