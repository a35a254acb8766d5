/*
 * Brings the player to a tile of the world map, from whichever kingdom or screen the jump starts.
 * CommUIFunc_JumpToWorldMap either moves the camera at once or starts a load and leaves the
 * highlight to a function that runs on entering the map. Links in rich text reach it through
 * Hyperlinkcmd_Callback, which parses the command first.
 */
#include "SceneMap/map/WorldMapJump.h"

#include "Enum/GameState.h"
#include "Enum/Zorder.h"
#include "UISystem/UIManager.h"
#include "core/Host.h"
#include "core/Jump.h"
#include "core/Number.h"
#include "gamestate/Load.h"
#include "gamestate/ViewServer.h"
#include "host/AccountData.h"
#include "host/GameLogic.h"
#include "host/Log.h"
#include "host/calls.h"
#include "outside/BuildingFunc.h"
#include "outside/Chat.h"
#include "outside/Loading.h"
#include "outside/MainMenuBar.h"

void CommUIFunc_PlayMapFocusAnim(int tileX, int tileY) {
  GetGameLogicManager().GetCurGameMapLevel().PlayMapClickFocusAnim(tileX, tileY, true);
}

void CommUIFunc_JumpToWorldMap(int tileX, int tileY, int serverId) {
  Chat_Main_ForceCloseAllWindow();
  MainMenu_ShowMainMenuBar();
  // Must be resolved before the comparison below, or 0 would count as a foreign kingdom and start
  // a server switch.
  if (serverId == 0) serverId = GetAccountData().GetLocationServerID();
  const auto focusOnceShown = [=] {
    Loading_SetEnterFunc(enGameState_WildMap, [=] { CommUIFunc_PlayMapFocusAnim(tileX, tileY); });
  };

  if (serverId != GetAccountData().GetCurrentViewServerID()) {
    UI_CloseAllPageLayerByZOrder(enZorderUI);
    Call_SwitchServerByID(serverId, enGameState_WildMap, tileX, tileY);
    return focusOnceShown();
  }
  // In states other than these two, the jump ends here, with the chat closed and the menu bar
  // shown.
  switch (GetGameLogicManager().GetCurrentStateType()) {
    case enGameState_MainCity:
      // The tile is stored before the load starts, so that the map can open at the right place.
      GetGameLogicManager().SetEnterWildMapFocusTilePos(tileX, tileY);
      StartCloseMainCityBuildPanel();
      Loading_MistClose([] { gamestate_Start_load_WorldMap(); }, 0.60, 0.45);
      return focusOnceShown();
    case enGameState_WildMap:
      UI_CloseAllPageLayerByZOrder(enZorderUI);
      GetGameLogicManager().GetCurGameMapLevel().SetToCamera(tileX, tileY, true);
      return CommUIFunc_PlayMapFocusAnim(tileX, tileY);
  }
}

namespace {
// The command "1##120#340" shows tile (120, 340).
void Hyperlinkcmd_JumpToWorldMap(const JumpCommand& command) {
  // "1##120#340" has four parts, the second of them empty, so the tile is in parts 3 and 4. Links
  // name no server and thus lead to the kingdom of the player's city.
  if (command.size() >= 4) CommUIFunc_JumpToWorldMap(command.number(3), command.number(4));
}
}  // namespace

// Runs the command of a link in a rich text. 1 is the only command.
void Hyperlinkcmd_Callback(const std::string& parameter) {
  if (parameter.empty()) return;
  const JumpCommand command(parameter);
  zgame::Log("--------Hyper link Cmds: " + command.text(1));
  // Other commands are logged above and then ignored.
  if (ToNumber(command.text(1)) == 1) Hyperlinkcmd_JumpToWorldMap(command);
}
