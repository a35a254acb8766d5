/*
 * Shows the chests an alliance has filled, lets the player choose one item from each, and claims
 * them all together. The answer to the list request is stored in `state` before the event code is
 * told of it, because the page opens only while a list is held. A choice changes the held list,
 * goes to the server and repaints the page; a claim sends the choices of all earned chests again.
 * Chests and places are numbered from 1 in calls and messages, while list indices start at 0.
 */
#include <algorithm>

#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/Task.h"
#include "UISystem/ItemInfo.h"
#include "UISystem/ItemRow.h"
#include "UISystem/RewardShow.h"
#include "UISystem/Tips.h"
#include "core/GameData.h"
#include "core/Module.h"
#include "core/Packet.h"
#include "core/Waiting.h"
#include "event/quests/CommissionRecord.h"

using protocol::AMChest;

namespace {
constexpr char kPage[] = "UI/Event_union_taskaward";
// kChests is also the cap in Reachable: level 1 gives 12 + 3 = 15 chests, level 4 gives all 24,
// and higher levels stay at 24.
constexpr int kChests = 24, kPlaces = 3;

struct State {
  Held<protocol::AMChestList> m_chests;
  // Registered with Await when a claim is sent and tested with Answered, so that the won items are
  // shown only in reply to a claim made here.
  Wanted m_claimRequest;
} state;

struct Tier {
  Color row, frame;
};
constexpr Tier kTiers[] = {{{251, 240, 194}, {245, 233, 210}}, {{174, 239, 161}, {159, 246, 192}},
                           {{156, 219, 242}, {124, 195, 255}}, {{204, 163, 227}, {188, 155, 255}},
                           {{244, 224, 92}, {242, 221, 123}},  {{244, 113, 92}, {236, 111, 111}}};

// Also false while no list is held, so code that has passed this test may use m_chests.
bool IsUnclaimed() { return state.m_chests && state.m_chests->status() == AWARD_UNRECEIVE; }
int Earned() { return Commission_Info().chestlv(); }
// Returns how many chests the alliance can fill. The number depends on its level.
int Reachable() { return std::min(kChests, 12 + 3 * std::max(1, Commission_Info().level())); }
// Needs a held list and a number from 1 up. A number past the end of the list gives nullptr, which
// ShowPlace draws as an empty place.
const AMChest* ChestOf(int number) {
  return number <= state.m_chests->list_size() ? &state.m_chests->list(number - 1) : nullptr;
}

void SendChoices(int kind, const std::vector<std::pair<int, int>>& choices) {
  protocol::GetAMChestReq request;
  request.set_type(kind);
  for (const auto& [chest, place] : choices) {
    protocol::AMChestReq& choice = *request.add_req();
    choice.set_level(chest);
    // Despite the field's name, the value sent is the place within the chest, from 1 to kPlaces,
    // and not the id of the item.
    choice.set_itemid(place);
  }
  Packet_Full(GET_ALLIANCE_MISSION_CHEST_REQ, request);
}

// Called for a chest the alliance hasn't earned. The order matters: a running event is the first
// reason, then an alliance without a single chest; what remains is a chest above the earned ones,
// and that tip names how many were earned.
void ShowWhyLocked() {
  if (!Commission_IsOver()) return Tip("LC_EVENT_Alliance_Commission_Reward_prompt_2");
  if (!Earned()) return Tip("LC_EVENT_Alliance_Commission_Reward_prompt_9");
  Tip("LC_EVENT_Alliance_Commission_Reward_prompt_1", {Earned()});
}

void ShowPlace(const Node& cell, int number, int place, const AMChest* chest, const Tier& tier) {
  const bool earned = number <= Earned(), filled = chest && place <= chest->items_size();
  UI_GetNode(cell, "Frame").setColor(tier.frame);
  Show(cell, "Empty", !filled);
  Show(cell, "Icon", filled);
  Show(cell, "Count", filled);
  Show(cell, "Chosen", filled && earned && chest->selectitem() == place);
  // Stays visible on an unearned chest so that a touch can explain why it is locked. On an earned
  // chest it disappears once the rewards are claimed.
  Show(cell, "Choose", filled && (!earned || IsUnclaimed()));
  if (!filled) return;
  const protocol::ProItemInfo& item = chest->items(place - 1);
  UI_ShowItem(cell, {item.id(), item.amount()}, {.icon = "Icon", .count = "Count"});
  if (earned && IsUnclaimed() && Commission_IsOver())
    OnTouch(cell, "Icon", [=](const Node& icon) {
      EventUnion_RefreshRewardItemPanel(number, place);
      Click_ShowItemInfo(icon);
    });
  OnTouch(cell, "Choose", [=] { earned ? EventUnion_RefreshRewardItemPanel(number, place) : ShowWhyLocked(); });
}

void ShowChest(const Layout& row, int number) {
  const zgame::DataRow data = GetGameData(DataFileEventUnionReward, number);
  // Order 1 picks kTiers[0]. Values below 1 or above the number of tiers are clamped, so the index
  // can't leave the array.
  const Tier& tier = kTiers[std::clamp<int>(data.GetInt("Order"), 1, std::size(kTiers)) - 1];
  const bool earned = number <= Earned(), reachable = number <= Reachable();
  UI_GetNode(row, "Back").setColor(tier.row);
  Write(row, "Number", std::to_string(number));
  // Mask and Missing exclude each other: an unearned chest within reach shows the missing points
  // while the event runs and the mask afterwards. Earned chests and those out of reach show
  // neither.
  Show(row, "Mask", !earned && reachable && Commission_IsOver());
  Show(row, "Missing", !earned && reachable && !Commission_IsOver());
  // Without a data row, the chest counts as needing 99,999,999 points. With a row that needs 500
  // and a current total of 350, the text shows 150.
  const int64_t points = data ? data.GetInt("integral") : 99'999'999;
  Say(row, "Missing", "LC_EVENT_Alliance_Commission_Reward_prompt_8", {Whole(points - Commission_Info().curtotalpoint())});
  const AMChest* chest = reachable || earned ? ChestOf(number) : nullptr;
  for (int place = 1; place <= kPlaces; ++place)
    ShowPlace(UI_GetNode(row, "Place" + std::to_string(place)), number, place, chest, tier);
}

void Paint(const EventPage& page) {
  Commission_ShowHelp(page);
  Say(page, "Hint", "LC_EVENT_Alliance_Commission_Reward_Selection");
  Say(page, "Claim", "LC_EVENT_Alliance_Commission_Reward_button");
  Show(page, "Claim", Commission_IsOver());
  UI_GetButton(page, "Claim").setEnabled(IsUnclaimed());
  OnTouch(page, "Claim", EventUnion_ConfirmRewards);
  Show(page, "NotYet", !Commission_IsOver());
  Say(page, "NotYet", "LC_EVENT_Alliance_commission_6");
  // Rows are added only until there are kChests of them. Later repaints reuse them, so ShowChest
  // must set each control both ways.
  const ListView list = UI_GetListView(page, "List");
  while (list.getItemsCount() < kChests) UI_AddRow(list, UI_GetNode(page, "Row"));
  for (int number = 1; number <= kChests; ++number) ShowChest(Layout(list.getItem(number - 1)), number);
}
}  // namespace

