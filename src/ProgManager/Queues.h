#pragma once
#include <cstdint>
#include <optional>
#include <utility>

#include "Enum/Progress.h"
#include "host/BaseData.h"

// The player's timed queues, stored as progress records of the host. Each function changes the record with this type and ID,
// or creates it. Values that it doesn't set are kept.

// How often allies have helped a queue, and how often they may.
struct AllianceHelpTimes {
  int times = 0, maxTimes = 0;
  bool operator==(const AllianceHelpTimes&) const = default;
};

zgame::CZGBaseData AddBuildingProg(int buildingID, int64_t start, int64_t end, bool joinedAs,
                                   std::optional<AllianceHelpTimes> help, int status);
// Returns the record, and whether it is new.
std::pair<zgame::CZGBaseData, bool> AddTroopProg(int id, int64_t start, int64_t end, bool isWait, int attackerType,
                                                 int trainType, bool update = false);
void AddResearchProg(int type, int64_t start, int64_t end, bool joinedAs, int status, int level,
                     std::optional<AllianceHelpTimes> help = {});
zgame::CZGBaseData AddWallProg(int id, int64_t start, int64_t end);
zgame::CZGBaseData AddRepairProg(int id, int64_t start, int64_t end, bool joinedAs,
                                 std::optional<AllianceHelpTimes> help = {});
void AddDailyQuestProg(int questID, int64_t start, int64_t end, int classType);
void AddShelterProg(int id, int64_t start, int64_t end);
zgame::CZGBaseData AddDiamondCaveProg(int id, int64_t start, int64_t end);
void AddGodBloodEquipProg(int id, int64_t start, int64_t end, int64_t amount);

// For features with a single timer: one record per type.
void AddProgByType(int64_t start, int64_t end, int type);
void RemoveProgByType(int type);

// A help ID identifies the queue that allies help with: its type is in the upper 16 bits, its ID in the lower.
constexpr int HelpProgType(int helpID) { return helpID >> 16; }
constexpr int HelpProgID(int helpID) { return helpID & 0xFFFF; }
void ProgManager_AddAllianceHelpTimes(int helpID, AllianceHelpTimes help);
// Empty if there is no such queue, or allies can't help with it.
std::optional<AllianceHelpTimes> ProgManager_GetAllianceHelpTimes(int type, int id);

// Returns the type of the building that shows the queue, or -1 if none does, as for marches.
int ProgManager_GetBuildingTypeByProgTypeAndID(const zgame::CZGBaseData& record);
