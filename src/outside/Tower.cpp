/*
 * Keeps the number of enemy marches and a flag that a guide can set, and derives the attack
 * warning from the two. The setters don't touch the red frame; Tower_Enemy_UpdateShowWarning
 * applies it, so it has to run after either value changes.
 */
#include "outside/Tower.h"

#include "Enum/MenuBar.h"
#include "Titan/Missions.h"
#include "UISystem/UI.h"
#include "core/Module.h"
#include "core/UserRecords.h"
#include "host/Log.h"

using zgame::Note;

namespace {
constexpr char kPage[] = "UI/Tower_Enemy";

struct State {
  int m_marches = 0;
  bool m_forced = false;
} state;

// Shows how many enemy armies march to the city. The server sends only their number.
void ShowEnemies() {
  const Page page = UI_GetPageLayerByName(kPage);
  // The number may change while the page is closed. It stays in the state, and
  // Tower_Enemy_OpenPage shows it later.
  if (!page) return;
  if (state.m_marches > 0) Say(page, "Enemies", "LC_BUILD_Tower_Enemies", {state.m_marches});
  else Say(page, "Enemies", "LC_BUILD_Tower_Peace");
}
}  // namespace

void Tower_Enemy_SetTowerWaringCnt(int marches) {
  state.m_marches = marches;
  ShowEnemies();
}
void Tower_Enemy_IsFGuideForceRedWarning(bool show) { state.m_forced = show; }
// Shows a red frame around the screen during the warning.
void Tower_Enemy_UpdateShowWarning() {
  const Page bar = UI_GetPageLayerByName("UI/ui_mainmenubar");
  UI_Find(bar, MenuBar::kAttackFrame).setVisible(Tower_Enemy_IsShowAttackLineWarning());
  Note(__func__);
}
// With 0 marches and the guide's flag set, this returns true while Tower_Enemy_IsAttacked returns
// false.
bool Tower_Enemy_IsShowAttackLineWarning() { return Tower_Enemy_IsAttacked() || state.m_forced; }
bool Tower_Enemy_IsAttacked() { return state.m_marches > 0; }

void Tower_Enemy_OpenPage() {
  const Page page = UI_OpenAnew(kPage, "LC_BUILD_Name_Tower");
  const Layout titan = UI_AddRow(UI_GetListView(page, "Marches"), UI_GetNode(page, "Row"));
  titan.setIntUserData(g_Tower_Enemy_TitanAwark);
  Say(titan, "Name", "LC_BUILD_Menu_Titans");
  Say(titan, "Detail", "LC_COMMON_View");
  OnTouch(titan, "Detail", TitanTask_OpenAwakenPage);
  ShowEnemies();
}

void Tower_Option_ClosePage() { Note(__func__); }
// Drops the guide's flag together with the number of marches.
void Tower_Enemy_ClearData() { state = {}; }
void Tower_Enemy_PerClear() { state = {}; }

MODULE(Pages, Tower) { state = {}; }
