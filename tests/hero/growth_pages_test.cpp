/*
 * Tests the pages that raise a hero's equipment, rank, awakening level and trained attributes. A
 * typical test opens a page, changes the amounts of material and announces this with Items_Changed
 * or Resources_Changed, taps the button and delivers the server's answer. After an answer, a page
 * may keep old values and block its buttons until the clock has run, so the tests check both
 * before and after that time.
 */
#include "Enum/Item.h"
#include "UISystem/UI.h"
#include "core/Host.h"
#include "hero/Awaken.h"
#include "hero/EquipCompose.h"
#include "hero/SLGLvup.h"
#include "hero/Train.h"
#include "host/AccountData.h"
#include "host/Screen.h"
#include "protobuf/account.pb.h"
#include "protobuf/hero2.pb.h"
#include "support/City.h"
#include "support/Heroes.h"
#include "support/Tables.h"

using protocol::BaseHero;

static std::string Read(const char* page, const char* control) {
  return UI_GetText(UI_GetPageLayerByName(page), control).getString();
}
static bool IsShown(const char* page, const char* control) {
  return UI_GetNode(UI_GetPageLayerByName(page), control).isShown();
}

TEST(EquipCompose, LevelsUpOnceTheMaterialsSuffice) {
  constexpr char kPage[] = "UI/Hero_EquipCompose";
  City game;
  Tables tables;
  tables.texts("LC_HERO_Equip_3,Helmet\n");
  Deliver(game, {MakeHero(1), MakeHero(2)});
  // One short of the 1,100 food needed, so that enough items alone must not show the button.
  game.own(RES_FOOD, 1'099);
  Hero_EquipCompose_Open(2, 3, 3);
  EXPECT_EQ(Read(kPage, "Title"), "Helmet +10");
  const Node slot = UI_GetNode(UI_GetPageLayerByName(kPage), "Material1");
  EXPECT_EQ(UI_GetText(slot, "Count").getString(), "0/11");
  EXPECT_TRUE(UI_GetNode(slot, "Short").isVisible());
  EXPECT_FALSE(IsShown(kPage, "Raise"));
  GetAccountData().UpdateProItemData(4005, 11);
  Items_Changed();
  EXPECT_EQ(UI_GetText(slot, "Count").getString(), "11/11");
  EXPECT_FALSE(IsShown(kPage, "Raise")) << "one food is missing";
  game.own(RES_FOOD, 1'100);
  Resources_Changed();
  ASSERT_TRUE(game.tap(kPage, "Raise"));
  EXPECT_EQ(game.sent<protocol::UpgradeEquipLevelReq>(UPGRADE_EQUIP_LEVEL_REQ).heroid(), 2);

  protocol::EquipDataNtf answer;
  answer.set_heroid(2);
  *answer.mutable_equip() = Hero_GetHeroEquipByPos(2, 3);
  answer.mutable_equip()->set_level(11);
  game.deliver(UPGRADE_EQUIP_LEVEL_ACK, answer);
  EXPECT_EQ(Read(kPage, "Title"), "Helmet +11");
  EXPECT_FALSE(IsShown(kPage, "Raise"));  // its level is now above the hero's level
  game.run(1.5);
  EXPECT_FALSE(UI_HasPageLayer(kPage));
}

TEST(EquipCompose, DoubleTapRaisesOnlyOneLevel) {
  constexpr char kPage[] = "UI/Hero_EquipCompose";
  City game;
  BaseHero hero = MakeHero(2);
  // Level 20 is well above the equipment, and food and items are plentiful. So only the page about
  // to close can block the second tap; a hero at level 10 would hide the button anyway.
  hero.set_level(20);
  Deliver(game, {hero});
  game.own(RES_FOOD, 9'999);
  GetAccountData().UpdateProItemData(4005, 99);
  Hero_EquipCompose_Open(2, 3, 3);
  ASSERT_TRUE(game.tap(kPage, "Raise"));
  // Position 3 in the call that opens the page is index 2 in the hero's equipment.
  protocol::EquipDataNtf answer;
  answer.set_heroid(2);
  *answer.mutable_equip() = hero.equips(2);
  answer.mutable_equip()->set_level(11);
  game.deliver(UPGRADE_EQUIP_LEVEL_ACK, answer);
  EXPECT_FALSE(game.tap(kPage, "Raise")) << "the page is about to close";
}

TEST(SLGLvup, ShowsTheOldRankUntilTheAnimationEnds) {
  constexpr char kPage[] = "UI/Hero_SLGLvup";
  City game({{MainCity_Type_BathHouse, 1}});
  Tables tables;
  tables.texts("LC_HERO_Upgrade_BathHouselv,bath house [p1]\n");
  BaseHero hero = MakeHero(1);
  hero.set_advlevel(1);
  Deliver(game, {hero});
  GetAccountData().UpdateProItemData(4002, 40);
  Hero_SLGLvup_Open(1);
  EXPECT_EQ(Read(kPage, "Troops"), "+750");
  EXPECT_EQ(Read(kPage, "NextTroops"), "+1,000");
  EXPECT_EQ(Read(kPage, "Why"), "bath house 2");
  EXPECT_TRUE(IsShown(kPage, "Material2"));  // for the bath house
  // High enough for this rank and the next, so the later tap isn't blocked by the building.
  game.put({MainCity_Type_BathHouse, 11});
  Items_Changed();
  EXPECT_FALSE(IsShown(kPage, "Material2"));
  ASSERT_TRUE(game.tap(kPage, "Raise"));

  hero.set_advlevel(2);
  game.deliver(UPGRADE_HERO_RANK_LEVEL_ACK, hero);
  // After 1 second the animation still runs: the old +750 stays and a second raise is refused.
  // After 2.5 seconds in total the new rank shows.
  game.run(1);
  EXPECT_EQ(Read(kPage, "Troops"), "+750");
  EXPECT_FALSE(game.tap(kPage, "Raise"));
  game.run(1.5);
  EXPECT_EQ(Read(kPage, "Troops"), "+1,000");
  EXPECT_TRUE(game.tap(kPage, "Raise"));

  // This message updates the hero without a raise, and the page redraws at once. Rank 11 has no
  // next one, so materials and button go.
  hero.set_advlevel(11);
  game.deliver(SYNC_HERO_INFO, hero);
  EXPECT_TRUE(IsShown(kPage, "Highest"));
  EXPECT_FALSE(IsShown(kPage, "Raise"));
  EXPECT_FALSE(IsShown(kPage, "Materials"));
}

TEST(Awaken, ShowsTheBonusesOfThisAndTheNextLevel) {
  constexpr char kPage[] = "UI/Hero_Awaken_Pop";
  City game({{MainCity_Type_Senate, 15}});
  Deliver(game, {MakeHero(1, 60, 6)});
  GetAccountData().UpdateProItemData(5001, 69);
  Hero_Awaken_Open(1);
  EXPECT_FALSE(IsShown(kPage, "Raise")) << "one fragment is missing";
  GetAccountData().UpdateProItemData(5001, 70);
  Items_Changed();
  const Node buff = UI_GetNode(UI_GetPageLayerByName(kPage), "Buff1");
  EXPECT_EQ(UI_GetText(buff, "Next").getString(), "+1%");
  // At quality 6 there is no current bonus yet. Quality 7 then counts as level 1: its +1% moves
  // from Next to Now, and Next shows +3%.
  EXPECT_FALSE(UI_GetNode(buff, "Now").isVisible());
  ASSERT_TRUE(game.tap(kPage, "Raise"));

  protocol::UpgradHeroQulityAck answer;
  *answer.mutable_hero() = MakeHero(1, 60, 7);
  game.deliver(UPGRADE_HERO_QUALITY_ACK, answer);
  game.run(2.5);
  EXPECT_EQ(Read(kPage, "Level"), "1");
  EXPECT_EQ(UI_GetText(buff, "Now").getString(), "+1%");
  EXPECT_EQ(UI_GetText(buff, "Next").getString(), "+3%");

  EXPECT_TRUE(g_hero_Awaken);
  // g_hero_Awaken must follow the page even if something else closes it; otherwise it would stay
  // set with no page behind it.
  UI_CloseAllPageLayerNoExcept();  // closes the page without its close button
  EXPECT_FALSE(g_hero_Awaken);
}

namespace {
constexpr char kTrain[] = "UI/Hero_Train";
// Returns a hero with these changes from the last training. HERO_ATTACK and HERO_DEFENCE are recommended for the hero.
BaseHero Trained(std::vector<std::pair<int, int>> changes) {
  BaseHero hero = MakeHero(1);
  hero.set_lasttraintype(NORMAL_HERO_TRAIN_1);
  // The saved training is at index 0 and starts at 40; the changes are kept apart until the player
  // saves or cancels them.
  SetProperty(*hero.mutable_trainproperties(), HERO_ATTACK, 40);
  for (const auto& [attribute, change] : changes) SetProperty(*hero.mutable_tmptrainproperties(), attribute, change);
  return hero;
}
std::string TrainedValue(int row) {
  return UI_GetText(UI_GetListView(UI_GetPageLayerByName(kTrain), "Attributes").getItem(row), "Trained").getString();
}
}  // namespace

TEST(Train, SavesAResultOnceAndAnimatesIt) {
  City game;
  // The gain in attack lets Save go through without a question, despite the loss in defence.
  // Saving makes 40 + 20 = 60.
  Deliver(game, {Trained({{HERO_ATTACK, 20}, {HERO_DEFENCE, -3}})});
  Hero_Train_Open(1);
  EXPECT_TRUE(IsShown(kTrain, "NormalResult"));
  EXPECT_FALSE(IsShown(kTrain, "Normal"));
  ASSERT_TRUE(game.tap(kTrain, "Save"));
  EXPECT_EQ(game.sent<protocol::HeroTrainConfirm>(HERO_TRAIN_CONFIRM_REQ).optype(), 1);

  protocol::HeroTrainConfirmAck answer;
  answer.set_optype(1);
  *answer.mutable_hero() = Trained({});
  answer.mutable_hero()->mutable_trainproperties(0)->set_value(60);
  game.deliver(HERO_TRAIN_CONFIRM_ACK, answer);
  // The hero already has 60, but the page still shows 40 while it animates. A second tap on Save
  // in this time must not send another request.
  EXPECT_EQ(TrainedValue(1), "40");
  game.tap(kTrain, "Save");
  EXPECT_EQ(game.count(HERO_TRAIN_CONFIRM_REQ), 1);
  game.run(1);
  EXPECT_EQ(TrainedValue(1), "60");
  EXPECT_TRUE(IsShown(kTrain, "Normal"));
  EXPECT_FALSE(IsShown(kTrain, "NormalResult"));
}

TEST(Train, HidesASavedResultWithoutChanges) {
  City game;
  Deliver(game, {Trained({{HERO_ATTACK, 0}})});
  Hero_Train_Open(1);
  protocol::HeroTrainConfirmAck answer;
  answer.set_optype(1);
  *answer.mutable_hero() = Trained({});
  // A change of 0 leaves nothing to animate, so the result is gone without running the clock.
  game.deliver(HERO_TRAIN_CONFIRM_ACK, answer);
  EXPECT_FALSE(IsShown(kTrain, "NormalResult"));
}

// Only attributes that suit the hero count. If one of them has improved, saving needs no confirmation.
TEST(Train, AsksBeforeSavingALossOrDiscardingAGain) {
  struct Case {
    std::vector<std::pair<int, int>> changes;
    bool asksToSave, asksToCancel;
  };
  // A lone loss of 5 asks on Save. With -5 and +2 the sum is negative, but the single gain
  // decides: Save goes through and Cancel asks. HERO_LUCKY isn't recommended, so its loss counts
  // for neither.
  const Case cases[] = {{{{HERO_ATTACK, -5}}, true, false},
                        {{{HERO_ATTACK, -5}, {HERO_DEFENCE, 2}}, false, true},
                        {{{HERO_LUCKY, -5}}, false, false}};
  for (const Case& test : cases) {
    for (const bool save : {true, false}) {
      // Each button gets its own city, so that a message box from the first tap can't affect the
      // second check.
      City game;
      Deliver(game, {Trained(test.changes)});
      Hero_Train_Open(1);
      ASSERT_TRUE(game.tap(kTrain, save ? "Save" : "Cancel"));
      EXPECT_EQ(UI_HasPageLayer("UI/ui_messageBox"), save ? test.asksToSave : test.asksToCancel) << test.changes[0].second;
    }
  }
}

TEST(Train, UsesTheHerosOwnItemBeforeTheCommonItem) {
  City game;
  BaseHero hero = MakeHero(1);
  Deliver(game, {hero});
  // Three items are enough for one training but not for ten.
  GetAccountData().UpdateProItemData(4003, 3);
  Hero_Train_Open(1);
  const Node normal = UI_GetNode(UI_GetPageLayerByName(kTrain), "Normal");
  EXPECT_FALSE(UI_GetNode(normal, "Train10").isEnabled());
  ASSERT_TRUE(zgame::Screen_Tap(UI_GetNode(normal, "Train1")));
  EXPECT_EQ(game.sent<protocol::HeroTrainReq>(HERO_TRAIN_REQ).type(), NORMAL_HERO_TRAIN_1);
  GetAccountData().UpdateProItemData(4003, 0);
  GetAccountData().UpdateProItemData(4006, 20);
  // Nothing else announces the new item counts here: with this answer the page turns to the common
  // item and enables Train10.
  game.deliver(HERO_TRAIN_ACK, protocol::HeroTrainAck());
  ASSERT_TRUE(zgame::Screen_Tap(UI_GetNode(normal, "Train10")));
  EXPECT_EQ(game.sent<protocol::HeroTrainReq>(HERO_TRAIN_REQ).type(), NORMAL_HERO_TRAIN_2);
  EXPECT_EQ(game.sent<protocol::HeroTrainReq>(HERO_TRAIN_REQ).cnt(), 10);
}
