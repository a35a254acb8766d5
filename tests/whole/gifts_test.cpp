// Gifts that players receive without paying, from the practice server.
#include "Enum/City.h"
#include "Enum/Cmd.h"
#include "Enum/EventType.h"
#include "Enum/MenuBar.h"
#include "UISystem/UI.h"
#include "core/City.h"
#include "core/Flags.h"
#include "core/Host.h"
#include "core/Packet.h"
#include "event/gifts/OnLinePacket.h"
#include "gamestate/Reconnect.h"
#include "host/AccountData.h"
#include "host/Clock.h"
#include "host/Screen.h"
#include "host/calls.h"
#include "outside/MainMenuBar.h"
#include "practice/events/Events.h"
#include "support/Online.h"

namespace {
constexpr char kBar[] = "UI/ui_mainmenubar";
// The button's visibility stands for an unclaimed gift, so a test can wait for it to vanish after
// a claim.
bool CanSignIn() { return UI_GetNode(UI_GetPageLayerByName(kBar), MenuBar::kSignIn).isShown(); }
// Waits up to 5 seconds for the page, then searches for the control inside the day's row, because
// the rows use the same control names.
bool TapInRow(Game& game, const char* page, const char* day, const char* control) {
  game.until([=] { return UI_HasPageLayer(page); }, 5);
  return zgame::Screen_Tap(UI_GetNode(UI_GetNode(UI_GetPageLayerByName(page), day), control));
}
}  // namespace

TEST(Gifts, OpenSignInPageOffersTheNextDay) {
  // It is static so that the lambda below can use it without a capture.
  static constexpr char kPage[] = "UI/ui_Signin";
  Online game;
  ASSERT_TRUE(game.enterCity());
  // The three counts are added up, so a gift of any of these items raises the sum.
  const auto owned = [] { return Util_GetItemCount(201) + Util_GetItemCount(202) + Util_GetItemCount(301); };
  EXPECT_TRUE(game.tap(kBar, MenuBar::kSignIn));
  // The page is opened once, before the loop. The second round therefore proves that an open page
  // offers the new day by itself.
  for (const char* day : {"Day1", "Day2"}) {
    const int64_t items = owned();
    EXPECT_TRUE(game.until([] { return UI_GetNode(UI_GetPageLayerByName(kPage), "Claim").isVisible(); }, 5)) << day;
    EXPECT_TRUE(TapInRow(game, kPage, day, "Icon"));
    EXPECT_TRUE(game.until([&] { return owned() > items; }, 5)) << day;
    game.run(5);
    // This step is in seconds, 86'400 for a day, while Clock_Set takes milliseconds.
    zgame::Clock_Step(24 * 3600);
  }
}

TEST(Gifts, PlayerOfANewKingdomUsesItsSignInPage) {
  Online game;
  ASSERT_TRUE(game.enterCity());
  // The value changes on the server's role only. The player logs out and in again so that the
  // client can receive it.
  game.server.world.roles.at(GetAccountData().GetPlayerUserID()).firstServer = 12;
  Gamelogic_Logout();
  ASSERT_TRUE(game.enterCity());
  EXPECT_TRUE(game.tap(kBar, MenuBar::kSignIn));
  EXPECT_TRUE(TapInRow(game, "UI/ui_NewServerSignin", "Day1", "Icon"));
  EXPECT_TRUE(game.until([] { return !CanSignIn(); }, 5));
}

TEST(Gifts, OnlineChestRefills) {
  Online game;
  ASSERT_TRUE(game.enterCity());
  // The first round claims a chest, and the second passes only if another one appears within the
  // 70 seconds.
  for (int chest = 0; chest < 2; ++chest) {
    EXPECT_TRUE(game.until(OnLinePacket_NeedShow, 70));
    OnLinePacket_SendMsg();
    EXPECT_TRUE(game.until([] { return !OnLinePacket_NeedShow(); }, 5));
    game.run(5);
  }
}

TEST(Gifts, RatingIsRememberedAfterALogin) {
  Online game;
  ASSERT_TRUE(game.enterCity());
  Packet_Cmd(RECOMMEND_PRIZE_REQ);
  EXPECT_TRUE(game.until([] { return Util_CheckHasUserMisc(USER_MISC_BIT_RECOMMEND); }, 5));
  Gamelogic_Logout();
  ASSERT_TRUE(game.enterCity());
  // There is no waiting here: the flag must already be set when the city has been entered.
  EXPECT_TRUE(Util_CheckHasUserMisc(USER_MISC_BIT_RECOMMEND));
}

// The letters arrive even if the player never opens the event's page.
TEST(Gifts, LevelUpRewardsArriveByLetter) {
  Online game;
  ASSERT_TRUE(game.enterCity());
  // The deed is reported directly to the server's session, so the test needs no real construction.
  game.server.sessions().front()->Did({practice::Deed::Build});
  EXPECT_TRUE(game.tap(kBar, MenuBar::kMails));
  EXPECT_TRUE(game.until(
      [] {
        // Other letters may be in the list, so one with the event's title is enough, at any
        // position.
        return std::ranges::any_of(
            UI_GetListView(UI_GetPageLayerByName("UI/Mail_Main_List"), "Mails").getItems(), [](const Node& mail) {
              return UI_GetText(mail, "Title").getString() == practice::EventName(SOLO_EVENT_LEVEL_UP);
            });
      },
      5));
}
