/*
 * Lets the player exchange fragments for shards and shows where an item comes from. An exchange
 * starts at the button on the star tab, or on the source page, which first moves the treasure page
 * to a treasure with spare fragments. Both ways lead to the same request, and its reply redraws
 * the tab.
 */
#include "Halidom/Exchange.h"

#include <algorithm>

#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/Item.h"
#include "Halidom/Detail.h"
#include "Halidom/DetailTabs.h"
#include "Halidom/Lists.h"
#include "Halidom/Lottery.h"
#include "UISystem/ItemSource.h"
#include "UISystem/QuantityPage.h"
#include "UISystem/UI.h"
#include "core/Module.h"
#include "core/Waiting.h"
#include "protobuf/common.pb.h"
#include "protobuf/titan3.pb.h"

namespace {
constexpr char kSources[] = "UI/Hero_ItemSource";

struct State {
  Wanted m_exchangeRequest;
} state;

void Exchange(int piece, int times) {
  protocol::HalidomPieceInfo request;
  request.set_pieceid(piece);
  // This is the number of exchanges, not of fragments: 25 fragments at a rate of 10 allow at most
  // 2 here.
  request.set_piecenum(times);
  Request(HALIDOM_EXCHANGE_PIECE_REQ, request, state.m_exchangeRequest);
}

void Halidom_EXCHANGE_PIECE_ACK(const protocol::SingleInt32&) {
  Answered(state.m_exchangeRequest);
  HalidomDetail_RefreshSubTab();
}

void GoToRaffle() {
  Halidom_TempHalidomData();
  Halidom_LotteryReq();
  UI_ClosePageLayerByName(kHalidomDetail);
  UI_ClosePageLayerByName(kSources);
}

// Shows a treasure of this quality with spare fragments, and opens the dialog that asks how many times to exchange them.
void GoToExchange(int quality) {
  UI_ClosePageLayerByName(kSources);
  const int place = Halidom_GetCheckHalidomId(quality);
  if (!place) return;
  HalidomDetail_SetViewIndex(place);
  HalidomDetail_SetTab(ENUM_HALIDOM_STAR_UP);
  // The refresh must come before the button is read, because it writes the values for the newly
  // selected treasure to the button.
  HalidomDetail_RefreshPage();
  const Button exchange = UI_GetButton(UI_GetPageLayerByName(kHalidomDetail), "DoExchange");
  // While the tab shows a cost, the exchange button is hidden and isn't updated, so its values
  // could belong to another treasure.
  const int64_t times = exchange.isShown() ? exchange.getInt64UserData() : 0;
  if (times)
    Halidom_ExchangeMoreOpen(exchange.getIntUserData(), static_cast<int>(times), ToInt(exchange.getStringUserData()));
}
}  // namespace

void HalidomDetail_OpenItemSourcePage(int itemID, int quality, int exchange) {
  // For a treasure of quality 5, kExchangeOwn takes fragments of quality 5 and kExchangeLesser
  // those of quality 4.
  const int from = exchange == kExchangeOwn ? quality : quality - 1;
  const ItemWay raffle{"ui_button_HaliBox.png", GetGameTextChar("LC_TREASURE_T_Treasure_Chest"), GoToRaffle};
  const auto sourceOf = [=](int kind, int) -> ItemWay {
    if (kind == SOURCE_TYPE_HALIDOMBOX) return raffle;
    if (kind != SOURCE_TYPE_DAFEULT) return {};
    return {"ui_button_Hali.png", GetGameTextChar("LC_OTHER_exchange_code_button"),
            [=] { exchange ? GoToExchange(from) : UI_ClosePageLayerByName(kSources); }};
  };
  std::vector<ItemWay> ways = ItemSource_Ways(itemID, sourceOf);
  if (exchange && !Halidom_GetCheckHalidomId(from)) std::ranges::fill(ways, raffle);  // no treasure has spare fragments
  else if (exchange)
    for (ItemWay& way : ways) way.picture = GetGameData(DataFileItem, itemID).GetChar("STR_PIC");
  ItemSource_Open(itemID, ways);
}

void Halidom_ExchangeMoreOpen(int itemID, int maxNum, int pieceID) {
  Util_ExchangeMoreOpen(itemID, maxNum, [=](int count) { Exchange(pieceID, count); });
}

void Halidom_ClickExchange(const Node& sender) {
  const int most = static_cast<int>(sender.getInt64UserData()), piece = ToInt(sender.getStringUserData());
  // The button is disabled at 0, so what remains below is a single exchange, which needs no
  // question about the amount.
  if (most > 1) return Halidom_ExchangeMoreOpen(sender.getIntUserData(), most, piece);
  Exchange(piece, 1);
}

MODULE(Features, HalidomExchange) {
  state = {};
  HANDLE(HALIDOM_EXCHANGE_PIECE_ACK, Halidom_EXCHANGE_PIECE_ACK);
}
