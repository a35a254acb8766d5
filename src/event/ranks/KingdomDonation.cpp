/*
 * Runs a page with three tabs: donating items or resources for points, claiming rewards, and
 * exchanging items in a store. Responses are stored in `state` first and then reported through
 * Event_Came, while touches change the selection in `state` and refresh the page. A donation goes
 * from ShowChosen to ConfirmDonation, then through a confirmation or the dialog for a count to
 * Donate, and its response makes the rewards be requested again. The rewards are also requested
 * when the event is listed, since its red dot depends on them. The first two tabs read their data
 * unchecked, so it must have arrived before they are painted.
 */
#include "event/ranks/KingdomDonation.h"

#include <algorithm>

#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/EventType.h"
#include "Enum/Item.h"
#include "Enum/Task.h"
#include "UISystem/CountChoice.h"
#include "UISystem/Effect.h"
#include "UISystem/Icon.h"
#include "UISystem/ItemRow.h"
#include "UISystem/MainMenuBarRes.h"
#include "UISystem/MessageBox.h"
#include "UISystem/Period.h"
#include "UISystem/ResourceLooks.h"
#include "core/City.h"
#include "core/Module.h"
#include "core/Packet.h"
#include "core/Waiting.h"
#include "event/AwardSteps.h"
#include "event/EventTabs.h"
#include "event/Stores.h"
#include "host/ListContents.h"
#include "protobuf/common.pb.h"
#include "protobuf/shop2.pb.h"
#include "protobuf/task3.pb.h"

using protocol::DonateItem;

namespace {
constexpr char kPage[] = "UI/Event_KVKDonate", kDialog[] = "UI/Event_KVKDonateDialog";
// The two marks are item IDs. The tab for donations shows how many the player owns, and OrderOf
// sorts used-up store entries by them.
constexpr int kType = SOLO_EVENT_KVK_DONATE, kBuildersMark = 4617, kFoundersMark = 4618;

struct State {
  Held<protocol::EventKVKDonateInfo> m_donations;
  int64_t m_receivedAt = 0;  // when the donations were received; their recovery times count from then on
  Held<protocol::DonateAwardInfo> m_awards;
  int m_awardsEvent = 0;        // ID of the event with these awards
  // Event_KVKDonateMissionRefresh corrects m_entry on each painting: an ID that isn't in the
  // selected list gives way to the first entry, or to 0 if the list is empty.
  int m_kind = 0, m_entry = 0;  // the selected list, and the ID of the selected entry
  Wanted m_donateRequest, m_claimRequest;
} state;

// ---- The possible donations

struct Cost {
  int id = 0;
  int64_t amount = 0;
  bool isResource = false;

