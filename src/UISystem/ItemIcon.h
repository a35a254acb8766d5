#pragma once
#include <cstdint>

#include "host/DataManager.h"
#include "host/Widget.h"

// Draws an item into a place of the page, with its amount.
void Util_SetIcon(const zgame::Node& target, const zgame::DataRow& item, int64_t amount = 0);
void Util_SetIconByItemID(const zgame::Node& target, int itemID, int64_t amount = 0);
