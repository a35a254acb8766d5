/*
 * Tests three activities in which the player makes choices: turning over cards, betting on matches
 * and answering a survey. The server's messages are delivered by hand, and the checks look at the
 * pages and at the requests that the taps cause. The card tests share the Cards fixture, which
 * starts with round 1 on an open page. Animations, deadlines and round changes need time, so the
 * tests run the game between a delivery or tap and the check that depends on it.
 */
#include "Enum/Cmd.h"
#include "Enum/EventType.h"
#include "UISystem/UI.h"
#include "core/Waiting.h"
#include "event/EventPage.h"
#include "event/shops/CardFlip.h"
#include "event/shops/MatchBets.h"
#include "host/Screen.h"
#include "protobuf/draw3.pb.h"
#include "protobuf/event.pb.h"
#include "protobuf/event3.pb.h"
#include "protobuf/item.pb.h"
#include "protobuf/login.pb.h"
#include "support/City.h"
#include "support/Events.h"

namespace {
constexpr char kCards[] = "UI/Event_SummerParty", kReward[] = "UI/UI_Reward_Item_Show", kBet[] = "UI/Event_worldcup_bet";
constexpr int kCoin = 17648;

// Dialogs ignore taps during their opening animation.
bool Press(Game& game, Control button) {
  game.run(1);
  return game.tap("UI/ui_messageBox", button);
}
void Own(Game& game, int item, int amount) {
  protocol::UserItems items;
  items.add_items()->set_id(item);
  items.mutable_items(0)->set_amount(amount);
  game.deliver(ITEM_UPDATE_NTF, items);
}

// A city in which the card event is running and its page is open. Prize 1 is already the wish for
// round 1, so a test only has to add coins before it can turn a card.
struct Cards : City {
  Cards() {
    ListEvent(*this, SOLO_EVENT_FLIP_BRAND);
    deliverRound(1, 1);
    EventPage_Open(SOLO_EVENT_FLIP_BRAND);
  }
  // Delivers the board of a round, and its prizes if `whole` is true. `wish` is the ID of the prize that the player wishes
  // for.
  void deliverRound(int round, int wish, bool whole = true) {
    protocol::FlipBrandList board;
    board.mutable_costitem()->set_id(kCoin);
    // A turn costs 2 coins. The tests choose the amounts of coins to match this.
    board.mutable_costitem()->set_amount(2);
    deliver(FLIP_BRAND_LIST_ACK, board);
    if (!whole) return;
    protocol::FlipBrandBigRewardList prizes;
    prizes.set_round(round);
    for (int id = 1; id <= 5; ++id) {
      protocol::FlipBrandBigRewardInfo& prize = *prizes.add_bigrewards();
      prize.set_round(1);
      prize.set_id(id);
      // The comparison gives 0 for prize 2 and 1 for the other four, so only prize 2 is sold out.
      prize.set_selectcnt(id != 2);
      prize.mutable_items()->set_id(300 + id);
      // A `wish` of 0 matches no ID. The big reward then stays unset, as if the player hadn't
      // chosen yet.
      if (id == wish) *prizes.mutable_bigreward() = prize;
    }
    deliver(FLIP_BRAND_BIG_REWARD_LIST_ACK, prizes);
  }
  static Node card(int place) { return UI_GetNode(UI_GetPageLayerByName(kCards), "Card" + std::to_string(place)); }
  // Returns whether this tap sent a request. Because earlier requests are forgotten first, later
  // checks also see only what was sent since this call.
  bool flip(int place) {
    forgetSent();
    zgame::Screen_Tap(UI_GetNode(card(place), "Card"));
    return wasSent(FLIP_BRAND_REQ);
  }
  // Delivers the response to a turn, so it belongs after a successful flip. If `big` is true, the
  // turn won the wished prize and the round ends.
  void win(bool big) {
    protocol::FlipBrandAck won;
    won.mutable_getitem()->set_id(301);
    won.mutable_getitem()->set_amount(1);
    won.mutable_costitem()->set_id(kCoin);
    won.mutable_costitem()->set_amount(2);
    won.set_ifbigaward(big);
    deliver(FLIP_BRAND_ACK, won);
  }
};
}  // namespace

TEST(CardFlip, TurningACardRequiresCoinsAndAWish) {
  // Two coins pay for exactly one turn, and one coin is too few. In the last case the coins would
  // be enough, but the wished prize has no copies left.
  for (const auto& [coins, wish, turns] : {std::tuple{2, 1, true}, {1, 1, false}, {2, 2, false}}) {
    Cards game;
    game.deliverRound(2, wish);
    Own(game, kCoin, coins);
    EXPECT_EQ(game.flip(13), turns) << coins << " coins; prize 2 is sold out";
  }
}

