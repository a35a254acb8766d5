/*
 * Pages about places and marching armies are checked against the messages that fill them. A place
 * page asks the server for its troops and opens only with the response for the tile that is still
 * wanted. A march page opens from an army that is already known and follows every later update of
 * it. Both remember what they were opened for, so later taps must not redirect their buttons.
 * Times in messages are in milliseconds, while run counts seconds. A page handle turns false once
 * its page is closed, and the tests use this to see that a page has gone.
 */
#include "Enum/March.h"
#include "ProgManager/Marches.h"
#include "SceneMap/map/MarchPage.h"
#include "SceneMap/tile/MapTarget.h"
#include "SceneMap/tile/TileInfo.h"
#include "UISystem/UI.h"
#include "host/ActorManger.h"
#include "host/ProgManager.h"
#include "protobuf/march3.pb.h"
#include "support/Map.h"

namespace {
constexpr char kPlacePage[] = "UI/wildbuilding_info", kMarchPage[] = "UI/WildMapTroopInfo";

// The first troop belongs to the player and the others to user 7. IDs count up from 40, so the
// player's troop is 40, which the recall test expects in its order.
protocol::ResTroopsList Troops(int x, int y, int count) {
  protocol::ResTroopsList troops;
  troops.mutable_pos()->set_xpos(x);
  troops.mutable_pos()->set_ypos(y);
  for (int i = 0; i < count; ++i) {
    protocol::ResTroop& troop = *troops.add_troops();
    troop.set_maptroopid(40 + i);
    troop.set_userid(i ? 7 : WorldMap::kMe);
    troop.set_name("Kora " + std::to_string(i));
  }
  return troops;
}

// The owner is set both on the tile and in its resource data, so the farm counts as occupied by
// the player.
protocol::ProTile MyFarm(int x) {
  protocol::ProTile farm = WorldMap::tile(TILE_FARM, x, 30, WorldMap::kMe);
  farm.mutable_res()->set_owner(WorldMap::kMe);
  return farm;
}
}  // namespace

TEST(TileInfo, OnlyTheTroopsOfTheTappedTileAreShown) {
  WorldMap world;
  world.show({MyFarm(23), MyFarm(24)});
  world.touch(23, 30);
  WorldmapBuilding_EventOpenResInfo();
  EXPECT_FALSE(UI_GetPageLayerByName(kPlacePage)) << "the page opens with the response";
  // The second tap comes before the response for the first tile. Without a check of the position,
  // the page would show troops of 23, 30 while 24, 30 is selected.
  world.touch(24, 30);
  world.deliver(GET_RES_TROOPS_ACK, Troops(23, 30, 2));
  EXPECT_FALSE(UI_GetPageLayerByName(kPlacePage)) << "the troops of another tile";

  WorldmapBuilding_EventOpenResInfo();
  EXPECT_EQ(world.sent<protocol::TilePos>(GET_RES_TROOPS_REQ).xpos(), 24);
  world.deliver(GET_RES_TROOPS_ACK, Troops(24, 30, 5));
  const Page page = UI_GetPageLayerByName(kPlacePage);
  ASSERT_TRUE(page);
  EXPECT_EQ(UI_GetListView(page, "Troops").getItemsCount(), 5);

  // Opening the page again must replace the five old rows, and the repeated response must not add
  // its row again. The list therefore ends with 1 row, not 6 or 2.
  WorldmapBuilding_EventOpenResInfo();
  world.deliver(GET_RES_TROOPS_ACK, Troops(24, 30, 1));
  world.deliver(GET_RES_TROOPS_ACK, Troops(24, 30, 1));
  EXPECT_EQ(UI_GetListView(UI_GetPageLayerByName(kPlacePage), "Troops").getItemsCount(), 1);
}

