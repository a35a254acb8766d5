#include "Olympus/PresidentSkills.h"

#include "host/Log.h"

void Olympus_SkillExcuteAllSkill() { zgame::Note(__func__); }
void Olympus_SkillClearPresidentSkillEffect() { zgame::Note(__func__); }
void Olympus_SkillClearPresidentSkillInfo() { zgame::Note(__func__); }
void Olympus_SkillClearPresidentSkillParticleEffect() { zgame::Note(__func__); }