  int64_t owned() const { return isResource ? CommUIFunc_GetResNumByResType(id) : Util_GetItemCount(id); }
  // An amount of 0 gives 0 times, which avoids a division by zero. Owning 25 at a price of 10 is
  // enough for 2 times.
  int64_t times() const { return amount > 0 ? owned() / amount : 0; }
};
// Types 1 and 4 are paid with a resource, all others with an item, and only the first price listed
// is used. If the matching price is missing, the amount stays 0, so times() returns 0 and
// CanDonate refuses the entry.
Cost CostOf(const DonateItem& entry) {
  const bool isResource = entry.donatetype() == 1 || entry.donatetype() == 4;
  if (isResource && entry.needres_size()) return {entry.needres(0).type(), entry.needres(0).amount(), true};
  if (!isResource && entry.needitems_size()) return {entry.needitems(0).id(), entry.needitems(0).amount(), false};
  return {};
}
void ShowCost(const Node& picture, const Cost& cost) {
  if (!cost.isResource) return Util_SetIconByItemID(picture, cost.id);
  // The node may still hold parts of an earlier picture, which would stay visible with the new
  // one.
  picture.removeAllChildren();
  ImageView(picture).loadTexture(CommUIFunc_GetBigIconByResType(cost.id, cost.amount));
}

bool CanDonate(const DonateItem& entry) { return entry.num() > 0 && CostOf(entry).times() > 0; }
int64_t RecoversAt(const DonateItem& entry) { return state.m_receivedAt + entry.recovermsec(); }
// A second or less doesn't count as recovering. Otherwise a response with hardly any time left
// would start another countdown that ends at once and asks for the donations again.
bool IsRecovering(const DonateItem& entry) { return entry.recovermsec() > 1000 && RecoversAt(entry) > GetCurrServerTime(); }

// Kind 0 gets the types up to 2 and kind 1 those above, so each list can mix resources and items.
// The entries are copies, so they stay valid if a response replaces the donations.
std::vector<DonateItem> Entries(int kind) {
  std::vector<DonateItem> entries;
  for (const DonateItem& entry : state.m_donations->itemlist())
    if ((entry.donatetype() > 2) == (kind == 1)) entries.push_back(entry);
  std::ranges::sort(entries, {}, &DonateItem::id);
  return entries;
}

void Donate(int id, int times) {
  protocol::DoDonateReq request;
  request.set_id(id);
  request.set_times(times);
  Request(KVK_EVENT_DONATE_REQ, request, state.m_donateRequest);
}
void ConfirmDonation(const DonateItem& entry) {
  // Checked again because the player may have spent the items or resources since the button was
  // painted.
  if (!CanDonate(entry)) return;
  if (entry.isplural()) return Event_KVKDonateDialogOpen(entry);
  const Cost cost = CostOf(entry);
  // Only a price in diamonds is passed to the confirmation. For any other price it gets 0.
  const int64_t diamonds = cost.isResource && cost.id == RES_DIAMOND ? cost.amount : 0;
  MessageBox_CreateDiamondConfirm(diamonds, [id = entry.id()] { Donate(id, 1); });
}

void AskDonations() { Packet_Cmd(KVK_EVENT_DONATE_OPEN_REQ); }

void ShowEntry(const Node& cell, const DonateItem& entry) {
  const Cost cost = CostOf(entry);
  // Only an entry that recovers swaps the owned amount for the time left once it is used up. One
  // that doesn't recover goes on showing the amount.
  const bool isUsedUp = entry.isrecover() && !entry.num();
  ShowCost(UI_GetNode(cell, "Icon"), cost);
  Write(cell, "Owned", cost.isResource ? Short(cost.owned()) : std::to_string(cost.owned()));
  Show(cell, "Owned", !isUsedUp);
  Show(cell, "TimeLeft", isUsedUp);
  UI_ShowPeriod(cell, 0, isUsedUp && IsRecovering(entry) ? RecoversAt(entry) : 0, {}, AskDonations);
  Show(cell, "Chosen", entry.id() == state.m_entry);
  // The ID is enough here: the refresh builds the cells anew and looks the entry up again.
  cell.addTouchEventListener([id = entry.id()] {
    state.m_entry = id;
    EventPage_Refresh(kType);
  });
}

void ShowChosen(const Node& panel, const DonateItem& entry) {
  const Cost cost = CostOf(entry);
  Say(panel, "PointsTitle", "LC_EVENT_Rebuild_Home_Interface_3");
  Write(panel, "Points", std::to_string(entry.score()));
  Show(panel, "Award", !entry.awarditems().empty());
  if (!entry.awarditems().empty())
    UI_ShowItem(panel, {entry.awarditems(0).id(), entry.awarditems(0).amount()}, {.icon = "Award"});
  Write(panel, "Left",
        GetGameTextChar("LC_EVENT_Remaining_Times") + std::to_string(entry.num()) + "/" + std::to_string(entry.maxnum()));
  Write(panel, "Owned", GetGameTextChar("LC_COMMON_Own") + " " + Short(cost.owned()));
  ShowCost(UI_GetNode(panel, "Icon"), cost);
  // Unlike a cell, the panel shows the countdown even while some donations are left.
  Show(panel, "Rests", IsRecovering(entry));
  if (IsRecovering(entry))
    UI_ShowPeriod(UI_GetNode(panel, "Rests"), 0, RecoversAt(entry), "LC_EVENT_Rebuild_Home_Interface_5", AskDonations);
  Write(panel, "Cost", cost.isResource ? Short(cost.amount) : std::to_string(cost.amount));
  Say(panel, "Donate", "LC_COMMON_Olympus_donate");
  UI_GetButton(panel, "Donate").setEnabled(CanDonate(entry));
  // The entry is captured as a copy, because it belongs to a local vector of
  // Event_KVKDonateMissionRefresh that is gone by the time of the touch.
  OnTouch(panel, "Donate", [entry] { ConfirmDonation(entry); });
}

// ---- The page

void PaintDonations(const EventPage& page) { Event_KVKDonateMissionRefresh(page); }
void PaintAwards(const EventPage& page) { Event_KVKDonateRewardRefresh(page); }
void PaintStore(const EventPage& page) { Event_KVKDonateExchangeRefresh(page); }

// Each request is paired with the response that fulfills it. The handlers below pass the same
// command to Event_Came once the data is stored.
const EventAsk AskForDonations = AskFor(KVK_EVENT_DONATE_OPEN_REQ, KVK_EVENT_DONATE_OPEN_ACK),
               AskForAwards = AskFor(KVK_EVENT_AWARD_OPEN_REQ, KVK_EVENT_AWARD_OPEN_ACK);

void Paint(const EventPage& page) {
  Say(page, "Title", "LC_EVENT_Rebuilding_Homes");
  EventTabs_Show(page, {{"LC_QUEST_Quest", "Donations", PaintDonations},
                        {"LC_COMMON_Bonus", "Awards", PaintAwards, {AskForAwards}},
                        {"LC_EVENT_Exchange_Item", "Store", PaintStore, {AskStore}}});
  Event_KVKDonateRefreshRedPoint(page);
}

void Claim(int id) { Request(KVK_EVENT_AWARD_GET_REQ, id, state.m_claimRequest); }

void RequestAwardsForRedDot(int) {
  const int event = Event_GetIDByType(kType);
  // A different ID means that the stored awards belong to another event. They are dropped so that
  // they can't light the red dot, and the next line requests new ones. With the same ID and awards
  // at hand, nothing is sent.
  if (std::exchange(state.m_awardsEvent, event) != event) Event_KVKDonateClearData();
  if (!state.m_awards) AskForAwards.send(kType);
}

// Used-up entries come after all others: those that cost founder's marks, then those that cost builder's marks. Used-up
// entries with any other price are removed.
int OrderOf(const protocol::ExchangeDetail& entry) {
  // A limit of 0 means no limit, so such an entry can't be used up. With a limit of 5, an entry
  // exchanged 4 times still returns 0, and the fifth exchange moves it to the back.
  if (!entry.exchangelimit() || entry.exchangecnt() < entry.exchangelimit()) return 0;
  const int cost = entry.itemsreq_size() ? entry.itemsreq(0).id() : 0;
  return cost == kFoundersMark ? 1 : cost == kBuildersMark ? 2 : 3;
}
void Sort(protocol::ProExchangeStoreList& store) {
  auto& entries = *store.mutable_list();
  // Within a group, the ID decides the order. Group 3 sorts last, so the loop below can remove
  // these entries from the end and stop at the first one of another group.
  std::sort(entries.begin(), entries.end(), [](const auto& one, const auto& other) {
    return std::pair(OrderOf(one), one.exchangeid()) < std::pair(OrderOf(other), other.exchangeid());
  });
  while (!entries.empty() && OrderOf(*entries.rbegin()) == 3) entries.RemoveLast();
}

void Event_KVKDonateOpenACK(Held<protocol::EventKVKDonateInfo> donations) {
  // Stored before Event_Came reports the arrival, since whatever gets painted then reads the
  // donations from `state`.
  Event_setKVKDonateMsg(donations);
  Event_Came(kType, KVK_EVENT_DONATE_OPEN_ACK);
}
// The donation may have reached a reward, so the rewards are requested again.
void Event_KVKDonateACK(Held<protocol::EventKVKDonateInfo> donations) {
  // Only the answer to the player's own donation leads to a new request for the awards. A response
  // that wasn't asked for just updates the donations.
  const bool hasDonated = Answered(state.m_donateRequest);
  Event_KVKDonateOpenACK(donations);
  if (hasDonated) AskForAwards.send(kType);
}
void Event_KVKAwardOpenACK(Held<protocol::DonateAwardInfo> awards) {
  Event_setKVKDonateAward(awards);
  Event_Came(kType, KVK_EVENT_AWARD_OPEN_ACK);
}
void Event_KVKDonateAwardACK(Held<protocol::DonateAwardInfo> awards) {
  // The result isn't needed: this only settles the request, and the awards are stored in either
  // case.
  Answered(state.m_claimRequest);
  Event_KVKAwardOpenACK(awards);
}
}  // namespace

