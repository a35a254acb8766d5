#pragma once
#include "practice/Map.h"

namespace practice {

// Lords of whom only events tell: who leads their ranks, and who fights beside the player.
inline constexpr Lord kLeaders[] = {{911, "Kora", "OAK", 0, 2, 5, 9400}, {912, "Milo", "OAK", 0, 1, 6, 8200}},
                      kFriends[] = {{913, "Thais", "PRC", 1, 2, 5, 9400}, {914, "Leon", "PRC", 1, 1, 6, 8200}};

}  // namespace practice
