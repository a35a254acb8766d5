/*
 * Moves of a city are followed here from the player's choice to the server's news. A choice in the
 * tile menu may first need a confirmation or the server's permission, then the teleport page
 * opens, and its Use button sends the request. Moves within a kingdom use RELOCATE_CITY_REQ, and
 * moves to another one use AWESOME_RELOCATE_CITY_REQ, which carries a server ID. The answer and
 * the news then update the home tile, the view and the actors on the map. The kingdom of the city
 * and the kingdom in view are separate account values, and many cases depend on the difference
 * between them.
 */
#include "Enum/ErrorCode.h"
#include "Enum/EventType.h"
#include "Enum/MenuBar.h"
#include "Enum/Relocate.h"
#include "Enum/Royal.h"
#include "SceneMap/map/KingdomNotice.h"
#include "SceneMap/moves/CityMoves.h"
#include "SceneMap/moves/Relocate.h"
#include "SceneMap/moves/Relocated.h"
#include "SceneMap/moves/Teleport.h"
#include "UISystem/UI.h"
#include "core/City.h"
#include "core/Session.h"
#include "host/Log.h"
#include "host/ZGUtils.h"
#include "login/UserInfo.h"
#include "message/CommMsg.h"
#include "outside/MainMenuBar.h"
#include "outside/Tower.h"
#include "protobuf/item.pb.h"
#include "protobuf/login.pb.h"
#include "protobuf/server3.pb.h"
#include "support/Map.h"

using zgame::Tile;

namespace {
constexpr char kPage[] = "UI/ui_teleport";
// These kingdoms must differ from each other and from WorldMap::kServer, since the tests tell them
// apart by number alone.
constexpr int kOther = 12, kTopBattle = 70, kDragons = 71;

// A world map whose player has a city at 20, 30 in kingdom kServer. look and choose act for the
// player, while moved and arrived deliver messages of the server, so a test can put both into any
// order.
struct Moving : WorldMap {
  Moving() {
    GetAccountData().SetHomeServerID(kServer);
    SetHome({20, 30});
  }
  void look(int server) { GetAccountData().SetCurrentViewServerID(server); }
  // The target is built from x and y and handed to the command, so the tile that is selected on
  // the map stays as it was. The short run gives the page or message box time to open.
  void choose(int function, int x, int y) {
    TileMenu_Run(function, WildMap_TargetAt({x, y}), {});
    run(0.3);
  }
  static protocol::ServerTilePos place(int server, Tile tile) {
    protocol::ServerTilePos place;
    place.set_serverid(server);
    place.mutable_pos()->set_xpos(tile.x);
    place.mutable_pos()->set_ypos(tile.y);
    return place;
  }
  // This news can concern any city. The receiver has to compare both the kingdom and the tile of
  // the source with its own to find out whether the player's city has moved.
  void moved(int fromServer, Tile from, int toServer, Tile to, bool force = false) {
    protocol::RelocateNtfInfo news;
    *news.mutable_srcpos() = place(fromServer, from);
    *news.mutable_dstpos() = place(toServer, to);
    news.set_force(force);
    deliver(RELOCATE_CITY_NTF, news);
  }
  // Unlike the news in moved, the answer names only the destination and is about the player's own
  // city.
  void arrived(int server, Tile tile) {
    protocol::AwesomeRelocateInfo answer;
    *answer.mutable_dst() = place(server, tile);
    deliver(AWESOME_RELOCATE_ACK, answer);
  }
  static Tile home() { return GetHome(); }
};
// Reads the teleport page, which has to be open already.
std::string Shown(const char* control) { return UI_GetText(UI_GetPageLayerByName(kPage), control).getString(); }
// The caption is visible when the player must buy the item before using it.
bool Buys() { return UI_Find(UI_GetPageLayerByName(kPage), "BuyCaption").isVisible(); }
}  // namespace

