/*
 * Draws the progress of a score towards its chests as one bar per step, with a pointer or a text.
 * StepsShown picks the scores, their number selects the layout, and one loop then fills the bars
 * from left to right.
 */
#include <algorithm>

#include "UISystem/UI.h"
#include "event/Points.h"
#include "protobuf/event.pb.h"

namespace {
constexpr Color kReached{0x24, 0xE2, 0xFF}, kReduced{0x00, 0xF0, 0x17};

// Returns the scores to show: all three if there are three chests, otherwise only the next one. After all are reached, that
// is the last one.
std::vector<int64_t> StepsShown(const EventChests& chests, int64_t points) {
  std::vector<int64_t> steps;
  for (const protocol::EventRewardParamInfo& chest : chests) steps.push_back(chest.score());
  if (steps.size() == 3) return steps;
  const auto next = std::ranges::find_if(steps, [=](int64_t step) { return step > points; });
  // A score equal to the points counts as reached. The list can't be empty here, since the caller
  // returns early without chests.
  return {next == steps.end() ? steps.back() : *next};
}
}  // namespace

void Event_SetScoceProg(const Node& place, const EventChests& chests, int64_t points, bool showSteps, bool reduced) {
  if (chests.empty()) return;
  const std::vector<int64_t> steps = StepsShown(chests, points);
  const Page track = UI_CreatePageLayer("UI/Event_loading_" + std::to_string(steps.size()));
  double way = 0;  // position of the pointer, in percent
  int64_t from = 0, missing = 0;
  for (size_t i = 0; i < steps.size(); ++i) {
    const Node step = UI_GetNode(track, "Step" + std::to_string(i + 1));
    // Bars after the first unreached step stay empty. With steps 100, 300, 600 and 50 points, the
    // bars get 50, 0 and 0 percent, and the pointer stands at 16.
    const double filled = missing ? 0 : Percent(points - from, steps[i] - from);
    const bool reached = points >= steps[i];
    UI_GetLoadingBar(step, "Bar").setPercent(filled);
    Show(step, "Reached", reached);
    Show(step, "Notch", showSteps);
    Show(step, "Score", showSteps);
    Write(step, "Score", Short(steps[i]));
    if (reached) UI_GetNode(step, "Notch").setColor(kReached);
    if (reached || reduced) UI_GetText(step, "Score").setTextColor(reached ? kReached : kReduced);
    way += filled / steps.size();
    // Set only once, for the nearest unreached step. If it stays 0, all steps are reached.
    if (!reached && !missing) missing = steps[i] - points;
    from = steps[i];
  }
  Show(track, "Pointer", showSteps);
  UI_GetSlider(track, "Pointer").setPercent(static_cast<int>(way));
  Show(track, "Text", !showSteps);
  if (missing) Say(track, "Text", "LC_EVENT_Activity_bar_description", {Short(missing)});
  else Say(track, "Text", "LC_EVENT_Activity_stage_credit_1");
  // Removes the earlier track, so repeated calls don't stack them.
  place.removeAllChildren();
  place.addChild(track);
}
