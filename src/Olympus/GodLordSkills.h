#pragma once
#include "SceneMap/tile/MapTarget.h"
#include "core/Waiting.h"
#include "host/Held.h"

namespace protocol {
class GodSkillList;
}

// The skills of the god lord, who pays them in diamonds. Without a target they are only shown.
void Olympus_OpenGodlordSkillPage(const MapTarget& target, Held<protocol::GodSkillList> skills = {});
void Olympus_RefreshGodLordSkill();
void GodLordSkills_Ask(const MapTarget& target);  // what the server tells of them opens the page for that target

extern Wanted GODLORD_ID;  // his shop, once the list of events has come
