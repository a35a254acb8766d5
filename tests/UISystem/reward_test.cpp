/*
 * Exercises the reward pop-ups: which panels they fill, in which order and place, when their end
 * callback runs, and how the rewards then fly to the bag or the resource counters. Amounts and
 * Flights read the visible nodes, so the tests compare what a player would see. Time is advanced
 * in small steps, because the order of badge, callback and flight is part of what is checked.
 * Tests with flights open the main menu bar first.
 */
#include "Enum/GameState.h"
#include "Enum/Item.h"
#include "UISystem/MainMenuBarRes.h"
#include "UISystem/RewardShow.h"
#include "UISystem/UIManager.h"
#include "host/Screen.h"
#include "outside/MainMenuBar.h"
#include "protobuf/common.pb.h"
#include "protobuf/gear3.pb.h"
#include "support/City.h"

namespace {
constexpr char kResources[] = "UI/UI_Reward_Res_Show", kItems[] = "UI/UI_Reward_Item_Show";
enum { kIcon = 1 };

// Returns the amounts of the visible panels, in their order.
std::vector<std::string> Amounts(const char* page) {
  std::vector<std::string> amounts;
  for (int panel : {355, 360, 363, 366, 369, 164, 168, 172, 176, 180}) {
    const Node node = UI_GetNode(UI_GetPageLayerByName(page), panel);
    if (node.isVisible()) amounts.push_back(UI_GetText(node, "Value").getString());
  }
  return amounts;
}
// A test can keep the result and read a node's final position after the node has been hidden, when
// a new call would no longer find it.
std::vector<Node> Flights() {
  std::vector<Node> flights;
  for (const Node& flight : UI_GetPageLayerByName("UI/Harvest_Res").getChildren()) {
    if (flight.isVisible()) flights.push_back(flight);
  }
  return flights;
}
// The IDs repeat after four items, from 201 to 204. Equal items aren't merged by the pop-up, so
// ten entries still fill ten panels.
ItemList Items(int count) {
  ItemList items;
  for (int i = 0; i < count; ++i) items.push_back({201 + i % 4, 1000});
  return items;
}
bool Near(Point one, Point other) { return std::abs(one.x - other.x) < 0.01 && std::abs(one.y - other.y) < 0.01; }
}  // namespace

TEST(Rewards, CentersPanelsInTheirRows) {
  City game;
  // Panels are 120 apart and centered on x = 320: two stand at 320 - 60 and 320 + 60, five run
  // from 80 to 560. The sixth starts the second row, where it is centered alone at 320.
  for (const auto& [count, places] : std::map<int, std::vector<double>>{
           {1, {320}},
           {2, {260, 380}},
           {5, {80, 200, 320, 440, 560}},
           {6, {80, 200, 320, 440, 560, 320}},
           {10, {80, 200, 320, 440, 560, 80, 200, 320, 440, 560}},
       }) {
    RewardShowManager_ShowItemReward(Items(count));
    const Page page = UI_GetPageLayerByName(kItems);
    std::vector<double> found;
    for (int panel : {355, 360, 363, 366, 369, 164, 168, 172, 176, 180}) {
      if (UI_GetNode(page, panel).isVisible()) found.push_back(UI_GetNode(page, panel).getPositionX());
    }
    EXPECT_EQ(found, places);
    const Node background = UI_GetNode(page, "Back");
    // Up to five items need only one row, so the background has to shrink below its original
    // height.
    EXPECT_EQ(background.getContentSize().height < background.GetOrigSize().height, count <= 5) << count;
  }
}

