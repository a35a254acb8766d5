/*
 * Checks a draw on the wheel of prizes: a tap sends the request, the answer comes in two messages,
 * and a light moves before the reward is shown. The fixture delivers the tickets and a wheel
 * without a won prize before it opens the page, and win then plays the part of the server. The
 * tests cover the normal end of the movement, a page that closes during it, and a refused draw.
 */
#include "event/Wheel.h"

#include "Enum/Cmd.h"
#include "Enum/EventType.h"
#include "UISystem/UI.h"
#include "event/EventPage.h"
#include "host/Screen.h"
#include "protobuf/draw3.pb.h"
#include "protobuf/item.pb.h"
#include "protobuf/login.pb.h"
#include "support/City.h"

namespace {
constexpr char kPage[] = "UI/Ui_Halidom_Turntable", kReward[] = "UI/UI_Reward_Item_Show";
constexpr int kType = SOLO_EVENT_TURN_TABLE_NEW_PLAY, kTicket = 201, kPrize = 302;

// The places run from 1 to 20, so won = 0 matches none of them and marks nothing.
protocol::TurntableList Prizes(int won) {
  protocol::TurntableList wheel;
  wheel.set_eventtype(kType);
  wheel.mutable_item()->set_id(kTicket);
  wheel.mutable_item()->set_amount(2);
  for (int place = 1; place <= 20; ++place) {
    protocol::TurntableNode& node = *wheel.add_nodes();
    node.mutable_item()->set_id(kPrize);
    node.set_color(place == won ? "1" : "");
  }
  return wheel;
}

struct Wheel : City {
  Wheel() {
    protocol::UserItems items;
    items.add_items()->set_id(kTicket);
    items.mutable_items(0)->set_amount(9);
    deliver(ITEM_UPDATE_NTF, items);
    deliver(TURNTABLE_LIST_ACK, Prizes(0));
    EventPage_Open(kType);
  }
  // The server first sends the wheel, where the prize is already marked as won, then the response to the draw.
  void win(int place) {
    deliver(TURNTABLE_LIST_ACK, Prizes(place));
    protocol::TurntableAck won;
    won.set_eventtype(kType);
    won.set_index(place);
    won.add_awarditems()->set_id(kPrize);
    won.mutable_awarditems(0)->set_amount(1);
    deliver(TURNTABLE_ACK, won);
  }
  static bool isMarked(int place) {
    return UI_GetNode(UI_GetNode(UI_GetPageLayerByName(kPage), "Prize" + std::to_string(place)), "Won").isVisible();
  }
  static Point at(Control control) { return UI_GetNode(UI_GetPageLayerByName(kPage), control).getPosition(); }
};
}  // namespace

TEST(Wheel, ShowsThePrizeWhenTheLightStops) {
  Wheel game;
  EXPECT_TRUE(game.tap(kPage, "Draw"));
  game.win(7);
  // The client has known the result since win, but the mark would give it away while the light
  // still moves.
  game.run(2);
  EXPECT_FALSE(game.isMarked(7));
  EXPECT_FALSE(game.tap(kPage, "Draw")) << "touches are blocked while the light moves";
  EXPECT_TRUE(game.until([] { return UI_HasPageLayer(kReward); }, 10));
  EXPECT_EQ(game.at("Light"), game.at("Prize7"));
  EXPECT_TRUE(game.isMarked(7));
  EXPECT_EQ(game.count(TURNTABLE_NEW_REQ), 1);
}

TEST(Wheel, ClosingThePageShowsThePrizeAtOnce) {
  Wheel game;
  game.tap(kPage, "Draw");
  game.win(7);
  game.run(1);
  UI_ClosePageLayerByName(kPage);
  // The light had no time to reach its place, so closing must bring the reward forward. The
  // waiting page must not stay behind either.
  game.run(1);
  EXPECT_TRUE(UI_HasPageLayer(kReward));
  EXPECT_FALSE(UI_HasPageLayer("UI/Waiting_connect"));
}

TEST(Wheel, RefusedDrawAllowsTheNextOne) {
  Wheel game;
  game.tap(kPage, "Draw");
  protocol::CommonAckInfo refused;
  // The refusal names the request that it answers. No TURNTABLE_ACK follows it, so this message
  // has to end the draw.
  refused.set_api(TURNTABLE_NEW_REQ);
  refused.set_code(1);
  game.deliver(COMMON_ACK, refused);
  EXPECT_FALSE(Wheel_IsDrawn());
}
