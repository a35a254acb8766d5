#pragma once
#include <cstdint>

namespace practice {

class Session;
struct Role;

// A player's power is the strength of the buildings, researches, soldiers and heroes.
int64_t PowerOf(Role& role);
void Weigh(Session& session);                  // updates the power, and sends it if it has changed
void RaisePower(Session& session, int level);  // also counts the power that a building or research gains at `level`

}  // namespace practice
