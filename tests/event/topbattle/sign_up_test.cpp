/*
 * Drives the sign-up pages of the top battle from the outside: the tests deliver server messages,
 * tap buttons, and then look at the pages, the tips and the requests that were sent. The fixture
 * makes player 7 the local user and builds the two messages that feed the pages, the sign-up
 * record and the list of temples. A test first calls the request function of a stage and then
 * delivers the record for that stage, since the taps depend on it. The last test opens no page and
 * checks how limits are read from a table of constants.
 */
#include "event/topbattle/SignUp.h"

#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/EventType.h"
#include "UISystem/UI.h"
#include "core/Host.h"
#include "event/ranks/DragonSpeed.h"
#include "host/AccountData.h"
#include "protobuf/common.pb.h"
#include "protobuf/topbattle3.pb.h"
#include "support/City.h"
#include "support/Tables.h"

namespace {
constexpr char kFirst[] = "UI/Event_Peakwar_SignIn", kFinal[] = "UI/Event_Peakwar_SignInFinal",
               kTemple[] = "UI/Event_Peakwar_SignInPop", kDialog[] = "UI/ui_messageBox";
constexpr int64_t kPlayer = 7;

struct SignUp : City {
  SignUp() { GetAccountData().SetPlayerUserID(kPlayer); }
  // The defaults describe the local player as champion with a count of 3 out of 3, so a test names
  // only what differs. A count of 2 leaves the chest locked.
  void record(int command, int status, int64_t champion = kPlayer, int count = 3) {
    protocol::TopSignUpMain record;
    record.set_id(champion);
    record.set_name("Kira");
    record.set_status(status);
    record.set_gsnum(count);
    record.set_needgsnum(3);
    deliver(command, record);
  }
  // signedFor is 0 while the kingdom has no temple. The ids arrive as 4, 2, 3, so the pages can't
  // rely on the order of the list: position 1 is temple 2, position 2 is temple 3 and position 3
  // is temple 4. Temple 3 gets a maximum of 0, which makes it full from the start.
  void temples(int signedFor) {
    protocol::TopKingSignUpMain temples;
    temples.set_signupid(signedFor);
    for (int id : {4, 2, 3}) {
      temples.add_templelist()->set_id(id);
      temples.mutable_templelist(temples.templelist_size() - 1)->set_maxnum(id == 3 ? 0 : 8);
    }
    deliver(TOP_BATTLE_FIRST_KING_SIGNUP_MAIN_NTF, temples);
  }
  // Looks only at the first entry of the container. Without an entry it returns early, so the
  // index 0 is never used on an empty list.
  static bool showsTip(const char* key) {
    const Node tips = UI_Find(UI_GetPageLayerByName("UI/UI_Tips"), "Container");
    if (!tips.getChildrenCount()) return false;
    return RichText(UI_GetText(tips.getChildren()[0], "Text").getChildren()[0]).getString() == GetGameTextChar(key);
  }
};
}  // namespace

TEST(SignUp, TheChampionSignsUpForOneTemple) {
  SignUp game;
  Event_ApplyPeakWarReq();
  game.record(TOP_BATTLE_FIRST_SIGNUP_MAIN_NTF, 0);
  EXPECT_TRUE(game.tap(kFirst, "SignUp"));
  EXPECT_EQ(game.sent<protocol::SingleInt64>(TOP_BATTLE_FIRST_KING_SIGNUP_MAIN_REQ).id(), kPlayer);
  game.temples(0);
  EXPECT_TRUE(UI_GetNode(UI_GetPageLayerByName(kFirst), "Choice").isVisible());

  Event_OpenApplyPeakwarPop(2);
  EXPECT_FALSE(UI_GetButton(UI_GetPageLayerByName(kTemple), "SignUp").isEnabled()) << "the temple is full";
  UI_ClosePageLayerByName(kTemple);
  Event_OpenApplyPeakwarPop(1);
  EXPECT_TRUE(game.tap(kTemple, "SignUp"));
  // The request carries the id of the temple, 2, and not the position 1 that opened the page.
  EXPECT_EQ(game.sent<protocol::TopSignUpReq>(TOP_BATTLE_FIRST_KING_SIGNUP_REQ).param(), 2);
  game.temples(0);  // the kingdom isn't signed up, because the temple is full now
  EXPECT_FALSE(game.showsTip("LC_TopBattlefield_Godlord_event_sign_tip1"));
  Event_OpenApplyPeakwarPop(1);
  EXPECT_TRUE(game.tap(kTemple, "SignUp"));
  // The tip depends on the signed temple changing from 0 to 2, not on the mere arrival of a reply.
  game.temples(2);
  EXPECT_TRUE(game.showsTip("LC_TopBattlefield_Godlord_event_sign_tip1"));
  Event_OpenApplyPeakwarPop(3);
  EXPECT_FALSE(UI_GetNode(UI_GetPageLayerByName(kTemple), "SignUp").isVisible()) << "the kingdom is already signed up";
}

