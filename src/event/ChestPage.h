#pragma once
#include <string_view>
#include <vector>

#include "core/ItemList.h"
#include "event/EventPage.h"
#include "event/Quests.h"

namespace protocol {
class TurntableQuestList;
}

// A page that lists the chests of an event and shows how close the player's points are to each. The event opens and
// refreshes it:
//   EventPage_Open(kChestPage, type, [](const EventPage& page) {
//     ChestPage_Show(page, ChestLevels_Of(*page.data().quests), {.title = "LC_EVENT_Star_Festival_Name_Reward"});
//   });
inline constexpr char kChestPage[] = "UI/Task_7DaysAward";

struct ChestLevel {
  int id, number;
  int64_t own, need;  // the player's points, and the points that the chest requires
  bool claimed;
  ItemList items;
  bool locked = false, isNew = false;
  bool flashes = false;  // plays a flash, because the player sees the new chest for the first time
};
std::vector<ChestLevel> ChestLevels_Of(const protocol::TurntableQuestList& list);

struct ChestLook {
  std::string_view title;
  std::string_view helpTitle, help;                               // text keys; without them, the help is that of the event
  std::string_view points = "LC_EVENT_Rebuild_Home_Interface_3";  // text key: the caption of the points
  void (*claim)(int type, int id) = [](int type, int id) { Chest_Claim(type, id); };
};
void ChestPage_Show(const EventPage& page, const std::vector<ChestLevel>& levels, const ChestLook& look);
