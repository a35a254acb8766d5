#include "practice/Queues.h"

namespace practice {
namespace {
std::map<int, Shorten> queues;
}

void Queue_On(int kind, Shorten shorten) { queues[kind] = shorten; }

bool ShortenQueue(Session& session, int kind, int id, int64_t milliseconds) {
  const auto queue = queues.find(kind);
  return queue != queues.end() && queue->second(session, id, milliseconds);
}

}  // namespace practice
