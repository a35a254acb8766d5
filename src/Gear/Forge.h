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

// The forge makes one piece of gear at a time: a new one, or the next quality of one that the player owns.

extern Changed Gear_Changed;  // reports changes on the gear pages, such as gear, runes and the forge

void GearForge_Ask(const protocol::EquipUpgrade& request);
std::pair<int64_t, int64_t> GearForge_GetUpgradeTime();  // start and end, server time in ms, as last received; 0 for none
bool GearForge_IsRunning();
bool GearForge_GetGearInForge(int64_t protoID);  // returns whether the forge is upgrading this piece
int GearForge_GetCurrInForgeGearID();            // the row ID of the gear that the forge will finish; -1 for none
zgame::DataRow GearForge_GetGearData();          // the row of the gear in the forge, before an upgrade; empty for none
std::string GearForge_GetCurPorgGearName();

// Shows the running forge in a panel with "Title", "Bar", "TimeLeft" and the buttons "SpeedUp" and "Cancel". Hides the panel
// and returns false if nothing is forged.
bool ShowForge(const Node& panel);

// Returns the materials needed to forge a row of DataFileEquipment. GearForge_IsEnoughItem also counts lower qualities of a
// material, because they can be composed into the needed one.
ItemList GearForge_GetItems(int gearID);
bool GearForge_IsEnoughItem(int itemID, int64_t count);
struct Requirements {
  int met = 0, all = 0;  // number of requirements: the materials, and a piece of the quality below
};
Requirements GearForge_ProgressByGearID(int gearID);
bool GearForge_CanCompose(int gearID);
bool GearForge_CanLvlUp(int gearID);  // returns whether the player has the piece and the materials for its next quality
int GearForge_GetLowGearID(int gearID);
bool GearForge_HasCanCompse();  // returns whether the forge is free and at least one piece can be upgraded
