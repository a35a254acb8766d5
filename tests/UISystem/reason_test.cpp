/*
 * Checks the page that explains a refusal or shows a notice, and the calculation of march times.
 * The two kinds of window share one page, so what an earlier call has shown must be hidden when a
 * later one doesn't need it.
 */
#include "Enum/March.h"
#include "UISystem/MarchTime.h"
#include "UISystem/ReasonPage.h"
#include "UISystem/UIManager.h"
#include "host/Clock.h"
#include "host/Screen.h"
#include "support/Game.h"

namespace {
constexpr char kPage[] = "UI/ErrorCode_ReasonParam";
}  // namespace

TEST(ReasonPage, CountsDownToTheEndOfARefusal) {
  Game game;
  // Server time counts in milliseconds, while the countdown is read in seconds.
  CommUIFunc_PopupReasonParamErrorCodePage("Too soon", "Wait", zgame::ServerTime() + 90'000);
  const Page page = UI_GetPageLayerByName(kPage);
  EXPECT_NEAR(UI_GetTextBMFont(page, "Countdown").getRemainTime(), 90, 0.1);
  // This call has no detail and no end time, so both controls must disappear from the page that is
  // still open.
  CommUIFunc_PopupReasonParamErrorCodePage("Never");
  EXPECT_FALSE(UI_GetTextBMFont(page, "Countdown").isVisible());
  EXPECT_FALSE(UI_GetText(page, "Detail").isVisible());
  EXPECT_TRUE(zgame::Screen_Tap(UI_GetButton(page, "Confirm")));
  EXPECT_FALSE(page);
}

TEST(ReasonPage, NoticeStaysOpenUntilItsCallbackClosesIt) {
  Game game;
  int confirmed = 0;
  CommUIFunc_PopupTwoInfoMessageWindow("Move", "one", "two", [&] { ++confirmed; });
  const Page page = UI_GetPageLayerByName(kPage);
  zgame::Screen_Tap(UI_GetButton(page, "Confirm"));
  EXPECT_EQ(confirmed, 1);
  EXPECT_TRUE(page);
}

TEST(MarchTime, DependsOnDistanceAndSpeed) {
  Game game;
  // The distance is 5, from sides of 3 and 4. A speed 100 times as high takes a hundredth of the
  // time: 500 instead of 50,000.
  EXPECT_EQ(CommUIFunc_calcMarchTimeBySpeed(0, 0, 3, 4, 1, 10), 50'000);
  EXPECT_EQ(CommUIFunc_calcMarchTimeBySpeed(0, 0, 3, 4, 100, 10), 500);
  // A last argument of 0 must not divide by zero; it gives 100 times the time for 10.
  EXPECT_EQ(CommUIFunc_calcMarchTimeBySpeed(0, 0, 3, 4, 100, 0), 50'000);
  EXPECT_EQ(CommUIFunc_calcMarchTimeBySpeed(511, 511, 511, 411, 100, 10), 10'000);
  // The same 100 units take longer by this factor when 511, 511 is the destination, but not when
  // it is the start.
  EXPECT_EQ(CommUIFunc_calcMarchTimeBySpeed(511, 411, 511, 511, 100, 10), 10'000 * RUIN_DELAY_PARAM);
}
