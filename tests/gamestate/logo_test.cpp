/*
 * Plays the start of the game from the logo to the download state against a simulated portal and
 * platform. Two things hold the player at the logo: the sign-in, by a tap on "Enter" or
 * automatically with a known account, and the emergency announcement, whose end is shown by
 * g_isAnnouceClosed. They can finish in either order, and both must be done before the game moves
 * on. Tests that call SetAccountInfo before start() skip the tap, so that only the other condition
 * is left to examine. The remaining tests cover failed requests, failed sign-ins and unreadable or
 * damaged files.
 */
#include <filesystem>
#include <fstream>

#include "Enum/GameState.h"
#include "Enum/Loading.h"
#include "Enum/Zorder.h"
#include "UISystem/UIManager.h"
#include "core/GameRecord.h"
#include "core/Module.h"
#include "gamestate/Load.h"
#include "gamestate/Reconnect.h"
#include "host/Files.h"
#include "host/Platform.h"
#include "host/Screen.h"
#include "host/ZGUtils.h"
#include "host/calls.h"
#include "login/AccountCentre.h"
#include "login/PlatformLogin.h"
#include "login/Portal.h"
#include "support/Portal.h"

namespace {
constexpr char kSplash[] = "UI/ui_splash", kNews[] = "UI/ui_GameAnnouncement";

struct LogoGame : PortalGame {
  // Begins the logo state and runs two frames, after which the tests expect the splash page to be
  // open and its buttons set up.
  void start() {
    gamestate_Start_GameLogo();
    frames(2);
  }
};
}  // namespace

TEST(Logo, ANewGuestTapsToEnterOnlyTheFirstTime) {
  LogoGame game;
  game.start();
  ASSERT_TRUE(game.until([] { return g_isAnnouceClosed; }));
  // The announcement is done, but without a tap the guest must stay at the logo.
  game.frames(5);
  EXPECT_EQ(game.state(), enGameState_Logo);
  ASSERT_TRUE(game.tap(kSplash, "Enter"));
  ASSERT_TRUE(game.reaches(enGameState_Download));
  EXPECT_FALSE(UI_HasPageLayer(kSplash));
  EXPECT_EQ(GetAccountInfo().type, "anonymous");
  EXPECT_TRUE(g_isNewDevice);

  // Clears the script variables as a restart would, while the guest account remains. The button is
  // therefore hidden and the game continues without a tap.
  reload_script_files();
  game.start();
  EXPECT_FALSE(UI_GetButton(UI_GetPageLayerByName(kSplash), "Enter").isVisible());
  EXPECT_TRUE(game.reaches(enGameState_Download));
  EXPECT_FALSE(g_isNewDevice);
}

// The logout is requested right after the tap on "Enter", before the next game state begins.
TEST(Logo, ContinuesAfterALogoutThatFollowsTheTap) {
  LogoGame game;
  game.start();
  ASSERT_TRUE(game.until([] { return g_isAnnouceClosed; }));
  ASSERT_TRUE(game.tap(kSplash, "Enter"));
  Gamelogic_Logout();
  ASSERT_TRUE(game.reaches(enGameState_Download));
  // The logout sets its own loading type. If that were still set here, the download would continue
  // as a logout instead of a normal start.
  EXPECT_NE(g_currentLoadingType, LOADING_LOGOUT);
}

TEST(Logo, KeepsTheSplashPageWhenAllPagesClose) {
  LogoGame game;
  game.start();
  ASSERT_TRUE(game.until([] { return UI_HasPageLayer(kSplash); }));
  // The splash page must survive the closing of all pages at this order, because the player can't
  // go on without its button.
  UI_CloseAllPageLayerByZOrder(enZorderUI);
  game.frames(5);
  ASSERT_TRUE(game.tap(kSplash, "Enter"));
  EXPECT_TRUE(game.reaches(enGameState_Download));
}

