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

// Events in which the player earns points to reach chests.

// Open and refresh the points page for g_eventEventDetail.
void Event_EventChampionDetailOpen();
void Event_EventChampion_Refresh();

// The sections of this page, which other pages can use, too. Each adds rows to the page's "List". They are copies of its
// templates Standing, Section, Bonus, Way, More, Chest and Items.
void Points_AddStanding(const Node& page, const protocol::ProEventDetailInfo& detail, bool showZero = false);
// With `titled`, even a single bonus gets a heading.
void Points_AddBonuses(const Node& page, const protocol::EventInfo& event, bool titled = false);
// A function that fills the pictures of a way to score.
using WayLook = void (*)(const Node& row, const protocol::EventParamInfo& way, int eventType);
void Points_AddWays(const Node& page, const protocol::EventInfo& event,
                    std::string_view title = "LC_EVENT_EVENT_title_how_to_score", WayLook look = nullptr);
void Points_AddChests(const Node& page, const protocol::ProEventDetailInfo& detail);

// Shows how close the points are to the chests. With showSteps, the bar also shows the scores that the chests require, in
// green if a bonus has lowered them (`reduced`). Otherwise, a text says how many points are missing.
using EventChests = google::protobuf::RepeatedPtrField<protocol::EventRewardParamInfo>;
void Event_SetScoceProg(const Node& place, const EventChests& chests, int64_t points, bool showSteps = true,
                        bool reduced = false);

bool Points_HasTrack(int type);  // returns whether pages show how close the points are to the event's chests

// Shows the icon of an event's bonus and its factor, if it is at least 2. Hides the badge if the event has no bonus.
void Event_ShowSurprise(const Node& badge, const protocol::EventSurprize& surprise);
std::string_view Event_SurpriseIcon(int kind);

// The contents of a chest, extra items first. Extra items and multiplied items are marked with a picture; the mark of other
// items is "".
struct ChestContents {
  ItemList items;
  std::vector<std::string_view> marks;
};
ChestContents Event_ChestContents(const protocol::EventRewardParamInfo& chest, std::string_view extra);
