/*
 * Checks who may give titles in a kingdom, how the title page reacts to a changed holder, and how
 * a letter to the kingdom is sent. Government gives the player a title and delivers a list of ten
 * titles that agrees with it. The tests open a detail page or a letter, tap its button and look at
 * whether a request went out. The title lists are shared state: a later delivery replaces what an
 * open page has to go by.
 */
#include "Olympus/Government.h"
#include "Enum/Cmd.h"
#include "Enum/Royal.h"
#include "Olympus/Announcement.h"
#include "Olympus/TitlePages.h"
#include "Olympus/Titles.h"
#include "UISystem/UIManager.h"
#include "protobuf/login.pb.h"
#include "protobuf/mail2.pb.h"
#include "protobuf/monument2.pb.h"
#include "protobuf/server.pb.h"
#include "protobuf/temple3.pb.h"
#include "support/City.h"

namespace {
constexpr int64_t kPlayer = 1, kKing = 2, kFriend = 3;
constexpr char kDetail[] = "UI/Olympus_JobDetail";

// The player holds a title in kingdom 11, which is also the kingdom of the player and the alliance.
struct Government : City {
  // The own title is stored before the body runs, because deliverGovernment reads it to place the
  // player in the list.
  explicit Government(int ownTitle) : own(ownTitle) {
    zgame::CAccountData& account = GetAccountData();
    account.SetPlayerUserID(kPlayer);
    account.SetHomeServerID(11);
    account.SetMyAllianceServerID(11);
    account.SetCurrentViewServerID(11);
    protocol::UserTitleInfo titles;
    titles.add_titlelist()->set_titletype(TITLE_TYPE_KING);
    titles.mutable_titlelist(0)->set_titleid(own);
    deliver(USER_TITLE_NTF, titles);
    deliverGovernment(g_Olympus_Job_Normal);
  }
  // Later assignments win, so the player replaces the king when the own title is 1. With own title
  // 2 and friend's title 3, the holders of titles 1, 2 and 3 are kKing, kPlayer and kFriend, and
  // titles 4 to 10 are vacant.
  void deliverGovernment(int purpose, int friendsTitle = 0) {
    protocol::GovernmentInfo government;
    for (int id = 1; id <= 10; ++id) {
      protocol::TitleInfo& title = *government.add_list();
      title.set_titleid(id);
      if (id == friendsTitle) title.set_userid(kFriend);
      if (id == 1) title.set_userid(kKing);
      if (id == own) title.set_userid(kPlayer);
    }
    government.set_flag(purpose);
    deliver(GOVERNMENT_ACK, government);
  }
  int own;
};
}  // namespace

// The king can give every other title, an officer only lower ones to players who aren't officers, and other players none.
TEST(Government, GivesTitlesByRank) {
  struct Case {
    int own, title, friendsTitle;
    bool given;
  };
  // The ids alone don't decide: title 2 may give 5 but not 3, while title 5 may not give 8
  // although 8 is a higher id. The last row but one refuses 5 because the friend already holds 3.
  for (const Case& test : {Case{1, 2, 0, true}, Case{1, 10, 2, true}, Case{2, 3, 0, false}, Case{2, 5, 0, true},
                           Case{2, 5, 3, false}, Case{5, 8, 0, false}}) {
    Government game(test.own);
    Olympus_Job_OpenForEmploy(kFriend, true);
    game.deliverGovernment(g_Olympus_Job_Employ, test.friendsTitle);
    Olympus_Job_OpenJobDetail(test.title, kFriend);
    // The button can be tapped even when the title may not be given, so the result shows in the
    // request and not in the tap.
    EXPECT_TRUE(game.tap(kDetail, "Give"));
    EXPECT_EQ(game.wasSent(TITLE_CHANGE_REQ), test.given) << test.own << " gives " << test.title;
    if (test.given) EXPECT_EQ(game.sent<protocol::TitleChangeInfo>(TITLE_CHANGE_REQ).targetid(), kFriend);
  }
}

TEST(Government, ConfirmsAgainIfTheHolderHasChanged) {
  Government game(1);
  Olympus_Job_OpenJobDetail(5, kFriend);
  // Title 5 was vacant when the page opened and now has a holder. The first tap must not replace
  // that player unseen: it changes the caption to a replacement, and the second tap sends the
  // request.
  game.deliver(GOVERNMENT_ACK, [] {
    protocol::GovernmentInfo government;
    for (const auto& [id, user] : {std::pair{1, kPlayer}, std::pair{5, kKing}}) {
      government.add_list()->set_titleid(id);
      government.mutable_list()->rbegin()->set_userid(user);
    }
    return government;
  }());
  EXPECT_TRUE(game.tap(kDetail, "Give"));
  EXPECT_FALSE(game.wasSent(TITLE_CHANGE_REQ));
  EXPECT_EQ(UI_GetButton(UI_GetPageLayerByName(kDetail), "Give").getTitleText(), "LC_COMMON_Replace");
  EXPECT_TRUE(game.tap(kDetail, "Give"));
  EXPECT_TRUE(game.wasSent(TITLE_CHANGE_REQ));
}

TEST(Government, ShowsTheBuffsOfTheKing) {
  Government game(5);
  Olympus_Job_OpenJobDetail(GOVERNMENT_TITLE_PRES);
  const Page page = UI_GetPageLayerByName("UI/Olympus_JobDetail_GOD");
  EXPECT_EQ(UI_GetText(page, "Buff1").getString(), "LC_MAP_Title_effect_4");
  EXPECT_EQ(UI_GetText(page, "Value1").getString(), "+10%");
}

TEST(Government, KingCanCorrectARefusedMail) {
  constexpr char kLetter[] = "UI/union_mail";
  Government game(GOVERNMENT_TITLE_PRES);
  Olympus_Job_EventSendServerMail();
  const Page page = UI_GetPageLayerByName(kLetter);
  UI_GetTextField(page, "Subject").setString("War");
  UI_GetTextField(page, "Text").setString("At dawn");
  // The first answer has code 1, a refusal, and the second has code 0. The text is typed once
  // before the loop, so the second pass also proves that the refused letter kept its contents.
  for (const bool refused : {true, false}) {
    // Without this, the request of the first pass could be taken for the one of the second.
    game.forgetSent();
    ASSERT_TRUE(game.tap(kLetter, "Send"));
    const auto letter = game.sent<protocol::CreateMailInfo>(CREATE_MAIL_REQ);
    EXPECT_EQ(std::tuple(letter.serverid(), letter.title(), letter.content()), std::tuple(11, "War", "At dawn"));
    protocol::CommonAckInfo answer;
    // The acknowledgement is a general one, so it has to name the request that it answers.
    answer.set_api(CREATE_MAIL_REQ);
    answer.set_code(refused);
    game.deliver(COMMON_ACK, answer);
    EXPECT_EQ(UI_HasPageLayer(kLetter), refused);
    game.run(1);
    EXPECT_EQ(game.tap("UI/ui_messageBox", "Middle"), refused) << "a dialog shows the error";
  }
}
