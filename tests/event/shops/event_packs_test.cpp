/*
 * Tests event pages that sell packs or give rewards for quests. A test delivers the server's list,
 * opens the page, and then reads which buttons of the rows are enabled or taps one and inspects
 * the request. Purchases are simulated with Buy, which delivers the finished transaction directly.
 * Row finds the page by its name, so the page must be open before the helpers that read rows are
 * used.
 */
#include "Enum/Cmd.h"
#include "Enum/EventType.h"
#include "Enum/Task.h"
#include "UISystem/UI.h"
#include "core/Waiting.h"
#include "event/EventPage.h"
#include "event/shops/OptionalPack.h"
#include "host/Screen.h"
#include "protobuf/draw3.pb.h"
#include "protobuf/event.pb.h"
#include "protobuf/login.pb.h"
#include "protobuf/shop2.pb.h"
#include "protobuf/task3.pb.h"
#include "support/City.h"
#include "support/Events.h"

namespace {
// `left` is sent as the limit of the pack. The price defaults to 1, so an offer is free only if it
// states a price of 0.
struct Offer {
  int id, left;
  double price = 1;
};
void Deliver(Game& game, int list, const std::vector<Offer>& offers) {
  protocol::IAPListInfo packs;
  packs.set_type(list);
  for (const Offer& offer : offers) {
    protocol::IAPPackageInfo& pack = *packs.add_list();
    pack.set_id(offer.id);
    pack.set_limit(offer.left);
    pack.set_price(offer.price);
    pack.set_type(list);
  }
  game.deliver(IAP_LIST_BY_TYPE_ACK, packs);
}
Node Row(int type, int place) {
  return UI_GetListView(UI_GetPageLayerByName(Event_KindOf(type).page), "List").getItem(place);
}
// Returns one character per row from the top, '1' for an enabled button. For example, "110" means
// that only the third button is disabled.
std::string EnabledButtons(int type, const char* button, int rows) {
  std::string live;
  for (int place = 0; place < rows; ++place) live += UI_GetButton(Row(type, place), button).isEnabled() ? '1' : '0';
  return live;
}
// The pack ID also serves as the transaction ID, so purchases of different packs count as
// different transactions.
void Buy(Game& game, int id) {
  protocol::IAPFinishRsp bought;
  bought.set_transactionid(std::to_string(id));
  bought.mutable_package()->set_id(id);
  game.deliver(IAP_FINISH_RSP, bought);
}
}  // namespace

TEST(ChainOfPacks, BuyingAPackUnlocksTheNextGift) {
  constexpr int kType = SOLO_EVENT_TWO_FOR_ONE_PKG;
  City game;
  Deliver(game, IAP_SPECIAL_EVENT_C, {{1601, 1, 0}, {301, 1}, {302, 1, 0}});
  EventPage_Open(kType);
  // The free gift 1601 and the paid pack 301 can be taken, but gift 302 is locked until 301 is
  // bought. After that, 301 is used up because its limit was 1, and 302 is unlocked, which gives
  // "101".
  EXPECT_EQ(EnabledButtons(kType, "Take", 3), "110");
  Buy(game, 301);
  EXPECT_EQ(EnabledButtons(kType, "Take", 3), "101");
  zgame::Screen_Tap(UI_GetNode(Row(kType, 2), "Take"));
  const auto sent = game.sent<protocol::IAPCommonReq>(IAP_SIGN_REQ);
  EXPECT_EQ(sent.packageid(), 302);
  EXPECT_TRUE(sent.isdiscountprice()) << "it costs nothing";
}

TEST(ValueGift, NothingIsForSaleIfOnePackHasOnlyOneLeft) {
  constexpr int kType = SOLO_EVENT_PKG_1;
  City game;
  // The packs are deliberately out of order: pack 10 comes second here, but the tap below shows
  // that the first row sells it.
  Deliver(game, IAP_SPECIAL_EVENT_L, {{40, 2}, {10, 3}, {30, 2}, {20, 2}});
  EventPage_Open(kType);
  EXPECT_EQ(EnabledButtons(kType, "Buy", 4), "1111");
  std::string discounts;
  for (int place = 0; place < 4; ++place) discounts += UI_GetText(Row(kType, place), "Discount").getString();
  EXPECT_EQ(discounts, "-38%-38%-33%-55%");
  zgame::Screen_Tap(UI_GetNode(Row(kType, 0), "Buy"));
  EXPECT_EQ(game.sent<protocol::IAPCommonReq>(IAP_SIGN_REQ).packageid(), 10);
  // Pack 20 had a limit of 2, so this leaves 1. All four buttons are then disabled, although the
  // other packs still have 2 or 3 left.
  Buy(game, 20);
  EXPECT_EQ(EnabledButtons(kType, "Buy", 4), "0000");
}

