/*
 * Checks how a donation record becomes a list of reward steps, and how an event page switches
 * between its tabs. Donation builds the record, Donation_Steps derives a state for each step, and
 * PaintAwards turns the steps into rows. Paint hands the panels to EventTabs_Show and is passed to
 * EventPage_Open. The record must be delivered before the page opens, because PaintAwards
 * dereferences the stored donation.
 */
#include "event/AwardSteps.h"

#include "Enum/Cmd.h"
#include "Enum/EventType.h"
#include "Enum/Task.h"
#include "event/EventTabs.h"
#include "event/Stores.h"
#include "host/Screen.h"
#include "protobuf/event3.pb.h"
#include "protobuf/shop2.pb.h"
#include "support/City.h"

namespace {
constexpr char kPage[] = "UI/Event_Christmas2019";
// Written by the claim callback in PaintAwards and read after the tap on a claim button. It
// receives the level of the step, which is 10 for the first row.
int claimed = 0;

// Builds three steps with the levels 10, 20 and 30. They need 100, 200 and 300 own points, and
// 1000, 2000 and 3000 common points. The second one is marked as received whatever the points are,
// so tests can see whether points or status win.
protocol::EventDonateInfo Donation(int64_t own, int64_t common) {
  protocol::EventDonateInfo donation;
  donation.set_eventtype(SOLO_EVENT_DONATE);
  donation.set_minepoint(own);
  donation.set_totalpoint(common);
  for (int level = 1; level <= 3; ++level) {
    protocol::AMChest& step = *donation.add_list();
    step.set_level(level * 10);
    step.set_userlimit(level * 100);
    step.set_totallimit(level * 1000);
    step.set_status(level == 2 ? AWARD_RECEIVED : AWARD_UNRECEIVE);
    // Gives the steps 3, 5 and 7 items, so that the first fits into one line and the last needs
    // two.
    for (int item = 0; item < level * 2 + 1; ++item) {
      step.add_items()->set_id(201);
      step.mutable_items(item)->set_amount(level);
    }
  }
  return donation;
}

void PaintAwards(const EventPage& page) {
  AwardSteps_Show(UI_GetNode(page, "Rewards"), Donation_Steps(*page.data().donation),
                  {.title = "LC_EVENT_EVENT_reward", .own = "LC_Own", .common = "LC_All"}, [](int id) { claimed = id; });
}
void PaintStore(const EventPage& page) { Exchange_ShowRows(UI_GetNode(page, "Store"), page.type); }
void Paint(const EventPage& page) {
  // The three tabs differ in what a tap must pass: the first needs nothing, the second needs the
  // response to AskStore, and the third is refused by its last function.
  EventTabs_Show(page, {{"LC_COMMON_Bonus", "Rewards", PaintAwards},
                        {"LC_OTHER_exchange_code_button", "Store", PaintStore, {AskStore}},
                        {"LC_QUEST_Quest", "Quests", PaintStore, {}, [] { return false; }}});
}
Node Panel(Control control) { return UI_GetNode(UI_GetPageLayerByName(kPage), control); }
Node Tab(int tab) { return UI_GetNode(Panel("Tabs"), "Tab" + std::to_string(tab)); }
}  // namespace

TEST(AwardSteps, StepsNeedOwnAndCommonPoints) {
  // The first two cases miss one limit by a single point each. Missing points win over a received
  // status: with 99 own points even the second step is locked. With 250 it is done, while the
  // third still lacks 50.
  for (const auto& [own, common, states] :
       {std::tuple{99, 9000, "LLL"}, {100, 999, "LLL"}, {100, 1000, "CLL"}, {250, 9000, "CDL"}, {300, 3000, "CDC"}}) {
    std::string seen;
    for (const AwardStep& step : Donation_Steps(Donation(own, common)).steps)
      seen += step.state == kStepLocked ? 'L' : step.state == kStepClaimable ? 'C' : 'D';
    EXPECT_EQ(seen, states) << own << " " << common;
  }
}

TEST(AwardSteps, RowsShowProgressAndFitTheirItems) {
  City game;
  game.deliver(DONATE_EVENT_INFO_ACK, Donation(150, 1000));
  EventPage_Open(kPage, SOLO_EVENT_DONATE, Paint);
  const ListView list = UI_GetListView(Panel("Rewards"), "List");
  ASSERT_EQ(list.getItemsCount(), 3);
  const auto filled = [&](int row, Control bar) { return UI_GetLoadingBar(list.getItem(row), bar).getPercent(); };
  EXPECT_EQ(filled(0, "OwnBar"), 100);
  // A bar measures the way from the previous step to its own. With 150 own points the second row
  // shows (150 - 100) / (200 - 100) = 50 %. The 1000 common points just reach the first limit, so
  // the second row's common bar is still at 0.
  EXPECT_EQ(filled(1, "OwnBar"), 50);
  EXPECT_EQ(filled(2, "OwnBar"), 0);
  EXPECT_EQ(filled(1, "CommonBar"), 0);
  EXPECT_EQ(list.getItem(0).getContentSize().height, 130) << "one line of items";
  EXPECT_EQ(list.getItem(2).getContentSize().height, 220) << "seven items need two lines";
  EXPECT_TRUE(zgame::Screen_Tap(UI_GetNode(list.getItem(0), "Claim")));
  EXPECT_EQ(claimed, 10);
  const Node locked = list.getItem(1);
  ASSERT_TRUE(UI_GetNode(locked, "Locked").isVisible());
  EXPECT_TRUE(zgame::Screen_Tap(UI_GetNode(UI_GetListView(locked, "List").getItem(0).getChildByTag(1), "Icon")));
  EXPECT_TRUE(UI_HasPageLayer("UI/item_info")) << "items of a locked step can be tapped, too";
}

TEST(EventTabs, TabOpensWithItsResponseAndStaysSelected) {
  City game;
  game.deliver(DONATE_EVENT_INFO_ACK, Donation(0, 0));
  EventPage_Open(kPage, SOLO_EVENT_DONATE, Paint);
  // The tap doesn't switch the panel yet. The rewards stay until the store list has arrived, so
  // the player never sees an empty store.
  zgame::Screen_Tap(Tab(2));
  EXPECT_TRUE(Panel("Rewards").isVisible());
  protocol::ProExchangeStoreList store;
  store.set_type(SOLO_EVENT_DONATE);
  game.deliver(EXCHANGE_STORE_LIST_ACK, store);
  EXPECT_TRUE(Panel("Store").isVisible());
  // New donation data paints the page again, which must not throw the player back to the first
  // tab.
  game.deliver(DONATE_EVENT_INFO_ACK, Donation(100, 0));
  zgame::Screen_Tap(Tab(3));
  EXPECT_TRUE(Panel("Store").isVisible()) << "mayOpen refuses the third tab";
  EXPECT_FALSE(Panel("Rewards").isVisible());
  // Closing the page forgets the selected tab, so the next opening begins with the rewards.
  EXPECT_TRUE(game.tap(kPage, "Close"));
  EventPage_Open(kPage, SOLO_EVENT_DONATE, Paint);
  EXPECT_TRUE(Panel("Rewards").isVisible());
}