TEST(SignUp, OnlyTheChampionSignsUpForTheFinal) {
  for (const int64_t champion : {kPlayer + 1, kPlayer}) {
    SignUp game;
    Event_ApplyFinalPeakWarReq();
    game.record(TOP_BATTLE_FINAL_SIGNUP_MAIN_NTF, 0, champion);
    EXPECT_TRUE(game.tap(kFinal, "SignUp"));
    EXPECT_EQ(UI_HasPageLayer(kDialog), champion == kPlayer);
    EXPECT_EQ(game.showsTip("LC_TopBattlefield_Godlord_event_sign_tip2"), champion != kPlayer);
    // A new dialog ignores taps for a moment. An earlier tip also has to be gone, because showsTip
    // would read it instead of the next one.
    game.run(3);
    if (champion == kPlayer) ASSERT_TRUE(game.tap(kDialog, "Right"));
    game.record(TOP_BATTLE_FINAL_SIGNUP_MAIN_NTF, 1, champion);
    EXPECT_EQ(game.showsTip("LC_TopBattlefield_Godlord_event_sign_tip1"), champion == kPlayer) << "other players get no tip";
  }
}

TEST(SignUp, TheChestCanBeClaimedOnceAfterEnoughSignUps) {
  SignUp game;
  Event_ApplyFinalPeakWarReq();
  game.record(TOP_BATTLE_FINAL_SIGNUP_MAIN_NTF, 1, kPlayer, 2);
  EXPECT_TRUE(game.tap(kFinal, "Chest"));
  EXPECT_TRUE(UI_HasPageLayer("UI/Event_chest")) << "the chest only shows its contents";
  UI_ClosePageLayerByName("UI/Event_chest");
  game.record(TOP_BATTLE_FINAL_SIGNUP_MAIN_NTF, 1);
  EXPECT_TRUE(game.tap(kFinal, "Chest"));
  EXPECT_EQ(game.count(TOP_BATTLE_FINAL_SIGNUP_USER_REWARD_REQ), 1);
  game.deliver(TOP_BATTLE_FINAL_SIGNUP_USER_REWARD_ACK);
  EXPECT_TRUE(game.tap(kFinal, "Chest"));
  // The count covers the whole game, so 1 means that the last tap sent nothing.
  EXPECT_EQ(game.count(TOP_BATTLE_FINAL_SIGNUP_USER_REWARD_REQ), 1);
}

TEST(SignUp, ALateTempleListDoesNotChangeTheFirstView) {
  SignUp game;
  Event_ApplyPeakWarReq();
  game.record(TOP_BATTLE_FIRST_SIGNUP_MAIN_NTF, 0);
  EXPECT_TRUE(game.tap(kFirst, "SignUp"));
  UI_ClosePageLayerByName(kFirst);
  // The reply arrives when its page is already closed. If it still switched the stored view, the
  // page would open at the choice next time.
  game.temples(0);
  Event_OpenApplyPeakWar();
  EXPECT_TRUE(UI_GetNode(UI_GetPageLayerByName(kFirst), "Overview").isVisible());
}

TEST(SignUp, TheRequiredLossesCanBeZero) {
  City game;
  Tables tables;
  // A row with the value 0 and an absent row are different cases. TOP_BATTLE_MIN_LOSSES must stay
  // 0, while the limit of the final has no row here. Code that takes 0 for "not found" would use a
  // default in both.
  tables.load(DataFileGdConst, zgame::enDataKeyType_text,
              "Name,INT_value,StrValue\nTOP_BATTLE_MIN_LOSSES,0,\nDragon_Damage_PersonThreshold,0,\n");
  EXPECT_EQ(EventGetTopBattleLostLimitPower(SERVER_EVENT_TOP_BATTLE_TEMPLE), 0);
  EXPECT_EQ(EventGetTopBattleLostLimitPower(SERVER_EVENT_TOP_BATTLE_FINAL_TEMPLE), 15'000'000)
      << "the table has no value, so the default applies";
  EXPECT_EQ(EventGetDragonBattleLostLimitAttack(SOLO_EVENT_DRAGON_PERSONAL_REACH_RANK), 0);
}
