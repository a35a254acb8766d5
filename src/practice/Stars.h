#pragma once
#include "practice/Session.h"

// Constellations are equipment of heroes.
namespace practice {

void GiveStar(Session& session, int id, int star);  // adds a constellation to the bag

}  // namespace practice
