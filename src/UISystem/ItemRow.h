#pragma once
#include "Enum/Item.h"
#include "UISystem/Widgets.h"
#include "core/ItemList.h"
#include "host/Action.h"

// Shows items in the controls of a row or page. A tap on the icon shows what the item is, unless the icon is on a button:
// then the tap presses the button.
struct ItemParts {
  Control icon;
  Control name{};
  Control count{};    // shows the amount as "x5"; without this control, the icon shows it
  bool tells = true;  // false: a tap on the icon doesn't show the item
};
void UI_ShowItem(const Node& row, ItemCount item, ItemParts parts);
void UI_ShowItemInfoOnTouch(const Node& widget, int itemId);

// Fills a list with items in cells (see UI_AddCell). The cell of an item that this version doesn't know stays empty.
void UI_ShowItems(ListView list, const Node& row, const ItemList& items, ItemParts parts);

// Shows the first items in the controls "Item1", "Item2"... of a panel. If there are too many items, the button "More"
// appears. A tap on it shows all of them under the title, or calls `more`. If the button is at the position of the last
// control, it replaces that control.
void UI_ShowFirstItems(const Node& panel, const ItemList& items, std::string_view title, Action more = {});
// Centers the first `count` of these controls in their panel, at a distance of `step`.
void UI_CentreItems(const Node& panel, int count, double step);

// Shows a price in a slot. "Icon" is the item, which the player can tap. "Count" is "owned/needed", in red if the player has
// too few. For a resource (USE_RES), it is only the needed amount. Returns whether the player has enough.
inline constexpr bool kShortly = true;  // shortens a large owned amount, never the price: "12.3K/12350"
bool UI_ShowCost(const Node& slot, ItemCount price, int kind = USE_ITEM, bool shortly = false);
