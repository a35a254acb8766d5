#include "UISystem/ItemRow.h"

#include "Enum/DataFile.h"
#include "UISystem/Icon.h"
#include "UISystem/ItemInfo.h"
#include "UISystem/UI.h"

void UI_ShowItem(const Node& row, ItemCount item, ItemParts parts) {
  const zgame::DataRow data = GetGameData(DataFileItem, item.id);
  Util_SetIcon(UI_GetNode(row, parts.icon), data, parts.count ? 0 : item.count);
  if (parts.name) Say(row, parts.name, data.GetChar("STR_LC_T"));
  if (parts.count)
    Write(row, parts.count, "x" + GetFormatNumberString(static_cast<double>(item.count), false));
}

void UI_ShowItemInfoOnTouch(Node widget, int itemId) {
  widget.setIntUserData(itemId);
  widget.setTouchEnabled(true);
  widget.addTouchEventListener(Click_ShowItemInfo);
}

void UI_ShowItems(ListView list, const Node& row, const ItemList& items, ItemParts parts) {
  list.removeAllItems();
  for (size_t i = 0; i < items.size(); ++i) {
    const Node cell = UI_AddCell(list, row, i);
    if (!GetGameData(DataFileItem, items[i].id)) continue;
    UI_ShowItem(cell, items[i], parts);
    UI_ShowItemInfoOnTouch(UI_GetNode(cell, parts.icon), items[i].id);
  }
}
