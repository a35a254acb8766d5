#pragma once
#include <cstdint>

namespace practice {

class Session;
struct Role;

// What a lord is worth: his buildings and researches, his soldiers and his heroes.
int64_t PowerOf(Role& role);
void Weigh(Session& session);                  // tells of it when it has changed
void RaisePower(Session& session, int level);  // of what has grown

}  // namespace practice
