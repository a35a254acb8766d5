#include "hero/Awaken.h"

#include "core/Module.h"
#include "gamestate/DeviceEvents.h"
#include "host/Log.h"
#include "outside/NotAvailable.h"

bool g_hero_Awaken = false;

void Hero_Awaken_Open(int) { NotAvailable(__func__); }
void Hero_Awaken_PlayLvupEffect() { zgame::Note(__func__); }

MODULE(Features, Hero_Awaken) {
  g_hero_Awaken = false;
  OnClosedByBackKey("UI/Hero_Awaken_Pop", [] { g_hero_Awaken = false; });
}
