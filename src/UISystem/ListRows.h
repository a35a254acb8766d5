#pragma once

namespace zgame {
class ListView;
}

// Says whether a row is completely in the visible part of a list, or covers all of it. If not, `side` says where it is.
enum : int {
  ENUM_LIST_ITEM_STAY,
  ENUM_LIST_ITEM_ON_TOP,
  ENUM_LIST_ITEM_ON_BOT,
  ENUM_LIST_ITEM_ON_LFET = 1,
  ENUM_LIST_ITEM_ON_RIGHT,
};
struct ListItemView {
  bool inView = false;
  int side = ENUM_LIST_ITEM_STAY;
  explicit operator bool() const { return inView; }
};
ListItemView Util_CheckItemIsInListVisibleView(const zgame::ListView& list, int index);
// For lists that scroll sideways, in spite of its name.
ListItemView Util_CheckItemIsInListVisibleViewVertical(const zgame::ListView& list, int index);
