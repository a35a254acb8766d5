/*
 * Checks how events present points, chests, rewards and rankings. PointsPage fills an event
 * detail, delivers it and opens a page that paints it, and its static `rows` collects the visible
 * texts of one control so that a whole list can be compared at once. Other tests call the
 * painting, reward and rank functions directly with small messages. The rank lists that are
 * requested open only when a matching response arrives, so those tests ask first and deliver
 * afterwards.
 */
#include "event/Points.h"

#include "Enum/Cmd.h"
#include "Enum/EventType.h"
#include "UISystem/UI.h"
#include "event/EventPage.h"
#include "event/Ranks.h"
#include "event/Rewards.h"
#include "host/Screen.h"
#include "protobuf/event.pb.h"
#include "protobuf/task3.pb.h"
#include "support/City.h"

namespace {
constexpr char kPage[] = "UI/Event_Champion";

EventChests Chests(std::initializer_list<int> scores) {
  EventChests chests;
  for (int score : scores) chests.Add()->set_score(score);
  return chests;
}

// Opens the points page of an event with this `detail`.
struct PointsPage : City {
  protocol::ProEventDetailInfo detail;
  // Refers into `detail`, so changes to the event are part of the message that is delivered.
  // `detail` has to be declared first, because members are initialized in the order of their
  // declaration.
  protocol::EventInfo& event = *detail.mutable_info();

  PointsPage() { event.set_type(SOLO_EVENT_POWER); }
  // The detail is delivered before the page opens, so changes that a test makes to `detail` after
  // this call don't reach the page.
  Page open() {
    deliver(GET_EVENT_DETAIL_ACK, detail);
    EventPage_Open(kPage, SOLO_EVENT_POWER, Event_PaintPoints);
    return UI_GetPageLayerByName(kPage);
  }
  // Returns the texts of this control in all rows that show it.
  static std::vector<std::string> rows(const Page& page, Control control) {
    // Rows without the control, or with a hidden one, add nothing. An index into the result is
    // therefore not always the index of the row.
    std::vector<std::string> texts;
    for (const Node& row : UI_GetListView(page, "List").getItems())
      if (const Text text = UI_Find<Text>(row, control); text && text.isVisible()) texts.push_back(text.getString());
    return texts;
  }
};
}  // namespace

// With exactly three chests, each has its own bar. With 150 points of 100, 200 and 400, the first
// bar is full, the second is at (150 - 100) / (200 - 100) = 50%, and the pointer stands in the
// middle of the three steps. With another number of chests there is one bar for the next chest,
// counted from zero: 150 of 300 is 50%, and 150 points are missing. A chest at score 0 counts as
// reached but leaves the bar empty, which also covers a division by zero.
TEST(ScoreTrack, ShowsThreeStepsOrTheNextOne) {
  City game;
  const Page page = UI_CreatePageLayerByFileName(kPage);
  struct Case {
    std::initializer_list<int> scores;
    int points;
    std::vector<double> filled;
    int pointer;
    const char* missing;  // null if all chests are reached
  };
  for (const Case& the : {Case{{100, 200, 400}, 0, {0, 0, 0}, 0, "100"}, Case{{100, 200, 400}, 150, {100, 50, 0}, 50, "50"},
                          Case{{100, 200, 400}, 400, {100, 100, 100}, 100, nullptr}, Case{{100, 300}, 150, {50}, 50, "150"},
                          Case{{1, 2, 3, 4}, 9, {100}, 100, nullptr}, Case{{0}, 0, {0}, 0, nullptr}}) {
    const Node place = UI_GetNode(page, "Track");
    Event_SetScoceProg(place, Chests(the.scores), the.points, false);
    // All cases paint into the same place, so each call has to replace the former track instead of
    // adding a second one.
    ASSERT_EQ(place.getChildrenCount(), 1);
    std::vector<double> filled;
    // The steps are numbered from 1, and the first missing number ends the loop, so the size of
    // `filled` also checks how many bars were made.
    for (int step = 1; const Node panel = UI_Find(place, "Step" + std::to_string(step)); ++step)
      filled.push_back(UI_GetLoadingBar(panel, "Bar").getPercent());
    EXPECT_EQ(filled, the.filled);
    EXPECT_EQ(UI_GetSlider(place, "Pointer").getPercent(), the.pointer);
    EXPECT_EQ(UI_GetText(place, "Text").getString(),
              the.missing ? GameTextStringReplaceTab(GetGameTextChar("LC_EVENT_Activity_bar_description"), {the.missing})
                          : GetGameTextChar("LC_EVENT_Activity_stage_credit_1"));
  }
}

