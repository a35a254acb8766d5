#include "event/quests/Barbarian.h"

#include "core/Module.h"
#include "gamestate/DeviceEvents.h"
#include "host/Log.h"
#include "host/ZGUtils.h"
#include "outside/MainMenuBar.h"

// No chests are kept yet.
bool Barbarian_CheckNotice() { return false; }
bool Barbarian_NeedShow() { return false; }
void Barbarian_RefreshProg() { zgame::Note(__func__); }

MODULE(Events, Barbarian) {
  OnClosedByBackKey("UI/Barbarian_chests", [] {
    zgame::CZGUtils::FocusDesBack(0.2);
    MainMenu_ShowMainMenuBar();
    Barbarian_RefreshProg();
  });
}