void Event_KVKDonateClearData() { state.m_awards = {}; }
bool Event_KVKDonateHasAward(bool known) {
  // While the awards haven't arrived, `known` decides: with true only a reward known to be there
  // counts, so the answer is no; with false a possible one counts too.
  if (!state.m_awards) return !known;
  return std::ranges::count(state.m_awards->awardlist(), TASK_STATUS_AVAILABLE, &protocol::DonateAward::status) > 0;
}
void Event_setKVKDonateMsg(const Held<protocol::EventKVKDonateInfo>& donations) {
  state.m_donations = donations;
  // Has to change together with the donations, because RecoversAt adds the recovery time to it.
  // Donations received at 1,000,000 with 60,000 to go recover at 1,060,000.
  state.m_receivedAt = GetCurrServerTime();
}
void Event_setKVKDonateAward(const Held<protocol::DonateAwardInfo>& awards) { state.m_awards = awards; }

void Event_KVKDonateOpen() { EventPage_Open(kType); }
void Event_OpenKVKDonateSure() {
  // Opens the page only when donations, awards and store are all there, and requests nothing that
  // is missing.
  if (state.m_donations && state.m_awards && Event_Data(kType).store) Event_KVKDonateOpen();
}
void Event_KVKDonateRefreshTab(const Page& page, int tab) { EventTabs_Choose(page, kType, tab); }
void Event_KVKDonateRefreshRedPoint(const Page& page) {
  UI_ShowChestGlow(UI_GetNode(page, "Glow"), Event_KVKDonateHasAward(true), 0.8);
}

