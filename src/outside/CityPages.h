#pragma once

// The pages of the city walls and the diamond cave.

// The city walls. They burn until their endurance is full again.
int CityWall_Repair_CurMaxWallEndure();
void CityWall_Repair_RefreshPage();

// The diamond cave.
bool DiamondHole_IsShowBubble();
void DiamondHole_RefreshOtherInfo();
void DiamondHole_PerClear();
