#pragma once
#include <string>
#include <vector>

#include "host/DataManager.h"

// The page with the sets of runes, and the page with the runes of one set.
void RuneOpenSetType(bool fromHole);
void Rune_RefreshSetType();
std::vector<int> Rune_InitRuneSetOverviewList();  // the IDs of the sets on the page
void Rune_OpenSetBag(int setType);
void Rune_RefreshSetBag(int setType);

struct RuneSetTexts {
  std::string icon, common, advanced;  // common, advanced: the bonus of four runes of high and of the highest quality
};
RuneSetTexts Rune_GetRuneSuitDetail(const zgame::DataRow& common, const zgame::DataRow& advanced);

struct RuneOfSet {
  int id = 0, quality = 0;
  std::string icon, desc, buff;  // from DataFileEquipmentRunes
};
std::vector<RuneOfSet> Rune_GetRuneListByType(int setType);  // the highest quality first
