/*
 * Enters the world map under different conditions and checks which parts of the menu bar are
 * visible and whether a stored entry action survives a logout. The state functions are called
 * directly, after PutInState has set the state that they expect.
 */
#include "Enum/GameState.h"
#include "Enum/MenuBar.h"
#include "UISystem/UIManager.h"
#include "core/Module.h"
#include "core/Session.h"
#include "gamestate/MainCityState.h"
#include "gamestate/WorldMapState.h"
#include "host/calls.h"
#include "support/City.h"

// The menu bar depends on the kingdom where the city is, but the notice on the kingdom in view.
TEST(WorldMapState, ShowsTheMenuBarAndNoticeForTheKingdom) {
  // In kingdom 77, the sea battle, the ship's bar replaces the normal one. The last row looks at
  // another kingdom, yet expects no notice, because the bar that would hold it doesn't exist.
  const struct {
    int location, viewed;
    bool ship, notice;
  } kCases[] = {{11, 11, false, false}, {11, 12, false, true}, {77, 77, true, false}, {77, 12, true, false}};
  City city;
  Util_SetSeaBattleServerID(77);
  GetGameLogicManager().PutInState(enGameState_WildMap);
  for (const auto& test : kCases) {
    SCOPED_TRACE(std::to_string(test.location) + " " + std::to_string(test.viewed));
    GetAccountData().SetLocationServerID(test.location);
    GetAccountData().SetCurrentViewServerID(test.viewed);
    gamestate_worldmapstate_Enter();
    EXPECT_EQ(UI_HasPageLayer("UI/Event_SeaPVP_mainmenubar"), test.ship);
    const Page bar = UI_GetPageLayerByName("UI/ui_mainmenubar");
    EXPECT_EQ(!bar, test.ship);
    EXPECT_EQ(UI_Find(bar, MenuBar::kNotice).isShown(), test.notice);
    // Leaving cleans up for the next row, whose entry must build its own bar.
    gamestate_worldmapstate_Leave();
  }
}

// After a reconnect, the second login batch ends while the player is on the world map.
TEST(WorldMapState, KeepsTheTaskBarHiddenAfterAReconnect) {
  City city;
  GetGameLogicManager().PutInState(enGameState_WildMap);
  gamestate_worldmapstate_Enter();
  gamestate_maincitystate_SecondWaveMsgEnd();
  const Page bar = UI_GetPageLayerByName("UI/ui_mainmenubar");
  EXPECT_TRUE(UI_GetNode(bar, MenuBar::kRight).isVisible());
  EXPECT_FALSE(UI_GetNode(bar, MenuBar::kTaskBar).isVisible());
}

TEST(WorldMapState, LogoutRemovesTheActionForTheNextEntry) {
  Game game;
  gamestate_worldmapstate_SetEnterFunc([] { ADD_FAILURE() << "the action of the previous player has run"; });
  reload_script_files();
  // False means that no action was stored any more. If it were still there, it would run here and
  // report the failure itself.
  EXPECT_FALSE(gamestate_worldmapstate_MistOpenEndEnterFuncExecute());
}
