#pragma once
#include "UISystem/Widgets.h"

namespace protocol {
class BaseHero;
}

// Show a hero's skills in a panel: normal skills in the cells "Skill1" to "Skill8", army skills in "ArmySkill1" to
// "ArmySkill4". A tap opens the page of a skill. Without `own`, it offers no upgrade.
void Hero_ShowSkills(const Node& panel, const protocol::BaseHero& hero, bool own = true);
void Hero_ShowArmySkills(const Node& panel, const protocol::BaseHero& hero, bool own = true);

// The pages of the skill that the player tapped last.
void Hero_Detail_OpenSkillNormal();
void Hero_Detail_OpenSkillSLG();  // for an army skill
void Hero_Detail_RefreshSkillNormalPage();
void Hero_Detail_RefreshSkillSLGPage();
void Hero_Detail_PlaySkillLvupEffect();
