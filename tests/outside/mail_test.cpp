/*
 * Checks the player's mail from the first notice of unread mails to their deletion. Small builders
 * make protobuf mails, and a shared fixture hands them to the game as if a server had sent them;
 * the tests then tap controls and compare the visible texts and the recorded requests.
 * Acknowledgements are delivered by hand, so a test decides when an answer arrives and what it
 * says. A report page opens in two steps, a tap that sends the read request and the answer to it,
 * and tests that work on such a page must go through both.
 */
#include "outside/Mail.h"

#include "Enum/Cmd.h"
#include "Enum/Fight.h"
#include "Enum/GameState.h"
#include "Enum/MailKind.h"
#include "Enum/MenuBar.h"
#include "UISystem/UI.h"
#include "host/Screen.h"
#include "outside/MainMenuBar.h"
#include "protobuf/mail2.pb.h"
#include "protobuf/march3.pb.h"
#include "support/Map.h"

namespace {
constexpr char kMails[] = "UI/Mail_Main_List", kReport[] = "UI/Mail_Combat_List_Detail_Fight",
               kLetter[] = "UI/Mail_Main_Detail", kRuns[] = "UI/Mail_Combat_ShareCacheList";
// The wolves appear in texts as "Lv.1 Wolves". The spear serves both as loot of a battle and as a
// gift in a letter.
constexpr int kWolves = 101, kSpear = 301;

// Makes the part that all kinds of mail share; the caller adds the content that fits the kind.
// Mails are unread by default, which the red dot and the unread counts depend on.
protocol::OneMail Mail(int64_t id, int kind, bool read = false) {
  protocol::OneMail mail;
  mail.mutable_baseinfo()->set_mailid(id);
  mail.mutable_baseinfo()->set_mailtype(kind);
  mail.mutable_baseinfo()->set_readed(read);
  return mail;
}

// Writes the same numbers into the entry of one troop type and into the totals of the side. They
// agree only while a side has a single type: a second call for the same side would add an entry
// but overwrite the totals.
void SetSide(protocol::FightUser& side, int troop, int64_t count, int64_t dead, int64_t wounded) {
  protocol::ProFightTroop& troops = *side.add_troop();
  troops.set_warriorresid(troop);
  troops.set_totalcount(count);
  troops.set_killedcnt(dead);
  troops.set_repaircnt(wounded);
  side.mutable_stat()->set_troopcnt(count);
  side.mutable_stat()->set_trooplostcnt(dead);
  side.mutable_stat()->set_trooprepaircnt(wounded);
}

// Returns the report about a victory of Ajax over wolves.
protocol::OneMail Battle(int64_t id) {
  protocol::OneMail mail = Mail(id, REPORT_REBEL);
  // The outcome and the enemy are stated twice, in this short head and in the full report below. A
  // change to one belongs in the other too.
  protocol::FightMailContent& head = *mail.mutable_fightcontent();
  head.set_isattack(true);
  head.set_result(ATK_WIN);
  head.set_defid(kWolves);
  protocol::SimpleFightReport& report = *mail.mutable_content()->mutable_comreport()->mutable_fight();
  report.set_result(ATK_WIN);
  // The defender gets no name, so the wolves in the expected title can only come from their ID.
  report.set_extradata1(kWolves);
  report.mutable_pos()->set_serverid(11);
  report.mutable_pos()->set_xpos(119);
  report.mutable_pos()->set_ypos(203);
  report.mutable_attacker()->set_userid(5);
  report.mutable_attacker()->set_name("Ajax");
  SetSide(*report.mutable_attacker(), 1, 1000, 20, 30);
  // All 50 wolves are lost, 26 dead and 24 wounded, which the report page sums up as "-50".
  SetSide(*report.mutable_defender(), 1001, 50, 26, 24);
  protocol::ProItemInfo& loot = *report.mutable_attacker()->add_itemdetail()->add_items();
  loot.set_id(kSpear);
  loot.set_amount(7);
  return mail;
}

struct Mails : WorldMap {
  Mails() {
    // The tests compare English texts, so the table has to be loaded before a page shows any.
    GetDataManager().LoadDataFile(DataFileText, "text_en.bin", zgame::enDataKeyType_text, DataFileNull);
    // The mail button and its red dot are part of this bar.
    MainMenuBar_OpenMainMenuBarForState(enGameState_WildMap);
  }

