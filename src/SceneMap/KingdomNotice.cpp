/*
 * Tells the player which kingdom the map shows. The account holds the server in view and the
 * server where the player is; if they differ, the player only watches, so the notice appears and
 * RefusedAbroad stops actions. Both refresh functions write to the main menu bar and do nothing
 * while it doesn't exist.
 */
#include "SceneMap/KingdomNotice.h"

#include "Enum/GameState.h"
#include "SceneMap/MapCamera.h"
#include "UISystem/Tips.h"
#include "UISystem/UI.h"
#include "core/Host.h"
#include "core/Session.h"
#include "host/AccountData.h"
#include "host/GameLogic.h"
#include "outside/MainMenuBarPage.h"

namespace {
std::string Notice(int server) {
  if (server == Util_GetTopBattleServerID()) return GetGameTextChar("LC_TopBattlefield_Browse_tips2");
  return GameTextStringReplaceTab(GetGameTextChar("LC_MAP_Watch_Kingdom_Tips"), {server});
}
}  // namespace

void worldmap_setViewOtherServerNotice() {
  const Page bar = UI_GetPageLayerByName("UI/ui_mainmenubar");
  if (!bar || GetGameLogicManager().GetCurrentStateType() != enGameState_WildMap) return;
  const int server = GetAccountData().GetCurrentViewServerID();
  const bool abroad = server != GetAccountData().GetLocationServerID();
  Text notice = UI_GetText(bar, MenuBar::kNotice);
  // The text is emptied as well as hidden, so no old kingdom's name stays in it at home.
  notice.setString(abroad ? Notice(server) : "");
  notice.setVisible(abroad);
  Show(bar, MenuBar::kNoticeBack, abroad);
}

void worldmap_refreshCenterCoordinateWidget(int x, int y) {
  const Page bar = UI_GetPageLayerByName("UI/ui_mainmenubar");
  if (!bar) return;
  const int server = GetAccountData().GetCurrentViewServerID();
  Write(bar, "Coordinates",
        "#:" + std::to_string(server) + " X: " + std::to_string(x) + "  Y: " + std::to_string(y));
  worldmap_refreshDistanceFromMyCityBrand(bar, server == GetAccountData().GetLocationServerID(), zgame::Tile{x, y});
}

// Call this before an action and give up if it returns true. The player has then already seen the
// reason.
bool RefusedAbroad() {
  if (GetAccountData().GetCurrentViewServerID() == GetAccountData().GetLocationServerID()) return false;
  TipsManager_ShowTips(GetGameTextChar("LC_MAP_Forbid_Oper_ForKingdom_Tips"));
  return true;
}
