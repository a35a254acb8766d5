/*
 * Checks the titan main page, the awakening missions and the bonds as the player sees them. The
 * tests deliver server messages in the order in which they can really arrive, including repeated,
 * early and overlapping ones, and then read the open pages. Titans supplies the login data, while
 * the helpers here read cards from the main page and build missions. Much of the checking concerns
 * state that must survive a message, such as the selected tab, or that must not be used twice,
 * such as a celebration.
 */
#include "Cinematic/TextBox.h"
#include "Enum/Titan.h"
#include "Titan/Detail.h"
#include "Titan/MainPage.h"
#include "Titan/Missions.h"
#include "protobuf/shop2.pb.h"
#include "store/DiamondShop.h"
#include "support/Titans.h"

namespace {
constexpr char kMain[] = "UI/Titan_main", kTasks[] = "UI/Titan_Tasks", kBonds[] = "UI/Titan_Ties",
               kDialog[] = "UI/ui_messageBox";

// Reads the cards row by row in the order shown. Hidden cards are skipped, since a row that isn't
// full still has them.
std::vector<std::string> Names(const char* list) {
  std::vector<std::string> names;
  for (const Node& row : UI_GetListView(UI_GetPageLayerByName(kMain), list).getItems())
    for (const Node& card : row.getChildren())
      if (card.isVisible()) names.push_back(Text(UI_GetNode(card, "Name")).getString());
  return names;
}
std::string Name(int titan) { return GetGameTextChar(GetGameData(DataFileTitanBase, titan).GetChar("Name")); }
// Rows hold three cards with tags from 1 to 3, so place 4 is in row 1 under tag 2.
Node Card(const char* list, int place) {
  return UI_GetListView(UI_GetPageLayerByName(kMain), list).getItem(place / 3).getChildByTag(place % 3 + 1);
}
}  // namespace

TEST(TitanMain, ListsComposableTitansBeforeSortedOwnTitans) {
  Titans game;
  Titan_OpenTianMainPage();
  EXPECT_TRUE(game.wasSent(TITAN_LIST_REQ));
  EXPECT_FALSE(UI_HasPageLayer(kMain)) << "the player's titans haven't been received yet";
  // The pieces must be there before the list of titans arrives, because that is when the
  // composable titans are determined.
  game.have(game.piecesOf(6), 20);
  game.owns({game.make(4, 40), game.make(3, 10)});
  Titan_OpenTianMainPage();
  game.deliver(TITAN_EQUIP_SHOP_LIST_ACK);
  // Titan 6 can be composed and comes first. The player's own titans follow, at first by ID.
  EXPECT_EQ(Names("Titans"), (std::vector{Name(6), Name(3), Name(4)}));
  ASSERT_TRUE(game.tap(kMain, "Sort"));
  ASSERT_TRUE(game.tap(kMain, "Order3"));
  // This order puts titan 4 with level 40 before titan 3 with level 10. Titan 6 isn't part of the
  // sorting and keeps its place.
  EXPECT_EQ(Names("Titans"), (std::vector{Name(6), Name(4), Name(3)}));

  EXPECT_FALSE(UI_GetNode(Card("Titans", 1), "Compose").isVisible());
  ASSERT_TRUE(game.touch(Card("Titans", 0), "Compose"));
  // Composing has no request of its own: it uses the one for raising the stars.
  EXPECT_EQ(game.sent<protocol::SingleInt32>(TITAN_STAR_LEVEL_REQ).id(), 6);
  game.deliver(TITAN_STAR_LEVEL_ACK, game.make(6, 1, 1));
  UI_ClosePageLayerByName("UI/Titan_GetNew");
  // Titan 6 must move from one group to the other. Appearing in both would give four names.
  EXPECT_EQ(Names("Titans").size(), 3u);
  // With level 1 it is now the last of the three in the chosen order.
  EXPECT_FALSE(UI_GetNode(Card("Titans", 2), "Compose").isVisible()) << "an owned titan can't be composed again";
}

TEST(TitanMain, RequestsEquipmentFromTheRequiredSenateLevel) {
  // Level 9 is the last one without equipment, so the two values enclose the limit.
  for (const int senate : {9, 10}) {
    Titans game(senate);
    game.owns({game.make(2)});
    Titan_OpenTianMainPage();
    EXPECT_EQ(game.wasSent(TITAN_EQUIP_SHOP_LIST_REQ), senate == 10);
    EXPECT_EQ(game.wasSent(TITAN_EQUIP_LIST_REQ), senate == 10);
  }
}

TEST(TitanMain, KeepsItsTabAfterReconnecting) {
  Titans game;
  game.owns({game.make(2)});
  Titan_OpenTianMainPage();
  ASSERT_TRUE(game.tap(kMain, "Tab2"));
  game.owns({game.make(2)});  // after a lost connection, the server sends the list again
  // A changed item refreshes the page as well, so two different updates must leave the second tab
  // selected.
  game.have(game.piecesOf(3), 1);
  EXPECT_TRUE(game.control(kMain, "TabMark2").isVisible());
}

