#pragma once

// The lord of a temple of the peak battle, and what he may do.
void TopBattle_PopMenuDetail_OpenPage(int tileX, int tileY, int sequenceID);  // of that temple
