#include "Halidom/Lottery.h"

#include "Enum/EventType.h"
#include "UISystem/AwardBox.h"
#include "UISystem/RewardShow.h"
#include "UISystem/UIManager.h"
#include "core/Module.h"
#include "core/Number.h"
#include "gamestate/DeviceEvents.h"
#include "host/Log.h"
#include "protobuf/titan3.pb.h"

Held<protocol::HalidomRaffleInfo> m_lotteryData;
std::vector<ItemList> m_HalidomLotteryRewardList;
std::vector<int> m_TableHalidomItems, m_TableHalidomPriceItems;
bool m_firstRaffle = false;

bool HalidomLotteryData() {
  if (m_TableHalidomItems.empty() || m_TableHalidomPriceItems.empty()) return false;
  return std::any_of(m_HalidomLotteryRewardList.begin(), m_HalidomLotteryRewardList.end(), [](const ItemList& won) {
    return !won.empty() && (TableFind(m_TableHalidomItems, won[0].id) || TableFind(m_TableHalidomPriceItems, won[0].id));
  });
}

void Halidom_LotteryBoxState(int, const ItemList&) { zgame::Note(__func__); }
void Halidom_LotteryRefreshMainPage(int) { zgame::Note(__func__); }

// A key was won or used: the chest that it opens shows how many are left.
static void RefreshChestOf(const ItemList& shown) {
  constexpr int kFirstKey = 19407, kKeys = 4;  // a key for each chest
  for (const ItemCount& item : shown) {
    const int chest = item.id - kFirstKey;
    if (m_lotteryData && m_lotteryData->costone().id() == item.id && chest >= 0 && chest < kKeys)
      Halidom_LotteryRefreshMainPage(SOLO_EVENT_HALIDOM_CHEST + chest);
  }
}

MODULE(Features, HalidomLottery) {
  m_lotteryData = {};
  m_HalidomLotteryRewardList.clear();
  m_TableHalidomItems.clear();
  m_TableHalidomPriceItems.clear();
  m_firstRaffle = false;
  OnClosedByBackKey("UI/Ui_Halidom_Lottery", [] { m_firstRaffle = false; });
  RewardShow_Follow("HalidomLottery", {.begins = RefreshChestOf, .awaitedEnds = [](const ItemList& items) {
                                         Halidom_LotteryBoxState(Halidom_BoxIdle, items);
                                       }});
  OpenedBox_Unless(HalidomLotteryData);
  UI_OnClosed("UI/ui_bag_usemoreboxs", [] { m_HalidomLotteryRewardList.clear(); });  // the next draw has its own
}
