#include "Titan/Missions.h"

#include "outside/NotAvailable.h"

bool TitanTask_HasAvailableTask() { return false; }  // no missions are kept yet
void TitanTask_OpenAwakenPage() { NotAvailable(__func__); }
