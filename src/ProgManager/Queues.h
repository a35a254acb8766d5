#pragma once
#include <cstdint>
#include <optional>
#include <utility>

#include "Enum/Progress.h"
#include "host/BaseData.h"

// The player's timed queues, kept as the host's progress records. A record is found by its kind and its ID, and made
// when there is none; what a call doesn't know keeps its earlier value.

// How often allies have helped a queue, and how often they may.
struct AllianceHelpTimes {
  int times = 0, maxTimes = 0;
  bool operator==(const AllianceHelpTimes&) const = default;
};

zgame::CZGBaseData AddBuildingProg(int buildingID, int64_t start, int64_t end, bool joinedAs,
                                   std::optional<AllianceHelpTimes> help, int status);
// The record, and whether it is new.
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

// Features with one timer have one record of their kind.
void AddProgByType(int64_t start, int64_t end, int type);
void RemoveProgByType(int type);

// A help ID names the queue that allies help: its kind in the upper 16 bits, its ID in the lower.
constexpr int HelpProgType(int helpID) { return helpID >> 16; }
constexpr int HelpProgID(int helpID) { return helpID & 0xFFFF; }
void ProgManager_AddAllianceHelpTimes(int helpID, AllianceHelpTimes help);
std::optional<AllianceHelpTimes> ProgManager_GetAllianceHelpTimes(int type, int id);  // none: nobody can help it

// The kind of city building that shows the queue; -1 for marches and for no record.
int ProgManager_GetBuildingTypeByProgTypeAndID(const zgame::CZGBaseData& record);
