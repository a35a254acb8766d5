/*
 * Delivers milestone notifications to a simulated city and checks the page, the bubble status and
 * the requests that follow. The page opens on a notification that comes after
 * Milestone_RequestInfo, so the tests ask first and deliver second. Taps on the page then produce
 * requests, whose ids are compared with those put into the messages.
 */
#include "Milestone/Milestone.h"

#include "Enum/Cmd.h"
#include "Enum/Task.h"
#include "UISystem/UIManager.h"
#include "host/Screen.h"
#include "protobuf/common.pb.h"
#include "protobuf/quest.pb.h"
#include "support/City.h"

namespace {
constexpr char kPage[] = "UI/Milestone";

// Gives a milestone two tasks with distinct ids, so that a request shows which one it refers to:
// milestone 2 holds task 201, which is running, and task 202, whose status the caller chooses.
protocol::HistoryQuestInfo Milestone(int id, int status, int ownStatus) {
  protocol::HistoryQuestInfo milestone;
  milestone.set_taskid(id);
  milestone.set_status(status);
  milestone.mutable_taskinfo()->set_taskid(100 * id + 1);
  milestone.mutable_taskinfo()->set_status(HISTORY_USER_TASK_STATUS_RUNNING);
  milestone.mutable_extaskinfo()->set_taskid(100 * id + 2);
  milestone.mutable_extaskinfo()->set_status(ownStatus);
  return milestone;
}
Node Task(int row) { return UI_GetListView(UI_GetPageLayerByName(kPage), "Tasks").getItem(row); }
}  // namespace

TEST(Milestone, OpensAtTheMilestoneWithARewardAndClaimsIt) {
  City game;
  protocol::HistoryQuestNtf history;
  *history.add_questlist() = Milestone(1, HISTORY_SERVER_TASK_STATUS_RUNNING, HISTORY_USER_TASK_STATUS_RUNNING);
  *history.add_questlist() = Milestone(2, HISTORY_SERVER_TASK_STATUS_EXPIRE, HISTORY_USER_TASK_STATUS_FINISH);
  game.deliver(HISTORY_QUEST_NTF, history);
  EXPECT_FALSE(UI_HasPageLayer(kPage)) << "the player hasn't opened it";
  EXPECT_EQ(Milestone_GetFloatingBubbleStatus(), kMilestoneFinished);

  Milestone_RequestInfo();
  game.deliver(HISTORY_QUEST_NTF, history);
  EXPECT_TRUE(zgame::Screen_Tap(UI_GetButton(Task(1), "Claim")));
  EXPECT_EQ(game.sent<protocol::SingleInt32>(HISTORY_QUEST_AWARD_GET_REQ).id(), 202);

  // Milestone 2 becomes awarded while milestone 1 still runs, so the bubble falls back from
  // finished to running.
  game.deliver(HISTORY_QUEST_TASK_NTF, Milestone(2, HISTORY_SERVER_TASK_STATUS_EXPIRE, HISTORY_USER_TASK_STATUS_AWARD));
  EXPECT_FALSE(UI_GetNode(Task(1), "Claim").isVisible());
  EXPECT_EQ(Milestone_GetFloatingBubbleStatus(), kMilestoneRunning);
}

TEST(Milestone, RankingOpensOncePerRequest) {
  City game;
  protocol::HistoryQuestNtf history;
  *history.add_questlist() = Milestone(1, HISTORY_SERVER_TASK_STATUS_RUNNING, HISTORY_USER_TASK_STATUS_RUNNING);
  history.mutable_questlist(0)->set_rankingid(9);
  Milestone_RequestInfo();
  game.deliver(HISTORY_QUEST_NTF, history);
  ASSERT_TRUE(zgame::Screen_Tap(UI_GetNode(UI_GetNode(UI_GetPageLayerByName(kPage), "Display"), "Ranking")));
  EXPECT_EQ(game.sent<protocol::SingleInt32>(HISTORY_QUEST_RANK_REQ).id(), 9);
  // One request gets two answers. The page has to be closed after each pass, since a page left
  // open by the first answer would look like one opened by the second.
  for (const bool first : {true, false}) {
    game.deliver(HISTORY_QUEST_RANK_ACK);
    EXPECT_EQ(UI_HasPageLayer("UI/Event_rank"), first);
    UI_ClosePageLayerByName("UI/Event_rank");
  }
}

TEST(Milestone, CannotBeOpenedInAnotherKingdom) {
  City game;
  GetAccountData().SetHomeServerID(11);
  GetAccountData().SetLocationServerID(12);
  Milestone_RequestInfo();
  EXPECT_FALSE(game.wasSent(HISTORY_QUEST_OPEN_REQ));
  EXPECT_TRUE(UI_HasPageLayer("UI/UI_Tips"));
}
