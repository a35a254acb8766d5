#pragma once
#include <map>

namespace protocol {
class UpgradeResearchNtfInfo;
}

// Research improves attributes of the city and its armies.
namespace practice {

class Session;
struct Role;

std::map<int, int>& ResearchesOf(Role& role);                    // levels by research ID
protocol::UpgradeResearchNtfInfo& ResearchUnderWay(Role& role);  // empty if no research is running
void Research_Step(Session& session);                            // completes the running research when its time is over

}  // namespace practice
