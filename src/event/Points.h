#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "UISystem/Widgets.h"
#include "core/ItemList.h"

namespace protocol {
class EventInfo;
class EventParamInfo;
class EventRewardParamInfo;
class EventSurprize;
class ProEventDetailInfo;
}  // namespace protocol

// Events in which the player earns points and reaches chests with them.

// The page of such an event, for the detail held last.
void Event_EventChampionDetailOpen();
void Event_EventChampion_Refresh();

// Its sections, for other pages too. Each adds rows to the page's "List", copied from its rows Standing, Section, Bonus, Way, More,
// Chest and Items.
void Points_AddStanding(const Node& page, const protocol::ProEventDetailInfo& detail);
void Points_AddBonuses(const Node& page, const protocol::EventInfo& event, bool titled = false);  // also a single one
using WayLook = void (*)(const Node& row, const protocol::EventParamInfo& way, int eventType);    // with pictures of its own
void Points_AddWays(const Node& page, const protocol::EventInfo& event,
                    std::string_view title = "LC_EVENT_EVENT_title_how_to_score", WayLook look = nullptr);
void Points_AddChests(const Node& page, const protocol::ProEventDetailInfo& detail);

// How far the points have come on the way to the chests. In a row of the list the bar says what is missing; elsewhere it
// has the steps under it, green where a surprise has lowered them.
using EventChests = google::protobuf::RepeatedPtrField<protocol::EventRewardParamInfo>;
void Event_SetScoceProg(const Node& place, const EventChests& chests, int64_t points, bool showSteps = true,
                        bool reduced = false);

bool Points_HasTrack(int type);  // of some types the points are no way to chests

// The extra that an event may have: a badge, and how many times more it gives. Hidden without one.
void Event_ShowSurprise(const Node& badge, const protocol::EventSurprize& surprise);
std::string_view Event_SurpriseIcon(int kind);

// What a chest holds: its extras first. Each item has a picture as its mark, or none; extras have theirs.
struct ChestContents {
  ItemList items;
  std::vector<std::string_view> marks;
};
ChestContents Event_ChestContents(const protocol::EventRewardParamInfo& chest, std::string_view extra);
