#pragma once
#include <map>
#include <string>
#include <vector>

#include "Halidom/Buffs.h"
#include "host/DataManager.h"

// A collection is a group of treasures that gives extra bonuses, in up to three levels.
void Halidom_BondListReq();     // requests the reached levels of all collections
int Halidom_BondLevel(int id);  // the highest reached level, 0 for none

std::map<int, zgame::DataRow> Halidom_GetCollectData();    // the rows of DataFileTreasureCollect by ID
zgame::DataRow Halidom_GetCollecyByID(int id);             // empty for an unknown collection
zgame::DataRow Halidom_GetGroupByHalidomID(int treasure);  // the first collection with this treasure
std::vector<int> Halidom_GroupMembers(const zgame::DataRow& collection);

struct TreasureGroup {
  std::vector<TreasureBuffs> levels;
  std::string name;  // a text key
};
TreasureGroup Halidom_GetGroupBuff(int id);
TreasureBuffs Halidom_BuffsInForce(int id, int reached);  // the first bonus of each level up to `reached`
TreasureBuffs Halidom_GroupData();                        // the first bonus of each reached level, for all collections
