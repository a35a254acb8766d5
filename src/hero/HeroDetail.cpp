#include "hero/HeroDetail.h"

#include "host/Log.h"

void Hero_Detail_Open(int heroID, HeroFocus focus, int slot) {
  zgame::Note("Hero_Detail_Open " + std::to_string(heroID) + " " + std::to_string(focus) + " " + std::to_string(slot));
}
