/*
 * Draws a track of rewards in two columns, the second of which is locked until `senior` is 1.
 * AwardTrack_Show creates the rows only if their number has changed, then refreshes each one from
 * the data of the page. Since rows outlive an update, the helpers set controls both to shown and
 * to hidden, and sizes are changed only when a row is created. On opening, the list can scroll to
 * the step that matters most.
 */
#include "event/AwardTrack.h"

#include "Enum/DataFile.h"
#include "Enum/Item.h"
#include "Enum/Task.h"
#include "UISystem/Effect.h"
#include "UISystem/ItemInfo.h"
#include "UISystem/ItemRow.h"
#include "UISystem/NodeActions.h"
#include "event/Quests.h"
#include "protobuf/draw3.pb.h"

using protocol::ProChest;
using protocol::ProItemInfo;
using protocol::TurntableQuestList;
using Items = google::protobuf::RepeatedPtrField<ProItemInfo>;

namespace {
constexpr double kOverhang = 800;  // length of the lines and the lock where they extend beyond the track
constexpr Color kNotReachedRed{0xff, 0x5e, 0x5e}, kWhite{255, 255, 255}, kDayReached{162, 245, 133};

enum Reach { kNotReached, kClaimable, kDone };
Reach ReachOf(const TurntableQuestList& track, const ProChest& chest) {
  // Points come first: the status of a chest that isn't reached yet is ignored.
  if (track.curpoint() < chest.point()) return kNotReached;
  return chest.status() == AWARD_UNRECEIVE ? kClaimable : kDone;
}

// Returns whether an item gets a star: frames for portraits and chat bubbles, and three special items.
bool IsSpecial(int item) {
  const int kind = GetGameData(DataFileItem, item).GetInt("INT_OpType");
  return kind == ITEM_OP_ICON_FRAME || kind == ITEM_OP_BUBBLE_FRAME || TableFind(std::array{4559, 17603, 4567}, item);
}

// In a locked column, the item's description starts with a note that the column must be unlocked.
void ShowIcon(const Node& cell, const ProItemInfo& item, bool locked, bool plain) {
  UI_ShowItem(cell, {item.id(), item.amount()}, {.icon = "Icon", .count = "Count"});
  // The plain look ends here, with neither item descriptions nor stars.
  if (plain) return;
  const Node icon = UI_GetNode(cell, "Icon");
  UI_ShowItemInfoOnTouch(icon, item.id());
  if (locked)
    icon.addTouchEventListener([](const Node& touched) {
      Util_ShowItemInfo(touched, "(" + GetGameTextChar("LC_COMMON_Golden_age_sevenss") + ") ");
    });
  const Node star = UI_GetNode(cell, "Star");
  star.setVisible(IsSpecial(item.id()));
  if (star.isVisible()) UI_LastingEffect(star, "UI_star.bin");
}

void ShowGlow(const Node& glow, bool shown, bool plain) {
  // Must be read before setVisible. The animation starts only when the glow appears, so updates of
  // a glow that is already visible don't start it again.
  const bool begins = shown && !glow.isVisible();
  glow.setVisible(shown);
  if (!begins) return;
  if (plain) CommonUIAction_FadeInOutRepeatSimple(0.7, glow);
  else UI_LastingEffect(glow, "UI_GoldenAge_glow_02.bin");
}

// Cell1 is the first column. Cell2 and Cell3 are the second one, and both claim the same chest.
void ShowCells(const Node& row, const Items& items, const Items& seniorItems, const TurntableQuestList& track, bool plain) {
  const bool locked = track.senior() != 1;
  for (int place = 0; place < 3; ++place) {
    const Node cell = UI_GetNode(row, "Cell" + std::to_string(place + 1));
    const Items& from = place ? seniorItems : items;
    // Places 0, 1 and 2 show the first item, the first senior item and the second senior item.
    const int index = place ? place - 1 : 0;
    // A cell without an item is hidden, which also keeps the index below within the list.
    cell.setVisible(index < from.size());
    if (cell.isVisible()) ShowIcon(cell, from[index], place && locked, plain);
  }
  Show(row, "Locked", locked);
}

void ShowChest(const Node& cell, int type, const TurntableQuestList& track, const ProChest& chest, int senior, bool plain) {
  const Reach reach = ReachOf(track, chest);
  // The glow ignores the lock, so a reached chest in the locked column glows, although its Claim
  // button stays hidden.
  ShowGlow(UI_GetNode(cell, "Glow"), reach == kClaimable, plain);
  Show(cell, "Claim", reach == kClaimable && (!senior || track.senior() == 1));
  Show(cell, "Claimed", reach == kDone);
  // Copies the numbers instead of referring to the chest, because the data can be replaced before
  // the touch.
  OnTouch(cell, "Claim", [type, senior, index = chest.index()] { Chest_Claim(type, index, senior); });
}

void ShowStep(const Node& row, int64_t points, bool reached, std::string_view day) {
  const Text step = UI_GetText(row, "Step");
  const ImageView plate = UI_GetImageView(row, "Plate");
  // `day` is put before the number as it is: "Day " and 3 give "Day 3".
  step.setString(std::string(day) + std::to_string(points));
  Show(row, "Line", reached);
  // With a day text, only the colour of the plate shows the progress; the text colour and the
  // picture stay as in the template.
  if (!day.empty()) return plate.setColor(reached ? kDayReached : kWhite);
  step.setTextColor(reached ? kWhite : kNotReachedRed);
  plate.loadTexture(reached ? "ui_button_5_green.png" : "ui_button_5.png");
}

// Extends the lock beyond both ends of the track, and the lines beyond its start.
void Stretch(const Node& row, bool first, bool last) {
  const Node lock = UI_GetNode(row, "Locked");
  // Changes only the height; the width stays that of the template.
  const auto lengthen = [](const Node& node) { node.setContentSize(node.getContentSize().width, kOverhang); };
  if (first)
    for (const char* control : {"Line", "LineBack"}) lengthen(UI_GetNode(row, control));
  if (first || last) lengthen(lock);
  if (!last) return;
  // With its top edge fixed to the top of the row, the longer lock extends downwards, past the end
  // of the track.
  lock.setAnchorPoint(0, 1);
  lock.setPositionY(row.getContentSize().height);
}

// Returns the first claimable step, also in the locked column, or else the last one that was claimed.
int StepToShow(const TurntableQuestList& track, int steps) {
  // Stays 0 if nothing has been claimed, so the list then shows its start.
  int last = 0;
  for (int i = 0; i < steps; ++i)
    for (const ProChest* chest : {&track.chests(i), &track.seniorchests(i)}) {
      const Reach reach = ReachOf(track, *chest);
      // Ends the search at once: with steps 0 to 2 claimed and step 3 claimable, the result is 3.
      // If step 3 isn't reached, it is 2.
      if (reach == kClaimable) return i;
      if (reach == kDone) last = i;
    }
  return last;
}

void JumpTo(const ListView& list, int step) {
  // The distance that the list can scroll. Ten rows of 200 in a list of 800 leave 1200.
  const double hidden = list.getInnerContainerSize().height - list.getContentSize().height;
  double above = 0;
  for (int i = 0; i < step; ++i) above += list.getItem(i).getContentSize().height;
  // The percentage refers to that distance, not to the whole content: for step 3, 600 of 1200. If
  // all rows fit, there is nothing to scroll and no valid divisor.
  if (hidden > 0) list.jumpToPercentVertical(Percent(above, hidden));
}
}  // namespace

