#pragma once
#include "SceneMap/tile/MapTarget.h"

// The page of the skills that a king casts on the map of his kingdom. Without a target, it only shows them.
void Olympus_SkillDonate_OpenSkillPage(const MapTarget& target);
void Olympus_SkillDonate_RefreshSkill();
