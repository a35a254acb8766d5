/*
 * Checks the interface that skills and victories show for an army, and the undoing of skill
 * effects. Army builds a fighting side with one leader and turns it into an army, whose mission
 * and hero ID are what the tests vary. Pages are looked up by name, while calls on the actors are
 * read from the global list of notes.
 */
#include "Enum/Fight.h"
#include "UISystem/UI.h"
#include "host/Log.h"
#include "host/SkillCalls.h"
#include "support/Map.h"

using zgame::CArmy;

namespace {
// A hero ID of 0 stands for an army without a known leader. The hero joins the side before the
// army is created from it.
CArmy Army(int mission, int hero = 0) {
  const auto side = zgame::CFightUserData::create();
  const auto leader = zgame::CHeroData::create();
  leader.GetBaseParam().SetInt("HeroID", hero);
  zgame::CFightUserData(side).AddHeroList(leader);
  CArmy army = GetActorManager().CreateArmyByData(side, enFightResult_ATK_WIN);
  army.SetMission(mission);
  army.CreateWoundedTeam(enTeamFlag_Self);
  return army;
}
}  // namespace

TEST(SkillPages, EachSideHasItsOwnSkillBanner) {
  WorldMap world;
  // Both armies come from the same helper with the same fight result, so the mission alone decides
  // between the lower and the upper banner.
  const CArmy attacker = Army(enMissionType_AttackCity), defender = Army(enMissionType_DefendReplay);
  struct Case {
    zgame::CBaseActor caster;
    const char* page;
  };
  for (const Case& c : {Case{attacker, "UI/SkillSpeakDown"}, Case{attacker.GetSpecialTeam(), "UI/SkillSpeakDown"},
                        Case{defender, "UI/SkillSpeakUp"}, Case{defender.GetSpecialTeam(), "UI/SkillSpeakUp"}}) {
    zgame::CSkillTip tip;
    SkillFuction_ShowSkillInfoPage(tip, c.caster, 102);
    EXPECT_EQ(tip.GetLayer(), c.page);
    EXPECT_EQ(UI_GetImageView(UI_GetPageLayerByName(c.page), "Name").getTexture(), "ui_skillname_102.png");
    // Two cases in a row use the same page. Without closing it, the second could pass on the page
    // that the first had left open.
    UI_ClosePageLayerByName(c.page);
  }
  zgame::CSkillTip unknown;
  SkillFuction_ShowSkillInfoPage(unknown, attacker, 999999);
  EXPECT_EQ(unknown.GetLayer(), "");
}

TEST(SkillPages, UndoesOnlyCompletePropertyChanges) {
  WorldMap world;
  const zgame::CTeam team = Army(enMissionType_AttackCity).GetSpecialTeam();
  for (const char* effect : {"1#0#5000#0#0", "1#2#5000", "3#5000", ""}) SkillFunction_RemoveEffect({}, team, effect);
  // The list of notes keeps growing, so the checks below count from its present size.
  const size_t before = zgame::Notes().size();
  // The second field picks what is undone: 2 resets the speed, 1 removes the raised attack.
  SkillFunction_RemoveEffect({}, team, "1#2#5000#0#0");
  SkillFunction_RemoveEffect({}, team, "1#1#5000#0#0");
  ASSERT_EQ(zgame::Notes().size(), before + 2);
  EXPECT_EQ(zgame::Notes()[before], "SetSpeedUpValue");
  EXPECT_EQ(zgame::Notes()[before + 1], "RemoveAttackUpState");
}

TEST(SkillPages, HeroOfTheWinnerAppearsAboveItsArmy) {
  WorldMap world;
  const CArmy army = Army(enMissionType_AttackCity, 2), leaderless = Army(enMissionType_AttackCity);
  SkillFuction_ShowWinTipsPage(army);
  SkillFuction_ShowWinTipsPage(leaderless);
  // The banner grows while it appears, and half a second is enough for it to reach its full scale
  // of 1.
  world.run(0.5);
  EXPECT_EQ(UI_GetImageView(army.GetNode(), "Head").getTexture(), "ui_hero_head_2.png");
  EXPECT_EQ(UI_GetNode(army.GetNode(), "Banner").getScale(), 1);
  EXPECT_FALSE(UI_Find(leaderless.GetNode(), "Banner"));
}
