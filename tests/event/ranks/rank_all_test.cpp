
/*
 * Checks the weekly ranking page, which opens when its ranks arrive. SendRanks delivers a ranking
 * with the player at a chosen rank, and sending the same one twice shows when the page may open
 * again.
 */
#include "Enum/AccountKey.h"
#include "Enum/Cmd.h"
#include "UISystem/UI.h"
#include "core/Host.h"
#include "core/Text.h"
#include "core/Waiting.h"
#include "event/ranks/RankHistory.h"
#include "host/AccountData.h"
#include "protobuf/event.pb.h"
#include "support/City.h"

namespace {
constexpr char kPage[] = "UI/Event_RankAll";

// The player gets a row only if myRank is within the rows sent; with 3 rows and rank 31000, only
// the separate own entry names them.
void SendRanks(Game& game, int others, int myRank) {
  GetAccountData().SetInt64Param(Account::ID, 1001);
  protocol::ProWeekEventRank ranks;
  for (int rank = 1; rank <= others; ++rank) {
    protocol::ProRankInfo& info = *ranks.add_infos();
    info.set_rank(rank);
    info.set_userid(rank == myRank ? GetAccountData().GetPlayerUserID() : 70000 + rank);
  }
  ranks.mutable_myinfo()->set_rank(myRank);
  ranks.mutable_myinfo()->set_userid(GetAccountData().GetPlayerUserID());
  game.deliver(EVENT_WEEK_EVENT_RANK_ACK, ranks);
}
}  // namespace

TEST(RankAll, ScrollsToThePlayersOwnRow) {
  City game;
  SendRanks(game, 60, 55);
  const ListView list = UI_GetListView(UI_GetPageLayerByName(kPage), "List");
  // Rows count from zero, so item 54 is rank 55. The row is in view if its offset from the list
  // lies between zero and the list's height.
  const auto isInView = [=, own = list.getItem(54)] {
    const double above = own.getWorldPosition().y - list.getWorldPosition().y;
    return above >= 0 && above < list.getContentSize().height;
  };
  EXPECT_FALSE(isInView());
  ASSERT_TRUE(game.tap(kPage, "Jump"));
  EXPECT_TRUE(isInView());
}

TEST(RankAll, MarksRanksBeyond30000) {
  City game;
  SendRanks(game, 3, 31000);
  const Node mine = UI_GetNode(UI_GetPageLayerByName(kPage), "Mine");
  EXPECT_EQ(UI_GetText(mine, "Rank").getString(), "31,000\n" + GetGameTextChar("LC_ALLIANCE_rank_outside"));
  EXPECT_FALSE(UI_GetNode(mine, "Jump").isVisible());
}

// The request for the ranks of past events also returns this ranking.
TEST(RankAll, UnchangedRanksDoNotReopenThePage) {
  City game;
  SendRanks(game, 3, 2);
  UI_ClosePageLayerByName(kPage);
  SendRanks(game, 3, 2);
  EXPECT_FALSE(UI_HasPageLayer(kPage));
  // The same ranks open the page again in two cases: after the last ones are forgotten, or while
  // the game is waiting for an answer.
  Event_RankMoreForget();
  SendRanks(game, 3, 2);
  EXPECT_TRUE(UI_HasPageLayer(kPage));

  UI_ClosePageLayerByName(kPage);
  WaitingConnnect_Start();  // an external page waits for the ranking
  SendRanks(game, 3, 2);
  EXPECT_TRUE(UI_HasPageLayer(kPage));
}
