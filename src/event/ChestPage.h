#pragma once
#include <string_view>
#include <vector>

#include "core/ItemList.h"
#include "event/EventPage.h"
#include "event/Quests.h"

namespace protocol {
class TurntableQuestList;
}

// The chests that an event's points reach, a row each, on a page of their own. The event opens it and paints it:
//   EventPage_Open(kChestPage, type, [](const EventPage& page) {
//     ChestPage_Show(page, ChestLevels_Of(*page.data().quests), {.title = "LC_EVENT_Star_Festival_Name_Reward"});
//   });
inline constexpr char kChestPage[] = "UI/Task_7DaysAward";

struct ChestLevel {
  int id, number;
  int64_t own, need;  // points
  bool claimed;
  ItemList items;
  bool locked = false, isNew = false;
  bool flashes = false;  // the player sees for the first time that it is new
};
std::vector<ChestLevel> ChestLevels_Of(const protocol::TurntableQuestList& list);

struct ChestLook {
  std::string_view title;
  std::string_view helpTitle, help;                               // none: the event's own
  std::string_view points = "LC_EVENT_Rebuild_Home_Interface_3";  // what the points on the way to a chest are
  void (*claim)(int type, int id) = [](int type, int id) { Chest_Claim(type, id); };
};
void ChestPage_Show(const EventPage& page, const std::vector<ChestLevel>& levels, const ChestLook& look);
