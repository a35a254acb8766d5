#include "hero/Overview.h"

#include "host/Log.h"

void Hero_Overview_Open(int heroId) { zgame::Note("Hero_Overview_Open " + std::to_string(heroId)); }
