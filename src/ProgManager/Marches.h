#pragma once
#include <cstdint>
#include <optional>
#include <utility>

#include "host/BaseData.h"

namespace protocol {
class MarchNtfInfo;
}

// The marches on the world map, the player's and those of others, kept as the host's progress records.
bool AddMarchProgByNet(const protocol::MarchNtfInfo& message);
// The same among those of others, whoever's it is: a march that is only shown.
bool AddShownMarch(const protocol::MarchNtfInfo& message);

// A march that can't be shown yet is looked at again twice a second, and everything that shows marches is repainted once
// it can. The host asks too: CheckProgCanShow, ProgManager_AddUnshowMarch (host/calls.h).
void ProgManager_UpdateCheckMarchProg();

// When marches of others begin and end, for those that the player may speed up.
using MarchTimes = std::pair<int64_t, int64_t>;
void ProgManager_AddUpdateOtherMarchProg(int marchID, int64_t start, int64_t end);
std::optional<MarchTimes> ProgManager_GetOtherMarchDataByID(int marchID);
void ProgManager_ClearOtherMarchProgData();
