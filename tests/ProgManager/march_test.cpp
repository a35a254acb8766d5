/*
 * Delivers march messages and checks the records kept for them, when an army appears on the map
 * and when it leaves. March builds a valid message that a test then alters, and Own looks up the
 * record of one of the player's marches. Time is part of the result: showing an army depends on
 * the start of its march and on whether its previous march is over.
 */
#include "ProgManager/Marches.h"

#include "Enum/Cmd.h"
#include "Enum/March.h"
#include "Enum/Progress.h"
#include "Enum/Tile.h"
#include "host/Clock.h"
#include "host/ProgManager.h"
#include "host/calls.h"
#include "protobuf/map2.pb.h"
#include "protobuf/march.pb.h"
#include "support/City.h"

using zgame::CFightUserData;

namespace {
constexpr int64_t kMe = 1001, kOther = 1002;

// Sets the player's id, which separates own marches from those of others, and creates the wild map
// on which armies and monsters are looked up.
struct World : City {
  World() {
    GetAccountData().SetInt64Param(Account::ID, kMe);
    GetGameLogicManager().CreateLevelMap(zgame::GameMapLevelType_Wild);
  }
};

// By default the march belongs to the player, starts now and lasts 10 seconds. Marches built with
// the default army id share army 50, which matters when one follows another.
protocol::MarchNtfInfo March(int id, int64_t user = kMe, int armyID = 50) {
  protocol::MarchNtfInfo march;
  march.mutable_simplemarch()->set_marchid(id);
  march.mutable_simplemarch()->set_userid(user);
  march.mutable_simplemarch()->set_marchtype(MARCH_OCCUPY);
  march.mutable_simplemarch()->set_progstart(zgame::ServerTime());
  march.mutable_simplemarch()->set_progend(zgame::ServerTime() + 10'000);
  march.set_mapgroupid(armyID);
  march.set_dstx(20);
  march.set_dsty(30);
  protocol::ProFightTroop& troop = *march.add_troops();
  troop.set_warriorresid(2);
  troop.set_totalcount(300);
  return march;
}
// Converts to false if there is no such record, so it can also be used to test that a march isn't
// the player's own.
CFightUserData Own(int id) { return CFightUserData(GetProgManager().GetProgData(enProgType_March, id)); }
}  // namespace

TEST(Marches, SecondMessageUpdatesTheRecord) {
  World world;
  protocol::MarchNtfInfo march = March(1);
  march.add_herolist()->set_heroid(8);
  world.deliver(MARCH_NTF, march);
  // The second message has the same march id, so it must overwrite the record. The hero list stays
  // at one entry because it is replaced and not extended.
  march.set_dstx(21);
  march.mutable_herolist(0)->set_heroid(9);
  world.deliver(MARCH_NTF, march);

  EXPECT_EQ(GetProgManager().GetProgDataCount(enProgType_March), 1);
  EXPECT_EQ(Own(1).GetSubParam().GetInt("EndTilePosX"), 21);
  EXPECT_EQ(Own(1).GetSubParam().GetInt64("MarchTotalCount"), 300);
  EXPECT_EQ(Own(1).GetSubParam().GetInt("HeroID"), 9);
  EXPECT_EQ(Own(1).GetSubParam().GetInt("TitanID"), -1);
  EXPECT_EQ(Own(1).GetHeroList().size(), 1u);
}

TEST(Marches, MapKeepsTheMonsterThatThePlayerAttacks) {
  World world;
  protocol::ProTile tile;
  tile.set_tiletype(TILE_REBEL);
  // The monster stands on 20, 30, the destination of the marches below. A march of another player
  // there must not keep it, but the player's own must.
  tile.mutable_common()->set_misc(zgame::PackTile({20, 30}));
  GetActorManager().ChangeTile(tile);
  const auto monster = GetActorManager().FindWildMapBuildingByTilePos(20, 30);
  world.deliver(MARCH_NTF, March(1, kOther));
  EXPECT_TRUE(GetProgManager().GetOtherMarchProgObj(1));
  EXPECT_FALSE(Own(1));
  EXPECT_FALSE(monster.IsWillNotRemove());
  world.deliver(MARCH_NTF, March(2));
  EXPECT_TRUE(monster.IsWillNotRemove());
}

TEST(Marches, ShipCountsAsOneTroop) {
  World world;
  protocol::MarchNtfInfo march = March(1);
  // The message still contains 300 troops of kind 2. For this subtype the record has to show one
  // unit of kind 4 instead.
  march.set_subtype(SEA_PVP_MOVE);
  world.deliver(MARCH_NTF, march);
  EXPECT_EQ(Own(1).GetSubParam().GetInt64("MarchTotalCount"), 1);
  EXPECT_EQ(Own(1).GetProArmyList()[0].GetInt("WarriorResID"), 4);
}

TEST(Marches, MarchIsShownWhenItStarts) {
  World world;
  protocol::MarchNtfInfo march = March(1);
  // The start lies 501 ms ahead, just beyond the limit. One more millisecond leaves 500, and then
  // the next update shows the army.
  march.mutable_simplemarch()->set_progstart(zgame::ServerTime() + 501);
  world.deliver(MARCH_NTF, march);
  EXPECT_FALSE(CheckProgCanShow(Own(1)));
  EXPECT_FALSE(GetActorManager().FindArmyByUniID(50));
  zgame::Clock_Step(0.001);
  ProgManager_UpdateCheckMarchProg();
  EXPECT_TRUE(GetActorManager().FindArmyByUniID(50));

  march = March(2);
  march.set_subtype(ATK_MARCH_SUBTYPE_SLAVE);
  world.deliver(MARCH_NTF, march);
  EXPECT_FALSE(CheckProgCanShow(Own(2)));
}

TEST(Marches, ArmyFinishesItsMarchBeforeTheNext) {
  World world;
  world.deliver(MARCH_NTF, March(1));
  protocol::MarchNtfInfo next = March(2);
  next.mutable_simplemarch()->set_progend(zgame::ServerTime() + 20'000);
  world.deliver(MARCH_NTF, next);
  EXPECT_FALSE(CheckProgCanShow(Own(2)));
  // The first march ends after 10 seconds, which frees army 50 for the second. That one ends after
  // 20, so the later check at 22.6 seconds comes more than 2 seconds after its end.
  world.run(10.1);
  EXPECT_TRUE(CheckProgCanShow(Own(2)));
  world.run(12.5);
  EXPECT_FALSE(GetActorManager().FindArmyByUniID(50)) << "still on the map 2 s after the march ended";
  EXPECT_EQ(GetProgManager().GetProgDataCount(enProgType_March), 0);
}