TEST(Rewards, ItemsPopUpAndFlyIntoTheBag) {
  City game;
  MainMenuBar_OpenMainMenuBarForState(enGameState_MainCity);
  int ended = 0;
  // Eleven items are one more than the page has panels, so ten amounts are expected. The
  // multiplier 2 turns 1000 into 2,000.
  RewardShowManager_ShowItemReward(Items(11), 2, [&] { ++ended; });
  EXPECT_EQ(Amounts(kItems), std::vector<std::string>(10, "x2,000"));
  const Node badge = UI_GetNode(UI_GetPageLayerByName(kItems), "Crit");
  game.run(0.1);
  EXPECT_FALSE(badge.isVisible());
  game.run(0.2);
  EXPECT_TRUE(badge.isVisible());
  EXPECT_EQ(UI_GetImageView(badge, "Times").getTexture(), "ui_sign_Crit_2.png");
  // Brings the total to 1.6 s, just short of the end. Neither the callback nor the flights may
  // have started yet.
  game.run(1.3);
  EXPECT_EQ(ended, 0);
  EXPECT_TRUE(Flights().empty());
  game.run(0.1);  // the animation takes 1.65 s
  EXPECT_EQ(ended, 1);
  EXPECT_FALSE(UI_GetPageLayerByName(kItems));
  const std::vector<Node> flights = Flights();
  ASSERT_EQ(flights.size(), 10u);
  game.run(0.7);
  EXPECT_EQ(Flights().size(), 10u);
  game.run(0.15);
  EXPECT_TRUE(Flights().empty());
  EXPECT_TRUE(Near(flights[9].getPosition(), MainMenuBar_GetBagPos()));
  EXPECT_EQ(ended, 1);
}

// An unknown multiplier must not change the amount.
TEST(Rewards, IgnoresUnknownMultipliers) {
  City game;
  // Of these values only 10 multiplies the amount and shows the badge. 4 is treated like 0 and 1,
  // which leave 1000 as it is.
  for (const auto& [crit, amount] :
       std::map<int, std::string>{{0, "x1,000"}, {1, "x1,000"}, {4, "x1,000"}, {10, "x10,000"}}) {
    RewardShowManager_ShowItemReward(Items(1), crit);
    EXPECT_EQ(Amounts(kItems), std::vector{amount});
    game.run(0.3);
    EXPECT_EQ(UI_GetNode(UI_GetPageLayerByName(kItems), "Crit").isVisible(), crit == 10) << crit;
  }
}

TEST(Rewards, ResourcesFlyToTheirCounters) {
  City game;
  MainMenuBar_OpenMainMenuBarForState(enGameState_MainCity);
  int ended = 0;
  RewardShowManager_ShowResReward({{RES_FOOD, 12345}, {RES_EXP, 7}}, {}, [&] { ++ended; });
  // Experience comes first although food was passed first, so the page has its own order. 12345 is
  // shortened to 12.3K.
  EXPECT_EQ(Amounts(kResources), (std::vector<std::string>{"7", "12.3K"}));
  game.run(0.8);
  const std::vector<Node> flights = Flights();
  // Two resources send ten nodes, in the order of their panels, so index 5 already belongs to the
  // food.
  ASSERT_EQ(flights.size(), 10u);
  EXPECT_EQ(UI_GetButton(flights[5], 999).getTexture(), "ui_icon_food.png");
  // Here the flights are visible before the callback runs, while the items start to fly when their
  // pop-up ends.
  EXPECT_EQ(ended, 0);
  game.run(0.3);
  EXPECT_EQ(ended, 1);
  game.run(0.6);
  EXPECT_TRUE(Flights().empty());
  EXPECT_TRUE(Near(flights[5].getPosition(), CommUIFunc_GetMainMenuResScreenPositionByResType(RES_FOOD)));
  EXPECT_TRUE(Near(flights[9].getPosition(), CommUIFunc_GetMainMenuResScreenPositionByResType(RES_FOOD)));
}

