/*
 * Checks gifts that the player collects in the city: daily sign-ins, the prizes of the award
 * centre and the timed online chest. The tests deliver server messages, tap the menu bar or a
 * page, and compare the requests, the buttons and the page contents with what is expected. Several
 * answers are delivered twice or in an awkward order, because a claim must count once and must not
 * depend on when other messages arrive. The helpers build calendars and prizes and turn what a
 * page shows into short strings or counts.
 */
#include "event/gifts/DailySignIn.h"

#include "Enum/Cmd.h"
#include "Enum/MenuBar.h"
#include "Enum/Progress.h"
#include "UISystem/Changed.h"
#include "UISystem/UI.h"
#include "event/gifts/OnLinePacket.h"
#include "event/gifts/Prizes.h"
#include "event/gifts/ServerSignIn.h"
#include "gamestate/DataFiles.h"
#include "host/ProgManager.h"
#include "host/Screen.h"
#include "outside/MainMenuBar.h"
#include "protobuf/account.pb.h"
#include "protobuf/common.pb.h"
#include "protobuf/draw2.pb.h"
#include "protobuf/reward.pb.h"
#include "support/City.h"

namespace {
constexpr char kBar[] = "UI/ui_mainmenubar", kDaily[] = "UI/ui_Signin", kNew[] = "UI/ui_NewServerSignin",
               kCentre[] = "UI/Award_Center", kReward[] = "UI/UI_Reward_Item_Show";

Page At(const char* page) { return UI_GetPageLayerByName(page); }
bool IsSeen(int button) { return UI_GetNode(At(kBar), button).isShown(); }
bool IsRed(int button) { return UI_GetNode(UI_GetNode(At(kBar), button), "Red").isShown(); }

// Day n of the calendar rewards n pieces of item 201. The running total is 20 of the 30 needed for
// the next reward, so one sign-in must turn the count into 21/30.
protocol::SignListInfo Calendar(int signedDays) {
  protocol::SignListInfo calendar;
  calendar.set_signedday(signedDays);
  calendar.set_cansign(true);
  for (int day = 1; day <= 7; ++day) {
    protocol::ProRewardInfo& reward = *calendar.add_info()->add_reward();
    reward.set_rewardid(201);
    reward.set_rewardcnt(day);
  }
  calendar.mutable_sumreward()->set_totalcnt(20);
  calendar.mutable_sumreward()->set_nextcnt(30);
  return calendar;
}
// Gives one character for each of the seven days, `x` for claimed and `.` for not. Three claimed
// days read "xxx....".
std::string Claimed(const Page& page) {
  std::string days;
  for (int day = 1; day <= 7; ++day)
    days += UI_GetNode(UI_GetNode(page, "Day" + std::to_string(day)), "Claimed").isVisible() ? 'x' : '.';
  return days;
}
}  // namespace

TEST(DailySignIn, ADayCountsOnceAndHidesTheButton) {
  struct Case {
    int before, answer;
    const char* after;
  };
  // In the first case, day 3 is claimed and the answer says 3. In the second, day 7 completes the
  // week and the answer says 0, yet the page must show seven claimed days and not an empty week.
  for (const auto& [before, answer, after] : {Case{2, 3, "xxx...."}, {6, 0, "xxxxxxx"}}) {
    City game;
    MainMenuBar_OpenMainMenuBarForState(enGameState_MainCity);
    game.deliver(SIGN_LIST_INFO_NTF, Calendar(before));
    EXPECT_TRUE(IsSeen(MenuBar::kSignIn) && IsRed(MenuBar::kSignIn));
    EXPECT_TRUE(game.tap(kBar, MenuBar::kSignIn));
    EXPECT_TRUE(zgame::Screen_Tap(UI_GetNode(UI_GetNode(At(kDaily), "Day" + std::to_string(before + 1)), "Icon")));
    EXPECT_EQ(game.count(SIGN_IN_REQ), 1);
    protocol::SignListInfo claimed;
    claimed.set_signedday(answer);
    // The second answer repeats the first. The count must stay at 21 and not rise to 22.
    for (int times = 0; times < 2; ++times) {
      game.deliver(SIGN_IN_ACK, claimed);
      EXPECT_EQ(Claimed(At(kDaily)), after);
      EXPECT_EQ(UI_GetText(At(kDaily), "Count").getString(), " 21/30");
    }
    EXPECT_TRUE(UI_HasPageLayer(kReward));
    EXPECT_FALSE(UI_GetNode(At(kDaily), "Claim").isVisible());
    EXPECT_FALSE(IsSeen(MenuBar::kSignIn));
    // After a full week the next calendar starts again with 0 signed days; in the other case it
    // continues with 3.
    game.deliver(SIGN_LIST_INFO_NTF, Calendar(before == 6 ? 0 : 3));  // on the next day
    EXPECT_TRUE(UI_GetNode(At(kDaily), "Claim").isVisible()) << "the open page is refreshed";
    EXPECT_TRUE(IsSeen(MenuBar::kSignIn));
  }
}

