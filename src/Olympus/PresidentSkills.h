#pragma once

// What the president of the server has done to the world map.
void Olympus_SkillClearPresidentSkillInfo();
void Olympus_SkillClearPresidentSkillParticleEffect();
