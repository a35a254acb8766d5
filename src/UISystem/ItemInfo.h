#pragma once
#include <functional>
#include <string>
#include <string_view>

#include "UISystem/Widgets.h"
#include "host/DataManager.h"

// What an item is, when the player taps its icon.

enum : int {
  kInfoOfPieces = 888,  // a treasure's piece tells how many make the treasure
  kInfoPlain = 999,     // no rich text
};

bool Util_IsHolyChooseBox(int itemId);  // a box from which one treasure is chosen

// The item is the one whose ID the widget carries. An extra text stands before the item's own, or after it. True when a
// large page opened: a chest in which the item was tapped gives way to it.
bool Util_ShowItemInfo(const Node& tapped, std::string_view extra = {}, bool extraFirst = true, int mark = 0);
inline void Click_ShowItemInfo(const Node& tapped) { Util_ShowItemInfo(tapped); }  // for touch listeners
// Any text, in a small window beside the widget.
void Util_ShowItemInfoStr(const Node& beside, std::string_view text, std::string_view name = {}, int mark = 0);

// ---- For features whose items tell more than their description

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
  void showText(const std::string& text) const;  // in the small window, below its name
};
constexpr int kItemThatCallsHero = -1;  // its Box_Preview is a hero's ID

// A feature says as it loads how the items of a kind are shown, by their INT_OpType:
//   ItemInfo_On(ITEM_OP_TREASURE, [](const TappedItem& tapped) { Halidom_BagOpenMaxInfo(tapped.id); });
enum class ItemPage { Small, Large };  // large: also one that opens with an answer
void ItemInfo_On(int operation, std::function<void(const TappedItem& tapped)> show, ItemPage page = ItemPage::Small);
void UI_PlaceAbove(const Node& beside, Node window);  // as far as the screen has room
