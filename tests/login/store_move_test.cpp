/*
 * Checks the pages that offer a move to another store, from the offer to the claimed reward or the
 * mail steps. OfferMove passes the status and items on and asks for the page; the status and the
 * senate level then decide which page opens, if one does. The later tests run the game for a
 * moment before they use the page's buttons and lists.
 */
#include "Enum/Cmd.h"
#include "Enum/Edition.h"
#include "UISystem/Changed.h"
#include "UISystem/UIManager.h"
#include "host/Screen.h"
#include "login/PlatformLogin.h"
#include "login/StoreMove.h"
#include "protobuf/common.pb.h"
#include "protobuf/login.pb.h"
#include "support/City.h"

namespace {
constexpr char kMove[] = "UI/Amazon_GetOutTips", kClaim[] = "UI/Amazon_GetOutSuccAward",
               kMail[] = "UI/Amazon_GetOutMailPathProcess";

// Offers items 201 and 202, three of each. The city must exist before, because its senate level
// counts when the page is asked for.
void OfferMove(int status) {
  protocol::AWSQuit move;
  move.set_status(status);
  for (int i = 0; i < 2; ++i) {
    move.add_items()->set_id(201 + i);
    move.mutable_items(i)->set_amount(3);
  }
  Amazon_GetOut_SetAmazonToGoogleTipsInfo(Held<protocol::AWSQuit>(move));
  Amazon_GetOut_Show();
}
}  // namespace

TEST(StoreMove, IsOfferedFromSenateLevelFive) {
  // The same status at levels 5 and 4 pins down the limit. The last two cases show that a
  // sufficient level doesn't open a page by itself.
  const struct {
    int status, senate;
    const char* page;
  } cases[] = {{AWS_HAVE_AWARD, 5, kMove},
               {AWS_CAN_AWARD, 5, kClaim},
               {AWS_HAVE_AWARD, 4, ""},
               {AWS_AWARDED, 5, ""},
               {AWS_NO_AWARD, 5, ""}};
  for (const auto& test : cases) {
    City game{{MainCity_Type_Senate, test.senate}};
    OfferMove(test.status);
    // An empty name equals neither page, so those cases require both to stay closed.
    for (const char* page : {kMove, kClaim}) EXPECT_EQ(UI_HasPageLayer(page), page == std::string(test.page)) << test.status;
  }
}

TEST(StoreMove, ClaimsItsReward) {
  City game{{MainCity_Type_Senate, 5}};
  GetAccountData().SetPlayerUserID(1001);
  OfferMove(AWS_CAN_AWARD);
  game.run(1);
  const Page page = UI_GetPageLayerByName(kClaim);
  const Layout rewards = UI_GetLayout(page, 3);
  EXPECT_TRUE(UI_GetNode(rewards, 12).isShown());
  EXPECT_FALSE(UI_GetNode(rewards, 13).isShown());
  EXPECT_TRUE(zgame::Screen_Tap(UI_GetButton(page, 22)));
  EXPECT_EQ(game.sent<protocol::SingleInt64>(AWS_TRANSFER_AWARD_REQ).id(), 1001);
  game.deliver(AWS_TRANSFER_AWARD_ACK);
  // The response has to close the reward page as well as the waiting page that blocks input.
  EXPECT_FALSE(UI_HasPageLayer(kClaim));
  EXPECT_FALSE(UI_HasPageLayer("UI/Waiting_connect"));
}

TEST(StoreMove, LetsAGuestBindTheAccountOrUseMail) {
  City game{{MainCity_Type_Senate, 5}};
  OfferMove(AWS_HAVE_AWARD);
  game.run(1);
  const Node guest = UI_GetNode(UI_GetPageLayerByName(kMove), 24);
  EXPECT_TRUE(zgame::Screen_Tap(UI_GetButton(guest, 1)));
  EXPECT_TRUE(game.wasSent(FB_LOGIN_SHOW_REWARD_REQ));
  EXPECT_TRUE(zgame::Screen_Tap(UI_GetText(guest, 5)));
  game.run(1);
  const ListView steps = UI_GetListView(UI_GetPageLayerByName(kMail), 20);
  ASSERT_EQ(steps.getItems().size(), 4u);
  for (const Node& step : steps.getItems()) EXPECT_TRUE(step.isShown());
  EXPECT_TRUE(UI_GetButton(steps.getItem(1), 3).isShown());
  // Passing true changes the second step: its button gives way to the text.
  Amazon_GetOut_RefreshMailPathProcessPage(true);
  EXPECT_FALSE(UI_GetButton(steps.getItem(1), 3).isShown());
  EXPECT_TRUE(UI_GetText(steps.getItem(1), 5).isShown());

  // Setting the flag doesn't tell the open page about it, so Player_Changed has to follow.
  g_isGuestAcc = false;
  Player_Changed();
  EXPECT_TRUE(UI_GetNode(UI_GetPageLayerByName(kMove), 25).isVisible());
}
