#include "store/DiamondShop.h"

#include "Enum/Cmd.h"
#include "UISystem/UIManager.h"
#include "core/Sound.h"
#include "host/Cjson.h"
#include "host/Log.h"
#include "host/Screen.h"
#include "protobuf/shop2.pb.h"
#include "store/Purchase.h"
#include "support/Game.h"

namespace {
constexpr char kShop[] = "UI/diamond_shop_new";

// Delivers three packs of one tab and one of another.
void DeliverPacks(Game& game) {
  protocol::IAPListInfo list;
  for (int id = 1; id <= 4; ++id) {
    protocol::IAPPackageInfo& pack = *list.add_list();
    pack.set_id(id);
    pack.set_kind(10 * id);
    pack.set_subscribe(id == 4);
    pack.set_title("Pack " + std::to_string(id));
    pack.set_productid("gold" + std::to_string(id));
  }
  game.deliver(IAP_LIST_RSP, list);
}
Node Row(int index) { return UI_GetListView(UI_GetPageLayerByName(kShop), "Packs").getItem(index); }
}  // namespace

// A player without enough diamonds can open the shop while it is open already.
TEST(DiamondShop, RestoresTheMusicEvenIfOpenedTwice) {
  Game game;
  Util_PlayMusic("city.mp3", true);
  for (int i = 0; i < 2; ++i) UI_CreatePageLayerByFileName(kShop);
  UI_ClosePageLayerByName(kShop);
  EXPECT_EQ(std::ranges::count(zgame::Notes(), "playMusic city.mp3 loop"), 2);
}

TEST(DiamondShop, OpensAtTheRequestedPack) {
  Game game;
  GameLogic_IapListReq();
  DeliverPacks(game);
  ASSERT_TRUE(UI_HasPageLayer(kShop));
  EXPECT_EQ(UI_GetText(Row(2), "Title").getString(), "Pack 3");
  EXPECT_FALSE(Row(3));
  EXPECT_TRUE(zgame::Screen_Tap(UI_GetListView(UI_GetPageLayerByName(kShop), "Tabs").getItem(1)));
  EXPECT_EQ(UI_GetText(Row(0), "Title").getString(), "Pack 4");
  MainMenuBar_SetForceTypeDiamondShop(0);
  g_IAPJumpKind = 40;
  GameLogic_IapListReq();
  DeliverPacks(game);
  EXPECT_EQ(UI_GetText(Row(0), "Title").getString(), "Pack 4");
  EXPECT_EQ(g_IAPJumpKind, 0);
}

// The game requests the list at the login, so that features can open the shop at a certain pack.
TEST(DiamondShop, LoadsItsPacksBeforeItOpens) {
  Game game;
  EXPECT_FALSE(DiamondShop_GoTo(40, "LC_OTHER_Bacchus_Festival_WP"));
  game.deliver(SECOND_MSG_FINISH);
  EXPECT_TRUE(game.wasSent(IAP_LIST_REQ));
  DeliverPacks(game);
  EXPECT_FALSE(UI_HasPageLayer(kShop));
  EXPECT_TRUE(DiamondShop_GoTo(40, "LC_OTHER_Bacchus_Festival_WP"));
  DeliverPacks(game);
  EXPECT_EQ(UI_GetText(Row(0), "Title").getString(), "Pack 4");
}

// The game also requests the list after a purchase, and must not open the shop then.
TEST(DiamondShop, StaysClosedDuringARefreshOfItsList) {
  Game game;
  GameLogic_IapListReq(false);
  DeliverPacks(game);
  EXPECT_FALSE(UI_HasPageLayer(kShop));
  GameLogic_IapListReq();
  DeliverPacks(game);
  EXPECT_TRUE(UI_HasPageLayer(kShop));
}

// The game requests the list in the background after each login, and when a new day begins.
TEST(DiamondShop, OpensDespiteABackgroundRequest) {
  Game game;
  GameLogic_IapListReq();
  Purchase_AskForPacks();
  DeliverPacks(game);
  EXPECT_TRUE(UI_HasPageLayer(kShop));
  UI_ClosePageLayerByName(kShop);
  DeliverPacks(game);
  EXPECT_FALSE(UI_HasPageLayer(kShop));
}

TEST(DiamondShop, OrdersOnlyOnePackAfterTwoFastTaps) {
  Game game;
  GameLogic_IapListReq();
  DeliverPacks(game);
  MaiMenuBar_IAPListPrice(zgame::Cjson::Create(R"({"cmd":"skuDetails","gold2":"4,99 EUR"})"));
  const Button buy = UI_GetButton(Row(1), "Buy");
  EXPECT_EQ(buy.getTitleText(), "4,99 EUR");
  EXPECT_TRUE(zgame::Screen_Tap(buy));
  zgame::Screen_Tap(buy);
  EXPECT_EQ(game.count(IAP_SIGN_REQ), 1);
  EXPECT_EQ(game.sent<protocol::IAPCommonReq>(IAP_SIGN_REQ).packageid(), 2);
}
