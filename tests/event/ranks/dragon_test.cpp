/*
 * Checks the ranking pages of the dragon events, from the places at the top to the page with the
 * rewards. OpenRanks brings an event to the point where its ranking is on screen; a test then
 * reads the texts or taps on to the rewards. The last test passes in a list of alliances directly
 * instead.
 */
#include "event/ranks/Dragon.h"

#include "Enum/AccountKey.h"
#include "Enum/Cmd.h"
#include "Enum/EventType.h"
#include "UISystem/UI.h"
#include "event/Ranks.h"
#include "event/ranks/PairedRanks.h"
#include "protobuf/account2.pb.h"
#include "protobuf/event.pb.h"
#include "support/City.h"

namespace {
// Opens the ranking of an event. The event's detail has the same rewards.
void OpenRanks(Game& game, protocol::ProEventRankListInfo ranks, int type) {
  // The order follows the game: the event is listed, its detail arrives, the ranking is opened,
  // and only then does the server answer with the ranks. The ranks are passed by value because the
  // event type is filled in here.
  protocol::EventListInfo list;
  list.add_events()->set_type(type);
  game.deliver(EVENT_LIST_NTF, list);
  protocol::ProEventDetailInfo detail;
  detail.mutable_info()->set_type(type);
  *detail.mutable_info()->mutable_rankrewards() = ranks.rankrewards();
  game.deliver(GET_EVENT_DETAIL_ACK, detail);
  ranks.set_eventtype(type);
  Event_RankOpen(type, 0);
  game.deliver(EVENT_RANKLIST_ACK, ranks);
}
}  // namespace

TEST(DragonRanks, ScoresAreShortenedAndTheRewardsPageNamesAnUnrankedPlayer) {
  City game;
  GetAccountData().SetHomeServerID(12);
  GetAccountData().SetStringParam(Account::Name, "Kira");
  protocol::ProEventRankListInfo ranks;
  // Four players are needed to reach both layouts: the first three have places of their own, and
  // the fourth is the first row of the list. No entry is the player's, so the rewards page names
  // them by kingdom and name.
  for (int i = 0; i < 4; ++i) ranks.add_infos()->set_power(12'345'678);
  OpenRanks(game, ranks, SOLO_EVENT_DRAGON);
  const Page page = UI_GetPageLayerByName("UI/Event_Treasure_Rank");
  EXPECT_EQ(UI_GetText(UI_GetNode(page, "Place3"), "Score").getString(), "12.3M");
  EXPECT_EQ(UI_GetText(UI_GetListView(page, "List").getItem(0), "Score").getString(), "12.3M");
  ASSERT_TRUE(game.tap("UI/Event_Treasure_Rank", "Rewards"));
  EXPECT_EQ(UI_GetText(UI_GetPageLayerByName("UI/Event_Treasure_AwardInfo"), "OutsideName").getString(), "#12 Kira");
}

TEST(DragonRanks, RewardsForSpeedShowTheNumberBesideTheMedal) {
  City game;
  protocol::ProEventRankListInfo ranks;
  // A reward for the ranks from 2 to 2 covers a single place. It gets the medal of rank 2, and its
  // caption has one number rather than a range.
  ranks.add_rankrewards()->set_ranku(2);
  ranks.mutable_rankrewards(0)->set_rankd(2);
  OpenRanks(game, ranks, SOLO_EVENT_DRAGON_PERSONAL_REACH_RANK);
  ASSERT_TRUE(game.tap("UI/Event_Dragon_Award", "Rewards"));
  const Node row = UI_GetListView(UI_GetPageLayerByName("UI/Event_Peakwar_Rank"), "First").getItem(0);
  EXPECT_EQ(UI_GetImageView(row, "Medal").getTexture(), "ui_sign_rank2.png");
  EXPECT_EQ(UI_GetText(row, "Caption").getString(), "2 " + GetGameTextChar("LC_EVENT_rank"));
}

// An external page can receive the list of alliances from the server and pass it to Event_DragonTreasureRankOpen.
TEST(DragonRanks, AllianceListRefreshesThePageButDoesNotOpenIt) {
  City game;
  protocol::OneRankList alliances;
  alliances.add_list()->set_name("Leonidas");
  constexpr char kPage[] = "UI/Event_Treasure_Rank";
  Event_DragonTreasureRankOpen({}, 2, alliances);
  EXPECT_FALSE(UI_HasPageLayer(kPage)) << "the page is closed";
  // Created directly, without a request for the ranking, so the name can only come from the call
  // that follows.
  UI_CreatePageLayerByFileName(kPage);
  Event_DragonTreasureRankOpen({}, 2, alliances);
  const Node first = UI_GetNode(UI_GetPageLayerByName(kPage), "Place1");
  EXPECT_NE(UI_GetText(first, "Name").getString().find("Leonidas"), std::string::npos);
}
