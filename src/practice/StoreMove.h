#pragma once
#include "practice/World.h"

namespace practice {

// This edition of the game leaves its store. An event tells of the other one and what a city that moves there gets; whoever
// binds his account has moved.
void TellOfStoreMove(Role& role);  // in the user's record, which the login brings
void MoveToOtherStore(Role& role);

}  // namespace practice
