/*
 * Writes the player's timed queues into the host's progress records. The functions that add a
 * queue take the same path: the Queue constructor looks up the record by type and ID or creates
 * it, the function sets the fields of its own kind, and Store hands a new record to the host. An
 * existing record is changed in place. Building, research and healing queues also carry how often
 * allies have helped, which a new record takes from the account's list of helps.
 */
#include "ProgManager/Queues.h"

#include "Enum/MainCity.h"
#include "SceneMap/city/AllianceHelp.h"
#include "core/Host.h"
#include "core/SoldierCamp.h"
#include "host/AccountData.h"
#include "host/ProgManager.h"
#include "outside/ArtGallery.h"

using zgame::CZGBaseData;
using zgame::ZGProperty;

namespace {
// Only records of these three types get Times and MaxTimes.
bool CanBeHelped(int type) { return type == enProgType_Build || type == enProgType_Research || type == enProgType_Treat; }

void SetHelp(ZGProperty fields, AllianceHelpTimes help) {
  fields.SetInt("Times", help.times);
  fields.SetInt("MaxTimes", help.maxTimes);
}

// Returns {-1, -1} if allies weren't asked to help with this queue.
AllianceHelpTimes HelpsSoFar(int type, int id) {
  // The user ID is compared as well, because the queue of an ally can have the same type and ID as
  // one of the player's.
  for (const zgame::AllianceHelpEntry& help : GetAccountData().GetAllianceHelps()) {
    if (help.UserID == GetAccountData().GetPlayerUserID() && HelpProgType(help.HelpID) == type &&
        HelpProgID(help.HelpID) == id)
      return {help.Times, help.MaxTimes};
  }
  return {-1, -1};
}

// Finds or creates the record of a queue. Store adds a new record last, because the host needs its type and ID for that.
struct Queue {
  CZGBaseData record;
  // Values written here must reach the record, since nothing copies them back before Store.
  ZGProperty fields;
  bool isNew;

  // The record is declared before isNew and is therefore initialised first. With the two members
  // in the other order, isNew would be read from a record that doesn't exist yet.
  Queue(const char* kind, int type, int id) : record(GetProgManager().GetProgData(type, id)), isNew(!record) {
    if (isNew) record = CZGBaseData::create(kind);
    fields = record.GetSubParam();
    fields.SetInt("ProgType", type);
    fields.SetInt("ProgID", id);
    // An existing record keeps the counts that it has; only a new one has to look them up.
    if (isNew && CanBeHelped(type)) SetHelp(fields, HelpsSoFar(type, id));
  }
  // Start and end are written to an existing record too, so adding a queue again moves its times.
  Queue(const char* kind, int type, int id, int64_t start, int64_t end) : Queue(kind, type, id) {
    fields.SetInt64("ProgStart", start);
    fields.SetInt64("ProgEnd", end);
  }
  CZGBaseData Store() {
    if (isNew) GetProgManager().AddProgData(record);
    return record;
  }
};
}  // namespace

CZGBaseData AddBuildingProg(int buildingID, int64_t start, int64_t end, bool joinedAs, std::optional<AllianceHelpTimes> help,
                            int status) {
  Queue queue("stBuildingProgInfo", enProgType_Build, buildingID, start, end);
  queue.fields.SetBoolean("JoinedAs", joinedAs);
  queue.fields.SetInt("Status", status);
  // Counts from the caller replace those that the constructor found. Without them, the record
  // keeps what it has.
  if (help) SetHelp(queue.fields, *help);
  return queue.Store();
}

std::pair<CZGBaseData, bool> AddTroopProg(int id, int64_t start, int64_t end, bool isWait, int attackerType, int trainType,
                                          bool update) {
  Queue queue("stTroopProgInfo", enProgType_Troops, id, start, end);
  queue.fields.SetBoolean("IsWait", isWait);
  queue.fields.SetInt("AttackerType", attackerType);
  queue.fields.SetBoolean("update", update);
  queue.fields.SetInt("TrainType", trainType);
  // Store doesn't change isNew, so the caller still learns whether this call created the record.
  return {queue.Store(), queue.isNew};
}

void AddResearchProg(int type, int64_t start, int64_t end, bool joinedAs, int status, int level,
                     std::optional<AllianceHelpTimes> help) {
  Queue queue("stResearchProgInfo", enProgType_Research, type, start, end);
  queue.fields.SetBoolean("JoinedAs", joinedAs);
  queue.fields.SetInt("Status", status);
  queue.fields.SetInt("Level", level);
  if (help) SetHelp(queue.fields, *help);
  queue.Store();
  // Comes after Store, so the research already has its record when the button of the library is
  // set.
  maincity_setlibraryAllianceHelpButtonForResearch(type);
}

