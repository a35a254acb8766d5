/*
 * Exchanges an item for one of several others, in two forms that share one message type and one
 * pending request. CommUIFunc_CommonUniversalExchange and CommUIFunc_CommonGiftExchange both ask
 * the server for the choices first. The operation type in the answer then decides whether the
 * exchange page or a GiftDialog opens. The exchange itself is a second request, and its answer
 * shows the items received. While the page is open, taps, the slider and changes of the items all
 * end in CommUIFunc_CommonUniversalExchangeRefreshInfo, which brings every control in line with
 * state.
 */
#include "shopbag/ItemExchange.h"

#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/Item.h"
#include "UISystem/Changed.h"
#include "UISystem/CountChoice.h"
#include "UISystem/Icon.h"
#include "UISystem/ItemInfo.h"
#include "UISystem/RewardShow.h"
#include "UISystem/UI.h"
#include "core/City.h"
#include "core/GameData.h"
#include "core/Module.h"
#include "core/Waiting.h"
#include "protobuf/event3.pb.h"
#include "shopbag/GiftDialog.h"

namespace {
constexpr char kPage[] = "UI/Event_UniversalExchange";
enum { kAskChoices = 1, kDoExchange = 2 };  // values of OpType; those for gifts are in Enum/Item.h

struct State {
  int m_CurrSelExchangeItemID = 0;
  Held<protocol::ItemExchange> m_UniversalExchangeInfo;
  int m_nCurrSelIndex = 0;  // the server's number of the choice, plus 1; 0 for none
  int m_nCurrUseNum = 0;
  Wanted m_request;
} state;

// The count is 64-bit, so it is capped before the cast.
int Owned() { return static_cast<int>(std::min<int64_t>(Util_GetItemCount(state.m_CurrSelExchangeItemID), INT_MAX)); }

void AskForChoices(int itemID, int operation) {
  protocol::ItemExchange request;
  request.set_itemid(itemID);
  request.set_optype(operation);
  ItemExchange_Request(request);
}

void CommUIFunc_CommonUniversalExchangeRefreshInfo() {
  const Page page = UI_GetPageLayerByName(kPage);
  if (!page) return;
  // The count is clamped again on each refresh, since the number of owned items can change while
  // the page is open: a count of 5 becomes 3 when only 3 items are left, and 0 when there are
  // none.
  const int owned = Owned(), count = state.m_nCurrUseNum = std::clamp(state.m_nCurrUseNum, 0, owned);
  Write(page, "Owned", "x" + Whole(owned));
  UI_GetSlider(page, "Slider").setMaxPercent(owned);
  UI_GetSlider(page, "Slider").setPercent(count);
  UI_GetTextField(page, "Count").setString(Whole(count));
  UI_GetButton(page, "Reduce").setEnabled(count > 0);
  UI_GetButton(page, "Add").setEnabled(count < owned);
  // Exchange relies on this: with no choice it would send an index of -1.
  UI_GetButton(page, "Exchange").setEnabled(count > 0 && state.m_nCurrSelIndex > 0);
  // Each row holds its number from AddRow, so rows with the same number are marked together.
  for (const Node& row : UI_GetListView(page, "List").getItems())
    Show(row, "Mark", row.getIntUserData() == state.m_nCurrSelIndex);
}

void SetCount(int count) {
  state.m_nCurrUseNum = count;
  CommUIFunc_CommonUniversalExchangeRefreshInfo();
}

void CommUIFunc_CommonGiftExchangeInner(Held<protocol::ItemExchange> answer) { ViewHelper::pushView<GiftDialog>(answer); }

void AddRow(const Page& page, const protocol::ItemExchangeNode& choice) {
  // A choice without items gets no row. The other rows aren't affected, since their numbers come
  // from the server's index and not from their position.
  if (choice.itemsget().empty()) return;
  const int itemID = choice.itemsget(0).id(), number = choice.index() + 1;
  Layout row = UI_AddRow(UI_GetListView(page, "List"), UI_GetNode(page, "Row"));
  row.setIntUserData(number);
  Util_SetIconByItemID(UI_GetImageView(row, "Icon"), itemID, choice.itemsget(0).amount());
  Button button = UI_GetButton(row, "Choose");
  button.setIntUserData(itemID);
  button.addTouchEventListener([number](const Button& touched) {
    state.m_nCurrSelIndex = number;
    // A new choice starts at 1, which the refresh lowers to 0 if the player has no items left.
    SetCount(1);
    // The item ID set on the button above is how this call learns which item to show.
    Util_ShowItemInfo(touched);
  });
}

void Exchange() {
  protocol::ItemExchange request;
  request.set_itemid(state.m_CurrSelExchangeItemID);
  request.set_optype(kDoExchange);
  request.set_itemcnt(state.m_nCurrUseNum);
  // Undoes the 1 added in AddRow: the choice with index 0 is kept as 1 and sent as 0.
  request.set_index(state.m_nCurrSelIndex - 1);
  ItemExchange_Request(request);
}

// Needs state.m_UniversalExchangeInfo, which the response handler stores just before the call. An
// unknown item or an empty list opens no page.
void CommUIFunc_CommonUniversalExchangeInner() {
  const zgame::DataRow item = GetGameData(DataFileItem, state.m_CurrSelExchangeItemID);
  if (!item || state.m_UniversalExchangeInfo->nodes().empty()) return;
  const Page page = UI_OpenPage(kPage, "LC_STORE_ITM_Thanksgiving_12");
  Say(page, "Hint", "LC_STORE_ITM_Thanksgiving_14");
  Say(page, "Caption", "LC_OTHER_exchange_code_button");
  Util_SetIcon(UI_GetImageView(page, "SourceIcon"), item);
  UI_GetTextField(page, "Count").setNumeric(true);
  UI_ChooseCount(page, {"Slider", "Count", "Add", "Reduce", 0}, Owned(), SetCount);
  OnTouch(page, "Exchange", Exchange);
  // Updates the number of owned items after an exchange or another change while the page is open.
  Items_Changed.on(page, CommUIFunc_CommonUniversalExchangeRefreshInfo);

  UI_GetListView(page, "List").removeAllItems();
  for (const protocol::ItemExchangeNode& choice : state.m_UniversalExchangeInfo->nodes()) AddRow(page, choice);
  // Runs after the rows are added. No choice is selected yet, so the button for the exchange
  // starts out disabled.
  CommUIFunc_CommonUniversalExchangeRefreshInfo();
}
}  // namespace

