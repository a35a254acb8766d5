/*
 * Tests three helpers for choosing things: which experience items to use up, where an item can be
 * obtained, and which bonuses to filter by. The first is plain calculation over the item table and
 * the amounts owned, while the other two open pages whose rows are tapped and whose callbacks
 * report the result.
 */
#include <array>

#include "Enum/DataFile.h"
#include "UISystem/Attribute.h"
#include "UISystem/ChooseBuffs.h"
#include "UISystem/ExpItems.h"
#include "UISystem/ItemSource.h"
#include "UISystem/UIManager.h"
#include "core/Host.h"
#include "host/AccountData.h"
#include "host/DataManager.h"
#include "host/Screen.h"
#include "protobuf/titan3.pb.h"
#include "support/Game.h"
#include "support/Tables.h"

TEST(ExpItems, TakesItemsInOrderUntilTheExperienceIsEnough) {
  Game game;
  Tables tables;
  tables.items("ID,INT_OpValue\n1,100\n2,500\n3,1000\n4,0\n");
  // Item 9 is not in the table and item 4 is worth 0. Both come before the useful items, so they
  // must not stop the search.
  constexpr std::array ids{9, 4, 1, 2, 3};
  struct Case {
    std::vector<std::pair<int, int>> owned;
    int64_t need;
    std::vector<ItemCount> taken;
    bool enough;
  };
  // In the first case 3 * 100 + 1 * 500 = 800, so one item worth 1000 covers the missing 200. In
  // the fourth, all 7 worthless items are taken and add nothing, then 3 * 100 covers 201.
  for (const Case& t : std::vector<Case>{
           {{{1, 3}, {2, 1}, {3, 2}}, 1000, {{1, 3}, {2, 1}, {3, 1}}, true},
           {{{1, 3}, {2, 1}}, 1000, {{1, 3}, {2, 1}}, false},
           {{{1, 3}, {2, 1}}, 300, {{1, 3}}, true},
           {{{4, 7}, {1, 3}}, 201, {{4, 7}, {1, 3}}, true},
           {{{9, 7}}, 1, {}, false},
       }) {
    // Amounts from the previous case would otherwise still count as owned.
    for (const int id : ids) GetAccountData().UpdateProItemData(id, 0);
    for (const auto& [id, count] : t.owned) GetAccountData().UpdateProItemData(id, count);
    const ExpItems chosen = ExpItemsFor(ids, t.need);
    EXPECT_EQ(chosen.items, t.taken) << t.need;
    EXPECT_EQ(chosen.enough, t.enough) << t.need;
  }
}

TEST(ItemSource, ListsOnlySourcesThatAFeatureHandles) {
  Game game;
  Tables tables;
  tables.items("ID,STR_LC_T,GetPath\n1,Gem,0#1;3#44;77#5;2\n2,Coin,0\n");
  int went = 0;
  const auto own = [&](int kind, int value) -> ItemWay {
    if (kind != 77) return {};
    return {"own.png", "Own way", [&went, value] { went = value; }};
  };
  EXPECT_FALSE(ItemSource_Open(99, {}));
  const ListView list = UI_GetListView(ItemSource_Open(1, ItemSource_Ways(1, own)), "List");
  // Item 1 lists four sources but gets three rows. The row at index 1 is the one of kind 77, whose
  // value 5 reaches the callback of the test's own handler.
  ASSERT_EQ(list.getItemsCount(), 3);
  EXPECT_EQ(UI_GetImageView(list.getItem(0), "Picture").getTexture(), "ui_button_giftpacks.png");
  ASSERT_TRUE(zgame::Screen_Tap(UI_GetNode(list.getItem(1), "Go")));
  EXPECT_EQ(went, 5);
  EXPECT_TRUE(UI_GetNode(ItemSource_Open(2, ItemSource_Ways(2, own)), "Special").isVisible());
}

TEST(ChooseBuffs, AllowsOneToThreeBonuses) {
  Game game;
  constexpr char kPage[] = "UI/Gear_Filter";
  // The -1 is no valid choice, so it shows whether the callback has run.
  ChosenBuffs done{-1};
  ChooseBuffs({{1, "A"}, {2, "B"}, {3, "C"}, {4, "D"}}, {2}, true, [&](const ChosenBuffs& chosen) { done = chosen; });
  const auto choose = [&](int row) {
    ASSERT_TRUE(zgame::Screen_Tap(UI_GetNode(UI_GetListView(UI_GetPageLayerByName(kPage), "List").getItem(row), "Choose")));
  };
  // Bonus 2 starts out chosen and sits in row 1, so this tap removes it and leaves nothing to
  // confirm.
  choose(1);
  ASSERT_TRUE(game.tap(kPage, "Confirm"));
  EXPECT_EQ(done, ChosenBuffs{-1}) << "confirmed without a bonus";
  // The rows hold bonuses 4, 1, 3 and 2. The fourth tap is ignored because three are already
  // chosen, and the result keeps the order of the taps.
  for (const int row : {3, 0, 2, 1}) choose(row);
  ASSERT_TRUE(game.tap(kPage, "Confirm"));
  EXPECT_EQ(done, (ChosenBuffs{4, 1, 3}));
  EXPECT_FALSE(UI_HasPageLayer(kPage));
}
