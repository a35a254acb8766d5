/*
 * Runs the download state against a portal that the test controls, from the version check to the
 * login. A test prepares replies, calls start and then waits for a page, a dialog or the next
 * state. The reply to the check decides the path, which can lead through an announcement, a
 * maintenance, a countdown or a request to update. After that come the files, whose size the
 * player has to confirm first. The portal counts its visits, which lets the tests tell repeated
 * requests from skipped ones. The formats of sizes and times are checked without a portal.
 */
#include "gamestate/Download.h"
#include "Enum/GameState.h"
#include "Enum/Zorder.h"

#include "UISystem/MessageBox.h"
#include "UISystem/UIManager.h"
#include "core/GameData.h"
#include "core/GameRecord.h"
#include "host/Files.h"
#include "host/Screen.h"
#include "host/ZGUtils.h"
#include "host/calls.h"
#include "login/Portal.h"
#include "outside/UserOption.h"
#include "support/Portal.h"
#include "support/Tables.h"
#include "support/TimeZone.h"

namespace {
constexpr char kNews[] = "UI/ui_GameAnnouncement";

struct DownloadGame : PortalGame {
  Page news() { return UI_GetPageLayerByName(kNews); }
  // The portal is selected before the change of state, because the new state sends the version
  // check to it. The change isn't complete on return, so a test has to wait with until or reaches.
  void start() {
    Login_SelectHttpByLocal();
    GetGameLogicManager().SetNextState(enGameState_Download);
  }
  bool showsNews() {
    return until([&] { return bool(news()); }, 10);
  }
  // This hides the tap of the base class, which also takes the name of a page. That is why confirm
  // has to write Game::tap.
  bool tap(Control button) { return zgame::Screen_Tap(UI_GetButton(news(), button)); }
  // Taps the only button of the dialog. A new dialog ignores taps for a moment.
  void confirm() {
    run(1);
    EXPECT_TRUE(Game::tap("UI/ui_messageBox", "Middle"));
  }
  // The page has one list for a text with a countdown and another for a plain text, and only the
  // visible one counts. A text that isn't shown gives an empty string, so it can't pass for a
  // visible one.
  std::string body() {
    const ListView counting = UI_GetListView(news(), 19), plain = UI_GetListView(news(), 581);
    const Node text = (counting.isVisible() ? counting : plain).getItem(0).getChildren().at(0);
    return text.isShown() ? RichText(text).getString() : "";
  }
};
}  // namespace

TEST(Download, ContinuesToTheLoginAfterTheVersionCheck) {
  DownloadGame game;
  UserOption_language_Select("de");
  game.start();
  ASSERT_TRUE(game.reaches(enGameState_Login));
  // The body is compared as a whole, so the order of its keys matters, too. The language "de" is
  // sent as the number 2.
  EXPECT_EQ(game.server.portalVisits["checkversion"], R"({"channelid":100,"language":2,"platform_id":3,"version":"1.0.0"})");
  EXPECT_TRUE(game.wasAsked("authconfirm"));
}

TEST(Download, WaitsUntilTheAnnouncementIsConfirmed) {
  DownloadGame game;
  game.answer("checkversion", R"({"bulletin":"Neu","translatebul":"New","minver":"1"})");
  game.start();
  ASSERT_TRUE(game.showsNews());
  // The translation is shown first, and the button switches to the original text.
  EXPECT_EQ(game.body(), "New");
  ASSERT_TRUE(game.tap("Translate"));
  EXPECT_EQ(game.body(), "Neu");
  // Without a tap the announcement has to hold the state. The minimum version of 1 doesn't ask for
  // an update, so nothing else can be the reason.
  game.run(3);
  EXPECT_EQ(game.state(), enGameState_Download);
  ASSERT_TRUE(game.tap("Confirm"));
  EXPECT_TRUE(game.reaches(enGameState_Login));
  EXPECT_FALSE(game.news());
}

TEST(Download, RepeatsTheCheckUntilTheMaintenanceEnds) {
  DownloadGame game;
  game.answer("checkversion", R"({"bulletin":"Closed","maintain":"1","status":"0"})");
  game.start();
  ASSERT_TRUE(game.showsNews());
  EXPECT_EQ(UI_GetText(game.news(), "ConfirmCaption").getString(), "LC_CHAT_Button_leave");
  const int visits = game.server.portalVisitCount;
  // At least two more checks must run in this time, without any tap by the player.
  game.run(7);
  EXPECT_GE(game.server.portalVisitCount, visits + 4);  // two requests per check
  // Without a prepared reply the portal lets the check pass, as in the first test. The next
  // repetition then has to close the page by itself.
  game.server.portalReplies.clear();
  EXPECT_TRUE(game.reaches(enGameState_Login));
  EXPECT_FALSE(game.news());
}

