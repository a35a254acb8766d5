// Jump commands that don't belong to a feature in this repository.
#include "Enum/GameState.h"
#include "UISystem/Tips.h"
#include "UISystem/UIManager.h"
#include "core/Host.h"
#include "core/Jump.h"
#include "core/Module.h"
#include "gamestate/Ways.h"
#include "host/GameLogic.h"
#include "outside/BuildingFunc.h"
#include "outside/Chat.h"
#include "outside/MainMenuBar.h"
#include "outside/Union.h"

namespace {
bool IsInCity() { return GetGameLogicManager().GetCurrentStateType() == enGameState_MainCity; }

// Closes the pages in any state, but switches to the world map only from the city. Elsewhere the
// command does no more than close pages.
void GoToMap() {
  UI_CloseAllPageLayerByZOrder();
  if (IsInCity()) MainMenuBar_SwitchToWMState();
}

void OpenChat(const JumpCommand& command) {
  // The channel is chosen first, so that the window opens with it.
  Chat_Main_SetCurrentActiveChannelType(command.number(2));
  Chat_Main_OpenMainWindow();
}
}  // namespace

MODULE(Features, Jumps) {
  Jump_On("comebackcity", [] { UI_CloseAllPageLayerByZOrder(); });
  Jump_On("entermap", GoToMap);
  // The building is looked up when the command runs, not when it is registered, so the choice fits
  // the city at that moment.
  Jump_On("focusbuilding", [] { Util_FocusMCBuildMenu(MainMenuBar_findLowestPriority(), kUpgradeButton); });
  // Here the command itself names the building, in its part 2.
  Jump_On("focusbuildingmenu", 2, [](const JumpCommand& command) { GoToBuild(command.number(2), kNoButton); });
  Jump_On("asarena", Union_Arena);
  Jump_On("openalliancemempage", GoToAlliance);
  Jump_On("openchat", 2, OpenChat);
  Jump_On("showtips", 1, [](const JumpCommand& command) { Tip(command.text(2)); });
}
