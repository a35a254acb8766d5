/*
 * Checks the chapters of the story with their battles and rewards, the tasks of the city, and
 * guides that end early. All tests play online against a practice server inside the process, whose
 * world and response times they can change. A chapter goes from the challenge through the battle
 * to the claim and the choice of a direction, and each step needs the answer to the one before.
 * Tests that concern repeated or late messages set their arrival times first or deliver them
 * directly.
 */
#include "outside/Task.h"
#include "gamestate/CityTasks.h"

#include "Cinematic/Guide.h"
#include "Cinematic/GuideTurn.h"
#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/GameState.h"
#include "Enum/Task.h"
#include "UISystem/UI.h"
#include "core/AccountData.h"
#include "core/City.h"
#include "core/GameData.h"
#include "core/Packet.h"
#include "core/Session.h"
#include "host/AccountData.h"
#include "host/ZGUtils.h"
#include "outside/SendPage.h"
#include "protobuf/building.pb.h"
#include "protobuf/chapter3.pb.h"
#include "protobuf/quest.pb.h"
#include "protobuf/temple3.pb.h"
#include "support/City.h"
#include "support/Online.h"

namespace {
constexpr char kPage[] = "UI/Task_NewDetail", kTroops[] = "UI/Soldier_SendNew", kWon[] = "UI/FaithTitle_ChallengeResult",
               kLost[] = "UI/Task_Boss";
// These are the types by which the send page lists its soldiers, counted from 1.
enum { kMilitia = 1, kScouts, kSlingers };

// Follows a path of nested controls, each searched inside the one before. This keeps names apart
// that occur in several places, such as "Name" or "Ok".
Node On(const char* page, std::initializer_list<zgame::Control> way) {
  Node node = UI_GetPageLayerByName(page);
  for (const zgame::Control& control : way) node = UI_Find(node, control);
  return node;
}

// Starts with the page of the current chapter open. The constructor uses EXPECT because the fatal
// ASSERT macros contain a return that a constructor doesn't allow.
struct Story : Online {
  Story() {
    EXPECT_TRUE(enterCity());
    Task_Detail_OpenSwitchDetailPage();
    EXPECT_TRUE(shows(kPage));
  }
  bool shows(const char* page) {
    return until([=] { return UI_GetPageLayerByName(page).isShown(); }, 30);
  }
  std::string enemy() const { return Text(On(kPage, {"Boss", "Name"})).getString(); }

  // Fights with all soldiers of this type, skips the replay and returns to the chapter. Returns whether the player has won.
  bool fight(int soldier, bool heroes) {
    // False also stands for a fight that couldn't begin, so a test of a defeat should check the
    // state of the chapter as well.
    if (!tap(kPage, "Challenge")) return false;
    if (heroes) tap(kTroops, "QuickHeroes");
    const std::vector<int> rows = Soldier_SendNew_GetSendListData();
    // The page sorts its rows by itself, so the row is looked up by type. The type has to be in
    // the list; otherwise the index would be one past the last row.
    const int row = static_cast<int>(std::ranges::find(rows, soldier) - rows.begin());
    zgame::Screen_Tap(UI_Find(ListView(On(kTroops, {"StoryTroops"})).getItem(row), "Most"));
    if (!tap(kTroops, "Send") || !shows("UI/SLG_Battle_Interface")) return false;
    tap("UI/SLG_Battle_Interface", "Skip");
    until([] { return UI_HasPageLayer(kWon) || UI_HasPageLayer(kLost); }, 10);
    // Remembered before the tap on "Ok", which leaves the result page.
    const bool won = UI_HasPageLayer(kWon);
    EXPECT_TRUE(zgame::Screen_Tap(won ? On(kWon, {"Won", "Ok"}) : On(kLost, {"Ok"})));
    EXPECT_TRUE(until([] { return state() == enGameState_MainCity && UI_GetPageLayerByName(kPage).isShown(); }, 30));
    run(2);
    return won;
  }
};
}  // namespace