TEST(CityMove, GoesToTheConfirmedTileDespiteLaterTaps) {
  Moving game;
  // One approaching enemy is enough to put a warning in front of the teleport page.
  Tower_Enemy_SetTowerWaringCnt(1);
  game.choose(MENUFUNC_Teleport, 25, 30);
  EXPECT_FALSE(UI_HasPageLayer(kPage)) << "the warning of approaching enemies isn't confirmed yet";
  // This tap falls between the choice and the confirmation. If the page read the current selection
  // when it opens, the city would go to 40, 40.
  WildMap_SetTarget(WildMap_TargetAt({40, 40}));
  ASSERT_TRUE(Game::tap("UI/ui_messageBox", "Right"));
  game.run(0.3);
  ASSERT_TRUE(Game::tap(kPage, "Use"));
  const auto request = game.sent<protocol::TilePos>(RELOCATE_CITY_REQ);
  EXPECT_EQ((Tile{request.xpos(), request.ypos()}), (Tile{25, 30}));
}

TEST(CityMove, ImmigrationGoesToTheRequestedTile) {
  Moving game;
  game.look(kOther);
  game.choose(MENUFUNC_Immigrate, 25, 30);
  const auto asked = game.sent<protocol::ServerImmigrationReq>(SERVER_IMMIGRATION_REQ);
  EXPECT_EQ(std::pair(asked.serverid(), asked.pos().xpos()), std::pair(kOther, 25));
  WildMap_SetTarget(WildMap_TargetAt({40, 40}));
  protocol::CommonAckInfo allowed;
  // A common response names the request it answers by its api. No error code is set, so this one
  // grants the immigration and opens the page.
  allowed.set_api(SERVER_IMMIGRATION_REQ);
  game.deliver(COMMON_ACK, allowed);
  ASSERT_TRUE(Game::tap(kPage, "Use"));
  const auto request = game.sent<protocol::AwesomeReloacteCity>(AWESOME_RELOCATE_CITY_REQ);
  EXPECT_EQ(request.targetpos().pos().xpos(), 25);
  // The permission was used up when it opened the page. The same response again finds no pending
  // request and must not open the page a second time.
  UI_ClosePageLayerByName(kPage);
  game.deliver(COMMON_ACK, allowed);
  EXPECT_FALSE(UI_HasPageLayer(kPage)) << "a duplicate response";
  game.choose(MENUFUNC_Immigrate, 25, 30);
  // The permission was asked for kingdom 12, but 13 is in view when it arrives, so it is dropped.
  game.look(13);
  game.deliver(COMMON_ACK, allowed);
  EXPECT_FALSE(UI_HasPageLayer(kPage)) << "another kingdom is in view now";
  game.look(kOther);
  game.choose(MENUFUNC_Immigrate, 25, 30);
  // The arrival must cancel the pending request as well as close the waiting page. Otherwise the
  // late permission below would offer a move that has already happened.
  game.arrived(kOther, {25, 30});
  EXPECT_FALSE(UI_HasPageLayer("UI/Waiting_connect")) << "the arrival ends the wait";
  game.deliver(COMMON_ACK, allowed);
  EXPECT_FALSE(UI_HasPageLayer(kPage)) << "the city has already moved";
}

// RELOCATE_CITY_REQ has no server ID: it would move the city within its new kingdom.
TEST(CityMove, KeepsItsTargetKingdomIfTheCityMovesMeanwhile) {
  Moving game;
  // The page is opened while the city is still in kServer and keeps that kingdom as its target.
  WorldmapBuilding_OpenTeleportPositionPage(25, 30);
  // The city leaves while the page is open. Use must compare the kingdoms again at the tap and
  // pick the request that carries a server ID.
  GetAccountData().SetLocationServerID(kOther);
  ASSERT_TRUE(Game::tap(kPage, "Use"));
  EXPECT_FALSE(game.wasSent(RELOCATE_CITY_REQ));
  EXPECT_EQ(game.sent<protocol::AwesomeReloacteCity>(AWESOME_RELOCATE_CITY_REQ).targetpos().serverid(), WorldMap::kServer);
}

