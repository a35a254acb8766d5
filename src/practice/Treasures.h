#pragma once
#include "practice/Session.h"

namespace practice {

bool AddTreasure(Session& session, int id);  // false: he has it already

}  // namespace practice