TEST(Rewards, ShowsResourcesBeforeItemsAndTenPanelsAtMost) {
  City game;
  google::protobuf::RepeatedPtrField<protocol::ResItemUnion> rewards;
  const auto add = [&](int type, int id, int count) {
    protocol::ResItemUnion& reward = *rewards.Add();
    reward.set_type(type);
    reward.set_id(id);
    reward.set_cnt(count);
  };
  for (int i = 1; i <= 5; ++i) add(REWARD_ITM, 201, i);
  add(REWARD_RES, RES_DIAMOND, 8);
  // Diamonds are now in the list twice, with 8 and 9. The expected amounts contain no 8 and no 17,
  // so the later entry replaces the earlier one.
  for (int type : {RES_EXP, RES_ACTION, RES_FOOD, RES_WOOD, RES_IRON, RES_COIN, RES_DIAMOND}) add(REWARD_RES, type, 9);
  RewardShowManager_ShowResItemUnionReward(rewards);
  // Seven different resources take the first seven panels. That leaves three for the items, so
  // those with the counts 4 and 5 aren't shown.
  EXPECT_EQ(Amounts(kItems), (std::vector<std::string>{"9", "9", "9", "9", "9", "9", "9", "x1", "x2", "x3"}));
  game.run(3);
  EXPECT_FALSE(UI_GetPageLayerByName(kItems));
}

TEST(Rewards, NewPopUpReplacesTheOldOneOnTheSamePage) {
  City game;
  std::string ended;
  RewardShowManager_ShowItemReward(Items(3), 0, [&] { ended += "first "; });
  RewardShowManager_ShowResReward({{RES_FOOD, 1}}, {}, [&] { ended += "resources "; });
  game.run(0.5);
  // Takes over the item page after 0.5 s, so the callback of the first pop-up must never run. The
  // resources have a page of their own and finish undisturbed.
  RewardShowManager_ShowItemReward(Items(1), 0, [&] { ended += "second "; });
  game.run(5);
  EXPECT_EQ(ended, "resources second ");
}

// The caller waits for the callback, even if none of the resources can be shown.
TEST(Rewards, RunsTheCallbackWhenThereIsNothingToShow) {
  City game;
  int ended = 0;
  RewardShowManager_ShowResReward({{RES_CREDIT, 5}}, {}, [&] { ++ended; });
  // No time has passed since the call, so the callback has to run within it.
  EXPECT_EQ(ended, 1);
  EXPECT_FALSE(UI_GetPageLayerByName(kResources));
}

TEST(Rewards, AConstellationFliesFromItsPanel) {
  City game;
  MainMenuBar_OpenMainMenuBarForState(enGameState_MainCity);
  google::protobuf::RepeatedPtrField<protocol::StarEquip> constellations;
  // This ID needs more than 32 bits. Cut to 32 bits it would become 0.
  constellations.Add()->set_uuid(1LL << 40);
  RewardShowManager_ShowConstellationReward(constellations);
  game.run(0.9);
  // Read before the wait below, so that the check doesn't depend on the page still being open when
  // the flight starts.
  const Point from = UI_GetNode(UI_GetPageLayerByName("UI/Hero_Star_Item_Show"), 355).getWorldPosition();
  game.until([] { return !Flights().empty(); }, 1);
  ASSERT_EQ(Flights().size(), 1u);
  // The node may already have moved a little when the wait notices it, so the start is compared
  // with a tolerance.
  EXPECT_NEAR(Flights()[0].getPosition().x, from.x, 20);
  EXPECT_NEAR(Flights()[0].getPosition().y, from.y, 60);
}

TEST(Rewards, SingleItemStaysUntilThePlayerClosesIt) {
  City game;
  Reward_ShowSpecil(-1, 5);
  EXPECT_FALSE(UI_GetPageLayerByName("UI/Special_award"));
  Reward_ShowSpecil(201, 5000);
  const Page page = UI_GetPageLayerByName("UI/Special_award");
  // This page writes the amount without a thousands separator, unlike the item pop-up.
  EXPECT_EQ(UI_GetText(page, 652).getString(), "x5000");
  game.run(30);
  EXPECT_TRUE(zgame::Screen_Tap(UI_GetButton(page, 328)));
  EXPECT_FALSE(UI_GetPageLayerByName("UI/Special_award"));
}
