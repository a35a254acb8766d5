#pragma once
#include <set>

// What festivals exchange their items for.
constexpr int Event_Christmas2019_GetCommonExchangeItemID() { return 7585; }
void Event_Christmas2019_RefreshExchange();

const std::set<int>& Event_GurbanFestival_GetCommonExchangeItemID();
void Event_GurbanFestival_RefreshExchange();