  // Delivers all given mails in one answer. Without mails it is an empty answer, by which the
  // server says that it has nothing to add.
  void tell(std::initializer_list<protocol::OneMail> mails) {
    protocol::GetMailListAckInfo list;
    for (const protocol::OneMail& mail : mails) *list.add_list() = mail;
    deliver(GET_MAIL_LIST_ACK, list);
  }
  static void open() { tap("UI/ui_mainmenubar", MenuBar::kMails); }
  // Finds the page again on each call, so the rows belong to the page that is open now. The list
  // has the same name on the main page and on the page for dungeon runs.
  static ListView rows(const char* page = kMails) { return UI_GetListView(UI_GetPageLayerByName(page), "Mails"); }
  static std::string text(const Node& node, zgame::Control control) { return UI_GetText(node, control).getString(); }
  static bool isMarked() {
    return UI_GetNode(UI_GetNode(UI_GetPageLayerByName("UI/ui_mainmenubar"), MenuBar::kMails), "Red").isVisible();
  }
  // Answers a read request. The flag is set in the answer, so callers can pass the mail as they
  // first told it.
  void read(const protocol::OneMail& mail) {
    protocol::ReadMailAckInfo answer;
    *answer.mutable_mailcontent() = mail;
    answer.mutable_mailcontent()->mutable_baseinfo()->set_readed(true);
    deliver(READ_MAIL_ACK, answer);
  }
  // Leaves the report page open. The battle is in the first row because it is the only mail that
  // the game has been told about.
  void openBattle(int64_t id) {
    tell({Battle(id)});
    open();
    zgame::Screen_Tap(rows().getItem(0));
    read(Battle(id));
  }
};
}  // namespace

TEST(Mail, UnreadMailShowsARedDot) {
  Mails game;
  // Even a notice without a body makes the game ask for the list.
  game.deliver(UNREAD_MAIL_COUNT_NTF);
  EXPECT_TRUE(game.wasSent(GET_MAIL_LIST_REQ));
  protocol::OneMail letter = Mail(3, INBOX_RECIVED_PRES);
  letter.mutable_inboxcontent()->set_title("Feast");
  letter.mutable_inboxcontent()->set_content("It begins at sunset.");
  // The mails arrive in ascending order, but the page shows the higher ID first: letter 3 above
  // battle 2.
  game.tell({Battle(2), letter});
  EXPECT_TRUE(game.isMarked());

  game.open();
  // The request starts at the highest ID received so far. Starting at 0 would ask for everything.
  EXPECT_EQ(game.sent<protocol::GetMailListReqInfo>(GET_MAIL_LIST_REQ).startid(), 3) << "requested old mails again";
  ASSERT_EQ(game.rows().getItemsCount(), 2);
  EXPECT_EQ(game.text(game.rows().getItem(0), "Title"), "Feast");
  EXPECT_EQ(game.text(game.rows().getItem(1), "Title"), "Attack on Lv.1 Wolves");
  EXPECT_EQ(game.text(game.rows().getItem(1), "About"), "Victory");

  ASSERT_TRUE(zgame::Screen_Tap(game.rows().getItem(0)));
  EXPECT_EQ(game.sent<protocol::ReadMailReqInfo>(READ_MAIL_REQ).mailid(), 3);
  game.read(letter);
  ASSERT_TRUE(UI_HasPageLayer(kLetter));
  EXPECT_TRUE(game.isMarked()) << "the battle report is unread";
  // Nobody has tapped this report, so the answer may clear the red dot but must not open a page.
  game.read(Battle(2));
  EXPECT_FALSE(game.isMarked());
  EXPECT_FALSE(UI_HasPageLayer(kReport)) << "the page opened without a request";
}

