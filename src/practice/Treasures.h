#pragma once
#include "practice/Session.h"

namespace practice {

bool GiveTreasure(Session& session, int id);  // false: he has it already

}  // namespace practice
