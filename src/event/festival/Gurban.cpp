#include "event/festival/Gurban.h"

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
enum { kGifts = 1, kAwards, kStore };

void AddWays(const Node& panel, const protocol::EventDonateInfo& donation) {
  const ListView list = UI_GetListView(panel, "List");
  Say(UI_AddRow(list, UI_GetNode(panel, "Section")), "Text", "LC_EVENT_EVENT_title_how_to_score");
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
  if (const std::string& banner = page.row().GetChar("BarPic"); !banner.empty())
    UI_GetImageView(panel, "Back").loadTexture(banner);
  Write(panel, "Points", GetGameTextChar("LC_EVENT_EVENT_my_glory_point") + std::to_string(donation.minepoint()));
  UI_GetListView(panel, "List").removeAllItems();
  AddWays(panel, donation);
  GiftList_Add(page, panel, {.side = kBagItems, .framed = true});
}

void PaintAwards(const EventPage& page) {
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
  FestivalStore_Show(page, "LC_EVENT_Gulben_Festival_1", [] { Event_GotoPacks(kType, IAP_SPECIAL_EVENT_4); });
}

void Paint(const EventPage& page) {
  Say(page, "Title", "LC_EVENT_Gulben_Festival_Name");
  EventTabs_Show(page,
                 {{.caption = "LC_COMMON_sent_gift_button", .panel = "Gifts", .paint = PaintGifts},
                  {.caption = "LC_COMMON_Bonus", .panel = "Rewards", .paint = PaintAwards, .waits = Donation_CanClaim},
                  {.caption = "LC_OTHER_exchange_code_button", .panel = "Store", .paint = PaintStore, .asks = {AskStore}}});
}
void Choose(int tab) { EventTabs_Choose(UI_GetPageLayerByName(kPage), kType, tab); }
}  // namespace

void Event_GurbanFestival_OpenPage() {
  if (Event_HasEventByType(kType)) EventPage_Open(kType);
}
void Event_GurbanFestival_Refresh() { EventPage_Refresh(kType); }
void Event_GurbanFestival_TabToRewardPage() { Choose(kAwards); }
void Event_GurbanFestival_TabToExchangePage() { Choose(kStore); }
bool Event_GurbanFestival_HasFinish() { return Donation_CanClaim(kType); }

Held<protocol::SimpleUserList> Event_GurbanFestival_GetMsg() { return Event_Data(kType).players; }
Held<protocol::EventDonateInfo> Event_GurbanFestival_GetRewardMsg() { return Event_Data(kType).donation; }
Held<protocol::ProExchangeStoreList> Event_GurbanFestival_GetExchangeMsg() { return Event_Data(kType).store; }
void Event_GurbanFestival_SetMsg(Held<protocol::SimpleUserList> players) {
  Event_Keep(kType, SEND_LIST_ACK, &EventData::players, std::move(players));
}
void Event_GurbanFestival_SetRewardMsg(Held<protocol::EventDonateInfo> donation) {
  if (donation) Event_Keep(kType, DONATE_EVENT_INFO_ACK, &EventData::donation, std::move(donation));
}
void Event_GurbanFestival_SetExchangeMsg(Held<protocol::ProExchangeStoreList> store) {
  Event_Keep(kType, EXCHANGE_STORE_LIST_ACK, &EventData::store, std::move(store));
}

const std::set<int>& Event_GurbanFestival_GetCommonExchangeItemID() {
  static const std::set<int> items{4114, 4125};
  return items;
}

void Event_GurbanFestival_RefreshTab() { Event_GurbanFestival_Refresh(); }
void Event_GurbanFestival_RefreshAwardBoxPar() { Event_GurbanFestival_Refresh(); }
void Event_GurbanFestival_RefreshSendGift() { Event_GurbanFestival_Refresh(); }
void Event_GurbanFestival_RefreshReward() { Event_GurbanFestival_Refresh(); }
void Event_GurbanFestival_RefreshExchange() { Event_GurbanFestival_Refresh(); }

MODULE(Events, Gurban) {
  Event_Is({kType}, {.asks = {AskPlayers, AskDonation, AskDetail},
                     .tooEarly = "LC_ALERT_istana_not_open",
                     .page = kPage,
                     .paint = Paint,
                     .hasReward = Donation_CanClaim});
}
