#pragma once
#include <string>

#include "Titan/Roster.h"

// The building that repairs damaged titans, one after the other, or at once for diamonds.
void Titan_OpenRepairBuildingPage();
void Titan_RefreshRepairBuildingPage();

constexpr int kRepairBySoldiers = 0;  // the kind of a repair at once by soldiers; all others are TITAN_REPAIR_PROG...
void Titan_AskForRepair(int titanId, int kind);

// Return damaged titans: all of them, the best first; the one under repair; and one by its ID.
TitanList Titan_InitRepairTitanList();
Titan Titan_GetCurrRepairingTitanInfo();
std::string Titan_GetCurrRepairingTitanName();  // "" if no titan is under repair
Titan Titan_GetSelRepairTitanInfo(int titanId);
void Titan_InitSelRepairTitanID();  // selects the best damaged titan on the page

// Refresh parts of the open page.
void Titan_RefreshRepairPageDiamond();
void Titan_RefreshRepairPageProgPanel();
void Titan_RefreshRepairPageBodyContent();
void Titan_RefreshRepairPageList();
void Titan_SetRepairListTitanPanel(const zgame::Node& row);
void Titan_SetClickViewInRepairList();
