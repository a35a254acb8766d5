#pragma once

// The trading post, where the player assigns farmers to jobs and sees the prisoners and the occupied land.
bool Trade_New_Hall_HasFarmerToEmploy();  // false until the server has sent the data
void Trade_New_Hall_PerClear();

// ---- Only for stand-in pages
void Trade_New_Hall_OpenPage();
