/*
 * Connects items that shorten timed jobs with the code that runs these jobs. Each kind of queue
 * registers a function, and ShortenQueue looks it up by kind; an unregistered kind counts as a job
 * that is not running.
 */
#include "practice/Queues.h"

#include "Enum/Item.h"
#include "core/Number.h"
#include "core/Text.h"
#include "host/DataManager.h"
#include "practice/Bag.h"

namespace practice {
namespace {
// Registering a kind again replaces its function.
std::map<int, Shorten> queues;

// Shortens the queue in `purpose`, which has the form "SpeedUp#KIND#ID".
std::string UseHourglass(Session& session, const zgame::DataRow& item, int count, const std::string& purpose) {
  const std::vector<std::string> use = Split(purpose, '#');
  // The product is multiplied by 1000 to get milliseconds: a value of 60 and a count of 5 shorten
  // the job by 300,000 ms.
  const bool runs = use.size() == 3 && use[0] == "SpeedUp" &&
                    ShortenQueue(session, ToInt(use[1]), ToInt(use[2]), item.GetInt64("INT_OpValue") * count * 1000);
  return runs ? "" : "There is nothing left to shorten. You keep it.";
}
}  // namespace

void Queue_On(int kind, Shorten shorten) { queues[kind] = shorten; }

bool ShortenQueue(Session& session, int kind, int id, int64_t milliseconds) {
  const auto queue = queues.find(kind);
  return queue != queues.end() && queue->second(session, id, milliseconds);
}

ANSWERS(Queues) { Item_For(ITEM_OP_HOURGLASS, &UseHourglass); }

}  // namespace practice
