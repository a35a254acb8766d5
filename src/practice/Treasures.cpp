/*
 * Keeps the treasures of a role in one map by id, inside the role's records, and answers the
 * requests that change them. Raising a level or a star and exchanging fragments check their limits
 * first, then take items through the purse, and only then grant the result. TreasureBonus,
 * registered with Bonus_On, works out the bonuses from the map whenever it is called, so no total
 * has to be kept in step. Handlers that change levels or stars call SendBonuses after the change.
 * Bond levels are likewise derived from the stars and never stored.
 */
#include "practice/Treasures.h"

#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Halidom/Bag.h"
#include "Halidom/Buffs.h"
#include "Halidom/Collections.h"
#include "Halidom/Growth.h"
#include "core/GameData.h"
#include "core/Number.h"
#include "practice/Bonuses.h"
#include "practice/Purse.h"
#include "practice/Session.h"
#include "protobuf/titan3.pb.h"

// The treasures of a player. They are composed from fragments, level up with experience, and star up with more fragments.
namespace practice {
namespace {
using protocol::HalidomInfo;
using Treasures = std::map<int, HalidomInfo>;

// The auto parameter lets one function serve both Role and const Role, which BondLevel and
// TreasureBonus need.
auto& TreasuresOf(auto& role) { return role.records.template Of<Treasures>("treasures"); }
HalidomInfo* Find(Role& role, int id) {
  const auto found = TreasuresOf(role).find(id);
  return found == TreasuresOf(role).end() ? nullptr : &found->second;
}
// For an id that is already in the map this resets level and star but leaves experience and status
// alone, so callers that must not overwrite a treasure look it up first.
HalidomInfo& Add(Role& role, int id, int level, int star) {
  HalidomInfo& treasure = TreasuresOf(role)[id];
  treasure.set_id(id);
  treasure.set_level(level);
  treasure.set_starlv(star);
  return treasure;
}

// Gives treasures in different states: new, growing, ready to awaken, and awakened. Also gives fragments to exchange and to
// compose others, and items to level and star them up.
void GiveGrownTreasures(Session& session) {
  Role& role = *session.role;
  Add(role, 1, 1, 0);
  Add(role, 2, 6, 3).set_exp(1200);
  Add(role, 3, 15, 5);
  Add(role, 5, 15, 5).set_status(1);
  Add(role, 7, 15, 6);
  for (const auto& [item, count] : std::initializer_list<std::pair<int, int>>{{5301, 15},
                                                                              {5302, 80},
                                                                              {5303, 90},
                                                                              {5304, 31},
                                                                              {5305, 65},
                                                                              {5306, 12},
                                                                              {5307, 40},
                                                                              {19401, 30},
                                                                              {19402, 12},
                                                                              {19403, 4},
                                                                              {19406, 200},
                                                                              {19407, 12},
                                                                              {19408, 12},
                                                                              {19409, 3},
                                                                              {19410, 1},
                                                                              {19412, 12},
                                                                              {19413, 20},
                                                                              {19414, 3}})
    GiveItem(session, item, count);
}

// Returns the bond level of a collection: 1 if the player has all its treasures, 2 if each has at least 3 stars, 3 if each
// has at least 5. Returns 0 if a treasure is missing.
int BondLevel(const Role& role, const zgame::DataRow& collection) {
  // The weakest member decides. With stars of 4 and 3 the minimum is 3, which meets the thresholds
  // 0 and 3, so the level is 2. A missing member counts as -1, which fails even the threshold 0
  // and gives level 0.
  constexpr int kStarsOf[] = {0, 3, 5};
  int stars = kStars;
  for (const int member : Halidom_GroupMembers(collection)) {
    const auto treasure = TreasuresOf(role).find(member);
    stars = std::min(stars, treasure == TreasuresOf(role).end() ? -1 : treasure->second.starlv());
  }
  return static_cast<int>(std::ranges::count_if(kStarsOf, [=](int needed) { return stars >= needed; }));
}

// Sums the bonus of one attribute over all treasures and collections. The star buff isn't added
// but multiplies the level buffs, while collection buffs count once.
double TreasureBonus(const Role& role, int attribute) {
  if (TreasuresOf(role).empty()) return 0;
  double bonus = 0;
  const auto add = [&](const TreasureBuffs& buffs, double times) {
    // Percentages become fractions: an amount of 5 percent with a factor of 2 adds 0.1, and a
    // plain amount of 5 adds 10.
    for (const TreasureBuff& buff : buffs)
      if (buff.id == attribute) bonus += buff.amount * times / (buff.percent ? 100 : 1);
  };
  for (const auto& [id, treasure] : TreasuresOf(role))
    add(HalidomDetail_GetLevelBuff(id, treasure.level()), HalidomDetail_GetStarBuff(id, treasure.starlv()));
  for (const auto& [id, row] : Halidom_GetCollectData()) add(Halidom_BuffsInForce(id, BondLevel(role, row)), 1);
  return bonus;
}

void SendList(Session& session) {
  // The flag is set at the first call whatever the beginning of the world is, so a role gets the
  // grown treasures at most once, and not at all if its first list was sent in another kind of
  // world.
  const bool hasThem = std::exchange(session.role->records.Of<bool>("treasuresMet"), true);
  if (!hasThem && session.practice.world.beginning == Beginning::Grown) GiveGrownTreasures(session);
  protocol::ProTitanList list;
  // The list holds another message type than HalidomInfo, so each treasure is copied through its
  // serialized bytes. This works only while both types use the same field numbers and wire types.
  for (const auto& [id, treasure] : TreasuresOf(*session.role))
    list.add_list()->ParseFromString(treasure.SerializeAsString());
  session.Send(HALIDOM_LIST_NTF, list);
  SendBonuses(session);
}

// Sends every collection, including those with bond level 0.
void SendBonds(Session& session) {
  protocol::HalidomBondList bonds;
  for (const auto& [id, row] : Halidom_GetCollectData()) {
    protocol::HalidomBondInfo& bond = *bonds.add_info();
    bond.set_id(id);
    bond.set_bondlevel(BondLevel(*session.role, row));
  }
  session.Send(HALIDOM_BOND_LIST_ACK, bonds);
}

Treasure AsTreasure(const HalidomInfo& treasure) { return Treasure_Of(treasure); }

void RaiseLevel(Session& session, const protocol::HalidomLevelReq& request) {
  HalidomInfo* treasure = Find(*session.role, request.id());
  // Both lambdas read the treasure through the captured pointer, so they follow its level as it
  // rises. They must not be called before the null check, which is why that comes first in the
  // condition below.
  const auto next = [&] { return Treasure_LevelRow(treasure->id(), treasure->level() + 1).GetInt64("NeedExp"); };
  const auto canLevelUp = [&] { return treasure->level() < Treasure_LevelCap(AsTreasure(*treasure)) && next() > 0; };
  if (!treasure || !canLevelUp()) return session.Refuse(HALIDOM_LEVEL_REQ, "This treasure has its highest level.");
  int64_t gained = treasure->exp();
  const int before = treasure->level();
  const std::vector<int> one{request.itemid()}, all(std::begin(m_ExpItemList), std::end(m_ExpItemList));
  // In automatic mode the items are tried in the order of m_ExpItemList, and the level doesn't
  // change during this loop, so they are spent toward one level only.
  for (const int item : request.auto_() ? all : one) {
    const int brings = GetGameData(DataFileItem, item).GetInt("INT_OpValue"), held = session.role->ItemAmount(item);
    const int64_t missing = next() - gained;
    // The search in the list matters for a single requested item, which might not be one that
    // gives experience.
    if (!TableFind(all, item) || held <= 0 || missing <= 0) continue;
    // Rounds up to the number of items that fills the gap, limited by what the player holds. If
    // 250 is missing and an item brings 100, then (250 + 99) / 100 = 3 are needed; with 2 held,
    // both are used and the next item has to fill the remaining 50.
    const int used = request.auto_() ? static_cast<int>(std::min<int64_t>(held, (missing + brings - 1) / brings)) : 1;
    GiveItem(session, item, -used);
    gained += int64_t{brings} * used;
  }
  // Unchanged experience means that no item was used, so refusing here costs the player nothing.
  if (gained == treasure->exp()) return session.Refuse(HALIDOM_LEVEL_REQ, "You have nothing that gives it experience.");
  // One large item can pay for several levels. If the next two levels need 100 and 150, then 300
  // experience raises both and leaves 50.
  while (canLevelUp() && gained >= next()) {
    gained -= next();
    treasure->set_level(treasure->level() + 1);
  }
  // At the highest level there is nothing to save for, so the rest is dropped.
  treasure->set_exp(canLevelUp() ? gained : 0);
  if (treasure->level() > before) SendBonds(session);
  session.Send(HALIDOM_LEVEL_ACK, *treasure);
  SendBonuses(session);
}

// Adds a star, or composes the treasure if the player doesn't have it.
void RaiseStar(Session& session, const protocol::SingleInt32& request) {
  const zgame::DataRow row = GetGameData(DataFileTreasureBase, request.id());
  HalidomInfo* treasure = Find(*session.role, request.id());
  // The star that is asked for: one more than now, or 0 when the treasure is still to be composed.
  const int star = treasure ? treasure->starlv() + 1 : 0, quality = row.GetInt("Type");
  // Above the normal stars, the blessing stars also require that the treasure can awaken.
  const bool mayRise = !treasure || star <= Treasure_MaxStar(quality) ||
                       (star <= Treasure_MaxBlessing(quality) && Treasure_CanAwaken(AsTreasure(*treasure)));
  if (!row || !mayRise) return session.Refuse(HALIDOM_STAR_LEVEL_REQ, "This treasure can't get another star now.");
  const std::vector<ItemCount> cost =
      treasure ? Treasure_StarCost(request.id(), star) : std::vector<ItemCount>{Treasure_Pieces(row)};
  if (!PayItems(session, HALIDOM_STAR_LEVEL_REQ, cost)) return;
  // Nothing is changed until the payment has succeeded. A composed treasure starts at level 1, and
  // the star set below is then 0 as well.
  HalidomInfo& raised = treasure ? *treasure : Add(*session.role, request.id(), 1, 0);
  raised.set_starlv(star);
  SendBonds(session);
  session.Send(HALIDOM_STAR_LEVEL_ACK, raised);
  SendBonuses(session);
}

void ToggleLike(Session& session, const protocol::SingleInt32& request) {
  HalidomInfo* treasure = Find(*session.role, request.id());
  if (!treasure) return session.Refuse(HALIDOM_COLLECT_REQ, "This treasure isn't yours.");
  treasure->set_status(treasure->status() ? 0 : 1);
  // The answer repeats the request and doesn't carry the new status.
  session.Send(HALIDOM_COLLECT_ACK, request);
}

// Exchanges the spare fragments of a treasure that has all levels and normal stars for shards of its quality.
void Exchange(Session& session, const protocol::HalidomPieceInfo& request) {
  const zgame::DataRow row = Halidom_SetGroup(request.pieceid());
  const HalidomInfo* treasure = Find(*session.role, row.GetInt("ID"));
  // The count in the request is the number of shards wanted, not of fragments paid.
  const int quality = row.GetInt("Type"), item = HalidomDetail_GetItemID(quality), times = request.piecenum();
  if (!treasure || !Treasure_IsFull(AsTreasure(*treasure)) || !item || times <= 0)
    return session.Refuse(HALIDOM_EXCHANGE_PIECE_REQ, "These fragments can't be exchanged.");
  // At a rate of 10, for example, 3 shards cost 30 fragments. The product is taken in 64 bits so
  // that a large count can't overflow. Counts of zero or less have been refused above, so the cost
  // can't turn negative.
  const int64_t pieces = int64_t{times} * Treasure_ExchangeRate(quality);
  if (!PayItems(session, HALIDOM_EXCHANGE_PIECE_REQ, {{request.pieceid(), pieces}})) return;
  GiveItem(session, item, times);
  session.Send(HALIDOM_EXCHANGE_PIECE_ACK, protocol::SingleInt32());
}
}  // namespace

// The lookup has to precede Add, which would set an owned treasure back to level 1 without stars.
bool GiveTreasure(Session& session, int id) {
  if (Find(*session.role, id)) return false;
  protocol::BaseTitanInfo message;
  message.ParseFromString(Add(*session.role, id, 1, 0).SerializeAsString());
  session.Send(HALIDOM_INFO_NTF, message);
  SendBonuses(session);
  return true;
}

ANSWERS(Treasures) {
  Bonus_On(&TreasureBonus);
  answers.Add(HALIDOM_LIST_REQ, &SendList);
  answers.Add(HALIDOM_BOND_LIST_REQ, &SendBonds);
  answers.Add(HALIDOM_LEVEL_REQ, &RaiseLevel);
  answers.Add(HALIDOM_STAR_LEVEL_REQ, &RaiseStar);
  answers.Add(HALIDOM_COLLECT_REQ, &ToggleLike);
  answers.Add(HALIDOM_EXCHANGE_PIECE_REQ, &Exchange);
}

}  // namespace practice
