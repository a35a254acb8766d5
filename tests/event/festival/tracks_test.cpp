/*
 * Follows reward tracks and one-time claims: the daily sign-in, its paid second column, the battle
 * pass and the Black Friday voucher. Record and Pack build the server's messages, and each test
 * delivers them in different states and counts or reads the requests that result. Much of the
 * attention goes to repeated, lost and late messages, since a reward must be claimed and announced
 * once. Server time and the game clock are moved to test expiry, retries and the change of day.
 */
#include "Enum/EventType.h"
#include "Enum/Task.h"
#include "Festival.h"
#include "core/Waiting.h"
#include "event/festival/BlackFriday.h"
#include "event/festival/SignIn.h"
#include "host/Clock.h"
#include "protobuf/common.pb.h"
#include "protobuf/draw3.pb.h"
#include "protobuf/event3.pb.h"
#include "protobuf/shop2.pb.h"
#include "store/DiamondShop.h"

namespace {
constexpr char kSignIn[] = "UI/Event_SignInAward", kSource[] = "UI/event_SigninSource",
               kPass[] = "UI/Event_CastleSkinCommon", kTrack[] = "UI/Event_2ColAwardCommon",
               kFriday[] = "UI/Event_BlackFriday";

// Both columns get two steps, with indexes 10 and 11, that need 0 and 1 points. As no current
// points are set, the first step is reached and the second isn't. A nonzero senior value means
// that the second column has been bought.
protocol::TurntableQuestList Record(int type, int quest, int status, int senior = 0) {
  protocol::TurntableQuestList record;
  record.set_eventtype(type);
  record.set_senior(senior);
  record.add_quests()->set_id(quest);
  record.mutable_quests(0)->set_status(status);
  for (int step = 0; step < 2; ++step)
    for (auto* column : {record.mutable_chests(), record.mutable_seniorchests()}) {
      column->Add()->set_index(step + 10);
      column->rbegin()->set_point(step);
      column->rbegin()->add_items()->set_id(201);
    }
  return record;
}
// The end of the subscription matters for cards; other packs leave it at 0.
protocol::IAPListInfo Pack(int list, int id, int type = 0, int64_t subscribedUntil = 0) {
  protocol::IAPListInfo packs;
  packs.set_type(list);
  packs.add_list()->set_id(id);
  packs.mutable_list(0)->set_type(type);
  packs.mutable_list(0)->set_disprice("$2.99");
  packs.mutable_list(0)->set_subscribeendtime(subscribedUntil);
  return packs;
}
}  // namespace

TEST(SignIn, DailyQuestIsClaimedAutomaticallyOnceADay) {
  Festival game{SOLO_EVENT_FESTIVAL_1};
  // The counter is never reset, so the expected values add up over the whole test.
  const auto claims = [&] { return game.count(TURNTABLE_QUEST_REWARD_REQ); };
  const protocol::TurntableQuestList done = Record(SOLO_EVENT_FESTIVAL_1, 4444, QSTATUS_FINISH);
  // Repeated lists must not claim again while the first request is unanswered.
  for (int i = 0; i < 3; ++i) game.deliver(TURNTABLE_QUEST_LIST_NTF, done);
  EXPECT_EQ(claims(), 1);
  EXPECT_FALSE(UI_HasPageLayer("UI/Waiting_connect")) << "claimed in the background";
  // After this long without a response the claim counts as lost and may be sent again.
  game.run(31);
  game.deliver(TURNTABLE_QUEST_LIST_NTF, done);
  EXPECT_EQ(claims(), 2) << "the response was lost";
  protocol::TurntableRewardAck reward;
  reward.set_eventtype(SOLO_EVENT_FESTIVAL_1);
  reward.set_id(4444);
  game.deliver(TURNTABLE_QUEST_REWARD_ACK, reward);
  // This list still says the quest is finished, but the confirmed claim takes precedence for the
  // rest of the day.
  game.deliver(TURNTABLE_QUEST_LIST_NTF, done);
  EXPECT_EQ(claims(), 2) << "a late list";
  zgame::Clock_Step(24 * 3600);
  game.deliver(TURNTABLE_QUEST_LIST_NTF, Record(SOLO_EVENT_FESTIVAL_1, 4444, QSTATUS_NORMAL));
  protocol::TurntableQuest quest = done.quests(0);
  // In a list the event type belongs to the list itself; a quest sent alone has to carry it.
  quest.set_eventtype(SOLO_EVENT_FESTIVAL_1);
  game.deliver(TURNTABLE_QUEST_NTF, quest);
  EXPECT_EQ(claims(), 3) << "the next day";
  // The claim ran in the background without a wait of its own, so its response must not end this
  // one.
  WaitingConnnect_Start();
  game.deliver(TURNTABLE_QUEST_REWARD_ACK, reward);
  EXPECT_TRUE(UI_HasPageLayer("UI/Waiting_connect")) << "another request is still pending";
}