CZGBaseData AddWallProg(int id, int64_t start, int64_t end) {
  return Queue("stGarrisonProgInfo", enProgType_Wall, id, start, end).Store();
}

CZGBaseData AddRepairProg(int id, int64_t start, int64_t end, bool joinedAs, std::optional<AllianceHelpTimes> help) {
  Queue queue("stRepairProgInfo", enProgType_Treat, id, start, end);
  queue.fields.SetBoolean("JoinedAs", joinedAs);
  if (help) SetHelp(queue.fields, *help);
  return queue.Store();
}

void AddDailyQuestProg(int questID, int64_t start, int64_t end, int classType) {
  Queue queue("stDailyQuestProgInfo", enProgType_DailyQuest, questID, start, end);
  queue.fields.SetInt("DClass", classType);
  queue.Store();
}

// Has the same kind of record as a daily quest. The type keeps the two apart.
void AddShelterProg(int id, int64_t start, int64_t end) {
  Queue("stDailyQuestProgInfo", enProgType_Shelter, id, start, end).Store();
}

CZGBaseData AddDiamondCaveProg(int id, int64_t start, int64_t end) {
  return Queue("stGarrisonProgInfo", enProgType_DiamondCave, id, start, end).Store();
}

void AddGodBloodEquipProg(int id, int64_t start, int64_t end, int64_t amount) {
  Queue queue("stTroopProgInfo", enProgType_GodBloodEquip, id, start, end);
  queue.fields.SetInt64("ProgAmount", amount);
  queue.Store();
}

// The ID is 0 for each type, so a second call with the same type changes the times of the first
// timer, and RemoveProgByType finds it without an ID.
void AddProgByType(int64_t start, int64_t end, int type) { Queue("stGarrisonProgInfo", type, 0, start, end).Store(); }

void RemoveProgByType(int type) { GetProgManager().RemoveProgDataByTypeID(type, 0); }

void ProgManager_AddAllianceHelpTimes(int helpID, AllianceHelpTimes help) {
  // A help ID of 0x20005 stands for type 2 and ID 5. If allies can't help with that type, nothing
  // is stored.
  if (!CanBeHelped(HelpProgType(helpID))) return;
  // This constructor takes no times, so a running queue keeps its start and end.
  Queue queue("stBuildingProgInfo", HelpProgType(helpID), HelpProgID(helpID));
  SetHelp(queue.fields, help);
  queue.Store();
}

std::optional<AllianceHelpTimes> ProgManager_GetAllianceHelpTimes(int type, int id) {
  const CZGBaseData record = GetProgManager().GetProgData(type, id);
  if (!record || !CanBeHelped(type)) return {};
  // Both values can be -1, if the queue exists but allies weren't asked to help.
  return AllianceHelpTimes{record.GetSubParam().GetInt("Times"), record.GetSubParam().GetInt("MaxTimes")};
}

int ProgManager_GetBuildingTypeByProgTypeAndID(const CZGBaseData& record) {
  if (!record) return -1;
  const ZGProperty fields = record.GetSubParam();
  switch (fields.GetInt("ProgType")) {
    case enProgType_Build: {
      const int type = GetAccountData().GetBuildingInfoById(fields.GetInt("ProgID")).GetSubParam().GetInt("Type");
      // The ID of a building queue is that of the building itself, which gives its type. Statues
      // have no queue display of their own and count as the art gallery.
      return ArtGallery_CheckBuildingTypeIsStatue(type) ? MainCity_Type_ArtGallery : type;
    }
    // Each type of soldier can have its own camp, so the attacker type stored by AddTroopProg
    // decides.
    case enProgType_Troops: return SoldierCamp_Train_GetBuildingTypeByAttackType(fields.GetInt("AttackerType"));
    case enProgType_Research: return MainCity_Type_Library;
    case enProgType_Treat: return MainCity_Type_Hospital;
    case enProgType_Chest: return MainCity_Type_Arena;
    case enProgType_OnLine: return MainCity_Type_Hole;
    case enProgType_DailyQuest: return MainCity_Type_Billboard;
    case enProgType_Equip: return MainCity_Type_Temple;
    case enProgType_Shelter: return MainCity_Type_Shelter;
    case enProgType_DiamondCave: return MainCity_Type_DiamondHole;
    case enProgType_Constellation: return MainCity_Type_BathHouse;
    case enProgType_TitanRepair: return MainCity_Type_TitanHospital;
    case enProgType_GodBloodEquip: return MainCity_Type_Arena;
  }
  return -1;
}
