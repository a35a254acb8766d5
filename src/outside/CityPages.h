#pragma once

// The pages of single buildings.

// The walls. Their endurance falls while the city burns.
int CityWall_Repair_CurMaxWallEndure();
void CityWall_Repair_RefreshPage();

// The trading post, which farmers work for.
void Trade_New_Hall_OpenPage();
bool Trade_New_Hall_HasFarmerToEmploy();
void Trade_New_Hall_PerClear();

// The diamond cave.
bool DiamondHole_IsShowBubble();
void DiamondHole_RefreshOtherInfo();
void DiamondHole_PerClear();
