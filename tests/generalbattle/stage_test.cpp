/*
 * Drives the stage page, its sweeps and the list of item sources against a simulated city and
 * checks the requests they send and what they show. Each test builds a fresh Stages, whose
 * constructor delivers the chapters, then opens a page, taps a control or calls its handler, and
 * delivers the server's answer by hand. Order counts: a sweep answer opens the reward page only
 * while a sweep request is pending, and changes to the chapter list reach the game only once they
 * are delivered again.
 */
#include "Enum/Cmd.h"
#include "Enum/Fight.h"
#include "Enum/Item.h"
#include "UISystem/UI.h"
#include "generalbattle/Chapter.h"
#include "generalbattle/ItemStages.h"
#include "generalbattle/StageDetail.h"
#include "host/Screen.h"
#include "protobuf/chapter2.pb.h"
#include "protobuf/chapter3.pb.h"
#include "support/City.h"

namespace {
constexpr char kSwept[] = "UI/GeneralFight_DungeonSwap", kSources[] = "UI/Hero_ItemSource";
constexpr int kOath = 17901, kPiece = 5001;

// The player has won all stages of the first chapter and elite stage 151 with three stars each. Stage 151 has 12 challenges.
struct Stages : City {
  protocol::ChapterList list;

  Stages() {
    protocol::OneChapter& chapter = *list.add_list();
    chapter.set_chapterid(1);
    for (int stage = 101; stage <= 106; ++stage) {
      protocol::OneDungeon& record = *chapter.add_list();
      record.set_dungeonid(stage);
      record.set_score(3);
    }
    protocol::OneDungeon& elite = *chapter.add_elitelist();
    elite.set_dungeonid(151);
    elite.set_score(3);
    elite.set_maxchallengecnt(12);
    list.set_nextdungeonid(106);
    list.set_nextelitedungeonid(152);
    RequestForChapterDungeonInfo([] {});
    deliver(RPG_GET_CHAPTER_ACK, list);
    // Enough points that only tests about points run short: even sweeping all 12 challenges costs
    // 12 * 12 = 144.
    own(RES_ACTION, 1000);
  }
  void setItem(int item, int64_t amount) { GetAccountData().UpdateProItemData(item, amount); }
  void deliverTreasureHunt(int stage, int item) {
    protocol::EventDungeonList events;
    protocol::EventDungeonInfo& event = *events.add_dungeonlist();
    event.set_dungeonid(stage);
    event.add_circledroplist()->set_id(item);
    deliver(EVENT_DUNGEON_LIST, events);
  }
  // Each sweep gives one fragment. `fought` is the number of used challenges.
  void deliverSweeps(int sweeps, int fought) {
    protocol::DungeonWipeoutAck swept;
    // The answer also carries the stage's new counters. With fought at 3, the page shows 12 - 3 =
    // 9 challenges left.
    swept.mutable_dungeoninfo()->set_dungeonid(151);
    swept.mutable_dungeoninfo()->set_challengecnt(fought);
    swept.mutable_dungeoninfo()->set_maxchallengecnt(12);
    for (int sweep = 0; sweep < sweeps; ++sweep) swept.add_wipeoutaward()->add_dropaward()->set_id(kPiece);
    deliver(RPG_DUNGEON_WIPE_ACK, swept);
  }
  static Node control(const char* name) { return UI_GetNode(UI_GetPageLayerByName(kStagePage), name); }
  static std::string text(const char* name) { return Text(control(name)).getString(); }
  static int awards() { return UI_GetListView(UI_GetPageLayerByName(kSwept), "Awards").getItemsCount(); }
};
}  // namespace

TEST(Stage, AttackNeedsEnoughActionPoints) {
  Stages game;
  game.own(RES_ACTION, 5);
  generalbattle_OpenDungeonDetailPage(101);
  // The tap itself succeeds with 5 points: the button stays usable and only the request is held
  // back.
  ASSERT_TRUE(game.tap(kStagePage, "Attack"));
  EXPECT_FALSE(game.wasSent(RPG_PVE_REQ)) << "the stage costs 6 points";
  game.own(RES_ACTION, 6);
  generalbattle_OpenDungeonDetailPage(101);
  Event_ClickDungeonDetailAttack();
  EXPECT_EQ(game.sent<protocol::ChallegeScence>(RPG_PVE_REQ).dungeonid(), 101);
  EXPECT_EQ(StageOnPage(), 0);
}

