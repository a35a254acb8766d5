#pragma once
#include "practice/World.h"

namespace practice {

// This edition of the game leaves its app store. An event offers a reward to players who move to another app store. The move
// is complete when the player binds the account.
void TellOfStoreMove(Role& role);  // adds the offer to the user info, before the login sends it
void MoveToOtherStore(Role& role);

}  // namespace practice
