#pragma once
#include "Halidom/Treasures.h"

// The treasures as only pages outside ask for them. Our own code finds all of that in Treasures.h.
std::vector<int> Halidom_GetTempOwnList();  // without the filter
int Halidom_GetOwnTitanCnt();
int Halidom_GetNotOwnTitanCnt();
int Halidom_GetReadyToComposeTitanCnt();
zgame::DataRow Halidom_GetStHalidomData(int id);
Treasure Halidom_GetOwnHalidomData(int id);  // none for one that the player lacks
Treasure Halidom_GenerateFakeData(const zgame::DataRow& treasure);
bool Halidom_IsSystemAvailable();              // the page of all treasures is open
zgame::DataRow Halidom_GetBuffByID(int buff);  // of DataFileTreasureBuffDes
bool Halidom_HasLevelUpHalidom();              // the one that the player looks at can rise
bool Halidom_HasStarUpHalidom();

void Halidom_UpdateTempHalidomData(const Treasure& treasure);
bool Halidom_UpdateTempOwnList(const Treasure& treasure);  // true, and nothing changed, for one that the player lacks
std::vector<int> Halidom_SortDataToOwnList(const std::vector<int>& treasures, int collect = 0);

// Lists and tables are read whenever a page is painted.
void Halidom_SortHalidomData();
void Halidom_InitHalidomData();
void Halidom_AddCollectList();
void Halidom_InitNotOwnData();
void Halidom_RefreshNotOwnData();
void Halidom_InitAllBuff();
