/*
 * Lets a player look at other kingdoms and return, and checks the state, the centre of the map,
 * the requests and the battle flags after each switch. A switch takes two steps:
 * Call_SwitchServerByID asks the server, and the view changes when the answer arrives. Traveller
 * sets up the kingdoms and plays the server's part through answer, so that a test can delay,
 * refuse or repeat a response. Its method travel performs both steps and leaves 5 s for the change
 * of scene.
 */
#include "Enum/Cmd.h"
#include "Enum/GameState.h"
#include "Enum/MenuBar.h"
#include "UISystem/UIManager.h"
#include "core/City.h"
#include "core/Session.h"
#include "gamestate/ViewServer.h"
#include "host/OverallMap.h"
#include "host/ZGUtils.h"
#include "login/UserInfo.h"
#include "outside/MainMenuBar.h"
#include "protobuf/map2.pb.h"
#include "support/City.h"

namespace {
constexpr int kHome = 11, kOther = 12, kTop = 900, kSea = 901, kDragon = 902;
// The royal tile is the middle of a map of 1024 by 1024 tiles. The two temples lie 100 tiles to
// either side of it, at x = 411 and x = 611.
constexpr zgame::Tile kRoyal{511, 511}, kCity{120, 200}, kTemple{411, 511}, kFirstTemple{611, 511};

// A player in the city or on the world map of the same kingdom.
struct Traveller : City {
  explicit Traveller(int state = enGameState_WildMap) {
    GetMapManager().LoadMapTempleDataInfo();
    g_WildMapWidth = g_WildMapHeight = 1024;
    GetAccountData().SetLocationServerID(kHome);
    // The player lives in kHome and also looks at it. Tests change the kingdom in view, while the
    // location stays the same.
    GetAccountData().SetCurrentViewServerID(kHome);
    Util_SetTopBattleServerID(kTop);
    Util_SetSeaBattleServerID(kSea);
    Util_SetDragonBattleServerID(kDragon);
    SetHome({kCity.x, kCity.y});
    // The state is put in place directly, without the usual load, so the level of the world map
    // has to be created by hand before centre can read it.
    if (state == enGameState_WildMap) GetGameLogicManager().CreateLevelMap(zgame::GameMapLevelType_Wild);
    GetGameLogicManager().PutInState(state);
    MainMenuBar_OpenMainMenuBarForState(state);
  }
  static int state() { return GetGameLogicManager().GetCurrentStateType(); }
  static zgame::Tile centre() { return GetGameLogicManager().GetCurGameMapLevel().GetCurCenterTilePos(); }

  // Works without a request before it, which the tests for duplicate responses use. The ID is the
  // kingdom that the server puts in view, whatever the player asked for.
  void answer(int server) {
    protocol::SwitchResult result;
    result.set_desserverid(server);
    deliver(GUEST_SWITCH_SERVER_VIEW_ACK, result);
  }
  void travel(int server) {
    Call_SwitchServerByID(server);
    answer(server);
    run(5);
  }
};
}  // namespace

TEST(ViewServer, OpensEachMapAtItsDefaultTile) {
  // The temple matters in a top battle only. There, 0 leads to the royal tile, 3 to its own tile,
  // and the unknown 77 to the first temple. In the dragon battle, temple 1 changes nothing.
  const struct {
    int server, temple;
    zgame::Tile tile;
  } kCases[] = {{kOther, 0, kRoyal}, {kTop, 0, kRoyal}, {kTop, 3, kTemple}, {kTop, 77, kFirstTemple}, {kDragon, 1, kRoyal}};
  for (const auto& test : kCases) {
    SCOPED_TRACE(std::to_string(test.server) + " " + std::to_string(test.temple));
    Traveller game;
    Util_SetTopBattleTempleID(test.temple);
    game.travel(test.server);
    EXPECT_EQ(Traveller::state(), enGameState_WildMap);
    EXPECT_EQ(Traveller::centre(), test.tile);
    EXPECT_TRUE(UI_Find(UI_GetPageLayerByName("UI/ui_mainmenubar"), MenuBar::kNotice).isShown());
    const auto view = game.sent<protocol::ServerGridPos>(GUEST_GRID_VIEW_REQ);
    EXPECT_EQ(view.serverid(), test.server);
    EXPECT_EQ(view.pos().xpos(), test.tile.x);
    // The request for monsters belongs to the dragon battle, so it must be absent for the other
    // kingdoms.
    EXPECT_EQ(game.wasSent(MONSTER_EVENT_REQ), test.server == kDragon);

    game.forgetSent();
    Call_BackToLocationServer();
    game.answer(kHome);
    game.run(5);
    EXPECT_EQ(Traveller::state(), enGameState_WildMap);
    EXPECT_EQ(Traveller::centre(), kCity);
    // At home, the map is requested with GRID_VIEW_REQ. Abroad it was GUEST_GRID_VIEW_REQ, which
    // also names the server.
    EXPECT_EQ(game.sent<protocol::GridViewReq>(GRID_VIEW_REQ).pos().xpos(), kCity.x);
    EXPECT_FALSE(UI_Find(UI_GetPageLayerByName("UI/ui_mainmenubar"), MenuBar::kNotice).isShown());
  }
}

