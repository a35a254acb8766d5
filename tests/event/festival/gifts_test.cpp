/*
 * Checks the pages on which players send gifts or flowers to others. Builders make the server's
 * player lists, and NamesOf turns the rows on screen into one string, so a single comparison
 * covers names, order and who can receive a gift. Several tests deliver a list that belongs
 * elsewhere, or that nobody asked for, and expect the page to stay as it was.
 */
#include "Enum/EventType.h"
#include "Festival.h"
#include "event/festival/Flower.h"
#include "protobuf/common.pb.h"
#include "protobuf/draw3.pb.h"
#include "protobuf/event3.pb.h"
#include "protobuf/item.pb.h"

namespace {
constexpr char kGifts[] = "UI/Event_SendEventGift", kGurban[] = "UI/Event_GurbanFestival", kFlowers[] = "UI/Flower_event",
               kResults[] = "UI/Flower_rank", kGivers[] = "UI/Event_rank";

// A type of 0 leaves the event type unset, which is how the list for SOLO_EVENT_SEND arrives.
protocol::SimpleUserList Players(int type, std::initializer_list<int64_t> ids) {
  protocol::SimpleUserList players;
  if (type) players.set_eventtype(type);
  for (const int64_t id : ids) {
    protocol::SimpleUserInfo& player = *players.add_list();
    player.set_userid(id);
    player.set_name("P" + std::to_string(id));
    player.set_homeserverid(7);
  }
  return players;
}
// Type 1 carries the players and type 3 the givers of one player. Power is ten times the id, so
// player 77 has 770.
protocol::FlowerInfo Flowers(int type, std::initializer_list<int64_t> ranked, std::initializer_list<int64_t> proposed = {}) {
  protocol::FlowerInfo flowers;
  flowers.set_type(type);
  const auto add = [](protocol::ProRankInfo& player, int64_t id) {
    player.set_userid(id);
    player.set_name("P" + std::to_string(id));
    player.set_power(id * 10);
  };
  for (const int64_t id : ranked) add(*flowers.add_ranklist(), id);
  for (const int64_t id : proposed) add(*flowers.add_recomendlist(), id);
  return flowers;
}
// Adds a plus sign to a name whose Send button is visible, so "P5+ P77 " means that P5 can be sent
// something and P77 can't. Rows without a Name text are skipped.
std::string NamesOf(const Node& panel) {
  std::string names;
  for (const Node& row : UI_GetListView(panel, "List").getItems())
    if (const Text name = UI_Find<Text>(row, "Name"))
      names += name.getString() + (UI_GetNode(row, "Send").isVisible() ? "+ " : " ");
  return names;
}
}  // namespace

TEST(GiftEvent, UsesPlayerListsWithoutEventTypeAndRefreshesAfterAGift) {
  // Both events run, so a list for the other one is a plausible message that the page has to tell
  // apart from its own.
  Festival game{SOLO_EVENT_SEND, SOLO_EVENT_GUERBANG_2020};
  Event_GotoByType(SOLO_EVENT_SEND);
  EXPECT_EQ(game.sent<protocol::SendListReq>(SEND_LIST_REQ).eventtype(), 0);
  game.deliver(SEND_LIST_ACK, Players(SOLO_EVENT_GUERBANG_2020, {5}));
  game.sendDetail(SOLO_EVENT_SEND, 650);
  ASSERT_TRUE(UI_HasPageLayer(kGifts));
  EXPECT_EQ(NamesOf(On(kGifts)), "") << "the list was for the other event";
  game.deliver(SEND_LIST_ACK, Players(0, {8, Festival::kMe}));
  // The player's own row has no Send button.
  EXPECT_EQ(NamesOf(On(kGifts)), "#7 P8+ #7 P77 ");
  // The fourth reward, at 1000 points, is the first one in the second group of chests.
  EXPECT_EQ(UI_GetText(On(kGifts, "Chests2"), "Score1").getString(), "1,000") << "the chests beyond the first three";

  // Clears the first list request, so the count of 1 below can come only from the gift.
  game.forgetSent();
  protocol::DonateItemInfo gift;
  gift.mutable_senditem()->set_id(201);
  game.deliver(DONATE_ITEM_ACK, gift);
  EXPECT_EQ(game.count(SEND_LIST_REQ), 1);
  game.sendDetail(SOLO_EVENT_SEND, 700);
  EXPECT_TRUE(UI_GetText(On(kGifts), "Points").getString().ends_with("700"));
}

TEST(EventItems, ItemListOfAnUnknownEventEndsTheWait) {
  Festival game{SOLO_EVENT_REBEL_TO_RES};
  Event_GotoByType(SOLO_EVENT_REBEL_TO_RES);
  ASSERT_TRUE(UI_HasPageLayer("UI/Waiting_connect"));
  // The message names no event, yet the waiting page must still close, or the player would be
  // stuck behind it.
  game.deliver(REBEL_TO_RES_ACK, protocol::RepeatedItemInfo());
  EXPECT_FALSE(UI_HasPageLayer("UI/Waiting_connect"));
}

