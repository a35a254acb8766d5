#pragma once
#include "event/EventPage.h"

// An event with scrolls, which call monsters to the world map. Players find scrolls there or in chests.
void Event_DefeatXerxes_OpenItemPage(int kind);  // opens the page where the player uses scrolls of a kind, 1 or 2