TEST(CardFlip, APrizeIsShownEvenIfThePageWasClosed) {
  for (const bool closes : {false, true}) {
    Cards game;
    Own(game, kCoin, 9);
    ASSERT_TRUE(game.flip(7));
    game.win(false);
    if (closes) UI_ClosePageLayerByName(kCards);
    EXPECT_TRUE(game.until([] { return UI_HasPageLayer(kReward); }, 2));
    // The card can only be checked while its page is open.
    if (!closes) EXPECT_TRUE(UI_GetNode(game.card(7), "Item").isVisible());
  }
}

TEST(CardFlip, TheNextRoundStartsWhenBothListsHaveArrived) {
  Cards game;
  Own(game, kCoin, 9);
  game.flip(7);
  game.win(true);
  // One second after the big prize, the cards no longer react, but the next round hasn't begun.
  // The flip below also forgets earlier requests, so the request for the new prizes must come from
  // the two seconds after it.
  game.run(1);
  EXPECT_FALSE(game.flip(8)) << "the round has ended";
  game.run(2);
  EXPECT_TRUE(game.wasSent(FLIP_BRAND_BIG_REWARD_LIST_REQ));
  // This is only the board, so card 7 stays turned over. It is covered again when the prizes of
  // round 2 complete the pair.
  game.deliverRound(2, 0, false);
  EXPECT_TRUE(UI_GetNode(game.card(7), "Item").isVisible());
  game.deliverRound(2, 0);
  EXPECT_FALSE(UI_GetNode(game.card(7), "Item").isVisible());
}

// The board of the old round arrives twice. It must not be combined with the prizes of the next round.
TEST(CardFlip, ADuplicateResponseDoesNotMixRounds) {
  Cards game;
  game.deliverRound(1, 1, false);
  Event_GotoByType(SOLO_EVENT_FLIP_BRAND);
  protocol::FlipBrandBigRewardList prizes;
  // If the game merely counted lists, the extra board of round 1 and these prizes would look like
  // a complete round 2.
  prizes.set_round(2);
  game.deliver(FLIP_BRAND_BIG_REWARD_LIST_ACK, prizes);
  EXPECT_FALSE(CardFlip_IsUnlocked(2)) << "the board of round 2 hasn't arrived";
}

TEST(CardFlip, TheChosenPrizeStaysSelectedWhenNewListsArrive) {
  constexpr char kWish[] = "UI/Event_SummerPartyWishAward";
  Cards game;
  // Replaces the wish of the fixture with none, so Ok has nothing to confirm.
  game.deliverRound(1, 0);
  Event_SummerPartyRewardOpen();
  ASSERT_TRUE(game.tap(kWish, "Ok"));
  EXPECT_TRUE(UI_HasPageLayer(kWish)) << "no prize is chosen";
  // Places start at 1 but children at 0, so place 3 is child 2, which shows prize 3.
  const auto touch = [&](int place) {
    const Node row = UI_GetListView(UI_GetPageLayerByName(kWish), "List").getItem(1);
    return zgame::Screen_Tap(UI_GetNode(row.getChildren()[place - 1], "Item"));
  };
  ASSERT_TRUE(touch(3));
  // The new lists contain no wish either, so the 3 in the request can only come from the tap
  // before them.
  game.deliverRound(1, 0);
  ASSERT_TRUE(game.tap(kWish, "Ok"));
  EXPECT_EQ(game.sent<protocol::FlipBrandSelectRewardReq>(FLIP_BRAND_SELECT_REWARD_REQ).id(), 3);
}

