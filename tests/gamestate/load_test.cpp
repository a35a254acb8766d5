/*
 * Drives the loads between game states and checks what the player meets on arrival: the state, the
 * level map, open pages and whether touches work. A test puts the game in a starting state, calls
 * a gamestate_Start_load function, and then runs frames until the target state is reached, because
 * a load takes many frames. Other tests interrupt a load, by a logout or by a second load, and
 * check that nothing of the first remains. Globals such as m_isNewBie and
 * g_enterMainCityFocusBuildingType are inputs of a load and must be set before it starts.
 */
#include "gamestate/Load.h"
#include "Cinematic/CityLife.h"
#include "Cinematic/Guide.h"
#include "Cinematic/GuideScripts.h"
#include "Cinematic/Script.h"
#include "Cinematic/Skip.h"
#include "Enum/AccountKey.h"
#include "Enum/Cmd.h"
#include "Enum/GameState.h"
#include "Enum/Loading.h"
#include "Enum/MainCity.h"
#include "Enum/Page.h"
#include "Enum/Progress.h"
#include "Enum/Zorder.h"
#include "Olympus/PresidentSkills.h"
#include "UISystem/ItemInfo.h"
#include "UISystem/UIManager.h"
#include "core/Host.h"
#include "core/Input.h"
#include "core/LogoutCleanup.h"
#include "core/Session.h"
#include "core/Time.h"
#include "gamestate/Reconnect.h"
#include "host/AccountData.h"
#include "host/Files.h"
#include "host/GameLogic.h"
#include "host/MapManager.h"
#include "host/OverallMap.h"
#include "host/Platform.h"
#include "host/ProgManager.h"
#include "host/Scene.h"
#include "host/Screen.h"
#include "host/ZGUtils.h"
#include "host/calls.h"
#include "login/FirstWave.h"
#include "outside/Loading.h"
#include "outside/MainMenuBar.h"
#include "support/City.h"
#include "support/Game.h"

namespace {
int State() { return GetGameLogicManager().GetCurrentStateType(); }
int Level() { return GetGameLogicManager().GetCurGameMapLevel().GetMapLevelType(); }

struct Loading : Game {
  using Game::Game;
  // Runs frames until the state is current or the time limit passes. It returns true at once if
  // the state is already current, so a reload of the same state needs another check first.
  bool reaches(int state, double limitSeconds = 10) {
    return until([=] { return State() == state; }, limitSeconds);
  }
};
}  // namespace

// The page opened by the base load must survive the change to the login state and close only when
// the city is reached. The building positions must be available by the login, before a city is
// loaded.
TEST(Load, KeepsTheLoadingPageOpenDuringTheLogin) {
  Loading game(enGameState_Download);
  gamestate_Start_load_Base();
  ASSERT_TRUE(game.reaches(enGameState_Login));
  EXPECT_TRUE(UI_HasPageLayer("UI/ui_Loading"));
  EXPECT_TRUE(GetMapManager().GetBuildingPosInfoByType(MainCity_Type_Senate));

  gamestate_Start_load_MainCity(enLoadMainCity_FromLogin);
  ASSERT_TRUE(game.reaches(enGameState_MainCity));
  EXPECT_FALSE(UI_HasPageLayer("UI/ui_Loading"));
  EXPECT_EQ(Level(), zgame::GameMapLevelType_City);
}

TEST(Load, NamesADamagedTableAndRetries) {
  Loading game(enGameState_Download);
  // The empty file in the writable folder is read in place of the game's own table. Removing it
  // below is what lets the retry succeed.
  zgame::CZGUtils::WriteLocalFile("", "res/ItemsData.csv");
  gamestate_Start_load_Base();
  ASSERT_TRUE(game.until([] { return UI_HasPageLayer("UI/ui_messageBox"); }, 5));
  // Two more seconds show that the load stays where it is until the player taps the button.
  game.run(2);
  EXPECT_EQ(State(), enGameState_Loading);
  game.expectFault("res/ItemsData.csv:1");
  std::filesystem::remove(zgame::GetWritableDirectory() + "/res/ItemsData.csv");
  ASSERT_TRUE(game.tap("UI/ui_messageBox", "Middle"));
  EXPECT_TRUE(game.reaches(enGameState_Login));
}

