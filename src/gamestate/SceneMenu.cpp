/*
 * Opens the main menu bar for the state, then runs the same four refreshes of red dots and buttons
 * whatever the state is.
 */
#include "gamestate/SceneMenu.h"

#include "event/gifts/DailySignIn.h"
#include "event/topbattle/KickBall.h"
#include "hero/RedPoints.h"
#include "outside/MainMenuBar.h"
#include "shopbag/ShopBag.h"

void SceneMenu_Open(int gameState) {
  MainMenuBar_OpenMainMenuBarForState(gameState);
  ShopBag_CheckRedPoint();
  Hero_Hall_RedPointUpdateCallback();
  UpdateMainBarSignBtn();
  TopBattle_Event_KickBall_RefreshMainmenubarSearchBtn();
}
