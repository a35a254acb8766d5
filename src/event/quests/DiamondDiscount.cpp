#include "event/quests/DiamondDiscount.h"

#include "Enum/EventType.h"
#include "core/Time.h"
#include "event/Event.h"
#include "protobuf/event.pb.h"

double Event_UseDiamondDiscount(bool isBag, bool isSend) {
  const auto event = Event_GetSimpleEventInfo(SOLO_EVENT_DIAMONDS_CONSUMPTION);
  if (isBag || isSend || !event) return 1;
  const int64_t now = GetCurrServerTime(), begin = event->begintime();
  return now >= begin + event->readytime() && now < begin + event->lasttime() ? 0.9 : 1;
}
