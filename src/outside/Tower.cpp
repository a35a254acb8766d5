#include "outside/Tower.h"

#include "UISystem/UIManager.h"
#include "core/LogoutCleanup.h"
#include "core/Module.h"
#include "gamestate/DeviceEvents.h"
#include "host/Log.h"
#include "outside/MainMenuBarPage.h"

using zgame::Note;

namespace {
struct State {
  int m_marches = 0;
  bool m_forced = false;
} state;
}  // namespace

void Tower_Enemy_SetTowerWaringCnt(int marches) { state.m_marches = marches; }
void Tower_Enemy_IsFGuideForceRedWarning(bool show) { state.m_forced = show; }
// The edge of the screen is red while armies come.
void Tower_Enemy_UpdateShowWarning() {
  const Page bar = UI_GetPageLayerByName("UI/ui_mainmenubar");
  UI_Find(bar, MenuBar::kAttackFrame).setVisible(Tower_Enemy_IsShowAttackLineWarning());
  Note(__func__);
}
bool Tower_Enemy_IsShowAttackLineWarning() { return state.m_marches > 0 || state.m_forced; }

void Tower_Option_ClosePage() { Note(__func__); }
void Tower_Enemy_ClearData() { state = {}; }
void Tower_Enemy_PerClear() { state = {}; }

MODULE(Pages, Tower) {
  state = {};
  Logout_OnCleanUp(LogoutPlace::Tower_Enemy, Tower_Enemy_PerClear);
  Logout_OnCleanUp(LogoutPlace::Tower_Enemy_Data, Tower_Enemy_ClearData);
  OnClosedByBackKey("UI/Tower_Option", Tower_Option_ClosePage);
}