TEST(DailySignIn, ARedDotReceivedOnTheMapShowsInTheCity) {
  City game;
  GetGameLogicManager().PutInState(enGameState_WildMap);
  MainMenuBar_OpenMainMenuBarForState(enGameState_WildMap);
  // The calendar arrives while the bar of the map is open, which doesn't show this button. The
  // state has to be remembered, since no further message is delivered before the bar of the city
  // opens.
  game.deliver(SIGN_LIST_INFO_NTF, Calendar(0));
  EXPECT_FALSE(IsSeen(MenuBar::kSignIn));
  GetGameLogicManager().PutInState(enGameState_MainCity);
  MainMenuBar_OpenMainMenuBarForState(enGameState_MainCity);
  EXPECT_TRUE(IsRed(MenuBar::kSignIn));
}

// While the sign-in of a new kingdom is active, the button belongs to it.
TEST(DailySignIn, TheSignInOfANewKingdomComesFirst) {
  City game;
  MainMenuBar_OpenMainMenuBarForState(enGameState_MainCity);
  game.deliver(SIGN_LIST_INFO_NTF, Calendar(0));
  protocol::NewSignStatus status;
  // The status has no points yet. It hides the button even though the daily calendar just
  // delivered could be claimed.
  game.deliver(NEW_SIGN_DISPLAY_ACK, status);
  EXPECT_FALSE(IsSeen(MenuBar::kSignIn)) << "the new sign-in has nothing to claim";
  status.set_point(1);
  game.deliver(NEW_SIGN_DISPLAY_ACK, status);
  EXPECT_TRUE(game.tap(kBar, MenuBar::kSignIn));
  protocol::NewSignInfo days;
  for (int day = 1; day <= 8; ++day) {
    protocol::NewSignOneByOne& entry = *days.add_signstatuslist();
    entry.set_day(day);
    // Days 1 to 3 get status 3, day 4 gets 2, and days 5 to 8 get 1. Day 4 is the one that the tap
    // below claims.
    entry.set_status(day < 4 ? 3 : day == 4 ? 2 : 1);
    entry.add_itemlist()->set_id(day == 8 ? 1 : 201);
    entry.mutable_itemlist(0)->set_amount(day == 8 ? 101 : 1);
  }
  game.deliver(NEW_SIGN_INIT_ACK, days);
  // Clears the record of requests, so that the check below sees only what the repeated status
  // causes.
  game.forgetSent();
  game.deliver(NEW_SIGN_DISPLAY_ACK, status);
  EXPECT_FALSE(game.wasSent(NEW_SIGN_REQ)) << "the same status again must not request the list again";
  EXPECT_TRUE(zgame::Screen_Tap(UI_GetNode(UI_GetNode(At(kNew), "Day4"), "Icon")));
  EXPECT_EQ(game.sent<protocol::SingleInt32>(NEW_SIGN_ACTION_REQ).id(), 4);
  protocol::NewSignResp claimed;
  claimed.set_result(true);
  claimed.set_signday(4);
  game.deliver(NEW_SIGN_ACTION_ACK, claimed);
  EXPECT_TRUE(UI_GetNode(UI_GetNode(At(kNew), "Day4"), "Claimed").isVisible());
  EXPECT_FALSE(UI_GetNode(UI_GetNode(At(kNew), "Day5"), "Claimed").isVisible());
  EXPECT_FALSE(IsSeen(MenuBar::kSignIn));
  UI_ClosePageLayerByName(kNew);
  // The list opened the page before because the tap on the menu bar had asked for it. Now the page
  // is closed and nothing has asked, so the same list must not bring it back.
  game.deliver(NEW_SIGN_INIT_ACK, days);
  EXPECT_FALSE(UI_HasPageLayer(kNew)) << "no request was pending";

  Day_Begun();
  // Requests sent by the start of the day itself are dropped from the record. The status is the
  // same one that was ignored above, but after a new day it must lead to a new request for the
  // list.
  game.forgetSent();
  game.deliver(NEW_SIGN_DISPLAY_ACK, status);
  EXPECT_TRUE(game.wasSent(NEW_SIGN_REQ)) << "the server's day started a moment later";
}

