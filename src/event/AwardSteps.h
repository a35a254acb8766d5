#pragma once
#include <cstdint>
#include <string_view>
#include <vector>

#include "UISystem/Widgets.h"
#include "core/ItemList.h"

namespace protocol {
class EventDonateInfo;
}

// Awards for which two sums must be reached: the player's own points, and those of all who earn points together with him.
enum StepState { kStepLocked, kStepClaimable, kStepClaimed };
struct AwardStep {
  int id;
  int64_t own, common;  // the points that it takes
  StepState state;
  ItemList items;
};
struct AwardSteps {
  int64_t own = 0, common = 0;  // the points as they stand
  std::vector<AwardStep> steps;

  ItemList Claimable() const;  // what can be claimed now; of the best step first
};
AwardSteps Donation_Steps(const protocol::EventDonateInfo& donation);

// How a page shows them. Without a text for common points it tells only the player's own.
struct StepLook {
  std::string_view title, own, common, picture;  // text keys, and what lies behind them
  Color ownReached{255, 255, 255}, commonReached{255, 255, 255}, missing{255, 255, 255};
  double lead = 800;        // the track's length before its first step
  bool leadIsFull = false;  // also before the player has any points
};
// The panel has Picture, Title, OwnTitle, Own, CommonTitle, Common, the list List, its templates Row and Items (a line of
// cells with an Icon each), and a Row has OwnPoints, OwnBar, OwnEnd, the same of Common, List, Glow, Claim, Claimed and Locked.
void AwardSteps_Show(const Node& panel, const AwardSteps& steps, const StepLook& look, void (*claim)(int id));
