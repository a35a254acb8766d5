/*
 * Checks how requests for help and for the store leave the game: as JSON commands on Android, as
 * library calls on iOS, and as a dialog for one channel. Player sets up the platform and the
 * account data that go into these calls. The tests compare complete strings, so the order of the
 * fields matters too.
 */
#include "UISystem/SupportDesk.h"

#include "UISystem/AppStore.h"
#include "UISystem/UIManager.h"
#include "core/AccountData.h"
#include "core/Host.h"
#include "host/AccountData.h"
#include "host/Log.h"
#include "host/Platform.h"
#include "host/SupportDesk.h"
#include "host/ZGUtils.h"
#include "protobuf/account.pb.h"
#include "support/Game.h"

namespace {
constexpr char kDialog[] = "UI/ui_messageBox";
constexpr int kCafeBazaar = 105;

// A player with VIP level 5, from the kingdom with the server ID 3.
struct Player : Game {
  explicit Player(int platform) {
    zgame::Device().platform = platform;
    GetAccountData().SetPlayerUserID(77);
    GetAccountData().SetHomeServerID(3);
    protocol::VIPNtfInfo vip;
    vip.set_curlevel(5);
    AccountData_SetVipData(Held(vip));
  }
};
}  // namespace

TEST(SupportDesk, OpensTheConversationWhenAnAnswerIsUnread) {
  Player android(zgame::Platform_ANDROID);
  const std::string player = R"(,"uid":"77","serverid":"3","vipLevel":"5","filter":"vrh_vip_5"})";
  Util_Helpshift();
  EXPECT_EQ(zgame::SentPlatformCommands().back(), R"({"cmd":"HelpshiftshowFAQs")" + player);
  zgame::Platform_Answer(R"({"cmd":"HelpshiftMessageCount","count":2})");
  // The answer is processed in a frame. Without one, the next call would still find no unread
  // message.
  android.frames();
  Util_Helpshift();
  EXPECT_EQ(zgame::SentPlatformCommands().back(), R"({"cmd":"HelpshiftshowConversation")" + player);
  Util_HelpshiftWhenDisconnect();
  EXPECT_EQ(zgame::SentPlatformCommands().back(), R"({"cmd":"HelpshiftWhenDisconnect","uid":8000,"serverid":"3"})");
}

TEST(SupportDesk, CallsTheLibraryOnIOS) {
  Player ios(zgame::Platform_IOS);
  zgame::SupportDesk_SetUnread(1);
  Util_HelpshiftUpdateNewMessageCount();
  ios.frames(2);
  Util_Helpshift();
  EXPECT_EQ(zgame::Notes().back(),
            R"(showConversation 77 3 {"elva-custom-metadata":{"viplevel":"5","elva-tags":["vrh_vip_5"]}})");
}

TEST(SupportDesk, PersianEditionShowsContactDetailsInstead) {
  Player player(zgame::Platform_ANDROID);
  zgame::Device().channel = kCafeBazaar;
  Util_Helpshift();
  EXPECT_TRUE(UI_HasPageLayer(kDialog));
  EXPECT_TRUE(zgame::SentPlatformCommands().empty());
}

TEST(StorePage, UnknownItemOffersAnUpdateOnceInFiveMinutes) {
  Game game;
  // Asks for the store and returns whether the dialog appeared. It also confirms the dialog, so
  // that none is left over to be mistaken for a new one by the next call.
  const auto isOffered = [&] {
    Util_ItemIDNotFoundAndGoToStore();
    game.run(0.4);
    const bool offered = UI_HasPageLayer(kDialog);
    if (offered) game.tap(kDialog, 1487);
    return offered;
  };
  EXPECT_TRUE(isOffered());
  EXPECT_EQ(zgame::OpenedAddresses().size(), 1u);
  // The second attempt comes about 298.4 s after the first, still within the 300 s, and the third
  // at about 300.8 s. The refused attempt must not restart the wait.
  game.frames(1, 298);
  EXPECT_FALSE(isOffered());
  game.frames(1, 2);
  EXPECT_TRUE(isOffered());
}
