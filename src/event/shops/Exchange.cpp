/*
 * Shows many exchange stores on one shared page, and the stages of a chained exchange on a second
 * one. Each type in kTypes is registered with the same page, the request for its store and Paint,
 * which leaves the rows to Exchange_ShowRows. The page of stages needs no request: it is built
 * from the game data and the number of uses that the caller passes.
 */
#include "event/shops/Exchange.h"

#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/EventType.h"
#include "Enum/MainCity.h"
#include "UISystem/ItemRow.h"
#include "UISystem/Tips.h"
#include "core/City.h"
#include "core/Module.h"
#include "core/Packet.h"
#include "event/EventPage.h"
#include "event/Stores.h"
#include "protobuf/common.pb.h"

namespace {
constexpr char kPage[] = "UI/Event_exchange", kStages[] = "UI/Event_exchangeNextList";
// Both the registration and Event_ExchangeRefresh go through this list, so a new store for the
// shared page belongs here. SOLO_EVENT_EXCHANGE_1 is absent because DiamondStore.cpp registers it
// with a page of its own.
constexpr std::array kTypes{SOLO_EVENT_EXCHANGE,
                            SOLO_EVENT_EXCHANGE_2,
                            SOLO_EVENT_EXCHANGE_3,
                            SOLO_EVENT_EXCHANGE_4,
                            SOLO_EVENT_EXCHANGE_5,
                            SOLO_EVENT_EXCHANGE_6,
                            SPECIAL_EVENT_EXCHANGE,
                            SOLO_EVENT_DRAGON_EXCHANGE,
                            SOLO_EVENT_ROUGE_LIKE_SHOP,
                            SOLO_SEA_PVP_EVENT_EXCHANGE,
                            SPECIAL_EVENT_WORLDCUP_EXCHANGE,
                            SPECIAL_EVENT_GAMBLE_WORLDCUP_EXCHANGE,
                            SOLO_EVENT_PVP_ARENA_PVP_EXCHANGE};

void Paint(const EventPage& page) {
  Say(page, "Detail", "LC_EVENT_EVENT_title_detail");
  Show(page, "Time", page.type != SOLO_EVENT_PVP_ARENA_PVP_EXCHANGE);  // the store of the arena is always open
  Exchange_ShowRows(page, page.type);
}

// Opens the store of the art gallery, which requires level 2 of that building.
void OpenGalleryStore(int type) {
  constexpr int kLeast = 2;
  if (Util_getMainCityBuildingLvByType(MainCity_Type_ArtGallery) < kLeast) return Tip("LC_EVENT_EventCalendar_Alert");
  // The page opens from the callback of the request, and a player below the required level causes
  // no request at all.
  Event_Ask(type, {AskStore}, [type] { EventPage_Open(type); });
}

// Shows the price of a stage behind its items.
void ShowStageCost(const Node& row, size_t gains, const ItemList& cost) {
  // Without gains there is no item to stand behind: the name built below would be "Item0".
  const bool shown = gains > 0 && !cost.empty();
  Show(row, "Cost", shown);
  if (!shown) return;
  // The row is treated as having three item places: two gains put the price behind "Item2", five
  // put it behind "Item3".
  const Node icon = UI_GetNode(row, "Cost"), last = UI_GetNode(row, "Item" + std::to_string(std::min<size_t>(gains, 3)));
  // The price starts 5 units after the width of the last item: an item at 100 with a width of 80
  // moves it to 185.
  icon.setPositionX(last.getPositionX() + last.getContentSize().width + 5);
  UI_ShowItem(row, cost[0], {.icon = "Cost"});
  UI_ShowItemInfoOnTouch(icon, cost[0].id);
}
}  // namespace

void Event_ExchangeOpen(int eventType) {
  if (Event_HasEventByType(eventType)) EventPage_Open(kPage, eventType, Paint);
}
void Event_ExchangeRefresh() {
  for (int type : kTypes) EventPage_Refresh(type);
}

void Event_OpenExchangeNextList(int exchange, int64_t done) {
  const std::string current = std::to_string(exchange);
  const std::string& chain = GetGameData(DataFileItemExchange, current).GetChar("Preview");
  // An exchange without a chain opens nothing, and a page that is already open stays as it is.
  if (chain.empty() || UI_HasPageLayer(kStages)) return;
  const Page page = UI_OpenPage(kStages, "LC_EVENT_Exchange_Preview");
  const ListView list = UI_GetListView(page, "List");
  list.removeAllItems();
  int place = 0;
  bool reached = false;  // true from the player's current stage on; the stages before it are completed
  for (const std::string& id : Split(chain, '#')) {
    // Counted before the check for a missing row, so the numbers follow the chain: if the second
    // of three stages has no data, the page shows 1 and 3.
    ++place;
    const zgame::DataRow stage = GetGameData(DataFileItemExchange, id);
    if (!stage) continue;
    // Once true, it stays true for the rest of the chain. For the chain "10#11#12" with exchange
    // 11, a limit of 5 and 3 uses so far, stage 10 appears as past, while 11 and 12 don't.
    reached |= id == current && done < stage.GetInt("ExchangeNum");
    const Layout row = UI_AddRow(list, UI_GetNode(page, "Row"));
    Write(row, "Place", std::to_string(place));
    Say(row, "Text", "LC_EVENT_Exchange_available_number", {stage.GetInt("ExchangeNum")});
    Show(row, "Past", !reached);
    const ItemList gains = GetItemList(stage.GetChar("ExchangeItem"));
    UI_ShowFirstItems(row, gains, "");
    ShowStageCost(row, gains.size(), GetItemList(stage.GetChar("NeedItem")));
  }
}

// Nothing to do: the pages of the stores already show this information.
void Event_ShowEventTipsNTF(const protocol::PairValueListInt64&) {}

MODULE(Events, EventExchange) {
  for (int type : kTypes) Event_Is({type}, {.asks = {AskStore}, .page = kPage, .paint = Paint});
  // The gallery store lists no requests here because OpenGalleryStore sends its own, after
  // checking the level of the building.
  Event_Is({SOLO_EVENT_EXCHANGE_2}, {.asks = {}, .page = kPage, .paint = Paint, .open = OpenGalleryStore});
  HANDLE(EXCHANGE_TIPS_NTF, Event_ShowEventTipsNTF);
}