TEST(Download, SixTapsSkipAMaintenanceButNotARequiredUpdate) {
  for (const bool old : {false, true}) {
    DownloadGame game;
    // The client counts as version 100, so a minimum of 100 is met and 101 requires an update.
    game.answer("checkversion", R"({"bulletin":"Soon","maintain":"1","status":"2","deltaTime":"60000","minver":")" +
                                    std::string(old ? "101" : "100") + "\"}");
    game.start();
    ASSERT_TRUE(game.showsNews());
    // The request to update lies above the announcement and would take the taps. Its queue is
    // cleared along with the open dialog, or the next one in line could appear.
    if (old) MessageBox_ClearMessageBoxData(), UI_CloseAllPageLayerByZOrder(enZorderMsgBox);
    for (int i = 0; i < 6; ++i) EXPECT_TRUE(game.tap("Pass"));
    game.tap("Confirm");
    game.run(2);
    // One comparison covers both rounds: the old client must still be in the download state, the
    // other must have left it.
    EXPECT_EQ(game.state() == enGameState_Download, old);
  }
}

TEST(Download, CountsDownUntilTheServerClosesOrOpens) {
  // Status 1 counts down to the closing and status 2 to the opening, each with its own caption and
  // color.
  for (const auto& [status, caption, color] : {std::tuple{1, "LC_OTHER_Server_shut_time", Color{0xA2, 0x23, 0x23}},
                                               {2, "LC_OTHER_Server_open_time", Color{0x2A, 0x9C, 0x44}}}) {
    DownloadGame game;
    game.answer("checkversion", R"({"bulletin":"Look","deltaTime":"1500","status":")" + std::to_string(status) + "\"}");
    game.start();
    ASSERT_TRUE(game.showsNews());
    EXPECT_EQ(UI_GetText(game.news(), "CountDownCaption").getString(), caption);
    const TextBMFont countDown = UI_GetTextBMFont(game.news(), "CountDown");
    EXPECT_EQ(countDown.getColor(), color);
    // deltaTime is in milliseconds. The 1500 become 2 full seconds, and the tolerance covers the
    // time that has passed since.
    EXPECT_NEAR(countDown.getRemainTime(), 2, 0.1);
  }
}

TEST(Download, RequiresAnUpdateOfAnOldClient) {
  // The extra fields follow the minimum version in the same reply. Neither an announcement nor a
  // maintenance may let the old client get past the dialog.
  for (const std::string more : {"", R"(,"bulletin":"Read this")", R"(,"maintain":"1")"}) {
    SCOPED_TRACE(more);
    DownloadGame game;
    game.answer("checkversion", R"({"minver":"101")" + more + "}");
    game.start();
    ASSERT_TRUE(game.until([] { return UI_HasPageVisiableByZOrder(enZorderMsgBox); }));
    game.confirm();
    game.run(3);
    EXPECT_EQ(game.state(), enGameState_Download);
    EXPECT_TRUE(UI_HasPageVisiableByZOrder(enZorderMsgBox)) << "the request to update must open again";
  }
}

TEST(Download, AsksThePlayerAfterFourInvalidResponses) {
  DownloadGame game;
  // An empty array is valid JSON with a good status, but it isn't the object that the check needs.
  // It must count as a failed try, or the game would go on without an answer.
  game.server.portalReplies["checkversion"] = {200, "[]"};
  game.start();
  ASSERT_TRUE(game.until([] { return UI_HasPageVisiableByZOrder(enZorderMsgBox); }));
  EXPECT_EQ(game.server.portalVisitCount, 4);
  // The counter starts again, so a new attempt by the player has its full number of tries.
  EXPECT_EQ(Login_GetRetryTime(), 0);
}

TEST(Download, SwitchesToThePortalForReviewers) {
  DownloadGame game;
  practice::Practice review;
  // The second portal needs its own Poll in each frame. The capture copies the old function before
  // the assignment replaces it, so the first portal is still served.
  game.onFrame = [&, base = game.onFrame] { review.Poll(), base(); };
  game.answer("checkversion", R"({"iosurl":")" + review.portalAddress() + "\"}");
  game.start();
  ASSERT_TRUE(game.reaches(enGameState_Login));
  EXPECT_TRUE(g_isIosReview);
  // The first portal answered the version check. The next request must arrive at the address from
  // that reply.
  EXPECT_TRUE(game.until([&] { return review.portalVisits.count("authconfirm") > 0; }));
}

