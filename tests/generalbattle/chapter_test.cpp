/*
 * Checks the chapter page and the progress behind it without a server: the tests deliver the
 * answers themselves and then read the page, the progress functions and the requests that were
 * sent. Campaign prepares the list of chapters, which a test may change before open() delivers it.
 * A stage ID is the chapter times 100 plus the place, and elite stages count from 51, so 104 is
 * the fourth normal stage of chapter 1 and 152 its second elite stage.
 */
#include "Enum/Cmd.h"
#include "UISystem/UI.h"
#include "core/AccountData.h"
#include "generalbattle/ChapterPage.h"
#include "host/Clock.h"
#include "host/Screen.h"
#include "protobuf/chapter2.pb.h"
#include "protobuf/chapter3.pb.h"
#include "support/City.h"

namespace {
// The player has won the first `won` stages of the last chapter and all stages before, with two stars each.
struct Campaign : City {
  // Delivered as it stands at each call of deliverChapters(), so a change made after open() has no
  // effect until the next delivery.
  protocol::ChapterList list;

  // Campaign(3, 1) wins 101 to 103 and leaves 104 as the next stage. Campaign(6, 2) wins 101 to
  // 106 and 201 to 206 and leaves 207.
  Campaign(int won = 3, int chapters = 1) {
    for (int chapter = 1; chapter <= chapters; ++chapter) {
      protocol::OneChapter& entry = *list.add_list();
      entry.set_chapterid(chapter);
      // A finished chapter has 6 stages if it is the first and 12 otherwise; the last chapter gets
      // `won`.
      const int stages = chapter < chapters ? chapter == 1 ? 6 : 12 : won;
      for (int stage = 1; stage <= stages; ++stage) {
        entry.add_list()->set_dungeonid(100 * chapter + stage);
        entry.mutable_list(stage - 1)->set_score(2);
      }
    }
    // Simply the number after the last victory, even past the end of a chapter: Campaign(6) gives
    // 107. A test that needs another next stage sets it before open().
    list.set_nextdungeonid(100 * chapters + won + 1);
    list.set_nextelitedungeonid(151);
  }
  void deliverChapters() { deliver(RPG_GET_CHAPTER_ACK, list); }
  // The order matters: the page appears only when chapters arrive while an opening is pending.
  void open() {
    generalbattle_tryOpenChapterPage();
    deliverChapters();
    ASSERT_TRUE(page());
  }
  static Page page() { return UI_GetPageLayerByName(kChapterPage); }
  static Node stage(const char* map, int place) {
    return UI_GetNode(UI_GetNode(page(), map), "Stage" + std::to_string(place));
  }
  // Searches the button inside its panel, because names such as "Open" and "Choose" occur in
  // several panels.
  bool tapIn(const char* panel, const char* button) {
    return zgame::Screen_Tap(UI_GetButton(UI_GetNode(page(), panel), button));
  }
  bool tapDialog(const char* button) {
    run(1);
    return tap("UI/ui_messageBox", button);
  }
  static std::string text(const char* control) { return UI_GetText(page(), control).getString(); }
};

// The victory has three stars, one more than the stages in Campaign. The default for the next
// elite stage equals the one in Campaign, so elite progress stays as it was.
protocol::PVEResult Victory(int stage, int next, int nextElite = 151) {
  protocol::PVEResult won;
  won.mutable_dungeoninfo()->set_dungeonid(stage);
  won.mutable_dungeoninfo()->set_score(3);
  won.set_nextnormaldungeoid(next);
  won.set_nextelitedungeonid(nextElite);
  return won;
}
void DeliverTreasureHunts(Game& game, std::initializer_list<int> stages) {
  protocol::EventDungeonList events;
  for (const int stage : stages) {
    protocol::EventDungeonInfo& event = *events.add_dungeonlist();
    event.set_dungeonid(stage);
    // One minute ahead of the server's time, so the hunt is still running during the test.
    event.set_dropendtime(zgame::ServerTime() + 60'000);
    event.add_circledroplist()->set_id(5001);
  }
  game.deliver(EVENT_DUNGEON_LIST, events);
}
}  // namespace

TEST(Chapter, RequestsChaptersOnceThenShowsTheStage) {
  Campaign game;
  generalbattle_tryOpenToDungeon(102, true);
  EXPECT_EQ(game.count(RPG_GET_CHAPTER_REQ), 1);
  EXPECT_FALSE(game.page());
  game.deliverChapters();
  EXPECT_EQ(game.text("Title"), GetGameTextChar("LC_MAP_Chapter_1"));
  EXPECT_TRUE(game.stage("Map6", 2).getChildByTag(9)) << "the stage is highlighted";

  generalbattle_closeDungeonPage();
  game.deliverChapters();
  EXPECT_FALSE(game.page()) << "no response is pending";
  // The chapters from the first answer are kept, so the page opens at once and the number of
  // requests stays at one.
  generalbattle_tryOpenChapterPage();
  EXPECT_TRUE(game.page());
  EXPECT_EQ(game.count(RPG_GET_CHAPTER_REQ), 1);
}

TEST(Chapter, VictoryOpensAndHighlightsTheNextStage) {
  Campaign game;
  game.open();
  EXPECT_TRUE(generalbattle_checkDungeonOpened(104));
  EXPECT_TRUE(generalbattle_checkDungeonOpened(151)) << "stage 103 is won";
  // Three stages with two stars each. The victory below adds three stars for stage 104, which
  // makes nine.
  EXPECT_EQ(generalbattle_getChapterStarCount(1, false), 6);
  // Delivered while the page is open, to see that stage 105 loses its lock without reopening.
  GeneralBattleChapterDungeon_SyncDungeonInfoByFightResult(Victory(104, 105));
  EXPECT_TRUE(generalbattle_checkDungeonPassed(104));
  EXPECT_EQ(generalbattle_getChapterStarCount(1, false), 9);
  EXPECT_TRUE(game.stage("Map6", 5).isShown());
  EXPECT_FALSE(UI_GetNode(game.stage("Map6", 5), "Lock").isVisible()) << "the open page is refreshed";
  generalbattle_closeDungeonPage();
  generalbattle_openToSetFocusToDungeonId();
  EXPECT_TRUE(game.stage("Map6", 5).getChildByTag(9));

  // Another victory in an old stage closes nothing.
  GeneralBattleChapterDungeon_SyncDungeonInfoByFightResult(Victory(101, 102));
  // The report names 102 as the next stage, and this lower ID must not replace 105.
  EXPECT_EQ(GeneralBattleChapterDungeon_GetNextDungeonID(), 105);
}

TEST(Chapter, LogoutClearsTheProgress) {
  Campaign game;
  game.open();
  EXPECT_TRUE(generalbattle_checkDungeonPassed(101));
  ResetChapterDungeonFields();
  EXPECT_FALSE(generalbattle_checkDungeonPassed(101));
  // -1 means that no next stage is known. The progress outlives the page, so without the reset it
  // would still be there for the next login.
  EXPECT_EQ(GeneralBattleChapterDungeon_GetNextDungeonID(), -1);
}

TEST(Chapter, ClosedStageShowsADialogOrTheNextStage) {
  Campaign game;
  game.open();
  // Stage 310 is in chapter 3, while the next open stage is 104. Without the third argument the
  // dialog has just a button to dismiss it; with it, the right button leads to 104.
  generalbattle_tryOpenToDungeon(310);
  EXPECT_TRUE(game.tapDialog("Middle"));
  generalbattle_tryOpenToDungeon(310, true, true);
  ASSERT_TRUE(game.tapDialog("Right")) << "offers the next stage";
  EXPECT_TRUE(game.stage("Map6", 4).getChildByTag(9));
  // The next elite stage is 151, so 152 is still closed.
  generalbattle_tryOpenToDungeon(152, true);
  EXPECT_TRUE(game.tapDialog("Middle")) << "a dialog says that elite stages are closed";
}

TEST(Chapter, EliteTabOpensWhileTheNextChapterIsClosed) {
  Campaign game(6, 2);
  // 152 is the last elite stage of chapter 1, so the next one, 251, is already in chapter 2.
  // Choosing the elite tab must still work without a dialog.
  game.list.mutable_list(0)->add_elitelist()->set_dungeonid(152);
  game.list.mutable_list(0)->mutable_elitelist(0)->set_score(3);
  game.list.set_nextelitedungeonid(251);
  game.open();
  ASSERT_TRUE(game.tapIn("Tab2", "Choose"));
  EXPECT_FALSE(UI_HasPageLayer("UI/ui_messageBox"));
  EXPECT_TRUE(UI_GetNode(UI_GetNode(Campaign::page(), "Tab2"), "Mark").isVisible());
}

TEST(Chapter, ClaimedChestStaysOpenOnAReopenedPage) {
  Campaign game;
  game.open();
  ASSERT_TRUE(game.tapIn("Chest1", "Open"));
  const auto request = game.sent<protocol::ChapterAwardReq>(GET_CHAPTER_AWARD_REQ);
  EXPECT_EQ(request.chapterid(), 1);
  EXPECT_EQ(request.awardid(), 11);
  EXPECT_EQ(request.eliteflag(), 0);
  // Closed before the answer arrives, so the claim has to be stored with the progress and not just
  // drawn on the page.
  generalbattle_closeDungeonPage();
  protocol::ChapterAwardAck answer;
  answer.set_chapterid(1);
  answer.add_awardlist(11);
  game.deliver(GET_CHAPTER_AWARD_ACK, answer);
  generalbattle_tryOpenChapterPage();
  const Node chest = UI_GetNode(game.page(), "Chest1");
  EXPECT_EQ(UI_GetImageView(chest, "Picture").getTexture(), "icon_box3_open.png");
  // Six stars from three stages with two each, out of the twelve that this chest needs.
  EXPECT_EQ(UI_GetText(UI_GetNode(game.page(), "Chest2"), "Stars").getString(), "6/12");
  // A claimed chest sends no second request and shows its three items instead.
  ASSERT_TRUE(game.tapIn("Chest1", "Open"));
  EXPECT_EQ(game.count(GET_CHAPTER_AWARD_REQ), 1);
  EXPECT_EQ(UI_GetListView(UI_GetPageLayerByName("UI/Other_chest"), "Items").getItemsCount(), 3);
}

TEST(Chapter, NormalAndEliteChestsNeedStarsOfTheirOwnStages) {
  const struct {
    bool elite;
    int stars;  // in the first stage; the other normal stages have four stars together, the other elite stages none
    // The first normal chest needs six stars: 1 + 4 is too few, 2 + 4 is enough. The first elite
    // chest needs two, which only elite stages can supply, as the normal stages already have six
    // together.
    int award;  // reward ID; 0 if the chest stays closed
  } cases[] = {{false, 1, 0}, {false, 2, 11}, {true, 1, 0}, {true, 2, 14}};
  for (const auto& [elite, stars, award] : cases) {
    SCOPED_TRACE(std::to_string(award) + " for " + std::to_string(stars));
    Campaign game;
    protocol::OneChapter& chapter = *game.list.mutable_list(0);
    protocol::OneDungeon& stage = elite ? *chapter.add_elitelist() : *chapter.mutable_list(0);
    if (elite) stage.set_dungeonid(151);
    stage.set_score(stars);
    // The range includes 14, the ID of the elite chest itself, which must still be claimable.
    for (int taken = 11; elite && taken <= 16; ++taken) chapter.add_awardlist(taken);  // claimed normal chests don't count
    game.list.set_nextelitedungeonid(152);
    game.open();
    if (elite) ASSERT_TRUE(game.tapIn("Tab2", "Choose"));
    ASSERT_TRUE(game.tapIn("Chest1", "Open"));
    EXPECT_EQ(game.wasSent(GET_CHAPTER_AWARD_REQ), award > 0);
    // A closed chest sends nothing, so there is no request to read.
    if (!award) continue;
    const auto request = game.sent<protocol::ChapterAwardReq>(GET_CHAPTER_AWARD_REQ);
    EXPECT_EQ(std::pair(request.awardid(), request.eliteflag() != 0), std::pair(award, elite));
  }
}

TEST(Chapter, ChapterChangesWhileTheCurtainCoversThePage) {
  Campaign game(3, 2);
  game.open();
  EXPECT_EQ(game.text("Title"), GetGameTextChar("LC_MAP_Chapter_2"));
  ASSERT_TRUE(game.tap(kChapterPage, "Previous"));
  // The title is still the old one after 0.3 seconds and the new one after 0.9, so the change
  // happens in between, behind the curtain.
  game.run(0.3);
  EXPECT_EQ(game.text("Title"), GetGameTextChar("LC_MAP_Chapter_2"));
  game.run(0.6);
  EXPECT_EQ(game.text("Title"), GetGameTextChar("LC_MAP_Chapter_1"));
  EXPECT_FALSE(UI_GetNode(game.page(), "Previous").isVisible());
  ASSERT_TRUE(game.tap(kChapterPage, "Next"));
  game.run(1);
  EXPECT_EQ(game.text("Title"), GetGameTextChar("LC_MAP_Chapter_2"));
}

TEST(Chapter, LastOpenChapterShowsWhatTheNextOneNeeds) {
  Campaign game(6);
  game.list.set_nextdungeonid(106);
  game.open();
  // The answer names the stage just won as the next one, so no further stage has opened. The page
  // then shows a tip, and "Next" brings up a dialog instead of another chapter.
  GeneralBattleChapterDungeon_SyncDungeonInfoByFightResult(Victory(106, 106));
  EXPECT_EQ(game.text("TipText"), "LC_MAP_Chapter_Error");
  EXPECT_TRUE(UI_GetNode(game.page(), "Tip").isVisible());
  EXPECT_TRUE(game.tap(kChapterPage, "Next"));
  ASSERT_TRUE(game.tapDialog("Right"));
  EXPECT_FALSE(game.page()) << "closes the page to show the senate";
}

TEST(Chapter, ListsTheLastOpenStageOfEachTreasureHunt) {
  Campaign game(6, 2);
  game.open();
  // Both stages belong to one hunt, so the list has one entry. The later stage comes first here,
  // so taking whichever arrives last would wrongly lead to 5051.
  DeliverTreasureHunts(game, {5052, 5051});
  ASSERT_TRUE(game.tapIn("Tab3", "Choose"));
  const Page events = UI_GetPageLayerByName("UI/GeneralFight_Dungeon_1_EventList");
  ASSERT_EQ(UI_GetListView(events, "List").getItemsCount(), 1);
  ASSERT_TRUE(game.tap("UI/GeneralFight_Dungeon_1_EventList", "Go"));
  EXPECT_TRUE(UI_GetNode(UI_GetNode(game.page(), "Tab3"), "Mark").isVisible());
  EXPECT_TRUE(game.stage("Map4", 2).getChildByTag(9));
  EXPECT_TRUE(UI_GetNode(game.stage("Map4", 3), "Lock").isVisible());
}

TEST(Chapter, ResponseUpdatesTheChallengesOfItsStage) {
  Campaign game(6, 2);
  protocol::OneDungeon& elite = *game.list.mutable_list(0)->add_elitelist();
  elite.set_dungeonid(151);
  elite.set_maxchallengecnt(5);
  game.list.set_extraelitetimes(2);
  game.open();
  protocol::OneDungeon stage;
  stage.set_dungeonid(151);
  // Four of six challenges are used, which leaves two. The two extra ones from the list must not
  // be added again, or four would be left.
  stage.set_challengecnt(4);
  stage.set_maxchallengecnt(6);
  SetChallenges(stage);
  const Challenges challenges = ChallengesOf(151);
  EXPECT_EQ(challenges.left, 2);
  EXPECT_EQ(challenges.total, 6) << "the total includes added challenges";
  EXPECT_FALSE(ChallengesOf(101).limited);
}

TEST(Chapter, StageIDsGiveNumbersAndPreviousStages) {
  EXPECT_EQ(GetDungeonIndex(254, 2), 4);
  // The stage before the first elite stage of a chapter is the last one of the chapter before: 152
  // for 251 and 254 for 351. 0 means that there is none.
  const std::pair<int, int> kBefore[] = {{151, 0}, {152, 151}, {251, 152}, {253, 252}, {351, 254}};
  for (const auto& [stage, before] : kBefore) EXPECT_EQ(GetPreElliteDungeonId(stage), before);
}
