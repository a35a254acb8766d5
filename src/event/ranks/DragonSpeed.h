#pragma once
#include <cstdint>

// The races of the dragon war: which alliance, and which player, has dealt the dragon a certain damage first.
int64_t EventGetDragonBattleLostLimitAttack(int eventType);  // that damage
