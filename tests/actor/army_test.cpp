/*
 * Tests what an army on the world map derives from its data and surroundings: the time of a march,
 * the number of figures that stand for its troops, and the ship that carries it over water. The
 * armies come from a delivered march message, as in the game, and are then looked up in the actor
 * manager. Ground and tiles are set by the tests, since they change the results.
 */
#include "actor/Army.h"

#include "Enum/March.h"
#include "host/ActorManger.h"
#include "host/ZGUtils.h"
#include "host/calls.h"
#include "support/Map.h"

namespace {
zgame::CArmy Sent(WorldMap& world) {
  world.deliver(MARCH_NTF, WorldMap::march(1, 30, 30));
  return GetActorManager().FindArmyByUniID(101);
}
}  // namespace

TEST(Army, MarchTimeDependsOnSpeedAndTarget) {
  WorldMap world;
  const zgame::CArmy army = Sent(world);
  EXPECT_EQ(Army_CalculateMarchTime(army, 20, 30, 20, 30), 0);
  EXPECT_EQ(Army_CalculateMarchTime(army, 20, 30, 21, 30), 500);
  // Lies under the start of the march. The single step that took 500 now takes RUIN_DELAY_PARAM
  // times as long.
  zgame::CZGUtils::SetGround(20, 30, enPlusMapGIDTempleTile);
  EXPECT_EQ(Army_CalculateMarchTime(army, 20, 30, 21, 30), 500 * RUIN_DELAY_PARAM);
  GetAccountData().SetMarchSpeed(100);
  GetAccountData().SetRebelMarchSpeed(-100);
  // Three steps of 500 would take 1500 without the bonus.
  EXPECT_EQ(Army_CalculateMarchTime(army, 21, 30, 24, 30), 1250) << "the speed bonus has no effect";
  // The target is now a rebel tile, so the speed of -100 from above applies. The same way takes 20
  // times as long.
  world.show({WorldMap::tile(TILE_REBEL, 24, 30)});
  EXPECT_EQ(Army_CalculateMarchTime(army, 21, 30, 24, 30), 25'000) << "the speed against monsters has no effect";
  EXPECT_EQ(Army_CalculateMarchTime({}, 20, 30, 21, 30), -1);
}

TEST(Army, MoreTroopsShowAsMoreFigures) {
  WorldMap world;
  const zgame::CArmy army = Sent(world);
  struct Case {
    int kind;
    int64_t troops;
    int teams, figures;
  };
  // 19 and 20 soldiers are on both sides of a limit, as are 99,999 and 100,000. The number of
  // teams depends on the kind: infantry has one team with 19 soldiers as well as with 100,000.
  for (const auto& [kind, troops, teams, figures] :
       {Case{enArmService_Infantry, 19, 1, 1}, Case{enArmService_Infantry, 20, 1, 2},
        Case{enArmService_Infantry, 100'000, 1, 12}, Case{enArmService_Archer, 99'999, 3, 11},
        Case{enArmService_Cavalry, 1000, 2, 6}, Case{enArmService_Catapult, 500, 1, 2}}) {
    FightFunction_ComputeTeamDisplayNum(army, troops, kind);
    EXPECT_EQ(army.GetTeamDisplayNum(), teams) << troops;
    EXPECT_EQ(army.GetFigureDisplayNum(), figures) << troops;
  }
  FightFunction_ComputeTeamDisplayNum(army, 3000, enArmService_Infantry, 5);
  EXPECT_EQ(army.GetFigureDisplayNum(), 5);
}

TEST(Army, ShowsAShipOnWater) {
  WorldMap world;
  // Land up to x = 24 and water from 25 on, so the army has to cross the shore on its way to x =
  // 30.
  for (int x = 20; x <= 30; ++x) zgame::CZGUtils::SetGround(x, 30, x < 25 ? enGround_Plain : enGround_Water);
  protocol::MarchNtfInfo march = WorldMap::march(1, 30, 30);
  march.mutable_simplemarch()->set_marchtype(MARCH_SCOUT);
  march.add_troops()->set_warriorresid(1);
  world.deliver(MARCH_NTF, march);
  zgame::CArmy army = GetActorManager().FindArmyByUniID(101);
  army.CreateWoundedTeam(enTeamFlag_Self);
  const zgame::Node ship = army.GetSpecialTeam().GetNode().getChildren().at(0);
  EXPECT_EQ(zgame::Sprite(ship).getTexture(), "ShipAnimation.bsprite");
  // The ship exists from the beginning and is only hidden or shown. After 2 s the army is still on
  // land, after 7 s on the water.
  world.run(2);
  EXPECT_FALSE(ship.isVisible());
  world.run(5);
  EXPECT_TRUE(ship.isVisible());
}
