/*
 * Opens the hero detail page, the hero overview and the mail's skill list in a simulated city and
 * checks their controls, requests and follow-up pages. Tests deliver the owned heroes before they
 * open a page, tap, and then hand over the server's answer themselves. Where something moves or
 * closes, they run the clock before the next step. Several tests cover answers that come twice or
 * for a hero no longer requested, because these must not open a page.
 */
#include "Enum/DataFile.h"
#include "UISystem/UI.h"
#include "core/Host.h"
#include "hero/HeroDetail.h"
#include "hero/HeroHall.h"
#include "hero/HeroSkillViews.h"
#include "hero/Overview.h"
#include "host/AccountData.h"
#include "host/Screen.h"
#include "protobuf/hero2.pb.h"
#include "support/City.h"
#include "support/Heroes.h"
#include "support/Tables.h"

using protocol::BaseHero;

namespace {
constexpr char kPage[] = "UI/Hero_Detail";
Node Of(const std::string& name) { return UI_GetNode(UI_GetPageLayerByName(kPage), name); }
std::string Read(const char* control) { return Text(Of(control)).getString(); }

// All equipment gets level 11, one above the level 10 of a hero from MakeHero(id). That lets the
// hero level up; with equipment at its own level it can't.
BaseHero ReadyToRise(int id) {
  BaseHero hero = MakeHero(id);
  for (protocol::EquipData& equip : *hero.mutable_equips()) equip.set_level(11);
  return hero;
}
}  // namespace

TEST(HeroDetail, OpensTheTabOfTheRequestedFocus) {
  // A focus overrides the tab: Equipment opens Panel1 although tab 2 is requested. Only
  // HeroFocus_None follows the tab.
  const struct {
    HeroFocus focus;
    int tab;
    const char* panel;
  } cases[] = {{HeroFocus_None, 1, "Panel1"},     {HeroFocus_None, 2, "Panel2"},    {HeroFocus_RankUp, 1, "Panel3"},
               {HeroFocus_LevelUp, 1, "Panel1"},  {HeroFocus_Advance, 1, "Panel3"}, {HeroFocus_Train, 1, "Panel2"},
               {HeroFocus_Equipment, 2, "Panel1"}};
  for (const auto& [focus, tab, panel] : cases) {
    City game;
    Deliver(game, {MakeHero(1)});
    Hero_Detail_Open(1, focus, 3, tab);
    // Looks at all three panels, so a second visible one fails as well. std::string makes ==
    // compare the characters, not the addresses.
    for (const char* each : {"Panel1", "Panel2", "Panel3"})
      EXPECT_EQ(Of(each).isVisible(), each == std::string(panel)) << focus << " " << tab;
  }
}

TEST(HeroDetail, LevelsUpOnceAllEquipmentHasAHigherLevel) {
  City game;
  Deliver(game, {ReadyToRise(1), MakeHero(2)});
  Hero_Detail_Open(2);
  EXPECT_FALSE(Of("LevelUp").isVisible());
  Hero_Detail_Open(1);
  ASSERT_TRUE(game.tap(kPage, "LevelUp"));
  EXPECT_EQ(game.sent<protocol::SingleInt32>(UPGRADE_HERO_LEVEL_REQ).id(), 1);

  protocol::UpgradHeroLevelAck answer;
  *answer.mutable_hero() = ReadyToRise(1);
  // The hero catches up with its equipment at level 11, so the button has to vanish again.
  answer.mutable_hero()->set_level(11);
  answer.set_newskillid(204);
  game.deliver(UPGRADE_HERO_LEVEL_ACK, answer);
  EXPECT_FALSE(Of("LevelUp").isVisible());
  game.run(2);
  ASSERT_TRUE(game.tap("UI/Hero_Lvup_Show", "Ok"));
  EXPECT_FALSE(UI_HasPageLayer("UI/Hero_Lvup_Show"));
}

