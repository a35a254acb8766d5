/*
 * Decides whether the warning of an attack shows. Callers set a number of marches and a flag that
 * forces the warning, and loading and both logout clears reset the two together.
 */
#include "ui/Tower.h"

#include "gamestate/DeviceEvents.h"
#include "gamestate/LogoutCleanup.h"
#include "host/Log.h"

using zgame::Note;

namespace {
struct State {
  int m_marches = 0;
  bool m_forced = false;
} state;
}  // namespace

void Tower_Enemy_SetTowerWaringCnt(int marches) { state.m_marches = marches; }
void Tower_Enemy_IsFGuideForceRedWarning(bool show) { state.m_forced = show; }
void Tower_Enemy_UpdateShowWarning() { Note(__func__); }
// Either condition is enough: no marches with the flag set gives true, and so does one march
// without it.
bool Tower_Enemy_IsShowAttackLineWarning() { return state.m_marches > 0 || state.m_forced; }

void Tower_Option_ClosePage() { Note(__func__); }
void Tower_Enemy_ClearData() { state = {}; }
void Tower_Enemy_PerClear() { state = {}; }

void Tower_Load() {
  state = {};
  Logout_OnCleanUp(LogoutPlace::Tower_Enemy, Tower_Enemy_PerClear);
  Logout_OnCleanUp(LogoutPlace::Tower_Enemy_Data, Tower_Enemy_ClearData);
  OnClosedByBackKey("UI/Tower_Option", Tower_Option_ClosePage);
}
