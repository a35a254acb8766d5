/*
 * Keeps the player's pieces of titan equipment and a list of all kinds that exist. Messages from
 * the server change the stored pieces, and then Titans_Changed tells the open pages to read them
 * again. Requests to wear a piece change nothing here: the result shows only when the server
 * reports it. The kinds come from the game data and are read at the first use.
 */
#include "Titan/Equipment.h"

#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Titan/EquipInfo.h"
#include "Titan/EquipWarehouse.h"
#include "Titan/Roster.h"
#include "core/City.h"
#include "core/GameData.h"
#include "core/Module.h"
#include "core/Owned.h"
#include "core/Packet.h"
#include "core/Waiting.h"

using protocol::TitanEquip;

namespace {
struct State {
  Owned<TitanEquip> m_pieces;
  // Needed because an empty list is a valid answer too: the number of pieces can't tell whether
  // the list has arrived.
  bool m_listReceived = false;
  TitanEquipKinds m_kinds;  // empty until the first use
  Wanted m_wornRequest;
} state;

// Takes the pieces by value, so callers can pass the stored list itself: it is copied and sorted
// before assign() replaces it.
void Store(std::vector<TitanEquip> pieces) {
  std::ranges::sort(pieces, TitanMain_SortEquipFunc);
  state.m_pieces.assign(pieces);
}

// Returns a sorted copy of the kinds that fit. The list in the state keeps the order of the IDs.
TitanEquipKinds Kinds(const std::function<bool(const TitanEquipKind&)>& wanted) {
  TitanEquipKinds kinds;
  std::ranges::copy_if(TitanMain_GetAllEquip(), std::back_inserter(kinds), wanted);
  std::ranges::sort(kinds, TitanMain_SortAllEquipFunc);
  return kinds;
}

void TitanMain_OnTitanEquipListAck(const protocol::TitanEquipList& answer) {
  state.m_listReceived = true;
  Store({answer.list().begin(), answer.list().end()});
  Titans_Changed();
}

void TitanMain_OnSingleEquipNtf(const protocol::TitanEquipUpdate& change) {
  enum { kChanged, kAdded, kRemoved };
  switch (change.type()) {
    case kChanged: state.m_pieces.update(change.equip()); break;
    case kRemoved: state.m_pieces.remove(change.equip().id()); break;
    case kAdded:
      state.m_pieces.add(change.equip());
      // A new piece can belong anywhere in the order, so the whole list is sorted again.
      Store(state.m_pieces.list());
      break;
  }
  // The pages are told only after the store has changed, because they read the piece from it.
  TitanEquipInfo_PieceChanged(change.equip().id());
  TitanEquipBag_Warehouse_OnDesomRefresh();
  Titans_Changed();
}

// Replaces the equipment of one titan. The message contains the titan's ID only in its pieces.
void StoreWornPieces(const protocol::TitanEquipList& worn) {
  Answered(state.m_wornRequest);
  // If the message is empty, the titan's ID is 0, for which TitanEquip_WornBy returns nothing, so
  // no piece is taken off. The loop can update the store because it runs over copies.
  for (TitanEquip before : TitanEquip_WornBy(worn.list_size() ? worn.list(0).titanid() : 0)) {
    // Everything comes off first, since the message lists only what is worn now. A piece that is
    // no longer in it would otherwise stay marked as worn.
    before.set_titanid(0);
    before.set_wear(0);
    state.m_pieces.update(before);
  }
  for (const TitanEquip& piece : worn.list()) state.m_pieces.add(piece);
  Store(state.m_pieces.list());
  Titans_Changed();
}
void TitanDetail_OnEquipOfTitanAck(const protocol::TitanEquipList& worn) { StoreWornPieces(worn); }
void TitanDetail_OnEquipOfTitanNtf(const protocol::TitanEquipList& worn) { StoreWornPieces(worn); }
}  // namespace

const std::vector<TitanEquip>& TitanMain_GetEquipList() { return state.m_pieces.list(); }
// Asks at once only if no list has arrived yet, so later pages use the stored pieces. While the
// page exists, Outdated makes it ask again.
void TitanEquip_AskForList(const Node& page) {
  const auto ask = [] { Packet_Cmd(TITAN_EQUIP_LIST_REQ); };
  Outdated.on(page, ask);
  if (!state.m_listReceived) ask();
}
TitanEquip TitanMain_GetEquipInfoByID(int64_t id) { return state.m_pieces.find(id); }
int TitanMain_GetEquipCountByID(int equipId) {
  return static_cast<int>(std::ranges::count(state.m_pieces.list(), equipId, &TitanEquip::equipid));
}

// A piece counts only if it is marked as worn and has this titan's ID. The result is ordered by
// position, and 0 or a negative ID gives an empty list.
std::vector<TitanEquip> TitanEquip_WornBy(int titanId) {
  std::vector<TitanEquip> worn;
  if (titanId <= 0) return worn;
  std::ranges::copy_if(state.m_pieces.list(), std::back_inserter(worn),
                       [=](const TitanEquip& piece) { return piece.wear() > 0 && piece.titanid() == titanId; });
  std::ranges::stable_sort(worn, {}, &TitanEquip::pos);
  return worn;
}

