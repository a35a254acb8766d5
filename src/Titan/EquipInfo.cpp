#include "Titan/EquipInfo.h"

#include "host/Log.h"

void TitanEquipInfo_OpenPage(int id, int) { zgame::Note("TitanEquipInfo_OpenPage " + std::to_string(id)); }
