/*
 * Plays the guides for new players in the whole game, connected to a practice server. The
 * simulated player lets a short time pass, notes which guide is running and then taps the first
 * thing that waits for him: a confirmation, a text, the place that a guide points at, or a
 * building. One test varies delays, repeated messages and disconnections and compares the order of
 * the guides and the number of texts. The other one interrupts the steps of the guides and
 * requires that the expected guides still ask the player for something.
 */
#include "Cinematic/Guide.h"
#include "Cinematic/GuideTurn.h"
#include "Cinematic/Lock.h"
#include "Cinematic/Script.h"
#include "Cinematic/TextBox.h"
#include "Enum/City.h"
#include "Enum/Cmd.h"
#include "Enum/MainCity.h"
#include "UISystem/UI.h"
#include "actor/FloatLayer.h"
#include "core/Host.h"
#include "core/Session.h"
#include "gamestate/Ways.h"
#include "host/ActorManger.h"
#include "host/MapManager.h"
#include "outside/BuildingFunc.h"
#include "outside/MainMenuBar.h"
#include "outside/Task.h"
#include "protobuf/building.pb.h"
#include "support/Online.h"
#include "support/Pointed.h"

namespace {
// A player who reads all texts of guides, taps what they point at, and finishes constructions.
struct Newcomer : Online {
  std::vector<int> guidesSeen;  // the IDs of guides, in order
  int textsRead = 0;

  // Both values must be set before enterCity, so that the login already finds a new player with
  // these unfinished guides.
  explicit Newcomer(std::set<int> guides) {
    server.world.beginning = practice::Beginning::New;
    server.world.guides = std::move(guides);
  }

  void fetchFiles() {
    // The comma operator drops the result of the first tap. Each round tries the splash screen,
    // but the waiting ends only when the button of the message box was tapped.
    until([] { return tap("UI/ui_splash", kEnter), tap("UI/ui_messageBox", "Middle"); });
  }

  static bool finishBuild() {
    // Finishes one building at most. Others have to wait for the next call.
    for (const int type : {MainCity_Type_Barracks, MainCity_Type_Dungeon, MainCity_Type_BathHouse}) {
      const zgame::CMainCityBuilding building = GetActorManager().FindMainCityBuildingByType(type);
      if (!building.GetTopFloatState(enMainCityTopFloatFinish)) continue;  // a tap would only move the map
      if (zgame::Screen_Tap(UI_Find(building.GetTopFloatLayerNode(), kFinishPanel))) return true;
    }
    return false;
  }

  // Does what a guide may wait for: opens the tasks, or closes everything that covers the city.
  static void lookAround() {
    // When no page may cover the city, everything is closed. If the current step belongs to the
    // task page, closing it would work against the guide, so the page is opened instead. A message
    // box is handled alone, and the rest waits for the next call.
    const Command* const step = Cinematic_GetCommand();
    if (UI_HasPageLayer("UI/ui_messageBox")) return zgame::Screen_ReleaseKey(zgame::Key_Back);
    StartCloseMainCityBuildPanel();
    if (step && PageOf(*step) == "UI/Task_NewDetail") Task_Detail_OpenSwitchDetailPage();
    else UI_CloseAllPageLayerByZOrder();
  }

  void act() {
    run(0.3);
    follow();
  }
  // Separate from act, because the second test puts a distraction between the passing of time and
  // the player's reaction. Each call makes one successful tap at most, so the game can react
  // before the next one.
  void follow() {
    const int guide = Cinematic_Guide_GetRunningScript();
    // Compares with the last ID only. A guide that runs for many rounds is noted once, but one
    // that returns after another guide is noted again: 39, 39, 40, 39 becomes 39, 40, 39, which
    // fails the comparison of the order.
    if (guide && (guidesSeen.empty() || guidesSeen.back() != guide)) guidesSeen.push_back(guide);
    constexpr std::pair<const char*, const char*> kConfirmations[] = {
        {"UI/ui_messageBoxHyperlink", "Right"}, {"UI/ui_messageBox", "Middle"}, {"UI/levelup_notice", "Ok"}};
    for (const auto& [page, button] : kConfirmations)
      if (UI_HasPageLayer(page) && tap(page, button)) return;
    if (tap("UI/ui_guide_TipBox", "Next")) return void(++textsRead);
    if (zgame::Screen_Tap(PointedAt())) return;
    // While the upgrade page is open, finished buildings have to wait, even if the tap on the
    // button fails.
    if (UI_HasPageLayer("UI/BuildingLvup")) tap("UI/BuildingLvup", "Upgrade");
    else finishBuild();
  }
};
}  // namespace

