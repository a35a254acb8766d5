#pragma once
#include <cstdint>
#include <optional>
#include <utility>

#include "host/BaseData.h"

namespace protocol {
class MarchNtfInfo;
}

// Stores the marches on the world map, of the player and of others, as progress records of the host.
bool AddMarchProgByNet(const protocol::MarchNtfInfo& message);
// Adds a march that is only shown. It is always stored as another player's.
bool AddShownMarch(const protocol::MarchNtfInfo& message);

// Called twice a second. Adds the armies of marches that couldn't be shown before to the world map, and refreshes the lists
// of marches. The host also calls CheckProgCanShow and ProgManager_AddUnshowMarch (host/calls.h).
void ProgManager_UpdateCheckMarchProg();

// Start and end of the marches of others that the player can speed up.
using MarchTimes = std::pair<int64_t, int64_t>;
void ProgManager_AddUpdateOtherMarchProg(int marchID, int64_t start, int64_t end);
std::optional<MarchTimes> ProgManager_GetOtherMarchDataByID(int marchID);
void ProgManager_ClearOtherMarchProgData();
