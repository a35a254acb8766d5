#pragma once
#include "UISystem/Widgets.h"
#include "core/ItemList.h"

// Items on a page, drawn into the controls that a row, or the page itself, has for them.
struct ItemParts {
  Control icon;
  Control name{};
  Control count{};  // "x5"; where no text tells how many, the icon does
};
void UI_ShowItem(const Node& row, ItemCount item, ItemParts parts);
void UI_ShowItemInfoOnTouch(Node widget, int itemId);

// A list of them in cells (see UI_AddCell), each of which tells what it is when its icon is touched. One that this
// version doesn't know leaves its cell empty.
void UI_ShowItems(ListView list, const Node& row, const ItemList& items, ItemParts parts);