// The guides must work with slow and unreliable servers, too.
TEST(Newcomer, FinishesTheFirstGuidesInOrder) {
  struct Server {
    const char* name;
    // Each entry stands for one delivery, so {0, 2} delivers a message at once and again two
    // seconds later.
    std::vector<double> arrivals = {0};  // delays of all messages in seconds, as in Practice::arrivals
    int lost = 0;                        // the connection breaks in the first message of this command
  };
  const Server normal{"normal"}, slow{"slow", {2}}, doubled{"sends every message twice", {0, 2}},
      unconfirmed{"disconnects while confirming a guide", {0}, SAVE_PLAYER_GUIDE_ACK},
      built{"disconnects at the end of a construction", {0}, BUILD_COMPLETE_NTF},
      trained{"disconnects when soldiers are trained", {0}, TROOP_TRAIN_NTF},
      fetched{"disconnects when soldiers are collected", {0}, TROOP_NTF};
  // An older table of guides, which the game downloads before the login.
  const std::string oldGuides =
      "ID,INT_Type,INT_ScriptID,INT_BulidingType,INT_BulidingLv,INT_TaskID,INT_NextID,INT_CityLv,INT_DungeonID,INT_HeroLv,"
      "STR_PageName\n1,5,23,0,0,0,0,0,0,0,\n2,3,24,0,0,0,23,0,0,0,\n3,3,25,0,0,0,24,0,0,0,\n4,3,33,0,0,0,25,0,0,0,\n";
  // The guides seen can be fewer than the unfinished ones: the first player skips 23 and 24 and
  // starts with 39. The second player gets the older table, where INT_NextID holds the preceding
  // guide: 24 refers to 23, 25 to 24 and 33 to 25. This gives the order 23, 24, 25, 33.
  const struct {
    std::set<int> guides;  // that the player hasn't finished
    int senate;
    std::vector<int> guidesSeen;
    int textsRead;
    std::vector<Server> servers;
    std::map<std::string, std::string> files = {};
  } players[] = {
      {{23, 24, 39, 40, 25, 33}, 1, {39, 40, 25, 33}, 4, {normal, slow, doubled, unconfirmed, built, trained, fetched}},
      {{23, 24, 25, 33}, 1, {23, 24, 25, 33}, 3, {normal}, {{"GuideData.csv", oldGuides}}},
      {{6, 2}, 2, {6, 2}, 2, {slow, unconfirmed, built}},
      {{7}, 5, {7}, 1, {slow, unconfirmed}}};
  for (const auto& player : players) {
    for (const Server& server : player.servers) {
      SCOPED_TRACE(std::to_string(player.guidesSeen[0]) + ", " + server.name);
      Newcomer game(player.guides);
      game.server.world.senate = player.senate;
      game.server.world.files = player.files;
      game.server.arrivals[practice::Practice::kAnyAnswer] = server.arrivals;
      if (!player.files.empty()) game.fetchFiles();
      ASSERT_TRUE(game.enterCity());
      // Set after entering the city, so that the connection can't break during the login. The
      // delays above already apply to it.
      game.server.cutInside = server.lost;
      const auto hasLastGuide = [&] {
        return !game.guidesSeen.empty() && game.guidesSeen.back() == player.guidesSeen.back();
      };
      // Seeing the last guide isn't enough. The loop goes on while it is running, because its
      // texts still have to be read and counted. The limit of 600 rounds of 0.3 seconds ends a run
      // in which a guide is stuck.
      for (int i = 0; i < 600 && (!hasLastGuide() || Cinematic_Guide_GetRunningScript() == player.guidesSeen.back()); ++i)
        game.act();
      EXPECT_EQ(game.guidesSeen, player.guidesSeen);
      EXPECT_EQ(game.textsRead, player.textsRead);
    }
  }
}

