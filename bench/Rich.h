#pragma once
#include "Enum/DataFile.h"
#include "Enum/Item.h"
#include "core/AccountData.h"
#include "core/Host.h"
#include "host/AccountData.h"
#include "host/DataManager.h"

// Gives the player plenty of all items, and of the resources from food to diamonds. Most things can then be leveled up,
// composed or forged, and show a red dot.
inline void OwnEverything() {
  constexpr int kPlenty = 100'000;
  std::map<int, int64_t> items;
  for (int i = 0; i < GetDataManager().GetDataSize(DataFileItem); ++i)
    items[GetDataManager().GetGameDataByIndex(DataFileItem, i).GetInt("ID")] = kPlenty;
  GetAccountData().ReplaceProItemData(items);
  for (int resource = RES_FOOD; resource <= RES_DIAMOND; ++resource)
    AccountData_SetResNumByType(resource, int64_t{kPlenty} * kPlenty);
}
