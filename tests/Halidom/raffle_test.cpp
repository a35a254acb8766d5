/*
 * Tests the chest raffle against running and ended events, its price in keys and the display of
 * prizes. The fixture acts as the server: listEvents announces which chests have an event, and
 * tell answers an info request with the price, the draws made and the time of the next free draw.
 * The page depends on both, so tests list the events before they request a chest. Time is moved on
 * with run, which lets events end and draws become free while the page is open.
 */
#include "Enum/Cmd.h"
#include "Enum/EventType.h"
#include "Enum/Item.h"
#include "Halidom/Lottery.h"
#include "UISystem/UI.h"
#include "core/Waiting.h"
#include "host/Clock.h"
#include "host/Screen.h"
#include "protobuf/common.pb.h"
#include "protobuf/draw2.pb.h"
#include "protobuf/event.pb.h"
#include "protobuf/titan3.pb.h"
#include "support/City.h"

namespace {
constexpr char kPage[] = "UI/Ui_Halidom_Lottery", kOpened[] = "UI/ui_bag_usemoreboxs";
constexpr int kGreen = SOLO_EVENT_HALIDOM_CHEST, kBlue = SOLO_EVENT_HALIDOM_CHEST_1;

struct Raffle : City {
  // seconds: how long the events of these chests last
  void listEvents(std::initializer_list<int> types, double seconds = 3600) {
    protocol::EventListInfo list;
    for (const int type : types) {
      protocol::SimpleEventInfo& event = *list.add_events();
      event.set_id(type);
      event.set_type(type);
      // The start lies one second in the past and the length is one second more than asked. For 20
      // seconds, the event starts at -1000 ms and lasts 21000 ms, so it is already running and
      // exactly 20 seconds remain.
      event.set_begintime(zgame::ServerTime() - 1000);
      event.set_lasttime(static_cast<int64_t>(seconds * 1000) + 1000);
      event.set_awardtime(3600 * 1000);
    }
    deliver(EVENT_LIST_NTF, list);
  }
  // freeIn counts seconds from now until the next free draw, and a negative value means that it is
  // free already. One draw costs one key, ten draws cost nine, and 20 draws are possible in total.
  void tell(double freeIn, int draws = 0) {
    protocol::HalidomRaffleInfo info;
    info.set_costcnt(draws);
    info.set_totalcnt(20);
    info.set_refreshfreetime(zgame::ServerTime() + static_cast<int64_t>(freeIn * 1000));
    info.mutable_costone()->set_id(19407);
    info.mutable_costone()->set_amount(1);
    info.mutable_costten()->set_amount(9);
    deliver(HALIDOM_RAFFLE_INFO_ACK, info);
  }
  int asked() { return sent<protocol::SingleInt32>(HALIDOM_RAFFLE_INFO_REQ).id(); }
  static bool shows(const char* control) { return UI_GetNode(UI_GetPageLayerByName(kPage), control).isShown(); }
  static Button draw(const char* panel) { return UI_GetButton(UI_GetNode(UI_GetPageLayerByName(kPage), panel), "Draw"); }
};
}  // namespace

TEST(Raffle, OpensOnRequestAndReturnsToGreenChestAfterTheEvent) {
  Raffle game;
  game.listEvents({kGreen, kBlue}, 20);
  Halidom_LotteryReq(true);
  game.tell(-1);
  EXPECT_FALSE(UI_HasPageLayer(kPage)) << "the request was only for the red dot";
  Halidom_LotteryReq(false, kBlue);
  EXPECT_EQ(game.asked(), kBlue);
  game.tell(100);
  ASSERT_TRUE(UI_HasPageLayer(kPage));
  EXPECT_TRUE(game.shows("TabMark2") && game.shows("Time") && game.shows("Lock3"));
  Halidom_LotteryShowReward();
  // The page is already open but the rewards lie above it. The answer must bring it back to the
  // top.
  Halidom_LotteryReq(false, kBlue);  // for example from the page of a prize
  game.tell(100);
  EXPECT_TRUE(GetUIManager().IsCurPageLayerByName(kPage));
  UI_ClosePageLayerByName(kPage);
  game.tell(100);
  EXPECT_FALSE(UI_HasPageLayer(kPage)) << "nobody requested the page";
  Halidom_LotteryPage();
  // No event was listed for the third chest, so this tap may not request it and the last request
  // remains the one for the blue chest.
  ASSERT_TRUE(game.tap(kPage, "Tab3"));
  EXPECT_EQ(game.asked(), kBlue) << "the event of the third chest isn't running";

  game.forgetSent();
  // Runs one second past the end of both events. The page has to leave the blue chest by itself
  // and ask for the green one, which stays available without an event and shows no remaining time.
  game.run(21);
  EXPECT_EQ(game.asked(), kGreen);
  game.tell(100);
  EXPECT_TRUE(game.shows("TabMark1"));
  EXPECT_FALSE(game.shows("Time"));
  game.run(5);
  ASSERT_TRUE(game.tap(kPage, "Tab2"));
  // The single request counted is the one for the green chest after forgetSent. The tap on Tab2
  // must not add a second.
  EXPECT_EQ(game.count(HALIDOM_RAFFLE_INFO_REQ), 1) << "the event has ended and is only listed for its rewards";
}