// A mail with an absurd ID must not hide others. If fewer unread mails arrive than expected, the game requests all again.
TEST(Mail, RequestsAllMailsIfTheUnreadCountIsTooHigh) {
  Mails game;
  game.tell({Mail(2, INBOX_RECIVED_PRES), Mail(INT64_MAX, INBOX_RECIVED_PRES)});
  protocol::UnreadMailCountNtfInfo unread;
  // Three unread mails are announced while the game knows two, so one seems to be missing.
  unread.add_list()->set_num(3);
  game.deliver(UNREAD_MAIL_COUNT_NTF, unread);
  // After this empty answer the game still has two of three. It must start over at 0, because a
  // request from INT64_MAX could never find the missing mail.
  game.tell({});
  EXPECT_EQ(game.sent<protocol::GetMailListReqInfo>(GET_MAIL_LIST_REQ).startid(), 0);
  // Drops the requests recorded so far; otherwise the last check would find the earlier one.
  game.forgetSent();
  game.tell({Mail(2, INBOX_RECIVED_PRES), Mail(INT64_MAX, INBOX_RECIVED_PRES)});
  EXPECT_FALSE(game.wasSent(GET_MAIL_LIST_REQ)) << "repeated the request although the server's count may be wrong";
}

TEST(Mail, ReadingALetterClaimsItsGifts) {
  Mails game;
  protocol::OneMail letter = Mail(3, SYSTEM_CUSTOM_MAIL);
  letter.mutable_inboxcontent()->set_title("Welcome");
  protocol::ProItemInfo& gift = *letter.mutable_content()->mutable_sysreport()->mutable_custom()->add_items();
  gift.set_id(kSpear);
  gift.set_amount(4);
  game.tell({letter});
  game.open();
  EXPECT_TRUE(UI_GetNode(game.rows().getItem(0), "Gift").isVisible());
  ASSERT_TRUE(zgame::Screen_Tap(game.rows().getItem(0)));
  // The answer to reading already says that the gifts are claimed. The test taps no other button
  // for them.
  letter.mutable_baseinfo()->set_geted(true);
  game.read(letter);
  EXPECT_EQ(game.text(UI_GetListView(UI_GetPageLayerByName(kLetter), "Gifts").getItem(0), "Count"), "x4");
  // The list behind the letter has to follow the answer as well.
  EXPECT_FALSE(UI_GetNode(game.rows().getItem(0), "Gift").isVisible()) << "claimed gifts are still offered";
}

TEST(Mail, MailCanBeSavedAndUnsaved) {
  Mails game;
  game.openBattle(8);
  for (const bool keep : {true, false}) {
    ASSERT_TRUE(game.tap(kReport, "Keep"));
    const auto request = game.sent<protocol::SaveMailReqInfo>(SAVE_MAIL_REQ);
    EXPECT_EQ(request.mailid(), 8);
    EXPECT_EQ(request.action() != 0, keep);
    protocol::SaveMailAckInfo saved;
    saved.set_mailid(8);
    // Echoes the action, so the second pass starts with a saved mail and the same button now has
    // to ask for the opposite, action 0.
    saved.set_action(request.action());
    game.deliver(SAVE_MAIL_ACK, saved);
  }
}

TEST(Mail, BattleReportShowsBothSidesAndLoot) {
  Mails game;
  game.openBattle(2);
  const Page page = UI_GetPageLayerByName(kReport);
  ASSERT_TRUE(page);
  EXPECT_EQ(game.text(page, "Title"), "Ajax - Lv.1 Wolves");
  EXPECT_EQ(game.text(page, "Place"), "#:11 X:119 Y:203");
  const Node ajax = UI_GetNode(page, "Side1"), wolves = UI_GetNode(page, "Side2");
  EXPECT_EQ(game.text(ajax, "Result"), "Victory");
  // Only the attacker's result is in the report; the other side's is its opposite.
  EXPECT_EQ(game.text(wolves, "Result"), "Defeat");
  EXPECT_EQ(game.text(ajax, "Troops"), "Soldiers: 1,000");
  EXPECT_EQ(game.text(ajax, "Dead"), "Fallen: 20");
  EXPECT_EQ(game.text(ajax, "Wounded"), "Wounded: 30");
  EXPECT_EQ(game.text(UI_GetListView(wolves, "Army").getItem(0), "Lost"), "-50");
  EXPECT_EQ(game.text(UI_GetListView(page, "Loot").getItem(0), "Count"), "x7");
}

