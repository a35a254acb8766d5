#pragma once
#include "practice/Session.h"

namespace practice {

void GiveTreasure(Session& session, int id);  // or fragments of it, when he has it already

}  // namespace practice
