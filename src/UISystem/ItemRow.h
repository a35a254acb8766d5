#pragma once
#include "Enum/Item.h"
#include "UISystem/Widgets.h"
#include "core/ItemList.h"
#include "host/Action.h"

// Items on a page, drawn into the controls that a row, or the page itself, has for them. Whoever touches the icon is told
// what the item is, except on a button, which is pressed.
struct ItemParts {
  Control icon;
  Control name{};
  Control count{};    // "x5"; where no text tells how many, the icon does
  bool tells = true;  // false: the touch is for the row, or for nobody
};
void UI_ShowItem(const Node& row, ItemCount item, ItemParts parts);
void UI_ShowItemInfoOnTouch(const Node& widget, int itemId);

// A list of them in cells (see UI_AddCell). One that this version doesn't know leaves its cell empty.
void UI_ShowItems(ListView list, const Node& row, const ItemList& items, ItemParts parts);

// The first of them in the places "Item1", "Item2"... of a panel. When there are more than places, a button "More" shows
// them all under that title, or does what it is told. A "More" that lies on the last place takes it.
void UI_ShowFirstItems(const Node& panel, const ItemList& items, std::string_view title, Action more = {});
// So many of these places side by side, in the middle of their panel.
void UI_CentreItems(const Node& panel, int count, double step);

// What something costs: the slot's "Icon", which tells of the item as above, and its "Count" as "held/needed", red when the
// player has too few. For a resource (USE_RES) it tells only how much is needed. True: he has enough.
inline constexpr bool kShortly = true;  // "12.3K/45.6K", where prices are round
bool UI_ShowCost(const Node& slot, ItemCount price, int kind = USE_ITEM, bool shortly = false);
