#include "hero/GrowthShow.h"

#include "host/Log.h"

using zgame::Note;

void Hero_Detail_LvupShow(int, int) { Note(__func__); }
void Hero_Detail_AdvanceLvupShow(const protocol::BaseHero&, const protocol::BaseHero&) { Note(__func__); }
