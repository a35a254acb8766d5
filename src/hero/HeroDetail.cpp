#include "hero/HeroDetail.h"

#include <string>

#include "host/Log.h"
#include "outside/NotAvailable.h"

using zgame::Note;

void Hero_Detail_Open(int heroID, HeroFocus focus, int slot) {
  NotAvailable("Hero_Detail_Open " + std::to_string(heroID) + " " + std::to_string(focus) + " " + std::to_string(slot));
}
void Hero_Detail_Close() {}
void Hero_Detail_RefreshInfo() { Note(__func__); }
void Hero_Detail_RefreshTab3() { Note(__func__); }
void Hero_Detail_PlayLvupEffect() { Note(__func__); }
void Hero_Detail_PlayNewSkillPointEffect() { Note(__func__); }
