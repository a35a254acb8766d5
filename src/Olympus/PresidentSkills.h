#pragma once
#include <vector>

namespace protocol {
class PresidentSkill;
}

// What the president of the server has done to the world map.
void Olympus_SkillSetPresidentSkillInfo(const protocol::PresidentSkill& skill);  // a newer state of it
int Olympus_SkillGetConvertSkillId(int skillID);  // three strikes can be under way: the number of the next one

void Olympus_SkillExcuteAllSkill();           // again, on a map that has just been entered
void Olympus_SkillClearPresidentSkillEffect();  // its effects and the marks on the ground
void Olympus_SkillClearPresidentSkillInfo();
void Olympus_SkillClearPresidentSkillParticleEffect();
