/*
 * Sends gifts to other players and shows the result. ShopBag_Give counts each request in
 * state.m_pendingGifts, and ShopBag_DONATE_ITEM_ACK takes one off for each response and picks a
 * tip or a confirmation page by the flag of the gift. The file also finds the VIP level from which
 * gifts can be bought.
 */
#include "shopbag/Gifts.h"

#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/Item.h"
#include "Enum/Page.h"
#include "Enum/Zorder.h"
#include "UISystem/Icon.h"
#include "UISystem/ItemRow.h"
#include "UISystem/RichTexts.h"
#include "UISystem/Tips.h"
#include "UISystem/UI.h"
#include "core/AccountData.h"
#include "core/GameData.h"
#include "core/Module.h"
#include "core/Packet.h"
#include "core/Waiting.h"
#include "event/festival/Flower.h"
#include "event/festival/GiftEvent.h"
#include "outside/Vip.h"
#include "protobuf/item.pb.h"

namespace {
constexpr char kConfirm[] = "UI/Union_sendgift_detail";
constexpr int kGiftPrivilege = 27;  // the VIP privilege to buy gifts
constexpr int kNever = 999;

struct State {
  int m_nOpenSendVipLv = 0;   // 0: not found yet
  bool m_isSendHome = false;  // true: the response to the last gift hides the bag
  int m_pendingGifts = 0;     // gifts without a response; if there are none, a response is a duplicate and shows nothing
} state;

// The entries of Func hold a privilege and its value. For privilege 27, an entry of 27 and 1
// grants it, while 27 and 0 doesn't. Entries with fewer than two parts are skipped.
bool HasPrivilege(int vipLevel, int privilege) {
  for (const auto& entry : GetEntries(GetGameData(DataFileVIP, vipLevel).GetChar("Func")))
    if (entry.size() > 1 && ToInt(entry[0]) == privilege && ToNumber(entry[1]) > 0) return true;
  return false;
}
}  // namespace

// Searches upwards from level 1, so the result is the lowest level with the privilege. It is kept
// until the module is reset. A search without success isn't kept and runs again on the next call.
int ShopBag_SendUnlockVipLv() {
  if (state.m_nOpenSendVipLv) return state.m_nOpenSendVipLv;
  for (int level = 1; level <= Vip_GetMaxVipLv(); ++level)
    if (HasPrivilege(level, kGiftPrivilege)) return state.m_nOpenSendVipLv = level;
  return kNever;
}
// If no level has the privilege, the comparison is with 999, which keeps buying locked for lower
// VIP levels.
bool ShopBag_Send_IsUnlocked() { return AccountData_GetVipLv() >= ShopBag_SendUnlockVipLv(); }

void ShopBag_Give(int itemID, int count, const Recipient& to, int flag) {
  protocol::DonateItemInfo request;
  request.set_dstid(to.userID);
  request.set_dstname(to.name);
  request.mutable_item()->set_id(itemID);
  request.mutable_item()->set_amount(count);
  request.set_sendhome(to.home);
  request.set_flag(flag);
  // The response handler reads this value, so a second gift sent before the first response
  // replaces it for both.
  state.m_isSendHome = to.home;
  ++state.m_pendingGifts;
  Packet_Full(DONATE_ITEM_REQ, request);
}

void ShopBag_ShowGiftConfirmPage(const protocol::DonateItemInfo& gift, bool hasItem, std::string_view info) {
  // The layer for awards puts the page above the one the gift was sent from.
  const Page page = UI_CreatePageLayerByFileName(kConfirm, EUIOpenAction_None, enZorderAwardDrop);
  Say(page, "Title", "LC_COMMON_sever_restart_title");
  Say(page, "Done", "LC_CHAT_Button_done");
  UI_CloseOnTouch(page, "Done");
  Show(page, "Icon", hasItem);
  Show(page, "Info", hasItem);
  Show(page, "Plain", !hasItem);
  // Without an item only the plain text is used, and info is ignored.
  if (!hasItem) return Say(page, "Plain", "LC_EVENT_Holiday_Gift_Giver_1");
  Write(page, "Info", info.empty() ? GetGameTextChar("LC_EVENT_Holiday_Gift_Giver") : info);
  Util_SetIconByItemID(UI_GetNode(page, "Icon"), gift.item().id(), gift.item().amount());
  UI_ShowItemInfoOnTouch(UI_GetNode(page, "Icon"), gift.item().id());
}

namespace {
// Flowers raise the charm of both players.
void ShowFlowersSent(const protocol::DonateItemInfo& gift) {
  UI_ClosePageLayerByName("UI/Flower_bag");
  EventFlower_Go();
  // The charm is the value of one flower times the amount: 10 per flower and 3 flowers give 30.
  // The text takes it twice, once for each player.
  const int64_t charm = GetGameData(DataFileItem, gift.senditem().id()).GetInt64("INT_OpValue") * gift.item().amount();
  ShopBag_ShowGiftConfirmPage(gift, true,
                              GameTextStringReplaceTab(GetGameTextChar("LC_EVENT_Flower_Vote_Send_1"), {charm, charm}));
}
}  // namespace

void ShopBag_DONATE_ITEM_ACK(const protocol::DonateItemInfo& gift) {
  // This and the refresh of the event run even for a duplicate, before the count is checked.
  Answered();
  EventSend_NeedRefresh();
  if (state.m_pendingGifts <= 0) return;
  --state.m_pendingGifts;
  if (state.m_isSendHome) CommUIFunc_SetPageDisplayByName("UI/ui_bag", false);
  // Checked before the flag, so flowers get their own page whether they were bought or owned.
  if (EventFlower_IsFlower(gift.senditem().id())) return ShowFlowersSent(gift);
  // A response with another flag shows nothing.
  switch (gift.flag()) {
    case SEND_GIFT_FLAG_BUY: return Tip("LC_MAIL_Sent_Gift_Detail", {PlainText(gift.dstname())});
    case SEND_GIFT_FLAG_BAG: return ShopBag_ShowGiftConfirmPage(gift, true);
    case SEND_GIFT_FLAG_BUFF: return ShopBag_ShowGiftConfirmPage(gift, false);
  }
}

MODULE(Features, ShopBag_Gifts) {
  state = {};
  HANDLE(DONATE_ITEM_ACK, ShopBag_DONATE_ITEM_ACK);
}
