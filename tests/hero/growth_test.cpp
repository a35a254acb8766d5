/*
 * Checks the rules behind hero growth without opening a page: whether heroes, equipment and skills
 * may level up, and what bonuses awakening and skills give. Many checks take a hero object, so a
 * test can edit a local hero and ask again without delivering it. Small tables loaded in the tests
 * fix the texts and numbers behind the expected values.
 */
#include "hero/Growth.h"

#include "Enum/DataFile.h"
#include "Enum/Item.h"
#include "core/Host.h"
#include "hero/RedPoints.h"
#include "hero/Skills.h"
#include "host/AccountData.h"
#include "host/DataManager.h"
#include "support/City.h"
#include "support/Heroes.h"
#include "support/Tables.h"

using protocol::BaseHero;

TEST(Growth, EquipmentLevelsUpBeforeItsHero) {
  City game;
  Tables tables;
  tables.texts("LC_HERO_Upgrade_Equiplv,pieces [p1]\nLC_HERO_Upgrade_Herolv,hero [p1]\nLC_HERO_Upgrade_Material,short\n");
  BaseHero hero = MakeHero(1);
  // Hero and equipment start at level 10. The equipment must reach 11 first; at 11 it has to wait
  // for the hero, so the two take turns.
  EXPECT_EQ(Hero_Hall_CheckHeroCanLvup(hero).why(), "pieces 11");
  EXPECT_EQ(Hero_Hall_CheckEquipCanLvup(hero, 3).why(), "short");
  game.own(RES_FOOD, 1000000);
  GetAccountData().UpdateProItemData(4005, 100);
  EXPECT_TRUE(Hero_Hall_CheckEquipCanLvup(hero, 3).can);
  for (protocol::EquipData& equip : *hero.mutable_equips()) equip.set_level(11);
  EXPECT_EQ(Hero_Hall_CheckEquipCanLvup(hero, 3).why(), "hero 11");
  EXPECT_TRUE(Hero_Hall_CheckHeroCanLvup(hero).can);
  EXPECT_FALSE(Hero_Hall_CheckHeroCanLvup(77).can);
}

TEST(Growth, ReturnsWhyASkillCannotLevelUp) {
  City game;
  BaseHero hero = MakeHero(1);
  protocol::SimpleSkill& skill = *hero.mutable_skills(0);
  // This reason comes before the missing skill points.
  EXPECT_EQ(Hero_Hall_CheckHeroSkillCanLvup(hero, 201).code, Refusal_SkillAtHeroLevel);
  // One below the hero's level 10, which removes the first reason and lets the next one show.
  skill.set_level(9);
  EXPECT_EQ(Hero_Hall_CheckHeroSkillCanLvup(hero, 201).code, Refusal_SkillPoints);
  EXPECT_FALSE(Hero_Hall_IsOneHeroTabShowRedPoint(hero, 2));
  hero.set_skillpoint(1);
  EXPECT_TRUE(Hero_Hall_CheckHeroSkillCanLvup(hero, 201).can);
  EXPECT_TRUE(Hero_Hall_IsOneHeroTabShowRedPoint(hero, 2));
  skill.set_openflag(0);
  EXPECT_EQ(Hero_Hall_CheckHeroSkillCanLvup(hero, 201).code, Refusal_SlotClosed);
  EXPECT_EQ(Hero_Hall_CheckHeroSkillCanLvup(hero, 101).code, 0);  // an army skill
}

TEST(Growth, SumsAwakeningBonusesByTheirPosition) {
  City game;
  Tables tables;
  tables.load(DataFileHeroBase, zgame::enDateKeyType_oneKey, "ID,Wake_1,Wake_2,Wake_3\n1,101#3;102#5,101#2;102#4,101#1\n");
  // The last argument chooses between one level and the sum up to it. Quality 8 is the second
  // awakening level: alone it gives 2 and 4, summed 3 + 2 = 5 and 5 + 4 = 9. At quality 9 only 101
  // is left with 3 + 2 + 1 = 6, because Wake_3 has no second position.
  EXPECT_EQ(Hero_Hall_GetAwakenBuff(1, 8, false), (std::vector<AwakenBuff>{{101, 2}, {102, 4}}));
  EXPECT_EQ(Hero_Hall_GetAwakenBuff(1, 8, true), (std::vector<AwakenBuff>{{101, 5}, {102, 9}}));
  EXPECT_EQ(Hero_Hall_GetAwakenBuff(1, 9, true), (std::vector<AwakenBuff>{{101, 6}}));
  EXPECT_TRUE(Hero_Hall_GetAwakenBuff(1, 6, true).empty());
}

TEST(Skills, ArmySkillsDependOnQualityAndNormalSkillsOnLevel) {
  City game;
  Tables tables;
  tables.texts("A,[p1] to all\nB,[p1] and [P2] and [p3]\n");
  tables.load(DataFileGdConst, zgame::enDataKeyType_text, "Name,INT_value,StrValue\nHERO_SLGSkill,0,9#2\n");
  tables.load(DataFileSkill, zgame::enDateKeyType_oneKey,
              "ID,Skill_Des,DesParam,IntOrPercent,SkillType,SLGPropTransRule,MarchEffect\n"
              "1,A,,1,1,30#100#200#300#400#500#600,\n2,A,,0,3,,30#100#250#300\n3,B,100#10#5#1#9,1,4,,\n");
  protocol::SimpleSkill skill;
  skill.set_skillpos(9);
  skill.set_level(3);
  // For skill 1, quality 4 picks the fourth value after the leading 30; quality 1 is raised to 2,
  // and 9 ends at the last value, 600. Skill 2 turns 250 into 2.5 at either quality. Skill 3 uses
  // pairs of base and step at level 3: 100 + 2 * 10 = 120 and 5 + 2 * 1 = 7. The lone 9 has no
  // step, so [p3] stays.
  const struct {
    int skill, quality;
    const char* text;
  } cases[] = {{1, 4, "400 to all"}, {1, 1, "200 to all"},  // the slot's values start with quality 2
               {1, 9, "600 to all"}, {2, 2, "2.5 to all"}, {2, 5, "2.5 to all"}, {3, 1, "120 and 7 and [p3]"}};
  for (const auto& [id, quality, text] : cases) {
    skill.set_skillid(id);
    EXPECT_EQ(Skill_Text(skill, quality), text) << id << " " << quality;
  }
  skill.set_skillpos(1);  // in an unknown slot, they start with quality 1
  skill.set_skillid(1);
  EXPECT_EQ(Skill_Value(skill, 0), 100);
}

TEST(Skills, ReturnsOnlyArmySkillBonusesOfTheRequestedType) {
  City game;
  Deliver(game, {MakeHero(1)});
  // The index in the result is the skill's position: 102 has another type, so {0, 0} keeps its
  // place. The result ends with the last match, as the second list shows.
  EXPECT_EQ(Hero_GetHeroSkillBuffByType(1, g_Hero_BuffType_SLG, 0),
            (std::vector<Buff>{{101, 150}, {0, 0}, {103, 200}, {104, 250}}));
  EXPECT_EQ(Hero_GetHeroSkillBuffByType(1, g_Hero_BuffType_Garrision, 0), (std::vector<Buff>{{0, 0}, {102, 150}}));
}
