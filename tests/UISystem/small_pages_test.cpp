#include "Constellation/ConstellationChest.h"
#include "UISystem/QuantityPage.h"
#include "UISystem/RedPacket.h"
#include "UISystem/UIManager.h"
#include "host/Screen.h"
#include "protobuf/gear3.pb.h"
#include "support/Game.h"
#include "support/Tables.h"

TEST(ConstellationChest, ShowsEqualOnesTogetherFourInARow) {
  Game game;
  google::protobuf::RepeatedPtrField<protocol::StarEquip> constellations;
  for (const auto& [id, level] : {std::pair{1, 0}, {1, 0}, {1, 1}, {2, 0}, {3, 0}, {4, 0}}) {
    protocol::StarEquip& constellation = *constellations.Add();
    constellation.set_id(id);
    constellation.set_level(level);
  }
  Util_StarAwardBoxGettedShow(constellations);
  const ListView list = UI_GetListView(UI_GetPageLayerByName("UI/ui_bag_usemoreboxs"), 1640);
  ASSERT_EQ(list.getItems().size(), 2u);
  std::string amounts;
  for (const Node& row : list.getItems()) {
    for (int cell = 1; cell <= 4; ++cell)
      if (const Node at = UI_GetNode(row, cell); at.isVisible()) amounts += UI_GetTextBMFont(at, 4).getString() + " ";
  }
  EXPECT_EQ(amounts, "x2 x1 x1 x1 x1 ");
}

TEST(QuantityPage, GivesTheCountThatItShows) {
  Game game;
  Tables tables;
  tables.items("ID,STR_LC_T,STR_PIC\n5,Shield,a.png\n");
  int chosen = 0;
  Util_ExchangeMoreOpen(5, 5, [&](int count) { chosen = count; });
  const Page page = UI_GetPageLayerByName("UI/ui_bag_buy");
  const EditBox field = UI_GetTextField(page, 29);
  for (const auto& [typed, count] : {std::pair{"9", "5"}, {"0", "1"}, {"x", "1"}, {"3", "3"}}) {
    EXPECT_TRUE(zgame::Screen_Type(field, typed));
    EXPECT_EQ(field.getString(), count) << typed;
  }
  for (int i = 0; i < 3; ++i) EXPECT_TRUE(zgame::Screen_Tap(UI_GetButton(page, 153)));
  EXPECT_TRUE(zgame::Screen_Tap(UI_GetButton(page, 155)));
  EXPECT_TRUE(zgame::Screen_Tap(UI_GetButton(page, 274)));
  EXPECT_EQ(chosen, 4);
  EXPECT_FALSE(UI_HasPageLayer("UI/ui_bag_buy"));
}

// Its page covers the screen and has no button to close it.
TEST(RedPacket, IsGoneOnceItsContentsAreShownAndWithoutAny) {
  Game game;
  const auto isOpen = [] { return UI_HasPageLayer("UI/UI_Reward_RedBag_Show"); };
  for (const ItemList& items : {ItemList{{5, 2}}, ItemList{}}) {
    Util_ShowRedBagOpen({.items = items});
    ASSERT_TRUE(isOpen());
    EXPECT_EQ(game.until([] { return UI_HasPageLayer("UI/UI_Reward_Item_Show"); }, 10), !items.empty());
    EXPECT_TRUE(game.until([&] { return !isOpen(); }, 10));
  }

  Util_ShowRedBagOpen({.items = {{5, 2}}});
  game.until([] { return UI_HasPageLayer("UI/UI_Reward_Item_Show"); }, 10);
  RewardShowManager_ShowItemReward({{6, 1}});
  game.run(10);
  EXPECT_TRUE(game.tap("UI/UI_Reward_RedBag_Show", 354));
  EXPECT_FALSE(isOpen());
}