TEST(Logo, WaitsUntilTheEmergencyAnnouncementIsConfirmed) {
  LogoGame game;
  // With an account present no tap is needed, so the announcement alone can hold the game at the
  // logo.
  SetAccountInfo(CreatetAnonymousAccountInfo());
  game.answer("GetEmergencyAnnonce", R"({"isopen":1,"emergencybulletin":"Feuer","emergencytranslatebulletin":"Fire"})");
  game.start();
  ASSERT_TRUE(game.until([] { return UI_HasPageLayer(kNews); }));
  game.run(3);
  EXPECT_EQ(game.state(), enGameState_Logo);
  ASSERT_TRUE(game.tap(kNews, "Confirm"));
  EXPECT_TRUE(game.reaches(enGameState_Download));
  EXPECT_FALSE(UI_HasPageLayer(kNews));
}

// Each kind of bad reply counts as a failure, including a 502 whose body is valid JSON. After four
// visits the game goes on without an announcement, so a broken portal can't lock players out.
TEST(Logo, ContinuesAfterFourFailedRequestsToThePortal) {
  struct Case {
    const char* what;
    practice::PortalReply reply;
  };
  for (const Case& wrong :
       {Case{"hangs up", {0, ""}}, {"no JSON", {200, "<html>"}}, {"empty", {200, ""}}, {"broken down", {502, "{}"}}}) {
    SCOPED_TRACE(wrong.what);
    LogoGame game;
    SetAccountInfo(CreatetAnonymousAccountInfo());
    game.server.portalReplies["GetEmergencyAnnonce"] = wrong.reply;
    game.start();
    ASSERT_TRUE(game.reaches(enGameState_Download));
    EXPECT_EQ(game.server.portalVisitCount, 4);
  }

  // Without any response, each of the four requests takes 20 s.
  LogoGame game;
  game.onFrame = {};
  SetAccountInfo(CreatetAnonymousAccountInfo());
  game.start();
  // Four requests of 20 s make 80 s. At 79 s the last one is still waiting, and the download must
  // follow within the next 3 s.
  game.run(79);
  EXPECT_EQ(game.state(), enGameState_Logo);
  EXPECT_TRUE(game.reaches(enGameState_Download, 3));
}

TEST(Logo, RequiresThePrivacyAgreementOnIOS) {
  LogoGame game;
  zgame::Device().platform = zgame::Platform_IOS;
  GameRecord_SetPrivacyAgreementState(true);  // from an account that no longer exists
  game.start();
  ASSERT_TRUE(game.until([] { return g_isAnnouceClosed; }));
  // Without the agreement the tap must do nothing: the state stays the same and no guest account
  // is created, so the type is still "none".
  ASSERT_TRUE(game.tap(kSplash, "Enter"));
  game.frames(5);
  EXPECT_EQ(game.state(), enGameState_Logo);
  EXPECT_EQ(GetAccountInfo().type, "none");

  const Node box = UI_GetLayout(UI_GetLayout(UI_GetPageLayerByName(kSplash), "Agreement"), 2);
  ASSERT_TRUE(zgame::Screen_Tap(UI_GetButton(box, "Toggle")));
  EXPECT_TRUE(UI_GetImageView(box, 2).isVisible());
  // The agreement must outlast the clearing of the game record, or the player would have to agree
  // again.
  CleanGameRecord();
  EXPECT_TRUE(GameRecord_GetPrivacyAgreementState());
  game.tap(kSplash, "Enter");
  EXPECT_TRUE(game.reaches(enGameState_Download));
}

// The social platform may respond before the portal.
TEST(Logo, ContinuesAfterTheSignInAndTheAnnouncement) {
  LogoGame game;
  SetAccountInfo({"facebook", "facebook:7", "old", "device", 7});
  g_isChannelSelect = true;
  game.start();
  g_isChannelSelect = false;
  // Marks the announcement as still open, so that the response to the sign-in arrives first. The
  // game must then wait at the logo until the announcement is done too.
  g_isAnnouceClosed = false;
  ASSERT_TRUE(game.tap(kSplash, "Enter"));
  EXPECT_EQ(zgame::SentPlatformCommands().back(), R"({"cmd":"facebooklogin"})");
  // The facts must be set before Login_CallBack, which takes the account from them. The new token
  // replaces the old password.
  zgame::Platform_SetFact("channelId", "facebook");
  zgame::Platform_SetFact("userId", "7");
  zgame::Platform_SetFact("token", "new");
  Login_CallBack();
  EXPECT_EQ(game.state(), enGameState_Logo);
  EXPECT_TRUE(game.reaches(enGameState_Download));
  EXPECT_EQ(GetAccountInfo().password, "new");
}

