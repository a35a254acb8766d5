/*
 * Supplies one shared set of two item IDs; the refresh functions only note their own names.
 */
#include "event/festival/FestivalExchange.h"

#include "host/Log.h"

void Event_Christmas2019_RefreshExchange() { zgame::Note(__func__); }

const std::set<int>& Event_GurbanFestival_GetCommonExchangeItemID() {
  static const std::set<int> items{4114, 4125};
  return items;
}
void Event_GurbanFestival_RefreshExchange() { zgame::Note(__func__); }
