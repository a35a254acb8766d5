/*
 * Covers entering and leaving the city: the request for the rest of the account, the menu bar, the
 * map during a sea battle, and an action that is kept for later. The tests call the functions of
 * the state directly and then look at the pages and the sent requests. Order matters, since a
 * second entry must not repeat the request, and a kept action comes before the hint about
 * compensation.
 */
#include "support/City.h"
#include "Cinematic/Guide.h"
#include "Cinematic/GuideTable.h"
#include "Enum/Cmd.h"
#include "Enum/MenuBar.h"
#include "UISystem/UIManager.h"
#include "core/Session.h"
#include "gamestate/MainCityState.h"
#include "host/calls.h"

TEST(MainCityState, RequestsTheRestOfTheAccountOnlyOnce) {
  City city;
  gamestate_maincitystate_Enter();
  gamestate_maincitystate_Leave();
  gamestate_maincitystate_Enter();
  EXPECT_EQ(city.count(ENTER_CITY_PRE_REQ), 1);
  EXPECT_TRUE(UI_GetPageLayerByName("UI/ui_mainmenubar").isVisible());
}

// The menu bar of a new player is hidden until guides show it. If no guide starts, the player must see it at once.
TEST(MainCityState, ShowsTheMenuToANewPlayerWithoutAGuide) {
  City city;
  Guide_Filter_FilterGuide();
  // With an empty list the loop below would do nothing, and the test would no longer cover
  // finished guides.
  ASSERT_FALSE(g_Guide_Filter_tableNewbie.empty());
  // The player has finished these guides, but the server hasn't confirmed it yet.
  for (const int guide : g_Guide_Filter_tableNewbie) Cinematic_Guide_SetUnFinishGuideID(guide);
  gamestate_maincitystate_Enter();
  gamestate_maincitystate_SecondWaveMsgEnd();
  gamestate_maincitystate_Leave();
  gamestate_maincitystate_Enter();
  const Page menu = UI_GetPageLayerByName("UI/ui_mainmenubar");
  for (int panel : {MenuBar::kResources, MenuBar::kRight, MenuBar::kWorld}) EXPECT_TRUE(UI_GetNode(menu, panel).isVisible());
}

TEST(MainCityState, OpensTheMapDuringASeaBattle) {
  City city;
  Util_SetSeaBattleServerID(77);
  // The player is on the server of the sea battle, which leads to the map instead of the city. The
  // account is still requested, but the menu bar isn't created.
  GetAccountData().SetLocationServerID(77);
  gamestate_maincitystate_Enter();
  EXPECT_TRUE(city.wasSent(ENTER_CITY_PRE_REQ));
  EXPECT_TRUE(GetMapManager().IsCurrentInSeaBattle());
  EXPECT_FALSE(UI_GetPageLayerByName("UI/ui_mainmenubar"));
}

TEST(MainCityState, RunsTheLastActionBeforeTheHintAboutCompensation) {
  City city;
  gamestate_maincitystate_Enter();
  AccountData_SetShowBattleFailedAward(true);
  std::string done;
  gamestate_maincitystate_SetEnterFunc([&] { done += "first "; });
  // Only one action is kept, so this one replaces the first.
  gamestate_maincitystate_SetEnterFunc([&] { done += "second "; });
  EXPECT_TRUE(gamestate_maincitystate_MistOpenEndEnterFuncExecute());
  EXPECT_EQ(done, "second ");
  // A call that runs an action returns true and leaves the hint for the next call. The third call
  // must not request it again.
  EXPECT_FALSE(city.wasSent(WAR_SUPPLY_REQ));
  EXPECT_FALSE(gamestate_maincitystate_MistOpenEndEnterFuncExecute());
  EXPECT_FALSE(gamestate_maincitystate_MistOpenEndEnterFuncExecute());
  EXPECT_EQ(city.count(WAR_SUPPLY_REQ), 1);
  EXPECT_EQ(done, "second ");

  constexpr char kSpeech[] = "UI/ui_guide_TipBox";
  city.run(0.2);
  EXPECT_TRUE(city.tap(kSpeech, "Next"));
  EXPECT_FALSE(UI_HasPageLayer(kSpeech)) << "the dialog closes with the last text";
}