TEST(MatchBets, TheStakeIsLimitedToTheOwnedCoins) {
  City game;
  ListEvent(game, SPECIAL_EVENT_GAMBLE_WORLDCUP);
  protocol::GambleInfoListAck list;
  list.set_cointype(kCoin);
  protocol::GambleInfo& match = *list.add_infolist();
  match.set_gambleid(4);
  match.set_gamestatus(GAME_NOT_OPEN);
  match.set_winodds(1.15);
  match.set_expiredmsec(GetCurrServerTime() + 60'000);
  game.deliver(GAMBLE_INFO_LIST_ACK, list);
  // The columns are the owned coins, the typed text, the resulting stake and the predicted win.
  // With 99 coins no stake is possible, while 100 coins give a stake of 100 without typing. A
  // typed 400 is reduced to the 150 owned coins, and 150 * 1.15 = 172.5 is shown as 172. The comma
  // in the last text is ignored: 120000 * 1.15 = 138000.
  for (const auto& [owned, typed, stake, prediction] : {std::tuple{99, "", "0", "0"},
                                                        {100, "", "100", "115"},
                                                        {150, "400", "150", "172"},
                                                        {150'000, "120,000", "120000", "138000"}}) {
    Own(game, kCoin, owned);
    Event_WorldCupBet(Event_GetWorldCupGambleInfoById(4), GAMBLE_BET_STATUS_WIN);
    const Page page = UI_GetPageLayerByName(kBet);
    if (*typed) zgame::Screen_Type(UI_GetTextField(page, "Stake"), typed);
    EXPECT_EQ(UI_GetTextField(page, "Stake").getString(), stake);
    EXPECT_EQ(UI_GetText(page, "Prediction").getString(), prediction);
  }
  // The window of the last case is still open, so this places its stake of 120,000. The bet has to
  // be confirmed in a message box.
  EXPECT_TRUE(game.tap(kBet, "Ok"));
  EXPECT_TRUE(Press(game, "Right"));
  const auto bet = game.sent<protocol::GambleBetReq>(GAMBLE_BET_REQ);
  EXPECT_EQ(std::tuple(bet.gambelid(), bet.betcoin(), bet.betstatus()), std::tuple(4, 120'000, GAMBLE_BET_STATUS_WIN));
}

TEST(MatchBets, MatchesWithTheSameStartAreRequestedOnce) {
  City game;
  ListEvent(game, SPECIAL_EVENT_GAMBLE_WORLDCUP);
  protocol::GambleInfoListAck list;
  for (int id = 1; id <= 3; ++id) {
    protocol::GambleInfo& match = *list.add_infolist();
    match.set_gambleid(id);
    match.set_gamestatus(GAME_NOT_OPEN);
    // All three matches share a deadline 2 seconds ahead, so the first run of 3 seconds passes it
    // for all of them at once.
    match.set_expiredmsec(GetCurrServerTime() + 2000);
  }
  game.deliver(GAMBLE_INFO_LIST_ACK, list);
  Event_WorldCupOpen();
  game.run(3);
  EXPECT_EQ(game.count(GAMBLE_INFO_LIST_REQ), 1);
  game.deliver(GAMBLE_INFO_LIST_ACK, list);  // the server still lists the same deadline, because its clock is behind
  game.run(3);
  EXPECT_EQ(game.count(GAMBLE_INFO_LIST_REQ), 1);
}

// Uses the questions in the game's tables: the answer to question 2 can skip question 3.
TEST(Survey, ARefusedSurveyCanBeSentAgain) {
  // It is static so that the lambda at the end can use it without a capture.
  static constexpr char kPage[] = "UI/Eventsurvey";
  City game;
  EventPage_Open(SOLO_EVENT_PLAYER_SURVEY);
  const auto answer = [&](int option) {
    zgame::Screen_Tap(UI_GetNode(UI_GetListView(UI_GetPageLayerByName(kPage), "List").getItem(option - 1), "Choose"));
    EXPECT_TRUE(game.tap(kPage, "Confirm"));
  };
  // Option 2 of question 2 skips question 3, so option 5 answers question 4 and the last option
  // answers question 5. This gives the topics "1245".
  for (const int option : {1, 2, 5, 1}) answer(option);
  EXPECT_TRUE(Press(game, "Left"));
  const auto sent = game.sent<protocol::SurveyReq>(PLAYER_SURVEY_REQ);
  std::string topics;
  for (const auto& entry : sent.surveylist()) topics += std::to_string(entry.id());
  EXPECT_EQ(topics, "1245");
  protocol::CommonAckInfo refused;
  refused.set_api(PLAYER_SURVEY_REQ);
  refused.set_code(1);
  game.deliver(COMMON_ACK, refused);
  // Closes the message about the refusal. The answers are kept, so the survey can be confirmed
  // again without answering anything, and the second request has all 4 entries.
  EXPECT_TRUE(Press(game, "Middle"));
  game.forgetSent();
  EXPECT_TRUE(game.tap(kPage, "Confirm"));
  EXPECT_TRUE(Press(game, "Left"));
  EXPECT_EQ(game.sent<protocol::SurveyReq>(PLAYER_SURVEY_REQ).surveylist_size(), 4);
  game.deliver(PLAYER_SURVEY_ACK);
  EXPECT_FALSE(UI_GetNode(UI_GetPageLayerByName(kPage), "Confirm").isVisible());
  EXPECT_TRUE(game.until([] { return !UI_HasPageLayer(kPage); }, 15)) << "the page closes after the reward";
}
