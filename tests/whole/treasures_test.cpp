#include "Halidom/Treasures.h"
#include "Halidom/Lists.h"
#include "Halidom/MainPage.h"
#include "support/Online.h"

// It needs no key: the very first draw is free, and brings one.
TEST(Treasures, ANewLordDrawsHisFirst) {
  Online game;
  ASSERT_TRUE(game.enterCity());
  Halidom_ListReq();  // as his gallery does, once it stands
  ASSERT_TRUE(game.until([] { return UI_HasPageLayer(kHalidomMain); }, 10));
  ASSERT_TRUE(game.until([] { return !UI_HasPageLayer("UI/Waiting_connect"); }, 10));
  EXPECT_TRUE(Halidom_GetOwnList().empty());
  ASSERT_TRUE(game.tap(kHalidomMain, "ToChest"));
  ASSERT_TRUE(game.until([] { return UI_HasPageLayer("UI/Ui_Halidom_Lottery"); }, 10));
  game.run(1);
  ASSERT_TRUE(game.tap("UI/Ui_Halidom_Lottery", "Free"));
  ASSERT_TRUE(game.until([] { return !Halidom_GetOwnList().empty(); }, 10));
  EXPECT_TRUE(Treasure_Get(Halidom_GetOwnList()[0]).isNew);
  ASSERT_TRUE(game.until([] { return UI_HasPageLayer("UI/ui_bag_usemoreboxs"); }, 20));
  EXPECT_FALSE(UI_GetNode(UI_GetPageLayerByName("UI/Ui_Halidom_Lottery"), "Free").isShown()) << "once a day";
}