TEST(Download, ShowsTheButtonsForEachPlatformAndResponse) {
  constexpr char kOk[] = "LC_COMMON_Ok", kLeave[] = "LC_CHAT_Button_leave", kUpdateNow[] = "LC_ALERT_Update_button";
  // answer is only a part of a JSON object. The loop puts a bulletin in front of it, so the
  // announcement opens in each case.
  struct Case {
    int platform;
    const char* answer;
    const char* confirm;  // the caption of the confirm button; null: hidden
    const char* skip;     // the caption of the button next to the update; null: hidden
  };
  // A suggested version of 101 offers an update that can be skipped. The PC platform reads it from
  // suggestMinVerGP and ignores suggestMinVer, which works on iOS. During a maintenance, the
  // button beside the update leaves the game instead of skipping. On iOS a maintenance shows
  // neither button, unless an update is suggested: then the confirm button leads to it.
  for (const Case& wanted : {
           Case{zgame::Platform_PC, R"("minver":"100")", kOk, nullptr},
           Case{zgame::Platform_PC, R"("suggestMinVerGP":101)", nullptr, "LC_COMMON_Skip"},
           Case{zgame::Platform_PC, R"("suggestMinVer":"101")", kOk, nullptr},
           Case{zgame::Platform_IOS, R"("suggestMinVer":"101")", nullptr, "LC_COMMON_Skip"},
           Case{zgame::Platform_PC, R"("maintain":"1","suggestMinVerGP":101)", nullptr, kLeave},
           Case{zgame::Platform_PC, R"("maintain":"1","minver":"101")", kLeave, nullptr},
           Case{zgame::Platform_IOS, R"("maintain":"1","suggestMinVer":"101")", kUpdateNow, nullptr},
           Case{zgame::Platform_IOS, R"("maintain":"1")", nullptr, nullptr},
       }) {
    SCOPED_TRACE(wanted.answer);
    DownloadGame game;
    zgame::Device().platform = wanted.platform;
    game.answer("checkversion", R"({"bulletin":"News",)" + std::string(wanted.answer) + "}");
    game.start();
    ASSERT_TRUE(game.showsNews());
    // A hidden button gives an empty string, as does a null in the table, so one comparison checks
    // both the visibility and the caption.
    const auto caption = [&](Control control, Control text) {
      const bool shown = UI_GetNode(game.news(), control).isVisible();
      return shown ? UI_GetText(game.news(), text).getString() : "";
    };
    EXPECT_EQ(caption("Confirm", "ConfirmCaption"), wanted.confirm ? wanted.confirm : "");
    EXPECT_EQ(caption("Update", "SkipCaption"), wanted.skip ? wanted.skip : "");
  }
}

TEST(Download, SkipsTheFilesIfTheyAreUpdatedExternally) {
  DownloadGame game;
  game.server.world.files = {{"text_en.csv", "Key,m_szContent\n"}};
  // A status of 0 with an empty body counts as a failed request, which forces the repetition that
  // the test needs.
  game.server.portalReplies["checkversion"] = {0, ""};
  GetGameLogicManager().PutInState(enGameState_Download);
  Login_SelectHttpByLocal();
  // The portal offers a file, but this request must leave it alone. If the repetition forgot that,
  // the dialog with the size would keep the game from reaching the login.
  gamestate_downloadSendRequest(100, 100, 0);
  game.until([&] { return game.server.portalVisitCount > 1; });  // the repeated request must skip the files, too
  game.server.portalReplies.clear();
  EXPECT_TRUE(game.reaches(enGameState_Login));
}

TEST(Download, ShowsTheSizeInKilobytesOrMegabytes) {
  // Kilobytes are used up to and including 1 MB: 1,048,576 / 1024 gives 1024.00K, and one byte
  // more switches to 1.00M.
  for (const auto& [bytes, shown] : {std::pair{1536, "1.50K"}, {1 << 20, "1024.00K"}, {(1 << 20) + 1, "1.00M"}}) {
    Game game(enGameState_Download);
    Tables tables;
    // The text consists of the placeholder alone, so the dialog shows nothing but the size.
    tables.texts("LC_OTHER_Download_notice,[p1]\n");
    gamestate_downloadShowDownloadSizeMsgBox(bytes);
    const Node text = UI_GetNode(UI_GetPageLayerByName("UI/ui_messageBox"), 1485);
    EXPECT_EQ(RichText(text.getChildren().at(0)).getString(), shown);
  }
}