// After a defeat, the player can try again. A victory is rewarded once, and the next chapter brings the chosen reward.
TEST(Chapter, IsWonWithTheRightSoldiers) {
  Story game;
  EXPECT_EQ(game.enemy(), "Minotaur Lv.7");
  // Scouts without heroes are too weak. The enemy must stay and no reward may be offered.
  EXPECT_FALSE(game.fight(kScouts, false));
  EXPECT_EQ(game.enemy(), "Minotaur Lv.7");
  EXPECT_FALSE(On(kPage, {"Claim"}).isShown());
  EXPECT_TRUE(game.fight(kSlingers, true)) << "150 slingers and two heroes lost";
  EXPECT_FALSE(On(kPage, {"Challenge"}).isShown());

  const int64_t hourglasses = Util_GetItemCount(301);
  EXPECT_TRUE(game.tap(kPage, "Claim"));
  // Sends a second claim past the button, as the page itself may no longer offer it.
  Packet_Cmd(CHAPTER_REWARD_REQ);
  game.run(1);
  EXPECT_EQ(Util_GetItemCount(301), hourglasses + 7) << "the reward was paid twice";
  UI_ClosePageLayerByName("UI/ui_messageBox");

  ASSERT_TRUE(On(kPage, {"Directions"}).isShown());
  EXPECT_TRUE(game.tap(kPage, "Choose"));
  EXPECT_TRUE(zgame::Screen_Tap(On(kPage, {"Direction2", "Picture"})));
  game.run(1);
  EXPECT_FALSE(On(kPage, {"Directions"}).isShown());
  EXPECT_EQ(game.enemy(), "Hydra Lv.10");
  EXPECT_TRUE(game.fight(kMilitia, true));
  EXPECT_TRUE(game.tap(kPage, "Claim"));
  game.run(1);
  // Together 27 more than at the start: 7 for the first chapter and 20 for the second.
  EXPECT_EQ(Util_GetItemCount(301), hourglasses + 7 + 10 + 10) << "the enemy brings 10, the chosen direction 10 more";
}

// A duplicate response must not start the fight again. During a request, the player can't repeat it.
TEST(Chapter, IgnoresLateAndDuplicateResponses) {
  Story game;
  // The answer arrives twice, after 1 and after 30 seconds. The second one comes when the fight is
  // long over, and the wait of 40 seconds below includes it.
  game.server.arrivals[CHAPTER_BOSS_CHALLENGE_NEW_ACK] = {1, 30};
  ASSERT_TRUE(game.fight(kSlingers, true));
  EXPECT_FALSE(game.until([] { return Online::state() != enGameState_MainCity; }, 40));

  game.server.arrivals[CHAPTER_MISSION_NTF] = {2, 6};
  const int64_t hourglasses = Util_GetItemCount(301);
  EXPECT_TRUE(game.tap(kPage, "Claim"));
  game.run(1);
  // One second has passed and the first answer takes two, so the claim is still pending and the
  // button must refuse.
  EXPECT_FALSE(game.tap(kPage, "Claim"));
  // Long enough for both answers, at 2 and at 6 seconds; the second must not pay again.
  game.run(10);
  EXPECT_EQ(Util_GetItemCount(301), hourglasses + 7);
  EXPECT_TRUE(game.tap(kPage, "Choose"));
  EXPECT_TRUE(zgame::Screen_Tap(On(kPage, {"Direction1", "Picture"})));
  game.run(1);
  // The first choice is still waiting for its answer, so another one must not replace it.
  EXPECT_FALSE(zgame::Screen_Tap(On(kPage, {"Direction2", "Picture"})));
  game.run(10);
  EXPECT_EQ(Task_Detail_GetChapterDetail()->info().direction(), 1);
}