void AwardTrack_Show(const EventPage& page, const TrackLook& look) {
  const TurntableQuestList& track = *page.data().quests;
  // Each row needs a chest from both lists, so the shorter one sets the number of rows.
  const int steps = std::min(track.chests_size(), track.seniorchests_size());
  // The additional row needs both the data and a template on the page.
  const bool repeats = track.has_extra() && UI_Find(page, "Repeat");
  const ListView list = UI_GetListView(page, "List");
  // `repeats` counts as 1, so 30 steps with the additional row make 31. Keeping the rows preserves
  // the scroll position and the running glows.
  if (list.getItemsCount() != steps + repeats) {
    list.removeAllItems();
    // Stretch runs only here, because it changes the row for good.
    for (int i = 0; i < steps; ++i) Stretch(UI_AddRow(list, UI_GetNode(page, "Row")), i == 0, i + 1 == steps);
    if (repeats) UI_AddRow(list, UI_GetNode(page, "Repeat"));
  }
  for (int i = 0; i < steps; ++i) {
    const Node row = list.getItem(i);
    const ProChest &chest = track.chests(i), &senior = track.seniorchests(i);
    ShowCells(row, chest.items(), senior.items(), track, look.plain);
    ShowChest(UI_GetNode(row, "Cell1"), page.type, track, chest, 0, look.plain);
    // Both cells belong to one senior chest, so they always show the same state.
    for (const char* cell : {"Cell2", "Cell3"}) ShowChest(UI_GetNode(row, cell), page.type, track, senior, 1, look.plain);
    ShowStep(row, chest.point(), track.curpoint() >= chest.point(), look.day);
  }
  if (repeats) {
    // The additional row comes after the last step, so its index is `steps`.
    const Node row = list.getItem(steps);
    ShowCells(row, track.extra().items(), track.extra().senioritems(), track, look.plain);
    Say(row, "Text", "LC_EVENT_Golden_Repeat_Reward_1", {track.extra().perpoint()});
  }
  // Only on opening: a later update, such as after a claim, must not move the list while the
  // player is using it. The rows must exist by now, because JumpTo adds up their heights.
  if (page.cause == kPageOpened && !look.plain) JumpTo(list, StepToShow(track, steps));

  Say(page, "All", "LC_EVENT_Bacchus_Festival_XX");
  Say(page, "Some", "LC_EVENT_Bacchus_Festival_SX");
  Show(page, "Lock", track.senior() != 1);
  Show(page, "Unlock", track.senior() != 1);
  Write(page, "Unlock", look.unlockCaption);
  // Copies `unlock`, because `look` may be gone by the time of the touch.
  OnTouch(page, "Unlock", [unlock = look.unlock] { unlock(); });
}