TEST(TitanMain, ShowsABannerForTheTitanBeingAwakened) {
  Titans game;
  game.owns({game.make(2)});
  protocol::TitanAwakenEventInfo overview;
  overview.set_id(5);
  overview.set_status(TITAN_AWAKEN);
  // The first round shows the banner. The second must hide it again, although the message still
  // names titan 5.
  for (const int status : {TITAN_AWAKEN, TITAN_REFRESH}) {
    overview.set_status(status);
    game.deliver(TITAN_AWAKEN_EVENT_ACK, overview);
    Titan_OpenTianMainPage();
    game.deliver(TITAN_EQUIP_SHOP_LIST_ACK);
    ASSERT_TRUE(game.tap(kMain, "Tab2"));
    EXPECT_EQ(game.control(kMain, "Banner").isVisible(), status == TITAN_AWAKEN);
    // The page has a separate list for use below the banner. Either way it holds nine titans, all
    // ten but the owned one, so the titan on the banner isn't left out.
    EXPECT_EQ(Names(status == TITAN_AWAKEN ? "TitansUnderBanner" : "Titans").size(), 9u);
  }
}

namespace {
// A mission takes two steps, so it is complete when done is 2. A later time above the current one
// means that it hasn't started yet.
protocol::TitanAwakenEvent Mission(int id, int done, int64_t later = 0) {
  protocol::TitanAwakenEvent mission;
  mission.set_id(id);
  mission.set_typeid_(id);
  mission.set_totalrate(2);
  mission.set_currate(done);
  mission.set_refreshtime(later);
  return mission;
}
}  // namespace

TEST(TitanMissions, ListsCompleteMissionsFirstAndFutureOnesLast) {
  Titans game;
  protocol::TitanAwakenEventInfo overview;
  overview.set_id(5);
  overview.set_status(TITAN_AWAKEN);
  overview.set_totalscore(100);
  *overview.add_titanevent() = Mission(1, 2, GetCurrServerTime() + 5000);
  game.deliver(TITAN_AWAKEN_EVENT_ACK, overview);
  EXPECT_FALSE(TitanTask_HasAvailableTask());
  // Adds mission 4 with no steps done and mission 6 with both. The expected order is 6, 4, 1,
  // although the server sent 1, 4, 6.
  for (const int done : {0, 2}) *overview.add_titanevent() = Mission(4 + done, done);
  game.deliver(TITAN_AWAKEN_EVENT_ACK, overview);
  EXPECT_TRUE(TitanTask_HasAvailableTask());
  TitanTask_OpenAwakenPage();
  const ListView list = UI_GetListView(UI_GetPageLayerByName(kTasks), "Missions");
  ASSERT_EQ(list.getItemsCount(), 3);
  EXPECT_TRUE(UI_GetNode(list.getItem(2), "Later").isVisible());
  ASSERT_TRUE(game.touch(list.getItem(0), "Claim"));
  const auto claimed = game.sent<protocol::TitanSingleEventReq>(TITAN_AWAKEN_SINGLE_TASK_REQ);
  EXPECT_EQ(claimed.taskid(), 6);
  EXPECT_EQ(claimed.opttype(), TITAN_GET_SCORE);
  // The server answers the claim with the whole overview instead of the message for a single
  // mission.
  game.deliver(TITAN_AWAKEN_EVENT_ACK, overview);
  EXPECT_FALSE(UI_HasPageLayer("UI/Waiting_connect")) << "this message must also end the wait";
}

TEST(TitanMissions, ClosesItsPagesWhenTheStatusChanges) {
  Titans game;
  protocol::TitanAwakenEventInfo overview;
  // These two states have different pages, and the state that follows below has neither.
  for (const auto& [status, page] : {std::pair{TITAN_REFRESH, "UI/Titan_arrivaltime"}, {TITAN_AWAKEN, kTasks}}) {
    overview.set_id(5);
    overview.set_status(status);
    overview.set_waittime(GetCurrServerTime() + 5000);
    game.deliver(TITAN_AWAKEN_EVENT_ACK, overview);
    TitanTask_OpenAwakenPage();
    // Receiving the same status again must leave the page open. Only a different one closes it.
    game.deliver(TITAN_AWAKEN_EVENT_ACK, overview);
    EXPECT_TRUE(UI_HasPageLayer(page));
    overview.set_status(TITAN_MARCH);
    game.deliver(TITAN_AWAKEN_EVENT_ACK, overview);
    EXPECT_FALSE(UI_HasPageLayer(page));
  }
}

