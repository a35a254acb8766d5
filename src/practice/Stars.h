#pragma once
#include "practice/Session.h"

namespace practice {

void GiveStar(Session& session, int id, int star);  // a constellation, into the bag

}  // namespace practice
