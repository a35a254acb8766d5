#pragma once
#include "practice/Session.h"

namespace practice {

bool LeadsGarrison(const Session& session, zgame::Tile place, int march);                     // with that army
void TellGarrison(Practice& practice, int server, zgame::Tile place, int march, int change);  // to whoever looks at it

}  // namespace practice
