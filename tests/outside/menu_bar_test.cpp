/*
 * Checks the main menu bar, which shows marches, warnings, tasks and buttons that depend on the
 * state of the game, and the finger by which a guide points at a control. Most tests build a city
 * without a server, change its data or deliver a message, and then look at the bar's nodes. Those
 * that move between scenes or follow advice enter the city of an online game and wait until the
 * change has happened.
 */
#include "Cinematic/Focus.h"
#include "Enum/Cmd.h"
#include "Enum/GameState.h"
#include "Enum/MenuBar.h"
#include "UISystem/UIManager.h"
#include "core/Time.h"
#include "host/ProgManager.h"
#include "host/Screen.h"
#include "outside/MainMenuBar.h"
#include "outside/Tower.h"
#include "protobuf/building.pb.h"
#include "protobuf/march.pb.h"
#include "support/City.h"
#include "support/Online.h"

using namespace MenuBar;

namespace {
Page Bar() { return UI_GetPageLayerByName("UI/ui_mainmenubar"); }

// Puts a march straight into the progress manager, without a message from the server. Times are in
// milliseconds: 10 seconds end at the current time plus 10000.
void March(int id, const char* target, double seconds) {
  const zgame::CZGBaseData march = zgame::CZGBaseData::create();
  zgame::ZGProperty fields = march.GetSubParam();
  fields.SetInt("ProgType", enProgType_March);
  fields.SetInt("ProgID", id);
  fields.SetInt64("ProgStart", GetCurrServerTime());
  fields.SetInt64("ProgEnd", GetCurrServerTime() + static_cast<int64_t>(seconds * 1000));
  fields.SetString("DstName", target);
  GetProgManager().AddProgData(march);
}
}  // namespace

TEST(MenuBar, ShowsMarchesUntilTheyArrive) {
  City game;
  March(1, "Farm", 10);
  March(2, "Camp", 20);
  MainMenuBar_OpenMainMenuBarForState(enGameState_MainCity);
  const ListView marches = UI_GetListView(Bar(), kMarches);
  ASSERT_EQ(marches.getItemsCount(), 2);
  game.run(5);
  // Five of ten seconds have passed, so the bar is half full; the tolerance allows for the length
  // of a frame.
  EXPECT_NEAR(UI_GetLoadingBar(marches.getItem(0), kMarchWay).getPercent(), 50, 2);
  game.run(6);
  // After eleven seconds the first march has arrived. The second, which takes twenty, moves up
  // into row 0.
  ASSERT_EQ(marches.getItemsCount(), 1);
  EXPECT_EQ(UI_GetText(marches.getItem(0), kMarchTarget).getString(), "Camp");
}

TEST(MenuBar, ShowsAMarchWhenItStarts) {
  City game;
  MainMenuBar_OpenMainMenuBarForState(enGameState_MainCity);
  protocol::MarchNtfInfo march;
  march.mutable_simplemarch()->set_marchid(1);
  // The march is announced two seconds before it starts, and until then it must have no row.
  march.mutable_simplemarch()->set_progstart(GetCurrServerTime() + 2000);
  march.mutable_simplemarch()->set_progend(GetCurrServerTime() + 12000);
  game.deliver(MARCH_NTF, march);
  EXPECT_EQ(UI_GetListView(Bar(), kMarches).getItemsCount(), 0);
  game.run(2);
  const ListView marches = UI_GetListView(Bar(), kMarches);
  ASSERT_EQ(marches.getItemsCount(), 1);
  // The message names no target, so the row falls back to a general text.
  EXPECT_EQ(UI_GetText(marches.getItem(0), kMarchTarget).getString(), GetGameTextChar("LC_COMMON_Marching1"));
}

TEST(MenuBar, EventButtonNeedsASenateLevel) {
  for (const int level : {1, 2, 3}) {
    SCOPED_TRACE(level);
    // The level is set when the city is built, which tests the bar as it opens. The message below
    // repeats the same level and tests the update of an open bar.
    City game{{MainCity_Type_Senate, level}};
    MainMenuBar_OpenMainMenuBarForState(enGameState_MainCity);
    EXPECT_EQ(UI_GetNode(Bar(), kEvents).isVisible(), level == 3);
    protocol::BuildingInfo senate;
    senate.set_id(City::id(MainCity_Type_Senate));
    senate.set_type(MainCity_Type_Senate);
    senate.set_level(level);
    senate.set_pos(City::place(MainCity_Type_Senate));
    senate.set_status(BSTATUS_NORMAL);
    game.deliver(BUILD_COMPLETE_NTF, senate);
    EXPECT_EQ(UI_GetNode(Bar(), kEvents).isVisible(), level == 3);
  }
}