void Event_KVKDonateMissionRefresh(const Page& page) {
  const Node panel = UI_GetNode(page, "Donations");
  const std::vector<DonateItem> entries = Entries(state.m_kind);
  auto chosen = std::ranges::find(entries, state.m_entry, &DonateItem::id);
  // The selected entry is missing after a change of lists, for example. In an empty list begin()
  // equals end(), so the ID becomes 0 and the detail is hidden below. This has to happen before
  // the cells are filled, since ShowEntry marks the one whose ID equals m_entry.
  if (chosen == entries.end()) chosen = entries.begin();
  state.m_entry = chosen == entries.end() ? 0 : chosen->id();
  Write(panel, "Score", GetGameTextChar("LC_EVENT_EVENT_my_glory_point") + std::to_string(state.m_donations->score()));
  for (const auto& [slot, item] : {std::pair{"Laurels", kBuildersMark}, {"Olives", kFoundersMark}}) {
    UI_ShowItem(UI_GetNode(panel, slot), {item, 0}, {.icon = "Icon"});
    Write(UI_GetNode(panel, slot), "Count", std::to_string(Util_GetItemCount(item)));
  }
  for (int kind = 0; kind < 2; ++kind) {
    const std::string tab = "Kind" + std::to_string(kind + 1);
    Say(panel, tab, kind ? "LC_EVENT_Rebuild_Home_Interface_1" : "LC_EVENT_Rebuild_Home_Interface");
    Show(UI_GetNode(panel, tab), "Chosen", kind == state.m_kind);
    OnTouch(panel, tab, [kind] {
      // The old m_entry may stay, since the refresh replaces it with the first entry of the new
      // list.
      state.m_kind = kind;
      EventPage_Refresh(kType);
    });
  }
  const ListView list = UI_GetListView(panel, "List");
  SetContents(list, {state.m_kind});
  list.removeAllItems();
  for (size_t i = 0; i < entries.size(); ++i) ShowEntry(UI_AddCell(list, UI_GetNode(page, "Entries"), i), entries[i]);
  const Node detail = UI_GetNode(panel, "Detail");
  detail.setVisible(chosen != entries.end());
  if (chosen != entries.end()) ShowChosen(detail, *chosen);
}

void Event_KVKDonateRewardRefresh(const Page& page) {
  // Each step has two thresholds, one for the player's score and one for the server's. Whether it
  // can be claimed is taken from the status in the response and not worked out from the scores.
  AwardSteps steps{state.m_awards->score(), state.m_awards->serverscore(), {}};
  for (const protocol::DonateAward& award : state.m_awards->awardlist()) {
    // Any status other than these two leaves the step locked.
    const StepState standing = award.status() == TASK_STATUS_AVAILABLE ? kStepClaimable
                               : award.status() == TASK_STATUS_AWARD   ? kStepClaimed
                                                                       : kStepLocked;
    steps.steps.push_back({award.id(), award.score(), award.serverscore(), standing, award.awarditems()});
  }
  AwardSteps_Show(UI_GetNode(page, "Awards"), steps,
                  {.title = "LC_COMMON_Bonus",
                   .own = "LC_EVENT_chirsmas_14",
                   .common = "LC_EVENT_Rebuild_Home_Interface_2",
                   .picture = "event_AfterKVK_headBG.png",
                   .ownReached = {0xFF, 0xF1, 0x52},
                   .commonReached = {0xFF, 0xF1, 0x52},
                   .missing = {0xFF, 0x6A, 0x6A},
                   .lead = 1000,
                   .leadIsFull = true},
                  Claim);
}

