#pragma once
#include <string>

namespace protocol {
class SimpleSkill;
}

void Hero_Overview_Open(int heroId);  // a hero that the player needn't own
void Hero_Overview_Close();

// The pages of the skill tapped there last: the same as those of his own heroes, without what raises it.
void Hero_Overview_OpenSkillNormal();
void Hero_Overview_RefreshSkillNormalPage();
void Hero_Overview_OpenSkillSLG();  // of one for the army
void Hero_Overview_RefreshSkillSLGPage();

// Of the hero shown there last.
const protocol::SimpleSkill& Hero_Overview_GetHeroSkillByID(int skillID);
std::string Hero_Overview_GetSkillDesc(int skillID);
int Hero_Overview_GetAttrValByIndex(int attribute, bool withTraining = false);
int Hero_Overview_GetTrainAttrValByIndex(int attribute);
