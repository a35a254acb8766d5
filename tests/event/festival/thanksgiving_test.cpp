/*
 * Covers the Thanksgiving page with its three tabs: store, feast and prayers. The page opens once
 * both prayer wheels and the exchange store have arrived, which the fixture takes care of. A
 * prayer goes from a tap through a request and a response to prize pop-ups, and the next one has
 * to wait until those are over. The tests also send duplicate, late and unrelated responses, which
 * must not change what the player sees.
 */
#include "Enum/EventType.h"
#include "Enum/Item.h"
#include "Festival.h"
#include "UISystem/MessageBox.h"
#include "core/Module.h"
#include "event/festival/ThanksGivenDay.h"
#include "event/festival/ThanksGivenPray.h"
#include "protobuf/draw3.pb.h"
#include "protobuf/event3.pb.h"
#include "protobuf/shop2.pb.h"

namespace {
constexpr char kPage[] = "UI/Event_ThanksGivenDay", kReward[] = "UI/UI_Reward_Item_Show";
// The wheel of kType is paid for with wreaths, the one of kDiamonds with diamonds.
constexpr int kType = SPECIAL_EVENT_THANKS_GIVING, kDiamonds = SOLO_EVENT_THANKS_GIVING_SECOND_TURN_TABLE;

struct Thanksgiving : Festival {
  Thanksgiving() : Festival{kType} {
    Event_GotoByType(kType);
    for (const int type : {kType, kDiamonds}) {
      protocol::TurntableList wheel;
      wheel.set_eventtype(type);
      // Using the type as the points makes the two wheels distinguishable: the page shows whose
      // points it took.
      wheel.set_curpoint(type);
      wheel.add_nodes()->mutable_item()->set_id(201);
      deliver(TURNTABLE_LIST_ACK, wheel);
    }
    EXPECT_FALSE(UI_HasPageLayer(kPage)) << "the store is still missing";
    protocol::ProExchangeStoreList store;
    store.set_type(kType);
    deliver(EXCHANGE_STORE_LIST_ACK, store);
  }
  // Tab 1 is the store, 2 the feast and 3 the prayers.
  static bool choose(int tab) { return Tap(On(kPage, "Tabs"), "Tab" + std::to_string(tab)); }
  // Taps a prayer button. Returns the requested wheel and number of draws; "" if nothing was requested.
  std::string pray(int button) {
    // Without this, a request from an earlier prayer would be taken for the result of this tap.
    forgetSent();
    Tap(On(kPage, "Prayers"), "Pray" + std::to_string(button));
    if (!wasSent(TURNTABLE_NEW_REQ)) return "";
    const auto draw = sent<protocol::TurntableNewReq>(TURNTABLE_NEW_REQ);
    return std::string(draw.eventtype() == kDiamonds ? "diamonds" : "wreaths") + (draw.isten() ? " 10" : " 1");
  }
};
}  // namespace

TEST(Thanksgiving, PrayersNeedTheirPriceAndRunOneAtATime) {
  Thanksgiving game;
  // Nine wreaths pay for a single prayer but fall one short of ten.
  GetAccountData().UpdateProItemData(Event_ThanksGivenDay_GetPrayItemID(), 9);
  game.own(RES_DIAMOND, 100);
  ASSERT_TRUE(Thanksgiving::choose(3));
  EXPECT_EQ(game.pray(2), "") << "needs ten wreaths";
  game.run(1);
  // The refused prayer leaves a message box open, which has to be dismissed before the next tap.
  EXPECT_TRUE(MessageBox_Refuse());
  game.run(1);
  EXPECT_EQ(game.pray(1), "wreaths 1");
  protocol::TurntableAck won;
  won.set_eventtype(kType);
  won.add_awarditems()->set_id(201);
  won.mutable_awarditems(0)->set_amount(1);
  game.deliver(TURNTABLE_ACK, won);
  EXPECT_EQ(game.pray(1), "") << "the prizes haven't been shown yet";
  EXPECT_TRUE(game.until([] { return UI_HasPageLayer(kReward); }, 5));
  EXPECT_TRUE(game.until([] { return !UI_HasPageLayer(kReward); }, 9));
  // No prayer is pending now, so a second copy of the response must neither show prizes nor block
  // the next prayer.
  game.deliver(TURNTABLE_ACK, won);
  game.run(5);
  EXPECT_FALSE(UI_HasPageLayer(kReward)) << "duplicate response";
  EXPECT_EQ(game.pray(1), "wreaths 1");
  game.deliver(TURNTABLE_ACK, won);
  // Lets the prizes finish, so that the next refusal is due to the price: the player has 100
  // diamonds.
  game.run(12);
  EXPECT_EQ(game.pray(4), "") << "needs 500 diamonds";
}

