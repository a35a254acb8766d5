/*
 * The map is driven here by views, single tile changes and marches from the server, and by taps
 * and camera moves of the player. A view describes the whole visible area: objects that it no
 * longer contains disappear, and those that stay keep their identity. Marches are stored apart
 * from the army actors, which can therefore be rebuilt from them. Handles to objects turn false
 * when the object is removed, and the tests rely on this to tell a kept object from a new one.
 */
#include "support/Map.h"
#include "Enum/GameState.h"
#include "ProgManager/Marches.h"
#include "SceneMap/tile/MapTarget.h"
#include "SceneMap/tile/TileMenu.h"
#include "SceneMap/tile/TileQuestion.h"
#include "UISystem/UI.h"
#include "core/City.h"
#include "core/Waiting.h"
#include "host/ZGUtils.h"
#include "outside/MainMenuBar.h"

using zgame::Tile;

TEST(WorldMap, TapSelectsAnObjectUntilTheNextTap) {
  WorldMap world;
  world.show({WorldMap::tile(TILE_CITY, 21, 30, 7), WorldMap::tile(TILE_LAND, 22, 30), WorldMap::tile(TILE_FARM, 23, 30)});
  world.touch(21, 30);
  const MapTarget city = WildMap_GetTarget();
  EXPECT_EQ(city.object.GetOwnderUserId(), 7);
  EXPECT_EQ(city.tile, (Tile{21, 30}));

  // The city is replaced by that of another player. The target must not refer to the new city.
  world.change(WorldMap::tile(TILE_CITY, 21, 30, 8));
  // The stored target holds the old city, whose handle has become false. The click still doesn't
  // count as empty, because the tap did hit an object.
  EXPECT_FALSE(city.object);
  EXPECT_FALSE(WildMap_GetCurrSelectedMapActor());
  EXPECT_FALSE(WildMap_IsClickEmpty());

  // A farm stays the same object when its owner changes.
  world.touch(23, 30);
  world.change(WorldMap::tile(TILE_FARM, 23, 30, 8));
  EXPECT_EQ(WildMap_GetCurrSelectedMapActor().GetOwnderUserId(), 8);

  world.touch(22, 30);
  EXPECT_EQ(WildMap_GetTarget().kind, enActorType_WildLandBuilding);
  // No object stands on this tile, so the target has only its ground to report.
  zgame::CZGUtils::SetGround(24, 30, enGround_Forest);
  world.touch(24, 30);
  EXPECT_TRUE(WildMap_IsClickEmpty());
  EXPECT_FALSE(WildMap_GetCurrSelectedMapActor());
  EXPECT_EQ(WildMap_GetTarget().ground, enGround_Forest);
}

TEST(WorldMap, TileDetailsCloseTheSpinnerOfAnExternalPage) {
  WorldMap world;
  // A city and a farm are both tried, since the spinner has to close whatever the kind of tile.
  for (const int kind : {TILE_CITY, TILE_FARM}) {
    // The spinner is started by hand, as a page outside the map would do, so the response must
    // close it without knowing who opened it.
    WaitingConnnect_Start();
    WorldMapMsg_ReqTileDetailInfo(21, 30);
    protocol::TileDetailInfo details;
    details.mutable_pos()->set_xpos(21);
    details.mutable_pos()->set_ypos(30);
    details.set_tiletype(kind);
    world.deliver(TILE_INFO_ACK, details);
    EXPECT_FALSE(UI_HasPageLayer("UI/Waiting_connect")) << kind;
  }
}

TEST(WorldMap, ShowsOnlyTheLatestViewOfItsKingdom) {
  WorldMap world;
  world.show({WorldMap::tile(TILE_CITY, 21, 30, 7), WorldMap::tile(TILE_REBEL, 22, 30)});
  const zgame::CWildMapBuilding stays = WildMap_GetMapActorByPos(21, 30);
  // The new view repeats the city but lacks the rebel. The city must be kept as it is, and the
  // rebel must go.
  world.show({WorldMap::tile(TILE_CITY, 21, 30, 7)});
  EXPECT_EQ(WildMap_GetMapActorByPos(21, 30), stays) << "the same object, not a new one";
  EXPECT_FALSE(WildMap_GetMapActorByPos(22, 30));

  // A tile of type 0 means that nothing stands there any more. The first change is for server 12,
  // so the city at the same coordinates here must survive it.
  world.change(WorldMap::tile(0, 21, 30), 12);
  EXPECT_TRUE(stays) << "the tile of another server has changed";
  world.change(WorldMap::tile(0, 21, 30));
  world.frames();
  EXPECT_FALSE(stays);

  GetAccountData().SetCurrentViewServerID(12);
  world.show({WorldMap::tile(TILE_CITY, 21, 30, 7)});
  EXPECT_FALSE(WildMap_GetMapActorByPos(21, 30)) << "a late response for a kingdom that is no longer in view";
}

