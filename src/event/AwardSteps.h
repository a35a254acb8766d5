#pragma once
#include <cstdint>
#include <string_view>
#include <vector>

#include "UISystem/Widgets.h"
#include "core/ItemList.h"

namespace protocol {
class EventDonateInfo;
}

// Rewards that require two sums: the player's own points, and the points of all players who earn them together.
enum StepState { kStepLocked, kStepClaimable, kStepClaimed };
struct AwardStep {
  int id;
  int64_t own, common;  // required points
  StepState state;
  ItemList items;
};
struct AwardSteps {
  int64_t own = 0, common = 0;  // current points
  std::vector<AwardStep> steps;

  ItemList Claimable() const;  // the items of all claimable steps, those of the highest step first
};
AwardSteps Donation_Steps(const protocol::EventDonateInfo& donation);

// The look of a page with these rewards. Without the text `common`, it shows only the player's own points.
struct StepLook {
  std::string_view title, own, common, picture;  // text keys, and the background picture
  Color ownReached{255, 255, 255}, commonReached{255, 255, 255}, missing{255, 255, 255};
  double lead = 800;        // length of the track before the first step
  bool leadIsFull = false;  // fills most of that part even if the player has no points
};
// Controls of the panel: Picture, Title, OwnTitle, Own, CommonTitle, Common, the list List, and its templates Row and Items
// (a line of cells with an Icon each). Controls of a row: OwnPoints, OwnBar, OwnEnd, CommonPoints, CommonBar, CommonEnd,
// List, Glow, Claim, Claimed and Locked.
void AwardSteps_Show(const Node& panel, const AwardSteps& steps, const StepLook& look, void (*claim)(int id));