TEST(HeroDetail, AdvancesQualityForFragmentsAndShowsTheChanges) {
  City game;
  BaseHero hero = MakeHero(1, 10, 2);
  // Becomes the first property, which the answer below changes from 120 to 180 through index 0.
  SetProperty(*hero.mutable_properties(), HERO_ATTACK, 120);
  Deliver(game, {hero});
  GetAccountData().UpdateProItemData(5001, 29);
  Hero_Detail_Open(1, HeroFocus_Advance);
  EXPECT_EQ(Read("Pieces"), "29/30");
  EXPECT_FALSE(Of("Advance").isEnabled());
  GetAccountData().UpdateProItemData(5001, 30);
  Items_Changed();
  ASSERT_TRUE(game.tap(kPage, "Advance"));

  protocol::UpgradHeroQulityAck answer;
  hero.set_quality(3);
  hero.mutable_properties(0)->set_value(180);
  *answer.mutable_hero() = hero;
  game.deliver(UPGRADE_HERO_QUALITY_ACK, answer);
  const ListView changes = UI_GetListView(UI_GetPageLayerByName("UI/Hero_Advance_Show"), "Changes");
  // A row holds several entries that are told apart by tag: the skill has tag 1 in row 1, attack
  // has tag 2 in row 4.
  const Node skill = changes.getItem(1).getChildByTag(1), attack = changes.getItem(4).getChildByTag(2);
  EXPECT_EQ(UI_GetText(skill, "Before").getString() + " " + UI_GetText(skill, "After").getString(), "1.5% 2%");
  EXPECT_EQ(UI_GetText(attack, "Before").getString() + " " + UI_GetText(attack, "After").getString(), "120 180");
  game.run(2);
  ASSERT_TRUE(game.tap("UI/Hero_Advance_Show", "Ok"));
  // The same answer again: the quality is already 3, so there is no change left to show.
  game.deliver(UPGRADE_HERO_QUALITY_ACK, answer);
  EXPECT_FALSE(UI_HasPageLayer("UI/Hero_Advance_Show")) << "a duplicate response must not show the page again";
}

TEST(HeroDetail, BrowsesHeroesWithTheArrowButtons) {
  City game;
  Deliver(game, {MakeHero(1, 20), MakeHero(2, 10)});
  Hero_Hall_Open();
  Hero_Detail_Open(1);
  // Hero 1 is first and hero 2 last, so each lacks one arrow.
  EXPECT_FALSE(Of("Previous").isVisible());
  ASSERT_TRUE(game.tap(kPage, "Next"));
  EXPECT_EQ(Hero_Detail_GetCurrentHeroIDInPage(), 2);
  // The current ID changes with the tap itself; the arrows are checked only after a second has
  // passed.
  game.run(1);
  EXPECT_FALSE(Of("Next").isVisible());
  ASSERT_TRUE(game.tap(kPage, "Previous"));
  game.run(1);
  EXPECT_EQ(Hero_Detail_GetCurrentHeroIDInPage(), 1);
  EXPECT_EQ(Of("Picture1").getPositionX(), 0);
}

// The response doesn't contain the hero's ID.
TEST(HeroDetail, ShowsExtraSkillsOnlyForTheRequestedHero) {
  City game;
  Deliver(game, {MakeHero(1), MakeHero(2)});
  Hero_Detail_Open(1);
  Of("ExtraSkills").setVisible(true);  // otherwise visible only in the kingdom of the dragon battle
  // The round that stays on hero 1 must come first, because the other one leaves the page on hero
  // 2. There the pending answer for hero 1 has to be dropped.
  for (const bool stays : {true, false}) {
    ASSERT_TRUE(game.tap(kPage, "ExtraSkills"));
    if (!stays) Hero_Detail_Open(2);
    game.deliver(NEW_HERO_SKILL_ACK, protocol::NewHeroSkillAck());
    EXPECT_EQ(UI_HasPageLayer("UI/Hero_Skill_List"), stays);
    if (stays) game.tap("UI/Hero_Skill_List", "Close");
    game.run(1);
  }
}

TEST(HeroSkills, LevelsUpForSkillPointsOrDiamonds) {
  constexpr char kSkill[] = "UI/Hero_SkillDetail1";
  for (const int points : {1, 0}) {
    City game;
    BaseHero hero = MakeHero(1);
    hero.set_skillpoint(points);
    // Below the hero's level 10, so that only the skill points decide whether the skill can level
    // up.
    hero.mutable_skills(1)->set_level(4);
    Deliver(game, {hero});
    Hero_Detail_Open(1, HeroFocus_Train);
    ASSERT_TRUE(zgame::Screen_Tap(UI_GetNode(Of("Skill2"), "Skill")));
    ASSERT_TRUE(game.tap(kSkill, "Unlock"));
    EXPECT_EQ(UI_HasPageLayer("UI/ui_messageBox"), points == 0);
    EXPECT_EQ(game.wasSent(UPGRADE_SKILL_LEVEL_REQ), points > 0);
    // Without points, the message box comes before any spending, so no request exists to read.
    if (!points) continue;
    const auto request = game.sent<protocol::UpgradeSkillLevelReq>(UPGRADE_SKILL_LEVEL_REQ);
    EXPECT_EQ(request.heroid(), 1);
    EXPECT_EQ(request.skillid(), hero.skills(1).skillid());
    EXPECT_EQ(request.skillpos(), 2);
  }
}

