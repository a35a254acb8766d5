#pragma once
#include <string>

#include "SceneMap/tile/MapTarget.h"
#include "host/Action.h"
#include "host/DataManager.h"

namespace protocol {
class MonumentSkillRelease;
}

// Skills that rulers cast on the world map.
void SkillConfirm_Open(const zgame::DataRow& skill, const std::string& text, Action cast);  // asks before
protocol::MonumentSkillRelease SkillRelease(int skillID, const MapTarget& target);

std::string TargetLabel(const std::string& name, bool friendly);  // green, or red for strangers
std::string AllianceLabel(const MapTarget& target);               // of the city that stands there