TEST(Load, BlocksTouchesUntilTheMistHasOpened) {
  Loading game(enGameState_WildMap);
  // The time must lie in the future before the load starts, because the load creates the countdown
  // that is checked at the end of this block.
  GetAccountData().SetInt64Param(Account::NextOnlineChestTime, GetCurrServerTime() + 60'000);
  gamestate_Start_load_MainCity();
  EXPECT_FALSE(zgame::Screen_IsTouchEnabled());
  ASSERT_TRUE(game.reaches(enGameState_MainCity));
  EXPECT_EQ(game.count(GOBACK_CITY_REQ), 1);
  // The state changes before the mist has opened, so reaching the city isn't yet the moment when
  // touches work again. That follows within the next second.
  EXPECT_FALSE(zgame::Screen_IsTouchEnabled());
  game.run(1);
  EXPECT_TRUE(zgame::Screen_IsTouchEnabled());
  EXPECT_FALSE(UI_HasPageLayer("UI/Waiting_connect"));
  EXPECT_EQ(GetProgManager().GetProgDataCount(enProgType_OnLine), 1) << "the countdown of the online chest";

  gamestate_Start_load_MainCity();  // has no effect in the city
  game.frames();
  EXPECT_EQ(State(), enGameState_MainCity);
  EXPECT_TRUE(zgame::Screen_IsTouchEnabled());
}

// Uses a City with a barracks, since the request needs a building to focus on. The request is a
// global that the load picks up, so it is set first, and the 3 s cover both the load and the
// opening of the menu.
TEST(Load, ShowsTheBuildingThatABattleHasRequested) {
  City city({{MainCity_Type_Barracks}});
  GetGameLogicManager().PutInState(enGameState_TaskBoss);
  g_enterMainCityFocusBuildingType = MainCity_Type_Barracks;
  gamestate_Start_load_MainCity();
  city.run(3);
  EXPECT_TRUE(zgame::CZGUtils::GetCurrentControlPanel()) << "the building's menu must open";
}

// A page that is still closing uses the map that the load would remove.
TEST_F(Scene, WaitsForThePageOfTheOldSceneToClose) {
  Loading game(enGameState_WildMap);
  // The small test layout is needed only for this one page. The game's own folder is restored
  // before the load, which opens real pages.
  zgame::SetLayoutFolder(folder);
  open("UI/ui_wildmap", "layout 1 BGLayout", enZorderMap);
  zgame::SetLayoutFolder(zgame::GameFolder("/layouts"));
  GetGameLogicManager().CreateLevelMap(zgame::GameMapLevelType_Wild);
  // The page takes 1 s to fade out. After 0.5 s the old map must still exist, and the city must
  // follow within another second.
  UI_ClosePageLayerByName("UI/ui_wildmap", EUICloseAction_FadeOut, 1);
  gamestate_Start_load_MainCity();
  game.run(0.5);
  EXPECT_EQ(Level(), zgame::GameMapLevelType_Wild);
  EXPECT_TRUE(game.reaches(enGameState_MainCity, 1));
}

TEST(Load, PlaysTheGuidesLoadingPageBeforeTheFirstCity) {
  Loading game(enGameState_BeginMap);
  // Counts the platform commands that contain both strings, so the test can tell that the first
  // arrival is reported once and not again on a later visit.
  const auto welcomes = [] {
    const auto& commands = zgame::SentPlatformCommands();
    return std::count_if(commands.begin(), commands.end(), [](const std::string& command) {
      return command.find("FirstLoadToCity") != std::string::npos && command.find("MissionOnCompleted") != std::string::npos;
    });
  };
  m_isNewBie = true;
  gamestate_Start_load_MainCity(enLoadMainCity_FromGuide);
  game.run(2);
  EXPECT_EQ(State(), enGameState_Loading) << "the loading page is still playing";
  ASSERT_TRUE(game.reaches(enGameState_MainCity));
  EXPECT_TRUE(zgame::Screen_IsTouchEnabled());
  EXPECT_FALSE(UI_HasPageLayer("UI/Waiting_connect"));
  EXPECT_FALSE(UI_HasPageLayer("UI/Beginmap_loading"));
  EXPECT_EQ(welcomes(), 1);

  gamestate_Start_load_WorldMap();
  ASSERT_TRUE(game.reaches(enGameState_WildMap));
  gamestate_Start_load_MainCity();
  // The limit of 1 s is shorter than the 2 s for which the guide's page held the first load, so a
  // load that still waited for that page would fail here.
  ASSERT_TRUE(game.reaches(enGameState_MainCity, 1)) << "without a guide, the load must not wait for its page";
  EXPECT_EQ(welcomes(), 1);
}

TEST(Load, PreparesTheMapOfTheKingdomInView) {
  Loading game(enGameState_MainCity);
  Util_SetTopBattleServerID(900);
  Util_SetSeaBattleServerID(901);
  Util_SetDragonBattleServerID(902);
  // All rounds share one game, so each must also clear the flag set by the round before. Server 7
  // matches none of the three battles and must leave all flags false. Only the top battle, 900,
  // has the short interval of 1; the others have 60.
  for (const auto& [server, minutes] : {std::pair{900, 1}, {901, 60}, {902, 60}, {7, 60}}) {
    GetAccountData().SetCurrentViewServerID(server);
    gamestate_Start_load_WorldMap();
    // From the second round on, the game is already in the wild map and reaches() would succeed at
    // once. Seeing the loading state first proves that a new load has begun.
    ASSERT_TRUE(game.until([] { return State() == enGameState_Loading; }));
    ASSERT_TRUE(game.reaches(enGameState_WildMap));
    const zgame::CMapManager& map = GetMapManager();
    EXPECT_EQ(map.IsCurrentInTopBattleWild(), server == 900);
    EXPECT_EQ(map.IsCurrentInSeaBattle(), server == 901);
    EXPECT_EQ(map.IsCurrentInDragonBattle(), server == 902);
    EXPECT_EQ(zgame::CZGUtils::GetOverallMapView().GetTimeForRequestMapData(), minutes);
  }
}

// Leaves the city in two ways, by a load and by a logout. They end in different states, so the
// wait accepts either one.
TEST(Load, ClosesTooltipsWithTheirScene) {
  for (const auto leave : {gamestate_Start_load_WorldMap, Gamelogic_Logout}) {
    Loading game(enGameState_MainCity);
    MainMenuBar_OpenMainMenuBarForState(enGameState_MainCity);
    Util_ShowItemInfoStr(UI_GetPageLayerByName("UI/ui_mainmenubar"), "What this is");
    ASSERT_TRUE(UI_HasPageLayer("UI/item_info"));
    leave();
    ASSERT_TRUE(game.until([] { return State() == enGameState_WildMap || State() == enGameState_Logo; }));
    EXPECT_FALSE(UI_HasPageLayer("UI/item_info"));
  }
}

TEST(Load, ShowsNoTopBattleWithoutAServerID) {
  Loading game(enGameState_MainCity);
  // Both IDs are 0, so a plain comparison would find them equal. An ID of 0 means that there is no
  // top battle and must not match.
  Util_SetTopBattleServerID(0);
  GetAccountData().SetCurrentViewServerID(0);
  gamestate_Start_load_WorldMap();
  ASSERT_TRUE(game.reaches(enGameState_WildMap));
  EXPECT_FALSE(GetMapManager().IsCurrentInTopBattleWild());
}

// The recorder, the task boss and the SLG battle share the map type of the general battle, so the
// state and the map type are checked separately.
TEST(Load, OpensEachBattleAndOpeningSceneOnItsMap) {
  const struct {
    void (*start)();
    int state, level;
  } kScenes[] = {
      {gamestate_Start_load_GeneralBattle, enGameState_GeneralBattle, zgame::GameMapLevelType_GeneralFight},
      {gamestate_Start_load_RecordPlay, enGameState_Recorder, zgame::GameMapLevelType_GeneralFight},
      {gamestate_Start_load_TaskBoss, enGameState_TaskBoss, zgame::GameMapLevelType_GeneralFight},
      {gamestate_Start_load_SLGBattle, enGameState_SLGBattle, zgame::GameMapLevelType_GeneralFight},
      {gamestate_Start_load_MapTrailer, enGameState_MapTrailer, zgame::GameMapLevelType_Wild},
      {gamestate_Start_load_beginMap, enGameState_BeginMap, zgame::GameMapLevelType_Begin},
  };
  for (const auto& scene : kScenes) {
    Loading game(enGameState_MainCity);
    Util_SetTouchEnable(false);  // a guide has locked the screen of the old scene
    scene.start();
    ASSERT_TRUE(game.reaches(scene.state)) << scene.state;
    EXPECT_EQ(Level(), scene.level) << scene.state;
    EXPECT_FALSE(UI_HasPageLayer("UI/ui_Loading")) << scene.state;
    // A page opened after the load must accept a tap, which shows that neither the lock from the
    // old scene nor a leftover page blocks the screen.
    EXPECT_TRUE(zgame::Screen_CanTap(UI_GetNode(UI_CreatePageLayerByFileName("UI/simple_info"), "Close"))) << scene.state;
  }
}

// The city load disables touches and normally enables them at its end. Here another load replaces
// it after two frames, so that end never comes and touches must be enabled in another way.
TEST(Load, AllowsTouchesWhenAnotherSceneReplacesTheCity) {
  Loading game(enGameState_WildMap);
  gamestate_Start_load_MainCity();
  game.frames(2);
  gamestate_Start_load_beginMap();
  ASSERT_TRUE(game.reaches(enGameState_BeginMap));
  EXPECT_TRUE(zgame::Screen_IsTouchEnabled());
}

TEST(Load, LoadsTheCityAfterTheOpeningScenes) {
  const auto skipTheBattle = [] { Cinematic_func_Begin_SetIsSkipCinematic(true); };
  const auto skipTheStory = [] { Cinematic_func_Plot_SetIsSkipCinematic(true); };
  const auto skipTheTrailer = [] { Cinematic_Trailer_SetIsSkipCinematic(true); };
  // The skips are listed in the order in which the scenes play. The opening map has two parts, the
  // battle and then the story, and needs one skip for each; the trailer needs one.
  const struct {
    void (*start)();
    int scene;
    std::vector<void (*)()> skips;
  } openings[] = {{gamestate_Start_load_beginMap, enGameState_BeginMap, {skipTheBattle, skipTheStory}},
                  {gamestate_Start_load_MapTrailer, enGameState_MapTrailer, {skipTheTrailer}}};
  for (const auto& opening : openings) {
    Loading game(enGameState_Login);
    m_isNewBie = true;
    opening.start();
    ASSERT_TRUE(game.reaches(opening.scene));
    for (const auto skip : opening.skips) {
      // The scene must go on by itself for 2 s, and an early skip must not end the state. Only
      // after the last skip may the city load begin.
      game.run(2);
      EXPECT_EQ(State(), opening.scene);
      skip();
    }
    ASSERT_TRUE(game.reaches(enGameState_MainCity, 20));
    game.run(3);
    EXPECT_TRUE(zgame::Screen_IsTouchEnabled());
    EXPECT_FALSE(m_isNewBie);
  }
}

TEST(Load, CleansUpEachSceneThatThePlayerLeaves) {
  const auto blowSand = [] {
    constexpr int kSand = 188;
    gamestate_beginmapstate_OpenSand();
    EXPECT_TRUE(UI_GetNode(UI_GetPageLayerByName("UI/Map_BeginMap_Sand"), "Sand").getChildByTag(kSand));
  };
  // Marks the effect node with user data 1. The check below asks for the same effect again: a node
  // without the mark shows that the old one was not kept.
  const auto scorch = [] { Olympus_SkillGetPresidentSkillScorchEffect(1, 11).setIntUserData(1); };
  const auto isGreen = [] { return !Olympus_SkillGetPresidentSkillScorchEffect(1, 11).getIntUserData(); };
  // Hides the menu bar as a battle does. Leaving the battle must make it visible again.
  const auto inBattle = [] {
    MainMenuBar_OpenMainMenuBarForState(enGameState_MainCity);
    MainMenu_HideMainMenuBar();
  };
  // Starts a city script whose only step opens a page. If the script outlived the city, running
  // the city scripts once more would open that page.
  const auto peopleWalk = [] { City_Cinematic_StartScript(1, MakeScript({cinematic::OpenPage{"UI/Rename"}}), true); };
  const auto nobodyWalks = [] {
    City_Cinematic_Run();
    return !UI_HasPageLayer("UI/Rename");
  };
  const auto afterBattle = [] { return UI_GetPageLayerByName("UI/ui_mainmenubar").isVisible(); };
  const struct {
    int state;
    std::function<void()> play;
    std::function<bool()> isTidy;
  } scenes[] = {
      {enGameState_MainCity, peopleWalk, nobodyWalks},
      {enGameState_WildMap, scorch, isGreen},
      {enGameState_BeginMap, blowSand, [] { return !UI_HasPageLayer("UI/Map_BeginMap_Sand"); }},
      {enGameState_MapTrailer, [] { Cinematic_StartScript(MakeScript({})); }, [] { return !IsCinematicRuning(); }},
      {enGameState_GeneralBattle, inBattle, afterBattle},
      {enGameState_Recorder, inBattle, afterBattle},
  };
  for (const auto& scene : scenes) {
    Loading game(scene.state);
    scene.play();
    // Changes the state directly, without a load function, so the tidying can only come from
    // leaving the state itself.
    GetGameLogicManager().SetNextState(enGameState_Login);
    GetGameLogicManager().ChangeState();
    EXPECT_TRUE(scene.isTidy()) << scene.state;
  }
}

// The logout interrupts a city load while a load of the world map waits for the mist. Neither may continue afterwards.
TEST(Load, LogoutDuringALoadClearsTheOldSession) {
  Loading game(enGameState_WildMap);
  GetAccountData().SetStringParam(Account::Avatar, "old");
  int cleaned = 0;
  static int* counter = &cleaned;
  // A static is initialised only once. Without this assignment, a repeated run of the test would
  // count through a pointer to the variable of the earlier run.
  counter = &cleaned;
  Logout_OnCleanUp(LogoutPlace::Valhalla, [] { ++*counter; });
  UI_CreatePageLayerByFileName("UI/Building_complete");
  Cinematic_FinishGuide(7);  // the server hasn't confirmed this guide yet
  gamestate_Start_load_MainCity();
  // Stops the city load midway, at the texture step, so that the logout finds a half-loaded scene
  // with its pages open and touches disabled.
  ASSERT_TRUE(game.until([] { return g_loadStep == LOADING_MAINCITY_STEP_CREATE_TEXTURE_RESOURCE; }));
  Loading_MistClose([] { gamestate_Start_load_WorldMap(); }, 0.6, 0.45);
  Gamelogic_Logout();
  // A load requested after the logout must not win either: the game has to arrive at the logo, not
  // in the city.
  gamestate_Start_load_MainCity(enLoadMainCity_FromLogin);
  ASSERT_TRUE(game.reaches(enGameState_Logo));
  EXPECT_EQ(cleaned, 1);
  EXPECT_EQ(GetAccountData().GetStringParam(Account::Avatar), "");
  EXPECT_EQ(Cinematic_Guide_GetUnFinishGuideID(), 0);
  EXPECT_FALSE(GetGameLogicManager().GetCurGameMapLevel());
  for (const char* page : {"UI/Building_complete", "UI/ui_Loading", "UI/Waiting_connect"})
    EXPECT_FALSE(UI_HasPageLayer(page)) << page;
  EXPECT_TRUE(zgame::Screen_IsTouchEnabled());
  // Gives the callback of the mist time to fire. If it were still pending, it would start the
  // world map load and leave the logo state.
  game.run(2);
  EXPECT_EQ(State(), enGameState_Logo);
}

// The place decides the order, not the time of registration: Valhalla is registered first but runs
// last. A second registration for the same place replaces the first, so "shop" appears once.
TEST(Load, LogoutClearsPagesInTheirOrder) {
  Game game;
  static std::string order;
  order.clear();
  Logout_OnCleanUp(LogoutPlace::Valhalla, [] { order += "last "; });
  Logout_OnCleanUp(LogoutPlace::Hospital_Repair, [] { order += "first "; });
  Logout_OnCleanUp(LogoutPlace::ShopBag, [] { order += "shop "; });
  Logout_OnCleanUp(LogoutPlace::ShopBag, [] { order += "shop "; });  // the module was loaded again
  gamestate_Load_UIPerClear();
  EXPECT_EQ(order, "first shop last ");
}