TEST(Stage, ShowsWhyItIsClosed) {
  Stages game;
  const std::pair<int, const char*> kClosed[] = {
      {201, "LC_MAP_Stage_Notopen"}, {251, "LC_MAP_chapter_EliteCondition1"}, {152, "LC_MAP_Stage_Notopen"}};
  // The delivered list has only chapter 1, up to elite stage 151, so none of these stages has a
  // record.
  for (const auto& [stage, why] : kClosed) {
    generalbattle_OpenDungeonDetailPage(stage, false);
    EXPECT_EQ(game.text("Closed"), GetGameTextChar(why)) << stage;
    EXPECT_FALSE(game.control("Attack").isShown());
  }
  generalbattle_OpenDungeonDetailPage(101);
  EXPECT_TRUE(game.control("Attack").isShown()) << "refreshes the open page";
  // Closes stage 101 first, since StageOnPage would otherwise still return it after 5051 is
  // refused.
  generalbattle_CloseDungeonDetailPage();
  generalbattle_OpenDungeonDetailPage(5051);
  EXPECT_EQ(StageOnPage(), 0) << "the treasure hunt is closed";
}

TEST(Stage, SweepsAreLimitedByTheChallengesLeft) {
  Stages game;
  generalbattle_OpenDungeonDetailPage(151);
  // With three stars, the elite stage offers sweeps instead of a battle; the normal stage 101
  // keeps its Attack button.
  EXPECT_FALSE(game.control("Attack").isShown());
  const std::pair<const char*, int> kWays[] = {
      {"Sweep", RPG_WIPEOUT_ONCE}, {"SweepAll", RPG_WIPEOUT_MAX}, {"SweepSeries", 10}};
  for (const auto& [button, kind] : kWays) {
    ASSERT_TRUE(game.tap(kStagePage, button));
    EXPECT_EQ(game.sent<protocol::DungeonWipeoutReq>(RPG_DUNGEON_WIPE_REQ).wipeouttype(), kind);
    // Reports 2 used challenges in every round, so 12 - 2 = 10 stay left, exactly what SweepSeries
    // needs in the third round.
    game.deliverSweeps(1, 2);
    EXPECT_EQ(game.awards(), 1) << "a single sweep has no heading";
    ASSERT_TRUE(game.tap(kSwept, "Done"));
  }
  // Nothing was tapped before this answer. Its rewards are dropped, but its counters still reach
  // the page.
  game.deliverSweeps(1, 3);
  EXPECT_FALSE(UI_HasPageLayer(kSwept)) << "no response is pending";
  EXPECT_EQ(game.text("Challenges").substr(0, 2), "9/");

  // Without this, wasSent would find the requests from the loop.
  game.forgetSent();
  ASSERT_TRUE(game.tap(kStagePage, "SweepSeries"));
  EXPECT_FALSE(game.wasSent(RPG_DUNGEON_WIPE_REQ)) << "a series needs 10 challenges, 9 are left";
  game.setItem(kOath, 2);
  ASSERT_TRUE(game.tap(kStagePage, "SweepSeries"));
  EXPECT_TRUE(UI_HasPageLayer("UI/ui_bag_buy")) << "offers to add challenges with items";
}

