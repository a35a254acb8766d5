/*
 * Registers what follows when the back key closes the chests page: the main menu bar returns, then
 * the progress refresh notes its name.
 */
#include "event/Barbarian.h"

#include "gamestate/DeviceEvents.h"
#include "host/Log.h"
#include "host/ZGUtils.h"
#include "ui/MainMenuBar.h"

// No chests are kept yet.
bool Barbarian_CheckNotice() { return false; }
bool Barbarian_NeedShow() { return false; }
void Barbarian_RefreshProg() { zgame::Note(__func__); }

void Barbarian_Load() {
  OnClosedByBackKey("UI/Barbarian_chests", [] {
    zgame::CZGUtils::FocusDesBack(0.2);
    MainMenu_ShowMainMenuBar();
    Barbarian_RefreshProg();
  });
}
