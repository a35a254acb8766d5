#pragma once

// Christmas: donations, and an exchange for them.
constexpr int Event_Christmas2019_GetCommonExchangeItemID() { return 7585; }
void Event_Christmas2019_RefreshExchange();