// Valid tiles run from 0 to width - 1 and from 0 to height - 1. Each rejected case lies one step
// beyond a single edge, so each of the four limits is tested on its own.
TEST(CityMove, IsPossibleUpToTheEdgeOfTheMap) {
  Moving game;
  const int right = g_WildMapWidth - 1, bottom = g_WildMapHeight - 1;
  const struct {
    int x, y;
    bool stands;
  } cases[] = {{0, 0, true},   {right, bottom, true}, {right + 1, bottom, false}, {right, bottom + 1, false},
               {-1, 0, false}, {0, -1, false}};
  for (const auto& [x, y, stands] : cases)
    EXPECT_EQ(WorldmapBuilding_CheckTeleportLandEnable(x, y), stands) << x << ", " << y;
}

// Which item pays for the move depends on the kingdom in view, the level of the senate, the owner
// of the land and the items at hand. At senate level 5 item 219 wins, even over 347. At level 6 it
// is ignored, so a player who has only 219 must buy 109. On land marked as ours 347 is preferred,
// and without it 109 is used and a notice appears. In the top battle and dragon kingdoms 219 does
// not count even at level 5.
TEST(CityMove, PageShowsTheRequiredItem) {
  const struct {
    const char* what;
    int viewed, senate;
    std::map<int, int64_t> items;
    // If false, the tile belongs to user 7 instead of the player.
    bool ourLand;
    int item;
    // It is expected to be true when the item shown is missing. The dragon kingdom is the
    // exception: 109 is shown there without the caption, although the player has none.
    bool buys;
    const char* notice;
  } cases[] = {
      {"usual", 11, 6, {{109, 2}}, false, 109, false, ""},
      {"none left", 11, 6, {{219, 1}}, true, 109, true, ""},
      {"beginner", 11, 5, {{219, 1}, {347, 1}}, true, 219, false, ""},
      {"to allies", 11, 6, {{109, 1}, {347, 1}}, true, 347, false, ""},
      {"to allies, otherwise", 11, 6, {{109, 1}}, true, 109, false, "LC_MAP_City_Delivery_Tips"},
      {"top battle", kTopBattle, 5, {{219, 1}}, false, TOP_BATTLE_RELOCATE_COST_ITEM, true, ""},
      {"dragons", kDragons, 5, {{219, 1}}, false, 109, false, ""},
  };
  for (const auto& test : cases) {
    SCOPED_TRACE(test.what);
    Moving game;
    // Both special kingdoms are set for every case, so the kingdom in view alone decides whether
    // their rules apply.
    Util_SetTopBattleServerID(kTopBattle);
    Util_SetDragonBattleServerID(kDragons);
    GetAccountData().SetPlayerAllianceID(5);
    game.put({MainCity_Type_Senate, test.senate});
    GetAccountData().ReplaceProItemData(test.items);
    game.show({WorldMap::tile(TILE_LAND, 25, 30, test.ourLand ? WorldMap::kMe : 7)});
    game.look(test.viewed);
    WorldmapBuilding_OpenTeleportPositionPage(25, 30);
    EXPECT_EQ(Shown("Title"), "LC_STORE_ITM_" + std::to_string(test.item) + "_T");
    EXPECT_EQ(Buys(), test.buys);
    EXPECT_EQ(Shown("Notice"), test.notice);
  }
}

