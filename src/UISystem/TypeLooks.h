#pragma once
#include <string_view>

#include "host/DataManager.h"

// Small look-ups that pages of many features share.
std::string_view CommUIFunc_GetTitanStartIconByStarLv(int starLevel);
std::string_view CommUIFunc_GetGodIconByID(int godId);            // an unknown god looks like the first
void CommUIFunc_PlayEffAudioByBuildingType(int buildingType);     // the sound of a city building that is tapped
zgame::DataRow CommUIFunc_GetWarriorDataByCfgId(int monsterId, bool leader = false);  // the first of a monster's warriors