TEST(Raffle, DrawNeedsKeysUnlessItIsFree) {
  Raffle game;
  game.listEvents({kGreen});
  Halidom_LotteryReq();
  game.tell(3);
  EXPECT_FALSE(game.draw("One").isEnabled()) << "without a key";
  // The free draw was three seconds away, so it becomes due during this run. No new response
  // arrives, which means the page must notice it from the clock.
  game.run(4);
  EXPECT_TRUE(game.shows("Free")) << "the draw became free while the page was open";
  ASSERT_TRUE(game.tap(kPage, "Free"));
  EXPECT_FALSE(game.sent<protocol::TurntableNewReq>(TURNTABLE_NEW_REQ).isten());

  // The free draw was never answered, so its wait is ended before the cases start.
  WaitingConnnect_End();
  // Eight keys are one short of ten draws, and nine are enough. With 19 of 20 draws made, Ten
  // stays enabled although one draw is left. At 20, both buttons are disabled whatever the keys.
  const struct {
    int keys, drawn;  // drawn: of 20 possible draws
    bool one, ten;
  } cases[] = {{0, 0, false, false}, {1, 0, true, false}, {8, 0, true, false},
               {9, 0, true, true},   {9, 19, true, true}, {9, 20, false, false}};
  for (const auto& [keys, drawn, one, ten] : cases) {
    GetAccountData().UpdateProItemData(19407, keys);
    game.tell(100, drawn);
    EXPECT_EQ(game.draw("One").isEnabled(), one) << keys << " keys, " << drawn << " draws";
    EXPECT_EQ(game.draw("Ten").isEnabled(), ten) << keys << " keys, " << drawn << " draws";
  }
}

TEST(Raffle, ShowsPrizesAndBoxContentsOnce) {
  Raffle game;
  game.listEvents({kGreen});
  Halidom_LotteryReq();
  game.tell(-1);
  m_HalidomLotteryRewardList = {{{202, 1}}};  // from an earlier draw whose response was lost
  ASSERT_TRUE(game.tap(kPage, "Free"));
  // The contents arrive between request and response. The old entry with 202 must therefore be
  // dropped when the draw is requested: dropping it at the response would lose these two as well,
  // and keeping it would give the first box the wrong contents.
  m_HalidomLotteryRewardList.push_back({{5304, 5}, {201, 1}});
  m_HalidomLotteryRewardList.push_back({{5310, 7}});
  protocol::TurntableAck won;
  won.set_eventtype(kGreen);
  // The first and the last of the 13 prizes are boxes, 19421, and take the two contents in order.
  // Position 0 shows 5304. Position 12 shows 5310, in row 12 / 4 = 3 and its first cell.
  for (const int item : {19421, 201, 202, 201, 202, 201, 202, 201, 202, 201, 202, 201, 19421}) {
    won.add_awarditems()->set_id(item);
    won.mutable_awarditems(won.awarditems_size() - 1)->set_amount(1);
  }
  for (int twice = 0; twice < 2; ++twice) game.deliver(TURNTABLE_ACK, won);
  game.tell(100);
  ASSERT_TRUE(game.until([] { return UI_HasPageLayer(kOpened); }, 30));
  const ListView list = UI_GetListView(UI_GetPageLayerByName(kOpened), "List");
  EXPECT_EQ(list.getItemsCount(), 4) << "13 in rows of four";
  const auto name = [&](int row, int cell) { return UI_GetText(list.getItem(row).getChildByTag(cell), "Name").getString(); };
  EXPECT_EQ(name(0, 1), GetGameTextChar("LC_STORE_ITM_5304_T"));
  EXPECT_EQ(name(3, 1), GetGameTextChar("LC_STORE_ITM_5310_T"));
  UI_ClosePageLayerByName(kOpened);
  // Leaves time for the duplicate response to open the prizes again, which it must not do.
  game.run(10);
  EXPECT_FALSE(UI_HasPageLayer(kOpened));
}
