#pragma once
#include "practice/World.h"

namespace practice {

void GrowHeroes(Role& role);  // to what their levels and their equipment give by today's tables

}  // namespace practice