// Several types can apply at once, and a later check replaces the result of an earlier one. From
// 11 to 12 the war gives kWar, but with the revenge flag kRevenge replaces it. From 12 back to 11
// revenge applies without the flag, because 12 is listed as a revenge server, while from 13 the
// result is kWar. The top battle outranks a running return time, and leaving the dragon kingdom
// outranks the top battle.
TEST(CityMove, RelocationTypeIsTheLastThatApplies) {
  constexpr int kWar = KRELOCATE_TYPE_WAR_LICENSE, kRevenge = KRELOCATE_TYPE_ZVZ_REVENGE;
  const struct {
    int location, viewed;
    bool war, revenge;
    int64_t returnTime;
    // A type of -1 means that no rule applies: 13 is no enemy, so the war flag alone is not
    // enough.
    int type;
  } cases[] = {
      {11, kOther, true, false, 0, kWar},
      {11, kOther, true, true, 0, kRevenge},
      {13, 11, true, false, 0, kWar},
      {kOther, 11, true, false, 0, kRevenge},
      {11, 13, true, false, 0, -1},
      {11, 13, false, false, 1, 9},
      {11, kTopBattle, true, false, 1, KRELOCATE_TYPE_TOP_BATTLE},
      {kDragons, kTopBattle, false, false, 0, KRELOCATE_TYPE_DRAGON},
  };
  // One game serves all cases. Every case therefore sets all five of its inputs again, or values
  // of the previous case would leak into the next.
  Moving game;
  Util_SetTopBattleServerID(kTopBattle);
  Util_SetDragonBattleServerID(kDragons);
  GetAccountData().AddEnemyServer(kOther);
  GetAccountData().AddRevengeSever(kOther);
  // This value is returned as it is when a return time is set and no later rule applies, hence the
  // 9 in the table.
  g_InvaderBackType = 9;
  for (const auto& test : cases) {
    GetAccountData().SetLocationServerID(test.location);
    GetAccountData().SetCurrViewServerZVZ(test.war);
    GetAccountData().SetCurrViewServerRevenge(test.revenge);
    g_ZVZReturnTime = test.returnTime;
    game.look(test.viewed);
    EXPECT_EQ(worldmap_GetAwsomeRelocateType(), test.type) << test.location << " to " << test.viewed;
  }
}

TEST(CityMove, OnlyThePlayersCityChangesTheHomeTile) {
  Moving game;
  game.show({WorldMap::tile(TILE_CITY, 20, 30, WorldMap::kMe)});
  // Only the kingdom differs from the player's home here. A check of the coordinates alone would
  // take this for the player's city, change the home tile and remove the city from the map.
  game.moved(kOther, {20, 30}, kOther, {50, 60});
  EXPECT_EQ(Moving::home(), (Tile{20, 30})) << "another player's city left the same tile of another kingdom";
  EXPECT_TRUE(WildMap_GetMapActorByPos(20, 30));

  // Now kingdom and tile both match, so the home tile changes, the actor leaves the old tile and
  // the camera goes along.
  game.moved(WorldMap::kServer, {20, 30}, WorldMap::kServer, {200, 100});
  EXPECT_EQ(Moving::home(), (Tile{200, 100}));
  EXPECT_FALSE(WildMap_GetMapActorByPos(20, 30));
  EXPECT_EQ(game.map().GetCurCenterTilePos(), (Tile{200, 100}));
}

// The battle suppresses the sound, not the move itself: back on the map, the city is gone from its
// old tile.
TEST(CityMove, IsSilentDuringAHeroBattle) {
  Moving game;
  game.show({WorldMap::tile(TILE_CITY, 50, 60, 7)});
  GetGameLogicManager().PutInState(enGameState_GeneralBattle);
  game.moved(WorldMap::kServer, {50, 60}, WorldMap::kServer, {51, 61});
  EXPECT_EQ(std::ranges::count(zgame::Notes(), "playEffect Sfx_telepoert.ogg"), 0);
  GetGameLogicManager().PutInState(enGameState_WildMap);
  EXPECT_FALSE(WildMap_GetMapActorByPos(50, 60));
}

