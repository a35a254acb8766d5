#pragma once
#include <functional>

// The player chooses how many, from 1 to most, and the operation gets his choice.
void Util_ExchangeMoreOpen(int itemId, int most, std::function<void(int count)> chosen);