// Higher quality first, then the lower equipment ID. The piece's own ID makes the order definite
// for pieces of the same kind.
bool TitanMain_SortEquipFunc(const TitanEquip& one, const TitanEquip& other) {
  const auto key = [](const TitanEquip& piece) { return std::tuple(-piece.quality(), piece.equipid(), piece.id()); };
  return key(one) < key(other);
}

void TitanMain_ReqWearByTitanID(int titanId) { Request(TITAN_EQUIP_OF_TITAN_REQ, titanId, state.m_wornRequest); }

void TitanEquip_Wear(int64_t pieceId, int titanId, bool on) {
  enum { kOn = 1, kOff };
  protocol::TitanEquipWear request;
  request.set_type(on ? kOn : kOff);
  request.set_id(pieceId);
  request.set_titanid(titanId);
  Packet_Full(TITAN_EQUIP_WEAR_REQ, request);
}

// Reads the game data on the first call. The reference points to the stored list, which
// TitanMain_RefreshAllTitanEquip clears and fills again.
const TitanEquipKinds& TitanMain_GetAllEquip() {
  if (state.m_kinds.empty()) TitanMain_RefreshAllTitanEquip();
  return state.m_kinds;
}

// The IDs have no gaps: 101 to 104, 201 to 204 and so on.
void TitanMain_RefreshAllTitanEquip() {
  constexpr int kPositions = 4, kMostNumbers = 999;
  state.m_kinds.clear();
  for (int i = 0; i < kMostNumbers * kPositions; ++i) {
    // Each group of four shares its hundreds: i = 0 gives 101, i = 3 gives 104 and i = 4 gives
    // 201. The first ID without a row ends the search, so a gap would hide all kinds after it.
    const int id = (i / kPositions + 1) * 100 + i % kPositions + 1;
    const zgame::DataRow row = GetGameData(DataFileTitanEquipment, id);
    if (!row) return;
    state.m_kinds.push_back({.equipID = id,
                             .pos = row.GetInt("Type"),
                             .quality = row.GetInt("Quality"),
                             .lineUpID = row.GetInt("LineupID"),
                             .series = row.GetInt("Series")});
  }
}

bool TitanMain_SortAllEquipFunc(const TitanEquipKind& one, const TitanEquipKind& other) {
  return std::pair(-one.quality, one.equipID) < std::pair(-other.quality, other.equipID);
}
TitanEquipKinds TitanMain_GetAllEquipSortByQuality() {
  return Kinds([](const TitanEquipKind&) { return true; });
}
TitanEquipKinds TitanMain_GetEquipsByPos(int position) {
  return Kinds([=](const TitanEquipKind& kind) { return kind.pos == position; });
}
TitanEquipKinds TitanMain_GetEquipsByQuality(int quality) {
  return Kinds([=](const TitanEquipKind& kind) { return kind.quality == quality; });
}
TitanEquipKinds TitanMain_GetEquipsBySeries(int series) {
  return Kinds([=](const TitanEquipKind& kind) { return kind.series == series; });
}

// Maps each position to an equipment ID, in the form that the forge page takes.
std::map<int, int> TitanMain_TitanEquipGetSuitInfoById(int series) {
  constexpr size_t kPieces = 4;
  TitanEquipKinds kinds = TitanMain_GetEquipsBySeries(series);
  // Shortens the list to four kinds. The minimum matters, because resize() would fill a shorter
  // list up with empty kinds.
  kinds.resize(std::min(kinds.size(), kPieces));
  std::map<int, int> suit;
  for (const TitanEquipKind& kind : kinds) suit[kind.pos] = kind.equipID;
  return suit;
}

int TitanDetail_GetTitanEquipForgeLimitLevel() { return GetConstInt("TitanEq_CityLimited"); }
int TitanDetail_GetTitanEquipCutPageLimitLevel() { return GetConstInt("TitanEq_LevelLimited"); }
int TitanDetail_GetCurSenateLevel() { return GetSenateBuildLevel(); }
// Compares the building's level with the limit for forging. The limit for a titan's level is a
// separate constant.
bool TitanEquip_IsOpen() { return TitanDetail_GetCurSenateLevel() >= TitanDetail_GetTitanEquipForgeLimitLevel(); }

MODULE(Features, TitanEquipment) {
  state = {};
  HANDLE(TITAN_EQUIP_LIST_ACK, TitanMain_OnTitanEquipListAck);
  HANDLE(TITAN_EQUIP_NTF, TitanMain_OnSingleEquipNtf);
  HANDLE(TITAN_EQUIP_OF_TITAN_ACK, TitanDetail_OnEquipOfTitanAck);
  HANDLE(TITAN_EQUIP_OF_TITAN_NTF, TitanDetail_OnEquipOfTitanNtf);
}