void ItemExchange_Request(const protocol::ItemExchange& request) { Request(ITEM_EXCHANGE_REQ, request, state.m_request); }

// Leaves state.m_CurrSelExchangeItemID alone, because the dialog keeps its own item.
void CommUIFunc_CommonGiftExchange(int itemID) { AskForChoices(itemID, TYPE_PULL_OPTIONAL); }

void CommUIFunc_CommonUniversalExchange(int itemID) {
  if (itemID == 0) return;
  // Clears the old choice, count and pending request before the new item is set, so nothing
  // carries over to it.
  state = {};
  state.m_CurrSelExchangeItemID = itemID;
  AskForChoices(itemID, kAskChoices);
}

void CommUIFunc_ITEM_EXCHANGE_ACK(Held<protocol::ItemExchange> answer) {
  // If the player asks for item 10 and then for item 20, the answer for 10 arrives while 20 is
  // selected and counts as other. Only lists of choices for the exchange page are compared this
  // way.
  const bool other = answer->optype() == kAskChoices && answer->itemid() != state.m_CurrSelExchangeItemID;
  // This is the response for an earlier item. It ends the spinner, but the response for the current item can still arrive.
  if (other && state.m_request.IsAsked()) WaitingConnnect_End();
  // Answered isn't called for such an earlier item, so the request for the current one stays open.
  if (other || !Answered(state.m_request)) return;
  switch (answer->optype()) {
    case kAskChoices: state.m_UniversalExchangeInfo = answer; return CommUIFunc_CommonUniversalExchangeInner();
    case TYPE_PULL_OPTIONAL: return CommUIFunc_CommonGiftExchangeInner(answer);
    // Handles the result of an exchange from the page as well as from a GiftDialog. For the latter
    // the refresh does nothing unless the page is open too.
    default: RewardShowManager_ShowItemReward(answer->items()); CommUIFunc_CommonUniversalExchangeRefreshInfo();
  }
}

MODULE(UISystem, ItemExchange) {
  state = {};
  HANDLE(ITEM_EXCHANGE_ACK, CommUIFunc_ITEM_EXCHANGE_ACK);
}
