#pragma once
#include "practice/World.h"

namespace protocol {
class BuildProgNtfInfo;
}

namespace practice {

class Session;

int LevelOf(const Role& role, int buildingType);   // 0 until such a building stands
protocol::BuildProgNtfInfo& BuildsOf(Role& role);  // that are under way
void City_Step(Session& session);                  // ends those whose time has come

}  // namespace practice
