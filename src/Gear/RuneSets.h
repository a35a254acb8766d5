#pragma once
#include <string>
#include <vector>

#include "host/DataManager.h"

// The sets of runes, as a book, and the runes of one of them.
void RuneOpenSetType(bool fromHole);
void Rune_RefreshSetType();
std::vector<int> Rune_InitRuneSetOverviewList();  // the sets that the book tells of
void Rune_OpenSetBag(int setType);
void Rune_RefreshSetBag(int setType);

struct RuneSetTexts {
  std::string icon, common, advanced;  // what four runes of a high and of the highest quality give
};
RuneSetTexts Rune_GetRuneSuitDetail(const zgame::DataRow& common, const zgame::DataRow& advanced);

struct RuneOfSet {
  int id = 0, quality = 0;
  std::string icon, desc, buff;  // as the table has them
};
std::vector<RuneOfSet> Rune_GetRuneListByType(int setType);  // the best first
