#pragma once
#include <google/protobuf/repeated_field.h>

#include <string_view>
#include <vector>

#include "UISystem/Widgets.h"
#include "core/ItemList.h"
#include "core/Numbered.h"

namespace protocol {
class EventInfo;
class ProChest;
}  // namespace protocol

// The pictures of the three chests, by number from 1: g_boxPath[kOpenChest][number].
enum : int { kClosedChest = 1, kOpenChest };
inline constexpr Numbered<Numbered<std::string_view, 3>, 2> g_boxPath{
    {{{"icon_box3.png", "icon_box4.png", "icon_box5.png"}},
     {{"icon_box3_open.png", "icon_box4_open.png", "icon_box5_open.png"}}}};

// A chest on a progress bar of points.
struct PointChest {
  int64_t score = 0;
  ItemList items;
  std::vector<std::string_view> marks{};  // pictures on the items, "" for none
};
// Fills the controls "Bar", "Chest1", "Score1" and so on. A tap on a chest shows its contents.
void ChestBar_Show(const Node& bar, const std::vector<PointChest>& chests, int64_t points);
// Divides the chests into groups of three and shows the group with the next chest to reach, or else the last group. A group
// of three uses the panel's bar "Chests3", a smaller one "Chests2".
void ChestBar_ShowFitting(const Node& panel, const std::vector<PointChest>& chests, int64_t points);

// Returns the chests in the order of the list. For an event, they include its extra items.
using PrizeChests = google::protobuf::RepeatedPtrField<protocol::ProChest>;
std::vector<PointChest> PointChests_Of(const PrizeChests& list);
std::vector<PointChest> PointChests_Of(const protocol::EventInfo& event);
