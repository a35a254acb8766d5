/*
 * Checks how pages, the waiting spinner and the reconnect dialog behave when responses are lost,
 * late, duplicated or missing. The table kRequests links a request to its response and page and
 * drives two of the tests, while others tap buttons through tables of their own. Faults are set on
 * the practice server: cutInside breaks the connection inside a chosen message, once, and arrivals
 * lists the delays in seconds after which copies of a response arrive. An empty list there means
 * that no response comes. A fault must be set before the request that it should hit.
 */
#include "Enum/Cmd.h"
#include "Enum/EventType.h"
#include "Enum/MenuBar.h"
#include "Enum/Royal.h"
#include "Enum/Task.h"
#include "Milestone/Milestone.h"
#include "Olympus/DonateRank.h"
#include "Olympus/Donation.h"
#include "Skin/CitySkin.h"
#include "UISystem/UI.h"
#include "core/Host.h"
#include "event/Calendar.h"
#include "event/Event.h"
#include "event/EventData.h"
#include "event/Quests.h"
#include "event/Ranks.h"
#include "event/gifts/Knife.h"
#include "event/ranks/RankHistory.h"
#include "hero/Employ.h"
#include "outside/Library.h"
#include "outside/Task.h"
#include "practice/Purse.h"
#include "protobuf/draw3.pb.h"
#include "shopbag/Shop.h"
#include "support/Online.h"

namespace {
constexpr char kReconnectDialog[] = "UI/ui_messageBoxHyperlink", kSpinner[] = "UI/Waiting_connect";

// A request whose response opens a page.
struct PageRequest {
  std::function<void()> send;
  // This must be the message that opens the page, because the tests cut or delay exactly this one.
  int response;
  const char* page;
};
// Several rows share a response. TURNTABLE_LIST_ACK, for example, opens the lucky draw or the
// turntable, depending on the event that was requested.
const PageRequest kRequests[] = {
    {Event_Open, EVENT_LIST_NTF, "UI/Event_all"},
    {[] { Event_GotoByType(SOLO_EVENT_BUILDING); }, GET_EVENT_DETAIL_ACK, "UI/Event_Champion"},
    {[] { Event_RankOpen(SOLO_EVENT_BUILDING, SOLO_EVENT_BUILDING); }, EVENT_RANKLIST_ACK, "UI/Event_rank"},
    {[] { Event_GotoByType(SOLO_EVENT_WEEK_2); }, TURNTABLE_QUEST_LIST_NTF, "UI/Event_Task_New"},
    {[] { Event_GotoByType(SOLO_EVENT_LUCKYCAT); }, LUCKYCAT_INFO_NTF, "UI/Event_Sweepstakes"},
    {[] { Event_GotoByType(SPECIAL_EVENT_GIFT); }, TURNTABLE_LIST_ACK, "UI/Event_LuckyDraw1"},
    {[] { Event_GotoByType(SPECIAL_EVENT_TURN_TABLE); }, TURNTABLE_LIST_ACK, "UI/Event_Turntable"},
    {[] { Event_GotoByType(SOLO_EVENT_FLIP_BRAND); }, FLIP_BRAND_BIG_REWARD_LIST_ACK, "UI/Event_SummerParty"},
    {[] { Event_GotoByType(SOLO_EVENT_MAN_AND_GOD); }, MAN_AND_GOD_ACK, "UI/Event_GodsVSHumans_Main"},
    {[] { Event_GotoByType(SPECIAL_EVENT_GAMBLE_WORLDCUP); }, GAMBLE_INFO_LIST_ACK, "UI/Event_worldcup"},
    {[] { Event_GotoByType(SOLO_EVENT_PLAYER_SURVEY); }, PLAYER_SURVEY_MAIN_ACK, "UI/Eventsurvey"},
    {[] { Event_GotoByType(SOLO_EVENT_OPTIONAL_PKG); }, IAP_GET_OPTIONAL_PKG_ACK, "UI/Event_CustomizeGift"},
    {[] { Event_GotoByType(SOLO_EVENT_MONSTER); }, GET_EVENT_DETAIL_ACK, "UI/Event_invade"},
    {[] { Event_GotoByType(SOLO_EVENT_ANNIVERSARY); }, ANNIVERSARY_EVENT_SIGN_IN_ACK, "UI/Event_VarnianBirthday2020"},
    {[] { Event_GotoByType(SOLO_EVENT_TOP_BATTLE_SIGNUP); }, TOP_BATTLE_FIRST_SIGNUP_MAIN_NTF, "UI/Event_Peakwar_SignIn"},
    {Event_CalendarOpenReq, EVENT_CALENDAR_LIST_ACK, "UI/Event_Calendar"},
    {[] { Event_RankMoreGet(1); }, LAST_EVENT_LIST_ACK, "UI/Event_rankMore"},
    {Milestone_RequestInfo, HISTORY_QUEST_NTF, "UI/Milestone"},
    {[] { Task_Detail_OpenSwitchDetailPage(); }, CHAPTER_BOSS_INFO_ACK, "UI/Task_NewDetail"},
    {Olympus_SkillDonate_OpenPage, MONUMENT_DONATE_ACK, "UI/Olympus_SkillDonate"},
    {[] { Olympus_SkillDonateRank_OpenPage(MONUMENT_DONATE_MEMBER_DAILY); }, MONUMENT_DONATE_RANK_ACK,
     "UI/Olympus_SkillDonateRank"},
};
}  // namespace

