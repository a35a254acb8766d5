#pragma once
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace zgame {
class ListView;
}

// An alliance's name and abbreviation, before they are sent.
bool Util_CheckUnionName(std::string_view name);
bool Util_CheckUnionShortName(std::string_view abbreviation);
bool Util_CheckChinese(std::string_view text);  // holds a character outside ASCII

struct Rgb {
  uint8_t r = 0, g = 0, b = 0;
  bool operator==(const Rgb&) const = default;
};
std::optional<Rgb> ColorStringToRgb(std::string_view text);  // "ff#c8#00"

bool Util_IsHolyChooseBox(int itemId);   // a box from which one treasure is chosen
bool Util_HasIconFrameItem(int itemId);  // the frame that the item grants is owned already

// The percent that belongs to a revenge cooldown, as the table writes it.
std::optional<std::string> Util_GetNeedPercentByRevengeCDTime(int minutes);

// Whether a row lies in the visible part of a list, and beyond which side when it doesn't.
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
ListItemView Util_CheckItemIsInListVisibleViewVertical(const zgame::ListView& list, int index);  // scrolls sideways
