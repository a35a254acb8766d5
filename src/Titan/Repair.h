#pragma once
#include <string>

#include "Titan/Roster.h"

// The building in which titans are repaired, one after the other, or at once for diamonds.
void Titan_OpenRepairBuildingPage();
void Titan_RefreshRepairBuildingPage();

constexpr int kRepairBySoldiers = 0;  // besides the kinds TITAN_REPAIR_PROG...
void Titan_AskForRepair(int titanId, int kind);

// The damaged ones, the best first; who of them is repaired now, and who is chosen on the page.
TitanList Titan_InitRepairTitanList();
Titan Titan_GetCurrRepairingTitanInfo();
std::string Titan_GetCurrRepairingTitanName();  // "" for none
Titan Titan_GetSelRepairTitanInfo(int titanId);
void Titan_InitSelRepairTitanID();  // chooses the first

// Parts of the open page.
void Titan_RefreshRepairPageDiamond();
void Titan_RefreshRepairPageProgPanel();
void Titan_RefreshRepairPageBodyContent();
void Titan_RefreshRepairPageList();
void Titan_SetRepairListTitanPanel(const zgame::Node& row);
void Titan_SetClickViewInRepairList();
