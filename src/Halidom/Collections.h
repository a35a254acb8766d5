#pragma once
#include <map>
#include <string>
#include <vector>

#include "Halidom/Buffs.h"
#include "host/DataManager.h"

// Treasures that belong together give more, in up to three levels.
void Halidom_BondListReq();     // which levels are reached
int Halidom_BondLevel(int id);  // the highest one in force, 0 for none

std::map<int, zgame::DataRow> Halidom_GetCollectData();    // the rows of DataFileTreasureCollect by their ID
zgame::DataRow Halidom_GetCollecyByID(int id);             // none for a collection that doesn't exist
zgame::DataRow Halidom_GetGroupByHalidomID(int treasure);  // the first that the treasure belongs to
std::vector<int> Halidom_GroupMembers(const zgame::DataRow& collection);

struct TreasureGroup {
  std::vector<TreasureBuffs> levels;
  std::string name;  // a text key
};
TreasureGroup Halidom_GetGroupBuff(int id);
TreasureBuffs Halidom_BuffsInForce(int id, int reached);  // the first one of each level up to that one
TreasureBuffs Halidom_GroupData();                        // the first buff of each level in force