TEST(Gurban, TabsShowWaysToScorePlayersAndRewards) {
  Festival game{SOLO_EVENT_GUERBANG_2020};
  Event_GotoByType(SOLO_EVENT_GUERBANG_2020);
  game.deliver(SEND_LIST_ACK, Players(SOLO_EVENT_GUERBANG_2020, {8}));
  protocol::EventDonateInfo donation;
  donation.set_eventtype(SOLO_EVENT_GUERBANG_2020);
  donation.set_minepoint(100);
  donation.add_list()->set_level(4);
  // The player's 100 points exactly meet this limit, which makes the reward claimable and lights
  // the Glow of the second tab.
  donation.mutable_list(0)->set_userlimit(100);
  donation.mutable_list(0)->add_items()->set_id(201);
  for (const int id : {3, 1}) {
    donation.add_params()->set_id(id);
    donation.mutable_params()->rbegin()->set_point(id * 1000);
  }
  game.deliver(DONATE_EVENT_INFO_ACK, donation);
  game.sendDetail(SOLO_EVENT_GUERBANG_2020);
  const Node gifts = On(kGurban, "Gifts"), tab = UI_GetNode(On(kGurban, "Tabs"), "Tab2");
  EXPECT_EQ(UI_GetText(RowOf(gifts, 1), "Value").getString(), "1,000");
  // The list also holds the ways to score, but only the player's row adds to the string.
  EXPECT_EQ(NamesOf(gifts), "#7 P8+ ");
  EXPECT_TRUE(UI_GetNode(tab, "Glow").isVisible());
  ASSERT_TRUE(zgame::Screen_Tap(tab));
  EXPECT_FALSE(UI_GetNode(tab, "Glow").isVisible()) << "the tab is selected";
  ASSERT_TRUE(Tap(RowOf(On(kGurban, "Rewards"), 0), "Claim"));
  const auto claim = game.sent<protocol::EventDonateReward>(DONATE_EVENT_REWARD_REQ);
  // The claim identifies the reward by its level, 4, together with the event type.
  EXPECT_EQ(std::pair(claim.rewardid(), claim.eventtype()), std::pair(4, int{SOLO_EVENT_GUERBANG_2020}));
}

TEST(Flowers, SuggestedPlayersFollowTheRankedOnes) {
  Festival game{SOLO_EVENT_FLOWER};
  EventFlower_Go();
  game.deliver(FLOWER_INFO_ACK, Flowers(1, {5, Festival::kMe}, {9}));
  game.deliver(TURNTABLE_QUEST_LIST_NTF, [] {
    protocol::TurntableQuestList quests;
    quests.set_eventtype(SOLO_EVENT_FLOWER);
    return quests;
  }());
  game.sendDetail(SOLO_EVENT_FLOWER, 50);
  const Node panel = On(kFlowers, "Flowers");
  EXPECT_EQ(NamesOf(panel), "P5+ P77 P9+ ");
  // Numbering runs on from the two ranked players, so the suggested player at place 2 shows rank
  // 3.
  EXPECT_EQ(UI_GetText(RowOf(panel, 2), "Rank").getString(), "3");
  EXPECT_TRUE(UI_GetText(panel, "OwnScore").getString().ends_with("770"));

  // Tapping a row asks for that player's givers. The reply of type 3 has to open its own page and
  // leave the player list alone.
  ASSERT_TRUE(zgame::Screen_Tap(RowOf(panel, 2)));
  EXPECT_EQ(game.sent<protocol::FlowerInfoReq>(FLOWER_INFO_REQ).userid(), 9);
  game.deliver(FLOWER_INFO_ACK, Flowers(3, {12}));
  EXPECT_EQ(UI_GetText(On(kGivers), "Title").getString(), "P9");
  EXPECT_EQ(NamesOf(panel), "P5+ P77 P9+ ") << "the list of givers must not replace the players";
}

// The results open only after a request, and only once.
TEST(Flowers, ShowsTheResultsOnRequestAfterTheEvent) {
  // No event is running, which stands for the time after the festival.
  Festival game{};
  game.deliver(FLOWER_INFO_ACK, Flowers(1, {5}));
  EXPECT_FALSE(UI_HasPageLayer(kResults));
  EventFlower_Go();
  protocol::FlowerInfo flowers = Flowers(1, {5});
  // Only the second champion gets a name, so the first has to show the placeholder text.
  flowers.mutable_sendchampion()->set_name("Kora");
  game.deliver(FLOWER_INFO_ACK, flowers);
  ASSERT_TRUE(UI_HasPageLayer(kResults));
  EXPECT_EQ(UI_GetText(On(kResults, "Champion1"), "Name").getString(), GetGameTextChar("LC_EVENT_Flower_Rank_title_14"));
  EXPECT_EQ(UI_GetText(On(kResults, "Champion2"), "Name").getString(), "Kora");
  EXPECT_EQ(NamesOf(On(kResults)), "P5 ");
  UI_ClosePageLayerByName(kResults);
  // The first reply used up the request, so the same message must not reopen the closed page.
  game.deliver(FLOWER_INFO_ACK, flowers);
  EXPECT_FALSE(UI_HasPageLayer(kResults));
}
