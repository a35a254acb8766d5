/*
 * Commands of the tile menu are tested here up to the march request or the page for choosing
 * troops. A command gets its target as an argument, together with a context that may hold a reason
 * for refusal, so it doesn't depend on the current selection. Marches start from the player's city
 * at 20, 30.
 */
#include "Enum/March.h"
#include "Enum/AccountKey.h"
#include "SceneMap/tile/MarchCommands.h"
#include "UISystem/UI.h"
#include "outside/SendPage.h"
#include "protobuf/march3.pb.h"
#include "support/Map.h"

namespace {
constexpr char kTroops[] = "UI/Soldier_SendNew";

// The position is read back from the packed value in the tile, so the target is the one that was
// shown.
MapTarget Show(WorldMap& world, protocol::ProTile tile) {
  world.show({tile});
  return WildMap_TargetAt(zgame::UnpackTile(tile.common().misc()));
}
// Closes the page after looking, so a page left by one command can't be taken for the result of
// the next.
bool OpensTroops() {
  const bool open = UI_HasPageLayer(kTroops);
  UI_ClosePageLayerByName(kTroops);
  return open;
}
}  // namespace

TEST(MarchCommands, GoToTheTileOfTheirMenuDespiteLaterTaps) {
  WorldMap world;
  const MapTarget city = Show(world, WorldMap::tile(TILE_CITY, 24, 33, 7));
  // The selection moves away after the target was taken. The scouts must still go to 24, 33.
  WildMap_SetTarget(WildMap_TargetAt({40, 40}));
  WorldmapBuilding_EventScouts(city, {});
  const auto march = world.sent<protocol::MarchReqInfo>(MARCH_REQ);
  EXPECT_EQ(std::tuple(march.srcx(), march.srcy(), march.dstx(), march.dsty()), std::tuple(20, 30, 24, 33));
  EXPECT_EQ(march.marchtype(), MARCH_SCOUT);
  EXPECT_EQ(march.sendtype(), SEND_TYPE_NORMAL_SCOUT + kSendTypes);
  EXPECT_TRUE(march.needcheckshield());
}

TEST(MarchCommands, AreRefusedInOtherKingdomsAndWithoutAFreeHero) {
  WorldMap world;
  const MapTarget city = Show(world, WorldMap::tile(TILE_CITY, 24, 33, 7)),
                  field = Show(world, WorldMap::tile(TILE_FARM, 25, 33));
  const struct {
    TileCommand command;
    MapTarget target;
  } commands[] = {{WorldmapBuilding_EventAttack, city},
                  {WorldmapBuilding_EventGarrison, city},
                  {WorldmapBuilding_EventCollection, WildMap_TargetAt({25, 33})},
                  {WorldmapBuilding_EventGoOccupy, WildMap_TargetAt({26, 33})}};
  // Each command runs three times: with a refusal, with another kingdom in view, and with neither.
  // The last run proves that the first two failed for these reasons and not because of the target.
  for (const auto& [command, target] : commands) {
    command(target, {.refusal = kNoMarch});
    EXPECT_FALSE(OpensTroops());
    GetAccountData().SetCurrentViewServerID(12);
    command(target, {});
    EXPECT_FALSE(OpensTroops());
    GetAccountData().SetCurrentViewServerID(WorldMap::kServer);
    command(target, {});
    EXPECT_TRUE(OpensTroops());
  }
}

TEST(MarchCommands, RallyTimeIsReducedByThePlayersBonus) {
  WorldMap world;
  // The bonus of 400 is greater than the first time on offer, so the difference would be negative
  // and is held at 0.
  GetAccountData().SetInt64Param(Account::RallyTime, 400);
  const MapTarget city = Show(world, WorldMap::tile(TILE_CITY, 24, 33, 7));
  WorldmapBuilding_EventMassAttack(city, {});
  world.frames();
  ASSERT_TRUE(world.tap("UI/rally_choosetime", "Time1"));
  EXPECT_EQ(Soldier_SendNew_GetRallyAttackPrepareTime(), 0) << "never below 0";
  EXPECT_EQ(Soldier_SendNew_GetRallyTargetType(), RALLY_TYPE_CITY);
}

TEST(MarchCommands, RecallAllSendsEveryArmyBackFromATemple) {
  WorldMap world;
  protocol::ProTile temple = WorldMap::tile(TILE_TEMPLE, 411, 511);
  // Group 0 stands for no army and is skipped. Groups 5 and 6 give two requests, and the last one
  // carries 6.
  for (const int group : {5, 0, 6}) temple.mutable_temple()->add_mygrouplist(group);
  WorldmapBuilding_EventLeaveAll(Show(world, temple), {});
  EXPECT_EQ(world.count(MARCH_REQ), 2);
  EXPECT_EQ(world.sent<protocol::MarchReqInfo>(MARCH_REQ).param(), 6);
}
