/*
 * Puts items, amounts and prices into the controls of rows, panels and cost slots, and makes the
 * icons tappable. Items are looked up through KnownItem before they are drawn, so a nonzero ID
 * that is missing from the table leads to the offer to update. UI_ShowItemInfoOnTouch stores the
 * item ID on the icon as int user data, and Click_ShowItemInfo reads it from there when the tap
 * comes.
 */
#include "UISystem/ItemRow.h"

#include "Enum/DataFile.h"
#include "UISystem/AppStore.h"
#include "UISystem/AwardBox.h"
#include "UISystem/Icon.h"
#include "UISystem/ItemInfo.h"
#include "UISystem/MainMenuBarRes.h"
#include "UISystem/ResourceLooks.h"
#include "UISystem/UI.h"
#include "core/City.h"

namespace {
// Returns the item's table row. The server may send an item that only a newer version knows: then the player is offered an
// update.
zgame::DataRow KnownItem(int itemId) {
  // The ID 0 gives an empty row without the offer to update.
  const zgame::DataRow item = GetGameData(DataFileItem, itemId);
  if (!item && itemId) Util_ItemIDNotFoundAndGoToStore();
  return item;
}

// Climbs from parent to parent until it meets a button. An empty node ends the recursion.
bool IsOnButton(const Node& node) {
  return node && (node.getKind() == zgame::WidgetKind::Button || IsOnButton(node.getParent()));
}

// Makes a tap on the icon show this item. With the ID 0, removes the handler of an earlier item.
void SetInfoOnTap(const Node& icon, int itemId) {
  // The search starts at the parent, so an icon that is itself a button still gets the handler.
  if (IsOnButton(icon.getParent())) return;
  if (itemId) return UI_ShowItemInfoOnTouch(icon, itemId);
  icon.addTouchEventListener(nullptr);
  icon.setTouchEnabled(false);
}
}  // namespace

void UI_ShowItem(const Node& row, ItemCount item, ItemParts parts) {
  const zgame::DataRow data = KnownItem(item.id);
  const Node icon = UI_GetNode(row, parts.icon);
  // With a count control, the icon gets the amount 0, which Util_SetIcon doesn't draw, so the
  // number doesn't appear twice.
  Util_SetIcon(icon, data, parts.count ? 0 : item.count);
  if (parts.name) Say(row, parts.name, data.GetChar("STR_LC_T"));
  if (parts.count) Write(row, parts.count, "x" + Whole(item.count));
  if (parts.tells) SetInfoOnTap(icon, data ? item.id : 0);
}

void UI_ShowItemInfoOnTouch(const Node& widget, int itemId) {
  widget.setIntUserData(itemId);
  widget.setTouchEnabled(true);
  widget.addTouchEventListener(Click_ShowItemInfo);
}

void UI_ShowItems(ListView list, const Node& row, const ItemList& items, ItemParts parts) {
  list.removeAllItems();
  for (size_t i = 0; i < items.size(); ++i) {
    const Node cell = UI_AddCell(list, row, i);
    // The cell is added before this check, so the indexes given to UI_AddCell have no gaps even if
    // an item is unknown.
    if (KnownItem(items[i].id)) UI_ShowItem(cell, items[i], parts);
  }
}

void UI_ShowFirstItems(const Node& panel, const ItemList& items, std::string_view title, Action more) {
  std::vector<Node> places;
  while (const Node place = UI_Find(panel, "Item" + std::to_string(places.size() + 1))) places.push_back(place);
  // This is decided before the button can take a place. With 4 places and 6 items, a button at the
  // fourth place leaves 3 items visible; with exactly 4 items, all 4 places stay in use.
  const bool tooMany = items.size() > places.size();
  if (const Node button = UI_Find(panel, "More")) {
    button.setVisible(tooMany);
    if (tooMany && !places.empty() && button.getPosition() == places.back().getPosition()) {
      places.back().setVisible(false);
      places.pop_back();
    }
    // The tap comes after this function has returned, so the action holds its own copies of the
    // items and of the title, which is only a view.
    if (!more) more = [items, title = std::string(title)] { Event_OpenAwardBoxByID(items, title, ""); };
    button.addTouchEventListener(std::move(more));
  }
  for (size_t i = 0; i < places.size(); ++i) {
    places[i].setVisible(i < items.size());
    if (i >= items.size()) continue;
    Util_SetIcon(places[i], KnownItem(items[i].id), items[i].count);
    UI_ShowItemInfoOnTouch(places[i], items[i].id);
  }
}

void UI_CentreItems(const Node& panel, int count, double step) {
  // In a panel 500 wide, 3 items at a step of 120 have their centers at (500 - 240) / 2 = 130,
  // then 250 and 370.
  const double first = (panel.getContentSize().width - (count - 1) * step) / 2;
  for (int i = 0; i < count; ++i) {
    const Node place = UI_GetNode(panel, "Item" + std::to_string(i + 1));
    // The last term corrects for the anchor: a control 80 wide with its anchor at x = 0 is placed
    // 40 to the left of its center.
    place.setPositionX(first + i * step + (place.getAnchorPoint().x - 0.5) * place.getContentSize().width);
  }
}

bool UI_ShowCost(const Node& slot, ItemCount price, int kind, bool shortly) {
  constexpr Color kEnough{255, 255, 255}, kShort{255, 88, 81};
  const bool resource = kind == USE_RES;
  const int64_t held = resource ? CommUIFunc_GetResNumByResType(price.id) : Util_GetItemCount(price.id);
  const Node icon = UI_GetNode(slot, "Icon");
  if (resource) {
    Util_SetIconInWidget(icon, CommUIFunc_GetBigIconByResType(price.id, price.count),
                         CommUIFunc_GetResGradeByAmount(price.id, price.count));
  } else {
    Util_SetIcon(icon, KnownItem(price.id));
  }
  // A resource type isn't an item ID, so 0 removes the handler that an item may have left on this
  // slot.
  SetInfoOnTap(icon, resource ? 0 : price.id);
  const Text count = UI_GetText(slot, "Count");
  const std::string owned = shortly && held >= 10000 ? Short(held) : std::to_string(held);
  count.setString(resource ? Short(price.count) : owned + "/" + std::to_string(price.count));
  count.setTextColor(held >= price.count ? kEnough : kShort);
  return held >= price.count;
}
