/*
 * Plays the part of both player and server for the hero hall. Each test builds a City, delivers
 * heroes as messages, opens the hall and taps its nodes, then reads the rows or the request that
 * was sent. Rows and Shown look the list up anew on each call, so they stay usable after a message
 * has changed it. Strong gives each hero the stamina that decides its place in the list, and
 * SendArmy sets the army formation that the last test changes.
 */
#include "hero/HeroDetail.h"
#include "hero/HeroHall.h"

#include "Enum/DataFile.h"
#include "UISystem/UI.h"
#include "core/GameData.h"
#include "core/Host.h"
#include "hero/Growth.h"
#include "hero/HallPage.h"
#include "hero/HeroPieces.h"
#include "host/AccountData.h"
#include "host/Screen.h"
#include "protobuf/hero2.pb.h"
#include "protobuf/herofight.pb.h"
#include "support/City.h"
#include "support/Heroes.h"

using protocol::BaseHero;

namespace {
constexpr int kComposable = 194250;  // stored in the row of a hero that can be composed

ListView Rows() { return UI_GetListView(HeroHall(), "Heroes"); }
// The user data of a row is a hero id or kComposable, so one comparison checks both the content
// and the order of the list.
std::vector<int> Shown() {
  std::vector<int> heroes;
  for (const Node& row : Rows().getItems()) heroes.push_back(row.getIntUserData());
  return heroes;
}

BaseHero Strong(int id, int stamina) {
  BaseHero hero = MakeHero(id);
  SetProperty(*hero.mutable_properties(), HERO_HP, stamina);
  return hero;
}

void SendArmy(Game& game, std::vector<int> heroes) {
  protocol::SyncHeroMiscFunc sync;
  protocol::MiscFuncHeroList& army = *sync.add_list();
  army.set_func(HERO_SLG_FORMATION);
  for (const int hero : heroes) {
    protocol::PosHero& entry = *army.add_posherolist();
    // The entry has been added already, so the size minus one is its own index: heroes 1, 77 and 4
    // get positions 0, 1 and 2.
    entry.set_pos(army.posherolist_size() - 1);
    entry.set_heroid(hero);
  }
  game.deliver(SYNC_HERO_MISCFUNC, sync);
}
}  // namespace

TEST(HeroHall, ListsComposableHeroesFirstAmongTheOwnHeroes) {
  City game;
  Deliver(game, {Strong(1, 10), Strong(2, 30)});
  Hero_InitHeroPieces();
  // Hero 4 costs ten of item 5004, so 9 is the last amount at which it can't be composed.
  GetAccountData().UpdateProItemData(5004, 9);
  EXPECT_FALSE(Hero_Hall_CheckHeroCanCompose());
  Hero_Hall_Open(2);
  EXPECT_EQ(Rows().getItems().size(), 9u);  // the game has eleven heroes, and the player owns two
  GetAccountData().UpdateProItemData(5004, 10);
  EXPECT_TRUE(Hero_Hall_CheckHeroCanCompose());
  Items_Changed();
  // Hero 4 can be composed now and has left this tab, so 9 rows become 8. It appears as the first
  // row of Tab1 instead.
  EXPECT_EQ(Rows().getItems().size(), 8u);

  ASSERT_TRUE(game.tap(kHeroHall, "Tab1"));
  EXPECT_EQ(Shown(), (std::vector{kComposable, 2, 1}));
  EXPECT_TRUE(zgame::Screen_Tap(UI_GetNode(Rows().getItem(0), "Summon")));
  EXPECT_EQ(game.sent<protocol::CompHeroReq>(COMP_HERO_REQ).heroid(), 4);
  game.deliver(COMP_HERO_ACK, Strong(4, 20));
  // The composed hero takes its place by stamina: 20 lies between the 30 of hero 2 and the 10 of
  // hero 1.
  EXPECT_EQ(Shown(), (std::vector{2, 4, 1}));
  EXPECT_EQ(Hero_Hall_FindNextHeroID(2), 4);
  // Hero 2 is the first row, so there is no hero before it, and the result is 0.
  EXPECT_EQ(Hero_Hall_FindNextHeroID(2, false), 0);
}

