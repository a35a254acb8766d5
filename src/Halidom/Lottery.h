#pragma once
#include <vector>

#include "core/ItemList.h"
#include "host/Held.h"

namespace protocol {
class HalidomRaffleInfo;
}

// The lottery for treasures. Each of its four chests has its own keys, and is open while its event is running. The type of
// this event identifies the chest.

// Requests a chest; 0 for the one that was shown last. If its event has ended, requests the green chest. The response opens
// the lottery. With onlyMark it only shows on the page of all treasures whether a draw is free.
void Halidom_LotteryReq(bool onlyMark = false, int chest = 0);
int Halidom_EventLotteryEnd(int chest);  // returns the chest, or the green one if its event has ended
extern Held<protocol::HalidomRaffleInfo> m_lotteryData;
bool Halidom_LotteryFree();  // returns whether the next draw is free

void Halidom_LotteryPage();
void Halidom_LotteryRefreshMainPage(int chest);
enum { Halidom_BoxIdle = 1, Halidom_BoxOpens };
void Halidom_LotteryBoxState(int state, const ItemList& won = {});
void Halidom_Lottery_OpenBoxShowItem(const ItemList& items, std::string_view titleKey = {});

// The contents of the special boxes that the server has opened, one list for each box.
extern std::vector<ItemList> m_HalidomLotteryRewardList;
std::vector<int> HalidomLotteryItemBoxId();  // the item IDs of all special boxes
// The possible prizes of the current chest: treasures, fragments, other items.
extern std::vector<int> m_TableHalidomItems, m_TableHalidomPriceItems, m_TableHalidomRestItems;
// Returns true if a special box contained a treasure or fragments: then the lottery shows the contents itself.
bool HalidomLotteryData();
void Halidom_LotteryShowReward();  // opens the list of possible prizes
void Halidom_LotteryClearData();
