#include "Enum/Cmd.h"
#include "Enum/Item.h"
#include "Halidom/Lottery.h"
#include "UISystem/AwardBox.h"
#include "UISystem/Changed.h"
#include "UISystem/ItemUse.h"
#include "UISystem/RewardShow.h"
#include "UISystem/Tips.h"
#include "core/Host.h"
#include "core/Module.h"
#include "core/Number.h"
#include "core/Packet.h"
#include "core/Text.h"
#include "core/Waiting.h"
#include "host/AccountData.h"
#include "host/calls.h"
#include "protobuf/building.pb.h"
#include "protobuf/item.pb.h"
#include "protobuf/march.pb.h"

namespace {
constexpr int kUsedAtOnce = 1;  // the operation of a purchase whose items are used at once

// Starts the upgrade that waits for the second build queue. The item's parameter contains the building's ID:
// "UseSecBuildingQuene#1234".
void StartWaitingBuild(std::string_view parameter) {
  const std::vector<std::string> fields = Split(parameter, '#');
  if (fields[0] != "UseSecBuildingQuene") return;
  protocol::BuildingUpgradeInfo request;
  request.set_id(fields.size() > 1 ? ToInt(fields[1]) : 0);
  request.set_instant(false);
  Packet_Full(BUILDING_UPGRADE_REQ, request);
}
}  // namespace

// Called after the host has replaced the list of the player's items.
void CommMsg_OnUSER_ITEMS_NTF_CPPCallback() { Items_Changed(); }

void CommMsg_OnUpdateUserItem(const protocol::UserItems& changes) {
  for (const protocol::ProItemInfo& item : changes.items()) GetAccountData().UpdateProItemData(item.id(), item.amount());
  Items_Changed();
}

void CommMsg_OnBuyItemAck(const protocol::BuyItemInfo& bought) {
  const bool isWanted = Answered(g_itemBought);  // before Items_Bought, because its handlers may buy the next item
  if (isWanted && bought.operation() == kUsedAtOnce) StartWaitingBuild(bought.param());
  if (isWanted) Tip("LC_HINT_market_buy_text");
  Items_Bought();
}

void CommMsg_OnUseItemAck(const protocol::UseItemInfo& used) {
  if (Answered(g_itemUsed)) StartWaitingBuild(used.param());
  Items_Used();
}

// Shows items that the server has given for one of these reasons. The contents of special boxes from a treasure draw are
// shown at the end of the draw instead.
void CommMsg_OnChangeMiscNtf(const protocol::ResItemArmyChgNtf& given) {
  const ItemList items = given.itemlist();
  switch (given.reason()) {
    case REASON_BUY_VIP_BAG:
    case REASON_OPEN_BOX:
    case REASON_MONUMENT_DONATE:
    case REASON_CHAPTER_AWARD:
    case REASON_COMMON_ITEM:
    case REASON_HISTORY_QUEST: return RewardShowManager_ShowItemReward(items);
    case REASON_OPEN_BOX_SPECIAL: m_HalidomLotteryRewardList.push_back(items); return Util_OpenBoxShowItem(items);
  }
}

void CommMsg_OnSendRedBagAck() {}  // if the request is refused, a common response arrives

MODULE(Messages, CommMsg_Items) {
  HANDLE(ITEM_UPDATE_NTF, CommMsg_OnUpdateUserItem);
  HANDLE(BUY_ITEM_ACK, CommMsg_OnBuyItemAck);
  HANDLE(USE_ITEM_ACK, CommMsg_OnUseItemAck);
  HANDLE(SYNC_CHANGE_MISC, CommMsg_OnChangeMiscNtf);
  HANDLE(SEND_RED_BAG_ACK, CommMsg_OnSendRedBagAck);
}
