#pragma once
#include <string_view>

#include "UISystem/Widgets.h"

// What an item is, when the player taps its icon.

enum : int {
  kInfoOfPieces = 888,  // a treasure's piece tells how many make the treasure
  kInfoPlain = 999,     // no rich text
};

bool Util_IsHolyChooseBox(int itemId);   // a box from which one treasure is chosen
bool Util_HasIconFrameItem(int itemId);  // the frame that the item grants is owned already

// The item is the one whose ID the widget carries. An extra text stands before the item's own, or after it. True when a
// large page opened: the page on which the item was tapped then closes.
bool Util_ShowItemInfo(const Node& tapped, std::string_view extra = {}, bool extraFirst = true, int mark = 0);
inline void Click_ShowItemInfo(const Node& tapped) { Util_ShowItemInfo(tapped); }  // for touch listeners
// Any text, in a small window beside the widget.
void Util_ShowItemInfoStr(const Node& beside, std::string_view text, std::string_view name = {}, int mark = 0);
void Util_ShowTitanItemInfoStr(const Node& beside, int itemId);