// During the effect, the server may already send the next titan.
TEST(TitanMissions, CelebratesAnAwakenedTitanOnceAndByItsName) {
  Titans game;
  protocol::TitanAwakenEventInfo overview, next;
  overview.set_id(5);
  overview.set_status(TITAN_AWAKEN);
  overview.set_totalscore(100);
  overview.set_curscore(60);
  overview.mutable_titanreward()->set_rewardtype(1);
  game.deliver(TITAN_AWAKEN_EVENT_ACK, overview);
  TitanTask_OpenAwakenPage();
  protocol::TitanSingleEventAck points;
  // The mission's points raise the score from 60 to the total of 100, which starts the effect.
  points.set_curscore(100);
  game.deliver(TITAN_AWAKEN_SINGLE_TASK_ACK, points);
  // This message has no titan ID. The page must still finish the effect, and the speech must use
  // the name of titan 5 from before.
  next.set_status(TITAN_REFRESH);
  game.deliver(TITAN_AWAKEN_EVENT_ACK, next);
  ASSERT_TRUE(game.until([] { return !UI_HasPageLayer(kTasks); }));
  constexpr char kSpeech[] = "UI/ui_guide_TipBox";
  ASSERT_TRUE(UI_HasPageLayer(kSpeech));
  Cinematic_Guide_EventTextBoxNext(Node());
  EXPECT_EQ(game.text(kSpeech, "Name"), Name(5));
  Cinematic_Guide_EventTextBoxNext(Node());
  // Now the overview itself reports the full score. Titan 5 was celebrated before the refresh
  // status, which must not prevent a new round.
  overview.set_curscore(100);
  game.deliver(TITAN_AWAKEN_EVENT_ACK, overview);
  TitanTask_OpenAwakenPage();
  // Refreshing the page while the effect runs must not disturb it.
  TitanTask_RefreshAwakenPage();
  ASSERT_TRUE(game.until([] { return !UI_HasPageLayer(kTasks); }));
  // Nothing has changed since the last celebration, so the page must simply stay open for as long
  // as the game runs on here.
  game.deliver(TITAN_AWAKEN_EVENT_ACK, overview);
  TitanTask_OpenAwakenPage();
  game.run(5);
  EXPECT_TRUE(UI_HasPageLayer(kTasks)) << "a duplicate message must not repeat the effect";
}

// An awakening counts as celebrated only after its effect has finished. Closing the page stops the
// effect without the speech, and opening it again plays it from the start.
TEST(TitanMissions, RepeatsTheAwakeningIfItsPageWasClosedEarly) {
  Titans game;
  protocol::TitanAwakenEventInfo overview;
  overview.set_id(5);
  overview.set_status(TITAN_AWAKEN);
  overview.set_totalscore(100);
  overview.set_curscore(100);
  game.deliver(TITAN_AWAKEN_EVENT_ACK, overview);
  TitanTask_OpenAwakenPage();
  UI_ClosePageLayerByName(kTasks);
  game.run(5);
  EXPECT_FALSE(UI_HasPageLayer("UI/ui_guide_TipBox"));
  TitanTask_OpenAwakenPage();
  ASSERT_TRUE(game.until([] { return !UI_HasPageLayer(kTasks); }));
  EXPECT_TRUE(UI_HasPageLayer("UI/ui_guide_TipBox"));
}

TEST(TitanBonds, CongratulatesOnceAndOpensMembers) {
  Titans game;
  game.owns({game.make(2)});
  protocol::HeroBondInfo bonds;
  for (int id = 1; id <= 2; ++id) {
    protocol::Bond& bond = *bonds.add_bondlist();
    bond.set_bondid(id);
    // Bond 1 has level 0 and bond 2 has level 1, so only the second one is worth a dialog.
    bond.set_level(id - 1);
    for (const int titan : {2, 3}) {
      bond.add_herolist()->set_heroid(titan);
      bond.mutable_herolist()->rbegin()->set_own(titan == 2);
    }
    // The levels are sent out of order on purpose. The page must sort them, because the checks
    // below expect level 1 in the first row.
    for (const int level : {3, 1, 2}) bond.add_levelbufflist()->set_levelid(level);
  }
  game.deliver(TITAN_BOND_INFO_ACK, bonds);
  EXPECT_FALSE(UI_HasPageLayer(kBonds)) << "the player hasn't requested the bonds";
  TitanDetail_OpenTitan(2);
  ASSERT_TRUE(game.tap("UI/Titan_Detail", "Bonds"));
  game.deliver(TITAN_BOND_INFO_ACK, bonds);
  // The page opens with bond 1, which hasn't reached a level yet.
  EXPECT_FALSE(UI_HasPageLayer(kDialog));
  // The second visit to the tab must not congratulate again.
  for (int twice = 0; twice < 2; ++twice) {
    ASSERT_TRUE(game.tap(kBonds, "Tab2"));
    EXPECT_EQ(UI_HasPageLayer(kDialog), twice == 0);
    game.run(1);
    // The result isn't checked, because in the second round there is no dialog to close.
    game.tap(kDialog, "Middle");
    const ListView levels = UI_GetListView(UI_GetPageLayerByName(kBonds), "Levels");
    EXPECT_TRUE(UI_GetNode(levels.getItem(0), "Reached").isVisible());
    EXPECT_FALSE(UI_GetNode(levels.getItem(1), "Reached").isVisible());
    ASSERT_TRUE(game.tap(kBonds, "Tab1"));
  }
  // The second member is titan 3. The player doesn't own it, but its details must open all the
  // same.
  ASSERT_TRUE(game.touch(UI_GetNode(game.control(kBonds, "Panel_hero2"), "Member2"), "Member"));
  EXPECT_FALSE(UI_HasPageLayer(kBonds));
  EXPECT_TRUE(game.text("UI/Titan_Detail", "Title").ends_with(Name(3)));
}
