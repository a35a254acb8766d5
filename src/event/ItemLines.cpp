/*
 * Fills a row's list with items and then stretches the row by the lines that didn't fit.
 */
#include "event/ItemLines.h"

#include <algorithm>

#include "UISystem/ItemRow.h"

void ItemLines_Show(const Node& panel, const Layout& row, const ItemList& items,
                    std::initializer_list<std::string_view> growing) {
  const Node line = UI_GetNode(panel, "Items");
  const ListView list = UI_GetListView(row, "List");
  UI_ShowItems(list, line, items, {.icon = "Icon"});
  // The layout already has room for one line: three lines of height 40 add 80, and an empty list
  // adds 0.
  const double more = std::max(0, list.getItemsCount() - 1) * line.getContentSize().height;
  const auto grow = [more](const Node& node) {
    node.setContentSize(node.getContentSize().width, node.getContentSize().height + more);
  };
  grow(row);
  grow(list);
  for (const std::string_view control : growing) grow(UI_GetNode(row, control));
}
