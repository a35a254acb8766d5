#pragma once
#include <cstdint>

// The lord of a temple of the peak battle, and what he may do.
void TopBattle_PopMenuDetail_OpenPage(int tileX, int tileY, int sequenceID);  // of that temple
void TopBattle_PopMenuDetail_OpenTitleEmploy(int64_t userID);                 // gives him a title
void TopBattle_PopMenuDetail_OpenTitleEmploy2(int64_t userID);                // one of the final temple