TEST(HeroSkills, ShowsTheValueOfAnArmySkillForEachQuality) {
  constexpr char kSkill[] = "UI/Hero_SkillDetail2";
  City game;
  Deliver(game, {MakeHero(1, 30, 4)});
  Hero_Detail_Open(1);
  ASSERT_TRUE(game.tap(kPage, "Tab3"));
  ASSERT_TRUE(zgame::Screen_Tap(UI_GetNode(Of("ArmySkill2"), "Skill")));  // for this slot, Value1 shows quality 2
  const Page page = UI_GetPageLayerByName(kSkill);
  EXPECT_EQ(UI_GetText(UI_GetNode(page, "Value1"), "Amount").getString(), "1.5%");
  // Value1 stands for quality 2, so the hero's quality 4 is marked at 4 - 2 + 1 = 3.
  EXPECT_TRUE(UI_GetNode(UI_GetNode(page, "Value3"), "Mark").isVisible());
  EXPECT_FALSE(UI_GetNode(page, "Value6").isVisible());
  EXPECT_TRUE(UI_GetNode(Of("ArmySkill2"), "Selected").isVisible());
  ASSERT_TRUE(game.tap(kSkill, "Close"));
  game.run(1);
  EXPECT_FALSE(UI_GetNode(Of("ArmySkill2"), "Selected").isVisible());
}

TEST(HeroOverview, ShowsOnlyTheLastRequestedHero) {
  constexpr char kOverview[] = "UI/Hero_Overview";
  City game;
  Hero_Overview_Open(3);
  Hero_Overview_Open(4);
  // This answer belongs to the first request. It opens nothing, yet it ends the waiting display.
  game.deliver(TEMP_HERO_INFO_ACK, MakeHero(3));
  EXPECT_FALSE(UI_HasPageLayer(kOverview));
  EXPECT_FALSE(UI_HasPageLayer("UI/Waiting_connect")) << "the response with the right hero may never arrive";
  game.deliver(TEMP_HERO_INFO_ACK, MakeHero(4, 10, 3));
  const Page page = UI_GetPageLayerByName(kOverview);
  ASSERT_TRUE(zgame::Screen_Tap(UI_GetNode(UI_GetNode(page, "Skill2"), "Skill")));
  // The player doesn't own this hero.
  EXPECT_FALSE(UI_GetNode(UI_GetPageLayerByName("UI/Hero_SkillDetail1"), "Unlock").isVisible());
  ASSERT_TRUE(game.tap("UI/Hero_SkillDetail1", "Close"));
  game.run(1);
  ASSERT_TRUE(game.tap(kOverview, "Picture"));
  EXPECT_TRUE(UI_HasPageLayer("UI/Hero_BigCard"));
}

TEST(HeroSkills, MailListsTheResultsOfExtraSkills) {
  City game;
  Tables tables;
  tables.load(DataFileHeroSkill, zgame::enDateKeyType_oneKey,
              "ID,HeroId,SkillName,SkillDesc,SkillIcon,SkillOdds,Param1,Unlock\n5,1,LC_X,LC_Y,,2500,150,\n");
  tables.texts("LC_X,Ember\nLC_Y,[p1]% for [p2]\nLC_HERO_Name_1,Hector\nLC_HERO_Name_2,Helen\n");
  Deliver(game, {MakeHero(1, 12)});
  // Hero 1 has skill 5 three times; hero 2 has no result but still gets its rows. Hero 1 fills
  // rows 0 to 3 and hero 2 rows 4 and 5, which makes 6.
  ViewHelper::pushView<MailSkillListView>(SkillResults{{1, {{5, 1200, 3}}}, {2, {}}});
  const ListView list = UI_GetListView(UI_GetPageLayerByName("UI/Event_Hero_NewAttrInfo"), "List");
  ASSERT_EQ(list.getItemsCount(), 6);
  EXPECT_EQ(UI_GetText(list.getItem(0), "Level").getString(), "+12");
  EXPECT_EQ(UI_GetText(list.getItem(2), "Name").getString() + UI_GetText(list.getItem(2), "Count").getString(), "Ember3");
  EXPECT_EQ(UI_GetText(list.getItem(4), "HeroName").getString(), "Helen");
  // Hero 2 wasn't delivered, so there is no level to show.
  EXPECT_FALSE(UI_GetNode(list.getItem(4), "Level").isVisible());
}
