#include "outside/Immigrant.h"

#include "host/Log.h"

using zgame::Note;

int Immigrant_GetLastImmigrantType() { return 0; }
int64_t Immigrant_GetCurServerLimitPower(int) { return 0; }
void Immigrant_CloseImmigrantRequestPage() { Note(__func__); }
