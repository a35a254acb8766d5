#pragma once
#include <functional>
#include <string>
#include <string_view>

#include "UISystem/Widgets.h"
#include "host/DataManager.h"

// Shows what an item is when the player taps its icon.

enum : int {
  kInfoOfPieces = 888,  // for fragments of a treasure: shows how many compose it
  kInfoPlain = 999,     // shows the text as it is, without applying its markup tags
};

bool Util_IsHolyChooseBox(int itemId);  // returns whether the box contains treasures

// Shows the item whose ID is the widget's int user data. The text `extra` appears before or after the item's own text.
// Returns true if a large page has opened. If the widget is on the page of a box, that page closes then.
bool Util_ShowItemInfo(const Node& tapped, std::string_view extra = {}, bool extraFirst = true, int mark = 0);
inline void Click_ShowItemInfo(const Node& tapped) { Util_ShowItemInfo(tapped); }  // for touch listeners
// Shows any text in a small window above the widget.
void Util_ShowItemInfoStr(const Node& beside, std::string_view text, std::string_view name = {}, int mark = 0);

// ---- For features whose items need more than their description

struct TappedItem {
  const Node& widget;
  zgame::DataRow item;
  int id;
  std::string_view extra;
  bool extraFirst;
  int mark;

  int value() const { return item.GetInt("INT_OpValue"); }
  std::string name() const;
  std::string description() const;
  std::string withExtra(const std::string& text) const;
  void showText(const std::string& text) const;  // in the small window, below the item's name
};
// For ItemInfo_On, in place of an INT_OpType: items whose Box_Preview is the ID of a hero.
constexpr int kItemThatCallsHero = -1;

// A feature registers in its MODULE how to show the items with a certain INT_OpType:
//   ItemInfo_On(ITEM_OP_TREASURE, [](const TappedItem& tapped) { Halidom_BagOpenMaxInfo(tapped.id); });
// Large: the item's page opens only after a response. Use Small for a page that opens at once: Util_ShowItemInfo notices it.
enum class ItemPage { Small, Large };
void ItemInfo_On(int operation, std::function<void(const TappedItem& tapped)> show, ItemPage page = ItemPage::Small);
void UI_PlaceAbove(const Node& beside, Node window);  // keeps the window within the screen
