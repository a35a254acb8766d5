#pragma once
#include "UISystem/Widgets.h"

namespace protocol {
class BaseHero;
}

// A hero's skills in the places of a panel: "Skill1" to "Skill8", and those for the army in "ArmySkill1" to "ArmySkill4".
// A touch opens the page of a skill. Of a hero who isn't the player's own it offers nothing.
void Hero_ShowSkills(const Node& panel, const protocol::BaseHero& hero, bool own = true);
void Hero_ShowArmySkills(const Node& panel, const protocol::BaseHero& hero, bool own = true);

// The pages of the skill tapped last. An open one is painted again.
void Hero_Detail_OpenSkillNormal();
void Hero_Detail_OpenSkillSLG();  // of one for the army
void Hero_Detail_RefreshSkillNormalPage();
void Hero_Detail_RefreshSkillSLGPage();
void Hero_Detail_PlaySkillLvupEffect();