// The result 0 reports a failed sign-in. Even with the announcement done, the game must not enter
// with the stored account but let the player choose a login again.
TEST(Logo, OffersTheLoginChoiceAfterAFailedSignIn) {
  LogoGame game;
  SetAccountInfo({"facebook", "facebook:7", "old", "device", 7});
  game.start();
  zgame::Platform_Answer(R"({"cmd":"loginCB","result":0})");
  ASSERT_TRUE(game.until([] { return g_isAnnouceClosed; }));
  game.frames(5);
  EXPECT_EQ(game.state(), enGameState_Logo);
  EXPECT_TRUE(UI_HasPageLayer("UI/channelSelectMain"));
}

// The button is hidden while the automatic sign-in runs, and the platform never answers. After 16
// s the player must get the button back along with a message, even though the announcement has not
// been confirmed.
TEST(Logo, ShowsTheButtonsAgainWhenTheSignInTimesOut) {
  for (const std::string platform : {"googleplus", "twitter"}) {
    SCOPED_TRACE(platform);
    LogoGame game;
    game.answer("GetEmergencyAnnonce", R"({"isopen":1,"emergencybulletin":"Fire"})");
    SetAccountInfo({platform, platform + ":7", "old", "device", 7});
    game.start();
    EXPECT_FALSE(UI_GetButton(UI_GetPageLayerByName(kSplash), "Enter").isVisible());
    game.run(16);
    EXPECT_TRUE(UI_GetButton(UI_GetPageLayerByName(kSplash), "Enter").isVisible());
    EXPECT_TRUE(UI_HasPageVisiableByZOrder(enZorderMsgBox));
  }
}

TEST(Logo, SkipsTheSplashPageWhenSwitchingRoles) {
  LogoGame game;
  // A server that is already selected marks a switch of roles, so the splash page is left out and
  // no tap is needed.
  SetSelectServerID(12);
  game.start();
  EXPECT_FALSE(UI_HasPageLayer(kSplash));
  EXPECT_TRUE(game.reaches(enGameState_Download));
}

// The dialog names the unreadable file. After a successful retry, the player has the same account.
TEST(Logo, KeepsAnAccountThatIsTemporarilyUnreadable) {
  LogoGame game;
  const AccountInfo account{"anonymous", "guest1", "secret", "device", 7};
  SetAccountInfo(account);
  ASSERT_TRUE(SaveGameRecord());
  // Drops the account from memory, so that start() has to read it from the files.
  CleanGameRecord();
  const std::string folder = zgame::GetWritableDirectory(), away = folder + "-away";
  std::filesystem::rename(folder, away);
  std::ofstream(folder) << "a file";  // replaces the folder, so that its files can't be read
  game.start();
  game.run(1);
  const Node text = UI_GetNode(UI_GetPageLayerByName("UI/ui_messageBox"), "Text");
  EXPECT_NE(RichText(text.getChildren().at(0)).getString().find("Secrets.key: Not a directory"), std::string::npos);
  // The folder must be back in place before the tap, because the retry reads the same files again.
  // An account created in the meantime would differ from the saved one.
  std::filesystem::remove(folder);
  std::filesystem::rename(away, folder);
  ASSERT_TRUE(game.tap("UI/ui_messageBox", "Middle"));
  EXPECT_TRUE(game.reaches(enGameState_Download));
  EXPECT_TRUE(GetAccountInfo() == account);
}

TEST(Logo, ReportsADamagedTextFileInEnglish) {
  LogoGame game;
  // The damaged file holds the English texts themselves, so the message can't depend on it. The
  // result 0 of find() means that the message begins with this sentence.
  zgame::CZGUtils::WriteLocalFile("", "res/text_en.csv");
  game.start();
  game.expectFault("res/text_en.csv:1");
  const Node text = UI_GetNode(UI_GetPageLayerByName("UI/ui_messageBox"), 1485);
  EXPECT_EQ(RichText(text.getChildren().at(0)).getString().find("A game file is damaged: res/text_en.csv"), 0u);
}
