/*
 * Manages the constellations in a player's bag and on the heroes, and computes the bonuses they
 * give. Each constellation is stored in one of two maps, and equipping or taking it off moves it
 * to the other under the same unique ID. HandleOperation finds the constellation, passes the
 * request on, and then either refuses it with the reason or sends the bag, the hero's
 * constellations and the bonuses. SendBag also hands out the first constellations, as long as no
 * unique ID has been used.
 */
#include "practice/Stars.h"

#include "Constellation/Buffs.h"
#include "Enum/Cmd.h"
#include "Enum/Constellation.h"
#include "Enum/DataFile.h"
#include "core/GameData.h"
#include "core/Number.h"
#include "core/Text.h"
#include "host/Clock.h"
#include "practice/Bag.h"
#include "practice/Bonuses.h"
#include "practice/Purse.h"
#include "practice/Session.h"
#include "protobuf/gear3.pb.h"
#include "protobuf/hero.pb.h"

// Constellations are equipment of heroes. Each is either in the player's bag or equipped by a hero.
namespace practice {
namespace {
using protocol::StarEquip;
constexpr int kRoomForStars = 172;  // INT_OpType of items that enlarge the bag
constexpr int kCapacityItem = 145, kRoom = 50;

// `room` limits only the constellations in the bag; equipped ones don't count. `last` only grows,
// so the ID of a consumed constellation isn't used again.
struct Bag {
  std::map<int64_t, StarEquip> stars;              // in the bag, by unique ID
  std::map<int, std::map<int, StarEquip>> heroes;  // equipped, by hero ID and position
  int64_t last = 0;                                // the last unique ID
  int room = kRoom;
  int order = STAR_SORT_TYPE_STAR_HIGH;
};
void Keep(Saved& saved, Bag& bag) { KEEP_ALL(saved, bag, stars, heroes, last, room, order); }
Bag& BagOf(Session& session) { return session.role->records.Of<Bag>("constellations"); }

// The level of a hero's bond: 1 if the constellations in all positions have at least 3 stars, 2 with 5 stars, 3 with 6.
constexpr int kPlaces = 6, kQualities[] = {3, 5, 6};
int BondLevel(const std::map<int, StarEquip>& worn) {
  const auto reached = [&](int quality) {
    // An empty position prevents any bond, because all six have to reach the number of stars.
    return std::ranges::count_if(worn, [=](const auto& place) { return place.second.star() >= quality; }) == kPlaces;
  };
  // The limits rise, so the number of limits reached is the level. If the weakest of six
  // constellations has 5 stars, the limits 3 and 5 are reached, which gives level 2.
  return static_cast<int>(std::ranges::count_if(kQualities, reached));
}
// Returns the bonuses in percent, by attribute.
std::map<int, int> BondBuffs(int level) {
  // Level 2 gives 4 percent for the first attribute and 5 percent for the next one.
  if (!level) return {};
  return {{kInfantryAttack, 2 * level}, {kInfantryAttack + 1, 2 * level + 1}};
}

// Adds up the bonuses of the hero's constellations, of their sets and of the bond.
double StarBonus(const Role& role, int hero, int attribute) {
  const Bag& bag = role.records.Of<Bag>("constellations");
  const auto all = bag.heroes.find(hero);
  if (all == bag.heroes.end()) return 0;
  // Asking the map for an attribute it doesn't have yields 0, so no check is needed.
  double percent = BondBuffs(BondLevel(all->second))[attribute], ofSets = 0;
  std::map<int, int> sets;
  for (const auto& [place, star] : all->second) {
    percent += Constellation_GetConsPropsMap(star)[attribute];
    // Counts the equipped pieces of each set for the loop below.
    ++sets[GetGameData(DataFileStars, star.id()).GetInt("Set")];
  }
  // The effects add up: four pieces of a set give the effect for two as well as the one for four.
  for (const auto& [set, count] : sets)
    for (const auto& [pieces, column] : {std::pair{2, "Set2Effect"}, {4, "Set4Effect"}})
      if (count >= pieces)
        ofSets += BonusIn(
            GetGameData(DataFileStarsEffect, GetGameData(DataFileStarsSet, set).GetInt(column)).GetChar("MarchEffect"),
            attribute);
  // The bond and the single constellations count in percent, the sets in fractions: 12 percent and
  // 0.05 make 0.17.
  return percent / 100 + ofSets;
}

int PositionOf(const StarEquip& star) { return GetGameData(DataFileStars, star.id()).GetInt("position"); }

// Doesn't check the room in the bag. The returned reference stays valid while others are added,
// but not after this constellation is erased.
StarEquip& Add(Bag& bag, int id, int star, int level = 1) {
  StarEquip& added = bag.stars[++bag.last];
  added.set_uuid(bag.last);
  added.set_id(id);
  added.set_star(star);
  added.set_level(level);
  const int effect = GetGameData(DataFileStars, id).GetInt("PreviewEffect");
  constexpr int kAttributes = 6;  // constellations without a fixed attribute get one of these
  // Without a fixed attribute, the unique ID picks one from 1 to 6: ID 7 gives 1 + 7 % 6 = 2.
  added.set_propid(effect ? effect : 1 + static_cast<int>(bag.last % kAttributes));
  return added;
}

// Each player starts with one constellation. A grown player has many more, and some of them are equipped or locked.
void GiveFirstStars(Session& session, Bag& bag) {
  // This also raises `last` above 0, which keeps SendBag from giving the first constellations
  // again.
  Add(bag, 1, 1);
  if (session.practice.world.beginning != Beginning::Grown) return;
  // Spreads the IDs over 1 to 72 without repeating one: the step of 7 has no common divisor with
  // 72. Stars run from 1 to 5 and levels from 1 to 4.
  for (int i = 0; i < 40; ++i) Add(bag, 1 + i * 7 % 72, 1 + i % 5, 1 + i % 4);
  // More of the first kind, since Enhance accepts only materials of the same kind.
  for (int i = 0; i < 3; ++i) Add(bag, 1, 2);
  Add(bag, 1, 4, 3).set_islock(true);
  for (const int id : {1, 2, 3}) {
    // Has to be a copy, because the next line erases the original from the bag. Adding it there
    // first gives it a unique ID.
    StarEquip star = Add(bag, id, 3, 5);
    bag.stars.erase(star.uuid());
    star.set_isequiped(true);
    bag.heroes[session.role->heroes.list(0).id()][PositionOf(star)] = star;
  }
  GiveItem(session, 134, 20);
  GiveItem(session, kCapacityItem, 2);
}

void SendBag(Session& session) {
  Bag& bag = BagOf(session);
  if (!bag.last) GiveFirstStars(session, bag);
  std::vector<const StarEquip*> sorted;
  for (const auto& [uuid, star] : bag.stars) sorted.push_back(&star);
  // The order, counted from 1, selects the key: most stars, fewest stars, highest level, position
  // or ID. Equal constellations stay in the order of their unique IDs, because the sort is stable.
  std::ranges::stable_sort(sorted, {}, [&](const StarEquip* star) {
    const std::array keys{-star->star(), star->star(), -star->level(), PositionOf(*star), star->id()};
    return keys[(bag.order - 1) % keys.size()];
  });
  protocol::StarEquipInBagList list;
  for (const StarEquip* star : sorted) *list.add_list() = *star;
  list.set_cap(bag.room);
  list.set_sorttype(bag.order);
  session.Send(STAR_EQUIP_INBAG_NTF, list);
}
void SetOrder(Session& session, const protocol::SingleInt32& order) {
  // The limits also keep the index in SendBag from becoming negative.
  BagOf(session).order = std::clamp<int>(order.id(), STAR_SORT_TYPE_STAR_HIGH, STAR_SORT_TYPE_TYPE_HIGH);
  SendBag(session);
}

// Items that would exceed the largest size of the bag are returned.
void AddCapacity(Session& session, const zgame::DataRow& item, int count) {
  Bag& bag = BagOf(session);
  const int more = item.GetInt("INT_OpValue");
  // Uses only as many items as fit completely. With a limit of 200, room for 180 and 10 places per
  // item, 2 of 5 items are used and 3 are returned.
  const int used = std::clamp((GetConstInt("Max_Stars_Cell") - bag.room) / more, 0, count);
  if (used < count) GiveItem(session, item.GetInt("ID"), count - used);
  bag.room += used * more;
  protocol::StarEquipInBagOp change;
  change.set_optype(STAR_EQUIP_CAP_EXPANSION);
  change.set_cap(bag.room);
  session.Send(STAR_EQUIP_INBAG_CHG_NTF, change);
}

template <class List>
void AddWorn(Bag& bag, int hero, List& list) {
  for (const auto& [place, star] : bag.heroes[hero]) *list.Add() = star;
}
void SendWorn(Session& session, const protocol::EquipedStarInfoReq& request) {
  protocol::EquipedStarInfoAck answer;
  answer.set_heroid(request.heroid());
  AddWorn(BagOf(session), request.heroid(), *answer.mutable_star());
  session.Send(STAR_EQUIPED_INFO_ACK, answer);
}

// ---- Operations. Each returns why it failed, or "".

// Moves an equipped constellation back into the bag. This costs one item per star.
std::string Unequip(Session& session, Bag& bag, int hero, int place, int item) {
  const auto worn = bag.heroes[hero].find(place);
  // An empty position isn't an error, so Equip can call this without looking first.
  if (worn == bag.heroes[hero].end()) return "";
  // A copy, since the entry is erased before the constellation is put into the bag.
  StarEquip star = worn->second;
  // When Equip replaces a constellation, the new one is still in the bag at this point. An
  // exchange therefore needs one free place.
  if (static_cast<int>(bag.stars.size()) >= bag.room) return "There is no room for it in your bag.";
  // Both checks come before the payment, so a failure changes nothing. A constellation with 4
  // stars costs 4 items.
  if (session.role->ItemAmount(item) < star.star()) return "You have too few items to take it off.";
  GiveItem(session, item, -star.star());
  bag.heroes[hero].erase(worn);
  star.set_isequiped(false);
  bag.stars[star.uuid()] = star;
  return "";
}

std::string Equip(Session& session, Bag& bag, const protocol::StarEquipOpReq& request) {
  const auto held = bag.stars.find(request.uuids(0));
  if (held == bag.stars.end() || !session.role->Hero(request.heroid())) return "This constellation isn't in your bag.";
  StarEquip star = held->second;
  // Clears the position first. If that fails, the new constellation stays in the bag and the old
  // one on the hero.
  if (const std::string why = Unequip(session, bag, request.heroid(), PositionOf(star), request.itemid()); !why.empty())
    return why;
  bag.stars.erase(star.uuid());
  star.set_isequiped(true);
  bag.heroes[request.heroid()][PositionOf(star)] = star;
  return "";
}

// Searches the bag and then only the hero named in the request. The pointer leads into one of the
// maps and is invalid once the constellation has been moved or erased.
StarEquip* Find(Bag& bag, const protocol::StarEquipOpReq& request) {
  if (const auto held = bag.stars.find(request.uuids(0)); held != bag.stars.end()) return &held->second;
  for (auto& [place, star] : bag.heroes[request.heroid()])
    if (star.uuid() == request.uuids(0)) return &star;
  return nullptr;
}

// Returns whether all of these constellations are in the bag and not locked.
template <class List>
bool AreConsumable(const Bag& bag, const List& uuids) {
  // True for an empty list, so Enhance checks for that case itself.
  return std::ranges::all_of(uuids, [&](int64_t uuid) {
    const auto held = bag.stars.find(uuid);
    return held != bag.stars.end() && !held->second.islock();
  });
}

std::string Enhance(Bag& bag, const protocol::StarEquipOpReq& request, StarEquip& star, bool& success) {
  // A set, so that a constellation named twice counts only once.
  const std::set<int64_t> materials(request.materials().begin(), request.materials().end());
  // The constellation can't be its own material, as it would be erased while it is being enhanced.
  if (materials.empty() || materials.contains(star.uuid()) || !AreConsumable(bag, materials))
    return "These can't be used for that.";
  if (star.level() >= GetGameData(DataFileStars, star.id()).GetInt("MAXLevel")) return "It has its highest level.";
  double provided = 0;
  // Checks all materials before any is erased, so a wrong kind among them costs nothing.
  for (const int64_t uuid : materials) {
    const StarEquip& material = bag.stars[uuid];
    if (material.id() != star.id()) return "Only constellations of the same kind can be used.";
    provided += Star_Constant("Star_upgrade_value_exp", material.level()) *
                Star_Constant("Star_upgrade_star_param", material.star());
  }
  // The materials are used up whether or not the attempt succeeds.
  for (const int64_t uuid : materials) bag.stars.erase(uuid);
  const double needed =
      Star_Constant("Star_upgrade_need_exp", star.level()) * Star_Constant("Star_upgrade_star_param", star.star());
  // The chance is the provided share of the need: 30 of 40 succeeds for draws up to 75. With the
  // full need it can't fail. Bad luck isn't an error; it is reported only through `success`.
  success = zgame::Random(1, 100) <= provided / needed * 100;
  if (success) star.set_level(star.level() + 1);
  return "";
}

std::string Dissolve(Session& session, Bag& bag, const protocol::StarEquipOpReq& request) {
  // Repeated IDs are dropped here too, so each constellation pays out once.
  const std::set<int64_t> uuids(request.uuids().begin(), request.uuids().end());
  if (!AreConsumable(bag, uuids)) return "These can't be dissolved.";
  const std::vector<ItemCount> drops = GetItemList(GetConstText("StarDestroyDrop"));
  for (const int64_t uuid : uuids) {
    const StarEquip& star = bag.stars[uuid];
    // The list has one entry per number of stars: a constellation with 3 stars yields the third.
    // One with more stars than there are entries is dissolved without a reward.
    if (star.star() <= static_cast<int>(drops.size())) {
      const ItemCount& drop = drops[star.star() - 1];
      // The level multiplies the reward, and fractions are dropped: 5 items at a value of 1.5
      // become 7.
      GiveItem(session, drop.id, static_cast<int64_t>(drop.count * Star_Constant("Star_upgrade_value_exp", star.level())));
    }
    bag.stars.erase(uuid);
  }
  return "";
}

void HandleOperation(Session& session, const protocol::StarEquipOpReq& request) {
  Bag& bag = BagOf(session);
  // The first ID decides whether the request is valid at all. Only Dissolve goes on to use the
  // others.
  StarEquip* star = request.uuids().empty() ? nullptr : Find(bag, request);
  std::string why = star ? "" : "This constellation isn't yours.";
  bool success = false;
  if (star) {
    switch (request.optype()) {
      case STAR_EQUIP_OPTYPE_EQUIP: why = Equip(session, bag, request); break;
      case STAR_EQUIP_OPTYPE_UNEQUIP:
        why = Unequip(session, bag, request.heroid(), PositionOf(*star), request.itemid());
        break;
      case STAR_EQUIP_OPTYPE_LOCK: star->set_islock(true); break;
      case STAR_EQUIP_OPTYPE_UNLOCK: star->set_islock(false); break;
      case STAR_EQUIP_OPTYPE_UPGRADE: why = Enhance(bag, request, *star, success); break;
      case STAR_EQUIP_OPTYPE_DISTORY_STAR: why = Dissolve(session, bag, request); break;
    }
  }
  // After a refusal nothing else is sent, because the failed operations leave the bag and the
  // heroes unchanged.
  if (!why.empty()) return session.Refuse(STAR_EQUIP_OP_REQ, why);
  SendBag(session);
  protocol::StarEquipOpAck answer;
  answer.set_optype(request.optype());
  answer.set_heroid(request.heroid());
  answer.set_levelupres(success);
  AddWorn(bag, request.heroid(), *answer.mutable_stars());
  session.Send(STAR_EQUIP_OP_ACK, answer);
  // Levels and equipped constellations may have changed, and StarBonus depends on both.
  SendBonuses(session);
}

void SendBond(Session& session, const protocol::HeroIdInfo& request) {
  protocol::StarBondInfo bond;
  // Sends the level that the hero has now, followed by the bonuses of all three levels, reached or
  // not.
  bond.set_level(BondLevel(BagOf(session).heroes[request.heroid()]));
  for (int level = 1; level <= static_cast<int>(std::size(kQualities)); ++level) {
    protocol::LevelBuff& entry = *bond.add_levelbufflist();
    entry.set_levelid(level);
    for (const auto& [attribute, percent] : BondBuffs(level)) {
      protocol::BuffKV& buff = *entry.add_bufflist();
      buff.set_key(attribute);
      buff.set_value(percent);
    }
  }
  session.Send(STAR_BOND_INFO_ACK, bond);
}
}  // namespace

// Adds the constellation at level 1 even if the bag is full, and sends just this change instead of
// the whole bag.
void GiveStar(Session& session, int id, int star) {
  protocol::StarEquipInBagOp change;
  change.set_optype(STAR_EQUIP_ADD);
  *change.add_list() = Add(BagOf(session), id, star);
  session.Send(STAR_EQUIP_INBAG_CHG_NTF, change);
}

ANSWERS(Stars) {
  HeroBonus_On(&StarBonus);
  answers.Add(STAR_EQUIPED_INFO_REQ, &SendWorn);
  answers.Add(STAR_EQUIP_OP_REQ, &HandleOperation);
  answers.Add(STAR_EQUIP_SORT_CHG_REQ, &SetOrder);
  answers.Add(STAR_BOND_INFO_REQ, &SendBond);
  Item_On(kRoomForStars, &AddCapacity);
  answers.atLogin.push_back(&SendBag);
}

}  // namespace practice
