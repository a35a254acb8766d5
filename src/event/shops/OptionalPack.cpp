/*
 * Keeps the server's list of packs, shows it as rows with one button for choosing and one for
 * buying, and runs the page on which the player fills a pack. An arriving list is sorted, stored
 * and handed to the event page for painting. Opening the page of choices copies the pack's
 * accepted selection into the shared state, touches on items change that copy, and saving sends
 * it. The rows show the server's selection and not the copy, so a new choice appears there once a
 * new list has arrived. Row buttons keep the pack's ID and look it up when touched, because a new
 * list replaces the old one.
 */
#include "event/shops/OptionalPack.h"

#include <algorithm>

#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/EventType.h"
#include "UISystem/Icon.h"
#include "UISystem/ItemRow.h"
#include "UISystem/Tips.h"
#include "core/Module.h"
#include "core/Numbered.h"
#include "core/Packet.h"
#include "core/Waiting.h"
#include "event/EventPage.h"
#include "protobuf/task3.pb.h"
#include "store/Packs.h"
#include "store/Price.h"

using protocol::OptionalPkgInfo;
using protocol::OptionalPkgList;
using protocol::ProItemInfo;

namespace {
constexpr char kPage[] = "UI/Event_CustomizeGift", kChoice[] = "UI/Event_CustomizeGift_pop";
constexpr int kType = SOLO_EVENT_OPTIONAL_PKG, kPlaces = 5;

struct State {
  // Empty until the first list arrives; Event_CustomizeGiftOpen opens nothing before that.
  Held<OptionalPkgInfo> m_packs;
  int m_pack = 0;             // the ID of the pack whose contents the player chooses
  // Leaves out the fixed first item. The order matters, because ShowPlaces fills the places in
  // this order.
  std::vector<int> m_chosen;  // the IDs of the items that are chosen on the page
  Wanted m_saveRequest;
} state;

// An unknown ID gives the empty default message, which has no price and no selection, so Buy and
// Save return early. The reference points into m_packs and must not be kept until the next list
// arrives.
const OptionalPkgList& PackOf(int id) {
  const auto& packs = state.m_packs->pkglist();
  const auto pack = std::ranges::find(packs, id, &OptionalPkgList::pkgid);
  return pack == packs.end() ? OptionalPkgList::default_instance() : *pack;
}
// The fixed item counts too: with a maxnum() of 3, a pack is complete at 4 selected items.
bool IsComplete(const OptionalPkgList& pack) { return pack.selected_size() == pack.maxnum() + 1; }

// ---- The packs. The first item is fixed, and the player chooses the others.

void Buy(int id) {
  const OptionalPkgList& pack = PackOf(id);
  if (!pack.has_iappkg()) return;
  if (!IsComplete(pack)) return Tip("LC_EVENT_Optionalbag2_Des");
  Util_BuyPacket(pack.iappkg());
}

void ShowPack(const Node& row, const OptionalPkgList& pack) {
  for (int place = 0; place < kPlaces; ++place) {
    const Node cell = UI_GetNode(row, "Place" + std::to_string(place + 1));
    const bool filled = place < pack.selected_size();
    // `<=` makes room for the fixed item: with a maxnum() of 3, Place1 to Place4 are visible and
    // Place5 is hidden.
    cell.setVisible(place <= pack.maxnum());
    Show(cell, "Icon", filled);
    Show(cell, "Chosen", filled);
    Show(cell, "Empty", !filled);
    if (filled) Util_SetIconByItemID(UI_GetNode(cell, "Icon"), pack.selected(place).id(), pack.selected(place).amount());
  }
  Write(row, "Limit", GetGameTextChar("LC_EVENT_Week_Activities_1") + std::to_string(pack.iappkg().limit()));
  Write(row, "Vip", "+" + std::to_string(pack.iappkg().vipexp()));
  for (const char* button : {"Choose", "Buy"}) UI_GetButton(row, button).setEnabled(!pack.islimit());
  Say(row, "Choose", "LC_EVENT_Optionalbag2_Title1");
  OnTouch(row, "Choose", [id = pack.pkgid()] { Event_CustomizeGiftPopOpen(PackOf(id)); });
  if (pack.islimit()) Say(row, "Buy", "LC_EVENT_Optionalbag_Buybutton1_2");
  else if (IsComplete(pack)) Write(row, "Buy", Util_GetPriceStr(pack.iappkg()).price);
  else Say(row, "Buy", "LC_EVENT_Optionalbag_Buybutton1Tips");
  OnTouch(row, "Buy", [id = pack.pkgid()] { Buy(id); });
}

void Paint(const EventPage& page) {
  Say(page, "Title", "LC_EVENT_Optionalbag_Title");
  const ListView list = UI_GetListView(page, "List");
  list.removeAllItems();
  for (const OptionalPkgList& pack : state.m_packs->pkglist()) ShowPack(UI_AddRow(list, UI_GetNode(page, "Optional")), pack);
}

// ---- The page of choices. A choice is valid after the server has accepted it.

ProItemInfo Candidate(const OptionalPkgList& pack, int item) {
  // The selection needs an amount as well as an ID, and the pack's offer supplies it. An item that
  // isn't in the offer gets the amount 1.
  const auto found = std::ranges::find(pack.itemlist(), item, &ProItemInfo::id);
  ProItemInfo candidate;
  candidate.set_id(item);
  candidate.set_amount(found == pack.itemlist().end() ? 1 : found->amount());
  return candidate;
}

// Shows the chosen items. The order in which they fill the places depends on the number of places.
void ShowPlaces(const Page& page, const OptionalPkgList& pack) {
  // The index is the number of places, from 1 to 4. With 3 places the order is "213": the first
  // chosen item goes to Place2, the second to Place1 and the third to Place3.
  constexpr Numbered<std::string_view, 4> kOrders{{"1", "12", "213", "3124"}};
  const std::string_view order = kOrders[pack.maxnum()], panel = pack.maxnum() % 2 ? "Three" : "Four";
  for (const std::string_view other : {"Three", "Four"}) {
    Show(page, other, other == panel);
    // Stops at the first name that the panel doesn't have. With 2 places the order is "12" on the
    // panel "Four", so its Place3 and Place4 are hidden.
    for (int place = 1; const Node cell = UI_Find(UI_GetNode(page, other), "Place" + std::to_string(place)); ++place)
      cell.setVisible(order.find(std::to_string(place)) != order.npos);
  }
  for (size_t i = 0; i < order.size(); ++i) {
    const Node cell = UI_GetNode(UI_GetNode(page, panel), "Place" + std::string(1, order[i]));
    const bool filled = i < state.m_chosen.size();
    Show(cell, "Icon", filled);
    Show(cell, "Empty", !filled);
    if (!filled) continue;
    const ProItemInfo item = Candidate(pack, state.m_chosen[i]);
    Util_SetIconByItemID(UI_GetNode(cell, "Icon"), item.id(), item.amount());
  }
}

void PaintChoice(const Page& page) {
  ShowPlaces(page, PackOf(state.m_pack));
  UI_MarkCells(UI_GetListView(page, "List"), [](int64_t item) { return TableFind(state.m_chosen, item); });
}

// Works as a switch: a touch on a chosen item removes it, a touch on another one adds it while a
// place is free. If the places are full, the selection stays as it is.
void Choose(const Page& page, int item) {
  const zgame::DataRow data = GetGameData(DataFileItem, item);
  // std::erase returns the number of removed IDs, so a result above 0 means that the item was
  // chosen before.
  if (std::erase(state.m_chosen, item)) {
    if (state.m_chosen.empty())
      for (const char* text : {"Name", "Text"}) Write(page, text, "");
  } else if (static_cast<int>(state.m_chosen.size()) < PackOf(state.m_pack).maxnum()) {
    state.m_chosen.push_back(item);
    Say(page, "Name", data.GetChar("STR_LC_T"));
    Say(page, "Text", data.GetChar("STR_LC_D"));
  }
  PaintChoice(page);
}

// Sends the whole selection, with the fixed item first and the choices after it, which is the
// layout that Event_CustomizeGiftPopOpen reads back. An incomplete choice is sent too; Buy checks
// completeness later.
void Save() {
  const OptionalPkgList& pack = PackOf(state.m_pack);
  UI_ClosePageLayerByName(kChoice);
  if (pack.selected().empty()) return;
  protocol::OptionalPkgItem request;
  request.set_pkgid(pack.pkgid());
  *request.add_selectdata() = pack.selected(0);
  for (const int item : state.m_chosen) *request.add_selectdata() = Candidate(pack, item);
  Request(IAP_SELECT_OPTIONAL_PKG_REQ, request, state.m_saveRequest);
}
}  // namespace

