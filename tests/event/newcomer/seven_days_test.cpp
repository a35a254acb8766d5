/*
 * Drives the page of a seven-day task event with messages as the server sends them, then checks
 * what it shows and which requests it makes. List and Task build the data, and the SevenDays
 * fixture announces the event, goes to its page and then delivers the task list, so a test starts
 * with a filled page. From there the tests tap controls or deliver changed data. On and Day look
 * the controls up in the page at each call, so they are not tied to nodes from before a repaint.
 */
#include "event/newcomer/SevenDays.h"

#include "Enum/Cmd.h"
#include "Enum/EventType.h"
#include "Enum/Task.h"
#include "UISystem/Changed.h"
#include "event/ChestPage.h"
#include "host/Screen.h"
#include "protobuf/event3.pb.h"
#include "protobuf/task3.pb.h"
#include "support/City.h"

namespace {
constexpr char kPage[] = "UI/Task_7DaysMissions", kPreview[] = "UI/Task_7Day_DailyRewardsPreview";
constexpr int kType = SOLO_EVENT_CHRISTMAS_SEVEN_DAY, kTask = 0, kOffer = NEWBIE_TASK_TYPE_BUY_ITEM;

// The status stays unset, so a task whose `done` equals `most` can be claimed until a test sets
// TASK_STATUS_AWARD.
protocol::NewbieTaskDetail Task(int id, int type, int done, int most, int day = 1) {
  protocol::NewbieTaskDetail task;
  task.set_taskid(id);
  task.set_type(type);
  task.set_curval(done);
  task.set_maxval(most);
  task.set_dayoffset(day);
  task.add_awarditems()->set_id(201);
  return task;
}
// An ID is the day times ten plus a digit. List(2) opens day 1 with tasks 11, 12 and 14 and day 2
// with 21, 22 and 24, while days 3 to 7 are closed and have no tasks. In an open day only the task
// ending in 2 is finished (3 of 3), so it alone causes the red dot.
protocol::SevenDayTaskListTotalInfo List(int openDays, int type = kType) {
  protocol::SevenDayTaskListTotalInfo list;
  list.set_seventdaytasktype(type);
  list.set_finishdeltams(GetCurrServerTime() + 1'000'000);
  for (int day = 1; day <= 7; ++day) {
    protocol::NewbieTaskDailyInfo& entry = *list.add_data();
    entry.set_dayoffset(day);
    entry.set_flag(day <= openDays ? NEWBIE_DAILY_TASK_FLAG_OPEN : NEWBIE_DAILY_TASK_FLAG_CLOSE);
    if (day > openDays) continue;
    entry.add_tasktypelist(kTask);
    entry.add_tasktypelist(kOffer);
    *entry.add_tasks() = Task(day * 10 + 1, kTask, 1, 3, day);
    *entry.add_tasks() = Task(day * 10 + 2, kTask, 3, 3, day);
    *entry.add_tasks() = Task(day * 10 + 4, kOffer, 0, 1, day);
  }
  return list;
}

struct SevenDays : City {
  explicit SevenDays(int openDays) {
    protocol::EventListInfo events;
    events.set_isloginntf(true);
    events.add_events()->set_type(kType);
    deliver(EVENT_LIST_NTF, events);
    Event_GotoByType(kType);
    deliver(GET_SEVEN_DAY_TASK_LIST_ACK, List(openDays));
  }
  // Sends a single changed task instead of a whole list. Another `type` addresses the change to a
  // different event, which the page has to ignore.
  void deliverTask(const protocol::NewbieTaskDetail& task, int type = kType) {
    protocol::SyncSevenDayTaskNtf news;
    news.set_seventdaytasktype(type);
    *news.add_tasks() = task;
    deliver(SYNC_SEVEN_DAY_TASK_NTF, news);
  }
};
Node On(Control control) { return UI_GetNode(UI_GetPageLayerByName(kPage), control); }
Node Day(int day) { return On("Day" + std::to_string(day)); }
}  // namespace