namespace {
// Item i of the prize has the amount i + 1, and the resources have the types 1, 2, 3 and so on
// with 100 of each. The prize is created now; a test that needs an older one overwrites the time.
protocol::PrizeInfo Prize(int64_t id, int items, int resources = 0) {
  protocol::PrizeInfo prize;
  prize.set_id(id);
  prize.set_type(408);
  prize.set_createtime(GetCurrServerTime());
  for (int i = 0; i < items; ++i) {
    prize.mutable_info()->add_item()->set_id(201);
    prize.mutable_info()->mutable_item(i)->set_amount(i + 1);
  }
  for (int i = 0; i < resources; ++i) {
    prize.mutable_info()->add_reslist()->set_type(i + 1);
    prize.mutable_info()->mutable_reslist(i)->set_amount(100);
  }
  return prize;
}
// Each visible cell adds 1. As the loop ends at Item12, the result can't exceed 12, even for a
// prize with 13 items.
int CellsOf(const Node& row) {
  int cells = 0;
  for (int i = 1; i <= 12; ++i) cells += UI_Find(row, "Item" + std::to_string(i)).isVisible();
  return cells;
}
}  // namespace

TEST(AwardCentre, AClaimRemovesOnlyTheClaimedPrize) {
  City game;
  MainMenuBar_OpenMainMenuBarForState(enGameState_MainCity);
  EXPECT_FALSE(IsSeen(MenuBar::kAwardCentre));
  for (int64_t id : {7, 8, 9}) game.deliver(NEW_PRIZE_NTF, Prize(id, 1));
  EXPECT_TRUE(IsRed(MenuBar::kAwardCentre));
  EXPECT_TRUE(game.tap(kBar, MenuBar::kAwardCentre));
  const ListView list = UI_GetListView(At(kCentre), "List");
  // New prizes go to the top, so the list reads 9, 8, 7 and the row at index 1 is prize 8.
  EXPECT_TRUE(zgame::Screen_Tap(UI_GetNode(list.getItem(1), "Claim")));
  const auto claim = game.sent<protocol::SingleInt64>(GET_PRIZE_REQ);
  EXPECT_EQ(claim.id(), 8);
  // The list is now 10, 9, 8, 7. If the answer removed the row at the index that was tapped, it
  // would take prize 9, so the row must be found by its ID.
  game.deliver(NEW_PRIZE_NTF, Prize(10, 1));  // arrives before the response, and is added at the top
  // The answer carries the same ID as the request, so the sent message is delivered back. The
  // second copy finds no prize 8 and must leave the others alone.
  for (int times = 0; times < 2; ++times) game.deliver(GET_PRIZE_ACK, claim);
  std::string left;
  for (const Node& row : list.getItems()) left += std::to_string(row.getInt64UserData()) + " ";
  EXPECT_EQ(left, "10 9 7 ");
  for (int64_t id : {7, 9, 10}) {
    protocol::SingleInt64 other;
    other.set_id(id);
    game.deliver(GET_PRIZE_ACK, other);
  }
  EXPECT_FALSE(IsSeen(MenuBar::kAwardCentre));
  EXPECT_TRUE(UI_GetNode(At(kCentre), "Empty").isVisible());
}