// The city moves to the kingdom in view. Later the server sends it home while the player still looks at that kingdom.
TEST(CityMove, ViewFollowsThePlayersCityToAnotherKingdom) {
  Moving game;
  game.look(kOther);
  // The kingdom is already in view, so the camera can go to the new tile without loading another
  // map.
  game.arrived(kOther, {50, 60});
  EXPECT_EQ(GetAccountData().GetLocationServerID(), kOther);
  EXPECT_EQ(game.map().GetCurCenterTilePos(), (Tile{50, 60}));
  // The general news about the same move comes after the answer. It must leave the home tile at
  // 50, 60.
  game.moved(WorldMap::kServer, {20, 30}, kOther, {50, 60});
  EXPECT_EQ(Moving::home(), (Tile{50, 60}));

  // Here the destination is not in view. The view changes to the home kingdom and the map state is
  // left, because the map has to be loaded again.
  game.arrived(WorldMap::kServer, {21, 31});
  EXPECT_EQ(GetAccountData().GetCurrentViewServerID(), WorldMap::kServer);
  EXPECT_TRUE(game.until([] { return GetGameLogicManager().GetCurrentStateType() != enGameState_WildMap; }, 3));
}

TEST(CityMove, VisitToTheLoverRemovesArmiesOfTheOldKingdom) {
  Moving game;
  game.deliver(MARCH_NTF, WorldMap::march(5, 28, 36, 60, 77));
  game.run(1);
  // The actor's ID is 100 more than that of its march, so march 5 becomes army 105.
  ASSERT_TRUE(GetActorManager().FindArmyByUniID(105));
  // The reason has to be set before the arrival, which reads it to decide how the other kingdom is
  // shown.
  WorldMapMsg_SetRelocateType(RELOCATE_REASON_LOVETELEPORT);
  game.arrived(kOther, {24, 30});
  game.run(1);
  EXPECT_EQ(GetAccountData().GetCurrentViewServerID(), kOther);
  EXPECT_FALSE(GetActorManager().FindArmyByUniID(105));
}

// The request stores a reason for the move that changes how the next arrival is handled. A refusal
// must clear it, or a later ordinary move would be treated as the visit.
TEST(CityMove, RefusedVisitToTheLoverIsForgotten) {
  Moving game;
  protocol::TilePos lover;
  lover.set_serverid(kOther);
  WorldmapBuilding_StartToLoveTeleport(lover);
  game.run(0.3);
  ASSERT_TRUE(Game::tap("UI/ui_messageBox", "Right"));
  EXPECT_TRUE(game.wasSent(LOVER_RELOCATE_REQ));
  protocol::CommonAckInfo refused;
  refused.set_api(LOVER_RELOCATE_REQ);
  refused.set_code(ErrorCode::ERROR_UNKOWN_PARAM);
  game.deliver(COMMON_ACK, refused);
  // This arrival belongs to another move. It has to take the ordinary way, which leaves the map
  // state.
  game.arrived(kOther, {50, 60});
  EXPECT_TRUE(game.until([] { return GetGameLogicManager().GetCurrentStateType() != enGameState_WildMap; }, 3))
      << "only a visit to the lover shows the other kingdom at once";
}

// Without the item only a purchase with operation 1 is sent, and no separate use request. With one
// in stock the same call sends the use request, and the number of purchases stays at 1.
TEST(CityMove, RandomMoveBuysItsItemOnlyIfThePlayerHasNone) {
  Moving game;
  WorldmapBuilding_ExcuteRandomTelportInSelfServer();
  EXPECT_EQ(game.sent<protocol::BuyItemInfo>(BUY_ITEM_REQ).operation(), 1);
  EXPECT_FALSE(game.wasSent(USE_ITEM_REQ));
  GetAccountData().UpdateProItemData(TELEPORT_ITEM_RANDOM, 1);
  WorldmapBuilding_ExcuteRandomTelportInSelfServer();
  EXPECT_EQ(game.count(BUY_ITEM_REQ), 1);
  EXPECT_EQ(game.sent<protocol::UseItemInfo>(USE_ITEM_REQ).itemid(), TELEPORT_ITEM_RANDOM);
}

