#pragma once
#include <cstdint>
#include <utility>
#include <vector>

#include "UISystem/Changed.h"
#include "UISystem/Widgets.h"
#include "core/ItemList.h"

namespace protocol {
class EquipUpgrade;
}

// The forge makes one piece of the god hero's gear at a time: a new one, or the next quality of one that the player has.

extern Changed Gear_Changed;  // a piece, its runes, or the forge

void GearForge_Ask(const protocol::EquipUpgrade& request);
std::pair<int64_t, int64_t> GearForge_GetUpgradeTime();  // start and end; 0 while nothing is forged
bool GearForge_IsRunning();
bool GearForge_GetGearInForge(int64_t protoID);  // this very piece is being raised
int GearForge_GetCurrInForgeGearID();            // what comes out; -1 for nothing
zgame::DataRow GearForge_GetGearData();          // what lies in it; an empty row for nothing
std::string GearForge_GetCurPorgGearName();      // and its name

// A running forge on any page: "Title", "Bar" and "TimeLeft", the buttons "SpeedUp" and "Cancel". False, and hidden, when
// none runs.
bool ShowForge(const Node& panel);

// What it takes to forge a row of DataFileEquipment. Materials of a lower quality count: they can become what is needed.
ItemList GearForge_GetItems(int gearID);
bool GearForge_IsEnoughItem(int itemID, int64_t count);
struct Requirements {
  int met = 0, all = 0;  // the piece that is raised is one of them
};
Requirements GearForge_ProgressByGearID(int gearID);
bool GearForge_CanCompose(int gearID);
bool GearForge_CanLvlUp(int gearID);  // the next quality can be forged now
int GearForge_GetLowGearID(int gearID);
bool GearForge_HasCanCompse();  // the forge is free, and some piece can be raised
