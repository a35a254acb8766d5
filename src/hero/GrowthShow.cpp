/*
 * Builds two pages that celebrate a hero's progress: one for a skill gained with a level, the
 * other for a higher quality with its values before and after. Both functions first check that the
 * hero and the table rows exist, and open no page otherwise. They then fill the page completely
 * and start PlayEntrance last, which hides the controls again and reveals them step by step.
 */
#include "hero/GrowthShow.h"

#include "Enum/DataFile.h"
#include "UISystem/Effect.h"
#include "UISystem/Icon.h"
#include "UISystem/NodeActions.h"
#include "UISystem/Tips.h"
#include "UISystem/UI.h"
#include "UISystem/View.h"
#include "core/GameData.h"
#include "core/Numbered.h"
#include "hero/AttrInfo.h"
#include "hero/HeroCell.h"
#include "hero/HeroLooks.h"
#include "hero/HeroPower.h"
#include "hero/Skills.h"
#include "host/Actions.h"
#include "protobuf/hero.pb.h"

using protocol::BaseHero;
using zgame::DataRow;

namespace {
constexpr char kLevel[] = "UI/Hero_Lvup_Show", kAdvance[] = "UI/Hero_Advance_Show";

// A control that fades in during the animation. Times are in seconds.
struct Step {
  // The delay from the start of the animation, whereas `fade` is the duration of the fade itself.
  double second;
  const char* control;
  double fade;
};

// Animates the title, then shows the other controls one after the other, and the button to close the page last. Each step is
// an action of its control, so it ends when the page closes.
void PlayEntrance(const Page& page, const std::vector<Step>& steps, double end) {
  const Node title = UI_GetNode(page, "Title");
  // The title starts at five times its size and shrinks to normal within 0.1 seconds.
  title.setScale(5);
  title.runAction(zgame::ScaleTo(0.1, 1));
  for (const Step& step : steps) {
    const Node node = UI_GetNode(page, step.control);
    // Both settings are needed: Show makes the control visible after the delay, and FadeIn then
    // raises the opacity from 0.
    node.setVisible(false);
    node.setOpacity(0);
    node.runAction(zgame::Sequence({zgame::DelayTime(step.second), zgame::Show(), zgame::FadeIn(step.fade)}));
  }
  const Node effect = UI_GetNode(page, "Effect");
  effect.runAction(
      zgame::Sequence({zgame::DelayTime(0.3), zgame::CallFunc([=] { UI_PlayEffect(effect, "UI_UpgradeShow.bin"); })}));
  // The button stays hidden until `end`, so the player can't close the page with it during the
  // animation. `end` should not be earlier than the last step's delay plus its fade.
  Show(page, "Ok", false);
  Show(page, "Caption", false);
  Say(page, "Caption", "LC_HERO_Hero_CloseShow");
  page.runAction(zgame::Sequence({zgame::DelayTime(end), zgame::CallFunc([=] {
                                    Show(page, "Ok");
                                    Show(page, "Caption");
                                    CommonUIAction_FadeInOutRepeatSimple(0.7, UI_GetNode(page, "Caption"));
                                  })}));
}

Layout AddRow(const Page& page, const char* row) {
  return UI_AddRow(UI_GetListView(page, "Changes"), UI_GetNode(page, row));
}
void AddTitle(const Page& page, const char* key) { Say(AddRow(page, "TitleRow"), "RowTitle", key); }

void AddSkills(const Page& page, const BaseHero& hero) {
  // An awakened hero has a quality above kHighestQuality. The cap makes the page compare the two
  // highest normal qualities for such a hero.
  const int quality = std::min(hero.quality(), kHighestQuality);
  size_t shown = 0;
  for (int place = kFirstArmySkill; place <= kLastArmySkill; ++place) {
    const protocol::SimpleSkill& skill = At(hero.skills(), place);
    // A skill without a row is left out. `shown` counts the added cells and not the places, so the
    // numbering of the cells has no gap.
    if (!GetGameData(DataFileSkill, skill.skillid())) continue;
    const Node cell = UI_AddCell(UI_GetListView(page, "Changes"), UI_GetNode(page, "SkillRow"), shown++);
    UI_ShowArmySkill(cell, skill, quality);
    const ArmySkill army = Skill_ArmyValues(skill);
    // The values of a skill are looked up by quality. A hero who has just reached quality 4 shows
    // the value for 3 as "Before" and the value for 4 as "After".
    const auto value = [&](int at) { return army.Show(At(army.values, at)); };
    Write(cell, "Before", value(quality - 1));
    Write(cell, "After", value(quality));
  }
}

// Reads the same attribute from two states of the hero. The caller must therefore pass a copy made
// before the advance as `before`, or both columns show the same number.
void AddAttributes(const Page& page, const BaseHero& before, const BaseHero& now) {
  size_t shown = 0;
  for (const int attribute : g_Hero_AttrInfo_tableShowType) {
    const Node cell = UI_AddCell(UI_GetListView(page, "Changes"), UI_GetNode(page, "AttributeRow"), shown++);
    UI_GetImageView(cell, "Icon").loadTexture(Hero_AttrInfo_GetAttrIconByType(attribute));
    Write(cell, "Before", Whole(Hero_AttrInfo_GetAttrValByIndex(before, attribute, true)));
    Write(cell, "After", Whole(Hero_AttrInfo_GetAttrValByIndex(now, attribute, true)));
  }
}
}  // namespace

