#pragma once
#include <string_view>

#include "core/ItemList.h"

// What a box holds before the player earns it. The index chooses the title.
void Util_OpenAwardBox(const ItemList& items, int boxIndex);
// What an opened box gave.
void Util_OpenBoxShowItem(const ItemList& items, std::string_view titleKey = {});
