#pragma once

// What the president of the server has done to the world map.
void Olympus_SkillExcuteAllSkill();           // again, on a map that has just been entered
void Olympus_SkillClearPresidentSkillEffect();  // its effects and the marks on the ground
void Olympus_SkillClearPresidentSkillInfo();
void Olympus_SkillClearPresidentSkillParticleEffect();