void EventUnion_RequestRewardPage() {
  Event_Ask(kCommission, {AskFor(ALLIANCE_MISSION_CHEST_LIST_REQ, ALLIANCE_MISSION_CHEST_LIST_ACK)},
            EventUnion_OpenRewardPage);
}
void EventUnion_OpenRewardPage() {
  if (state.m_chests) EventPage_Open(kPage, kCommission, Paint);
}

// The server stores each choice at once and sends no response.
void EventUnion_RefreshRewardItemPanel(int chest, int place) {
  // IsUnclaimed comes first because it proves that the list is held, which the last test reads.
  // With 5 earned chests but 4 in the list, chest 5 is refused.
  if (!IsUnclaimed() || chest < 1 || chest > std::min(Earned(), state.m_chests->list_size())) return;
  // The held list must change too, since the repaint below takes the chosen place from it.
  state.m_chests.edit().mutable_list(chest - 1)->set_selectitem(place);
  SendChoices(AM_CHEST_SAVE, {{chest, place}});
  EventPage_Refresh(kCommission);
}

void EventUnion_ConfirmRewards() {
  std::vector<std::pair<int, int>> choices;
  for (int number = 1; number <= Earned(); ++number)
    if (const AMChest* chest = ChestOf(number); chest && chest->selectitem() >= 1 && chest->selectitem() <= kPlaces)
      choices.emplace_back(number, chest->selectitem());
  // The claim needs a valid choice for each earned chest: with 5 earned and 4 chosen, only the tip
  // appears and nothing is sent.
  if (static_cast<int>(choices.size()) < Earned()) return Tip("LC_EVENT_Alliance_commission_13");
  Await(GET_ALLIANCE_MISSION_CHEST_REQ, state.m_claimRequest);
  SendChoices(AM_CHEST_RECV, choices);
}

void EventUnion_ALLIANCE_MISSION_CHEST_LIST_ACK(Held<protocol::AMChestList> chests) {
  state.m_chests = chests;
  Event_Came(kCommission, ALLIANCE_MISSION_CHEST_LIST_ACK);
}
void EventUnion_GET_ALLIANCE_MISSION_CHEST_ACK(const protocol::RepeatedItemInfo& won) {
  // The claim status is held twice: the results page reads it from the mission data, this page
  // from the chest list. Both are updated before Event_Came, so that a repaint finds them in
  // agreement.
  if (EventUnion_GetAllianceMission()) Commission_Edit().set_cheststatus(AWARD_RECEIVED);
  if (state.m_chests) state.m_chests.edit().set_status(AWARD_RECEIVED);
  Event_Came(kCommission, GET_ALLIANCE_MISSION_CHEST_ACK);
  if (Answered(state.m_claimRequest)) RewardShowManager_ShowItemReward(won.items());
}

MODULE(Events, CommissionChests) {
  state = {};
  HANDLE(ALLIANCE_MISSION_CHEST_LIST_ACK, EventUnion_ALLIANCE_MISSION_CHEST_LIST_ACK);
  HANDLE(GET_ALLIANCE_MISSION_CHEST_ACK, EventUnion_GET_ALLIANCE_MISSION_CHEST_ACK);
}
