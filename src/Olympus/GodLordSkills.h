#pragma once
#include "SceneMap/tile/MapTarget.h"
#include "core/Waiting.h"
#include "host/Held.h"

namespace protocol {
class GodSkillList;
}

// The skills of the god lord, who pays for them with diamonds. Without a target, the page only shows them.
void Olympus_OpenGodlordSkillPage(const MapTarget& target, Held<protocol::GodSkillList> skills = {});
void Olympus_RefreshGodLordSkill();
void GodLordSkills_Ask(const MapTarget& target);  // requests the skills, then opens the page for this target

extern Wanted GODLORD_ID;  // pending while the shop waits for the list of events
