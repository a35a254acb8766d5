/*
 * Keeps the player's runes and the runes of the pieces of gear whose data has arrived, and answers
 * questions about them for the pages. Messages change this state: a list replaces all runes, a
 * change adds or removes some, and the answer to an operation updates the stored piece. Each of
 * these handlers calls Gear_Changed last, when the state is complete. The active sets are derived
 * from the shown piece, so Rune_KeepGear, Rune_ShowGear and the answer handler rebuild them with
 * Rune_InitRuneSet.
 */
#include "Gear/Runes.h"

#include "Enum/Cmd.h"
#include "Enum/Constellation.h"
#include "Enum/DataFile.h"
#include "Enum/Gear.h"
#include "Gear/Forge.h"
#include "Gear/RuneComplex.h"
#include "Gear/RunePage.h"
#include "UISystem/Attention.h"
#include "core/GameData.h"
#include "core/Module.h"
#include "core/Owned.h"
#include "core/Packet.h"
#include "core/Text.h"
#include "core/Waiting.h"

using protocol::RuneInfo;
using zgame::DataRow;

namespace {
struct State {
  Owned<RuneInfo> m_allRuneList;
  std::map<int64_t, protocol::RuneInfoAck> m_runesByGear;  // by ID of the piece
  int64_t m_shownGear = 0;                                 // the piece whose page is open; 0 for none
  Wanted m_operationRequest;
  std::vector<RuneSet> m_currRuneActiveSetList;
} state;

int TypeOf(const RuneInfo& rune) { return Rune_GetRuneData(rune.id()).GetInt("Type"); }

// Adds up the bonuses for each attribute, in order of attribute ID, and skips ID 0. Amounts arrive
// in hundredths: 250 and 150 for one attribute give 2.5 + 1.5 = 4.
std::vector<RuneBuff> Sum(const RuneBuffs& buffs) {
  std::map<int, double> sums;
  for (const protocol::ProBuff& buff : buffs)
    if (buff.buffid()) sums[buff.buffid()] += buff.buffnum() / 100.0;
  std::vector<RuneBuff> list;
  for (const auto& [id, value] : sums) list.push_back({id, value});
  return list;
}

void Rune_RUNE_LIST_NTF(const protocol::RuneList& list) {
  state.m_allRuneList.assign(list.list());
  state.m_allRuneList.capacity = list.cap();
  state.m_allRuneList.sort(Rune_AllSort);
  Gear_Changed();
}

// The operation type applies to all runes of the message. A change of capacity matches no case of
// the switch, so it adds and removes no rune.
void Rune_RUNE_CHG_ACK(const protocol::RuneListOp& change) {
  if (change.optype() == RUNES_CAPACITY) Rune_SetRuneCap(change.cap());
  if (change.optype() == RUNES_COMPOSED) Rune_ComplexSucceed(change.list());
  for (const RuneInfo& rune : change.list()) {
    switch (change.optype()) {
      case RUNES_GAINED:
      case RUNES_COMPOSED: state.m_allRuneList.add(rune); break;
      case RUNES_GONE: state.m_allRuneList.remove(rune.uuid()); break;
    }
  }
  state.m_allRuneList.sort(Rune_AllSort);
  Gear_Changed();
}

// Some of the composed runes may have been in gear. Requests the runes of the shown piece again. The runes of other pieces
// are requested when their pages open.
void RequestShownGear() {
  // The shown piece keeps its old runes until the answer arrives. With no piece shown, nothing is
  // requested.
  std::erase_if(state.m_runesByGear, [](const auto& gear) { return gear.first != state.m_shownGear; });
  if (state.m_shownGear) Packet_Number(RUNE_INFO_REQ, state.m_shownGear);
}

void Rune_RUNE_OP_ACK(const protocol::RuneOpAck& answer) {
  const int done = answer.optype();
  const bool isMoved = done == STAR_EQUIP_OPTYPE_EQUIP || done == STAR_EQUIP_OPTYPE_UNEQUIP;
  if (const auto gear = state.m_runesByGear.find(answer.equipid()); gear != state.m_runesByGear.end()) {
    protocol::RuneInfoAck& runes = gear->second;
    runes.set_holenum(answer.holenum());
    *runes.mutable_runes() = answer.runes();
    if (isMoved) *runes.mutable_runebuffs() = answer.runebuffs();  // opening a hole changes no bonus
    if (isMoved) *runes.mutable_runeexbuffs() = answer.runeexbuffs();
    Rune_InitRuneSet();
  }
  if (done == STAR_EQUIP_OPTYPE_UPGRADE) RequestShownGear();
  // The data above is updated by any answer, but the pages react only to the one that
  // m_operationRequest waits for.
  if (Answered(state.m_operationRequest)) {
    if (isMoved) Rune_ClosePage();
    if (done == STAR_EQUIP_OPTYPE_UPGRADE) Rune_ClearCompData();
    // The selected rune may be the one just dissolved, so the selection returns to the hole before
    // Gear_Changed.
    if (done == STAR_EQUIP_OPTYPE_DISTORY_STAR) Rune_SelectInHole();
  }
  Gear_Changed();
}
}  // namespace

