#include "hero/HeroDetail.h"

#include <string>

#include "Enum/MainCity.h"
#include "hero/HeroHall.h"
#include "hero/SLGLvup.h"
#include "host/Log.h"
#include "outside/BuildingLvup.h"
#include "outside/NotAvailable.h"

using zgame::Note;

void Hero_Detail_Open(int heroID, HeroFocus focus, int slot) {
  NotAvailable("Hero_Detail_Open " + std::to_string(heroID) + " " + std::to_string(focus) + " " + std::to_string(slot));
}
void Hero_Detail_Close() {}
void Hero_Detail_EventOpenBatchLvup() {
  Hero_Hall_Close();
  Hero_Detail_Close();
  Hero_SLGLvup_Close();
  BuildingLvup_OpenLvupPage(MainCity_Type_BathHouse);
}
void Hero_Detail_RefreshInfo() { Note(__func__); }
void Hero_Detail_RefreshTab3() { Note(__func__); }
void Hero_Detail_PlayLvupEffect() { Note(__func__); }
void Hero_Detail_PlayNewSkillPointEffect() { Note(__func__); }
