/*
 * Plays the server for the event pages: a test creates a City, delivers protobuf messages to it,
 * taps controls and then reads the page's nodes or the requests that were sent. List announces one
 * event, Quests builds a quest list with three chests, and OfferNewKingdom and Choose drive the
 * popup with the offer to change kingdom. The order of messages is part of what is tested: some
 * arrive before their page is open, after it has closed, twice, or for another event. Server times
 * are in milliseconds, while game.run takes seconds.
 */
#include "Enum/Cmd.h"
#include "Enum/EventType.h"
#include "Enum/Task.h"
#include "event/ChestPage.h"
#include "event/quests/Barbarian.h"
#include "event/quests/Missions.h"
#include "event/quests/WelcomeBack.h"
#include "event/quests/WelcomeBackOffer.h"
#include "host/Screen.h"
#include "host/ZGUtils.h"
#include "login/PlatformLogin.h"
#include "protobuf/account2.pb.h"
#include "protobuf/draw3.pb.h"
#include "protobuf/event.pb.h"
#include "protobuf/event3.pb.h"
#include "protobuf/item.pb.h"
#include "protobuf/login.pb.h"
#include "protobuf/shop2.pb.h"
#include "support/City.h"

namespace {
void List(Game& game, int type) {
  protocol::EventListInfo events;
  events.set_isloginntf(true);
  events.add_events()->set_type(type);
  events.mutable_events(0)->set_lasttime(1'000'000'000'000);
  game.deliver(EVENT_LIST_NTF, events);
}
// The chests need 100, 200 and 300 points, and only the first is already received. The points
// passed in therefore decide the other two: with 200, the second can be claimed and the third
// can't.
protocol::TurntableQuestList Quests(int type, std::initializer_list<std::pair<int, int>> quests, int64_t points = 0) {
  protocol::TurntableQuestList list;
  list.set_eventtype(type);
  list.set_curpoint(points);
  for (const auto& [id, status] : quests) {
    list.add_quests()->set_id(id);
    // The quest added last is the one at rbegin, so the ID and the status end up in the same
    // entry.
    list.mutable_quests()->rbegin()->set_status(status);
  }
  for (int index = 0; index < 3; ++index) {
    protocol::ProChest& chest = *list.add_chests();
    chest.set_index(index);
    chest.set_point((index + 1) * 100);
    chest.set_status(index == 0 ? AWARD_RECEIVED : AWARD_UNRECEIVE);
    // Gives the chests 1, 7 and 13 items, so that the last one has more than fit into three lines
    // of four.
    for (int item = 0; item < index * 6 + 1; ++item) chest.add_items()->set_id(201);
  }
  return list;
}

constexpr char kOffer[] = "UI/Ui_WelcomeBackPop";
// The offer began a second ago and ends in 100 seconds, so it stays valid for as long as a test
// runs the game. A failed ASSERT leaves only this helper; the calling test goes on.
void OfferNewKingdom(Game& game, int server) {
  protocol::ReturnWelcome offer;
  offer.set_starttime(GetCurrServerTime() - 1000);
  offer.set_endtime(GetCurrServerTime() + 100'000);
  offer.set_latestserver(server);
  game.deliver(RETURN_EVENT_WELCOME_NTF, offer);
  ASSERT_TRUE(Event_WelcomeBackNeedChoose());
  Event_WelcomeBackOpen();
}
// The popup has one panel for each choice, both with a button named "Go", so the button has to be
// looked up inside its panel.
bool Choose(Control panel) { return zgame::Screen_Tap(UI_GetNode(UI_GetNode(UI_GetPageLayerByName(kOffer), panel), "Go")); }
}  // namespace

TEST(ChestPage, AChestIsClaimedFromItsOwnEvent) {
  City game;
  List(game, SOLO_EVENT_MISSION);
  game.deliver(TURNTABLE_QUEST_LIST_NTF, Quests(SOLO_EVENT_MISSION, {}, 200));
  Event_ConstellationAward();
  game.deliver(TURNTABLE_QUEST_LIST_NTF, Quests(SOLO_EVENT_RETURN, {}, 300));  // the chests of another event arrive
  const auto rows = UI_GetListView(UI_GetPageLayerByName(kChestPage), "List").getItems();
  ASSERT_EQ(rows.size(), 3u);
  std::string states;
  // One letter for each row: D is claimed, C can be claimed, and a dot is neither. With its own
  // 200 points the event gives "DC."; had the page taken over the 300 points of the other event,
  // the third row would be C as well.
  for (const Node& row : rows)
    states += UI_GetNode(row, "Claimed").isVisible() ? 'D' : UI_GetNode(row, "Claim").isVisible() ? 'C' : '.';
  EXPECT_EQ(states, "DC.");
  EXPECT_EQ(UI_GetListView(rows[2], "List").getItemsCount(), 3) << "twelve of its thirteen items, in lines of four";
  ASSERT_TRUE(zgame::Screen_Tap(UI_GetNode(rows[1], "Claim")));
  const auto sent = game.sent<protocol::TurntableRewardReq>(TURNTABLE_CHEST_REWARD_REQ);
  // The plus turns the enumerator into an int, so that both pairs have the same type. The ID sent
  // is the index of the chest, 1 for the second row.
  EXPECT_EQ(std::pair(sent.type(), sent.id()), std::pair(+SOLO_EVENT_MISSION, 1));
}

TEST(Missions, ShowTheirPointsWithoutASign) {
  for (const auto& [type, layout] :
       {std::pair{SOLO_EVENT_MISSION, "UI/Event_Constellation"}, {SOLO_BATTLE_PASS, "UI/Event_CastleSkinCommon"}}) {
    City game;
    // The message has no score for quest 1, so the page must get the 10 from elsewhere. The exact
    // comparison fails if it is written as "+10".
    game.deliver(TURNTABLE_QUEST_LIST_NTF, Quests(type, {{1, QSTATUS_NORMAL}}));
    EventPage_Open(type);
    const auto rows = UI_GetListView(UI_GetPageLayerByName(layout), "List").getItems();
    EXPECT_EQ(UI_GetText(rows.back(), "Points").getString(), "10") << layout;
  }
}

TEST(WelcomeBack, QuestsKeepTheirOrderUntilTheNextList) {
  City game;
  Event_WelcomeBackMainOpenReq();
  game.deliver(TURNTABLE_QUEST_LIST_NTF, Quests(SOLO_EVENT_RETURN, {{1, QSTATUS_FINISH}, {2, QSTATUS_NORMAL}}));
  // The quests alone don't open the page. It waits for the list of packs too, which is delivered
  // next.
  EXPECT_FALSE(UI_HasPageLayer("UI/Ui_WelcomeBackMain"));
  protocol::IAPListInfo packs;
  packs.set_type(IAP_SPECIAL_EVENT_2);
  game.deliver(IAP_LIST_BY_TYPE_ACK, packs);
  ASSERT_TRUE(UI_HasPageLayer("UI/Ui_WelcomeBackMain")) << "the page opens before the event is listed";
  // Looks the first row up again on each call, so it sees the page as it is after the latest
  // message.
  const auto isFirstClaimed = [] {
    return UI_GetNode(UI_GetListView(UI_GetPageLayerByName("UI/Ui_WelcomeBackMain"), "Quests").getItem(0), "Claimed")
        .isVisible();
  };
  // An update for a single quest marks it as claimed but leaves it in the first row, so the rows
  // don't move under the player's finger.
  protocol::TurntableQuest claimed;
  claimed.set_id(1);
  claimed.set_status(QSTATUS_REWARD);
  claimed.set_eventtype(SOLO_EVENT_RETURN);
  game.deliver(TURNTABLE_QUEST_NTF, claimed);
  EXPECT_TRUE(isFirstClaimed());
  // A complete list sorts the quests again: quest 1 is claimed and moves behind quest 2, which
  // leaves an unclaimed quest in the first row.
  protocol::TurntableQuestList next = Quests(SOLO_EVENT_RETURN, {{1, QSTATUS_REWARD}, {2, QSTATUS_NORMAL}});
  next.set_resettime(GetCurrServerTime() + 2000);
  game.deliver(TURNTABLE_QUEST_LIST_NTF, next);
  EXPECT_FALSE(isFirstClaimed());

  // The reset time is 2 seconds ahead, so 3 seconds are enough to pass it while the page stays
  // open.
  game.run(3);
  const Node time = UI_GetNode(UI_GetPageLayerByName("UI/Ui_WelcomeBackMain"), "Time");
  EXPECT_EQ(Text(UI_GetNode(time, "Title")).getString(), GetGameTextChar("LC_ALERT_SIGNIN_IS_OVER"));
}

TEST(WelcomeBack, ARefusedChoiceCanBeMadeAgain) {
  // Zero means that no refusal arrives. The popup is still open 0.5 seconds after the choice but
  // has closed by 1.5 seconds, so the other two values cover a refusal before and after it closes.
  for (const double refusedAfter : {0.0, 0.5, 1.5}) {
    const bool refused = refusedAfter > 0;
    City game;
    OfferNewKingdom(game, 30);
    ASSERT_TRUE(Choose("Stay"));
    protocol::CommonAckInfo answer;
    // The common answer names the request it belongs to, and here a code other than zero refuses
    // it.
    answer.set_api(RETURN_EVENT_SELECT_NOW_REQ);
    answer.set_code(1);
    game.run(refusedAfter);
    if (refused) game.deliver(COMMON_ACK, answer);
    game.run(2);
    // A refusal makes the choice open again even if it arrives late. Only one that arrives in time
    // keeps the popup on screen and holds back the request for the quests; at 1.5 seconds the
    // request has already been sent.
    EXPECT_EQ(Event_WelcomeBackNeedChoose(), refused);
    const bool inTime = refusedAfter == 0.5;
    EXPECT_EQ(UI_HasPageLayer(kOffer), inTime);
    EXPECT_EQ(game.wasSent(TURNTABLE_QUEST_LIST_REQ), !inTime);
  }
}

TEST(WelcomeBack, APlayerWhoDoesNotMoveAfterAllCanStay) {
  City game;
  g_isGuestAcc = false;
  OfferNewKingdom(game, 30);
  ASSERT_TRUE(Choose("Leave"));
  // The role list is empty, so there is no character to move to. Closing the account page then
  // returns to the offer, and kingdom 30 stays recommended until the player chooses to stay.
  game.deliver(GET_ROLE_LIST_ACK, protocol::RoleList());
  EXPECT_EQ(Event_WelcomeBackRecomandServer(), 30);
  ASSERT_TRUE(game.tap("UI/accountCenter", "Close"));
  game.run(1);
  ASSERT_TRUE(Choose("Stay"));
  game.run(2);
  EXPECT_EQ(Event_WelcomeBackRecomandServer(), 0);
  EXPECT_FALSE(UI_HasPageLayer(kOffer));
}

TEST(ArenaChests, AChestCanBeOpenedAfterPurification) {
  static constexpr char kPage[] = "UI/Barbarian_chests", kChest[] = "UI/Barbarian_chests_popup";
  City game({{MainCity_Type_Arena}});
  protocol::BarbarianChestList list;
  // Index 0 is the active slot, and 1 and 2 are the slots where chests wait.
  for (const int index : {1, 2}) {
    list.add_chests()->set_index(index);
    list.mutable_chests()->rbegin()->set_id(17000);
  }
  // The first list arrives while the page is closed. It must only report that there is something
  // to show, not open the page by itself.
  game.deliver(BARBARIAN_CHEST_NTF, list);
  EXPECT_FALSE(UI_HasPageLayer(kPage));
  EXPECT_TRUE(Barbarian_NeedShow());
  Barbarian_Open();
  game.deliver(BARBARIAN_CHEST_NTF, list);
  const auto tapSlot = [](Control slot) {
    return zgame::Screen_Tap(UI_GetNode(UI_GetNode(UI_GetPageLayerByName(kPage), slot), "Open"));
  };
  ASSERT_TRUE(tapSlot("Slot2"));
  EXPECT_TRUE(game.tap(kChest, "Ok"));
  EXPECT_TRUE(game.wasSent(UNLOCK_CHEST_REQ));
  // The server's answer to the unlock: the chest from slot 2 moves to the active slot and needs 10
  // seconds. While it is in progress there is nothing to call the player for, although slot 1
  // still has a chest.
  list.mutable_chests(1)->set_index(0);
  list.mutable_chests(1)->set_progstart(GetCurrServerTime());
  list.mutable_chests(1)->set_progend(GetCurrServerTime() + 10'000);
  game.deliver(BARBARIAN_CHEST_NTF, list);
  EXPECT_FALSE(Barbarian_NeedShow());
  game.forgetSent();
  ASSERT_TRUE(tapSlot("Slot1"));
  EXPECT_TRUE(game.tap(kChest, "Ok"));
  EXPECT_FALSE(game.wasSent(UNLOCK_CHEST_REQ)) << "only one chest is purified at a time";
  ASSERT_TRUE(tapSlot("Active"));
  EXPECT_TRUE(game.tap(kChest, "Close"));
  // Passes the end of the 10 seconds. From here a tap on the active slot requests the opening,
  // where the tap before it only showed the popup.
  game.run(11);
  EXPECT_TRUE(Barbarian_NeedShow());
  ASSERT_TRUE(tapSlot("Active"));
  game.run(1);
  EXPECT_TRUE(game.wasSent(OPEN_CHEST_REQ));
  protocol::OpenBarbarian opened;
  opened.add_items()->set_id(201);
  opened.mutable_items(0)->set_amount(5);
  // The reward page is closed after each round, so a page found in the second round could only
  // come from the repeated response.
  for (const bool first : {true, false}) {
    game.deliver(OPEN_CHEST_ACK, opened);
    const Page reward = UI_GetPageLayerByName("UI/Special_award");
    EXPECT_EQ(bool(reward), first) << "a duplicate response doesn't show the reward again";
    if (first) EXPECT_EQ(UI_GetText(UI_GetNode(reward, "Panel"), "Count").getString(), "x5");
    UI_ClosePageLayerByName("UI/Special_award");
  }

  const auto bars = [&] {
    return UI_GetListView(game.at(MainCity_Type_Arena).GetProgressLayer(), "Queues").getItemsCount();
  };
  // The opened chest still has its bar above the arena; only the completion message removes it.
  EXPECT_EQ(bars(), 1);
  game.deliver(UNLOCK_CHEST_COMPLETE_NTF);
  EXPECT_EQ(bars(), 0);
}

TEST(LimitTasks, ShowsHowOftenATaskStillCounts) {
  constexpr int kThrice = 3, kAlways = 1;  // task IDs: one counts three times, the other without a limit
  City game;
  List(game, SOLO_EVENT_LIMIT_TASK);
  Event_GotoByType(SOLO_EVENT_LIMIT_TASK);
  protocol::ProEventDetailInfo detail;
  detail.mutable_info()->set_type(SOLO_EVENT_LIMIT_TASK);
  struct Case {
    int task, done, status;
    const char* seen;
  };
  // What is left is the limit minus the times done, and never less than zero: 3 - 1 gives "2/3",
  // while 5 times done gives "0/3". A status of 1 replaces the text with the done mark, and a task
  // without a limit hides the count.
  const Case cases[] = {{kThrice, 1, 0, "2/3 LC_EVENT_Daily_recharge_btn_4"},
                        {kThrice, 5, 0, "0/3 LC_OTHER_PrizeCenter_Tips3"},
                        {kThrice, 3, 1, "0/3 done"},
                        {kAlways, 9, 0, "LC_EVENT_Daily_recharge_btn_4"}};
  for (const Case& one : cases) {
    protocol::EventTask& task = *detail.mutable_info()->add_tasklist();
    task.set_taskid(one.task);
    task.set_curfinish(one.done);
    task.set_status(one.status);
  }
  game.deliver(GET_EVENT_DETAIL_ACK, detail);
  size_t next = 0;
  for (const Node& row : UI_GetListView(UI_GetPageLayerByName("UI/Event_Task_New"), "List").getItems()) {
    const Text state = UI_Find<Text>(row, "State"), left = UI_Find<Text>(row, "Left");
    // Rows without a "State" text aren't tasks. Skipping them keeps the remaining rows in step
    // with the cases, and the count at the end shows that no task is absent.
    if (!state) continue;
    EXPECT_EQ((left.isVisible() ? left.getString() + " " : "") + (state.isVisible() ? state.getString() : "done"),
              cases[next++].seen);
  }
  EXPECT_EQ(next, std::size(cases));
}

TEST(UpdateNotice, TheInstalledVersionDecidesWhichButtonsAreEnabled) {
  static constexpr char kPage[] = "UI/Event_UpdateHint";
  City game;
  List(game, SOLO_EVENT_UPDATE_NOTICE);
  // C means that the reward can be claimed, U that an update can be started. Version 100 is
  // installed: a minimum of 101 blocks the reward, a latest version of 101 enables the update, and
  // a reward already taken can't be claimed again.
  for (const auto& [least, latest, taken, seen] :
       {std::tuple{100, 100, false, "C"}, {101, 101, false, "U"}, {99, 101, false, "CU"}, {99, 101, true, "U"}}) {
    zgame::Device().versionCode = 100;
    protocol::NoticeUpdateInfo notice;
    notice.set_minversion(least);
    notice.set_latestversion(latest);
    notice.set_isgetaward(taken);
    Event_GotoByType(SOLO_EVENT_UPDATE_NOTICE);
    game.deliver(NOTICE_UPDATE_EVENT_NTF, notice);
    const auto isOpen = [](Control button) { return UI_GetButton(UI_GetPageLayerByName(kPage), button).isEnabled(); };
    EXPECT_EQ(std::string(isOpen("Claim") ? "C" : "") + (isOpen("Update") ? "U" : ""), seen) << least;
  }
}