// The connection breaks during the response. After a reconnect, a second request must open the page.
TEST(LostAnswers, SecondRequestOpensThePage) {
  // One session serves the whole table, so a row has to leave a working connection and a closed
  // page for the next one.
  Online game;
  ASSERT_TRUE(game.enterCity());
  for (const PageRequest& request : kRequests) {
    SCOPED_TRACE(request.page);
    // The break uses up this setting. It is therefore set anew for each row, and the second
    // request below is answered normally.
    game.server.cutInside = request.response;
    request.send();
    game.run(3);
    EXPECT_FALSE(UI_HasPageLayer(request.page));
    EXPECT_TRUE(game.tap(kReconnectDialog, "Right"));
    game.run(5);
    EXPECT_FALSE(UI_HasPageLayer(kReconnectDialog));
    // A spinner left over from the lost request would cover the page and block further taps.
    EXPECT_FALSE(UI_HasPageLayer(kSpinner));
    request.send();
    game.run(1);
    EXPECT_TRUE(UI_HasPageLayer(request.page));
    EXPECT_FALSE(UI_HasPageLayer(kSpinner));
    while (UI_HasPageLayer(request.page)) UI_ClosePageLayerByName(request.page);
  }
}

TEST(LostAnswers, ClaimedQuestIsKnownAfterAReconnect) {
  // The claim leads to both messages. Whichever is lost, the server has already handled the claim,
  // and the client must learn of it through the reconnect.
  for (const int lost : {int{TURNTABLE_QUEST_NTF}, int{TURNTABLE_QUEST_REWARD_ACK}}) {
    SCOPED_TRACE(lost);
    Online game;
    ASSERT_TRUE(game.enterCity());
    // Opening the event loads its quests, which are read below.
    Event_GotoByType(SOLO_EVENT_WEEK_2);
    game.run(1);
    game.server.cutInside = lost;
    // The ID is kept, not the position, because the reconnect can replace the list.
    const int quest = Event_Data(SOLO_EVENT_WEEK_2).quests->quests(0).id();
    Quest_Claim(SOLO_EVENT_WEEK_2, quest);
    game.run(3);
    EXPECT_TRUE(game.tap(kReconnectDialog, "Right"));
    game.run(5);
    for (const auto& held : Event_Data(SOLO_EVENT_WEEK_2).quests->quests())
      if (held.id() == quest) EXPECT_EQ(held.status(), QSTATUS_REWARD);
  }
}

namespace {
// Returns all visible texts, except those with a colon, such as countdowns.
std::string Shown(const Node& node) {
  // An invisible node also hides its children, so the walk stops here.
  if (!node.isVisible()) return "";
  // Nodes are read both as a text and as a button. The line break keeps neighbours apart: "1" and
  // "23" must not look the same as "12" and "3".
  std::string all = Text(node).getString() + Button(node).getTitleText() + "\n";
  if (all.find(':') != all.npos) all.clear();
  for (const Node& child : node.getChildren()) all += Shown(child);
  return all;
}
Node ButtonOn(std::string_view page, zgame::Control button) { return UI_GetNode(UI_GetPageLayerByName(page), button); }
// Returns the button of the first row in which it can be tapped.
Node ButtonInRow(std::string_view page, zgame::Control list, zgame::Control button) {
  // Rows without the button, or with one that can't be tapped, are passed over. If none fits, the
  // result is an empty node and the caller's tap fails.
  for (const Node& row : UI_GetListView(UI_GetPageLayerByName(page), list).getItems())
    if (const Node found = UI_Find(row, button); zgame::Screen_CanTap(found)) return found;
  return {};
}
}  // namespace

