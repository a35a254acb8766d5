/*
 * Keeps the player's own treasures in one map by ID and answers lookups from it, with the game
 * data as the source for the others. Server messages pass through StoreTreasure, which decides the
 * mark of a new treasure, and then Treasures_Changed signals the change. A request from
 * Halidom_ListReq stays pending until the list arrives and opens the page. The event from which
 * the player came is kept meanwhile, to choose the lottery's chest and for the way back.
 */
#include "Halidom/Treasures.h"

#include <map>

#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/EventType.h"
#include "Halidom/Collections.h"
#include "Halidom/Lottery.h"
#include "Halidom/MainPage.h"
#include "UISystem/UIManager.h"
#include "core/City.h"
#include "core/Host.h"
#include "core/Module.h"
#include "core/Packet.h"
#include "core/Waiting.h"
#include "event/Event.h"
#include "protobuf/titan3.pb.h"

namespace {
struct State {
  std::map<int, Treasure> m_own;
  Wanted m_openRequest;  // the pending list opens the page
  int m_EventType = 0;   // the event from which the player came; 0 for none
} state;

// A treasure already in the map keeps its mark, so an update neither sets it again nor removes one
// that the player hasn't seen yet. gained counts only for a treasure that isn't held.
void StoreTreasure(Treasure treasure, bool gained) {
  const auto held = state.m_own.find(treasure.id);
  treasure.isNew = held == state.m_own.end() ? gained : held->second.isNew;
  state.m_own[treasure.id] = std::move(treasure);
}

// While the page is open, a list only adds or updates treasures.
void Halidom_HALIDOM_LIST_NTF(const protocol::ProTitanList& list) {
  // Answered is called first, so the request is settled even if the page is already open.
  const bool isOpen = UI_HasPageLayer(kHalidomMain), opens = Answered(state.m_openRequest) && !isOpen;
  // Drops treasures that the new list lacks. The old marks go too, so below m_lotterygain alone
  // decides them.
  if (!isOpen) state.m_own.clear();
  for (const protocol::BaseTitanInfo& info : list.list()) StoreTreasure(Treasure_Of(info), m_lotterygain);
  // An empty list has nothing to mark, so the flag then waits for the next one.
  if (list.list_size()) m_lotterygain = false;
  Treasures_Changed();
  if (opens) Halidom_OpenHalidom();
}

void Halidom_HALIDOM_INFO_NTF(const protocol::BaseTitanInfo& info) {
  StoreTreasure(Treasure_Of(info), true);
  Treasures_Changed();
}

// Returns the chest of the lottery that belongs to an event; 0 for any other event.
int ChestOf(int eventType) {
  switch (eventType) {
    case SOLO_EVENT_HALIDOM_CHEST_TOTAL_PAY:
    case SOLO_EVENT_HALIDOM_CHEST_TOTAL_PAY_DAILY: return SOLO_EVENT_HALIDOM_CHEST_1;
    case SOLO_EVENT_HALIDOM_3_CHEST_TOTAL_PAY:
    case SOLO_EVENT_HALIDOM_3_CHEST_TOTAL_PAY_DAILY: return SOLO_EVENT_HALIDOM_CHEST_2;
    case SOLO_EVENT_HALIDOM_4_CHEST_TOTAL_PAY:
    case SOLO_EVENT_HALIDOM_4_CHEST_TOTAL_PAY_DAILY: return SOLO_EVENT_HALIDOM_CHEST_3;
    default: return 0;
  }
}

// Tuples compare from the left, so a later field only settles ties. Treasure_Sort reads the ID
// back as element 4: keep both in step.
auto OrderOf(const Treasure& treasure) {
  return std::tuple(treasure.favourite, treasure.quality(), treasure.star, treasure.level, treasure.id);
}
}  // namespace

bool m_lotterygain = false;
Changed Treasures_Changed;

