#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "core/ItemList.h"

// What a box holds before the player earns it. The index, counted from 1, chooses the title. A mark is a picture on an item.
extern const std::vector<std::string_view> g_tableEventAwardBoxName;
void Util_OpenAwardBox(const ItemList& items, int boxIndex, const std::vector<std::string_view>& marks = {});
// The same for any items, over every other page, with a title and a line of text; more rows than fit scroll. False when
// such a page is open already. A touched item gets the mark (see UISystem/ItemInfo.h).
bool Event_OpenAwardBoxByID(const ItemList& items, const std::string& title, const std::string& text, int mostRows = 3,
                            int mark = 0);
// What an opened box gave.
void Util_OpenBoxShowItem(const ItemList& items, std::string_view titleKey = {});
void Util_ShowOpenedBox(const ItemList& items, std::string_view titleKey = {});  // whatever else goes on
void OpenedBox_Unless(bool (*isShownElsewhere)());                               // for a draw whose own page may show it
