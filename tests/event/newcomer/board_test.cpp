/*
 * Checks the board of boxes that are opened one by one: which box a tap may open, what happens
 * when a box has a price, and how the page moves from the first round to the second. Board opens
 * the event page and delivers a list of boxes with the wanted ones already open. After that,
 * tapCell shows which box the client asks for, and deliverOpened plays the server's answer, which
 * a later tap may depend on.
 */
#include "Enum/Cmd.h"
#include "Enum/EventType.h"
#include "event/EventPage.h"
#include "host/Screen.h"
#include "protobuf/common.pb.h"
#include "protobuf/draw3.pb.h"
#include "protobuf/event.pb.h"
#include "protobuf/item.pb.h"
#include "support/City.h"

namespace {
constexpr char kPage[] = "UI/Event_SuperHighMonumentCanyon", kPayPage[] = "UI/Event_SuperHighMonumentCanyon_ExgPop";
constexpr int kCost = 16262;

// A board with two rounds, without the box `missing`. Only box 7 has a price.
struct Board : City {
  Board(std::initializer_list<int> opened, int missing = 0, int round = 1) {
    protocol::EventListInfo events;
    events.add_events()->set_type(SOLO_EVENT_BLISS_MONUMENT);
    deliver(EVENT_LIST_NTF, events);
    Event_GotoByType(SOLO_EVENT_BLISS_MONUMENT);
    protocol::BlissList board;
    board.set_eventtype(SOLO_EVENT_BLISS_MONUMENT);
    board.set_curround(round);
    // The boxes are sent from 50 down to 1, so the page has to place each one by its ID and can't
    // rely on the order of the list.
    for (int id = 50; id >= 1; --id) {
      if (id == missing) continue;
      protocol::BlissBoxInfo& box = *board.add_boxes();
      box.set_id(id);
      // Boxes 1 to 25 belong to round 1 and 26 to 50 to round 2: (25 + 24) / 25 is 1, and (26 +
      // 24) / 25 is 2.
      box.set_round((id + 24) / 25);
      box.set_isopened(TableFind(opened, id));
      box.mutable_item()->set_id(201);
      if (id != 7) continue;
      box.mutable_costitem()->set_id(kCost);
      box.mutable_costitem()->set_amount(5);
    }
    deliver(BlISS_LIST_ACK, board);
    protocol::TurntableQuestList quests;
    quests.set_eventtype(SOLO_EVENT_BLISS_MONUMENT);
    deliver(TURNTABLE_QUEST_LIST_NTF, quests);
  }
  // Cells are numbered from 1 within their stage, so Cell1 of Stage2 stands for box 26.
  static Node cell(int number, Control stage = "Stage1") {
    return UI_GetNode(UI_GetNode(UI_GetPageLayerByName(kPage), stage), "Cell" + std::to_string(number));
  }
  // Taps a cell. Returns the ID of the box that this opens at once; 0 for none.
  int tapCell(int number, Control stage = "Stage1") {
    // Without this, a request from an earlier tap would be taken for the result of this one.
    forgetSent();
    zgame::Screen_Tap(UI_GetNode(cell(number, stage), "Icon"));
    return wasSent(BLISS_OPEN_BOX_REQ) ? sent<protocol::BlissOpenBoxReq>(BLISS_OPEN_BOX_REQ).id() : 0;
  }
  void deliverOpened(int box) {
    protocol::SingleInt32 answer;
    answer.set_id(box);
    deliver(BLISS_OPEN_BOX_ACK, answer);
  }
};
}  // namespace

TEST(Board, TheLastBoxOfALineOpensAfterTheOthers) {
  // The cells form rows of five. Box 5 ends the first row and needs 1 to 4, of which 4 is still
  // closed; box 21 ends the first column, where 1, 6, 11 and 16 are open.
  Board game({1, 2, 3, 6, 11, 16}, 12);
  EXPECT_EQ(game.tapCell(5), 0) << "box 4 is closed";
  EXPECT_EQ(game.tapCell(21), 21) << "the first column is open";
  game.deliverOpened(21);
  EXPECT_EQ(game.tapCell(25), 0);
  EXPECT_EQ(game.tapCell(4), 4) << "an inner box without a price opens at once";
  game.deliverOpened(4);
  EXPECT_EQ(game.tapCell(5), 5);
  game.deliverOpened(5);
  EXPECT_FALSE(Board::cell(12).isVisible()) << "a missing box leaves its cell empty";
  // Box 12 is missing, but box 13 stays in its own cell and doesn't move up into the gap.
  EXPECT_EQ(game.tapCell(13), 13);
}

TEST(Board, ABoxWithAPriceOpensAfterPayment) {
  Board game({});
  // The tap opens the payment page instead of sending the request. Its button stays disabled until
  // the player owns the five pieces that box 7 costs.
  EXPECT_EQ(game.tapCell(7), 0);
  ASSERT_TRUE(UI_HasPageLayer(kPayPage));
  EXPECT_FALSE(UI_GetButton(UI_GetPageLayerByName(kPayPage), "Use").isEnabled());
  protocol::UserItems items;
  items.add_items()->set_id(kCost);
  items.mutable_items(0)->set_amount(5);
  game.deliver(ITEM_UPDATE_NTF, items);
  EXPECT_TRUE(game.tap(kPayPage, "Use"));
  EXPECT_EQ(game.sent<protocol::BlissOpenBoxReq>(BLISS_OPEN_BOX_REQ).id(), 7);
}

TEST(Board, TheNextRoundStartsWhenAllBoxesAreOpen) {
  // Box 25 is the last one closed. The player can already look at the second round, but its boxes
  // can't be opened yet.
  Board game({1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 13, 14, 15, 16, 17, 18, 19, 20, 21, 22, 23, 24});
  EXPECT_TRUE(game.tap(kPage, "Next"));
  game.run(1);
  EXPECT_FALSE(UI_GetNode(UI_GetPageLayerByName(kPage), "Stage1").isVisible());
  EXPECT_EQ(game.tapCell(1, "Stage2"), 0) << "the second round hasn't started";
  // Opening the last box starts the second round at once; no new list is delivered.
  game.deliverOpened(25);
  EXPECT_EQ(game.tapCell(1, "Stage2"), 26);
  game.deliverOpened(26);
  EXPECT_FALSE(UI_GetNode(UI_GetPageLayerByName(kPage), "Next").isVisible());
  EventPage_Open(SOLO_EVENT_BLISS_MONUMENT);  // opens the page again while it is already open
  EXPECT_EQ(game.tapCell(2, "Stage2"), 27);
  game.deliverOpened(27);
  EXPECT_TRUE(game.tap(kPage, "Previous"));
  game.run(1);
  EXPECT_TRUE(UI_GetNode(UI_GetPageLayerByName(kPage), "Next").isVisible());
}