void Event_KVKDonateExchangeRefresh(const Page& page) {
  const Node panel = UI_GetNode(page, "Store");
  Say(panel, "Text", "LC_EVENT_Rebuilding_Homes_1");
  // Sorted on each painting, as an exchange may have used up an entry since the last one. This
  // changes the stored list itself, so entries that Sort removes stay away until a new store
  // arrives.
  if (Event_Data(kType).store) Sort(Event_EditData(kType).store.edit());
  Exchange_ShowRows(panel, kType);
}

// ---- The dialog that asks how often to donate

void Event_KVKDonateDialogOpen(const DonateItem& entry) {
  const Cost cost = CostOf(entry);
  // The smaller number is found in 64 bits and only then narrowed to int, since a large stock at a
  // low price could exceed an int. With 5 donations left and enough for 12, the player can choose
  // up to 5.
  const int most = static_cast<int>(std::min<int64_t>(entry.num(), cost.times()));
  // Checked before the page is opened, so that no dialog appears without a count to choose.
  if (most < 1) return;
  const Page page = UI_OpenPage(kDialog, "LC_COMMON_Use");
  ShowCost(UI_GetNode(page, "Icon"), cost);
  Say(page, "Name",
      cost.isResource ? CommUIFunc_GetNameByResType(cost.id)
                      : std::string_view(GetGameData(DataFileItem, cost.id).GetChar("STR_LC_T")));
  Write(page, "Owned", GetGameTextChar("LC_COMMON_Own") + " " + Short(cost.owned()));
  Say(page, "PointsTitle", "LC_EVENT_Rebuild_Home_Interface_3");
  Say(page, "Donate", "LC_COMMON_Olympus_donate");
  Show(page, "Award", !entry.awarditems().empty());
  Show(page, "AwardCount", !entry.awarditems().empty());
  // The amount is left at 0 here because AwardCount shows the total for the chosen count.
  if (!entry.awarditems().empty()) UI_ShowItem(page, {entry.awarditems(0).id(), 0}, {.icon = "Award"});
  // Runs with the chosen count after this function has returned, so it captures copies. With a
  // count of 3, a score of 20 and a price of 500, it writes 60 points and a cost of 1,500. The
  // button gets a new handler each time, so that it donates the count on display.
  UI_ChooseCount(page, {.slider = "Slider", .field = "Count", .add = "Add", .reduce = "Reduce"}, most, [=](int count) {
    Write(page, "Points", std::to_string(count * entry.score()));
    if (!entry.awarditems().empty()) Write(page, "AwardCount", "x" + std::to_string(count * entry.awarditems(0).amount()));
    Write(page, "Cost", Short(count * cost.amount));
    OnTouch(page, "Donate", [id = entry.id(), count] {
      Donate(id, count);
      UI_ClosePageLayerByName(kDialog);
    });
  });
}

MODULE(Events, KingdomDonation) {
  state = {};
  // The red dot needs awards that have already been received, so `listed` requests them without
  // waiting for the page to be opened.
  Event_Is({kType}, {.asks = {AskForDonations, AskForAwards, AskDetail, AskStore},
                     .page = kPage,
                     .paint = Paint,
                     .hasReward = [](int) { return Event_KVKDonateHasAward(true); },
                     .listed = RequestAwardsForRedDot});
  // The responses to a donation and to a claim carry the same data as those to the opening
  // requests, so each pair of handlers ends in the same setter.
  HANDLE(KVK_EVENT_DONATE_OPEN_ACK, Event_KVKDonateOpenACK);
  HANDLE(KVK_EVENT_DONATE_ACK, Event_KVKDonateACK);
  HANDLE(KVK_EVENT_AWARD_OPEN_ACK, Event_KVKAwardOpenACK);
  HANDLE(KVK_EVENT_AWARD_GET_ACK, Event_KVKDonateAwardACK);
}
