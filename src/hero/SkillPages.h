#pragma once

// The pages of a hero's skill, normal or of the army.
void Hero_Detail_OpenSkillNormal();  // that of the skill tapped last; an open one is painted again
void Hero_Detail_PlaySkillLvupEffect();
