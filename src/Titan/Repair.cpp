#include "Titan/Repair.h"

#include "Titan/MainPage.h"

void Titan_OpenRepairBuildingPage() { Titan_OpenTianMainPage(); }
