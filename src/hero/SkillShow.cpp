/*
 * Opens a page for one hero, writes the hero's troop number and adds a row for each army skill
 * that can be shown. The descriptions come from Hero_Detail_GetSkillDesc, which looks the hero up
 * again by ID.
 */
#include "hero/SkillShow.h"

#include "Enum/DataFile.h"
#include "UISystem/UI.h"
#include "UISystem/View.h"
#include "core/GameData.h"
#include "core/Numbered.h"
#include "hero/HeroCell.h"
#include "hero/HeroPower.h"
#include "hero/Skills.h"
#include "protobuf/hero.pb.h"

static constexpr char kPage[] = "UI/Hero_SkillShow";

void Hero_Hall_OpenHeroSkillShowPage(int heroID, bool inRun) {
  const Held<protocol::BaseHero> hero = inRun ? Hero_GetHeroOfRun(heroID) : Hero_GetHeroByID(heroID);
  if (!hero || !GetGameData(DataFileHeroBase, heroID) || UI_HasPageLayer(kPage)) return;
  const Page page = UI_OpenPage(kPage);
  UI_ShowHero(UI_GetNode(page, "Hero"), *hero);
  Write(page, "Troops", Whole(Hero_Hall_GetMaxSendSoldierNum(heroID)));
  for (int place = kFirstArmySkill; place <= kLastArmySkill; ++place) {
    const protocol::SimpleSkill& skill = At(hero->skills(), place);
    const Layout row = UI_GetCloneLayout(UI_GetNode(page, "Row"));
    // A row that gets nothing to show is dropped here, before it joins the list, so the list has
    // no gaps.
    if (!UI_ShowArmySkill(row, skill, hero->quality())) continue;
    SetRichTextStringByTag(row, UI_GetNode(row, "Text").getTag(), Hero_Detail_GetSkillDesc(heroID, skill.skillid(), inRun));
    UI_GetListView(page, "Skills").pushBackCustomItem(row);
  }
}
