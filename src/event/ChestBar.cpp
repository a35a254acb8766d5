/*
 * Draws a progress bar of points with chests on it, closed and grey until the points reach them.
 * PointChests_Of turns server messages into chests, ChestBar_ShowFitting picks the group of up to
 * three that matters now, and ChestBar_Show fills the controls.
 */
#include "event/ChestBar.h"

#include <algorithm>

#include "UISystem/AwardBox.h"
#include "UISystem/Effect.h"
#include "UISystem/UI.h"
#include "event/Points.h"
#include "protobuf/draw2.pb.h"
#include "protobuf/event.pb.h"

std::vector<PointChest> PointChests_Of(const PrizeChests& list) {
  std::vector<PointChest> chests;
  for (const protocol::ProChest& chest : list) chests.push_back({chest.point(), chest.items()});
  return chests;
}
std::vector<PointChest> PointChests_Of(const protocol::EventInfo& event) {
  std::vector<PointChest> chests;
  for (const protocol::EventRewardParamInfo& chest : event.rewards()) {
    const ChestContents contents = Event_ChestContents(chest, Event_SurpriseIcon(event.surprize().type()));
    chests.push_back({chest.score(), contents.items, contents.marks});
  }
  return chests;
}

void ChestBar_Show(const Node& bar, const std::vector<PointChest>& chests, int64_t points) {
  const double parts = std::max<double>(2, static_cast<double>(chests.size()));  // a single chest is in the middle
  double filled = 0;
  int64_t from = 0;
  for (int place = 1;; ++place) {
    const std::string number = std::to_string(place);
    const ImageView button = UI_Find<ImageView>(bar, "Chest" + number);
    // The layout of the bar sets the number of places; those without a chest are hidden.
    if (!button) break;
    const bool exists = place <= static_cast<int>(chests.size());
    button.setVisible(exists);
    Show(bar, "Score" + number, exists);
    if (!exists) continue;
    const PointChest& chest = chests[place - 1];
    const bool reached = points >= chest.score;
    button.loadTexture(g_boxPath[reached ? kOpenChest : kClosedChest][place]);
    UI_SetGray(button, !reached);
    button.setTouchEnabled(true);
    // Copies the chest, because the list may be gone by the time of a tap: ChestBar_ShowFitting
    // passes a local one.
    button.addTouchEventListener([chest, place] { Util_OpenAwardBox(chest.items, place, chest.marks); });
    Write(bar, "Score" + number, Whole(chest.score));
    // Each chest owns an equal part of the bar, however many points it needs. With chests at 100
    // and 300, 200 points fill 100 / 2 + 50 / 2 = 75.
    filled += Percent(points - from, chest.score - from) / parts;
    from = chest.score;
  }
  UI_GetLoadingBar(bar, "Bar").setPercent(filled);
}

void ChestBar_ShowFitting(const Node& panel, const std::vector<PointChest>& chests, int64_t points) {
  constexpr ptrdiff_t kMost = 3;
  const auto next = std::ranges::find_if(chests, [=](const PointChest& chest) { return chest.score > points; });
  const ptrdiff_t at = std::min(next - chests.begin(), std::max<ptrdiff_t>(std::ssize(chests) - 1, 0));
  // With seven chests and the fifth next, at is 4 and 4 / 3 * 3 = 3, so chests 4 to 6 show. If all
  // seven are reached, at stops at 6 and only the seventh shows.
  const auto first = chests.begin() + at / kMost * kMost;
  const std::vector<PointChest> shown(first, first + std::min(kMost, chests.end() - first));
  const bool three = std::ssize(shown) == kMost;
  Show(panel, "Chests2", !three);
  Show(panel, "Chests3", three);
  ChestBar_Show(UI_GetNode(panel, three ? "Chests3" : "Chests2"), shown, points);
}
