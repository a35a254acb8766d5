#include "hero/HeroHall.h"

#include "core/Module.h"
#include "gamestate/DeviceEvents.h"
#include "host/Log.h"
#include "outside/NotAvailable.h"

using zgame::Note;

bool g_hero_Awaken = false;

void Hero_Hall_Open(int, int) { NotAvailable(__func__); }
void Hero_Hall_OpenCanSLGLvupHero() { NotAvailable(__func__); }
void Hero_Hall_OpenCanLvupHero() { NotAvailable(__func__); }
void Hero_Hall_OpenCanAdvanceHero() { NotAvailable(__func__); }
void Hero_Hall_OpenCanTrainHero() { NotAvailable(__func__); }
void Hero_Hall_RedPointUpdateCallback(int) { Note(__func__); }
void Hero_Hall_RefreshTab3() { Note(__func__); }
void Hero_Hall_RefreshHeroBanner() { Note(__func__); }
void Hero_EquipCompose_Refresh() { Note(__func__); }
void Hero_Detail_RefreshTab3() { Note(__func__); }
void Hero_Employ_RefreshOtherInfo() { Note(__func__); }
void Hero_Train_RefreshOtherInfo() { Note(__func__); }
void Hero_Formation_RefreshOtherInfo() { Note(__func__); }

MODULE(Features, HeroHall) {
  g_hero_Awaken = false;
  OnClosedByBackKey("UI/Hero_Awaken_Pop", [] { g_hero_Awaken = false; });
}
