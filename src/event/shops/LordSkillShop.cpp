/*
 * Sells offers for diamonds and shows packs on a second tab of one event page. The exchange list
 * arrives through Event_LordSkillShop_SetExchangeInfo, which puts it into the event's data already
 * sorted, so that PaintOffers can go through it in order. A touch on an offer leads to Buy, which
 * compares the price with the diamonds that the player has at that moment. The module block
 * registers the page with its paint function and with OpenForGodLord, the second way into the
 * shop.
 */
#include "event/shops/LordSkillShop.h"

#include <algorithm>

#include "Enum/EventType.h"
#include "Enum/Item.h"
#include "Olympus/GodLordSkills.h"
#include "UISystem/ItemRow.h"
#include "UISystem/MainMenuBarRes.h"
#include "core/Module.h"
#include "event/EventPage.h"
#include "event/EventTabs.h"
#include "event/PackRows.h"
#include "event/Stores.h"
#include "protobuf/shop2.pb.h"
#include "store/DiamondShop.h"
#include "store/Shortfall.h"

using protocol::ExchangeDetail;

namespace {
constexpr int kType = SOLO_EVENT_GOD_SKILL_SHOP, kPacks = IAP_SPECIAL_EVENT_F;

// Zero or less means that the player can pay: a price of 500 with 620 diamonds gives -120.
int64_t MissingFor(const ExchangeDetail& entry) {
  return Exchange_Diamonds(entry) - CommUIFunc_GetResNumByResType(RES_DIAMOND);
}

void Buy(const ExchangeDetail& entry) { MissingFor(entry) > 0 ? Util_DiamondNotEnough() : Exchange_Ask(entry, 1); }

void ShowOffer(const Node& row, const ExchangeDetail& entry) {
  constexpr Color kEnough{0xFF, 0xF9, 0x5D}, kShort{0xFF, 0x02, 0x0B};
  Say(row, "Title", "LC_TopBattlefield_Godlord_event_text34");
  UI_ShowFirstItems(row, entry.itemsget(), "");
  const bool isLeft = Exchange_ShowLeft(row, entry, "LC_EVENT_Week_Activities_1");
  const int64_t price = Exchange_Diamonds(entry);
  Say(row, "Exchange", "LC_OTHER_exchange_code_button");
  // A lack of diamonds doesn't disable the button, because Buy answers it with
  // Util_DiamondNotEnough.
  UI_GetButton(row, "Exchange").setEnabled(isLeft && price > 0);
  // The handler holds its own copy of the entry, since a new exchange list can replace the one
  // that is being painted.
  OnTouch(row, "Exchange", [entry] { Buy(entry); });
  const Text text = UI_GetText(row, "Price");
  text.setString(price > 0 ? Whole(price) : "");
  text.setTextColor(MissingFor(entry) <= 0 ? kEnough : kShort);
}

void PaintOffers(const EventPage& page) {
  constexpr int kMostPrices = 3;
  const Node panel = UI_GetNode(page, "Offers");
  const ListView list = UI_GetListView(panel, "List");
  list.removeAllItems();
  // Entries that require no resource, or more than three, get no row.
  for (const ExchangeDetail& entry : page.data().store->list())
    if (entry.resreq_size() && entry.resreq_size() <= kMostPrices)
      ShowOffer(UI_AddRow(list, UI_GetNode(panel, "Row")), entry);
}

void PaintPacks(const EventPage& page) {
  const Node panel = UI_GetNode(page, "Packs");
  const ListView list = UI_GetListView(panel, "List");
  list.removeAllItems();
  const std::vector<Pack> packs = Pack_All(kPacks);
  for (const Pack& pack : packs) Pack_ShowRow(UI_AddRow(list, UI_GetNode(panel, "Row")), pack);
  Show(panel, "Empty", packs.empty());
  Say(panel, "Empty", "LC_TopBattlefield_Godlord_event_text36");
}

void Paint(const EventPage& page) {
  Write(page, "Diamonds", Short(CommUIFunc_GetResNumByResType(RES_DIAMOND)));
  OnTouch(page, "Shop", MaiMenuBar_ClickDiamondShop);
  EventTabs_Show(page, {{"LC_TopBattlefield_Godlord_event_text32", "Offers", PaintOffers},
                        {"LC_TopBattlefield_Godlord_event_text33", "Packs", PaintPacks, {AskPacks(kPacks)}}});
}

// Opens the shop if the page of the god lord's skills waits for it. That page has opened the event center to get the list of
// events, so closing the shop also closes the event center.
void OpenForGodLord(int type) {
  if (!GODLORD_ID.Take()) return;
  // The close listener belongs to the page's layer, so the page has to be opened before the
  // listener is set.
  Event_Ask(type, {AskStore}, [type] {
    EventPage_Open(type);
    UI_SetCloseListener(UI_GetPageLayerByName(Event_KindOf(type).page), [] { UI_ClosePageLayerByName("UI/Event_all"); });
  });
}
}  // namespace

void Event_LordSkillShopRefresh(int tab) {
  // The packs come from Pack_All and not from the exchange list, so tab 2 is refreshed even when
  // that list is empty.
  if (tab == 2 || Event_Data(kType).store->list_size()) EventPage_Refresh(kType);
}
void Event_LordSkillShop_SetExchangeInfo(const protocol::ProExchangeStoreList& store) {
  protocol::ProExchangeStoreList sorted = store;
  std::sort(sorted.mutable_list()->begin(), sorted.mutable_list()->end(), Event_ExchangeCompare);
  Event_EditData(kType).store = Held(std::move(sorted));
}

MODULE(Events, LordSkillShop) {
  Event_Is({kType}, {.asks = {AskStore}, .page = "UI/Event_Peakwar_Shop", .paint = Paint, .listed = OpenForGodLord});
}