void Hero_Detail_LvupShow(int heroID, int newSkillID) {
  const Held<BaseHero> hero = Hero_GetHeroByID(heroID);
  const DataRow skill = GetGameData(DataFileSkill, newSkillID);
  if (!hero || !skill || !GetGameData(DataFileHeroBase, heroID)) return;
  const Page page = UI_OpenAnew(kLevel);
  Say(page, "Title", "LC_HERO_Hero_UpgradeShow");
  Say(page, "SkillTitle", "LC_HERO_Hero_GetSkill");
  UI_ShowHero(UI_GetNode(page, "Hero"), *hero);
  UI_GetImageView(page, "SkillIcon").loadTexture(skill.GetChar("Skill_Icon"));
  // The skill is new, so its level is written as a fixed 1.
  Write(page, "SkillName", GetGameTextChar(skill.GetChar("Skill_Name")) + " " + Util_LevelString() + " 1");
  SetRichTextStringByTag(page, UI_GetNode(page, "SkillText").getTag(), Hero_Detail_GetSkillDesc(heroID, newSkillID));
  UI_CloseOnTouch(page, "Ok");
  // The level is copied when the page opens, so the tip shown at closing doesn't depend on later
  // changes to the hero.
  UI_SetCloseListener(page, [level = hero->level()] {
    // Below the level that opens training, the page closes without a tip about training points.
    if (level < Hero_Detail_GetTrainOpenLv()) return;
    const std::string tip = GetGameTextChar("LC_HERO_Hero_Training_GetPoint");
    TipsManager_ShowTips(GameTextStringReplace(tip, GetConstInt("Upgrade_Hero_Training_Point"), 1));
  });
  // The skill comes last: it starts at 0.8 and fades in for 0.3 seconds, which gives the end at
  // 1.1.
  PlayEntrance(page, {{0.3, "Icon", 0.2}, {0.5, "Name", 0.3}, {0.5, "Strip", 0.3}, {0.8, "Skill", 0.3}}, 1.1);
}

void Hero_Detail_AdvanceLvupShow(const BaseHero& before, const BaseHero& now) {
  const DataRow row = GetGameData(DataFileHeroBase, now.id());
  // The key joins group and quality: group 3 with quality 4 gives 304, and the quality before it
  // is 303. Both rows must exist, so nothing opens for the first quality of a group.
  const int quality = row.GetInt("EnhanceGrpID") * 100 + now.quality();
  if (!row || !GetGameData(DataFileHeroEnhance, quality - 1) || !GetGameData(DataFileHeroEnhance, quality)) return;
  const Page page = UI_OpenAnew(kAdvance);
  Say(page, "Title", "LC_HERO_Hero_EvolutionShow");
  // The old icon uses the quality one below the new one and not that of `before`, so the page
  // assumes an advance by a single step.
  Util_SetIconInWidget(UI_GetNode(page, "IconBefore"), row.GetChar("Head_Icon"), now.quality() - 1);
  Util_SetIconInWidget(UI_GetNode(page, "IconAfter"), row.GetChar("Head_Icon"), now.quality());
  Write(page, "PowerBefore", Whole(Hero_Hall_GetHeroPower(before)));
  Write(page, "PowerAfter", Whole(Hero_Hall_GetHeroPower(now)));
  AddTitle(page, "LC_HERO_Hero_SkillTitle4");
  AddSkills(page, now);
  AddTitle(page, "LC_COMMON_Titan_Level_Up_Title1");
  AddAttributes(page, before, now);
  UI_CloseOnTouch(page, "Ok");
  // The power and the list of changes appear together at 1 second and are complete at 1.3, when
  // the button follows.
  PlayEntrance(page, {{0.3, "Icons", 0.2}, {1, "Power", 0.3}, {1, "Changes", 0.3}}, 1.3);
}
