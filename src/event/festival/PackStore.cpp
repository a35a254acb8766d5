/*
 * Shows the packs that an event sells, using one page for many event types. The list of an event
 * comes from kLists unless Open has recorded another one in the state, and Paint looks it up again
 * each time through ListOf. Other events reach the page through Event_GotoPacks, which requests
 * the packs before opening it.
 */
#include "event/festival/PackStore.h"

#include <algorithm>
#include <map>

#include "Enum/Cmd.h"
#include "Enum/EventType.h"
#include "core/Module.h"
#include "event/EventPage.h"
#include "event/PackRows.h"
#include "event/Quests.h"
#include "protobuf/event.pb.h"
#include "protobuf/shop2.pb.h"
#include "store/DiamondShop.h"
#include "store/Packs.h"

namespace {
constexpr char kPage[] = "UI/Event_Package";

// Several events may share a list. The registration below loops over this map, so a new entry also
// registers its event.
const std::map<int, int> kLists{
    {SOLO_EVENT_PKG, IAP_EVENT_PKG},
    {SOLO_EVENT_PKG_SHOW, IAP_SPECIAL_EVENT},
    {SOLO_EVENT_PKG_SHOW_1, IAP_SPECIAL_EVENT_1},
    {SOLO_EVENT_START_TURN_TABLE_PKG, IAP_SPECIAL_EVENT_1},
    {SOLO_EVENT_MID_AUTUMN_PKG, IAP_SPECIAL_EVENT_1},
    {SOLO_EVENT_RUNE_TURN_TABLE_PKG, IAP_SPECIAL_EVENT_K},
    {SOLO_EVENT_WELFARE_TURN_TABLE, IAP_SPECIAL_EVENT_8},
    {SOLO_EVENT_GUERBANG_PKG, IAP_SPECIAL_EVENT_8},
    {SOLO_EVENT_WORLD_CUP_PKG, IAP_SPECIAL_EVENT_8},
};

struct State {
  std::map<int, int> m_lists;  // pack lists that replace those in kLists, by event type
} state;

// A recorded list wins over the one in kLists; a type found in neither gives 0.
int ListOf(int type) {
  if (const auto chosen = state.m_lists.find(type); chosen != state.m_lists.end()) return chosen->second;
  const auto own = kLists.find(type);
  return own == kLists.end() ? 0 : own->second;
}

// The dragon's store shows available packs first.
std::vector<Pack> PacksOf(int list) {
  std::vector<Pack> packs = Pack_All(list);
  // False sorts before true, so packs with a limit above 0 lead, each group ordered by id. Ids 5,
  // 9 and 7 with limits 0, 2 and 1 come out as 7, 9, 5.
  if (list == IAP_SPECIAL_EVENT_J)
    std::ranges::sort(packs, {}, [](const Pack& pack) { return std::pair(pack->limit() <= 0, pack->id()); });
  return packs;
}

// Returns whether the free gift can be claimed. Looks in the event's packs first, then in those of the diamond shop.
bool HasFreeGift(int type) {
  // The first free pack decides alone: if its limit is used up, the diamond shop is not consulted.
  for (const Pack& pack : Pack_All(ListOf(type)))
    if (pack->type() == IAP_FREE_EVENT) return pack->limit() > 0;
  return MainMenuBar_GetDailyFreeGiftStatus(IAP_FREE_EVENT);
}
void ShowFreeGift(const Node& row, const Pack& pack) {
  const bool due = pack->limit() > 0;
  Pack_ShowItems(row, pack);
  Say(row, "Text", "LC_IAP_FREE_EVENT");
  Say(row, "Act", due ? "LC_EVENT_ComeBack_Signin_Btn_2" : "LC_EVENT_Daily_recharge_btn_1");
  UI_GetButton(row, "Act").setEnabled(due);
  OnTouch(row, "Act", [] { Util_TakeFreePacket(IAP_FREE_EVENT); });
}

void Paint(const EventPage& page) {
  const int list = ListOf(page.type);
  Say(page, "Detail", "LC_EVENT_EVENT_title_detail");
  Show(page, "Time", page.type != SOLO_EVENT_HALIDOM_CHEST);
  Show(page, "Name");
  // PackageQuests.cpp paints the same layout and may show this control, so it is hidden
  // explicitly.
  Show(page, "Points", false);
  if (list == IAP_SPECIAL_EVENT_J) Say(page, "Short", "LC_IAP_Package_D");
  const ListView rows = UI_GetListView(page, "List");
  rows.removeAllItems();
  const std::vector<Pack> packs = PacksOf(list);
  Show(page, "Empty", packs.empty());
  Say(page, "Empty", list == IAP_SPECIAL_EVENT_K ? "LC_TopBattlefield_Godlord_event_text36" : "LC_COMMON_buy_pack_max");
  for (const Pack& pack : packs) {
    const bool free = pack->type() == IAP_FREE_EVENT;
    const Layout row = UI_AddRow(rows, UI_GetNode(page, free ? "Free" : "Pack"));
    free ? ShowFreeGift(row, pack) : Pack_ShowRow(row, pack);
  }
}

void Open(int type, int list) {
  // Recorded before the page opens, because Paint finds the list only through ListOf. A list of 0
  // removes an earlier replacement, so the event shows its own packs again.
  if (list) state.m_lists[type] = list;
  else state.m_lists.erase(type);
  EventPage_Open(kPage, type, Paint);
}
}  // namespace

void Event_GotoPacks(int eventType, int list) {
  // Copies both numbers, as the function that opens the page can outlive this call.
  Event_Ask(eventType, {AskPacks(list)}, [=] { Open(eventType, list); });
}

void Event_PackageOpen(bool alsoEmpty, int list) {
  const int type = g_eventEventDetail->info().type();
  if (g_eventEventDetail && (alsoEmpty || !Pack_All(list ? list : ListOf(type)).empty())) Open(type, list);
}
void Event_PackageRefresh(int) { EventPage_Refresh(g_eventEventDetail->info().type()); }

MODULE(Events, PackStore) {
  state = {};
  // Opening with 0 drops a list left over from Event_GotoPacks or Event_PackageOpen. Only
  // SOLO_EVENT_PKG reports a waiting free gift.
  for (const auto& [type, list] : kLists)
    Event_Is({type}, {.asks = {AskPacks(list), AskDetail},
                      .page = kPage,
                      .open = [](int opened) { Open(opened, 0); },
                      .hasReward = type == SOLO_EVENT_PKG ? HasFreeGift : nullptr});
}
