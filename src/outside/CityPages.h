#pragma once

// The pages of single buildings.

// The city walls. They lose endurance while the city burns.
int CityWall_Repair_CurMaxWallEndure();
void CityWall_Repair_RefreshPage();

// The diamond cave.
bool DiamondHole_IsShowBubble();
void DiamondHole_RefreshOtherInfo();
void DiamondHole_PerClear();