TEST(Thanksgiving, LogoutStopsThePrizePopUps) {
  Thanksgiving game;
  GetAccountData().UpdateProItemData(Event_ThanksGivenDay_GetPrayItemID(), 99);
  ASSERT_TRUE(Thanksgiving::choose(3));
  ASSERT_EQ(game.pray(2), "wreaths 10");
  protocol::TurntableAck won;
  won.set_eventtype(kType);
  for (int i = 0; i < 11; ++i) won.add_awarditems()->set_id(201);
  game.deliver(TURNTABLE_ACK, won);
  // Lets the series of pop-ups start, so the logout happens in the middle of it.
  game.run(1);
  UI_CloseAllPageLayerNoExcept();
  reload_script_files();  // logout
  // A pop-up left over from the old session would appear during this wait.
  EXPECT_FALSE(game.until([] { return UI_HasPageLayer(kReward); }, 6));
}

TEST(Thanksgiving, DiamondPrayersDoNotChangeThePoints) {
  Thanksgiving game;
  const auto points = [] { return UI_GetText(On(kPage, "Store"), "Points").getString(); };
  EXPECT_EQ(points(), std::to_string(kType));
  // Diamonds come first: the points must stay at kType, and then the wreath wheel sets them to 5.
  // In the reverse order both would read 5 and a wrong update would go unnoticed.
  for (const auto& [type, seen] : {std::pair{kDiamonds, std::to_string(kType)}, {kType, std::string("5")}}) {
    protocol::TurntableAck won;
    won.set_eventtype(type);
    won.set_curpoint(5);
    game.deliver(TURNTABLE_ACK, won);
    EXPECT_EQ(points(), seen);
  }
}

TEST(Thanksgiving, FeastNeedsAnAllianceAndRewardsAreClaimedOnce) {
  Thanksgiving game;
  ASSERT_TRUE(Thanksgiving::choose(2));
  game.run(1);
  EXPECT_TRUE(MessageBox_Refuse()) << "the player has no alliance";
  EXPECT_FALSE(game.wasSent(AF_EVENT_INFO_REQ));
  game.run(1);
  GetAccountData().SetPlayerAllianceID(3);
  ASSERT_TRUE(Thanksgiving::choose(2));
  // The rewards stay hidden until the feast information arrives.
  EXPECT_FALSE(On(kPage, "Rewards").isVisible());
  protocol::EventDonateInfo feast;
  feast.set_minepoint(10);
  feast.set_totalpoint(20);
  feast.add_list()->set_level(6);
  // The alliance total of 20 exactly reaches this limit, so the reward can be claimed.
  feast.mutable_list(0)->set_totallimit(20);
  game.deliver(AF_EVENT_INFO_ACK, feast);
  ASSERT_TRUE(On(kPage, "Rewards").isVisible());
  ASSERT_TRUE(Tap(RowOf(On(kPage, "Rewards"), 0), "Claim"));
  EXPECT_FALSE(Tap(RowOf(On(kPage, "Rewards"), 0), "Claim")) << "blocked until the response arrives";
  // Request and response share one message type, so the request is sent back as its own
  // confirmation.
  game.deliver(AF_EVENT_REWARD_ACK, game.sent<protocol::EventDonateReward>(AF_EVENT_REWARD_REQ));
  EXPECT_TRUE(UI_GetNode(RowOf(On(kPage, "Rewards"), 0), "Claimed").isVisible());
  ASSERT_TRUE(Thanksgiving::choose(1));
  game.deliver(AF_EVENT_INFO_ACK, feast);
  EXPECT_TRUE(On(kPage, "Store").isVisible()) << "a late response must not change the tab";
}