// At each step of a guide, the player does something else first. Each text and finger must appear again until the player has
// followed it.
TEST(Newcomer, MeetsEveryGuideDespiteDistractions) {
  const struct {
    const char* name;
    void (*act)(Newcomer& game);
  } kDistractions[] = {
      {"looks at the map",
       [](Newcomer& game) {
         MainMenuBar_SwitchToWMState();
         game.until([] { return Online::state() == enGameState_WildMap; });
         game.run(10);
         MainMenuBar_SwitchToMCState();
         game.until([] { return Online::state() == enGameState_MainCity; });
       }},
      {"looks at another building",
       [](Newcomer& game) {
         UI_CloseAllPageLayerByZOrder();
         Util_FocusMCBuildMenu(MainCity_Type_Granary);
         game.run(10);
         StartCloseMainCityBuildPanel();
       }},
      {"builds",
       [](Newcomer& game) {
         UI_CloseAllPageLayerByZOrder();
         // The server's message is made up here, without an order from the player, so that a
         // construction ends in the middle of a guide.
         protocol::BuildingInfo granary;
         granary.set_id(9000);
         granary.set_type(MainCity_Type_Granary);
         granary.set_level(2);
         granary.set_pos(GetMapManager().GetBuildingPosInfoByType(MainCity_Type_Granary).PosID);
         game.deliver(BUILD_COMPLETE_NTF, granary);
         game.run(10);
       }},
      {"reconnects",
       [](Newcomer& game) {
         // Leaves the message box open. The call of follow after the distraction confirms it.
         game.server.CutConnections();
         game.until([] { return UI_HasPageLayer("UI/ui_messageBoxHyperlink"); });
       }},
      {"closes the game",
       [](Newcomer& game) {
         game.start();
         game.enterCity();
       }},
  };
  // 23 and 24 are unfinished too but aren't expected, as with the first player of the test above.
  const std::set<int> guides = {39, 40, 25, 33, 8, 41};
  for (const auto& [name, act] : kDistractions) {
    SCOPED_TRACE(name);
    Newcomer game({23, 24, 39, 40, 25, 33, 8, 41});
    game.server.world.senate = 1;
    ASSERT_TRUE(game.enterCity());
    std::set<int> guidesMet;
    // Remembers the steps that were already interrupted. Each one distracts the player once. When
    // it asks again, he follows it, otherwise he would never get past it.
    std::set<const Command*> distractedAt;
    const auto isAsked = [] { return Cinematic_Guide_IsSpeaking() || Cinematic_Guide_AsksForTouch(); };
    // Looks at every frame, because a guide may ask for something during a distraction, between
    // two rounds of the loop. The previous handler is captured by value and still has to run.
    // Calling game.onFrame here instead would never end.
    game.onFrame = [&, serve = game.onFrame] {
      serve();
      if (isAsked()) guidesMet.insert(Cinematic_Guide_GetRunningScript());
    };
    for (int i = 0; i < 2000 && guidesMet != guides; ++i) {
      game.run(0.3);
      if (isAsked() && distractedAt.insert(Cinematic_GetCommand()).second) act(game);
      game.follow();
      // Gives the player time to follow a guide first. Only in every 20th round, after about six
      // seconds, does he look around, and only if no guide is running.
      if (i % 20 == 0 && !Gamelogic_IsGuideRunning()) game.lookAround();
    }
    EXPECT_EQ(guidesMet, guides);
  }
}
