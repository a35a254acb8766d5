#include "Enum/Cmd.h"
#include "Enum/Item.h"
#include "core/AccountData.h"
#include "practice/Device.h"
#include "support/Online.h"
#include "outside/DiamondShop.h"

namespace {
constexpr char kShop[] = "UI/diamond_shop_new";
}  // namespace

// The store holds the receipt until the server has it; however often the connection goes, the goods come once.
TEST(Purchase, APackThatIsPaidComesOnce) {
  for (const int lost : {int{0}, int{IAP_SIGN_RSP}, int{IAP_FINISH_RSP}, int{IAP_SYNC_SEQ}}) {
    SCOPED_TRACE(lost);
    Online game;
    practice::Device device;
    const auto onFrame = game.onFrame;
    game.onFrame = [&] {
      onFrame();
      device.Poll();
    };
    ASSERT_TRUE(game.enterCity());
    const int64_t diamonds = AccountData_GetResNumByType(RES_DIAMOND);
    MaiMenuBar_ClickDiamondShop();
    ASSERT_TRUE(game.until([] { return UI_HasPageLayer(kShop); }));
    game.run(1);
    const Button buy = UI_GetButton(UI_GetListView(UI_GetPageLayerByName(kShop), "Packs").getItem(0), "Buy");
    EXPECT_EQ(buy.getTitleText(), "US$0.99");
    game.server.cutInside = lost;
    EXPECT_TRUE(zgame::Screen_Tap(buy));
    game.run(5);
    if (lost) {
      const Page dialog = UI_GetPageLayerByName("UI/ui_messageBoxHyperlink");
      ASSERT_TRUE(dialog);
      EXPECT_TRUE(zgame::Screen_Tap(UI_GetButton(dialog, 1487)));
      game.run(60);
    }
    const bool paid = lost != IAP_SIGN_RSP;
    EXPECT_EQ(AccountData_GetResNumByType(RES_DIAMOND), diamonds + (paid ? 100 : 0));
    EXPECT_EQ(device.receipts(), 0u);
  }
}
