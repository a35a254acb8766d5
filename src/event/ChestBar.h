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

// The pictures of three chests: g_boxPath[kOpenChest][place].
enum : int { kClosedChest = 1, kOpenChest };
inline constexpr Numbered<Numbered<std::string_view, 3>, 2> g_boxPath{
    {{{"icon_box3.png", "icon_box4.png", "icon_box5.png"}},
     {{"icon_box3_open.png", "icon_box4_open.png", "icon_box5_open.png"}}}};

// Chests along a bar of points.
struct PointChest {
  int64_t score = 0;
  ItemList items;
  std::vector<std::string_view> marks{};  // on them
};
// The controls "Bar", and "Chest1", "Score1" and so on. A touch shows what a chest holds.
void ChestBar_Show(const Node& bar, const std::vector<PointChest>& chests, int64_t points);
// Of a panel's bars "Chests2" and "Chests3" the one that has room for them. Of more than three it shows those three among
// which the player is.
void ChestBar_ShowFitting(const Node& panel, const std::vector<PointChest>& chests, int64_t points);

// In their order. Those of an event may hold extras.
using PrizeChests = google::protobuf::RepeatedPtrField<protocol::ProChest>;
std::vector<PointChest> PointChests_Of(const PrizeChests& list);
std::vector<PointChest> PointChests_Of(const protocol::EventInfo& event);
