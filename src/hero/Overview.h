#pragma once
#include <string>

namespace protocol {
class SimpleSkill;
}

void Hero_Overview_Open(int heroId);  // a hero that the player needn't own

// Of the hero shown there last.
const protocol::SimpleSkill& Hero_Overview_GetHeroSkillByID(int skillID);
std::string Hero_Overview_GetSkillDesc(int skillID);
int Hero_Overview_GetAttrValByIndex(int attribute, bool withTraining = false);
int Hero_Overview_GetTrainAttrValByIndex(int attribute);
