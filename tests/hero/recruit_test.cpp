/*
 * Tests the recruitment page with the server's messages made by hand. Offer announces one kind of
 * recruitment with its waiting time and costs, a tap on its row sends a request or opens a message
 * box, and Win answers the request with a hero. The offers differ only in kind and waiting time,
 * so these and the player's coins decide what a tap does.
 */
#include "UISystem/UI.h"
#include "core/Host.h"
#include "hero/Employ.h"
#include "hero/EmployShow.h"
#include "host/AccountData.h"
#include "host/Screen.h"
#include "protobuf/hero2.pb.h"
#include "support/City.h"
#include "support/Heroes.h"

namespace {
constexpr char kPage[] = "UI/Hero_Employ", kHero[] = "UI/Hero_Employ_ShowHero", kItem[] = "UI/Hero_Employ_ShowItem";
constexpr int kCoins = 4007;

// The waiting time is relative to the arrival of the message, and 0 means that the recruitment is
// free at once.
void Offer(Game& game, int kind, int64_t milliseconds) {
  protocol::EnlistInfoNtf offers;
  protocol::EnlistInfo& offer = *offers.add_info();
  offer.set_enlisttype(kind);
  offer.set_deltamsec(milliseconds);
  offer.set_costdiamond(1500);
  offer.mutable_costitem()->set_id(kCoins);
  offer.mutable_costitem()->set_amount(2);
  game.deliver(ENLIST_NTF, offers);
}
Node Row(int index = 0) { return UI_GetListView(UI_GetPageLayerByName(kPage), "Offers").getItem(index); }

// With pieces, the hero is turned into that many of item 5001. With 0, the conversion has neither
// an id nor an amount.
void Win(Game& game, int pieces) {
  protocol::EnlistAck answer;
  protocol::EnlistAwardHero& won = *answer.add_award()->add_awardhero();
  won.mutable_hero()->set_id(1);
  won.mutable_hero()->set_quality(3);
  won.mutable_convertpiece()->set_id(pieces ? 5001 : 0);
  won.mutable_convertpiece()->set_amount(pieces);
  game.deliver(ENLIST_ACK, answer);
}
}  // namespace

TEST(Recruitment, AsksOnlyBeforePayingDiamonds) {
  struct Case {
    int kind;
    int64_t wait;
    int coins;
    bool asks;
  };
  // The normal kind doesn't ask even while it has to wait. The diamond kind asks when it has to
  // wait and the player has no coins. The rich kind asks although there are coins and no waiting
  // time.
  const Case cases[] = {{ENLIST_TYPE_NORMAL_ONCE, 0, 0, false},      {ENLIST_TYPE_NORMAL_ONCE, 60'000, 0, false},
                        {ENLIST_TYPE_DIAMOND_ONCE, 0, 0, false},     {ENLIST_TYPE_DIAMOND_ONCE, 60'000, 1, false},
                        {ENLIST_TYPE_DIAMOND_ONCE, 60'000, 0, true}, {ENLIST_TYPE_RICH_ONCE, 0, 5, true}};
  for (const Case& test : cases) {
    // Each case needs a new game, or a message box or request of the case before would count
    // again.
    City game;
    GetAccountData().UpdateProItemData(kCoins, test.coins);
    Offer(game, test.kind, test.wait);
    Hero_Employ_Open();
    ASSERT_TRUE(zgame::Screen_Tap(UI_GetNode(Row(), "Recruit")));
    EXPECT_EQ(UI_HasPageLayer("UI/ui_messageBox"), test.asks) << test.kind << " " << test.wait;
    // The request must wait until the player has agreed, so there is either a message box or a
    // request.
    EXPECT_EQ(game.wasSent(ENLIST_REQ), !test.asks) << test.kind << " " << test.wait;
  }
}

TEST(Recruitment, BecomesFreeWhenItsWaitingTimeEnds) {
  City game;
  Offer(game, ENLIST_TYPE_DIAMOND_ONCE, 10'000);
  game.run(6);
  Hero_Employ_Open();
  // The time has been running since the offer arrived, not since the page was opened: 10 - 6 = 4
  // seconds are left.
  EXPECT_NEAR(UI_GetTextBMFont(Row(), "TimeLeft").getRemainTime(), 4, 0.1);
  EXPECT_FALSE(UI_GetNode(Row(), "Free").isVisible());
  // After 11 seconds the waiting time is over. The open page has to notice this by itself, as no
  // new message comes.
  game.run(5);
  EXPECT_TRUE(UI_GetNode(Row(), "Free").isVisible());
  ASSERT_TRUE(zgame::Screen_Tap(UI_GetNode(Row(), "Recruit")));
  EXPECT_EQ(game.sent<protocol::EnlistReq>(ENLIST_REQ).enlisttype(), ENLIST_TYPE_DIAMOND_ONCE);
}

TEST(Recruitment, ConvertsAnOwnedHeroToFragments) {
  City game;
  Offer(game, ENLIST_TYPE_NORMAL_ONCE, 0);
  Hero_Employ_Open();
  ASSERT_TRUE(zgame::Screen_Tap(UI_GetNode(Row(), "Recruit")));
  Win(game, 10);
  EXPECT_FALSE(game.tap(kHero, "Back"));  // the animation hasn't ended
  game.run(1);
  // The Ok button stays hidden for this hero, and the back key leads on to the page with the
  // fragments.
  EXPECT_FALSE(UI_GetNode(UI_GetPageLayerByName(kHero), "Ok").isVisible());
  zgame::Screen_ReleaseKey(zgame::Key_Back);
  game.run(1);
  ASSERT_TRUE(UI_HasPageLayer(kItem));
  UI_ClosePageLayerByName(kItem);  // as the back key does
  game.run(1);
  ASSERT_TRUE(zgame::Screen_Tap(UI_GetNode(Row(), "Recruit")));
  // If the page were still busy with the first recruitment after the item page has closed, the
  // second tap would send nothing.
  EXPECT_EQ(game.count(ENLIST_REQ), 2);
}
