#pragma once
#include <set>

// The feast of Gurban: donations, an exchange for them, and gifts to others.
const std::set<int>& Event_GurbanFestival_GetCommonExchangeItemID();
void Event_GurbanFestival_RefreshExchange();