TEST(Points, ShowsFiveWaysToScoreUntilExpanded) {
  PointsPage game;
  for (int effect = 1; effect <= 6; ++effect) game.event.add_params()->set_effectid(effect);
  const Page page = game.open();
  EXPECT_EQ(game.rows(page, "Value").size(), 5u);
  const ListView list = UI_GetListView(page, "List");
  // The button that expands the list is in the last row, after the five ways that are shown at
  // first.
  const Node more = list.getItem(list.getItemsCount() - 1);
  // Scrolls the button into view, since the tap is made on the screen.
  list.jumpToBottom();
  EXPECT_TRUE(zgame::Screen_Tap(UI_GetButton(more, "Open")));
  EXPECT_EQ(game.rows(page, "Value").size(), 6u);
  EXPECT_FALSE(UI_Find(list, "Open"));
}

TEST(Points, SortsChestsAndAddsBonusItems) {
  PointsPage game;
  game.detail.set_points(250);
  for (const auto& [score, stat] : {std::pair{100, 1}, {300, 0}, {200, 0}}) {
    game.event.add_rewards()->set_score(score);
    game.event.mutable_rewards(game.event.rewards_size() - 1)->set_stat(stat);
  }
  const Page page = game.open();
  // Of the three scores only 300 is above the 250 points, so no other row shows progress.
  EXPECT_EQ(game.rows(page, "Progress"), std::vector<std::string>{"250/300"});

  protocol::EventRewardParamInfo chest;
  const auto add = [](auto* item, int id, int amount) {
    item->set_id(id);
    item->set_amount(amount);
  };
  add(chest.add_items(), 201, 10);
  add(chest.add_items(), 202, 3);
  add(chest.add_extraitems(), 301, 1);
  chest.add_muitems()->set_itemid(201);
  // The multiplier counts in ten-thousandths: 15000 turns 10 items into 15. Item 202 has no
  // multiplier and stays at 3.
  chest.mutable_muitems(0)->set_multip(15000);
  const ChestContents contents = Event_ChestContents(chest, Event_SurpriseIcon(SURPRIZE_EXTRA_ITEM));
  // Extra items come before the ordinary ones. `marks` runs parallel to `items`, with an empty
  // text for an item without a bonus.
  EXPECT_EQ(contents.items, (ItemList{{301, 1}, {201, 15}, {202, 3}}));
  EXPECT_EQ(contents.marks, (std::vector<std::string_view>{"icon_goldbox.png", "icon_speedmore.png", ""}));
}

// Below the last chest the value is the missing points, 300 - 250 = 50. At exactly 300 nothing is
// shown, and from 301 on the rank 7 takes its place. The last event type shows 0 missing points at
// 300 instead of hiding the value.
TEST(Points, ShowsTheMissingPointsOrTheRank) {
  const struct {
    int type, points;
    std::vector<std::string> shown;
  } cases[] = {{SOLO_EVENT_POWER, 250, {"50"}},
               {SOLO_EVENT_POWER, 300, {}},
               {SOLO_EVENT_POWER, 301, {"7"}},
               {SOLO_EVENT_HALIDOM_CHEST_TOTAL_PAY, 300, {"0"}}};
  for (const auto& [type, points, shown] : cases) {
    PointsPage game;
    game.event.set_type(type);
    game.event.add_rewards()->set_score(300);
    game.event.add_rankrewards();
    game.detail.set_points(points);
    game.detail.set_rank(7);
    game.deliver(GET_EVENT_DETAIL_ACK, game.detail);
    // Opens the page that belongs to the event type, unlike `open`, which has a fixed page and
    // type.
    EventPage_Open(type);
    EXPECT_EQ(game.rows(UI_GetPageLayerByName(Event_KindOf(type).page), "Value"), shown) << type << ": " << points;
  }
}

TEST(Rewards, CaptionsShowTheRequiredRankOrPoints) {
  City game;
  RankRewards ranks;
  // A single rank is written once, and the first has a picture instead of its number. The bounds
  // 10 and 6 come in falling order but are shown as "6 - 10".
  for (const auto& [up, down] : {std::pair{1, 1}, {5, 5}, {10, 6}}) {
    ranks.Add()->set_ranku(up);
    ranks.rbegin()->set_rankd(down);
  }
  const std::string rank = GetGameTextChar("LC_EVENT_rank");
  std::vector<std::string> captions;
  for (const RewardRow& row : Rewards_ByRank(ranks)) captions.push_back(std::string(row.picture) + row.caption);
  EXPECT_EQ(captions, (std::vector{"ui_sign_rank1.png" + rank, "5 " + rank, "6 - 10 " + rank}));

  Event_AwardPointOpen(Chests({100, 500}));
  const Page page = UI_GetPageLayerByName("UI/Event_rankaward");
  const std::string points = GetGameTextChar("LC_EVENT_get_more_point_2");
  // The highest score comes first and has no upper end. Each lower one ends where the next begins.
  EXPECT_EQ(PointsPage::rows(page, "Caption"), (std::vector{points + " >= 500", points + " 100 - 500"}));
}