// After the replay, the player sees the report again, above the list of mails and on the same map.
TEST(Mail, ReplayReturnsToItsReport) {
  Mails game;
  game.openBattle(2);
  ASSERT_TRUE(game.tap(kReport, "Replay"));
  EXPECT_EQ(game.sent<protocol::FakeMailFightReportReq>(GET_FAKE_MAIL_FIGHT_REPORT_REQ).mailid(), 2);
  protocol::FakeMailFightReport battle;
  battle.mutable_report()->set_result(ATK_WIN);  // the report has no other fields
  game.deliver(GET_FAKE_MAIL_FIGHT_REPORT_ACK, battle);
  const auto state = [] { return GetGameLogicManager().GetCurrentStateType(); };
  ASSERT_TRUE(game.until([&] { return state() == enGameState_SLGBattle; }, 10));
  EXPECT_FALSE(UI_HasPageLayer(kReport));
  // The tap itself is the condition: it fails until the battle has ended and the result page
  // offers its button.
  ASSERT_TRUE(game.until([] { return Game::tap("UI/FaithTitle_ChallengeResult", "Ok"); }, 15));
  ASSERT_TRUE(game.until([] { return UI_HasPageLayer(kReport); }, 30));
  EXPECT_EQ(state(), enGameState_WildMap);
  EXPECT_TRUE(UI_HasPageLayer(kMails));
}

TEST(Mail, AsksBeforeDeleting) {
  Mails game;
  game.openBattle(2);
  ASSERT_TRUE(game.tap(kReport, "Delete"));
  EXPECT_FALSE(game.wasSent(DELETE_MAIL_REQ));
  game.run(1);
  ASSERT_TRUE(game.tap("UI/ui_messageBox", "Right"));
  const auto request = game.sent<protocol::MailReqInfo>(DELETE_MAIL_REQ);
  ASSERT_EQ(request.idlist_size(), 1);
  // The request doubles as the answer, so the IDs confirmed are exactly those the game has asked
  // to delete.
  game.deliver(DELETE_MAIL_ACK, request);
  EXPECT_FALSE(UI_HasPageLayer(kReport));
  EXPECT_EQ(game.rows().getItemsCount(), 0);
}

// The reports of a dungeon run have their own list. After it is cleared, the game doesn't request them again.
TEST(Mail, ReportsOfADungeonRunAreClearedWithIt) {
  Mails game;
  // Both reports are of the same kind; only the title tells a dungeon round from a tower floor.
  protocol::OneMail round = Mail(8, REPORT_EVENT_BATTLE), floor = Mail(9, REPORT_EVENT_BATTLE);
  round.mutable_fightcontent()->set_title("LC_EVENT_Roguelike_round");
  round.mutable_fightcontent()->add_titlepara("13");
  floor.mutable_fightcontent()->set_title("LC_EVENT_tower_floor");
  floor.mutable_fightcontent()->add_titlepara("12");
  game.tell({Battle(2), round, floor});
  // The search is by floor number and yields the mail's ID, or 0 if there is none.
  EXPECT_EQ(Mail_Main_GetMailsBySubType(EVENT_REPORT, 12), 9);
  EXPECT_EQ(Mail_Main_GetMailsBySubType(EVENT_REPORT, 13), 0) << "the report of a dungeon round isn't about a tower floor";
  // The battle with the wolves is unread too, but it isn't counted here.
  EXPECT_EQ(Mail_Main_List_GetShareCacheTotalUnreadCount(), 2);
  Mail_Combat_ShareCacheList_Open();
  EXPECT_EQ(game.rows(kRuns).getItemsCount(), 2);
  Mail_Main_List_ClearCacheMailListData();
  EXPECT_EQ(game.rows(kRuns).getItemsCount(), 0);
  Mail_Main_List_ReconnectReqNewMail();
  // Only mail 2 is left, yet the request starts at 9, because cleared IDs still count as received.
  EXPECT_EQ(game.sent<protocol::GetMailListReqInfo>(GET_MAIL_LIST_REQ).startid(), 9);
  game.forgetSent();
  protocol::UnreadMailCountNtfInfo unread;
  unread.add_list()->set_num(3);  // the server also counts the two cleared reports
  game.deliver(UNREAD_MAIL_COUNT_NTF, unread);
  EXPECT_EQ(game.sent<protocol::GetMailListReqInfo>(GET_MAIL_LIST_REQ).startid(), 9);
  game.forgetSent();
  // One mail kept and two cleared make up the three announced, so nothing is missing and no
  // request from 0 may follow.
  game.tell({});
  EXPECT_FALSE(game.wasSent(GET_MAIL_LIST_REQ)) << "requested the cleared reports again";
  game.tell({round, floor});
  EXPECT_EQ(game.rows(kRuns).getItemsCount(), 0) << "a cleared report has returned";
}
