/*
 * Builds statues through two pages: a place on the main page opens the list, and a choice in the
 * list starts the build. The tests check that each statue can be built once and that the list
 * survives hiring a second builder. Both set the grown beginning before they enter the city, so
 * the player starts with it.
 */
#include "Enum/Cmd.h"
#include "Enum/Progress.h"
#include "UISystem/UI.h"
#include "core/Host.h"
#include "host/ProgManager.h"
#include "host/Screen.h"
#include "outside/ArtGallery.h"
#include "support/Online.h"

namespace {
constexpr char kPage[] = "UI/ArtGallery_Main", kList[] = "UI/ArtGallery_List";
// Gives an empty button for a row past the end, which the first test uses to check that there is
// no fourth place.
Button Place(int row) { return UI_GetButton(UI_GetListView(UI_GetPageLayerByName(kPage), "Places").getItem(row), "Statue"); }
bool BuildFirstChoice() {
  return zgame::Screen_Tap(UI_GetButton(UI_GetListView(UI_GetPageLayerByName(kList), "Statues").getItem(0), "Make"));
}
int Choices() { return UI_GetListView(UI_GetPageLayerByName(kList), "Statues").getItemsCount(); }
}  // namespace

TEST(Gallery, HasRoomForEachStatueOnce) {
  Online game;
  game.server.world.beginning = practice::Beginning::Grown;
  ASSERT_TRUE(game.enterCity());
  ArtGallery_OpenMainPage();
  for (int statue = 0; statue < 3; ++statue) {
    ASSERT_TRUE(ArtGallery_HasPositionToBuild());
    ASSERT_TRUE(zgame::Screen_Tap(Place(statue)));
    game.run(0.5);
    // Statues already built leave the list, so it offers 3, 2 and then 1.
    EXPECT_EQ(Choices(), 3 - statue);
    ASSERT_TRUE(BuildFirstChoice());
    game.run(0.5);
    // The second tap on the same place finishes the build, which frees the builder for the next
    // round.
    ASSERT_TRUE(zgame::Screen_Tap(Place(statue))) << "can't finish the statue free";
    game.run(1);
  }
  EXPECT_FALSE(ArtGallery_HasPositionToBuild());
  EXPECT_FALSE(Place(3));
}

TEST(Gallery, ListStaysOpenWhileThePlayerHiresASecondBuilder) {
  Online game;
  game.server.world.beginning = practice::Beginning::Grown;
  ASSERT_TRUE(game.enterCity());
  ArtGallery_OpenMainPage();
  // Nothing finishes the first statue here, so the second choice finds the builder busy and the
  // game offers another.
  for (int statue = 0; statue < 2; ++statue) {
    ASSERT_TRUE(zgame::Screen_Tap(Place(statue)));
    game.run(0.5);
    ASSERT_TRUE(BuildFirstChoice());
    game.run(0.5);
  }
  ASSERT_TRUE(game.tap("UI/ui_messageBox", "Right"));
  game.run(1);
  // No place is tapped again, so this works only if the list is still open.
  EXPECT_TRUE(BuildFirstChoice());
  EXPECT_TRUE(game.until([] { return GetProgManager().GetProgDataCount(enProgType_Build) == 2; }));
}
