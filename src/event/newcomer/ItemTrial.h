#pragma once
#include "event/EventPage.h"

// An event about scrolls that are used on the world map, and the chests that hold them.
void Event_DefeatXerxes_OpenItemPage(int kind);  // 1 or 2: what the player can use
