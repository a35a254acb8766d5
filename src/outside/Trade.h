#pragma once

// The hall of the trading post: what its farmers work on, and who and what else works for the player.
bool Trade_New_Hall_HasFarmerToEmploy();  // as far as the hall was ever opened
void Trade_New_Hall_PerClear();

// ---- Only for stand-in pages
void Trade_New_Hall_OpenPage();
