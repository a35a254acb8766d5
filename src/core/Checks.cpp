/*
 * Holds small checks on names, colors, items and list rows that only read their input. Item checks
 * look the item up in the game tables, and row checks compare edges in world coordinates.
 */
#include "core/Checks.h"

#include <charconv>

#include "Enum/DataFile.h"
#include "Enum/Item.h"
#include "core/GameData.h"
#include "core/Number.h"
#include "core/Text.h"
#include "host/Widget.h"
#include "ui/Frames.h"

namespace {
enum { kTreasure = 37 };  // INT_SubType

// char can be signed, and bytes from 0x80 up would then be negative and pass the comparison
// without the cast.
bool IsAscii(char c) { return static_cast<unsigned char>(c) < 0x80; }

bool MayStandInUnionName(char c) {
  return !IsAscii(c) || (c >= '0' && c <= '9') || (c >= 'A' && c <= 'Z') || (c >= 'a' && c <= 'z') || c == ' ';
}

bool Owns(const std::vector<FrameItem>& frames, int id) {
  const auto frame = std::find_if(frames.begin(), frames.end(), [=](const FrameItem& item) { return item.id == id; });
  // The list can also contain frames that the player doesn't own, so finding the ID isn't enough.
  return frame != frames.end() && frame->isOwn;
}

std::optional<uint8_t> HexByte(std::string_view text) {
  uint8_t value = 0;
  const auto [rest, error] = std::from_chars(text.data(), text.data() + text.size(), value, 16);
  // The whole text must be one hex number up to ff: "80" gives 128, while "", "fg" and "100" give
  // nothing.
  if (error != std::errc() || rest != text.data() + text.size()) return {};
  return value;
}

// How far the same point of the list's visible area lies from that point of the row.
zgame::Point Distance(const zgame::ListView& list, const zgame::Node& row, double x, double y) {
  const auto corner = [=](const zgame::Node& node) {
    const zgame::Size size = node.getContentSize();
    return node.convertToWorldSpace({size.width * x, size.height * y});
  };
  return corner(list) - corner(row);
}

// Along one direction: how far the area's far and near edge lie beyond those of the row.
ListItemView InView(double far, double near, int sideBelow, int sideAbove) {
  if (far >= 0 && near <= 0) return {true};  // wholly inside
  if (far > 0 && near > 0) return {false, sideBelow};
  if (far < 0 && near > 0) return {true};  // larger than the area, and covers it
  if (far < 0 && near < 0) return {false, sideAbove};
  return {};
}
}  // namespace

bool Util_CheckUnionName(std::string_view name) {
  // The length counts bytes, not characters, so a letter that takes three bytes in UTF-8 uses up a
  // quarter of the maximum.
  return name.size() >= 3 && name.size() <= 12 && name.front() != ' ' && name.back() != ' ' &&
         std::all_of(name.begin(), name.end(), MayStandInUnionName);
}

bool Util_CheckUnionShortName(std::string_view abbreviation) {
  return abbreviation.size() == 3 && abbreviation != "   " &&
         std::all_of(abbreviation.begin(), abbreviation.end(), IsAscii);
}

// True for any non-ASCII byte, so "é" counts as well; an empty text gives false.
bool Util_CheckChinese(std::string_view text) { return !std::all_of(text.begin(), text.end(), IsAscii); }

std::optional<Rgb> ColorStringToRgb(std::string_view text) {
  // Expects three hex fields: "ff#80#00" gives 255, 128, 0.
  const auto fields = Split(text, '#');
  if (fields.size() != 3) return {};
  const auto r = HexByte(fields[0]), g = HexByte(fields[1]), b = HexByte(fields[2]);
  if (!r || !g || !b) return {};
  return Rgb{*r, *g, *b};
}

bool Util_IsHolyChooseBox(int itemId) {
  const auto contents = GetItemList(GetGameData(DataFileItem, itemId).GetChar("Box_Preview"));
  // Only the first item of the preview decides; a box without a preview is none.
  return !contents.empty() &&
         GetGameData(DataFileItem, contents[0].id).GetInt("INT_SubType") == kTreasure;
}

bool Util_HasIconFrameItem(int itemId) {
  const zgame::DataRow item = GetGameData(DataFileItem, itemId);
  // The operation type selects the list to search, and the operation value is the frame's ID in
  // it.
  switch (item.GetInt("INT_OpType")) {
    case ITEM_OP_ICON_FRAME: return Owns(Rename_GetIconFrameList(), item.GetInt("INT_OpValue"));
    case ITEM_OP_BUBBLE_FRAME: return Owns(Chat_Window_GetBubbleFrameList(), item.GetInt("INT_OpValue"));
    default: return false;
  }
}

std::optional<std::string> Util_GetNeedPercentByRevengeCDTime(int minutes) {
  for (const auto& entry : GetEntries(GetConstText("REVENGE_ATTACK_CD"))) {
    if (entry.size() == 3 && !entry[2].empty() && ToNumber(entry[2]) == minutes) return entry[1];
  }
  return {};
}

ListItemView Util_CheckItemIsInListVisibleView(const zgame::ListView& list, int index) {
  const zgame::Node row = list.getItem(index);
  if (!row) return {};
  // Compares the top edges, then the bottom edges.
  return InView(Distance(list, row, 0, 1).y, Distance(list, row, 0, 0).y, ENUM_LIST_ITEM_ON_BOT, ENUM_LIST_ITEM_ON_TOP);
}

ListItemView Util_CheckItemIsInListVisibleViewVertical(const zgame::ListView& list, int index) {
  const zgame::Node row = list.getItem(index);
  if (!row) return {};
  // Works along x: right edges first, then left edges. Left is the side of the lower coordinates,
  // so it takes the place of "below".
  return InView(Distance(list, row, 1, 0).x, Distance(list, row, 0, 0).x, ENUM_LIST_ITEM_ON_LFET,
                ENUM_LIST_ITEM_ON_RIGHT);
}
