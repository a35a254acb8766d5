#include "Halidom/Lottery.h"

std::vector<ItemList> m_HalidomLotteryRewardList;

void HalidomLottery_Load() { m_HalidomLotteryRewardList.clear(); }
