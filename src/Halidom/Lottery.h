#pragma once
#include <vector>

#include "core/ItemList.h"

// What the special boxes of a running draw for treasures held, a list for each.
extern std::vector<ItemList> m_HalidomLotteryRewardList;

void HalidomLottery_Load();