TEST(AwardCentre, ShowsContentsAndRemainingDays) {
  constexpr int64_t kSecond = 1000, kDay = 24 * 3600 * kSecond;
  City game;
  LoadText("en");
  struct Case {
    int items, resources, cells;
    int64_t age;
    const char* left;
  };
  // A prize lasts 30 days, and the text counts the full days that remain. At an age of one second,
  // 29 full days are left; at exactly 29 days, one is; a second later there is less than a full
  // day, and the wording changes to "Only 1 day left".
  for (const auto& [items, resources, cells, age, left] : {Case{13, 0, 12, 0, "30 days left"},
                                                           {0, 3, 3, kSecond, "29 days left"},
                                                           {2, 5, 4, 29 * kDay, "1 days left"},
                                                           {5, 0, 5, 29 * kDay + kSecond, "Only 1 day left"}}) {
    protocol::PrizeList prizes;
    *prizes.add_list() = Prize(1, items, resources);
    // Moves the creation back by the age of the case, in milliseconds.
    prizes.mutable_list(0)->set_createtime(GetCurrServerTime() - age);
    game.deliver(GET_PRIZE_LIST_ACK, prizes);
    Prize_Open();
    const Node row = UI_GetListView(At(kCentre), "List").getItem(0);
    EXPECT_EQ(CellsOf(row), cells) << left;
    EXPECT_EQ(UI_GetText(row, "Left").getString(), left);
  }
}

// The camera zooms to the cave and back, the reward is shown once, and the next countdown starts.
TEST(OnlineChest, IsClaimedOnceAndTheNextCountdownStarts) {
  City game({{MainCity_Type_Hole}});
  // Sends the start and the end of the countdown in server time, in milliseconds, as the server
  // does for each chest.
  const auto deliverNextChest = [&](int64_t due) {
    protocol::SyncMisc misc;
    misc.set_nextonlinecheststart(GetCurrServerTime());
    misc.set_nextonlinechesttime(due);
    game.deliver(SYNC_MISC, misc);
  };
  deliverNextChest(GetCurrServerTime() + 1000);
  OnLinePacket_Init();
  OnLinePacket_SendMsg();
  EXPECT_FALSE(game.wasSent(GET_CHEST_REWARD_REQ)) << "too early";
  // The chest is due after 1000 milliseconds, so 1.1 seconds take the clock just past it.
  game.run(1.1);
  EXPECT_TRUE(OnLinePacket_NeedShow());
  OnLinePacket_SendMsg();
  EXPECT_TRUE(game.wasSent(GET_CHEST_REWARD_REQ));
  // The countdown of the next chest arrives before the reward of this one. It must not stop the
  // reward from being shown.
  deliverNextChest(GetCurrServerTime() + 60'000);
  protocol::GetChestRewardAckInfo reward;
  reward.add_items()->set_id(201);
  reward.mutable_items(0)->set_amount(2);
  const auto zoom = [] { return GetGameLogicManager().GetCurGameMapLevel().GetZoom(); };
  const double before = zoom();
  game.deliver(GET_CHEST_REWARD_ACK, reward);
  game.run(0.5);
  EXPECT_NE(zoom(), before);
  // The same reward comes again while the camera is moving. It must not start a second zoom, or
  // the camera might not return to where it was.
  game.deliver(GET_CHEST_REWARD_ACK, reward);
  EXPECT_TRUE(game.until([] { return UI_HasPageLayer(kReward); }, 2));
  game.run(3);
  EXPECT_EQ(zoom(), before);
  EXPECT_FALSE(UI_HasPageLayer("UI/Waiting_connect"));
  EXPECT_FALSE(OnLinePacket_NeedShow());
  // The countdown of the next chest replaces the finished one instead of being added to it.
  EXPECT_EQ(GetProgManager().GetProgDataCount(enProgType_OnLine), 1);
}
