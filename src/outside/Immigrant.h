#pragma once
#include <cstdint>

// Relocation to another kingdom, during an event that allows it.
int Immigrant_GetLastImmigrantType();  // the event for the kingdom in view: SOLO_EVENT_IMMIGRATION_A or _B; 0 for none
int64_t Immigrant_GetCurServerLimitPower(int serverID);
void Immigrant_CloseImmigrantRequestPage();
