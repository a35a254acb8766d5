#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "core/ItemList.h"

// Shows the items in a box before the player earns it. `boxIndex` starts at 1 and chooses the title from this list. `marks`
// contains a picture for the top of each item, or "" for none.
extern const std::vector<std::string_view> g_tableEventAwardBoxName;
void Util_OpenAwardBox(const ItemList& items, int boxIndex, const std::vector<std::string_view>& marks = {});
// Shows items above all normal pages, with a title and a line of text. The list scrolls if it has more than `mostRows` rows.
// `mark` is passed to Util_ShowItemInfo when the player taps an item. Returns false if such a page is already open.
bool Event_OpenAwardBoxByID(const ItemList& items, const std::string& title, const std::string& text, int mostRows = 3,
                            int mark = 0);
// Shows the items from an opened box, unless such a page is open or another feature shows them (see OpenedBox_Unless).
void Util_OpenBoxShowItem(const ItemList& items, std::string_view titleKey = {});
void Util_ShowOpenedBox(const ItemList& items, std::string_view titleKey = {});  // shows them in any case
// Registers a function that returns true if a feature shows the items itself.
void OpenedBox_Unless(bool (*isShownElsewhere)());
