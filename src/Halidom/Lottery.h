#pragma once
#include <vector>

#include "core/ItemList.h"
#include "host/Held.h"

namespace protocol {
class HalidomRaffleInfo;
}

// The raffle of treasures: four chests, each opened with keys of its own, each while its event runs. A chest is told by the
// type of its event.

// Asks for a chest, or for the one that the player saw last; where its event is over, for the green one. Its answer opens
// the raffle. With onlyMark it tells the page of all treasures whether a draw is free.
void Halidom_LotteryReq(bool onlyMark = false, int chest = 0);
int Halidom_EventLotteryEnd(int chest);  // the same, or the green one once its event is over
extern Held<protocol::HalidomRaffleInfo> m_lotteryData;
bool Halidom_LotteryFree();  // the next draw costs nothing

void Halidom_LotteryPage();
void Halidom_LotteryRefreshMainPage(int chest);
enum { Halidom_BoxIdle = 1, Halidom_BoxOpens };
void Halidom_LotteryBoxState(int state, const ItemList& won = {});
void Halidom_Lottery_OpenBoxShowItem(const ItemList& items, std::string_view titleKey = {});

// What the special boxes of a running draw held, a list for each.
extern std::vector<ItemList> m_HalidomLotteryRewardList;
std::vector<int> HalidomLotteryItemBoxId();  // the items that are such boxes
// What the current chest can give.
extern std::vector<int> m_TableHalidomItems, m_TableHalidomPriceItems, m_TableHalidomRestItems;  // treasures, pieces, others
bool HalidomLotteryData();         // true: a special box gave a treasure or pieces, and the raffle shows it itself
void Halidom_LotteryShowReward();  // on a page
void Halidom_LotteryClearData();