TEST(TileInfo, RecallsThePlayersTroopsFromTheTempleOfThePage) {
  WorldMap world;
  GetAccountData().SetPlayerAllianceID(5);
  protocol::ProTile temple = WorldMap::tile(TILE_TEMPLE, 411, 511);
  temple.mutable_common()->set_allianceid(5);
  world.show({temple, MyFarm(23)});
  // The temple lies far from the camera's tile, so it is selected directly instead of being
  // tapped.
  WildMap_SetTarget(WildMap_TargetAt({411, 511}));
  WorldmapBuilding_EventOpenTempleInfo();
  world.deliver(GET_RES_TROOPS_ACK, Troops(411, 511, 2));
  const ListView troops = UI_GetListView(UI_GetPageLayerByName(kPlacePage), "Troops");
  ASSERT_EQ(troops.getItemsCount(), 2);
  EXPECT_FALSE(UI_GetNode(troops.getItem(1), "Recall").isVisible()) << "the troops of another player";
  // The selection moves to the farm while the temple's page stays open. If the button used the
  // selection, the order would go to x 23 instead of 411.
  WildMap_SetTarget(WildMap_TargetAt({23, 30}));
  world.frames();
  ASSERT_TRUE(zgame::Screen_Tap(UI_GetNode(troops.getItem(0), "Recall")));
  const auto order = world.sent<protocol::MarchReqInfo>(MARCH_REQ);
  EXPECT_EQ(order.dstx(), 411);
  // The order names the troop by its ID, which is 40 for the first row.
  EXPECT_EQ(order.param(), 40);
  EXPECT_EQ(order.subtype(), OCCUPY_TEMPLE);
  world.frames(2);
  EXPECT_FALSE(UI_GetPageLayerByName(kPlacePage));
}

TEST(TileInfo, FortPageShowsItsGarrisonAndClosesAfterTheCapture) {
  WorldMap world;
  protocol::ProTile fort = WorldMap::tile(TILE_FORT, 23, 30, 7);
  fort.mutable_fort()->set_garrisonerpower(12345);
  fort.mutable_fort()->set_landtime(zgame::ServerTime());
  // The capture ends 3 seconds from now, and the run of 4 seconds below passes that moment.
  fort.mutable_fort()->set_endtime(zgame::ServerTime() + 3000);
  world.show({fort});
  world.touch(23, 30);
  WorldmapBuilding_EventOpenLandSitDownInfo();
  const Page page = UI_GetPageLayerByName("UI/wildlandbuilding_info");
  ASSERT_TRUE(page);
  EXPECT_EQ(UI_GetText(page, "Power").getString(), "12,345");
  EXPECT_EQ(UI_GetText(page, "Title").getString(), "LC_COMMON_Info_stronghold_name");
  world.run(4);
  EXPECT_FALSE(page);
}

TEST(MarchPage, ShowsTheArmyThatWasOpenedLast) {
  WorldMap world;
  // The player's army walks from 20, 30 to 30, 30 in 60 seconds. The scout belongs to user 77 and
  // needs 90 seconds.
  protocol::MarchNtfInfo mine = WorldMap::march(1, 30, 30, 60), scout = WorldMap::march(2, 20, 40, 90, 77);
  mine.set_name("Me");
  scout.set_name("Kora");
  scout.set_abbr("ABC");
  scout.mutable_simplemarch()->set_marchtype(MARCH_SCOUT);
  world.deliver(MARCH_NTF, mine);
  world.deliver(MARCH_NTF, scout);
  // After 12 of 60 seconds the army has covered 2 of its 10 tiles, so it is tapped at x 22.
  world.run(12);
  world.touch(22, 30);
  const Page page = UI_GetPageLayerByName(kMarchPage);
  ASSERT_TRUE(page);
  EXPECT_EQ(UI_GetText(page, "Title").getString(), "Me");
  EXPECT_EQ(UI_GetText(page, "Position").getString(), "(X:30 Y:30)");
  EXPECT_TRUE(UI_GetNode(page, "Recall").isVisible());
  // 18 seconds have now passed, which makes 3 tiles, and the camera has followed to x 23.
  world.run(6);
  EXPECT_EQ(world.map().GetCurCenterTilePos(), (zgame::Tile{23, 30})) << "the camera follows the army";

  // Army 102 comes from march 2. The open page is reused, so its handle stays valid while its
  // content changes.
  GameLevel_OpenMapArmyDetail(102);
  EXPECT_EQ(UI_GetText(page, "Title").getString(), "(ABC)Kora");
  EXPECT_EQ(UI_GetText(page, "Kind").getString(), "LC_MAP_Map_act_scout");
  EXPECT_FALSE(UI_GetNode(page, "Recall").isVisible());
  // Of the scout's 90 seconds 18 have passed, which leaves 72. The tolerance covers the extra
  // frames.
  EXPECT_NEAR(UI_GetTextBMFont(page, "TimeLeft").getRemainTime(), 72, 0.5);

  // The scout has turned back and arrives sooner.
  scout.mutable_simplemarch()->set_marchtype(MARCH_SCOUT_BACK);
  scout.mutable_simplemarch()->set_progend(zgame::ServerTime() + 5000);
  // The update has the same march ID, so the open page takes over the new kind and the earlier
  // end. It closes when the army arrives after 5 seconds.
  world.deliver(MARCH_NTF, scout);
  EXPECT_EQ(UI_GetText(page, "Kind").getString(), "LC_COMMON_Returning");
  world.run(5.2);
  EXPECT_FALSE(page);
  const zgame::Tile rests = world.map().GetCurCenterTilePos();
  // Army 101 is still on its way, so opening its page makes the camera follow it again. Back must
  // end this, or the camera would leave the tile it is set to below.
  GameLevel_OpenMapArmyDetail(101);
  ASSERT_TRUE(world.tap(kMarchPage, "Back"));
  world.map().SetToCamera(rests.x, rests.y, false);
  world.run(2);
  EXPECT_EQ(world.map().GetCurCenterTilePos(), rests) << "the camera follows no army";
}

