#pragma once

// A temple of the peak battle: who holds it, and what he may do.
void TopBattle_PopMenuDetail_OpenPage(int tileX, int tileY, int sequenceID);
