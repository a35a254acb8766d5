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
constexpr int kUsedAtOnce = 1;  // the operation of a purchase

// An item that opens the second build queue says which building waits for it: "UseSecBuildingQuene#1234".
void StartWaitingBuild(std::string_view parameter) {
  const std::vector<std::string> fields = Split(parameter, '#');
  if (fields[0] != "UseSecBuildingQuene") return;
  protocol::BuildingUpgradeInfo request;
  request.set_id(fields.size() > 1 ? ToInt(fields[1]) : 0);
  request.set_instant(false);
  Packet_Full(BUILDING_UPGRADE_REQ, request);
}
}  // namespace

// The host has replaced the list of everything that the player owns.
void CommMsg_OnUSER_ITEMS_NTF_CPPCallback() { Items_Changed(); }

void CommMsg_OnUpdateUserItem(const protocol::UserItems& changes) {
  for (const protocol::ProItemInfo& item : changes.items()) GetAccountData().UpdateProItemData(item.id(), item.amount());
  Items_Changed();
}

void CommMsg_OnBuyItemAck(const protocol::BuyItemInfo& bought) {
  const bool isWanted = Answered(g_itemBought);  // first: a page that is told of it may buy the next one
  if (isWanted && bought.operation() == kUsedAtOnce) StartWaitingBuild(bought.param());
  if (isWanted) Tip("LC_HINT_market_buy_text");
  Items_Bought();
}

void CommMsg_OnUseItemAck(const protocol::UseItemInfo& used) {
  if (Answered(g_itemUsed)) StartWaitingBuild(used.param());
  Items_Used();
}

// Items that the server gave pop up. What special boxes of a treasure draw held also waits for the end of that draw.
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

void CommMsg_OnSendRedBagAck() {}  // a refusal comes as the common answer

MODULE(Messages, CommMsg_Items) {
  HANDLE(ITEM_UPDATE_NTF, CommMsg_OnUpdateUserItem);
  HANDLE(BUY_ITEM_ACK, CommMsg_OnBuyItemAck);
  HANDLE(USE_ITEM_ACK, CommMsg_OnUseItemAck);
  HANDLE(SYNC_CHANGE_MISC, CommMsg_OnChangeMiscNtf);
  HANDLE(SEND_RED_BAG_ACK, CommMsg_OnSendRedBagAck);
}