TEST(Stage, SweepsNeedThreeStarsPointsAndChallenges) {
  // Each refused row differs from an allowed one in a single value. SweepSeries needs 10 * 12 =
  // 120 points and 12 - 2 = 10 challenges. SweepAll with 143 of 144 points is refused, not cut
  // down to 11 sweeps.
  const struct {
    const char* button;
    int stars, points, fought;  // a battle costs 12 points and one of 12 challenges
    bool allowed;
  } cases[] = {{"Sweep", 3, 12, 11, true},       {"Sweep", 3, 11, 11, false},       {"Sweep", 3, 12, 12, false},
               {"Sweep", 2, 12, 11, false},      {"SweepAll", 3, 144, 0, true},     {"SweepAll", 3, 143, 0, false},
               {"SweepSeries", 3, 120, 2, true}, {"SweepSeries", 3, 119, 2, false}, {"SweepSeries", 3, 120, 3, false}};
  for (const auto& [button, stars, points, fought, allowed] : cases) {
    Stages game;
    protocol::OneDungeon& stage = *game.list.mutable_list(0)->mutable_elitelist(0);
    stage.set_score(stars);
    stage.set_challengecnt(fought);
    RequestForChapterDungeonInfo([] {});
    game.deliver(RPG_GET_CHAPTER_ACK, game.list);
    game.own(RES_ACTION, points);
    generalbattle_OpenDungeonDetailPage(151);
    game.tap(kStagePage, button);
    EXPECT_EQ(game.wasSent(RPG_DUNGEON_WIPE_REQ), allowed)
        << button << ": " << stars << " stars, " << points << " points, fought " << fought << " times";
  }
}

TEST(Stage, ItemsAddChallenges) {
  Stages game;
  generalbattle_OpenDungeonDetailPage(151);
  AddChallenges(151, kOath, 1);
  game.deliver(RPG_DUNGEON_ADD_CHALLENGE_CNT_ACK);
  // The answer to AddChallenges has no content, so the new maximum comes only with the chapter
  // list that the game requests next.
  game.list.mutable_list(0)->mutable_elitelist(0)->set_maxchallengecnt(14);
  game.deliver(RPG_GET_CHAPTER_ACK, game.list);
  EXPECT_EQ(game.count(RPG_GET_CHAPTER_REQ), 2) << "requests the new number of challenges";
  EXPECT_EQ(game.text("Challenges").substr(0, 3), "14/");
}

TEST(Stage, ShowsTheRewardsOfSeveralSweepsInTurn) {
  Stages game;
  generalbattle_OpenDungeonDetailPage(151);
  Event_ClickDungeonDetailSwap();
  game.deliverSweeps(5, 5);
  EXPECT_EQ(game.awards(), 0);
  game.run(0.9);
  EXPECT_EQ(game.awards(), 4) << "two sweeps with a heading each";
  Event_ClickDungeonDetailSwap();
  // Arrives while the first five sweeps are still being listed. The final count is 3 * 2 = 6, so
  // none of the old rows remain and the old sequence has stopped.
  game.deliverSweeps(3, 8);
  game.run(5);
  EXPECT_EQ(game.awards(), 6) << "the new response replaces the old rewards";
}

TEST(ItemStages, ListsTheOpenStagesThatDropAnItem) {
  Stages game;
  game.deliverTreasureHunt(5051, kPiece);
  OpenItemSourcePageToDungeonList(kPiece, 20);
  const ListView list = UI_GetListView(UI_GetPageLayerByName(kSources), "List");
  ASSERT_EQ(list.getItemsCount(), 3);
  EXPECT_EQ(UI_GetNode(list.getItem(2), "Go").getIntUserData(), 5051);
  ASSERT_TRUE(zgame::Screen_Tap(UI_GetButton(list.getItem(0), "Go")));
  EXPECT_EQ(StageOnPage(), 101);

  // 19 must come first: it keeps both pages open for the second round, in which 20 reaches the
  // wanted amount and closes them.
  for (const int owned : {19, 20}) {
    game.setItem(kPiece, owned);
    Event_ClickDungeonDetailSwap();
    game.deliverSweeps(1, 1);
    ASSERT_TRUE(game.tap(kSwept, "Done"));
    EXPECT_EQ(UI_HasPageLayer(kSources), owned < 20);
    EXPECT_EQ(StageOnPage() != 0, owned < 20) << "closes both pages when the player has enough items";
  }

  // The new event list replaces the old one. Its stage drops item 1 instead of the fragment, so
  // the 3 sources shrink to 2.
  game.deliverTreasureHunt(5052, 1);
  OpenItemSourcePageToDungeonList(kPiece, 20);
  EXPECT_TRUE(UI_GetNode(UI_GetPageLayerByName(kSources), "List").isVisible()) << "normal stages drop the item, too";
  EXPECT_EQ(UI_GetListView(UI_GetPageLayerByName(kSources), "List").getItemsCount(), 2);
}
