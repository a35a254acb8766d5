#pragma once
#include <string>

namespace protocol {
class SimpleSkill;
}

void Hero_Overview_Open(int heroId);  // shows any hero, even one that the player doesn't own
void Hero_Overview_Close();

// The pages of the skill that the player tapped last. For a hero of the overview, they offer no upgrade.
void Hero_Overview_OpenSkillNormal();
void Hero_Overview_RefreshSkillNormalPage();
void Hero_Overview_OpenSkillSLG();  // for an army skill
void Hero_Overview_RefreshSkillSLGPage();

// Values of the hero that the page showed last.
const protocol::SimpleSkill& Hero_Overview_GetHeroSkillByID(int skillID);
std::string Hero_Overview_GetSkillDesc(int skillID);
int Hero_Overview_GetAttrValByIndex(int attribute, bool withTraining = false);
int Hero_Overview_GetTrainAttrValByIndex(int attribute);
