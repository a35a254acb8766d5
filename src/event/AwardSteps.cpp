/*
 * Turns the server's donation data into steps and draws them as a list of rows. Donation_Steps
 * derives the state of each step from both sums, and AwardSteps_Show adds a row per step, with
 * ShowTrack for the progress and ShowState for the controls. The bars of neighbouring rows form
 * one continuous track, so a row depends on the height and the required points of the one before.
 * This expects the steps in ascending order.
 */
#include "event/AwardSteps.h"

#include <algorithm>

#include "Enum/Task.h"
#include "UISystem/NodeActions.h"
#include "UISystem/Tips.h"
#include "UISystem/UI.h"
#include "event/ItemLines.h"
#include "protobuf/event3.pb.h"

ItemList AwardSteps::Claimable() const {
  ItemList items;
  // Only the order of the steps is reversed; the items within a step keep theirs.
  for (auto step = steps.rbegin(); step != steps.rend(); ++step)
    if (step->state == kStepClaimable) items.insert(items.end(), step->items.begin(), step->items.end());
  return items;
}

AwardSteps Donation_Steps(const protocol::EventDonateInfo& donation) {
  AwardSteps steps{donation.minepoint(), donation.totalpoint(), {}};
  for (const protocol::AMChest& step : donation.list()) {
    const bool reached = steps.own >= step.userlimit() && steps.common >= step.totallimit();
    // The status matters only once both sums are reached. Any status other than AWARD_UNRECEIVE
    // then counts as claimed.
    const StepState state = !reached ? kStepLocked : step.status() == AWARD_UNRECEIVE ? kStepClaimable : kStepClaimed;
    steps.steps.push_back({step.level(), step.userlimit(), step.totallimit(), state, step.items()});
  }
  return steps;
}

namespace {
// The part of a progress track in one row. One track shows the player's own points, another the common points.
struct Track {
  std::string name;
  int64_t points, from, to;  // the current points, and the range that the row covers
  Color reached;
};

struct RowLayout {
  double heightAbove, height;  // `heightAbove` is the height of the previous row, 0 for the first one
  bool isLast;
};

void ShowTrack(const Node& row, const Track& track, const RowLayout& place, const StepLook& look) {
  const Text limit = UI_GetText(row, track.name + "Points");
  limit.setString(Whole(track.to));
  limit.setTextColor(track.points >= track.to ? track.reached : look.missing);
  const LoadingBar bar = UI_GetLoadingBar(row, track.name + "Bar");
  // A bar runs from the middle of the previous row to the middle of this one: two rows of 200 give
  // 100 + 100. The first row has none before it and uses `lead`.
  const double half = place.height / 2, length = place.heightAbove ? place.heightAbove / 2 + half : look.lead;
  // The bar covers only the points since the previous step: with 150 points in a row from 100 to
  // 300, 50 of 200 are filled.
  double filled = track.points >= track.to ? 100 : Percent(track.points - track.from, track.to - track.from);
  // In the first row, progress moves only within the last half row, and the part before it is
  // filled at once. With a lead of 800, a height of 200 and half of the points, that is 700 + 50
  // of 800. Without points the bar stays empty, unless `leadIsFull` is set.
  if (!place.heightAbove && (filled > 0 || look.leadIsFull)) filled = Percent(length - half + half * filled / 100, length);
  bar.setContentSize(bar.getContentSize().width, length);
  bar.setPercent(filled);
  Show(row, track.name + "End", place.isLast);
}

void ShowState(const Node& row, const AwardStep& step, void (*claim)(int id)) {
  const bool claimable = step.state == kStepClaimable;
  Show(row, "Claim", claimable);
  Show(row, "Glow", claimable);
  Show(row, "Claimed", step.state == kStepClaimed);
  Show(row, "Locked", step.state == kStepLocked);
  // Copies the id, because the step may no longer exist when the player touches the button.
  OnTouch(row, "Claim", [claim, id = step.id] { claim(id); });
  OnTouch(row, "Locked", [] { Tip("LC_ALERT_AWARD_CONDITION_NOT_MATCH"); });
  if (claimable) CommonUIAction_FadeInOutRepeatSimple(0.7, UI_GetNode(row, "Glow"));
}

}  // namespace

void AwardSteps_Show(const Node& panel, const AwardSteps& steps, const StepLook& look, void (*claim)(int id)) {
  const bool both = !look.common.empty();
  UI_GetImageView(panel, "Picture").loadTexture(look.picture);
  Say(panel, "Title", look.title);
  Say(panel, "OwnTitle", look.own);
  Write(panel, "Own", Whole(steps.own));
  Show(panel, "CommonTitle", both);
  Show(panel, "Common", both);
  Say(panel, "CommonTitle", look.common);
  Write(panel, "Common", Whole(steps.common));

  const ListView list = UI_GetListView(panel, "List");
  list.removeAllItems();
  RowLayout place{};
  const AwardStep* before = nullptr;
  for (const AwardStep& step : steps.steps) {
    const Layout row = UI_AddRow(list, UI_GetNode(panel, "Row"));
    ItemLines_Show(panel, row, step.items, {"Glow", "Locked"});
    // On the right, `place.height` is still the height of the previous row. It starts at 0, which
    // is how ShowTrack recognizes the first row. The comparison of addresses needs `step` to be a
    // reference.
    place = {place.height, row.getContentSize().height, &step == &steps.steps.back()};
    ShowTrack(row, {"Own", steps.own, before ? before->own : 0, step.own, look.ownReached}, place, look);
    if (both)
      ShowTrack(row, {"Common", steps.common, before ? before->common : 0, step.common, look.commonReached}, place, look);
    // The row template contains both tracks, so these controls are hidden if there are only own
    // points.
    for (const char* control : {"CommonPoints", "CommonBar"}) Show(row, control, both);
    ShowState(row, step, claim);
    // Points into `steps.steps`, which must not change during the loop.
    before = &step;
  }
}
