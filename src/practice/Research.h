#pragma once
#include <map>

namespace protocol {
class UpgradeResearchNtfInfo;
}

namespace practice {

class Session;
struct Role;

std::map<int, int>& ResearchesOf(Role& role);                    // their levels
protocol::UpgradeResearchNtfInfo& ResearchUnderWay(Role& role);  // one at a time
void Research_Step(Session& session);                            // ends it when its time has come

}  // namespace practice
