/*
 * Tests how the game reacts to the device and the platform: the back key, JSON messages about
 * logins and pictures, the limit on shares, and the daily notice about protection. Effects outside
 * the pages, such as a sound, are found as text in the notes of the host. The tests of the back
 * key stack pages and dialogs and then release the key, which should deal with one of them at a
 * time, from the top. Others set values of the device, the account or the game record before the
 * step that reads them.
 */
#include "Enum/AccountKey.h"
#include "Enum/Chat.h"
#include "Enum/GameState.h"
#include "Enum/Page.h"
#include "Enum/Zorder.h"
#include "UISystem/MessageBox.h"
#include "UISystem/UIManager.h"
#include "chat/ShareLimit.h"
#include "core/GameRecord.h"
#include "core/Module.h"
#include "gamestate/ProtectNotice.h"
#include "host/Clock.h"
#include "host/Log.h"
#include "host/Platform.h"
#include "host/Screen.h"
#include "host/ZGUtils.h"
#include "host/calls.h"
#include "login/AccountCentre.h"
#include "login/PlatformLogin.h"
#include "login/UserInfo.h"
#include "support/City.h"

namespace {
constexpr char kBox[] = "UI/ui_messageBox";

// Counts exact matches among the notes so far. To check a single step, take the number before it
// and compare the difference, as the test of the cancel sound does.
int Count(std::string_view note) {
  const auto& notes = zgame::Notes();
  return static_cast<int>(std::count(notes.begin(), notes.end(), note));
}
// A dialog without a text entry gives an empty string, so texts[0] is never read from an empty
// list.
std::string Dialog() {
  const std::vector<Node> texts = UI_Find(UI_GetPageLayerByName(kBox), "Text").getChildren();
  return texts.empty() ? "" : RichText(texts[0]).getString();
}
}  // namespace

TEST(BackKey, ClosesTheLoginChoiceAtOnce) {
  Game game(enGameState_Logo);
  Login_ChannelMainSelect();
  // No frame has run since the choice was opened, so the key arrives before the page could finish
  // opening. A later test lets a second pass first.
  zgame::Screen_ReleaseKey(zgame::Key_Back);
  EXPECT_FALSE(UI_HasPageLayer("UI/channelSelectMain"));
  EXPECT_FALSE(UI_HasPageLayer(kBox)) << "the back key must not offer to quit here";
}

TEST(BackKey, ClosesPagesBeforeItOffersToQuit) {
  Game game;
  UI_CreatePageLayerByFileName("UI/BuildingLvup");
  UI_CreatePageLayerByFileName("UI/ui_SpeedUpList");
  const Page dialog = UI_CreatePageLayerByFileName("UI/Waiting_connect", EUIOpenAction_None, enZorderWaitingConnect);
  // The touchable background makes the spinner block input, and the back key has to respect that
  // just as a tap does.
  UI_GetLayoutByName(dialog, "BGLayout").setTouchEnabled(true);
  zgame::Screen_ReleaseKey(zgame::Key_Back);
  EXPECT_TRUE(UI_HasPageLayer("UI/ui_SpeedUpList")) << "the spinner blocks the back key";

  UI_ClosePageLayerByName("UI/Waiting_connect");
  const int sounds = Count("playEffect UI_GameMenu_Cancel.ogg");
  zgame::Screen_ReleaseKey(zgame::Key_Back);
  EXPECT_FALSE(UI_HasPageLayer("UI/ui_SpeedUpList"));
  EXPECT_TRUE(UI_HasPageLayer("UI/BuildingLvup"));
  EXPECT_EQ(Count("playEffect UI_GameMenu_Cancel.ogg"), sounds + 1);
  zgame::Screen_ReleaseKey(zgame::Key_Back);
  EXPECT_FALSE(UI_HasPageLayer("UI/BuildingLvup"));

  // Both releases arrive before the next frame. The second must neither end the game nor add
  // another dialog, which would still be there after the tap on the first.
  zgame::Screen_ReleaseKey(zgame::Key_Back);
  zgame::Screen_ReleaseKey(zgame::Key_Back);
  game.run(0.5);
  EXPECT_FALSE(zgame::HasApplicationEnded());
  ASSERT_TRUE(game.tap(kBox, "Right"));
  EXPECT_TRUE(zgame::HasApplicationEnded());
  EXPECT_FALSE(UI_HasPageLayer(kBox)) << "the dialog must open only once";
}

TEST(BackKey, ClosesTheOpenedLoginChoice) {
  Game game(enGameState_Logo);
  Login_ChannelMainSelect();
  game.run(1);
  zgame::Screen_ReleaseKey(zgame::Key_Back);
  game.run(1);
  EXPECT_FALSE(UI_HasPageLayer("UI/channelSelectMain"));
  EXPECT_FALSE(UI_HasPageLayer(kBox));
}

// The button without an action declines the dialog, whether it is on the left or on the right.
TEST(BackKey, DeclinesADialogAndKeepsThePageBelow) {
  Game game;
  UI_CreatePageLayerByFileName("UI/BuildingLvup");
  int done = 0;
  const Action act = [&] { ++done; };
  // Both dialogs are created at once but appear one after the other, which is why the loop expects
  // a box again after the first release. done would count the action of either one.
  MessageBox_CreateTwo("", "", "", {}, "", act);
  MessageBox_CreateTwo("", "", "", act, "", {});
  for (int question = 1; question <= 2; ++question) {
    game.run(0.5);
    ASSERT_TRUE(UI_HasPageLayer(kBox)) << question;
    zgame::Screen_ReleaseKey(zgame::Key_Back);
  }
  game.run(0.5);
  EXPECT_FALSE(UI_HasPageLayer(kBox));
  EXPECT_TRUE(UI_HasPageLayer("UI/BuildingLvup"));
  EXPECT_EQ(done, 0);
}

