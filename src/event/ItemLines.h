#pragma once
#include <initializer_list>

#include "UISystem/Widgets.h"
#include "core/ItemList.h"

// The items of a row, in lines: copies of the panel's template Items, whose cells have an Icon each, in the row's "List". The
// row grows with them, and so do these of its controls.
void ItemLines_Show(const Node& panel, const Layout& row, const ItemList& items,
                    std::initializer_list<std::string_view> growing = {});
