/*
 * Checks at which senate levels the rating page opens and where its buttons lead.
 * USER_MISC_BIT_RECOMMEND in the account data stops the page from opening, and the second test
 * taps through both answers.
 */
#include "SceneMap/city/RatePage.h"

#include "Enum/AccountKey.h"
#include "Enum/City.h"
#include "Enum/Cmd.h"
#include "UISystem/UIManager.h"
#include "core/Text.h"
#include "host/Screen.h"
#include "support/City.h"

namespace {
constexpr char kPage[] = "UI/pleaserate";

// Closes the page after looking at it, so the next call can't find it still open.
bool Asks(bool completedImmi) {
  Util_OpenPleaseRatePage(completedImmi);
  const bool open = static_cast<bool>(UI_GetPageLayerByName(kPage));
  UI_ClosePageLayerByName(kPage);
  return open;
}
}  // namespace

TEST(RatePage, AsksAtSomeSenateLevelsUntilThePlayerHasRated) {
  for (int level = 6; level <= 13; ++level) {
    // A new city for each level also clears the bit set in the pass before.
    City city({{MainCity_Type_Senate, level}});
    EXPECT_EQ(Asks(false), level == 7 || level == 9 || level == 11) << level;
    EXPECT_EQ(Asks(true), level == 8 || level == 10 || level == 12) << level;
    GetAccountData().SetInt64Param(Account::UserMisc, 1 << USER_MISC_BIT_RECOMMEND);
    // Picks the argument that would have opened the page at this level: true for 8, false for 7.
    EXPECT_FALSE(Asks(level % 2 == 0));
  }
}

TEST(RatePage, OpensTheAppStoreOrTheSupportDesk) {
  City city({{MainCity_Type_Senate, 7}});
  Util_OpenPleaseRatePage();
  const Page page = UI_GetPageLayerByName(kPage);
  EXPECT_FALSE(UI_GetNode(page, "Reward").isVisible());
  // The first tap on Right only moves the same page to its second question. The next one sends the
  // request and closes it.
  zgame::Screen_Tap(UI_GetButton(page, "Right"));
  EXPECT_EQ(UI_GetText(page, "Description").getString(), GetGameTextChar("LC_OTHER_score_ask2"));
  EXPECT_TRUE(UI_GetNode(page, "Reward").isVisible());
  zgame::Screen_Tap(UI_GetButton(page, "Right"));
  EXPECT_EQ(city.count(RECOMMEND_PRIZE_REQ), 1);
  EXPECT_FALSE(UI_GetPageLayerByName(kPage));

  // Clears the request from the first half, which would otherwise fail the last check.
  city.forgetSent();
  Util_OpenPleaseRatePage();
  city.tap(kPage, "Left");
  city.tap(kPage, "Right");
  EXPECT_FALSE(UI_GetPageLayerByName(kPage));
  EXPECT_FALSE(city.wasSent(RECOMMEND_PRIZE_REQ));
}