TEST(Download, ShowsTimesInTheTimeZoneOfTheDevice) {
  const int64_t winter = 1'766'599'200;  // 18:00 UTC on 24 December 2025
  // These zone names follow POSIX, where a positive number lies west of Greenwich. EST5 is
  // therefore shown as GMT-5, and IST-5:30 as GMT+5.5. The first zone has a summer time, which
  // doesn't apply in December.
  for (const auto& [zone, shown] : {std::pair{"CET-1CEST", "12/24 19:00 (GMT+1)"},
                                    {"IST-5:30", "12/24 23:30 (GMT+5.5)"},
                                    {"EST5", "12/24 13:00 (GMT-5)"},
                                    {"UTC0", "12/24 18:00 (GMT0)"}}) {
    const TimeZone here(zone);
    // This function takes milliseconds, whereas gamestate_changeTimeStr below takes seconds.
    EXPECT_EQ(gamestate_formatGMTTimeStr(winter * 1000), shown);
  }
  EXPECT_EQ(gamestate_formatGMTTimeStr(0), "");
  const TimeZone here("UTC0");
  // The placeholder is also found in capitals, and both times share one zone at the end. With an
  // end of 0 there is no range, so the text stays as it was.
  EXPECT_EQ(gamestate_changeTimeStr("[P1]!", winter, winter + 3600), "12/24 18:00 - 12/24 19:00 (GMT0)!");
  EXPECT_EQ(gamestate_changeTimeStr("[p1]", winter, 0), "[p1]");
}

TEST(Download, DownloadsMissingFilesAfterShowingTheirSize) {
  DownloadGame game;
  const std::string texts = "Key,m_szContent\nLC_COMMON_Ok,Fine\n", table = "Name,INT_value,StrValue\nNew,5,\n";
  game.server.world.files = {{"text_en.csv", texts}, {"GdConstData.csv", table}};
  game.start();
  ASSERT_TRUE(game.until([] { return UI_HasPageVisiableByZOrder(enZorderMsgBox); }));
  // The portal has named the files, but nothing may be fetched before the player has agreed to the
  // size.
  EXPECT_FALSE(game.server.portalVisits.count("text_en.csv"));
  // One file arrives intact and the other doesn't match what the portal announced. The state must
  // not go on with half of them, and it offers a button for another try.
  game.answer("GdConstData.csv", "damaged");
  game.confirm();
  const Page logo = UI_GetPageLayerByName("UI/ui_logo");
  ASSERT_TRUE(game.until([&] { return UI_GetButton(logo, 5).isVisible(); }));
  EXPECT_EQ(game.state(), enGameState_Download);

  // Files that were downloaded before aren't requested again.
  game.server.portalReplies.clear();
  // The visits are cleared as well, so the 0 for text_en.csv below speaks for the second try
  // alone.
  game.server.portalVisits.clear();
  ASSERT_TRUE(zgame::Screen_Tap(UI_GetButton(logo, 5)));
  ASSERT_TRUE(game.until([] { return UI_HasPageVisiableByZOrder(enZorderMsgBox); }));
  game.confirm();
  ASSERT_TRUE(game.reaches(enGameState_Login));
  EXPECT_EQ(game.server.portalVisits.count("text_en.csv"), 0u);
  EXPECT_EQ(GetGameTextChar("LC_COMMON_Ok"), "Fine");
  EXPECT_EQ(GetConstInt("New"), 5);

  // When the portal no longer offers the files, the game uses its own again.
  game.server.world.files.clear();
  game.start();
  // A name without a row gives 0, which shows that the downloaded table is no longer in use.
  EXPECT_TRUE(game.until([] { return GetConstInt("New") == 0; }));
}

TEST(Download, WaitsUntilADownloadedTableIsRepaired) {
  DownloadGame game;
  // The row has two values for three columns. The download accepts it, since the content is what
  // the portal offers, and the fault appears only when the loading state reads the table.
  game.server.world.files = {{"GdConstData.csv", "Name,INT_value,StrValue\nNew,5\n"}};
  game.start();
  ASSERT_TRUE(game.until([] { return UI_HasPageVisiableByZOrder(enZorderMsgBox); }));
  game.confirm();
  ASSERT_TRUE(game.reaches(enGameState_Loading));
  ASSERT_TRUE(game.until([] { return UI_HasPageVisiableByZOrder(enZorderMsgBox); }));
  game.expectFault("res/GdConstData.csv:2");
  const Node text = UI_GetNode(UI_GetPageLayerByName("UI/ui_messageBox"), 1485);
  EXPECT_NE(RichText(text.getChildren().at(0)).getString().find("res/GdConstData.csv:2"), std::string::npos);
  game.run(3);
  EXPECT_EQ(game.state(), enGameState_Loading);
  // The comma at the end supplies the third value, an empty one. Confirming the dialog must read
  // the file from the disk again, or the game would stay in the loading state.
  zgame::CZGUtils::WriteLocalFile("Name,INT_value,StrValue\nNew,5,\n", "res/GdConstData.csv");
  game.confirm();
  EXPECT_TRUE(game.reaches(enGameState_Login));
}
