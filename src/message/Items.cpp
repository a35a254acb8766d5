#include "hero/HeroHall.h"
#include "host/calls.h"

void CommMsg_OnUSER_ITEMS_NTF_CPPCallback() { Hero_Hall_RefreshTab3(); }
