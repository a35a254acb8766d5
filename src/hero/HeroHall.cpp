#include "hero/HeroHall.h"

#include "host/Log.h"

void Hero_Hall_RedPointUpdateCallback(int updateType) { zgame::Note("Hero_Hall_RedPointUpdateCallback"); }
void Hero_Hall_RefreshTab3() { zgame::Note("Hero_Hall_RefreshTab3"); }
