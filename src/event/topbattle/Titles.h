#pragma once
#include <cstdint>

// The titles that the lord of a temple gives to a player.
void TopBattle_PopMenuDetail_OpenTitleEmploy(int64_t userID);
void TopBattle_PopMenuDetail_OpenTitleEmploy2(int64_t userID);  // those of the final temple
