#pragma once
#include "SceneMap/tile/MapTarget.h"

// The skills that the president of a server casts on its map. Without a target they are only shown.
void Olympus_SkillDonate_OpenSkillPage(const MapTarget& target);
void Olympus_SkillDonate_RefreshSkill();
