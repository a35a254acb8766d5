#include "event/festival/Gurban.h"

#include "host/Log.h"

const std::set<int>& Event_GurbanFestival_GetCommonExchangeItemID() {
  static const std::set<int> items{4114, 4125};
  return items;
}
void Event_GurbanFestival_RefreshExchange() { zgame::Note(__func__); }