// An army stops in front of its target before the battle. If it is recalled then, it moves again.
TEST(MarchPage, KeepsShowingAnArmyRecalledJustBeforeItsBattle) {
  WorldMap world;
  world.show({WorldMap::tile(TILE_CITY, 30, 30, 77)});
  protocol::MarchNtfInfo march = WorldMap::march(1, 30, 30, 60);
  march.mutable_simplemarch()->set_marchtype(MARCH_OCCUPY);
  world.deliver(MARCH_NTF, march);
  world.run(6);
  GameLevel_OpenMapArmyDetail(101);
  const Page page = UI_GetPageLayerByName(kMarchPage);
  ASSERT_TRUE(UI_GetNode(page, "Recall").isVisible());
  // 6 of the 60 seconds have passed. A wait of 53 ends at 59, so the army must stop before its
  // march is over.
  ASSERT_TRUE(world.until([] { return !GetActorManager().FindArmyByUniID(101).IsCurrentActionAt(enActionState_Move); }, 53));
  march.mutable_simplemarch()->set_marchtype(MARCH_OCCUPY_BACK);
  // The way back leads from x 26 to x 20 in 6 seconds. After 3 seconds the army is still walking,
  // so the page has no reason to close.
  march.mutable_simplemarch()->mutable_srcpos()->set_xpos(26);
  march.mutable_simplemarch()->set_progstart(zgame::ServerTime());
  march.mutable_simplemarch()->set_progend(zgame::ServerTime() + 6000);
  march.set_dstx(20);
  world.deliver(MARCH_NTF, march);
  world.run(3);
  ASSERT_TRUE(page);
  EXPECT_EQ(UI_GetText(page, "Kind").getString(), "LC_COMMON_Returning");
  EXPECT_FALSE(UI_GetNode(page, "Recall").isVisible());
}

TEST(MarchPage, CancelingARallyNeedsConfirmation) {
  WorldMap world;
  protocol::MarchNtfInfo rally = WorldMap::march(1, 30, 30, 60);
  rally.mutable_simplemarch()->set_marchtype(MARCH_RALLY);
  world.deliver(MARCH_NTF, rally);
  world.frames();
  GameLevel_OpenMapArmyDetail(101);
  world.frames();
  // The button only opens a question here. The request must not leave before the player confirms
  // it.
  ASSERT_TRUE(world.tap(kMarchPage, "Recall"));
  EXPECT_FALSE(world.wasSent(RALLY_CANCEL_REQ));
  world.frames(30);
  ASSERT_TRUE(world.tap("UI/ui_messageBox", "Right"));
  EXPECT_TRUE(world.wasSent(RALLY_CANCEL_REQ));
}
