/*
 * Checks the pages of the Golden Age event: the grid of quests, the two-column award track, the
 * priority offer with its stores, and the introduction. GoldenAge starts the event, and Record and
 * deliverPriority supply the data that the pages and red dots are drawn from. The tests then tap,
 * deliver answers in different orders and let time pass. Quests change their place as time passes,
 * and a purchase changes which page is shown, so many checks are repeated after a further message
 * or a wait.
 */
#include "event/newcomer/GoldenAge.h"

#include "Enum/Cmd.h"
#include "Enum/EventType.h"
#include "Enum/GameState.h"
#include "Enum/Item.h"
#include "Enum/Task.h"
#include "UISystem/Changed.h"
#include "event/newcomer/GoldenAgeIntroduction.h"
#include "event/newcomer/GoldenAgePriority.h"
#include "host/Screen.h"
#include "outside/MainMenuBar.h"
#include "protobuf/common.pb.h"
#include "protobuf/draw3.pb.h"
#include "protobuf/event.pb.h"
#include "protobuf/item.pb.h"
#include "protobuf/shop2.pb.h"
#include "support/City.h"

namespace {
constexpr char kQuests[] = "UI/Event_GoldenAge", kAwards[] = "UI/Event_2ColAwardCommonNew",
               kLocked[] = "UI/Event_GoldenAgePriority", kUnlocked[] = "UI/Event_GoldenAgePriorityUnlock",
               kDetail[] = "UI/Event_GoldenAgeQuestDetail", kShop[] = "UI/Event_GoldenAge_Exchange";

struct Quest {
  int id, status;
  int64_t begins = 0;  // seconds from now
};
protocol::TurntableQuestList Record(const std::vector<Quest>& quests, int64_t points = 0, int senior = 0) {
  protocol::TurntableQuestList record;
  record.set_eventtype(SOLO_GOLDEN_AGE);
  record.set_curpoint(points);
  record.set_senior(senior);
  // The reset is 100 seconds from now. A test that runs longer than this crosses into the next
  // day.
  record.set_resettime(GetCurrServerTime() + 100'000);
  for (const Quest& quest : quests) {
    protocol::TurntableQuest& entry = *record.add_quests();
    entry.set_id(quest.id);
    entry.set_status(quest.status);
    // A quest with `begins` at 0 gets no start time at all, which is different from one that
    // starts now.
    if (quest.begins) entry.set_starttime(GetCurrServerTime() + quest.begins * 1000);
  }
  for (int step = 0; step < 4; ++step)
    for (const bool second : {false, true}) {
      protocol::ProChest& chest = second ? *record.add_seniorchests() : *record.add_chests();
      // The four steps have the indexes 10 to 13 and need 0, 100, 200 and 300 points. As the index
      // differs from the position, a claim that sends the row number can be told from a correct
      // one.
      chest.set_index(step + 10);
      chest.set_point(step * 100);
      // `second` counts as 0 or 1 here, so a chest of the first column holds one item and a senior
      // chest two.
      for (int item = 0; item <= second; ++item) chest.add_items()->set_id(201 + item);
    }
  return record;
}

struct GoldenAge : City {
  GoldenAge() {
    protocol::EventListInfo events;
    events.set_isloginntf(true);
    events.add_events()->set_type(SOLO_GOLDEN_AGE);
    events.mutable_events(0)->set_begintime(GetCurrServerTime());
    events.mutable_events(0)->set_lasttime(1'000'000'000);
    deliver(EVENT_LIST_NTF, events);
  }
  void deliverQuests(const protocol::TurntableQuestList& record) { deliver(TURNTABLE_QUEST_LIST_NTF, record); }
  // With `unasked` true, the message is a notification and must not open a page; with false, it
  // answers a request and opens the offer. The wood store holds 900 of 1000, and 400 were taken,
  // so the page shows 900 - 400 = 500 of 1000 - 400 = 600.
  void deliverPriority(bool unasked, int pack = 7, int cheapPack = 8) {
    protocol::PandoraBox box;
    const auto add = [](protocol::SimpleRes& entry, int64_t amount) {
      entry.set_type(RES_WOOD);
      entry.set_amount(amount);
    };
    add(*box.add_curres(), 900);
    add(*box.add_reslimit(), 1000);
    add(*box.add_getedres(), 400);
    box.mutable_pkg()->set_id(pack);
    box.mutable_discountpkg()->set_id(cheapPack);
    box.set_update(unasked);
    deliver(PANDORA_BOX_NTF, box);
  }
};
protocol::ProExchangeStoreList Store() {
  protocol::ProExchangeStoreList store;
  store.set_type(SOLO_GOLDEN_AGE);
  return store;
}
std::vector<Node> Rows(const char* page) { return UI_GetListView(UI_GetPageLayerByName(page), "List").getItems(); }
// Returns the rows of the page of quests: headings with their text, an explanation as "-", other rows with the number of
// visible quests.
std::string ShownRows() {
  std::string seen;
  for (const Node& row : Rows(kQuests)) {
    // The kind of a row is told by the child it has: a title marks a heading, and a text without a
    // title marks an explanation.
    const Text title = UI_Find<Text>(row, "Title");
    if (title) seen += "[" + title.getString() + "]";
    else if (UI_Find(row, "Text")) seen += "-";
    else seen += std::to_string(std::ranges::count_if(row.getChildren(), &Node::isVisible));
  }
  return seen;
}
// Searches the list anew at each call, as rows can change after a message. Returns an empty node
// when the quest isn't shown, which the tests use to check that it has gone.
Node CellOf(int quest) {
  for (const Node& row : Rows(kQuests))
    for (const Node& cell : row.getChildren())
      if (cell.getIntUserData() == quest) return cell;
  return {};
}
}  // namespace

TEST(QuestGrid, ChallengesOpenOnTimeAndDailyQuestsAreRequestedAgain) {
  GoldenAge game;
  // Quest 1 is claimed and has no start time, so it isn't shown. Quests 3, 4, 5 and 101 are open
  // and fill a row of three and a row of one; 102 starts in 60 seconds and has its own heading,
  // and the claimed quest 2 comes last.
  game.deliverQuests(Record({{1, QSTATUS_REWARD},
                             {2, QSTATUS_REWARD, -50},
                             {3, QSTATUS_NORMAL, -40},
                             {4, QSTATUS_FINISH, -30},
                             {5, QSTATUS_NORMAL, -20},
                             {101, QSTATUS_NORMAL, -10},
                             {102, QSTATUS_NORMAL, 60}}));
  Event_GoldenAge_OpenPage();
  EXPECT_EQ(ShownRows(),
            "[LC_EVENT_Bacchus_Festival_XXS]-[LC_EVENT_Golden_age_4]31[LC_EVENT_Golden_age_7]1[LC_EVENT_Golden_age_6]1");
  EXPECT_EQ(Rows(kQuests)[3].getChildren()[0].getIntUserData(), 4) << "claimable quests come first";
  // Quest 102 has now started and joins the open ones, which makes rows of three and two. The
  // heading for quests still to come disappears with its last quest.
  game.run(61);
  EXPECT_EQ(ShownRows(), "[LC_EVENT_Bacchus_Festival_XXS]-[LC_EVENT_Golden_age_4]32[LC_EVENT_Golden_age_6]1");
  game.forgetSent();
  // The clock is now at 61 + 40 = 101 seconds, just past the reset at 100.
  game.run(40);
  EXPECT_EQ(game.count(TURNTABLE_QUEST_LIST_REQ), 1) << "the quests of the next day";
}

TEST(QuestGrid, AClaimedQuestIsStampedBeforeItDisappears) {
  GoldenAge game;
  game.deliverQuests(Record({{1, QSTATUS_FINISH}, {2, QSTATUS_NORMAL}, {3, QSTATUS_FINISH}}));
  Event_GoldenAge_OpenPage();
  // The two passes differ in the order of messages: for quest 1 the response comes first, for
  // quest 3 the notification does. The stamp must appear in both.
  for (const int claimed : {1, 3}) {
    ASSERT_TRUE(zgame::Screen_Tap(UI_GetNode(CellOf(claimed), "Detail")));
    EXPECT_EQ(game.sent<protocol::TurntableRewardReq>(TURNTABLE_QUEST_REWARD_REQ).id(), claimed);
    protocol::TurntableRewardAck reward;
    reward.set_eventtype(SOLO_GOLDEN_AGE);
    reward.set_id(claimed);
    protocol::TurntableQuest quest;
    quest.set_eventtype(SOLO_GOLDEN_AGE);
    quest.set_id(claimed);
    quest.set_status(QSTATUS_REWARD);
    if (claimed == 3) game.deliver(TURNTABLE_QUEST_NTF, quest);  // the notification can arrive before or after the response
    // A change of items in between may refresh the page, but it must not remove the claimed quest
    // before its stamp is seen.
    Items_Changed();
    game.deliver(TURNTABLE_QUEST_REWARD_ACK, reward);
    if (claimed == 1) game.deliver(TURNTABLE_QUEST_NTF, quest);
    ASSERT_TRUE(CellOf(claimed));
    EXPECT_TRUE(UI_GetNode(CellOf(claimed), "Stamp").isVisible());
    EXPECT_FALSE(UI_GetNode(CellOf(2), "Stamp").isVisible());
    game.run(2);
    EXPECT_FALSE(CellOf(claimed)) << "claimed daily quests are hidden until the next day";
  }
  // Quest 2 isn't finished, so the same button opens the details instead of sending a claim.
  ASSERT_TRUE(zgame::Screen_Tap(UI_GetNode(CellOf(2), "Detail")));
  EXPECT_TRUE(UI_HasPageLayer(kDetail));
  EXPECT_TRUE(game.tap(kDetail, "Go"));
  EXPECT_FALSE(UI_HasPageLayer(kQuests) || UI_HasPageLayer(kDetail)) << "the pages would cover the place of the quest";
}

TEST(AwardTrack, TheSecondColumnCanBeClaimedOnlyAfterUnlocking) {
  GoldenAge game;
  // With 150 points, the steps at 0 and 100 are reached and the one at 200 is not. The first chest
  // of the first column has been received already.
  protocol::TurntableQuestList record = Record({}, 150);
  record.mutable_chests(0)->set_status(AWARD_RECEIVED);
  game.deliverQuests(record);
  Event_GoldenAge_OpenAward();
  // Describes the three cells of a row by one letter each: `C` can be claimed, `D` is claimed, `G`
  // glows, `.` shows none of these, and a space is a hidden cell. Cell1 is the first column; Cell2
  // and Cell3 are the two items of the senior chest. Before unlocking, a senior chest that is
  // reached glows but can't be claimed.
  const auto seen = [](int row) {
    std::string state;
    for (const char* name : {"Cell1", "Cell2", "Cell3"}) {
      const Node cell = UI_GetNode(Rows(kAwards)[row], name);
      const auto shows = [&](Control control) { return UI_GetNode(cell, control).isVisible(); };
      state += !cell.isVisible() ? ' ' : shows("Claim") ? 'C' : shows("Claimed") ? 'D' : shows("Glow") ? 'G' : '.';
    }
    return state;
  };
  EXPECT_EQ(seen(0), "DGG");
  EXPECT_EQ(seen(1), "CGG");
  EXPECT_EQ(seen(2), "...");
  record.set_senior(1);
  // Leaves one item in the second senior chest, so that its Cell3 has nothing to show and must be
  // hidden.
  record.mutable_seniorchests(1)->mutable_items()->RemoveLast();
  game.deliverQuests(record);
  EXPECT_EQ(seen(0), "DCC");
  EXPECT_EQ(seen(1), "CC ");
  EXPECT_FALSE(UI_GetNode(Rows(kAwards)[1], "Locked").isVisible());
  ASSERT_TRUE(zgame::Screen_Tap(UI_GetNode(UI_GetNode(Rows(kAwards)[1], "Cell2"), "Claim")));
  const auto sent = game.sent<protocol::TurntableRewardReq>(TURNTABLE_CHEST_REWARD_REQ);
  // The ID is the index of the chest, 1 + 10 = 11, and the last value says that it belongs to the
  // senior column.
  EXPECT_EQ(std::tuple(sent.type(), sent.id(), sent.senior()), std::tuple(SOLO_GOLDEN_AGE, 11, 1));
}

TEST(GoldenAge, RedDotsShowWhatCanBeClaimed) {
  GoldenAge game;
  const auto waits = [&](const protocol::TurntableQuestList& record) {
    game.deliverQuests(record);
    return Event_GoldenAge_HasFinish();
  };
  // With -1 points, not even the step at 0 is reached, so the quests alone decide the result. The
  // record is delivered again later to check that the red dot goes out.
  protocol::TurntableQuestList claimed = Record({{1, QSTATUS_NORMAL}}, -1);
  EXPECT_FALSE(waits(claimed));
  EXPECT_TRUE(waits(Record({{1, QSTATUS_FINISH}}, -1)));
  EXPECT_TRUE(waits(Record({}, 0))) << "the first step needs 0 points";
  EXPECT_FALSE(waits(claimed));
  game.deliverPriority(true);
  EXPECT_FALSE(Event_GoldenAge_ProrityhasFullRes());
  // The numbers are the stored amount, the limit and the amount already taken. `open` is full at
  // 1000 and has 600 left to take; `taken` holds 1200, but the limit of 1000 was used up; `half`
  // is below the limit, and its 900 were taken.
  const GoldenStore open{RES_WOOD, 1000, 1000, 400}, taken{RES_WOOD, 1200, 1000, 1000}, half{RES_WOOD, 900, 1000, 900};
  EXPECT_TRUE(open.isFull() && open.waits());
  EXPECT_FALSE(taken.isFull() || taken.waits()) << "everything up to the limit was taken";
  EXPECT_FALSE(half.isFull() || half.waits());
}

// A notification never opens a page and never closes the open one. After the purchase, the offer closes, even if the
// response arrives before the new list of quests.
TEST(GoldenAge, ThePriorityIsSoldOnce) {
  // Pack 7 is the normal one and 8 the discounted one. Buying either must end the offer.
  for (const int bought : {7, 8}) {
    GoldenAge game;
    game.deliverQuests(Record({{1, QSTATUS_NORMAL}}));
    Event_GoldenAge_OpenPage();
    game.deliverPriority(true);
    EXPECT_TRUE(UI_HasPageLayer(kQuests));
    EXPECT_FALSE(UI_HasPageLayer(kLocked));
    ASSERT_TRUE(zgame::Screen_Tap(UI_GetNode(UI_GetPageLayerByName(kQuests), "Tab4")));
    game.deliver(EXCHANGE_STORE_LIST_ACK, Store());
    ASSERT_TRUE(UI_HasPageLayer(kShop));
    ASSERT_TRUE(zgame::Screen_Tap(UI_GetNode(UI_GetPageLayerByName(kShop), "Tab1")));
    // Tab1 leads back to the quests, so the shop has to close and not just lose focus.
    EXPECT_FALSE(UI_HasPageLayer(kShop)) << "the shop would cover the quests";
    EXPECT_TRUE(game.tap(kQuests, "Priority"));
    game.deliverPriority(false);
    EXPECT_TRUE(UI_HasPageLayer(kLocked));
    EXPECT_FALSE(UI_HasPageLayer(kQuests));
    protocol::IAPFinishRsp payment;
    payment.mutable_package()->set_id(bought);
    game.forgetSent();
    game.deliver(IAP_FINISH_RSP, payment);
    EXPECT_TRUE(game.wasSent(PANDORA_BOX_REQ)) << bought;
    // The answer arrives while the last list of quests still says that nothing was unlocked. The
    // list after it sets `senior` to 1, and from then on the unlocked page must be open in place
    // of the offer.
    game.deliverPriority(false);
    game.deliverQuests(Record({{1, QSTATUS_NORMAL}}, 0, 1));
    EXPECT_FALSE(UI_HasPageLayer(kLocked));
    ASSERT_TRUE(UI_HasPageLayer(kUnlocked));
    const Node wood = UI_GetNode(UI_GetPageLayerByName(kUnlocked), "Store2");
    EXPECT_EQ(UI_GetText(wood, "Amount").getString(), "500/600");
    ASSERT_TRUE(zgame::Screen_Tap(UI_GetNode(wood, "Take")));
    // The request names the resource to take by its type.
    EXPECT_EQ(game.sent<protocol::PandoraBoxReward>(PANDORA_BOX_REWARD_REQ).optype(), RES_WOOD);
  }
}

TEST(GoldenAge, TheBuyButtonBuysTheShownPack) {
  GoldenAge game;
  game.deliverQuests(Record({}));
  game.deliverPriority(true);
  Event_GoldenAge_OpenSpecialPriority();
  game.deliverPriority(false);
  // The discounted pack is known to the client, but it is offered only once the player owns item
  // 17603.
  EXPECT_FALSE(UI_GetNode(UI_GetPageLayerByName(kLocked), "Discount").isVisible());
  protocol::UserItems voucher;
  voucher.add_items()->set_id(17603);
  voucher.mutable_items(0)->set_amount(1);
  game.deliver(ITEM_UPDATE_NTF, voucher);
  EXPECT_TRUE(UI_GetNode(UI_GetPageLayerByName(kLocked), "Discount").isVisible());
  EXPECT_TRUE(game.tap(kLocked, "Buy"));
  // With the discount shown, the button must buy pack 8 and not the normal pack 7.
  EXPECT_EQ(game.sent<protocol::IAPCommonReq>(IAP_SIGN_REQ).packageid(), 8);
}

TEST(GoldenAge, TheIntroductionEndsAtTheMenuBarButton) {
  constexpr char kIntroduction[] = "UI/GoldenAgeGuide";
  GoldenAge game;
  EXPECT_TRUE(Event_GoldenAge_IsGuideReaded()) << "without data, no introduction is needed";
  game.deliverQuests(Record({}));
  // The bar has to be open before the introduction starts, since the introduction ends at one of
  // its buttons.
  MainMenuBar_OpenMainMenuBarForState(enGameState_MainCity);
  ASSERT_FALSE(Event_GoldenAge_IsGuideReaded());
  GuideSpecialFunction_GoldenAgeShowActionProcess(true);  // the guide has ended when the player taps the button
  EXPECT_TRUE(game.tap(kIntroduction, "Next"));
  game.run(1);
  EXPECT_FALSE(UI_HasPageLayer(kIntroduction));
  EXPECT_EQ(game.sent<protocol::SingleInt32>(TURNTABLE_READ_REQ).id(), SOLO_GOLDEN_AGE);
  // The introduction counts as read without waiting for an answer; none is delivered here.
  EXPECT_TRUE(Event_GoldenAge_IsGuideReaded());
  EXPECT_TRUE(game.tap("UI/ui_mainmenubar", "GoldenAge"));
  EXPECT_TRUE(game.wasSent(GET_EVENT_DETAIL_REQ));
}
