#pragma once
#include <vector>

#include "core/ItemList.h"
#include "host/Held.h"

namespace protocol {
class HalidomRaffleInfo;
}

// The raffle of treasures: four chests, each opened with keys of its own, each while its event runs.
extern Held<protocol::HalidomRaffleInfo> m_lotteryData;  // of the chest that the player looked at last

// What the special boxes of a running draw held, a list for each.
extern std::vector<ItemList> m_HalidomLotteryRewardList;
// What the current chest can give.
extern std::vector<int> m_TableHalidomItems, m_TableHalidomPriceItems;  // whole treasures, and pieces of them
bool HalidomLotteryData();  // true: a special box gave one of these, and the raffle shows it itself

// For the raffle's page, while it is open.
extern bool m_firstRaffle;  // the next raffle that arrives repaints it; false: opens it
enum { Halidom_BoxIdle = 1, Halidom_BoxOpens };
void Halidom_LotteryBoxState(int state, const ItemList& won = {});
void Halidom_LotteryRefreshMainPage(int eventType);
