#pragma once
#include "practice/Session.h"

namespace practice {

// Takes time off what runs in a queue; false when nothing does. What is over ends with the next step.
using Shorten = bool (*)(Session&, int id, int64_t milliseconds);

// In ANSWERS: queues of that kind are shortened by items, by diamonds and by allies who help.
void Queue_On(int kind, Shorten shorten);
bool ShortenQueue(Session& session, int kind, int id, int64_t milliseconds);

}  // namespace practice
