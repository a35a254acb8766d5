#pragma once
#include "practice/Session.h"

// Queues are timed jobs, such as construction, research and training.
namespace practice {

// Shortens a job. Returns false if no such job is running. A job without remaining time ends in the next frame.
using Shorten = bool (*)(Session&, int id, int64_t milliseconds);

// Registers a kind of queue, in ANSWERS. Items and the help of allies can shorten it.
void Queue_On(int kind, Shorten shorten);
bool ShortenQueue(Session& session, int kind, int id, int64_t milliseconds);

}  // namespace practice