// The pack can't be bought before the server has accepted the choice.
TEST(OptionalPack, ContainsOnlyItemsThatTheServerAccepted) {
  constexpr int kType = SOLO_EVENT_OPTIONAL_PKG;
  constexpr char kChoice[] = "UI/Event_CustomizeGift_pop";
  City game;
  protocol::OptionalPkgInfo info;
  protocol::OptionalPkgList& pack = *info.add_pkglist();
  pack.set_pkgid(7);
  pack.set_maxnum(2);
  pack.add_selected()->set_id(201);
  // Each amount equals the item ID, so the checks below can tell whether an item is sent with its
  // own amount.
  for (const int item : {301, 302, 303}) {
    pack.add_itemlist()->set_id(item);
    pack.mutable_itemlist()->rbegin()->set_amount(item);
  }
  pack.mutable_iappkg()->set_id(70);
  game.deliver(IAP_GET_OPTIONAL_PKG_ACK, info);
  Event_CustomizeGiftOpen();
  // Earlier requests are forgotten first, so the result depends only on this tap.
  const auto buy = [&] {
    game.forgetSent();
    zgame::Screen_Tap(UI_GetNode(Row(kType, 0), "Buy"));
    return game.wasSent(IAP_SIGN_REQ);
  };
  EXPECT_FALSE(buy());
  zgame::Screen_Tap(UI_GetNode(Row(kType, 0), "Choose"));
  const Node cells = UI_GetListView(UI_GetPageLayerByName(kChoice), "List").getItem(0);
  // The tags of the cells start at 1, so these taps choose 303, 301 and 302 in this order. The
  // first two fill the limit of 2, and the third has no effect. The request keeps the order of the
  // taps.
  for (const int cell : {3, 1, 2}) zgame::Screen_Tap(UI_GetNode(cells.getChildByTag(cell), "Icon"));
  EXPECT_TRUE(game.tap(kChoice, "Ok"));
  const auto saved = game.sent<protocol::OptionalPkgItem>(IAP_SELECT_OPTIONAL_PKG_REQ);
  EXPECT_EQ(saved.pkgid(), 7);
  ASSERT_EQ(saved.selectdata_size(), 3) << "the first item is fixed, and at most two can be chosen";
  EXPECT_EQ(saved.selectdata(0).id(), 201);
  EXPECT_EQ(std::pair(saved.selectdata(1).id(), saved.selectdata(1).amount()), std::pair(303, 303));
  EXPECT_EQ(saved.selectdata(2).id(), 301);
  // Ends the wait for the response, so that the spinner can't be the reason why the next purchase
  // fails.
  WaitingConnnect_End();
  EXPECT_FALSE(buy());
  *pack.mutable_selected() = saved.selectdata();
  // `pack` refers to an element of `info`, so this message now contains the saved choice as the
  // server's confirmation.
  game.deliver(IAP_GET_OPTIONAL_PKG_ACK, info);
  EXPECT_TRUE(buy());
}

TEST(OptionalPack, APurchaseReloadsTheOpenPage) {
  City game;
  ListEvent(game, SOLO_EVENT_OPTIONAL_PKG);
  // An empty list is enough for the page to open without a request of its own. The request after
  // the purchase can therefore only come from the purchase.
  game.deliver(IAP_GET_OPTIONAL_PKG_ACK, protocol::OptionalPkgInfo());
  Event_CustomizeGiftOpen();
  EXPECT_FALSE(game.wasSent(IAP_GET_OPTIONAL_PKG_REQ));
  Buy(game, 5);
  EXPECT_TRUE(game.wasSent(IAP_GET_OPTIONAL_PKG_REQ));
}

TEST(PackageQuests, EachQuestIsClaimedFromItsOwnEvent) {
  for (const int type : {SOLO_EVENT_TOTAL_PAY, SOLO_EVENT_PAYDAYS, SOLO_EVENT_TRAINING_FEAST}) {
    City game;
    protocol::TurntableQuestList quests;
    quests.set_eventtype(type);
    for (const auto& [id, status, points] :
         {std::tuple{1, QSTATUS_REWARD, 0.}, {3, QSTATUS_NORMAL, 12.5}, {5, QSTATUS_FINISH, 7.}}) {
      protocol::TurntableQuest& quest = *quests.add_quests();
      quest.set_id(id);
      quest.set_status(status);
      quest.set_curpoint(points);
    }
    game.deliver(TURNTABLE_QUEST_LIST_NTF, quests);
    EventPage_Open(type);
    // Finished quest 5 comes first, then quest 3, which is in progress, and claimed quest 1 is
    // last with a disabled button.
    EXPECT_EQ(EnabledButtons(type, "Act", 3), "110");
    // The progress has two decimals and isn't capped at the target of 10.
    if (type == SOLO_EVENT_TRAINING_FEAST) EXPECT_TRUE(UI_GetText(Row(type, 1), "Text").getString().ends_with("(12.50/10)"));
    EXPECT_EQ(UI_GetNode(UI_GetPageLayerByName("UI/Event_Package"), "Points").isVisible(), type == SOLO_EVENT_TOTAL_PAY);
    zgame::Screen_Tap(UI_GetNode(Row(type, 0), "Act"));
    const auto claim = game.sent<protocol::TurntableRewardReq>(TURNTABLE_QUEST_REWARD_REQ);
    EXPECT_EQ(std::pair(claim.type(), claim.id()), std::pair(type, 5));
  }
}