TEST(ViewServer, IgnoresADuplicateResponse) {
  Traveller game;
  game.travel(kOther);
  Call_BackToLocationServer();
  game.answer(kHome);
  game.run(5);
  // No request is waiting at this point, so this answer must not take the player back to kOther.
  game.answer(kOther);
  game.run(5);
  EXPECT_EQ(GetAccountData().GetCurrentViewServerID(), kHome);
}

TEST(ViewServer, SendsNoRequestForTheKingdomInView) {
  Traveller game;
  Call_SwitchServerByID(kHome);
  EXPECT_FALSE(game.wasSent(GUEST_SWITCH_SERVER_VIEW_REQ));
  EXPECT_FALSE(UI_HasPageLayer("UI/Waiting_connect"));

  Call_SwitchServerByID(kOther);
  EXPECT_EQ(game.sent<protocol::SwitchServerInfo>(GUEST_SWITCH_SERVER_VIEW_REQ).serverid(), kOther);
  EXPECT_TRUE(UI_HasPageLayer("UI/Waiting_connect"));
  game.answer(kHome);  // the server refuses the switch
  game.run(5);
  EXPECT_FALSE(UI_HasPageLayer("UI/Waiting_connect"));
  // The centre was never set in this test, so an unmoved map is still at tile 0, 0.
  EXPECT_EQ(Traveller::centre(), (zgame::Tile{0, 0}));
}

// The overview map of a top battle changes all the time, so each switch requests it. Others are requested only if missing.
TEST(ViewServer, RequestsTheOverviewMapIfItIsMissing) {
  Traveller game;
  // The land of kOther and kTop is already there, that of kSea is not. So kOther needs no map,
  // kTop asks although it has one, and kSea asks because it has none.
  for (const int server : {kOther, kTop}) zgame::CZGUtils::GetOverallMapView().SetLandData(server);
  for (const auto& [server, needed] : {std::pair{kOther, false}, {kTop, true}, {kSea, true}}) {
    Call_SwitchServerByID(server);
    EXPECT_EQ(game.sent<protocol::SwitchServerInfo>(GUEST_SWITCH_SERVER_VIEW_REQ).isneedsimplemap(), needed) << server;
  }
}

TEST(ViewServer, SwitchesBetweenTheCityAndAnotherKingdom) {
  Traveller game(enGameState_MainCity);
  game.travel(kOther);
  EXPECT_EQ(Traveller::state(), enGameState_WildMap);
  EXPECT_EQ(Traveller::centre(), kRoyal);

  // The city can be shown only with the home kingdom in view, so the button first requests a
  // switch to kHome and the city opens after the answer.
  MainMenuBar_SwitchToMCState();
  EXPECT_EQ(game.sent<protocol::SwitchServerInfo>(GUEST_SWITCH_SERVER_VIEW_REQ).serverid(), kHome);
  game.answer(kHome);
  game.run(5);
  EXPECT_EQ(Traveller::state(), enGameState_MainCity);
  EXPECT_EQ(GetAccountData().GetCurrentViewServerID(), kHome);

  game.answer(kOther);  // a duplicate of the first response
  game.run(5);
  EXPECT_EQ(Traveller::state(), enGameState_MainCity);
}

// The player switches from map to map without entering the city.
TEST(ViewServer, SetsTheBattleThatTheMapShows) {
  Traveller game;
  const zgame::CMapManager& map = GetMapManager();
  // The stops share one game, so their order is part of the test. Straight after kSea, kDragon is
  // expected without its flag, and after kOther with it. The last column is 1 for the top battle,
  // whose map is requested more often, and 60 otherwise.
  const struct {
    int server;
    bool top, sea, dragon;
    int minutes;
  } kWay[] = {
      {kTop, true, false, false, 1},      {kOther, false, false, false, 60}, {kSea, false, true, false, 60},
      {kDragon, false, false, false, 60}, {kOther, false, false, false, 60}, {kDragon, false, false, true, 60},
  };
  for (const auto& stop : kWay) {
    game.travel(stop.server);
    EXPECT_EQ(map.IsCurrentInTopBattleWild(), stop.top) << stop.server;
    EXPECT_EQ(map.IsCurrentInSeaBattle(), stop.sea) << stop.server;
    EXPECT_EQ(map.IsCurrentInDragonBattle(), stop.dragon) << stop.server;
    EXPECT_EQ(zgame::CZGUtils::GetOverallMapView().GetTimeForRequestMapData(), stop.minutes) << stop.server;
  }
}
