#pragma once
#include <cstdint>

namespace practice {

class Session;

void TellOfBlow(Session& session, int boss, int64_t part);  // of its life, in percent, that it has lost to the player

}  // namespace practice