void Rune_Ask(const protocol::RuneOpReq& request) { Request(RUNE_OP_REQ, request, state.m_operationRequest); }

const std::vector<RuneInfo>& Rune_GetRuneList() { return state.m_allRuneList.list(); }
int Rune_GetRuneCap() { return state.m_allRuneList.capacity; }
void Rune_SetRuneCap(int count) { state.m_allRuneList.capacity = count; }
// This function and the next two neither sort the list nor call Gear_Changed, which the message
// handlers do once after all their changes.
void Rune_AddRuneByData(const RuneInfo& rune) { state.m_allRuneList.add(rune); }
void Rune_UpdateRuneByData(const RuneInfo& rune) { state.m_allRuneList.update(rune); }
void Rune_RemoveRuneByProtoID(int64_t uuid) { state.m_allRuneList.remove(uuid); }

DataRow Rune_GetRuneData(int id) { return GetGameData(DataFileEquipmentRunes, id); }

const RuneInfo& Rune_GetRuneByProtoID(int64_t uuid) {
  // Here -1 stands for the first rune in the list, so a caller that means no rune must pass 0.
  if (uuid == -1 && state.m_allRuneList.size()) return state.m_allRuneList.list().front();
  const RuneInfo& held = state.m_allRuneList.find(uuid);
  if (held.uuid()) return held;
  // A rune in gear may be missing from the list, so the stored pieces are searched too. The result
  // refers to this state; keep the uuid, not the reference, across a change.
  for (const auto& [id, gear] : state.m_runesByGear)
    for (const RuneInfo& rune : gear.runes())
      if (rune.uuid() == uuid) return rune;
  return held;
}

// Returns the runes of a type that are in no gear, the highest quality first. A type of 0 or less
// gives an empty list.
std::vector<RuneInfo> Rune_GetRuneByPos(int type) {
  std::vector<RuneInfo> free;
  for (const RuneInfo& rune : Rune_GetRuneList())
    if (type > 0 && rune.pos() == 0 && TypeOf(rune) == type) free.push_back(rune);
  std::ranges::sort(free, Rune_SortRune);
  return free;
}

int Rune_GetRuneCount(int id) { return static_cast<int>(std::ranges::count(Rune_GetRuneList(), id, &RuneInfo::id)); }
int Rune_GetRuneCountByPos(int type) { return static_cast<int>(std::ranges::count(Rune_GetRuneList(), type, TypeOf)); }

std::map<int, double> Rune_GetCurrRuneBuffMap(const RuneInfo& rune) {
  std::map<int, double> buffs;
  // Counts are in hundredths, so 250 becomes 2.5. If an attribute occurs twice, the later value
  // replaces the earlier one.
  for (const ItemCount& buff : GetItemList(Rune_GetRuneData(rune.id()).GetChar("Buff")))
    buffs[buff.id] = static_cast<double>(buff.count) / 100;
  return buffs;
}

int Rune_TypeForGear(int gearType) {
  switch (gearType) {
    case EQUIP_TYPE_WEAPON:
    case EQUIP_TYPE_SECOND_WEAPON: return 1;
    case EQUIP_TYPE_ARMOR:
    case EQUIP_TYPE_GAITER:
    case EQUIP_TYPE_HELMAT: return 2;
    default: return 3;
  }
}

// Orders by type, then by quality from high to low, then by ID. The uuid comes last so that two
// different runes don't tie and the order is the same after each sort.
bool Rune_AllSort(const RuneInfo& one, const RuneInfo& other) {
  const auto key = [](const RuneInfo& rune) { return std::tuple(TypeOf(rune), -rune.quality(), rune.id(), rune.uuid()); };
  return key(one) < key(other);
}
// False sorts before true, so runes in gear come first: one of quality 2 in gear precedes a free
// one of quality 6.
bool Rune_SortRune(const RuneInfo& one, const RuneInfo& other) {
  const auto key = [](const RuneInfo& rune) { return std::tuple(rune.pos() == 0, -rune.quality(), rune.id(), rune.uuid()); };
  return key(one) < key(other);
}

