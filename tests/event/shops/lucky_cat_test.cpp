/*
 * Tests the page of the lucky cat, where a draw spins five reels that stop at the amount won. The
 * tests deliver the state, open the page and tap Draw. The win then arrives as a response, while
 * the diamonds change through separate messages. The page has to hold back both the new balance
 * and the prize until the reels have stopped.
 */
#include "event/shops/LuckyCat.h"

#include "Enum/Cmd.h"
#include "Enum/Item.h"
#include "UISystem/Changed.h"
#include "UISystem/UI.h"
#include "event/shops/ForOutside.h"
#include "protobuf/draw3.pb.h"
#include "support/City.h"

namespace {
constexpr char kPage[] = "UI/Event_Sweepstakes", kReward[] = "UI/UI_Reward_Res_Show";

// Returns the digits that the reels show.
std::string Reels() {
  std::string digits;
  for (int reel = 1; reel <= 5; ++reel) {
    const Node strip = UI_GetNode(UI_GetNode(UI_GetPageLayerByName(kPage), "Reel" + std::to_string(reel)), "Strip");
    // A strip moves by its own height for each digit, so distance / height is the digit. Adding
    // 0.5 rounds to the nearest digit: 2.98 gives 3, where the cast alone would give 2.
    const double moved = strip.getPositionY() - strip.getLayoutPosition().y;
    digits += std::to_string(static_cast<int>(moved / strip.getContentSize().height + 0.5));
  }
  return digits;
}
}  // namespace

TEST(LuckyCat, ShowsThePrizeWhenTheReelsStopOrThePageCloses) {
  for (const bool closes : {false, true}) {
    City game;
    game.own(RES_DIAMOND, 766);
    protocol::LuckyCatInfo cat;
    cat.set_maxstep(3);
    game.deliver(LUCKYCAT_INFO_NTF, cat);
    Event_LuckyCatOpen();
    EXPECT_TRUE(game.tap(kPage, "Draw"));
    EXPECT_TRUE(game.wasSent(DO_LUCKYCAT_REQ));
    const auto shown = [] { return UI_GetText(UI_GetPageLayerByName(kPage), "Diamonds").getString(); };
    if (!closes) game.own(RES_DIAMOND, 2000);  // the won diamonds can arrive before or after the response
    protocol::LuckyCatRewardInfo won;
    won.set_value(1234);
    game.deliver(DO_LUCKYCAT_ACK, won);
    // The old balance stays visible even if the new one has already arrived, because it would
    // reveal the prize early.
    EXPECT_EQ(shown(), "766");
    game.own(RES_DIAMOND, 2000);
    Resources_Changed();
    EXPECT_EQ(shown(), "766");
    // The reels are still turning after 4 seconds. They stop within the next 0.6 seconds and show
    // 1234 with a leading zero, as there are five of them.
    game.run(4);
    EXPECT_FALSE(UI_HasPageLayer(kReward));
    if (closes) {
      EXPECT_TRUE(game.tap(kPage, "Close"));
    } else {
      game.run(0.6);
      EXPECT_EQ(Reels(), "01234");
    }
    EXPECT_TRUE(UI_HasPageLayer(kReward));
    UI_ClosePageLayerByName(kReward);
    game.deliver(DO_LUCKYCAT_ACK, won);
    EXPECT_FALSE(game.until([] { return UI_HasPageLayer(kReward); }, 6)) << "a duplicate response";
  }
}

TEST(LuckyCat, NoDrawIsPossibleAfterTheLastStep) {
  for (const int step : {2, 3}) {
    City game;
    protocol::LuckyCatInfo cat;
    cat.set_step(step);
    cat.set_maxstep(3);
    game.deliver(LUCKYCAT_INFO_NTF, cat);
    Event_LuckyCatOpen();
    EXPECT_EQ(game.tap(kPage, "Draw"), step < 3);
  }
}

TEST(LuckyCat, ChangesOfDiamondsCauseNoExtraRequestsForWinners) {
  City game;
  game.deliver(LUCKYCAT_INFO_NTF, protocol::LuckyCatInfo());
  // The second opening must not start another series of requests beside the first.
  for (int times = 0; times < 2; ++times) Event_LuckyCatOpen();
  for (int diamonds = 1; diamonds <= 5; ++diamonds) {
    game.own(RES_DIAMOND, diamonds);
    Resources_Changed();
    game.frames();
  }
  // Only the next 20 seconds count, so 4 requests mean one every 5 seconds on average.
  game.forgetSent();
  game.run(20);
  EXPECT_EQ(game.count(LUCKYCAT_USER_REQ), 4);
}