void Event_CustomizeGiftPopOpen(const OptionalPkgList& pack) {
  state.m_pack = pack.pkgid();
  state.m_chosen.clear();
  // Starts at 1, because entry 0 is the fixed item, which the player can't remove.
  for (int i = 1; i < pack.selected_size(); ++i) state.m_chosen.push_back(pack.selected(i).id());
  const Page page = UI_OpenAnew(kChoice, "LC_EVENT_Optionalbag2_Title1");
  Say(page, "Hint", "LC_EVENT_Optionalbag2_Des");
  Say(page, "Ok", "LC_COMMON_Ok");
  OnTouch(page, "Ok", Save);
  const ListView list = UI_GetListView(page, "List");
  for (int i = 0; i < pack.itemlist_size(); ++i) {
    const ProItemInfo& item = pack.itemlist(i);
    const Node cell = UI_AddCell(list, UI_GetNode(page, "Items"), i);
    UI_ShowItem(cell, {item.id(), item.amount()}, {.icon = "Icon"});
    // The ID is stored in the cell so that marking can compare cells with m_chosen.
    cell.setInt64UserData(item.id());
    OnTouch(cell, "Icon", [page, id = item.id()] { Choose(page, id); });
  }
  PaintChoice(page);
}

void Event_CustomizeGiftOpen() {
  if (state.m_packs) EventPage_Open(kType);
}
void Event_CustomizeGiftRefresg() {
  if (UI_HasPageLayer(kPage)) Packet_Cmd(IAP_GET_OPTIONAL_PKG_REQ);
}

void Event_CustomizeGiftAck(Held<OptionalPkgInfo> packs) {
  Answered(state.m_saveRequest);
  // Sorts by two keys, and false comes before true: packs that can still be bought come first,
  // then each group follows its IDs. If pack 3 has reached its limit, packs 3, 5 and 4 become 4,
  // 5, 3.
  std::ranges::sort(*packs.edit().mutable_pkglist(), {},
                    [](const OptionalPkgList& pack) { return std::pair(pack.islimit(), pack.pkgid()); });
  state.m_packs = packs;
  Event_Came(kType, IAP_GET_OPTIONAL_PKG_ACK);
}

MODULE(Events, OptionalPack) {
  state = {};
  Event_Is({kType}, {.asks = {AskFor(IAP_GET_OPTIONAL_PKG_REQ, IAP_GET_OPTIONAL_PKG_ACK)}, .page = kPage, .paint = Paint});
  HANDLE(IAP_GET_OPTIONAL_PKG_ACK, Event_CustomizeGiftAck);
}
