#pragma once
#include <cstdint>

// The world boss, and the invasion of the cities.
namespace practice {

class Session;

// Sends the player's hit on the boss and the reward for it, and counts the damage. `part` is the life that the boss has
// lost, in percent.
void TellOfBlow(Session& session, int boss, int64_t part);

}  // namespace practice