TEST(BackKey, CallsTheCloseFunctionOfAnExternalPage) {
  Game game;
  UI_CreatePageLayerByFileName("UI/Material_List");
  zgame::Screen_ReleaseKey(zgame::Key_Back);
  // The key must go through the page's own close function, which the host records as a note.
  EXPECT_EQ(Count("Material_List_Close"), 1);
}

TEST(PlatformLogin, ReportsAFailureAndOffersTheLoginChoice) {
  enum { kGooglePlay = 100, kXsolla = 111 };
  // With links set to false, the failure also brings up the login choice. With true, only the
  // dialog appears. The channel differs between the rounds as well, and so does the expected text.
  for (const auto& [links, channel, text] :
       {std::tuple{false, kGooglePlay, "LC_COMMON_Link_failed"}, {true, kXsolla, "LC_COMMON_Link_failed_VK"}}) {
    Game game(enGameState_Logo);
    zgame::Device().channel = channel;
    g_isLinkAcc = links;
    Gamelogic_dealCmdInMainThread(R"({"cmd":"loginCB","result":0})");
    EXPECT_EQ(Dialog(), text);
    EXPECT_EQ(UI_HasPageLayer("UI/channelSelectMain"), !links);
  }
  Game game;
  // Covers empty text, text that isn't JSON, an array, an object without a command, an unknown
  // command and a command of the wrong type. There is nothing to compare afterwards: the test
  // passes here if the calls return.
  for (const char* strange : {"", "no JSON", "[]", "{}", R"({"cmd":"unknown"})", R"({"cmd":7})"})
    Gamelogic_dealCmdInMainThread(strange);

  g_isLinkAcc = false;  // the sign-in fails after the player has continued with the stored account
  Gamelogic_dealCmdInMainThread(R"({"cmd":"loginCB","result":0})");
  EXPECT_FALSE(UI_HasPageLayer("UI/channelSelectMain"));
}

TEST(PlatformLogin, DownloadsTheSamePictureOnlyOnce) {
  Game game;
  // The stored value is the address, a bar and the server time of the first message. If the same
  // address a second later were stored anew, its time would differ and the picture would be loaded
  // again. The empty address must not replace the value either.
  const auto first = "http://127.0.0.1:1/a|" + std::to_string(zgame::ServerTime());
  for (const char* picture : {"http://127.0.0.1:1/a", "http://127.0.0.1:1/a", ""}) {
    Gamelogic_dealCmdInMainThread(R"({"cmd":"gpPicUrl","url":")" + std::string(picture) + "\"}");
    game.run(1);
  }
  EXPECT_EQ(g_FBiconurlWithTS, first);
}

TEST(ShareLimit, AllowsFiveSharesUntilTheCountersReset) {
  Game game;
  // Each call both asks and counts, so a check that is allowed uses up one of the five shares of
  // its key.
  const auto share = [](const std::string& key) { return Gamelogic_CheckShare(SHARE_COORD, key); };
  for (int i = 0; i < 5; ++i) EXPECT_TRUE(share("1#11#5#6"));
  EXPECT_FALSE(share("1#11#5#6"));
  // The same key has a separate count for each kind of share.
  EXPECT_TRUE(Gamelogic_CheckShare(SHARE_FIGHTMAIL, "1#11#5#6"));
  // With the key used above, these make 300 different keys of this kind. After them the refused
  // key is allowed again, although no time has passed.
  for (int i = 0; i < 299; ++i) EXPECT_TRUE(share(std::to_string(i)));
  EXPECT_TRUE(share("1#11#5#6"));
}

// `hours` is the time until the protection ends, `noticed` the number of days that were left at the last notice.
TEST(ProtectNotice, OpensOncePerDayInTheLastWeek) {
  // A started day counts in full: 51 hours are 2 days and 3 hours, so they are day 3. A notice on
  // day 4 therefore allows a new one, and a notice on day 3 doesn't. 168 hours are exactly 7 days
  // and still within the week, 169 hours fall into day 8, and with 0 hours nothing is left to
  // protect. A senate of level 4 is too low.
  const struct {
    int hours, noticed, senate;
    bool shows;
  } cases[] = {{51, 0, 5, true},  {51, 4, 5, true},   {51, 3, 5, false}, {51, 0, 4, false},
               {168, 0, 5, true}, {169, 0, 5, false}, {0, 0, 5, false}};
  for (const auto& [hours, noticed, senate, shows] : cases) {
    SCOPED_TRACE(std::to_string(hours) + " hours, day " + std::to_string(noticed));
    City game({{MainCity_Type_Senate, senate}});
    SetGameRecordConf(RecordKey::KingProtectNoticeDay, noticed);
    GetAccountData().SetInt64Param(Account::ProtectTime, zgame::ServerTime() + hours * 3'600'000);
    GameLogic_Print_PopKingProtectNoticePage();
    const Page page = UI_GetPageLayerByName("UI/KingProtectNotice");
    ASSERT_EQ(bool(page), shows);
    if (!shows) continue;
    // The account holds milliseconds, but the page counts down in seconds.
    EXPECT_EQ(UI_GetTextBMFont(page, 21).getRemainTime(), hours * 3600);
    ASSERT_TRUE(zgame::Screen_Tap(UI_GetButton(page, "Confirm")));
    // Confirming stores the day as text, which is what the next check compares with.
    EXPECT_EQ(GetGameRecordConf(RecordKey::KingProtectNoticeDay), hours == 51 ? "3" : "7");
    reload_script_files();  // the next login, on the same day
    GameLogic_Print_PopKingProtectNoticePage();
    EXPECT_FALSE(UI_HasPageLayer("UI/KingProtectNotice"));
  }
}