TEST(HeroHall, RefreshesDoNotMoveRedDotsOrTrainingRanks) {
  City game;
  BaseHero hero = Strong(1, 10);
  hero.set_level(30);
  Deliver(game, {hero});
  // Gives the player plenty of everything, so that hero 1 can be improved and its red dot shows.
  // The item ids have gaps, and only those found in the item table are used.
  for (int item = 1; item < 20000; ++item)
    if (GetGameData(DataFileItem, item)) GetAccountData().UpdateProItemData(item, 1'000'000);
  Hero_Hall_Open();
  // Finds the row again on each call, since a refresh may have replaced its nodes. The red dot
  // comes first, then the rank icons.
  const auto marks = [] {
    std::vector<Node> marks = {UI_GetNode(Rows().getItem(0), "RedPoint")};
    for (const Node& child : UI_GetNode(Rows().getItem(0), "TrainRank").getChildren()) marks.push_back(child);
    return marks;
  };
  ASSERT_TRUE(marks()[0].isVisible());
  const std::vector<Node> first = marks();
  std::vector<Point> places;
  for (const Node& mark : first) places.push_back(mark.getPosition());
  // Steps of 0.37 seconds let the refreshes meet a running animation in many different phases. If
  // a refresh took the current place of a mark for its resting place, the error would add up over
  // 30 rounds.
  for (int i = 0; i < 30; ++i) {
    game.run(0.37);
    Heroes_Changed();
  }
  const std::vector<Node> now = marks();
  ASSERT_EQ(now.size(), places.size());
  for (size_t i = 0; i < places.size(); ++i) {
    EXPECT_EQ(now[i].getPosition().x, places[i].x);
    // A mark may be caught in the middle of its vertical movement, so y has a tolerance of about
    // 10, while x must be exact.
    EXPECT_NEAR(now[i].getPosition().y, places[i].y, 10.01);
  }
}

TEST(HeroHall, KeepsTheSelectedOrderAfterClosing) {
  City game;
  Deliver(game, {Strong(1, 10), Strong(2, 30), Strong(4, 20)});  // infantry, archers, cavalry
  Hero_Hall_Open();
  ASSERT_TRUE(game.tap(kHeroHall, "Sort"));
  game.run(0.2);
  ASSERT_TRUE(game.tap(kHeroHall, "Order3"));
  // This isn't the order by power, which would be 2, 4, 1: the cavalry comes first, then the
  // infantry before the archers, although hero 2 has more stamina than hero 1.
  EXPECT_EQ(Shown(), (std::vector{4, 1, 2}));
  EXPECT_TRUE(UI_GetNode(HeroHall(), "Orders").isVisible());
  // Choosing an order leaves the panel open. The tap beside it closes it, and the panel needs a
  // moment to disappear.
  ASSERT_TRUE(game.tap(kHeroHall, "Catcher"));
  game.run(0.5);
  EXPECT_FALSE(UI_GetNode(HeroHall(), "Orders").isVisible());
  Hero_Detail_Close();  // the tap has also opened the page of the hero below the panel
  ASSERT_TRUE(game.tap(kHeroHall, "Close"));
  game.run(0.5);
  Hero_Hall_Open();
  EXPECT_EQ(Shown(), (std::vector{4, 1, 2}));
}

TEST(HeroHall, ReplacesAHeroOfTheArmyFormation) {
  City game;
  Deliver(game, {Strong(1, 10), Strong(2, 30), Strong(4, 20)});
  SendArmy(game, {1, 77, 4});  // the player doesn't own hero 77
  Hero_Hall_Open();
  // Hero 2 has the most stamina and so stands in row 0. It is the one hero who isn't in the army
  // yet.
  ASSERT_TRUE(zgame::Screen_Tap(UI_GetNode(Rows().getItem(0), "ToBattle")));
  const ListView places = UI_GetListView(UI_GetPageLayerByName("UI/Hero_ChgSLGHero"), "Heroes");
  // Hero 77 gets no row, so row 1 of this page is position 2 of the formation. The request must
  // translate the row back and keep 77 where it was: {1, 77, 2}.
  ASSERT_EQ(places.getItems().size(), 2u);
  ASSERT_TRUE(zgame::Screen_Tap(UI_GetNode(places.getItem(1), "Change")));
  const auto request = game.sent<protocol::MiscFuncHeroList>(SET_HERO_MISCFUNC_REQ);
  EXPECT_EQ(std::vector<int>(request.herolist().begin(), request.herolist().end()), (std::vector{1, 77, 2}));

  // The answer names only the function and no heroes, so the new formation has to arrive before
  // it.
  SendArmy(game, {1, 77, 2});
  protocol::MiscFuncAck answer;
  answer.set_func(HERO_SLG_FORMATION);
  game.deliver(SET_HERO_MISCFUNC_ACK, answer);
  EXPECT_TRUE(UI_GetNode(Rows().getItem(0), "InArmy").isVisible());
  // The row has been refreshed several times, but the effects must not pile up in it.
  EXPECT_EQ(UI_GetNode(Rows().getItem(0), "Effect").getChildrenCount(), 1);
}
