#pragma once
#include "practice/Session.h"

// The garrisons of temples and the royal city.
namespace practice {

// Returns whether the player is the garrison's captain, and this army is stationed there.
bool LeadsGarrison(const Session& session, zgame::Tile place, int march);
// Sends the change of an army to all players whose page shows this garrison.
void TellGarrison(Practice& practice, int server, zgame::Tile place, int march, int change);

}  // namespace practice