// Some tasks have a red dot. A finished building changes the recommended task.
TEST(MenuBar, RedDotFollowsTheRecommendedTask) {
  City game;
  MainMenuBar_OpenMainMenuBarForState(enGameState_MainCity);
  // Kept across the message, so the bar has to change this node rather than replace it.
  const Node mark = UI_GetNode(Bar(), kTaskRed);
  EXPECT_TRUE(mark.isShown());
  protocol::BuildingInfo barracks;
  barracks.set_id(City::id(MainCity_Type_Barracks));
  barracks.set_type(MainCity_Type_Barracks);
  barracks.set_level(1);
  barracks.set_pos(City::place(MainCity_Type_Barracks));
  game.deliver(BUILD_COMPLETE_NTF, barracks);
  EXPECT_FALSE(mark.isShown());
}

TEST(MenuBar, AdviceOpensASuggestedPage) {
  Online game;
  ASSERT_TRUE(game.enterCity());
  ASSERT_TRUE(game.tap("UI/ui_mainmenubar", kAdvice));
  EXPECT_TRUE(zgame::Screen_Tap(UI_GetListView(UI_GetPageLayerByName("UI/InGameHelper"), "Ways").getItem(0)));
  // The suggested page needn't open at once, so the test waits for it.
  EXPECT_TRUE(game.until([] { return UI_HasPageLayer("UI/Hero_Hall"); }));
}

TEST(MenuBar, TempleListIsOnTheWorldMapOnly) {
  Online game;
  ASSERT_TRUE(game.enterCity());
  // The game starts in the city, so the first tap leads to the world map and the second one back.
  for (const int scene : {enGameState_WildMap, enGameState_MainCity}) {
    ASSERT_TRUE(game.tap("UI/ui_mainmenubar", kSwitch));
    ASSERT_TRUE(game.until([&] { return game.state() == scene; }));
    // The state can change before the bar has followed, which gets three more seconds.
    game.run(3);
    EXPECT_EQ(UI_GetNode(Bar(), kTempleList).isVisible(), scene == enGameState_WildMap);
  }
}

TEST(MenuBar, WarnsOfAttacksWhileTheyLast) {
  City game;
  MainMenuBar_OpenMainMenuBarForState(enGameState_MainCity);
  // The second pass ends the attack, which has to remove the frame and the button again.
  for (int marches : {1, 0}) {
    Tower_Enemy_SetTowerWaringCnt(marches);
    game.run(1);
    EXPECT_EQ(UI_GetNode(Bar(), kAttackFrame).isVisible(), marches > 0);
    EXPECT_EQ(UI_GetNode(Bar(), kAttackWarning).isVisible(), marches > 0);
  }
  // No real attack is left from the loop, so whatever is visible now comes from the guide alone.
  Tower_Enemy_IsFGuideForceRedWarning(true);
  game.run(1);
  EXPECT_TRUE(UI_GetNode(Bar(), kAttackFrame).isVisible());
  EXPECT_FALSE(UI_GetNode(Bar(), kAttackWarning).isVisible()) << "the button shows attacks that a guide only pretends";
}

TEST(MenuBar, ShowsAButtonWhileItsFeatureAllowsIt) {
  // The registered condition refers to this variable. It is declared before the game and so
  // outlives it.
  bool runs = false;
  City game;
  MainMenuBar_ShowWhen(kGoldenAge, [&] { return runs; });
  for (const bool opened : {true, false}) {
    runs = opened;
    MainMenuBar_OpenMainMenuBarForState(enGameState_MainCity);
    EXPECT_EQ(UI_GetNode(Bar(), kGoldenAge).isShown(), runs);
    // Reverses the answer while the bar is open: in the first pass the button is shown at opening
    // and hidden by the refresh, in the second the other way round.
    runs = !opened;
    MainMenuBar_Refresh(kGoldenAge);
    EXPECT_EQ(UI_GetNode(Bar(), kGoldenAge).isShown(), runs);
  }
  // No condition was registered for this button.
  EXPECT_FALSE(UI_GetNode(Bar(), kServerWar).isShown()) << "a button without a feature is shown";
}

// The first tap removes the finger and also taps the control.
TEST(Focus, FingerDisappearsWhenTheControlIsTapped) {
  City game;
  MainMenuBar_OpenMainMenuBarForState(enGameState_MainCity);
  const Button bag = UI_GetButton(Bar(), kBag);
  for (const bool onControl : {false, true}) {
    int touched = 0;
    Button(bag).addTouchEventListener([&] { ++touched; });
    EXPECT_TRUE(Cinematic_Guide_FocusControl(bag, {.closeWhenTouched = true, .onControl = onControl}));
    // The finger is either a child of the button or in a layer of its own, but it has the same tag
    // in both cases.
    const Node finger = UI_GetNode(onControl ? Node(bag) : UI_GetPageLayerByName("UI/ui_guide_Focus"), 13);
    EXPECT_TRUE(finger.isShown());
    EXPECT_NEAR(finger.getWorldPosition().x, bag.getWorldPosition().x, 1);
    EXPECT_NEAR(finger.getWorldPosition().y, bag.getWorldPosition().y, 1);
    // Taps a place on the screen, not the button, so the tap meets whatever lies on top there. It
    // must still reach the button once.
    zgame::Screen_TapAt(bag.getWorldPosition());
    EXPECT_EQ(touched, 1) << onControl;
    EXPECT_FALSE(finger.isShown());
  }
}
