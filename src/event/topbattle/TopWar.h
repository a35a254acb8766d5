#pragma once
#include <cstdint>

// The war for the temples of the top battle.
int64_t Event_TheTopWar_GetCurrentFightTime();  // milliseconds left of the fight that goes on; 0 when there is none