TEST(SevenDays, TheNextDayOpensAtMidnight) {
  SevenDays game(2);
  // Drops the requests made while the page was opened, so that the next check sees only what
  // Day_Begun sends.
  game.forgetSent();
  Day_Begun();
  ASSERT_TRUE(game.wasSent(GET_SEVEN_DAY_TASK_LIST_REQ));
  game.deliver(GET_SEVEN_DAY_TASK_LIST_ACK, List(3));
  EXPECT_TRUE(UI_GetNode(Day(3), "Red").isVisible());
  EXPECT_TRUE(UI_GetNode(Day(2), "Chosen").isVisible()) << "the chosen day stays selected";
  // Fewer days are open than before, and the chosen day 2 is now closed, so the selection has to
  // fall back to day 1.
  game.deliver(GET_SEVEN_DAY_TASK_LIST_ACK, List(1));
  EXPECT_TRUE(UI_GetNode(Day(1), "Chosen").isVisible()) << "a new week has started";
  // Tasks 11 and 12 are counted. Offer 14 belongs to the second tab.
  EXPECT_EQ(ListView(On("List")).getItemsCount(), 2);
}

TEST(SevenDays, ClaimingATaskRemovesItsRedDot) {
  SevenDays game(2);
  EXPECT_TRUE(UI_GetNode(Day(2), "Chosen").isVisible()) << "the page opens on the last open day";
  EXPECT_TRUE(UI_GetNode(Day(2), "Red").isVisible());
  EXPECT_FALSE(UI_GetNode(Day(3), "Red").isVisible());
  // The first row is task 22 although 21 comes first in the data, because the finished task is
  // listed before the unfinished one.
  ASSERT_TRUE(zgame::Screen_Tap(UI_GetNode(ListView(On("List")).getItem(0), "Act")));
  EXPECT_EQ(game.sent<protocol::GetSevenDayTaskRewardReq>(GET_SEVEN_DAY_TASK_REWARD_REQ).taskid(), 22);
  protocol::NewbieTaskDetail claimed = Task(22, kTask, 3, 3, 2);
  claimed.set_status(TASK_STATUS_AWARD);
  game.deliverTask(claimed, 1);
  EXPECT_TRUE(UI_GetNode(Day(2), "Red").isVisible()) << "the notification was for another event";
  game.deliverTask(claimed);
  EXPECT_FALSE(UI_GetNode(Day(2), "Red").isVisible());
  // Task 12 of day 1 is still unclaimed, so the claim on day 2 must not clear this dot.
  EXPECT_TRUE(UI_GetNode(Day(1), "Red").isVisible());
}

TEST(SevenDays, AnOfferIsSoldOnce) {
  SevenDays game(1);
  ASSERT_TRUE(zgame::Screen_Tap(UI_GetNode(On("Tabs"), "Tab2")));
  EXPECT_TRUE(game.tap(kPage, "Buy"));
  // Progress of an ordinary task arrives while the purchase is pending and must not end the wait.
  game.deliverTask(Task(11, kTask, 2, 3));
  EXPECT_FALSE(game.tap(kPage, "Buy")) << "the spinner stays until the offer changes";
  game.deliverTask(Task(15, kOffer, 1, 1));  // the changed offer has another ID than the requested one
  EXPECT_FALSE(UI_GetButton(On("Offer"), "Buy").isEnabled());
  EXPECT_TRUE(UI_GetNode(On("Offer"), "SoldOut").isVisible());
  EXPECT_TRUE(game.tap(kPage, "Help")) << "the spinner is closed";
  // The sold offer stands at 1 of 1 like a finished task, yet it must not count as claimable.
  EXPECT_FALSE(UI_GetNode(UI_GetNode(On("Tabs"), "Tab2"), "Red").isVisible()) << "there is nothing to claim";
}

TEST(SevenDays, AClosedDayShowsAPreviewUntilItOpens) {
  SevenDays game(1);
  ASSERT_TRUE(zgame::Screen_Tap(Day(2)));
  EXPECT_TRUE(UI_HasPageLayer(kPreview));
  EXPECT_TRUE(game.tap(kPreview, "Close"));
  ASSERT_TRUE(zgame::Screen_Tap(UI_GetNode(On("Tabs"), "Tab2")));
  // Choosing a tab after the preview was closed must not bring it back for the closed day that was
  // tapped.
  EXPECT_FALSE(UI_HasPageLayer(kPreview));
  game.deliver(SYNC_SEVEN_DAY_LIST_NTF, List(2));
  ASSERT_TRUE(UI_HasPageLayer(kPage));
  ASSERT_TRUE(zgame::Screen_Tap(Day(2)));
  EXPECT_TRUE(UI_GetNode(Day(2), "Chosen").isVisible());
}

