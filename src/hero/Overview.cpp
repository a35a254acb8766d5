#include "hero/Overview.h"

#include "outside/NotAvailable.h"

void Hero_Overview_Open(int heroId) { NotAvailable("Hero_Overview_Open " + std::to_string(heroId)); }
