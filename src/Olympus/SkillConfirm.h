#pragma once
#include <string>

#include "SceneMap/tile/MapTarget.h"
#include "host/Action.h"
#include "host/DataManager.h"

namespace protocol {
class MonumentSkillRelease;
}

// Shared by the pages of the king's and the god lord's skills, which are cast on the world map.
void SkillConfirm_Open(const zgame::DataRow& skill, const std::string& text, Action cast);  // asks the player to confirm
protocol::MonumentSkillRelease SkillRelease(int skillID, const MapTarget& target);

std::string TargetLabel(const std::string& name, bool friendly);  // a rich text in green, or in red if not `friendly`
std::string AllianceLabel(const MapTarget& target);               // the alliance of the city at the target
