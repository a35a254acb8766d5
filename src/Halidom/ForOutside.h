#pragma once
#include "Halidom/Treasures.h"

// Functions that only external pages call. Our own code uses Treasures.h and Lists.h.
std::vector<int> Halidom_GetTempOwnList();  // all owned treasures, without the filter
int Halidom_GetOwnTitanCnt();
int Halidom_GetNotOwnTitanCnt();
int Halidom_GetReadyToComposeTitanCnt();
zgame::DataRow Halidom_GetStHalidomData(int id);
Treasure Halidom_GetOwnHalidomData(int id);  // empty if the player doesn't own it
Treasure Halidom_GenerateFakeData(const zgame::DataRow& treasure);
bool Halidom_IsSystemAvailable();              // returns whether the page of all treasures is open
zgame::DataRow Halidom_GetBuffByID(int buff);  // a row of DataFileTreasureBuffDes
bool Halidom_HasLevelUpHalidom();              // returns whether the treasure on the open page can level up
bool Halidom_HasStarUpHalidom();

void Halidom_UpdateTempHalidomData(const Treasure& treasure);
bool Halidom_UpdateTempOwnList(const Treasure& treasure);  // returns true and changes nothing if the player doesn't own it
std::vector<int> Halidom_SortDataToOwnList(const std::vector<int>& treasures, int collect = 0);

// These only refresh the pages: lists and tables are read again with each refresh.
void Halidom_SortHalidomData();
void Halidom_InitHalidomData();
void Halidom_AddCollectList();
void Halidom_InitNotOwnData();
void Halidom_RefreshNotOwnData();
void Halidom_InitAllBuff();
