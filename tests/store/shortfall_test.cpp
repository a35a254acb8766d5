/*
 * Checks what happens when the player lacks resources, diamonds or items. For resources and
 * diamonds, a dialog opens, and its right button can lead to a page with more of what is missing.
 * For items, the stock is used first and the rest is bought, which splits one call into up to two
 * requests.
 */
#include "store/Shortfall.h"
#include "Enum/Cmd.h"
#include "Enum/ErrorCode.h"
#include "Enum/Item.h"
#include "UISystem/ItemUse.h"
#include "UISystem/UIManager.h"
#include "core/AccountData.h"
#include "core/Host.h"
#include "host/AccountData.h"
#include "protobuf/item.pb.h"
#include "support/Game.h"

namespace {
constexpr char kDialog[] = "UI/ui_messageBox";

// Needs the dialog to be open already, and reads only the first child of its text layout.
std::string DialogText() {
  return RichText(UI_GetLayout(UI_GetPageLayerByName(kDialog), "Text").getChildren().at(0)).getString();
}
}  // namespace

TEST(Shortfall, OffersMoreOfTheMissingResource) {
  // A lack of diamonds has no page of its own here: it leads to the one for food.
  const std::pair<int, int> cases[] = {{ErrorCode::COIN_LIMIT, RES_COIN},   {ErrorCode::FOOD_LIMIT, RES_FOOD},
                                       {ErrorCode::STONE_LIMIT, RES_STONE}, {ErrorCode::IRON_LIMIT, RES_IRON},
                                       {ErrorCode::WOOD_LIMIT, RES_WOOD},   {ErrorCode::DIAMOND_LIMIT, RES_FOOD}};
  for (const auto& [code, resource] : cases) {
    Game game;
    // The amount of 7 shows which resource the page was opened for.
    AccountData_SetResNumByType(resource, 7);
    Util_ResourceNotEnough("not enough", code);
    EXPECT_EQ(DialogText(), "not enough");
    game.run(0.4);
    EXPECT_TRUE(game.tap(kDialog, "Right"));
    EXPECT_EQ(UI_GetText(UI_GetPageLayerByName("UI/Material_List"), "Amount").getString(), "7");
  }
}

TEST(Shortfall, ShowsTheServersTextOnlyForARefusedRequest) {
  Game game;
  Util_DiamondNotEnough("too dear", BUY_ITEM_REQ);
  EXPECT_EQ(DialogText(), "too dear");
  // Closing the first dialog makes sure that the next text comes from a new one.
  UI_ClosePageLayerByName(kDialog);
  Util_DiamondNotEnough("too dear");
  EXPECT_EQ(DialogText(), "LC_ALERT_diamond_limit");
}

TEST(ItemUse, BuysMissingItemsAndSendsTheParameterOnce) {
  // The player owns 3 of the item. A count of 5 therefore uses 3 and buys 2, while zero and
  // negative counts send nothing.
  struct {
    int count, used, bought;
  } const cases[] = {{5, 3, 2}, {3, 3, 0}, {2, 2, 0}, {0, 0, 0}, {-1, 0, 0}};
  for (const auto& [count, used, bought] : cases) {
    Game game;
    GetAccountData().UpdateProItemData(7, 3);
    Util_UseAndBuyItem(7, count, "x,y");
    ASSERT_EQ(game.wasSent(USE_ITEM_REQ), used > 0);
    ASSERT_EQ(game.wasSent(BUY_ITEM_REQ), bought > 0);
    if (used > 0) {
      const auto use = game.sent<protocol::UseItemInfo>(USE_ITEM_REQ);
      EXPECT_EQ(use.itemcnt(), used);
      // The parameter must take effect once. If items are bought, the purchase carries it and the
      // use request leaves it empty.
      EXPECT_EQ(use.param(), bought > 0 ? "" : "x,y");
    }
    if (bought > 0) {
      const auto buy = game.sent<protocol::BuyItemInfo>(BUY_ITEM_REQ);
      EXPECT_EQ(buy.cnt(), bought);
      EXPECT_EQ(buy.operation(), 1);
      EXPECT_EQ(buy.param(), "x,y");
    }
  }
}
