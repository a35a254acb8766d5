/*
 * Uses the hero pages together with the practice server instead of delivering messages by hand.
 * Each test enters the city first, and after a tap it waits with until, because the result shows
 * only once the server has answered. The first test goes through several pages in one game, so its
 * later steps start from what the earlier ones have left.
 */
#include "Enum/MenuBar.h"
#include "UISystem/UI.h"
#include "hero/Employ.h"
#include "hero/EquipCompose.h"
#include "hero/HallPage.h"
#include "hero/HeroFunctions.h"
#include "hero/HeroHall.h"
#include "hero/HeroPower.h"
#include "hero/SLGLvup.h"
#include "hero/Train.h"
#include "protobuf/hero.pb.h"
#include "support/Heroes.h"
#include "support/Online.h"

// The practice server must grant what these pages offer.
TEST(PracticeHeroes, UpgradePagesWork) {
  Online game;
  ASSERT_TRUE(game.enterCity());
  // Taken before the upgrade, because the test compares it with the power afterwards.
  const int64_t power = Hero_Hall_GetHeroPower(Hero_GetHeroByID(1));
  Hero_EquipCompose_Open(1, 1, 1);
  ASSERT_TRUE(game.tap("UI/Hero_EquipCompose", "Raise"));
  ASSERT_TRUE(game.until([] { return Hero_GetHeroEquipByPos(1, 1).level() == 11; }, 5));
  EXPECT_GT(Hero_Hall_GetHeroPower(Hero_GetHeroByID(1)), power) << "the new equipment level must raise the power";
  game.run(2);

  Hero_SLGLvup_Open(1);
  ASSERT_TRUE(game.tap("UI/Hero_SLGLvup", "Raise"));
  ASSERT_TRUE(game.until([] { return Hero_GetHeroByID(1)->advlevel() == 1; }, 5));
  Hero_SLGLvup_Close();

  Hero_Train_Open(1);
  ASSERT_TRUE(game.tap("UI/Hero_Train", "Train1"));
  // The results of a training are temporary until they are saved. Without this wait, the list
  // could still be empty, and the wait after Save would succeed at once without proving anything.
  ASSERT_TRUE(game.until([] { return Hero_GetHeroByID(1)->tmptrainproperties_size() > 0; }, 5));
  ASSERT_TRUE(game.tap("UI/Hero_Train", "Save"));
  ASSERT_TRUE(game.until([] { return Hero_GetHeroByID(1)->tmptrainproperties_size() == 0; }, 5));
  game.run(1);
  ASSERT_TRUE(game.tap("UI/Hero_Train", "Back"));
  game.run(1);

  Hero_Hall_Open();
  ASSERT_TRUE(game.tap(kHeroHall, "Summon"));
  ASSERT_TRUE(game.until([] { return Hero_IsHasHero(5); }, 5));
  Hero_Hall_Open();
  const ListView heroes = UI_GetListView(UI_GetPageLayerByName(kHeroHall), "Heroes");
  ASSERT_TRUE(zgame::Screen_Tap(UI_GetNode(heroes.getItem(1), "ToBattle")));  // the first hero is in the army already
  ASSERT_TRUE(game.tap("UI/Hero_ChgSLGHero", "Change"));
  // Hero 1 has to give up its place in the army to the hero of the second row.
  EXPECT_TRUE(game.until([] { return !Hero_IsHeroHasFunction(1, HERO_SLG_FORMATION); }, 5));
}

// At the start, the player can compose Hector.
TEST(PracticeHeroes, MainMenuShowsARedDotAfterTheLogin) {
  Online game;
  ASSERT_TRUE(game.enterCity());
  // No hero page has been opened, so the dot must come from the data of the login alone.
  EXPECT_TRUE(UI_GetNode(UI_GetNode(UI_GetPageLayerByName("UI/ui_mainmenubar"), MenuBar::kHeroes), "Red").isVisible());
}

TEST(PracticeHeroes, LegendsOnOfferChangeAfterADay) {
  constexpr int64_t kDay = 86'400'000;
  Online game;
  // The state of the world has to be chosen before the player enters it.
  game.server.world.beginning = practice::Beginning::Grown;
  ASSERT_TRUE(game.enterCity());
  Hero_Employ_Open();
  game.run(1);
  // Looks the row up on each call, since the list may be rebuilt when the offers change.
  const auto legends = [] { return UI_GetListView(UI_GetPageLayerByName("UI/Hero_Employ"), "Offers").getItem(2); };
  const auto hasCome = [&] { return UI_GetNode(UI_GetNode(legends(), "Hero1"), "Won").isVisible(); };
  ASSERT_TRUE(zgame::Screen_Tap(UI_GetNode(legends(), "Recruit")));
  game.run(1);
  // This recruitment asks first, and the right button confirms it.
  ASSERT_TRUE(game.tap("UI/ui_messageBox", "Right"));
  ASSERT_TRUE(game.until(hasCome, 5));
  // Moves the clock 24 * 3600 * 1000 milliseconds ahead. The game then has to keep running, so
  // that the open page can notice the new day and get other offers.
  zgame::Clock_Set(zgame::DeviceTime() + kDay);
  EXPECT_TRUE(game.until([&] { return !hasCome(); }, 5));
}