Treasure Treasure_Get(int id) {
  if (const auto own = state.m_own.find(id); own != state.m_own.end()) return own->second;
  const zgame::DataRow row = GetGameData(DataFileTreasureBase, id);
  return row ? Treasure{.id = id, .row = row} : Treasure();
}

std::vector<int> Treasure_Sort(const std::vector<int>& treasures) {
  std::vector<decltype(OrderOf({}))> order;
  for (const int id : treasures) order.push_back(OrderOf(Treasure_Get(id)));
  std::ranges::sort(order, std::greater());
  std::vector<int> sorted;
  for (const auto& key : order) sorted.push_back(std::get<4>(key));
  return sorted;
}

std::vector<int> Treasure_List(int kind) {
  std::vector<int> list;
  for (int i = 0; i < GetDataManager().GetDataSize(DataFileTreasureBase); ++i) {
    const Treasure treasure = Treasure_Get(GetDataManager().GetGameDataByIndex(DataFileTreasureBase, i).GetInt("ID"));
    // Ownership is tested first, so an owned treasure with enough fragments for another is listed
    // only as owned.
    const int belongs = treasure.own                       ? ENUM_HALIDOM_OWN
                        : Treasure_HasPieces(treasure.row) ? ENUM_HALIDOM_READYTOCOMPOSE
                                                           : ENUM_HALIDOM_NOTOWN;
    if (belongs == kind) list.push_back(treasure.id);
  }
  return Treasure_Sort(list);
}

// Reads only the first entry of the cost. Without one the count is 0, which Treasure_HasPieces
// accepts even from a player with no fragments.
ItemCount Treasure_Pieces(const zgame::DataRow& treasure) {
  const std::vector<ItemCount> cost = GetItemList(treasure.GetChar("ComposeCost"));
  return {treasure.GetInt("PiecesID"), cost.empty() ? 0 : cost[0].count};
}
bool Treasure_HasPieces(const zgame::DataRow& treasure) {
  const ItemCount pieces = Treasure_Pieces(treasure);
  return Util_GetItemCount(pieces.id) >= pieces.count;
}

void Halidom_UpdateHalidomData(const Treasure& treasure) {
  StoreTreasure(treasure, m_lotterygain);
  Treasures_Changed();
}
void Treasure_SetFavourite(int id, bool favourite) {
  if (const auto own = state.m_own.find(id); own != state.m_own.end()) own->second.favourite = favourite;
  Treasures_Changed();
}
void Halidom_GetViewDataNew(int id) {
  const auto own = state.m_own.find(id);
  if (own == state.m_own.end()) return;
  const bool wasNew = std::exchange(own->second.isNew, false);
  if (wasNew) Treasures_Changed();
}

void Halidom_ListReq(int eventType) {
  // A plain request while the page is open keeps the earlier event, so the way back isn't lost.
  if (eventType || !UI_HasPageLayer(kHalidomMain)) state.m_EventType = eventType;
  Request(HALIDOM_LIST_REQ, state.m_openRequest, kQuietly);
}
void Treasure_AskList() { Packet_Cmd(HALIDOM_LIST_REQ); }

void Halidom_OpenHalidom() {
  Halidom_BondListReq();
  const int chest = ChestOf(state.m_EventType);
  Halidom_LotteryReq(!chest, chest);
  Halidom_OpenHalidomMainPage();
}

void Halidom_ClearData() {
  m_lotterygain = false;
  for (auto& [id, treasure] : state.m_own) treasure.isNew = false;
}
void EventGotoType() {
  // The event is cleared before the jump, so a second call does nothing, and an event stored
  // during the jump isn't erased.
  if (const int type = std::exchange(state.m_EventType, 0)) Event_GotoByType(type);
}

MODULE(Features, HalidomTreasures) {
  state = {};
  m_lotterygain = false;
  HANDLE(HALIDOM_LIST_NTF, Halidom_HALIDOM_LIST_NTF);
  HANDLE(HALIDOM_INFO_NTF, Halidom_HALIDOM_INFO_NTF);
}