TEST(Rewards, ListShowsUpToEightItemsOfAReward) {
  City game;
  // Covers a partly filled row, a full one and one item too many. With nine items the eighth stays
  // visible and "More" appears.
  for (const int items : {4, 8, 9}) {
    google::protobuf::RepeatedPtrField<protocol::MonsterHurtReward> steps;
    steps.Add();
    for (int i = 0; i < items; ++i) steps[0].add_items()->set_id(201);
    Event_AwardBossHurtListOpen(steps);
    const Node row = UI_GetListView(UI_GetPageLayerByName("UI/Event_rankaward"), "List").getItem(0);
    EXPECT_EQ(UI_GetNode(row, "More").isVisible(), items > 8);
    EXPECT_EQ(UI_Find(row, "Item8").isVisible(), items >= 8);
  }
}

TEST(Ranks, MarksTheOwnRowAndIgnoresOtherEvents) {
  City game;
  protocol::ProEventRankListInfo ranks;
  // User 0 has no alliance, so the name must appear without empty parentheses. User 7 is the
  // player.
  for (int64_t user : {0, 7}) {
    protocol::ProRankInfo& rank = *ranks.add_infos();
    rank.set_userid(user);
    rank.set_serverid(12);
    rank.set_name("Kira");
    rank.set_alliance(user ? "ABC" : "");
    rank.set_power(1234567);
  }
  GetAccountData().SetPlayerUserID(7);
  Event_RankOpen(SOLO_EVENT_POWER, 3);
  // A response for another event must not open the page that is waiting for SOLO_EVENT_POWER.
  ranks.set_eventtype(SOLO_EVENT_RESEARCH);
  game.deliver(EVENT_RANKLIST_ACK, ranks);
  EXPECT_FALSE(UI_HasPageLayer("UI/Event_rank"));
  ranks.set_eventtype(SOLO_EVENT_POWER);
  game.deliver(EVENT_RANKLIST_ACK, ranks);
  const Page page = UI_GetPageLayerByName("UI/Event_rank");
  EXPECT_EQ(PointsPage::rows(page, "Name"), (std::vector<std::string>{"#12 Kira", "#12 (ABC)Kira"}));
  EXPECT_EQ(PointsPage::rows(page, "Score")[1], "1,234,567");
  const ListView list = UI_GetListView(page, "List");
  EXPECT_FALSE(UI_GetNode(list.getItem(0), "Own").isVisible());
  EXPECT_TRUE(UI_GetNode(list.getItem(1), "Own").isVisible());
}

TEST(Ranks, TapOnARowOpensThePlayerOrAlliance) {
  City game;
  RankInfos ranks;
  ranks.Add()->set_userid(1002);
  // The flag decides how the same ID 1002 is used: as an alliance ID kept in the row, or as a
  // player to open on a tap.
  const auto row = [&](bool alliances) {
    Ranks_Open({.title = "", .ranks = ranks, .alliances = alliances});
    return UI_GetListView(UI_GetPageLayerByName("UI/Event_rank"), "List").getItem(0);
  };
  EXPECT_EQ(row(true).getIntUserData(), 1002) << "the alliance page reads the ID from the integer user data";
  ASSERT_TRUE(zgame::Screen_Tap(row(false)));
  EXPECT_TRUE(UI_HasPageLayer("UI/Chat_Misc"));
}

TEST(Ranks, SortsTheFirstFourKingdomsByScore) {
  City game;
  protocol::KvkTrainServerList scores;
  for (const auto& [server, score] : {std::pair{11, 50}, {12, 70}, {13, 50}, {14, 10}, {15, 90}}) {
    scores.add_serverscore()->set_serverid(server);
    scores.mutable_serverscore(scores.serverscore_size() - 1)->set_totalscore(score);
  }
  Ranks_AskKingdoms(SOLO_EVENT_AFTER_WAR, 1);
  game.deliver(KVK_TRANING_SERVER_SCORE_ACK, scores);
  // Kingdom 15 has the highest score but is fifth in the message, so the list is cut to four
  // before it is sorted. The tie at 50 puts 13 before 11, the reverse of their order in the
  // message.
  EXPECT_EQ(PointsPage::rows(UI_GetPageLayerByName("UI/Event_rank"), "Name"),
            (std::vector<std::string>{"12", "13", "11", "14"}));
}