TEST(KingdomNotice, MentionsThePlayersTempleOnceTheMapHasLoadedIt) {
  Moving game;
  Util_SetTopBattleServerID(kTopBattle);
  Util_SetTopBattleFightTempleID(2);
  game.look(kTopBattle);
  MainMenuBar_OpenMainMenuBarForState(enGameState_WildMap);
  // The notice is requested while the temple's tile is still unknown. It has to be completed once
  // the view below delivers the tile.
  worldmap_setViewOtherServerNotice();
  const zgame::TempleInfo place = GetMapManager().GetMapTempleNumericInfoByID(2, true);
  game.map().SetToCamera(place.TilePosX, place.TilePosY, false);
  protocol::ServerGridInfo view;
  view.set_serverid(kTopBattle);
  protocol::ProTile& temple = *view.mutable_grid()->add_tilelist();
  // The assignment replaces the whole message, so the status must be set after it.
  temple = WorldMap::tile(TILE_TEMPLE, place.TilePosX, place.TilePosY, 77);
  temple.mutable_temple()->set_topbattletemplestatus(TOP_BATTLE_TEMPLE_STATUS_FIGHT);
  game.deliver(GUEST_GRID_INFO_NTF, view);
  game.run(0.5);
  EXPECT_EQ(UI_GetText(UI_GetPageLayerByName("UI/ui_mainmenubar"), MenuBar::kNotice).getString(),
            GetGameTextChar("LC_TopBattlefield_Browse_tips1"));
}

// By coordinates alone, the home tile 20, 30 would be 50 tiles from the camera at 50, 70. The
// number would mean nothing across kingdoms, and news of a move in the kingdom in view must not
// bring it back.
TEST(KingdomNotice, ShowsNoDistanceToTheCityInAnotherKingdom) {
  Moving game;
  MainMenuBar_OpenMainMenuBarForState(enGameState_WildMap);
  game.look(kOther);
  game.map().SetToCamera(50, 70, false);
  game.frames();
  game.moved(kOther, {50, 60}, kOther, {51, 61});
  EXPECT_FALSE(UI_Find(UI_GetPageLayerByName("UI/ui_mainmenubar"), "Distance").isVisible());
}

TEST(KingdomNotice, EnemyKingdomCanBeEnteredFromItsMap) {
  Moving game;
  MainMenuBar_OpenMainMenuBarForState(enGameState_WildMap);
  const Page bar = UI_GetPageLayerByName("UI/ui_mainmenubar");
  // The war flag stays on for all cases, so the two kingdoms alone decide. The button appears when
  // an enemy kingdom is viewed from home, or the home kingdom from abroad. Kingdom 13 is no enemy
  // and never gets it.
  GetAccountData().SetCurrViewServerZVZ(true);
  GetAccountData().AddEnemyServer(kOther);
  const struct {
    int location, viewed;
    bool jump;
  } cases[] = {{11, 11, false}, {11, kOther, true}, {11, 13, false}, {kOther, 11, true}, {kOther, 13, false}};
  for (const auto& test : cases) {
    GetAccountData().SetLocationServerID(test.location);
    game.look(test.viewed);
    worldmap_setViewOtherServerNotice();
    EXPECT_EQ(UI_Find(bar, MenuBar::kJump).isVisible(), test.jump) << "from " << test.location << " to " << test.viewed;
  }
  // The last case left the city in 12 and the view on 13, so both are set again for the tap.
  GetAccountData().SetLocationServerID(11);
  game.look(kOther);
  worldmap_setViewOtherServerNotice();
  ASSERT_TRUE(Game::tap("UI/ui_mainmenubar", MenuBar::kJump));
  EXPECT_EQ(Shown("Title"), "LC_STORE_ITM_108_T");
  ASSERT_TRUE(Game::tap(kPage, "Use"));
  const auto request = game.sent<protocol::AwesomeReloacteCity>(AWESOME_RELOCATE_CITY_REQ);
  EXPECT_EQ(request.type(), KRELOCATE_TYPE_WAR_LICENSE);
  EXPECT_EQ(request.targetpos().serverid(), kOther);
  // The button chooses a kingdom but no tile, and -1 stands for the missing coordinate.
  EXPECT_EQ(request.targetpos().pos().xpos(), -1);
}