TEST(SignIn, SellsTheSecondColumnToCardHolders) {
  // The pack can arrive under either list type, and the page has to accept both.
  for (const int list : {SOLO_EVENT_USER_GROUP_ARENA, SOLO_EVENT_FESTIVAL_1}) {
    Festival game{SOLO_EVENT_FESTIVAL_1};
    game.deliver(TURNTABLE_QUEST_LIST_NTF, Record(SOLO_EVENT_FESTIVAL_1, 1, QSTATUS_NORMAL));
    Event_GotoByType(SOLO_EVENT_FESTIVAL_1);
    game.sendDetail(SOLO_EVENT_FESTIVAL_1);
    ASSERT_TRUE(UI_HasPageLayer(kSignIn)) << "the page doesn't wait for the packs";
    game.deliver(IAP_LIST_BY_TYPE_ACK, Pack(list, 3087));
    EXPECT_EQ(UI_GetButton(On(kSignIn), "Unlock").getTitleText(), "$2.99") << list;
    // The card ended just before the current time, so Unlock leads to the page about its sources
    // and not to a purchase.
    game.deliver(IAP_LIST_RSP, Pack(0, 5, IAP_WEEKLY_CARD, GetCurrServerTime() - 1));
    EXPECT_TRUE(game.tap(kSignIn, "Unlock"));
    EXPECT_TRUE(UI_HasPageLayer(kSource)) << "the card has expired";
    UI_ClosePageLayerByName(kSource);
    game.deliver(IAP_LIST_RSP, Pack(0, 5, IAP_WEEKLY_CARD, GetCurrServerTime() + 60'000));
    EXPECT_TRUE(game.tap(kSignIn, "Unlock"));
    EXPECT_EQ(game.sent<protocol::IAPCommonReq>(IAP_SIGN_REQ).packageid(), 3087);
    // Drops earlier list requests, so the one found below must come from the purchase.
    game.forgetSent();
    protocol::IAPFinishRsp bought;
    bought.mutable_package()->set_id(3087);
    game.deliver(IAP_FINISH_RSP, bought);
    EXPECT_TRUE(game.wasSent(TURNTABLE_QUEST_LIST_REQ)) << "requests the unlocked track";
    // The final 1 marks the second column as bought, which removes the Unlock button.
    game.deliver(TURNTABLE_QUEST_LIST_NTF, Record(SOLO_EVENT_FESTIVAL_1, 1, QSTATUS_NORMAL, 1));
    EXPECT_FALSE(UI_GetNode(On(kSignIn), "Unlock").isVisible());
  }
}

TEST(BattlePass, RewardTrackOpensAndShowsNewPoints) {
  Festival game{SOLO_BATTLE_PASS};
  Event_GotoByType(SOLO_BATTLE_PASS);
  protocol::TurntableQuestList record = Record(SOLO_BATTLE_PASS, 231, QSTATUS_FINISH);
  game.deliver(TURNTABLE_QUEST_LIST_NTF, record);
  game.sendDetail(SOLO_BATTLE_PASS);
  ASSERT_TRUE(Tap(RowOf(On(kPass), 2), "Act"));
  EXPECT_EQ(game.sent<protocol::TurntableRewardReq>(TURNTABLE_QUEST_REWARD_REQ).id(), 231);
  WaitingConnnect_End();
  // The glow announces a reward on the track that hasn't been claimed.
  EXPECT_TRUE(UI_GetNode(On(kPass), "Glow").isVisible());
  ASSERT_TRUE(game.tap(kPass, "Awards"));
  const auto claimable = [](int row) { return UI_GetNode(RowOf(On(kTrack), row), "Claim").isVisible(); };
  // With 0 points the first step is open and the second, which needs 1, is closed.
  EXPECT_TRUE(claimable(0) && !claimable(1));
  record.set_curpoint(1);
  // The track page is already open and has to pick up the new points without being reopened.
  game.deliver(TURNTABLE_QUEST_LIST_NTF, record);
  EXPECT_TRUE(claimable(1));
}

TEST(BlackFriday, VoucherIsClaimedOnce) {
  Festival game{SOLO_EVENT_BLACK_FRIDAY};
  protocol::BlackFridayInfo info;
  // Type 1 reports the state of the voucher, type 2 answers a claim.
  info.set_optype(1);
  game.deliver(BLACK_FRIDAY_INFO_NTF, info);
  EXPECT_FALSE(UI_HasPageLayer(kFriday)) << "not requested";
  Event_GotoByType(SOLO_EVENT_BLACK_FRIDAY);
  game.deliver(BLACK_FRIDAY_INFO_NTF, info);
  // True while the voucher waits to be claimed, false once it has been received.
  EXPECT_TRUE(Event_BlackFriday_HasFinish());
  ASSERT_TRUE(game.tap(kFriday, "Claim"));
  EXPECT_EQ(game.sent<protocol::SingleInt32>(BLACK_FRIDAY_INFO_REQ).id(), 2);
  info.set_optype(2);
  info.set_isreceive(true);
  game.deliver(BLACK_FRIDAY_INFO_NTF, info);
  EXPECT_FALSE(UI_GetButton(On(kFriday), "Claim").isEnabled());
  EXPECT_FALSE(Event_BlackFriday_HasFinish());
  game.run(10);
  // Closes the message about the voucher, so a second one would be noticed below.
  EXPECT_TRUE(game.tap("UI/ui_messageBox", "Left"));
  game.deliver(BLACK_FRIDAY_INFO_NTF, info);
  game.run(10);
  EXPECT_FALSE(UI_HasPageLayer("UI/ui_messageBox")) << "duplicate response";
}

TEST(BlackFriday, ShowsAVoucherThatTheServerSendsLate) {
  Festival game{SOLO_EVENT_BLACK_FRIDAY};
  protocol::BlackFridayInfo info;
  info.set_optype(1);
  Event_GotoByType(SOLO_EVENT_BLACK_FRIDAY);
  game.deliver(BLACK_FRIDAY_INFO_NTF, info);
  ASSERT_TRUE(game.tap(kFriday, "Claim"));
  Requests_Refused(BLACK_FRIDAY_INFO_REQ);  // the request was refused as too early
  info.set_optype(2);
  info.set_isreceive(true);
  // An empty list takes the event away, so the voucher must be announced without relying on it.
  game.deliver(EVENT_LIST_NTF, protocol::EventListInfo());  // the voucher can arrive before the event is listed
  // The first message is announced despite the refused request, the repeated one isn't.
  for (const bool isTold : {true, false}) {
    game.deliver(BLACK_FRIDAY_INFO_NTF, info);
    game.run(10);
    EXPECT_EQ(game.tap("UI/ui_messageBox", "Left"), isTold);
  }
}
