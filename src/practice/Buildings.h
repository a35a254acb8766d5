#pragma once
#include "practice/World.h"

namespace practice {

int LevelOf(const Role& role, int buildingType);  // 0 until such a building stands

}  // namespace practice