// The server handles the request, but its response is lost. After a reconnect, the open page must show the result.
TEST(LostAnswers, OpenPagesAreUpToDateAfterAReconnect) {
  struct PlayerAction {
    const char* page;
    std::function<void()> open;
    // Called at the moment of the tap. It may first tap its way to the button, for example choose
    // a row and open the purchase dialog.
    std::function<Node()> button;
    int lost;
  };
  // The table is built before a game exists, so these helpers return functions that look up events
  // and pages later. They capture by value because their arguments are gone by then.
  const auto goTo = [](int event) { return [=] { Event_GotoByType(event); }; };
  const auto on = [](const char* page, const char* button) { return [=] { return ButtonOn(page, button); }; };
  const PlayerAction actions[] = {
      {"UI/Event_exchange", goTo(SOLO_EVENT_DRAGON_EXCHANGE),
       [] {
         zgame::Screen_Tap(ButtonInRow("UI/Event_exchange", "List", "Exchange"));
         return ButtonOn("UI/ui_bag_buy", "Ok");
       },
       EXCHANGE_STORE_ACK},
      {"UI/Event_union_task", goTo(ALLIANCE_EVENT_MISSION),
       [] {
         const Node board = UI_GetListView(UI_GetPageLayerByName("UI/Event_union_task"), "List").getItem(0);
         // "Act" applies to the mission that has been chosen, so a choice must come first.
         zgame::Screen_Tap(UI_Find(board.getChildByTag(2), "Choose"));
         return ButtonOn("UI/Event_union_task", "Act");
       },
       ALLIANCE_MISSION_ACK},
      {"UI/Event_Turntable", goTo(SOLO_EVENT_RUNE_PKG), on("UI/Event_Turntable", "One"), TURNTABLE_ACK},
      {"UI/Event_FlyCutter", Knife_Open, [] { return UI_Find(ButtonOn("UI/Event_FlyCutter", "One"), "Free"); }, KNIFE_ACK},
      {"UI/Hero_Employ", Hero_Employ_Open, [] { return ButtonInRow("UI/Hero_Employ", "Offers", "Recruit"); }, ENLIST_NTF},
      {"UI/Event_ClimbingTower_Main", goTo(SOLO_EVENT_TOWER), on("UI/Event_ClimbingTower_Main", "Skip"), TOWER_INFO_NTF},
      {"UI/Skin_System", Skin_ReqSkinList,
       [] {
         zgame::Screen_Tap(ButtonOn("UI/Skin_System", "Upgrade"));
         return UI_Find(ButtonOn("UI/Skin_Upgrade", "Right"), "Upgrade");
       },
       UPGRADE_SKIN_LEVEL_ACK},
      {"UI/Mail_Main_List", [] { zgame::Screen_Tap(ButtonOn("UI/ui_mainmenubar", MenuBar::kMails)); },
       [] { return UI_GetListView(UI_GetPageLayerByName("UI/Mail_Main_List"), "Mails").getItem(0); }, READ_MAIL_ACK},
      {"UI/Library_Research2", [] { Library_Research_SetFocus(1); }, on("UI/Library_ResearchLvup", "Research"),
       RESEARCH_COMPLETE_NTF},
      {"UI/Olympus_SkillDonate", Olympus_SkillDonate_OpenPage,
       [] { return ButtonInRow("UI/Olympus_SkillDonate", "Ways", "Donate"); }, MONUMENT_DONATE_ACK},
  };
  for (const PlayerAction& action : actions) {
    SCOPED_TRACE(action.page);
    // The actions spend items and change the account, so each gets a fresh game.
    Online game;
    ASSERT_TRUE(game.enterCity());
    practice::GiveItem(*game.server.sessions().front(), 18702, 5);  // the price of the exchange
    action.open();
    game.run(1);
    // Set after the page has opened, because one command can serve both steps: MONUMENT_DONATE_ACK
    // opens the donation page and also answers the donation. An earlier setting would cut the
    // opening.
    game.server.cutInside = action.lost;
    EXPECT_TRUE(zgame::Screen_Tap(action.button()));
    // The limit is long because some messages don't follow the tap directly.
    // RESEARCH_COMPLETE_NTF, for example, comes when the research ends.
    EXPECT_TRUE(game.until([] { return UI_HasPageLayer(kReconnectDialog); }, 70));
    game.run(0.5);
    EXPECT_TRUE(game.tap(kReconnectDialog, "Right"));
    game.run(3);
    EXPECT_FALSE(UI_HasPageLayer(kSpinner));
    // These are the texts of the page that stayed open during the reconnect. The page is then
    // closed and opened again, and the new one shows what the old one should have been updated to.
    const std::string shown = Shown(UI_GetPageLayerByName(action.page));
    UI_ClosePageLayerByName(action.page);
    action.open();
    game.run(1);
    EXPECT_EQ(shown, Shown(UI_GetPageLayerByName(action.page)));
  }
}

