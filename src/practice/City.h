#pragma once
#include "practice/World.h"

namespace protocol {
class BuildProgNtfInfo;
}

// The buildings of the player's city.
namespace practice {

class Session;

int LevelOf(const Role& role, int buildingType);   // the highest level of this building type; 0: there is none
protocol::BuildProgNtfInfo& BuildsOf(Role& role);  // the builds in progress
void City_Step(Session& session);                  // finishes the builds whose time is over

}  // namespace practice
