#pragma once
#include <string_view>
#include <vector>

#include "core/ItemList.h"

// What a box holds before the player earns it. The index, counted from 1, chooses the title.
extern const std::vector<std::string_view> g_tableEventAwardBoxName;
void Util_OpenAwardBox(const ItemList& items, int boxIndex);
// What an opened box gave.
void Util_OpenBoxShowItem(const ItemList& items, std::string_view titleKey = {});