// The server can send the state of the chapter at any time, also twice.
TEST(Chapter, RefreshKeepsTheRowsOfThePage) {
  Story game;
  // A copy, because the chapter's own data changes with each message below.
  const protocol::ChapterMissionList told = *Task_Detail_GetChapterDetail();
  const Node row = ListView(On(kPage, {"Tasks"})).getItem(0);
  EXPECT_TRUE(UI_Find(row, "Done").isShown());
  protocol::ChapterMissionList other = told;
  // The first task goes from done back to running, so its row has to offer the way there instead
  // of the mark. The last task disappears.
  other.mutable_list(0)->set_status(TASK_STATUS_RUNNING);
  other.mutable_list()->RemoveLast();
  for (int time = 0; time < 2; ++time) {
    game.deliver(CHAPTER_MISSION_NTF, other);
    EXPECT_TRUE(UI_Find(row, "Lead").isShown()) << "replaced the row, but a guide may point at it";
    EXPECT_EQ(ListView(On(kPage, {"Tasks"})).getItemsCount(), told.list_size() - 1);
  }
  // No enemy is left and the reward is paid, which is the end of the story.
  other.set_canchallengeboss(false);
  other.mutable_info()->set_ischapterrewarded(true);
  game.deliver(CHAPTER_MISSION_NTF, other);
  EXPECT_EQ(Text(On(kPage, {"Beaten"})).getString(), "You have beaten them all.");
  EXPECT_FALSE(On(kPage, {"Claim"}).isShown());
  UI_ClosePageLayerByName(kPage);
  // The page was closed by hand, and late news about the enemy must not bring it back.
  game.deliver(CHAPTER_BOSS_INFO_ACK, protocol::ChapterMonsterInfo());
  EXPECT_FALSE(UI_HasPageLayer(kPage)) << "the page opened without a request";
}

// A task of the city is rewarded when its building has reached the level.
TEST(CityTasks, RewardIsClaimedOnce) {
  Online game;
  ASSERT_TRUE(game.enterCity());
  EXPECT_EQ(CityTask_GetFinished(), 0) << "tasks for the first buildings can be claimed";
  const int task = Task_List_GetCurrRecommendTaskID();
  const int building = GetGameData(DataFileQuest, task).GetInt("INT_Param1");
  practice::Role& role = game.server.world.roles.begin()->second;
  // Changes the building on the server only. The game can't know of it until it loads its state
  // again.
  for (protocol::BuildingInfo& entry : *role.buildings.mutable_buildings())
    if (entry.type() == building) entry.set_level(entry.level() + 1);
  // Forces a new connection, which brings the changed building to the game.
  game.server.CutConnections();
  ASSERT_TRUE(game.until([] { return UI_HasPageLayer("UI/ui_messageBoxHyperlink"); }, 10));
  game.tap("UI/ui_messageBoxHyperlink", "Right");
  game.run(5);
  EXPECT_EQ(CityTask_GetFinished(), task) << "the task that was completed offline can't be claimed";
  const int64_t sacks = Util_GetItemCount(201);
  CityTask_Claim(task);
  // Claims again before the first answer can arrive; still only one sack may be added.
  CityTask_Claim(task);
  game.run(1);
  EXPECT_EQ(Util_GetItemCount(201), sacks + 1);
  EXPECT_EQ(CityTask_GetFinished(), 0);
}

// If the player can't do what a guide explains, or is already doing it, the guide ends and the recommended task opens.
TEST(TaskGuides, EndEarlyWhenTheirTaskIsDone) {
  constexpr int kHeal = 9, kResearch = 17;
  for (const int guide : {kHeal, kResearch}) {
    Online game;
    // Set before the player enters.
    game.server.world.guides = {guide};
    ASSERT_TRUE(game.enterCity());
    // Without wounded soldiers there is nothing to heal, and the research below leaves its queue
    // busy for ten minutes. So neither guide has anything left to explain.
    GetAccountData().GetRepairInfo().Clear();
    protocol::UpgradeResearchNtfInfo running;
    running.add_progs()->set_type(1);
    running.mutable_progs(0)->set_progend(zgame::ServerTime() + 600'000);
    game.deliver(UPGRADE_RESEARCH_NTF, running);
    ASSERT_TRUE(Cinematic_Guide_Start(guide));
    game.run(3);
    EXPECT_FALSE(Gamelogic_IsGuideRunning()) << guide;
    EXPECT_TRUE(zgame::CZGUtils::GetCurrentControlPanel().isVisible()) << "the task didn't open a building menu";
    // A guide that ends early counts as finished.
    EXPECT_TRUE(AccountData_IsGuideFinished(guide));
  }
}
