#pragma once
#include <initializer_list>

#include "UISystem/Widgets.h"
#include "core/ItemList.h"

// Shows items in lines in the row's list "List". A line is a copy of the panel's template "Items", whose cells have an
// "Icon" each. With more than one line, the row, the list and the controls in `growing` get taller.
void ItemLines_Show(const Node& panel, const Layout& row, const ItemList& items,
                    std::initializer_list<std::string_view> growing = {});