// A level that all players have reached together is marked as new once, even if this player can't claim it.
TEST(SevenDays, ReachedDonationLevelsAreMarkedNewOnce) {
  // The players have 3000 points together and this player has 50. Levels 1 to 3 need 1000, 2000
  // and 3000 in total, so they are reached, and level 4 is locked. The player's own limits are 20,
  // 40 and 60, so levels 1 and 2 can be claimed and level 3 is still in progress. Level 1 was seen
  // before, which leaves 2 and 3 as new.
  SevenDays game(1);
  protocol::EventChestReadList seen;
  seen.set_eventtype(kType);
  seen.add_read(1);
  game.deliver(EVENT_CHEST_NEW_ACK, seen);
  ASSERT_TRUE(zgame::Screen_Tap(Day(8)));
  protocol::EventDonateInfo donation;
  donation.set_eventtype(kType);
  donation.set_minepoint(50);
  donation.set_totalpoint(3000);
  for (int level = 1; level <= 4; ++level) {
    protocol::AMChest& entry = *donation.add_list();
    entry.set_level(level);
    entry.set_totallimit(level * 1000);
    entry.set_userlimit(level * 20);
    entry.add_items()->set_id(201);
  }
  game.deliver(DONATE_EVENT_INFO_ACK, donation);
  game.forgetSent();
  EXPECT_TRUE(game.tap(kPage, "Chests"));
  // Writes one letter per row: L locked, C claimable, P in progress, D for none of these. An
  // exclamation mark follows if the row is marked new, and an asterisk if its first child is a
  // particle effect.
  const auto states = [] {
    std::string all;
    for (const Node& row : UI_GetListView(UI_GetPageLayerByName(kChestPage), "List").getItems()) {
      const auto shows = [&](Control control) { return UI_GetNode(row, control).isVisible(); };
      all += shows("Locked") ? 'L' : shows("Claim") ? 'C' : shows("Progress") ? 'P' : 'D';
      if (shows("New")) all += '!';
      if (row.getChildren().front().getKind() == zgame::WidgetKind::Particle) all += '*';
    }
    return all;
  };
  EXPECT_EQ(states(), "CC!*P!*L");
  EXPECT_EQ(game.sent<protocol::EventChestReadList>(EVENT_CHEST_NEW_REQ).read_size(), 3);
  // The same data repaints the rows. The marks stay, but the effect is not played again and the
  // levels are not reported a second time.
  game.deliver(DONATE_EVENT_INFO_ACK, donation);
  EXPECT_EQ(game.count(EVENT_CHEST_NEW_REQ), 1);
  EXPECT_EQ(states(), "CC!P!L") << "new levels stay marked until the page closes";
  EXPECT_TRUE(game.tap(kChestPage, "Close"));
  EXPECT_TRUE(game.tap(kPage, "Chests"));
  EXPECT_EQ(states(), "CCPL");
}

TEST(SevenDays, TheClaimOfADonationLevelNamesOnlyTheLevel) {
  SevenDays game(1);
  protocol::EventDonateInfo donation;
  donation.set_eventtype(kType);
  // No limits are set, so they are zero and the level can be claimed without any points.
  donation.add_list()->set_level(3);
  donation.mutable_list(0)->add_items()->set_id(201);
  game.deliver(DONATE_EVENT_INFO_ACK, donation);
  Event_DonateAward();
  ASSERT_TRUE(game.tap(kChestPage, "Claim"));
  const auto claim = game.sent<protocol::EventDonateReward>(DONATE_EVENT_REWARD_REQ);
  EXPECT_EQ(claim.rewardid(), 3);
  EXPECT_FALSE(claim.has_eventtype());
  game.deliver(DONATE_EVENT_REWARD_ACK, claim);
  EXPECT_TRUE(UI_HasPageLayer("UI/UI_Reward_Item_Show"));
  EXPECT_FALSE(game.tap(kChestPage, "Claim"));
}
