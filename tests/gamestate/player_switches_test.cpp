/*
 * Changes player options one at a time and checks that the others keep their values, then checks
 * that the red dot for tasks obeys both its switch and the game state.
 */
#include "gamestate/PlayerSwitches.h"

#include "Enum/AccountKey.h"
#include "Enum/City.h"
#include "Enum/GameState.h"
#include "UISystem/UIManager.h"
#include "core/AccountData.h"
#include "core/Flags.h"
#include "core/Host.h"
#include "host/AccountData.h"
#include "host/GameLogic.h"
#include "outside/MainMenuBar.h"
#include "support/City.h"

TEST(PlayerSwitches, ChangingOneOptionKeepsTheOthers) {
  Game game;
  EXPECT_TRUE(Util_IsAPEnable() && Util_IsSpearEnable()) << "in a fresh game, all options are on";
  Util_SetAPEnable(false);
  EXPECT_FALSE(Util_IsAPEnable());
  EXPECT_TRUE(Util_IsSpearEnable() && AccountData_GetMapMenuStyleFlag());
  AccountData_SetMapMenuStyleFlag(false);
  Util_SetAPEnable(true);
  // A set bit means that an option is off. At this point AP is on again and only the map menu
  // style is off, so the word must be exactly bit 5, which is 32.
  EXPECT_EQ(g_notFlags, 1u << 5);

  GetAccountData().SetInt64Param(Account::UserMisc, Util_AddFlag(0, USER_MISC_BIT_YALADA));
  EXPECT_TRUE(Util_CheckHasUserMisc(USER_MISC_BIT_YALADA));
  EXPECT_FALSE(Util_CheckHasUserMisc(USER_MISC_BIT_IN_YALADA));
}

TEST(PlayerSwitches, HidesTheTasksRedDotOnTheWorldMap) {
  for (const int state : {enGameState_MainCity, enGameState_WildMap}) {
    City game;
    zgame::CGameLogic::GetInstance().PutInState(state);
    Util_SetTaskRedBarEnable(false);  // before the menu bar opens
    MainMenuBar_OpenMainMenuBarForState(state);
    const Node mark = UI_GetNode(UI_GetPageLayerByName("UI/ui_mainmenubar"), 192);
    EXPECT_FALSE(mark.isShown());
    Util_SetTaskRedBarEnable(true);
    // The mark was looked up before the switch changed, so the open menu bar must update this node
    // itself.
    EXPECT_EQ(mark.isShown(), state == enGameState_MainCity);
    EXPECT_TRUE(Util_IsTaskRedBarEnable());
  }
}
