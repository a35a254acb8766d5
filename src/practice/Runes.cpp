// Runes improve the god hero's gear. Three runes can be composed into a better one.
#include "Enum/Cmd.h"
#include "Enum/Constellation.h"
#include "Enum/DataFile.h"
#include "Enum/Gear.h"
#include "Enum/Item.h"
#include "core/GameData.h"
#include "practice/Bag.h"
#include "practice/Gear.h"
#include "practice/Purse.h"
#include "practice/Session.h"
#include "protobuf/common.pb.h"

namespace practice {
namespace {
using protocol::ProEquipment;
using protocol::RuneInfo;
using Runes = std::vector<RuneInfo>;

// Compose refuses runes of this quality, and CountBuffs gives set bonuses for this quality and the
// one below it.
constexpr int kMaxQuality = 6;
constexpr int kRoomForRunes = 171;  // INT_OpType of items that add space for runes

zgame::DataRow RowOf(const RuneInfo& rune) { return GetGameData(DataFileEquipmentRunes, rune.id()); }

// Points to the entry in the player's full list of runes, or is null if no rune has this uuid.
// Runes that are set in gear stay in that list, and the gear holds copies of them.
RuneInfo* Find(Session& session, int64_t uuid) {
  auto& runes = *GearOf(session).runes.mutable_list();
  const auto rune = std::ranges::find(runes, uuid, &RuneInfo::uuid);
  return rune == runes.end() ? nullptr : &*rune;
}

void SendChange(Session& session, const Runes& runes, int change) {
  if (runes.empty()) return;
  protocol::RuneListOp message;
  message.set_optype(change);
  message.mutable_list()->Assign(runes.begin(), runes.end());
  session.Send(RUNE_CHG_NTF, message);
}
// Sends the rune as it is now, first as gone and then as gained. The stored list doesn't change
// here, so the new position must be set before the call.
void SendMoved(Session& session, const RuneInfo& rune) {
  SendChange(session, {rune}, RUNES_GONE);
  SendChange(session, {rune}, RUNES_GAINED);
}

// Appends an entry for each buff in the text and merges nothing, so two runes with the same buff
// give two entries.
void AddBuff(google::protobuf::RepeatedPtrField<protocol::ProBuff>& buffs, const std::string& text) {
  for (const ItemCount& buff : GetItemList(text)) {
    protocol::ProBuff& entry = *buffs.Add();
    entry.set_buffid(buff.id);
    entry.set_buffnum(static_cast<int>(buff.count));
  }
}

// Adds up the bonuses of all runes in a piece of gear. Four runes of one set with quality 5, or four with quality 6, give an
// extra bonus.
void CountBuffs(ProEquipment& gear) {
  // The row is the set's number times five for quality 5, and one less for quality 6. So set 2
  // uses row 10 or row 9.
  constexpr int kForSet = 4, kRowsOfSet = 5;
  std::map<std::pair<int, int>, int> sets;  // number of runes, by set and quality
  // The bonuses are counted from nothing each time. Without clearing them, each update would add
  // them again.
  gear.clear_runebuffs();
  gear.clear_runeexbuffs();
  for (const RuneInfo& rune : gear.runelist()) {
    AddBuff(*gear.mutable_runebuffs(), RowOf(rune).GetChar("Buff"));
    // Quality is part of the key, so the two qualities don't add up: three runes with quality 5
    // and one with quality 6 give no extra bonus.
    if (rune.quality() >= kMaxQuality - 1) ++sets[{RowOf(rune).GetInt("Rune_Type"), rune.quality()}];
  }
  for (const auto& [set, count] : sets)
    if (count >= kForSet)
      AddBuff(*gear.mutable_runeexbuffs(),
              GetGameData(DataFileEquipmentRuneSuit, set.first * kRowsOfSet - (set.second == kMaxQuality)).GetChar("Buff"));
}

// Must follow each change to the gear's runes, because the bonuses are stored in the gear and stay
// as they were until they are counted again.
void UpdateGear(Session& session, ProEquipment& gear) {
  CountBuffs(gear);
  TellGear(session, gear, EQUIPMENT_CHANGED);
}

// Removes a rune from the piece of gear that contains it.
void TakeOut(Session& session, RuneInfo& rune) {
  // Searches all gear, so callers needn't know where the rune is. `rune` must be the entry from
  // Find and not the gear's copy, which erase destroys before the position is reset. The player is
  // only told about the gear here; callers report the rune.
  for (ProEquipment& gear : *GearOf(session).gear.mutable_equiplist()) {
    auto& runes = *gear.mutable_runelist();
    const auto inside = std::ranges::find(runes, rune.uuid(), &RuneInfo::uuid);
    if (inside == runes.end()) continue;
    runes.erase(inside);
    UpdateGear(session, gear);
  }
  rune.set_pos(0);
}

void SetIn(Session& session, RuneInfo& rune, ProEquipment& gear, int hole) {
  // Loops over a copy, because TakeOut erases from the gear's own list. A rune that is already in
  // the hole goes back to position 0.
  for (const RuneInfo& before : Runes(gear.runelist().begin(), gear.runelist().end())) {
    RuneInfo* held = Find(session, before.uuid());
    if (before.pos() != hole || !held) continue;
    TakeOut(session, *held);
    SendMoved(session, *held);
  }
  // The rune may still be in another hole or piece. TakeOut resets its position, so the new one is
  // set afterwards, but before the rune is copied into the gear.
  TakeOut(session, rune);
  rune.set_pos(hole);
  *gear.add_runelist() = rune;
  UpdateGear(session, gear);
  SendMoved(session, rune);
}

template <class Answer>
void Describe(Answer& answer, const ProEquipment& gear) {
  answer.set_equipid(gear.id());
  answer.set_holenum(gear.holenum());
  *answer.mutable_runes() = gear.runelist();
  for (const protocol::ProBuff& buff : gear.runebuffs()) *answer.add_runebuffs() = buff;
  for (const protocol::ProBuff& buff : gear.runeexbuffs()) *answer.add_runeexbuffs() = buff;
}

void SendRunesOfGear(Session& session, const protocol::SingleInt32& request) {
  const ProEquipment* gear = FindGear(session, request.id());
  if (!gear) return session.Refuse(RUNE_INFO_REQ, "You don't have this piece.");
  protocol::RuneInfoAck answer;
  Describe(answer, *gear);
  session.Send(RUNE_INFO_ACK, answer);
}

// Takes copies of the runes, because erase destroys the entries and the message still needs their
// data.
void DeleteRunes(Session& session, const Runes& runes) {
  auto& list = *GearOf(session).runes.mutable_list();
  for (const RuneInfo& rune : runes) list.erase(std::ranges::find(list, rune.uuid(), &RuneInfo::uuid));
  SendChange(session, runes, RUNES_GONE);
}

// Composes three runes of the same type and quality. The result is the first rune, with the next ID and quality.
bool Compose(Session& session, const std::vector<RuneInfo*>& runes) {
  // Find returns the same pointer for the same uuid, so comparing pointers refuses a request that
  // names one rune twice.
  if (runes.size() != 3 || runes[0] == runes[1] || runes[1] == runes[2] || runes[0] == runes[2]) return false;
  const int quality = runes.front()->quality();
  if (quality >= kMaxQuality) return false;
  for (const RuneInfo* rune : runes)
    if (rune->quality() != quality || RowOf(*rune).GetInt("Type") != RowOf(*runes.front()).GetInt("Type")) return false;
  // An entry holds the quality to reach, an item and its amount. For three runes with quality 3,
  // only entries with 4 count. Without such an entry, composing costs nothing.
  for (const auto& [target, item, count] : GetNumbers(GetConstText("Rune_Compose_Material"))) {
    if (target != quality + 1) continue;
    if (session.role->ItemAmount(static_cast<int>(item)) < count) return false;
    GiveItem(session, static_cast<int>(item), -count);
  }
  // The first rune leaves its gear too. Otherwise the gear's copy would keep the old ID and
  // quality.
  for (RuneInfo* rune : runes) TakeOut(session, *rune);
  runes.front()->set_id(runes.front()->id() + 1);
  runes.front()->set_quality(quality + 1);
  const RuneInfo composed = *runes.front();
  DeleteRunes(session, {*runes[1], *runes[2]});
  SendChange(session, {composed}, RUNES_COMPOSED);
  return true;
}

// Checks all runes before giving anything, so one rune that is set in gear or has quality 1 stops
// the whole request. An empty request fails too.
bool Dissolve(Session& session, const std::vector<RuneInfo*>& runes) {
  Runes gone;
  for (const RuneInfo* rune : runes) {
    if (rune->pos() || rune->quality() <= 1) return false;
    gone.push_back(*rune);
  }
  for (const RuneInfo& rune : gone)
    GiveItems(session, GetItemList(RowOf(rune).GetChar("Equipment_Decomposition")), REASON_COMMON_ITEM);
  DeleteRunes(session, gone);
  return !gone.empty();
}

bool OpenHole(Session& session, ProEquipment& gear) {
  constexpr int kPrice = 500;
  if (gear.holenum() >= GetConstLimit("Equip_Hole", gear.quality(), true)) return false;
  if (session.role->Amount(RES_DIAMOND) < kPrice) return false;
  GiveResource(session, RES_DIAMOND, -kPrice);
  gear.set_holenum(gear.holenum() + 1);
  UpdateGear(session, gear);
  return true;
}

// Returns false if the operation is refused. One unknown uuid is enough for that, whatever the
// operation.
bool Execute(Session& session, const protocol::RuneOpReq& request, ProEquipment* gear) {
  std::vector<RuneInfo*> runes;
  for (const int64_t uuid : request.uuids()) runes.push_back(Find(session, uuid));
  if (std::ranges::count(runes, nullptr)) return false;
  switch (request.optype()) {
    case STAR_EQUIP_OPTYPE_EQUIP:
      // Holes count from 1, because position 0 means that a rune is in no gear. With three holes,
      // 1 to 3 are valid.
      if (!gear || runes.size() != 1 || request.pos() < 1 || request.pos() > gear->holenum()) return false;
      SetIn(session, *runes.front(), *gear, request.pos());
      return true;
    case STAR_EQUIP_OPTYPE_UNEQUIP:
      if (runes.size() != 1) return false;
      TakeOut(session, *runes.front());
      SendMoved(session, *runes.front());
      return true;
    case STAR_EQUIP_OPTYPE_UPGRADE: return Compose(session, runes);
    case STAR_EQUIP_OPTYPE_DISTORY_STAR: return Dissolve(session, runes);
    case RUNE_OPEN_HOLE: return gear && OpenHole(session, *gear);
    default: return false;
  }
}

void HandleOperation(Session& session, const protocol::RuneOpReq& request) {
  ProEquipment* gear = FindGear(session, request.equipid());
  if (!Execute(session, request, gear)) return session.Refuse(RUNE_OP_REQ, "This can't be done with these runes.");
  protocol::RuneOpAck answer;
  answer.set_optype(request.optype());
  // Composing and dissolving work without gear, so it can be null here. It is described after the
  // operation, so the answer has the new runes and bonuses.
  if (gear) Describe(answer, *gear);
  session.Send(RUNE_OP_ACK, answer);
}

void SendAll(Session& session) { session.Send(RUNE_LIST_NTF, GearOf(session).runes); }

void AddCapacity(Session& session, const zgame::DataRow& item, int count) {
  protocol::RuneList& runes = GearOf(session).runes;
  // Three items with the value 10 add 30 places.
  runes.set_cap(runes.cap() + item.GetInt("INT_OpValue") * count);
  protocol::RuneListOp change;
  change.set_optype(RUNES_CAPACITY);
  change.set_cap(runes.cap());
  session.Send(RUNE_CHG_NTF, change);
}
}  // namespace

// Runes in gear also take up space, because they stay in the list. If the list is full, the player
// gets the items that dissolving the rune would give.
void GiveRune(Session& session, int id) {
  GearStore& store = GearOf(session);
  if (store.runes.list_size() >= store.runes.cap())
    return GiveItems(session, GetItemList(GetGameData(DataFileEquipmentRunes, id).GetChar("Equipment_Decomposition")));
  AddRune(store, id);
  // Relies on AddRune putting the new rune at the end of the list.
  SendChange(session, {*store.runes.list().rbegin()}, RUNES_GAINED);
}

ANSWERS(Runes) {
  Item_On(kRoomForRunes, &AddCapacity);
  answers.atLogin.push_back(&SendAll);
  answers.Add(RUNE_INFO_REQ, &SendRunesOfGear);
  answers.Add(RUNE_OP_REQ, &HandleOperation);
  answers.Add(RUNE_SORT_CHG_REQ, &SendAll);  // there is only one order
}

}  // namespace practice