TEST(WorldMap, ArmiesWalkAndCanBeTapped) {
  WorldMap world;
  world.deliver(MARCH_NTF, WorldMap::march(1, 30, 30));
  // The army starts at x 20 and covers one tile per second, so after 4 seconds it is at x 24.
  world.run(4);
  const zgame::CArmy army = GetActorManager().FindArmyByUniID(101);
  EXPECT_EQ(zgame::GetTilePosFromMapPos(army.GetPosition()), (Tile{24, 30}));
  world.touch(24, 30);
  EXPECT_TRUE(UI_GetPageLayerByName("UI/WildMapTroopInfo"));

  // After a speed-up, the same march arrives sooner.
  protocol::MarchNtfInfo faster = WorldMap::march(1, 30, 30, 1);
  // The same march ID updates army 101. At its old pace the army would need 10 seconds and still
  // be walking after 7.5, so its absence shows that the new end was used.
  world.deliver(MARCH_NTF, faster);
  world.run(3.5);
  EXPECT_FALSE(army);
}

TEST(WorldMap, ArmiesReappearWithTheFirstViewAfterClearing) {
  WorldMap world;
  world.deliver(MARCH_NTF, WorldMap::march(1, 30, 30));
  // Clearing removes the actors but not the stored marches. Even an empty view is enough to create
  // the army again.
  GetActorManager().ClearWildMapActors();
  ASSERT_FALSE(GetActorManager().FindArmyByUniID(101));
  world.show({});
  EXPECT_TRUE(GetActorManager().FindArmyByUniID(101));
}

TEST(WorldMap, OtherPlayersArmyAppearsWhenItsMarchStarts) {
  WorldMap world;
  protocol::MarchNtfInfo march = WorldMap::march(1, 30, 30, 20, 77);
  // The start lies 5 seconds ahead. Until then another player's march has no actor.
  march.mutable_simplemarch()->set_progstart(zgame::ServerTime() + 5000);
  world.deliver(MARCH_NTF, march);
  EXPECT_FALSE(GetActorManager().FindArmyByUniID(101));
  world.run(6);
  EXPECT_TRUE(GetActorManager().FindArmyByUniID(101));
}

TEST(WorldMap, RequestsTheViewWhenTheCameraStops) {
  WorldMap world;
  world.frames(3);
  // The first frames may already have requested a view. Forgetting it makes the count below cover
  // this camera move alone.
  world.forgetSent();
  // The last argument lets the camera glide. No request may leave during the glide, and exactly
  // one follows at its end, for the tile where it stopped.
  world.map().SetToCamera(25, 30, true);
  world.frames(2);
  EXPECT_FALSE(world.wasSent(GRID_VIEW_REQ));
  world.run(1);
  EXPECT_EQ(world.count(GRID_VIEW_REQ), 1);
  EXPECT_EQ(world.sent<protocol::GridViewReq>(GRID_VIEW_REQ).pos().xpos(), 25);
}

TEST(WorldMap, MenuBarShowsCoordinatesAndDistanceToTheCity) {
  WorldMap world;
  SetHome({20, 30});
  MainMenuBar_OpenMainMenuBarForState(enGameState_WildMap);
  const Page bar = UI_GetPageLayerByName("UI/ui_mainmenubar");
  // The city is 30 tiles away in x and 40 in y, and the root of 900 + 1600 is the 50 shown.
  world.map().SetToCamera(50, 70, false);
  world.frames();
  EXPECT_EQ(UI_GetTextBMFont(bar, "Coordinates").getString(), "#:11 X: 50  Y: 70");
  EXPECT_EQ(UI_GetTextBMFont(bar, "Distance").getString(), "50");
  EXPECT_TRUE(UI_Find(bar, "Distance").isVisible());
  world.map().SetToCamera(21, 30, false);
  world.frames();
  EXPECT_FALSE(UI_Find(bar, "Distance").isVisible()) << "the city is on the screen";
}
