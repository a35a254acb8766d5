/*
 * Keeps a player's equipment, forge, plans, runes and god in one GearStore, and answers the
 * requests that change them. GearOf creates the store on first use, and the handlers work on its
 * entries in place. After a change to a piece they call TellGear, which sends the piece and then
 * the bonuses, since GearBonus adds up what is worn. Forge either finishes an order at once or
 * leaves it in the store, where Update completes it when its time has come; Hurry moves that time
 * forward, and Cancel refunds the order.
 */
#include "practice/Gear.h"

#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/Gear.h"
#include "Enum/Item.h"
#include "Enum/Progress.h"
#include "core/GameData.h"
#include "core/Number.h"
#include "core/Numbered.h"
#include "core/Text.h"
#include "host/Clock.h"
#include "practice/Bag.h"
#include "practice/Bonuses.h"
#include "practice/Purse.h"
#include "practice/Queues.h"
#include "practice/Saved.h"
#include "practice/Session.h"
#include "protobuf/account.pb.h"
#include "protobuf/common.pb.h"

namespace practice {

using protocol::EquipChgPlan;
using protocol::ProEquipment;
using zgame::DataRow;

// lastID must be kept with the rest: if it started again, MakeGear and AddRune would give out IDs
// that older pieces and runes still have.
void Keep(Saved& saved, GearStore& store) { KEEP_ALL(saved, store, gear, forge, plans, runes, god, lastID); }

namespace {
constexpr int kPlans = 10;
constexpr int kBlessTemple = 31, kRoomForGear = 170;  // INT_OpType of the items

DataRow RowOf(int gearID) { return GetGameData(DataFileEquipment, gearID); }
// The row ID in DataFileEquipment joins kind and quality: kind 13 in quality 3 is 1303. SetQuality
// splits it again, so a quality must stay below 100.
int GearID(const ProEquipment& gear) { return gear.equipid() * 100 + gear.quality(); }

// Changes kind, quality and buffs, and leaves the ID, position and runes alone, so an upgraded
// piece stays where it is worn.
void SetQuality(ProEquipment& gear, int gearID) {
  gear.set_equipid(gearID / 100);
  gear.set_quality(gearID % 100);
  // Otherwise the buffs of the old quality would remain, and GearBonus would add them to the new
  // ones.
  gear.clear_buffs();
  for (const ItemCount& buff : GetItemList(RowOf(gearID).GetChar("Buff"))) {
    protocol::ProBuff& entry = *gear.add_buffs();
    entry.set_buffid(buff.id);
    entry.set_buffnum(static_cast<int>(buff.count));
  }
}

void FillNewStore(GearStore& store, const Role& role, bool isGrown) {
  store.god.set_godid(role.god);
  store.god.set_level(isGrown ? 12 : 1);
  store.god.set_exp(40);
  store.gear.set_cellnum(isGrown ? 40 : 20);
  store.gear.set_godhero(role.heroes.list_size() ? role.heroes.list(0).id() : 0);
  store.runes.set_cap(isGrown ? 60 : 20);
  for (int plan = 1; plan <= kPlans; ++plan) {
    EquipChgPlan& entry = *store.plans.add_list();
    entry.set_index(plan);
    entry.set_name("Plan " + std::to_string(plan));
    entry.set_isunlock(plan == 1);
  }
  *store.gear.add_equiplist() = MakeGear(store, 101);
  for (int rune : {1, 1, 1, 13}) AddRune(store, rune);
  if (!isGrown) return;
  for (int gearID : {103, 203, 302, 403, 502, 603, 602, 701, 1303, 8301})
    *store.gear.add_equiplist() = MakeGear(store, gearID);
  // The choice depends on the order of the calls above, because gear and runes share lastID.
  // Counting from 1, piece 101 gets 1, the four runes get 2 to 5 and piece 103 gets 6. So 7, 9,
  // 11, 13 and 15 are equipped: 203, 403, 603, 701 and 8301. Another piece or rune before them
  // would shift this.
  for (ProEquipment& gear : *store.gear.mutable_equiplist())
    if (gear.id() > 4 && gear.id() % 2) gear.set_pos(RowOf(GearID(gear)).GetInt("Type"));  // equips some pieces
  // Rune IDs run in blocks of six per type: type 2 in quality 5 is 17. These 48 runes and the four
  // above fit into the cap of 60.
  for (int type = 0; type < 6; ++type)
    for (int quality : {1, 1, 1, 2, 4, 4, 4, 5}) AddRune(store, type * 6 + quality);
}

void SendForge(Session& session) { session.Send(EQUIP_PROG_NTF, GearOf(session).forge); }
void SendGod(Session& session) { session.Send(SYNC_GOD_INFO, GearOf(session).god); }
void SendAll(Session& session) {
  const GearStore& store = GearOf(session);
  session.Send(EQUIPMENT_LIST_NTF, store.gear);
  SendForge(session);
  session.Send(EQUIPMENT_PLANS_NTF, store.plans);
  SendGod(session);
  SendBonuses(session);
}

// Returns the bonus of the equipped gear and its runes. Some pieces have a second buff, which grows with the allies who wear
// them too; only its base value counts here.
double GearBonus(const Role& role, int attribute) {
  double bonus = 0;
  // Reads the record directly, because GearOf needs a session and would create the store. A role
  // without one gets no bonus.
  const auto& store = role.records.Of<std::optional<GearStore>>("Gear");
  if (!store) return bonus;
  for (const ProEquipment& gear : store->gear.equiplist()) {
    if (!gear.pos()) continue;
    for (const auto* buffs : {&gear.buffs(), &gear.runebuffs(), &gear.runeexbuffs()})
      for (const protocol::ProBuff& buff : *buffs)
        if (buff.buffid() == attribute) bonus += AsBonus(attribute, buff.buffnum());
    for (const std::string& ally : Split(RowOf(GearID(gear)).GetChar("AllybuffID"), '#'))
      bonus += BonusIn(GetGameData(DataFileEquipAllyBuff, ToInt(ally)).GetChar("BaseBuff"), attribute);
  }
  return bonus;
}

// ---- Equipped gear

bool FitsAt(const ProEquipment& gear, int position) {
  // Below the jewelry type, a position takes the type with its own number. From there on, each
  // position takes jewelry, so several pieces of it can be worn.
  return RowOf(GearID(gear)).GetInt("Type") == std::min<int>(position, EQUIP_TYPE_JEWELRY);
}

// Position 0 takes the piece off. Any other position is freed first, so that no two pieces share
// it.
void PutOn(Session& session, ProEquipment& gear, int position) {
  for (ProEquipment& other : *GearOf(session).gear.mutable_equiplist()) {
    // Without the test for 0, taking a piece off would report every unworn piece as changed.
    if (!position || other.pos() != position || other.id() == gear.id()) continue;
    other.set_pos(0);
    TellGear(session, other, EQUIPMENT_CHANGED);
  }
  gear.set_pos(position);
  TellGear(session, gear, EQUIPMENT_CHANGED);
}

void Wear(Session& session, const protocol::EquipWear& request) {
  ProEquipment* gear = FindGear(session, request.id());
  const int position = request.pos();
  // Position 0 skips the checks of type and level, so a piece can be taken off whatever the god's
  // level is.
  if (!gear || position < 0 || position > 8 || (position && !FitsAt(*gear, position)))
    return session.Refuse(EQUIPMENT_WEAR_REQ, "It can't be worn there.");
  if (position && RowOf(GearID(*gear)).GetInt("LevelLimit") > GearOf(session).god.level())
    return session.Refuse(EQUIPMENT_WEAR_REQ, "The god's level is too low for it.");
  PutOn(session, *gear, position);
  session.Send(EQUIPMENT_WEAR_ACK, request);
}

void SetHero(Session& session, const protocol::SingleInt32& hero) {
  if (!session.role->Hero(hero.id())) return session.Refuse(SET_HERO_REQ, "You don't have this hero.");
  GearOf(session).gear.set_godhero(hero.id());
  session.Send(SET_HERO_ACK, hero);
}

void ChangePlan(Session& session, const protocol::ChangePlanReq& request) {
  GearStore& store = GearOf(session);
  const int index = request.planindex(), operation = request.optype();
  // Plans count from 1 and the list from 0, so this check must come before mutable_list.
  if (index < 1 || index > kPlans) return session.Refuse(CHANGE_EQUIPMENT_PLANS_REQ, "There is no such plan.");
  EquipChgPlan& plan = *store.plans.mutable_list(index - 1);
  if (operation == UNLOCK_EQUIP_PLAN) {
    const auto [number, vipLevel, price] = At(GetNumbers(GetConstText("Equipment_record_pay")), index);
    if (plan.isunlock() || vipLevel > session.role->user.vip().curlevel())
      return session.Refuse(CHANGE_EQUIPMENT_PLANS_REQ, "This plan is not for sale.");
    if (!PayDiamonds(session, CHANGE_EQUIPMENT_PLANS_REQ, price)) return;
    // A plan that was just bought passes on to the answer below. For a locked plan, unlocking is
    // the one operation that gets this far.
    plan.set_isunlock(true);
  } else if (!plan.isunlock()) {
    return session.Refuse(CHANGE_EQUIPMENT_PLANS_REQ, "This plan is locked.");
  }
  if (operation == CHANGE_PLAN_NAME) plan.set_name(request.name());
  if (operation == SAVE_EQUIP_PLAN) {
    plan.clear_equipidlist();
    for (const ProEquipment& gear : store.gear.equiplist()) {
      if (!gear.pos()) continue;
      protocol::EquipSimpleInfo& kept = *plan.add_equipidlist();
      kept.set_pos(gear.pos());
      // This is the ID of the piece itself, not its kind. An upgrade keeps it, so the plan still
      // finds the piece afterwards.
      kept.set_equipid(gear.id());
    }
  }
  // Pieces that no longer exist are skipped, and positions that the plan doesn't mention keep what
  // they hold. If PutOn displaces a piece that comes later in the plan, that piece gets its place
  // in its own turn.
  if (operation == USE_EQUIP_PLAN)
    for (const protocol::EquipSimpleInfo& kept : plan.equipidlist())
      if (ProEquipment* gear = FindGear(session, kept.equipid())) PutOn(session, *gear, kept.pos());
  protocol::ChangePlanAck answer;
  answer.set_optype(operation);
  *answer.mutable_plan() = plan;
  session.Send(CHANGE_EQUIPMENT_PLANS_ACK, answer);
}

void Dissolve(Session& session, const protocol::SingleInt32& request) {
  const ProEquipment* gear = FindGear(session, request.id());
  if (!gear || gear->pos() || gear->status() == EQUIP_STATUS_FORGE || gear->runelist_size())
    return session.Refuse(EPUIP_DECOMPOSE_REQ, "It can't be dissolved now.");
  const ItemList materials = GetItemList(RowOf(GearID(*gear)).GetChar("Upgrade"));
  // The copy is needed because `gear` points into the list and is invalid after the erasure, while
  // TellGear still has to send the piece.
  const ProEquipment gone = *gear;
  auto& list = *GearOf(session).gear.mutable_equiplist();
  list.erase(std::ranges::find(list, gone.id(), &ProEquipment::id));
  TellGear(session, gone, EQUIPMENT_GONE);
  protocol::ProItemInfo given;
  // Gives back the first material of the piece's own row. If the row lists none, the answer is
  // empty.
  if (!materials.empty()) {
    given.set_id(materials.front().id);
    given.set_amount(materials.front().count);
    GiveItem(session, given.id(), given.amount());
  }
  session.Send(EPUIP_DECOMPOSE_ACK, given);
}

// ---- The forge

struct Cost {
  ItemList materials;
  int resource = 0;
  int64_t amount = 0;
};
Cost CostOf(int gearID) {
  const auto price = Split(RowOf(gearID).GetChar("Coin_Cost"), '#');
  // "4#500" means 500 of resource 4; without a second part the amount is 0.
  return {GetItemList(RowOf(gearID).GetChar("Upgrade")), ToInt(price[0]), price.size() > 1 ? ToInteger(price[1]) : 0};
}

// Adds the items that pay for a material to `taken`. Four items of the next lower quality replace a missing one. Returns
// false if the player has too few.
bool CollectMaterial(const Role& role, int item, int64_t count, ItemList& taken) {
  // Example: 2 of item 20103 are needed, and the player has 1, plus 3 of 20102 and 4 of 20101. The
  // missing one becomes 4 of 20102, of which one is missing and becomes 4 of 20101. All three
  // entries land in `taken`.
  const int64_t held = std::min<int64_t>(role.ItemAmount(item), count);
  if (held) taken.push_back({item, held});
  if (held == count) return true;
  // The last two digits are the quality, so the search ends at 1. On failure `taken` holds a
  // partial list that the caller must discard.
  return item % 100 > 1 && CollectMaterial(role, item - 1, (count - held) * 4, taken);
}

// An order with an ID upgrades that piece by one quality, from 1303 to 1304. Without an ID it
// makes a new piece of quality 1: kind 13 gives 1301. The result is 0 if the piece is not found.
int ForgedGearID(Session& session, const protocol::ProEquipProg& forge) {
  if (!forge.id()) return forge.equipid() * 100 + 1;
  const ProEquipment* upgraded = FindGear(session, forge.id());
  return upgraded ? GearID(*upgraded) + 1 : 0;
}

void FinishForging(Session& session, const protocol::ProEquipProg& forge) {
  GearStore& store = GearOf(session);
  // Must be read before SetQuality, since the target of an upgrade is derived from the piece's
  // present quality.
  const int gearID = ForgedGearID(session, forge);
  // Frees the forge. `forge` must therefore not refer to store.forge, or the ID read below would
  // be lost.
  store.forge.Clear();
  ProEquipment* gear = FindGear(session, forge.id());
  const int change = gear ? EQUIPMENT_CHANGED : EQUIPMENT_GAINED;
  if (!gear) *(gear = store.gear.add_equiplist()) = MakeGear(store, gearID);
  SetQuality(*gear, gearID);
  gear->clear_status();
  TellGear(session, *gear, change);
  SendForge(session);
  protocol::SingleInt32 done;
  done.set_id(static_cast<int>(gear->id()));
  session.Send(EQUIPMENT_COMPLETE_NTF, done);
}

void Forge(Session& session, const protocol::EquipUpgrade& request) {
  GearStore& store = GearOf(session);
  protocol::ProEquipProg forge;
  request.type() == EQUIP_COMPOSE ? forge.set_equipid(request.equipid()) : forge.set_id(request.id());
  const int gearID = ForgedGearID(session, forge);
  const DataRow row = RowOf(gearID);
  // A set progend marks the forge as busy. A missing row also covers a piece that has no higher
  // quality.
  if (!row || row.GetInt("Not_forgable") || store.forge.progend())
    return session.Refuse(EQUIPMENT_UPGRADE_REQ, "The forge can't do this now.");
  const Cost cost = CostOf(gearID);
  ItemList taken;
  for (const ItemCount& material : cost.materials)
    if (!CollectMaterial(*session.role, material.id, material.count, taken))
      return session.Refuse(EQUIPMENT_UPGRADE_REQ, "You have too few materials.");
  const int64_t seconds = static_cast<int64_t>(row.GetInt("Forging_Time") * BonusesOf(session).equipbonus());
  // With a cost of 500 and 300 held, 200 are missing. An instant order pays for them in diamonds,
  // and GiveResource below gets 200 - 500 = -300, which is what the player holds.
  const int64_t missing = cost.amount - std::min(cost.amount, session.role->Amount(cost.resource));
  constexpr Numbered<std::string_view, 5> kColumns{{"INT_Food", "INT_Wood", "", "INT_Iron", "INT_Coin"}};
  const int64_t diamonds =
      TimeConvertToDiamond(seconds) + (missing ? ResConvertToDiamond(kColumns[cost.resource], missing) : 0);
  if (missing && !request.instant()) return session.Refuse(EQUIPMENT_UPGRADE_REQ, "You have too few resources.");
  // Payment is the last check, so a refused order costs nothing; items and resources are taken
  // after it.
  if (request.instant() && !PayDiamonds(session, EQUIPMENT_UPGRADE_REQ, diamonds)) return;
  GiveResource(session, cost.resource, missing - cost.amount);
  for (const ItemCount& item : taken) GiveItem(session, item.id, -item.count);
  if (request.instant()) {
    FinishForging(session, forge);
  } else {
    forge.set_progstart(zgame::DeviceTime());
    forge.set_progend(zgame::DeviceTime() + seconds * 1000);
    store.forge = forge;
    if (ProEquipment* upgraded = FindGear(session, forge.id())) {
      // Keeps Dissolve from removing the piece while the forge works on it.
      upgraded->set_status(EQUIP_STATUS_FORGE);
      TellGear(session, *upgraded, EQUIPMENT_CHANGED);
    }
    SendForge(session);
  }
  session.Send(EQUIPMENT_UPGRADE_ACK, protocol::MaterialCompose());
}

void Cancel(Session& session) {
  GearStore& store = GearOf(session);
  if (!store.forge.progend()) return session.Refuse(EQUIPMENT_UPGRADE_CACEL_REQ, "Nothing is being forged.");
  // The refund follows the recipe, not the items that were taken: four of 20102 that replaced one
  // 20103 come back as one 20103.
  const Cost cost = CostOf(ForgedGearID(session, store.forge));
  for (const ItemCount& material : cost.materials) GiveItem(session, material.id, material.count);
  GiveResource(session, cost.resource, cost.amount);
  if (ProEquipment* upgraded = FindGear(session, store.forge.id())) {
    upgraded->clear_status();
    TellGear(session, *upgraded, EQUIPMENT_CHANGED);
  }
  store.forge.Clear();
  SendForge(session);
  session.Send(EQUIPMENT_UPGRADE_CACEL_ACK);
}

void Update(Session& session) {
  // A copy, because FinishForging clears the stored order while it still reads its argument.
  const protocol::ProEquipProg forge = GearOf(session).forge;
  if (forge.progend() && forge.progend() <= zgame::DeviceTime()) FinishForging(session, forge);
}

bool Hurry(Session& session, int, int64_t milliseconds) {
  protocol::ProEquipProg& forge = GearOf(session).forge;
  if (!forge.progend()) return false;
  // The end may now lie in the past; Update then finishes the piece in its next run.
  forge.set_progend(forge.progend() - milliseconds);
  SendForge(session);
  return true;
}

// ---- Effects of items

int64_t& BlessedUntil(Session& session) { return session.role->records.Of<int64_t>("blessedTemple"); }
void BlessTemple(Session& session, const DataRow& item, int count) {
  int64_t& end = BlessedUntil(session);
  // Adds to a blessing that still runs, or starts from now if it is over. With 10 minutes left,
  // two items of 3600 seconds give 130 minutes.
  end = std::max(end, zgame::DeviceTime()) + item.GetInt64("INT_OpValue") * 1000 * count;
}
void TeachGod(Session& session, const DataRow& item, int count) {
  protocol::SyncGodInfo& god = GearOf(session).god;
  const int times = BlessedUntil(session) > zgame::DeviceTime() ? 2 : 1;
  god.set_exp(god.exp() + item.GetInt64("INT_OpValue") * count * times);
  // Experience counts from the current level, and a row holds what its level costs. If level 2
  // costs 50 and level 3 costs 120, a god of level 1 with 140 reaches level 2 and keeps 90. At the
  // top level there is no next row, and the experience just grows.
  while (const DataRow next = GetGameData(DataFileGodLevel, god.level() + 1)) {
    if (god.exp() < next.GetInt64("INT_Exp")) break;
    god.set_exp(god.exp() - next.GetInt64("INT_Exp"));
    god.set_level(god.level() + 1);
  }
  SendGod(session);
}

void MakeRoomForGear(Session& session, const DataRow& item, int count) {
  protocol::EquipmentList& gear = GearOf(session).gear;
  gear.set_cellnum(gear.cellnum() + item.GetInt("INT_OpValue") * count);
  protocol::SingleInt32 cells;
  cells.set_id(gear.cellnum());
  session.Send(UPDATE_EQUIP_CELL, cells);
}
}  // namespace

// The optional tells a store that was never made from an empty one, so the starting gear and
// materials are given once per role.
GearStore& GearOf(Session& session) {
  auto& store = session.role->records.Of<std::optional<GearStore>>("Gear");
  if (store) return *store;
  const bool isGrown = session.practice.world.beginning == Beginning::Grown;
  FillNewStore(store.emplace(), *session.role, isGrown);
  const int times = isGrown ? 8 : 1;  // one set of materials is enough for the first pieces
  for (const auto& [item, count] : {std::pair(20101, 10), {20201, 10}, {20301, 4}, {20401, 6}, {20501, 8}, {501, 2}})
    GiveItem(session, item, count * times);
  return *store;
}

// Returns null for an unknown ID, including the 0 of a forge order for a new piece. The pointer
// leads into the store, so changes through it are kept.
ProEquipment* FindGear(Session& session, int64_t id) {
  auto& list = *GearOf(session).gear.mutable_equiplist();
  const auto gear = std::ranges::find(list, id, &ProEquipment::id);
  return gear == list.end() ? nullptr : &*gear;
}

// Call it after the change, since the bonuses are computed from the store. The piece itself may
// already be gone from the list, as in Dissolve.
void TellGear(Session& session, const ProEquipment& gear, int change) {
  protocol::EquipmentUpdate update;
  update.set_type(change);
  *update.mutable_equip() = gear;
  session.Send(EQUIPMENT_UPDATE_NTF, update);
  SendBonuses(session);
}

// Only builds the piece and uses up an ID; the caller must add it to the list.
ProEquipment MakeGear(GearStore& store, int gearID) {
  ProEquipment gear;
  gear.set_id(++store.lastID);
  gear.set_holenum(1);
  SetQuality(gear, gearID);
  return gear;
}

void AddRune(GearStore& store, int id) {
  protocol::RuneInfo& rune = *store.runes.add_list();
  rune.set_uuid(++store.lastID);
  rune.set_id(id);
  rune.set_quality(GetGameData(DataFileEquipmentRunes, id).GetInt("Quality"));
}

ANSWERS(Gear) {
  Bonus_On(&GearBonus);
  Queue_On(enProgType_Equip, &Hurry);
  Item_On(kBlessTemple, &BlessTemple);
  Item_On(ITEM_OP_GOD_EXPERIENCE, &TeachGod);
  Item_On(kRoomForGear, &MakeRoomForGear);
  answers.atLogin.push_back(&SendAll);
  answers.everyFrame.push_back(&Update);
  answers.Add(EQUIPMENT_WEAR_REQ, &Wear);
  answers.Add(SET_HERO_REQ, &SetHero);
  answers.Add(CHANGE_EQUIPMENT_PLANS_REQ, &ChangePlan);
  answers.Add(EPUIP_DECOMPOSE_REQ, &Dissolve);
  answers.Add(EQUIPMENT_UPGRADE_REQ, &Forge);
  answers.Add(EQUIPMENT_UPGRADE_CACEL_REQ, &Cancel);
}

}  // namespace practice
