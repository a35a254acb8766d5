#pragma once
#include <cstdint>

// Moves to another server.
int Immigrant_GetLastImmigrantType();  // the event in force: SOLO_EVENT_IMMIGRATION_A or _B; 0 for none
int64_t Immigrant_GetCurServerLimitPower(int serverID);
void Immigrant_CloseImmigrantRequestPage();