const protocol::RuneInfoAck& Rune_OfGear(int64_t protoID) {
  const auto gear = state.m_runesByGear.find(protoID);
  return gear == state.m_runesByGear.end() ? protocol::RuneInfoAck::default_instance() : gear->second;
}
void Rune_KeepGear(const protocol::RuneInfoAck& runes) {
  state.m_runesByGear[runes.equipid()] = runes;
  Rune_InitRuneSet();
}
const protocol::RuneInfoAck& Rune_OfShownGear() { return Rune_OfGear(state.m_shownGear); }
void Rune_ShowGear(int64_t protoID) {
  state.m_shownGear = protoID;
  Rune_InitRuneSet();
}
std::vector<RuneInfo> Rune_GetEquipRuneList() {
  const auto& runes = Rune_OfShownGear().runes();
  return {runes.begin(), runes.end()};
}
void Rune_SetEquipRuneList(const std::vector<RuneInfo>& runes) {
  state.m_runesByGear[state.m_shownGear].mutable_runes()->Assign(runes.begin(), runes.end());
}
// The exchange sets the shown piece to 0 and returns its former ID, whose stored runes are then
// erased.
void Rune_RestEquipRune() { state.m_runesByGear.erase(std::exchange(state.m_shownGear, 0)); }

std::vector<RuneBuff> Rune_GetRuneBuffList() { return Sum(Rune_OfShownGear().runebuffs()); }
std::vector<RuneBuff> Rune_GetRuneSuitBuffList() { return Rune_SuitBuffsOf(Rune_OfShownGear()); }
std::vector<RuneBuff> Rune_SuitBuffsOf(const protocol::RuneInfoAck& gear) { return Sum(gear.runeexbuffs()); }
void Rune_InitAllRunePropsBuff(const RuneBuffs& ofRunes, const RuneBuffs& ofSets) {
  *state.m_runesByGear[state.m_shownGear].mutable_runebuffs() = ofRunes;
  *state.m_runesByGear[state.m_shownGear].mutable_runeexbuffs() = ofSets;
}

const std::vector<RuneSet>& Rune_GetRuneActiveList() { return state.m_currRuneActiveSetList; }

// Keeps the sets of which the shown piece holds at least four runes of quality 5 or higher. For
// the qualities 5, 5, 6, 5, 5 in one set, the first rune fixes 5, the 6 isn't counted, and the
// count of 4 makes the set active.
void Rune_InitRuneSet() {
  constexpr int kNoSet = -1, kLeastQuality = 5, kLeastRunes = 4, kFirstRow = 99;
  std::map<int, RuneSet> sets;  // only runes with the same quality as the first rune of a set are counted
  for (const RuneInfo& rune : Rune_OfShownGear().runes()) {
    const DataRow row = Rune_GetRuneData(rune.id());
    const int setID = row.GetInt("Rune_Type"), quality = row.GetInt("Quality");
    if (!row || setID == kNoSet || quality < kLeastQuality) continue;
    RuneSet& set = sets.try_emplace(setID, RuneSet{0, setID, quality, {}}).first->second;
    set.cnt += set.quality == quality;
  }
  state.m_currRuneActiveSetList.clear();
  for (auto& [setID, set] : sets) {
    // Set 3 has its data in row 102. A set without a row doesn't become active.
    set.setData = GetGameData(DataFileStarsSet, setID + kFirstRow);
    if (set.cnt >= kLeastRunes && set.setData) state.m_currRuneActiveSetList.push_back(set);
  }
}

void Rune_SortChgReq() { Packet_Number(RUNE_SORT_CHG_REQ, 1); }

// Announces the first rune of the message. An empty message or an unknown ID shows nothing.
void Rune_ComplexSucceed(const google::protobuf::RepeatedPtrField<RuneInfo>& runes) {
  const DataRow row = runes.empty() ? DataRow() : Rune_GetRuneData(runes[0].id());
  if (!row) return;
  const std::string name = GetGameTextChar(row.GetChar("Desc"));
  Util_GearComplete(GameTextStringReplace(GetGameTextChar("LC_EQUIP_Rune_evolution_success"), name, 1), row);
}

MODULE(Features, Runes) {
  state = {};
  HANDLE(RUNE_LIST_NTF, Rune_RUNE_LIST_NTF);
  HANDLE(RUNE_CHG_NTF, Rune_RUNE_CHG_ACK);
  HANDLE(RUNE_OP_ACK, Rune_RUNE_OP_ACK);
}