// The connection holds, but responses arrive late, twice or never.
TEST(UnkindServer, DoesNotReopenOrBlockPages) {
  Online game;
  ASSERT_TRUE(game.enterCity());
  const auto isOpen = [](const char* page) { return UI_HasPageLayer(page); };
  for (const PageRequest& request : kRequests) {
    SCOPED_TRACE(request.page);
    const auto close = [&] {
      while (isOpen(request.page)) UI_ClosePageLayerByName(request.page);
    };
    // The copies arrive 2 and 6 seconds after the request. At 1 second the page must be closed, at
    // 4 it must be open. The test closes it, and at 8 the second copy has arrived and must not
    // have opened it again.
    game.server.arrivals[request.response] = {2, 6};
    request.send();
    game.run(1);
    EXPECT_FALSE(isOpen(request.page));
    game.run(3);
    EXPECT_TRUE(isOpen(request.page));
    EXPECT_FALSE(isOpen(kSpinner));
    close();
    game.run(4);
    EXPECT_FALSE(isOpen(request.page)) << "a duplicate response must not open the page again";
    close();

    // The assignment replaces the whole table, including the delays set above. The empty list for
    // kAnyAnswer now holds back the server's answers.
    game.server.arrivals = {{practice::Practice::kAnyAnswer, {}}};
    request.send();
    // Within this time the client must give up waiting by itself: the spinner disappears and the
    // reconnect dialog is offered, although the connection still holds.
    game.run(32);
    EXPECT_FALSE(isOpen(request.page));
    EXPECT_FALSE(isOpen(kSpinner));
    EXPECT_TRUE(game.tap(kReconnectDialog, "Right"));
    // The answers must flow again before time runs on, or the reconnect itself would get none.
    game.server.arrivals.clear();
    game.run(5);
    EXPECT_FALSE(isOpen(kSpinner));
    request.send();
    game.run(1);
    EXPECT_TRUE(isOpen(request.page));
    close();
  }
}

// While the request is pending, a second tap must not send another one. A duplicate response must not open any page.
TEST(UnkindServer, CannotCauseDuplicateRequestsOrPages) {
  struct PlayerAction {
    const char* name;
    std::function<void()> open;
    std::function<Node()> button;
    // The request is counted and the response is delayed, so a row needs both commands.
    int request, response;
  };
  const auto on = [](const char* page, const char* button) {
    return [=] { return UI_GetNode(UI_GetPageLayerByName(page), button); };
  };
  const auto inRow = [](const char* page, const char* list, const char* button) {
    return [=] { return UI_GetNode(UI_GetListView(UI_GetPageLayerByName(page), list).getItem(0), button); };
  };
  const PlayerAction actions[] = {
      {"a draw", [] { Event_GotoByType(SPECIAL_EVENT_GIFT); }, on("UI/Event_LuckyDraw1", "Draw"), TURNTABLE_REQ,
       TURNTABLE_ACK},
      {"a wheel", [] { Event_GotoByType(SPECIAL_EVENT_TURN_TABLE); }, on("UI/Event_Turntable", "One"), TURNTABLE_NEW_REQ,
       TURNTABLE_ACK},
      {"a new server", [] { Event_GotoByType(SOLO_EVENT_APPOINTMENT); }, on("UI/Event_Appointment", "Reserve"),
       APPOINTMENT_REQ, APPOINTMENT_ACK},
      {"the lucky cat", [] { Event_GotoByType(SOLO_EVENT_LUCKYCAT); }, on("UI/Event_Sweepstakes", "Draw"), DO_LUCKYCAT_REQ,
       DO_LUCKYCAT_ACK},
      {"the ship's goods", Shop_Open, inRow("UI/dock_shop", "Goods", "Buy"), DOCK_BUY_ITEM_REQ, DOCK_BUY_ITEM_ACK},
      {"a recruit", Hero_Employ_Open, inRow("UI/Hero_Employ", "Offers", "Recruit"), ENLIST_REQ, ENLIST_ACK},
  };
  for (const PlayerAction& action : actions) {
    SCOPED_TRACE(action.name);
    Online game;
    ASSERT_TRUE(game.enterCity());
    action.open();
    game.run(2);
    // The answer comes 2 seconds after the tap, its duplicate after 30.
    game.server.arrivals[action.response] = {2, 30};
    ASSERT_TRUE(zgame::Screen_Tap(action.button()));
    game.run(1);
    // One second after the first tap the request is still pending, so the button must not accept
    // another tap.
    EXPECT_FALSE(zgame::Screen_Tap(action.button()));
    game.run(20);
    EXPECT_EQ(game.count(action.request), 1);
    std::set<std::string> open, opened;
    // At 21 seconds the answer has been handled. Whatever it opened, such as a page with the
    // reward, belongs to the expected pages.
    for (const Page& page : GetUIManager().GetPages()) open.insert(page.getName());
    // These 120 steps of 0.1 seconds last from 21 to 33 seconds and so include the duplicate at
    // 30. The short steps also catch a page that closes again soon.
    for (int i = 0; i < 120; ++i) {
      game.run(0.1);
      for (const Page& page : GetUIManager().GetPages())
        if (!open.contains(page.getName())) opened.insert(page.getName());
    }
    EXPECT_EQ(opened, std::set<std::string>());
  }
}
