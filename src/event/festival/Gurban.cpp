// The Gurban festival: the player earns points by sending gifts to others, and the points bring rewards. A store exchanges
// the items that the player has collected.
#include <algorithm>

#include "Enum/Cmd.h"
#include "Enum/EventType.h"
#include "core/Module.h"
#include "event/AwardSteps.h"
#include "event/Donation.h"
#include "event/EventTabs.h"
#include "event/festival/FestivalStore.h"
#include "event/festival/GiftList.h"
#include "event/festival/PackStore.h"
#include "protobuf/common.pb.h"
#include "protobuf/event3.pb.h"
#include "protobuf/shop2.pb.h"
#include "shopbag/ShopBag.h"

using protocol::EventDonateParam;

namespace {
constexpr char kPage[] = "UI/Event_GurbanFestival";
constexpr int kType = SOLO_EVENT_GUERBANG_2020;
// Tab numbers start at 1 and follow the order of the tabs in Paint; ForOutside.cpp selects the
// store with a plain 3.
enum { kGifts = 1, kAwards, kStore };

void AddWays(const Node& panel, const protocol::EventDonateInfo& donation) {
  const ListView list = UI_GetListView(panel, "List");
  Say(UI_AddRow(list, UI_GetNode(panel, "Section")), "Text", "LC_EVENT_EVENT_title_how_to_score");
  // Sorts a copy, as the donation message is shared and read-only here. Ways with equal ids keep
  // the server's order: ids 3, 1, 3 become 1, 3, 3, with the first 3 still ahead of the second.
  std::vector<EventDonateParam> ways(donation.params().begin(), donation.params().end());
  std::ranges::stable_sort(ways, {}, [](const EventDonateParam& way) { return way.id(); });
  for (const EventDonateParam& way : ways) {
    const Layout row = UI_AddRow(list, UI_GetNode(panel, "Way"));
    UI_GetImageView(row, "Icon").loadTexture(way.pic());
    Say(row, "Text", way.text());
    Write(row, "Value", Whole(way.point()));
  }
}

void PaintGifts(const EventPage& page) {
  const Node panel = UI_GetNode(page, "Gifts");
  const protocol::EventDonateInfo& donation = *page.data().donation;
  // Without a banner in the event's row, the panel keeps the picture it has.
  if (const std::string& banner = page.row().GetChar("BarPic"); !banner.empty())
    UI_GetImageView(panel, "Back").loadTexture(banner);
  Write(panel, "Points", GetGameTextChar("LC_EVENT_EVENT_my_glory_point") + std::to_string(donation.minepoint()));
  // Must come before AddWays and GiftList_Add, which both append to this one list: first the ways
  // to score, then the players.
  UI_GetListView(panel, "List").removeAllItems();
  AddWays(panel, donation);
  // giftsOf stays 0, so no event restricts which gifts can be sent, unlike on the page of the gift
  // event.
  GiftList_Add(page, panel, {.side = kBagItems, .framed = true});
}

void PaintAwards(const EventPage& page) {
  // The table of steps is rebuilt from the donation message on each paint, and claiming a level
  // passes its number on to Donation_Claim for this event.
  AwardSteps_Show(UI_GetNode(page, "Rewards"), Donation_Steps(*page.data().donation),
                  {.title = "LC_COMMON_Bonus",
                   .own = "LC_EVENT_get_more_point_2",
                   .common = "",
                   .picture = "event_Gurbang_headbg.png",
                   .ownReached = {0xb0, 0x82, 0x40},
                   .missing = {0xff, 0x6a, 0x6a}},
                  [](int level) { Donation_Claim(kType, level); });
}

void PaintStore(const EventPage& page) {
  if (const std::string& banner = page.row().GetChar("BarPic"); !banner.empty())
    UI_GetImageView(UI_GetNode(page, "Packs"), "Back").loadTexture(banner);
  // The list has to be named here, because kLists in PackStore.cpp has no entry for this event
  // type.
  FestivalStore_Show(page, "LC_EVENT_Gulben_Festival_1", [] { Event_GotoPacks(kType, IAP_SPECIAL_EVENT_4); });
}

void Paint(const EventPage& page) {
  Say(page, "Title", "LC_EVENT_Gulben_Festival_Name");
  // Only the store tab brings a request of its own; the data for the other two is requested with
  // the event, in the registration below.
  EventTabs_Show(page,
                 {{.caption = "LC_COMMON_sent_gift_button", .panel = "Gifts", .paint = PaintGifts},
                  {.caption = "LC_COMMON_Bonus", .panel = "Rewards", .paint = PaintAwards, .waits = Donation_CanClaim},
                  {.caption = "LC_OTHER_exchange_code_button", .panel = "Store", .paint = PaintStore, .asks = {AskStore}}});
}
}  // namespace

// hasReward is the same function that the rewards tab uses for `waits`, so the mark on the event
// and the one on the tab agree.
MODULE(Events, Gurban) {
  Event_Is({kType}, {.asks = {Later(AskPlayers), Later(AskDonation), AskDetail},
                     .tooEarly = "LC_ALERT_istana_not_open",
                     .page = kPage,
                     .paint = Paint,
                     .hasReward = Donation_CanClaim});
}
