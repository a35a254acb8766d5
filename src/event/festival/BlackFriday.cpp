/*
 * Lets the player claim one voucher and then offers the way to the diamond shop. State and claim
 * use the same request and the same message, and the number `optype` tells them apart. Each
 * message replaces `record`, from which the page takes whether the button is enabled. The reward
 * and the question about the shop appear only for a claim that is news to the player.
 */
#include "event/festival/BlackFriday.h"

#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/EventType.h"
#include "UISystem/MessageBox.h"
#include "UISystem/RewardShow.h"
#include "core/Module.h"
#include "core/Packet.h"
#include "core/Waiting.h"
#include "event/EventPage.h"
#include "protobuf/event3.pb.h"
#include "store/DiamondShop.h"

using protocol::BlackFridayInfo;

namespace {
constexpr int kType = SOLO_EVENT_BLACK_FRIDAY, kVoucher = 9999;
// Sent as the number in the request. The handler compares kClaim with the `optype` of the message.
enum { kAsk = 1, kClaim };

Held<BlackFridayInfo> record;
Wanted voucherRequest;

void Event_GetDiscountItem() { Request(BLACK_FRIDAY_INFO_REQ, kClaim, voucherRequest); }

void Paint(const EventPage& page) {
  Say(page, "Title", "LC_EVENT_BlackFriday_Name");
  // If the item has no data row, the text and picture of the voucher stay as the page has them.
  if (const zgame::DataRow item = GetGameData(DataFileItem, kVoucher)) {
    Say(page, "VoucherText", item.GetChar("STR_LC_E"));
    UI_GetImageView(page, "Voucher").loadTexture(item.GetChar("STR_PIC"));
  }
  Say(page, "Claim", "LC_EVENT_ComeBack_Signin_Btn_2");
  UI_GetButton(page, "Claim").setEnabled(!record->isreceive());
  OnTouch(page, "Claim", Event_GetDiscountItem);
  // The description doesn't depend on the record, so a repaint for another cause leaves the list
  // alone.
  if (page.cause != kPageOpened) return;
  UI_GetListView(page, "List").removeAllItems();
  AddText(page, "List", "Body", GetGameTextChar(page.row().GetChar("Desc")));
}
}  // namespace

void Event_BlackFriday_BLACK_FRIDAY_INFO_NTF(Held<BlackFridayInfo> news) {
  // Read before SetMsg replaces the record. A voucher that comes without a request is shown if
  // this is false and passed over if it is true.
  const bool hadVoucher = record->isreceive();
  Event_BlackFriday_SetMsg(news);
  // The server also sends the voucher without a request, perhaps before it lists the event. A second message is a duplicate.
  if (news->optype() != kClaim || (!Answered(voucherRequest) && hadVoucher)) return;
  RewardShowManager_ShowItemReward({{kVoucher, 1}});
  MessageBox_Ask(GetGameTextChar("LC_EVENT_Blackfriday_4"), "LC_ALERT_CommonNoticeTitle", "LC_EVENT_FreeGoTo",
                 MainMenuBar_OpenDiamondShop);
}

void Event_BlackFriday_SetMsg(Held<BlackFridayInfo> news) {
  record = news;
  Event_Came(kType, BLACK_FRIDAY_INFO_NTF);
}
Held<BlackFridayInfo> Event_BlackFriday_GetMsg() { return record; }
void Event_BlackFriday_OpenPage() {
  if (Event_HasEventByType(kType) && record) EventPage_Open(kType);
}
// False until a record has arrived, so a missing record doesn't count as an open claim.
bool Event_BlackFriday_HasFinish() { return record && !record->isreceive(); }

MODULE(Events, BlackFriday) {
  record = {};
  voucherRequest = {};
  const EventAsk state{BLACK_FRIDAY_INFO_REQ, BLACK_FRIDAY_INFO_NTF,
                       [](int) { Packet_Number(BLACK_FRIDAY_INFO_REQ, kAsk); }};
  Event_Is({kType}, {.asks = {state}, .page = "UI/Event_BlackFriday", .paint = Paint});
  HANDLE(BLACK_FRIDAY_INFO_NTF, Event_BlackFriday_BLACK_FRIDAY_INFO_NTF);
}
