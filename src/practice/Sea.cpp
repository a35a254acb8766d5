// A sea battle: the player's ship fights against seven computer players, while poison spreads from the edge of the area.
#include "practice/Sea.h"

#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/ErrorCode.h"
#include "Enum/Fight.h"
#include "Enum/March.h"
#include "Enum/Monster.h"
#include "Enum/SeaPVP.h"
#include "Enum/Tile.h"
#include "core/GameData.h"
#include "core/ItemList.h"
#include "host/Clock.h"
#include "practice/Expeditions.h"
#include "practice/Fights.h"
#include "practice/Moves.h"
#include "practice/Purse.h"
#include "practice/Saved.h"
#include "practice/Session.h"
#include "practice/Sides.h"
#include "protobuf/common.pb.h"
#include "protobuf/map.pb.h"
#include "protobuf/march3.pb.h"

namespace practice {
using zgame::Tile;

// The ship of a computer player.
struct Captain {
  // The position is the absolute tile on the sea server. PutShip draws the ship there, and Sink
  // leaves the wreck there.
  int x = 0, y = 0;
  // FightShip stores the survivors here, so a second attack meets a weakened crew.
  int64_t soldiers = 0;
};
void Keep(Saved& saved, Captain& captain) { KEEP_ALL(saved, captain, x, y, soldiers); }

// The whole state of one player's battle. EnterBattle starts it from an empty value and LeaveSea
// takes it away again. After the end it stays with its result filled in, so that the result can be
// sent again.
struct SeaWar {
  int64_t since = 0;  // start of the battle; 0: the player isn't in a sea battle
  // Where the city stood before the battle. LeaveSea needs it to bring the city back.
  int homeServer = 0, homeX = 0, homeY = 0;
  // Its totaltroops are all soldiers of the ship, its cityarmy those aboard. Soldiers on a march
  // are missing from cityarmy but still count in totaltroops.
  protocol::SeaTroopNtf troops;
  // Its useritems are the slots of the bag, where a slot with equipid 0 is free. Its userequip
  // holds what is equipped, at most one item for each pos.
  protocol::SeaPvPUserItems bag;
  protocol::SeaBoxList chests;
  protocol::SeaMapCircle circle;
  // The key is the index into kNames and kShips. Entries are erased when a ship sinks, so the size
  // is the number of ships still afloat.
  std::map<int, Captain> others;
  std::map<int, protocol::MarchNtfInfo> marches;  // of the player's soldiers and ship
  // While lastMarch numbers the marches, steps counts the calls of AdvanceBattle. Ships sunk by
  // the poison or by other computer players don't count in sunk.
  int lastMarch = 0, steps = 0, sunk = 0;
  // The ship can't move again before the server time in rested.
  int64_t hull = 0, rested = 0;
  int64_t returnsUntil = 0;  // until when the player can return after losing the ship, once per battle; 0 at other times
  // Set as soon as the return is offered, not when the player accepts it, so a second loss ends
  // the battle.
  bool hasReturned = false;
  protocol::SeaSettlementInfo result;  // its rank is 0 until the player's battle has ended
};
void Keep(Saved& saved, SeaWar& war) {
  // A new field of SeaWar has to be added to this list too, in order to be kept with the others.
  KEEP_ALL(saved, war, since, homeServer, homeX, homeY, troops, bag, chests, circle, others, marches, lastMarch, steps, sunk,
           hull, rested, returnsUntil, hasReturned, result);
}

namespace {
// kJoin, kReady and kEnd are milliseconds since the start of the battle.
constexpr int64_t kSecond = 1000, kJoin = 12 * kSecond, kReady = 20 * kSecond, kEnd = 260 * kSecond;
constexpr int64_t kStep = 5 * kSecond, kMoveCooldown = 10 * kSecond, kReturnTime = 60 * kSecond;
constexpr int kCircle = 8;  // steps until the poison spreads again
// kSight is also the radius of the circle at the start.
constexpr int kSight = 16, kHull = 100, kSlots = 8;
constexpr std::string_view kNames[] = {"Kora", "Milo", "Thais", "Leon", "Phoebe", "Damon", "Iris"};
// When so few other ships are left, they don't sink each other. The poison doesn't reach the first three of kShips either,
// so the player has to sink them.
constexpr int kRivals = 3;
// Offsets from CenterOf. The final radius is 3: {2, 2} is 2.83 away from the middle and stays
// clear of the poison, while {-8, -3} is 8.54 away and is reached when the radius falls to 8.
constexpr Tile kShips[] = {{2, 2}, {-2, 2}, {-1, -2}, {-8, -3}, {3, 10}, {-6, -9}, {11, 5}};
constexpr Tile kChests[] = {{3, -2}, {-2, 3}, {6, 5}, {-5, 1}};
constexpr int64_t kFirstCaptain = 70'000;  // the ID of the first computer player

SeaWar& WarOf(const Session& session) { return session.role->records.Of<SeaWar>("SeaWar"); }
// Up to 15 players each have their own part of the sea.
Tile CenterOf(const Session& session) { return {200 + static_cast<int>(session.role->user.id() % 15) * 40, 600}; }
Tile TileAround(const Session& session, Tile by) { return {CenterOf(session).x + by.x, CenterOf(session).y + by.y}; }
Tile ShipOf(const Session& session) { return {session.role->user.xpos(), session.role->user.ypos()}; }
int64_t TimeSinceStart(const SeaWar& war) { return zgame::ServerTime() - war.since; }
// False during the first 20 seconds, while a return is on offer and after the result is known.
// Marches, attacks and damage by poison depend on it.
bool IsFighting(const SeaWar& war) {
  return war.since && TimeSinceStart(war) > kReady && !war.result.rank() && !war.returnsUntil;
}

// Adds the troops for sign 1 and subtracts them for sign -1. Counts stop at 0: taking 120 from 100
// leaves none, not -20.
void ChangeTroops(Army& army, const Army& by, int sign) {
  for (const protocol::ProArmyInfo& troop : by) {
    protocol::ProArmyInfo& own = TroopsOf(army, troop.armytype());
    own.set_armycount(std::max<int64_t>(0, own.armycount() + sign * troop.armycount()));
  }
  // Types without soldiers are dropped, so an army that has lost everyone ends up as an empty
  // list.
  army.erase(std::remove_if(army.begin(), army.end(), [](const auto& troop) { return !troop.armycount(); }), army.end());
}
// An empty request fails, and so does one with a count of 0 or less, so no march or crew passes
// without soldiers.
bool HasAll(const Army& army, const Army& wanted) {
  return !wanted.empty() && std::ranges::all_of(wanted, [&](const protocol::ProArmyInfo& troop) {
    const auto own = std::ranges::find(army, troop.armytype(), &protocol::ProArmyInfo::armytype);
    return troop.armycount() > 0 && own != army.end() && own->armycount() >= troop.armycount();
  });
}

// ---- Messages to the player

// In a sea battle, the player only has the soldiers on the ship. If the ship is lost, the game needs all soldiers of the
// city to choose a new crew.
void SendTroops(Session& session) {
  const SeaWar& war = WarOf(session);
  protocol::TroopInfo aboard;
  *aboard.mutable_totaltroops() = war.troops.totaltroops();
  *aboard.mutable_citytroops() = war.troops.cityarmy();
  session.Send(TROOP_NTF, war.returnsUntil ? session.role->troops : aboard);
  session.Send(SEA_TROOP_NTF, war.troops);
}
void SendShipStatus(Session& session) {
  const SeaWar& war = WarOf(session);
  protocol::SeaMiscInfo status;
  // This is the time at which the rest ends, not a duration.
  status.set_movecd(war.rested);
  status.set_viewgrid(kSight);
  status.set_cityhp(war.hull);
  // The player counts as one more ship.
  status.set_curplayernum(static_cast<int>(war.others.size()) + 1);
  status.set_killplyernum(war.sunk);
  session.Send(SEA_MISC_INFO_NTF, status);
}
// Recomputes both totals before sending, since fights and changes of equipment don't update them.
// Each equipped item adds a tenth: 500 soldiers with two items give 500 * 12 / 10 = 600. The
// caller chooses the message number, because the same content answers a query and reports a
// change.
void SendBag(Session& session, int answer) {
  SeaWar& war = WarOf(session);
  war.bag.set_totaltroops(SoldiersIn(war.troops.totaltroops()));
  war.bag.set_realtroops(war.bag.totaltroops() * (10 + war.bag.userequip_size()) / 10);
  session.Send(answer, war.bag);
}
enum News { kSunk = 1, kPoisoned, kLeft };
// For kSunk, the names are the winner and then the loser. For kPoisoned, there is just the ship
// that sank.
void SendNews(Session& session, News what, std::initializer_list<std::string_view> names) {
  protocol::SeaNewsList list;
  protocol::SeaNews& news = *list.add_list();
  news.set_type(what);
  for (const std::string_view name : names) news.add_content(std::string(name));
  session.Send(SEA_STAT_NTF, list);
}

// Sends the three phases as absolute times. Each begins where the one before ends: 0 to 12
// seconds, 12 to 20, and 20 to 260 after the start.
void SendPhases(Session& session) {
  const int64_t since = WarOf(session).since;
  protocol::SeaDelayMessageList phases;
  for (const auto& [type, from, to] :
       {std::tuple(SEA_WAIT_USER_JOIN, int64_t{0}, kJoin), {SEA_WAR_START, kJoin, kReady}, {SEA_WAR_END, kReady, kEnd}}) {
    protocol::SeaDelayMessage& phase = *phases.add_list();
    phase.set_type(type);
    phase.set_starttime(since + from);
    phase.set_endtime(since + to);
  }
  session.Send(SEA_DELAY_MESSAGE_NTF, phases);
}

// Sends the complete state, so it serves the start of a battle, the loss of the ship and a new
// login alike. A finished battle adds its result, and a lost ship the offer to return; EndBattle
// resets returnsUntil, so the two don't occur together.
void SendAll(Session& session) {
  const SeaWar& war = WarOf(session);
  SendPhases(session);
  SendTroops(session);
  SendShipStatus(session);
  session.Send(SEA_MAP_CIRCLE_NTF, war.circle);
  session.Send(SEA_BOX_NTF, war.chests);
  if (war.result.rank()) return session.Send(SEA_SETTLEMENT_NTF, war.result);
  if (!war.returnsUntil) return;
  protocol::SeaPvPUserRevive offer;
  offer.set_revivetime(war.returnsUntil);
  offer.set_mintroops(20);
  offer.set_maxtroops(5000);
  session.Send(SEA_PVP_USER_REVIVE_NTF, offer);
}

// ---- Tiles of the sea

void PutTile(Session& session, Tile at, const protocol::ProTile& tile) {
  ChangeTile(session.practice, kSeaServer, at, tile);
}
// The new tile has a position but no type. HandleMarch takes type 0 as free water, so a ship can
// move there afterwards.
void ClearTile(Session& session, Tile at) {
  protocol::ProTile water;
  water.mutable_common()->set_misc(zgame::PackTile(at));
  PutTile(session, at, water);
}

void PutShip(Session& session, int number, const Captain& captain) {
  const Tile at{captain.x, captain.y};
  protocol::ProTile tile;
  tile.set_tiletype(TILE_CITY);
  tile.mutable_common()->set_misc(zgame::PackTile(at));
  // Arrive subtracts kFirstCaptain from the owner to find the entry in SeaWar::others, so both
  // places must use the same numbering.
  tile.mutable_common()->set_owner(kFirstCaptain + number);
  protocol::ProCityTile& ship = *tile.mutable_city();
  ship.set_owner(kFirstCaptain + number);
  ship.set_ownername(std::string(kNames[number]));
  ship.set_level(10);
  // Sink passes the same number + 2 as wreckOf, which ties the wreck to the ship.
  ship.set_seaplayernum(number + 2);
  ship.set_seacityhp(kHull);
  ship.set_rankid(1 + number % 4);
  ship.add_seaequip(1 + number % 3);
  PutTile(session, at, tile);
}

// Chests, airdrops and wrecks all become rebel tiles that differ in kind. HandleMarch recognizes
// something to search by this tile type, and OpenChest copies kind and level into the opened
// chest. For anything but a wreck, wreckOf stays 0.
void PutLoot(Session& session, Tile at, int kind, int level, int wreckOf = 0) {
  protocol::ProTile tile;
  tile.set_tiletype(TILE_REBEL);
  tile.mutable_common()->set_misc(zgame::PackTile(at));
  protocol::ProRebelTile& find = *tile.mutable_rebel();
  find.set_stat(kind);
  find.set_optype(kind);
  find.set_boxid(level);
  find.set_level(level);
  find.set_misc(wreckOf);
  // Builds the ID from the position: tile (203, 598) gives 203598. The rows around 600 stay below
  // 1000, so different tiles get different IDs.
  find.set_rebelid(at.x * 1000 + at.y);
  PutTile(session, at, tile);
}

// Removes the changed tiles of this player's part of the sea. The parts lie side by side, 40
// columns apart, so comparing x is enough: for the middle 240, these are the columns 220 to 260.
void ClearWaters(Session& session) {
  auto& changed = session.practice.world.maps.changed;
  const Tile middle = CenterOf(session);
  std::erase_if(changed, [=](const auto& entry) {
    return entry.first.first == kSeaServer && std::abs(entry.first.second.x - middle.x) <= 20;
  });
}

// ---- The end of the battle

void EndBattle(Session& session) {
  // Reached from the game's own request as well as from the battle itself, so it has to cope with
  // a missing battle and with one that is already over.
  SeaWar& war = WarOf(session);
  if (!war.since) return session.Refuse(SEA_SETTLEMENT_REQ, "You aren't in a sea battle.");
  // A repeated request gets the stored result, so Settle doesn't run again for the same battle.
  if (war.result.rank()) return session.Send(SEA_SETTLEMENT_NTF, war.result);
  // If other ships are left, the one with the lowest number counts as the winner.
  const std::string champion =
      war.others.empty() ? session.role->user.name() : std::string(kNames[war.others.begin()->first]);
  // The player's place is behind all ships still afloat: with three left, it is 4. Since the
  // result stays in the record, UpdateBattle does nothing more until LeaveSea.
  war.result = Settle(session, static_cast<int>(war.others.size()) + 1, war.sunk, champion);
  war.returnsUntil = 0;
  session.Send(SEA_SETTLEMENT_NTF, war.result);
}

// The first loss offers a return for 60 seconds, the second ends the battle. In both cases the
// crew is gone.
void LoseShip(Session& session) {
  SeaWar& war = WarOf(session);
  war.troops.clear_totaltroops();
  war.troops.clear_cityarmy();
  if (war.hasReturned) return EndBattle(session);
  war.hasReturned = true;
  war.returnsUntil = zgame::ServerTime() + kReturnTime;
  // Must come after returnsUntil is set: SendTroops then sends the soldiers of the city, and
  // SendAll adds the offer.
  SendAll(session);
}

// Replaces a computer player's ship with a wreck. The battle ends when no other ship is left.
void Sink(Session& session, int number) {
  SeaWar& war = WarOf(session);
  // A copy, because the next line destroys the entry while its position is still needed for the
  // wreck.
  const Captain lost = war.others.at(number);
  war.others.erase(number);
  // The wreck takes the tile of the ship, so the ship's tile needs no clearing first.
  PutLoot(session, {lost.x, lost.y}, SEA_PVP_GRAVE, number + 1, number + 2);
  SendShipStatus(session);
  if (war.others.empty()) EndBattle(session);
}

// ---- The course of the battle

bool IsPoisoned(const SeaWar& war, Tile at) {
  const protocol::TilePos& middle = war.circle.curpos();
  // A ship exactly on the edge isn't poisoned yet.
  return std::hypot(at.x - middle.xpos(), at.y - middle.ypos()) > war.circle.curlen();
}

// AdvanceBattle passes 1 the first time, so the radius goes from the 16 set by EnterBattle to 13.
// The last step of a full battle is 48, which gives 48 / 8 = 6 and the final radius 3. The index
// is capped, so later calls would keep that radius.
void ShrinkCircle(Session& session, int step) {
  SeaWar& war = WarOf(session);
  constexpr int kLengths[] = {16, 13, 10, 8, 6, 4, 3};
  war.circle.set_curlen(kLengths[std::min<size_t>(step, std::size(kLengths) - 1)]);
  war.circle.set_startcircletime(zgame::ServerTime() + kCircle * kStep);
  // The drop comes with the first shrinking, at offset (3, 2) from the middle. Later calls set its
  // position in the message back to 0.
  const Tile drop = TileAround(session, {4 - step, 2});
  const bool drops = step == 1;
  war.circle.mutable_curairpos()->set_xpos(drops ? drop.x : 0);
  war.circle.mutable_curairpos()->set_ypos(drops ? drop.y : 0);
  if (drops) PutLoot(session, drop, SEA_PVP_AIRDROP, 3);
  session.Send(SEA_MAP_CIRCLE_NTF, war.circle);
  // At most one ship sinks each time, the one with the lowest number. Others outside the circle
  // stay until a later shrinking or another ship sinks them.
  const auto poisoned = std::ranges::find_if(war.others, [&](const auto& other) {
    return IsPoisoned(war, {other.second.x, other.second.y});
  });
  if (poisoned == war.others.end()) return;
  const int number = poisoned->first;
  SendNews(session, kPoisoned, {kNames[number]});
  Sink(session, number);
}

// The first of the other ships attacks the player or sinks another computer player.
void LetShipAttack(Session& session) {
  SeaWar& war = WarOf(session);
  if (war.others.empty()) return;
  const int number = war.others.begin()->first;
  // Calls come at multiples of 7 steps. At 7, 21 and 35 the step is odd and another computer
  // player sinks; at 14, 28 and 42 the player is attacked. With more than kRivals ships left, the
  // first and the last can't be the same one.
  if (war.others.size() > kRivals && war.steps % 2) {
    const int loser = war.others.rbegin()->first;
    SendNews(session, kSunk, {kNames[number], kNames[loser]});
    return Sink(session, loser);
  }
  Army losses = war.troops.cityarmy();
  // A fifth of each type aboard is lost, rounded down: 104 soldiers lose 20, and a type with fewer
  // than 5 loses none. Soldiers on a march are spared.
  for (protocol::ProArmyInfo& troop : losses) troop.set_armycount(troop.armycount() / 5);
  ChangeTroops(*war.troops.mutable_cityarmy(), losses, -1);
  // Both lists have to shrink by the same losses, or the total would include soldiers that no
  // longer exist.
  ChangeTroops(*war.troops.mutable_totaltroops(), losses, -1);
  war.hull -= 10;
  SendTroops(session);
  SendShipStatus(session);
}

// One step of the battle, in a fixed order: the circle shrinks, a ship attacks, the poison damages
// the player, and then the ship may be lost. UpdateBattle decides when the next step is due.
void AdvanceBattle(Session& session) {
  constexpr int kAttack = 7;  // steps between two attacks
  SeaWar& war = WarOf(session);
  ++war.steps;
  if (war.steps % kCircle == 0) ShrinkCircle(session, war.steps / kCircle);
  if (war.steps % kAttack == 0 && IsFighting(war)) LetShipAttack(session);
  // Checked again because the poison may have sunk the last other ship, which ends the battle
  // through Sink.
  if (!IsFighting(war)) return;
  if (IsPoisoned(war, ShipOf(session))) {
    war.hull -= 10;
    SendShipStatus(session);
  }
  // The loss of the ship is decided here alone. If a fight costs the last soldiers, the ship is
  // therefore lost at the next step, not at once.
  if (war.hull <= 0 || !SoldiersIn(war.troops.totaltroops())) LoseShip(session);
}

// ---- Marches at sea

void StartMarch(Session& session, const protocol::MarchReqInfo& request) {
  // Expects a request that HandleMarch has already checked. The march is stored with its complete
  // message, from which Arrive later reads target, purpose and soldiers.
  SeaWar& war = WarOf(session);
  protocol::MarchNtfInfo& news = war.marches[++war.lastMarch];
  const int id = 900'000 + war.lastMarch;
  const Tile to{request.dstx(), request.dsty()};
  protocol::SimpleMarch& simple = *news.mutable_simplemarch();
  simple.set_marchid(id);
  simple.set_userid(session.role->user.id());
  simple.set_marchtype(MARCH_OCCUPY);
  *simple.mutable_srcpos() = PlaceOf(kSeaServer, ShipOf(session)).pos();
  simple.set_progstart(zgame::ServerTime());
  // Even the longest way takes at most 8 seconds, so a march fits into the short battle.
  simple.set_progend(zgame::ServerTime() + std::min<int64_t>(WalkTime(ShipOf(session), to), 8 * kSecond));
  news.set_mapgroupid(id);
  news.set_locationserverid(kSeaServer);
  news.set_homeserverid(session.role->user.homeserverid());
  news.set_name(session.role->user.name());
  news.set_subtype(request.subtype());
  news.set_dstx(to.x);
  news.set_dsty(to.y);
  *news.mutable_armylist() = request.troops();
  for (const protocol::ProArmyInfo& troop : request.troops()) {
    protocol::ProFightTroop& shown = *news.add_troops();
    shown.set_warriorresid(troop.armytype());
    shown.set_totalcount(troop.armycount());
  }
  // The soldiers leave cityarmy but stay in totaltroops, so a ship whose crew is all on a march
  // isn't lost for lack of soldiers.
  ChangeTroops(*war.troops.mutable_cityarmy(), request.troops(), -1);
  protocol::CommonAckInfo answer;
  answer.set_api(MARCH_REQ);
  answer.set_type(request.sendtype());
  session.Send(COMMON_ACK, answer);
  session.Send(MARCH_NTF, news);
  SendTroops(session);
}

// Moving the ship needs a rested crew and free water. Other marches need soldiers aboard and a
// fitting target: something to search for SEA_PVP_BOX_SEARCH, otherwise a ship. The target may
// still change on the way, so Arrive looks at it again.
void HandleMarch(Session& session, const protocol::MarchReqInfo& request) {
  const SeaWar& war = WarOf(session);
  const protocol::ProTile target = TileAt(session.practice.world, kSeaServer, {request.dstx(), request.dsty()});
  if (!IsFighting(war)) return session.Refuse(MARCH_REQ, "The fight has not begun.");
  if (request.subtype() == SEA_PVP_MOVE) {
    if (war.rested > zgame::ServerTime()) return session.Refuse(MARCH_REQ, "Your crew is still resting.");
    if (target.tiletype()) return session.Refuse(MARCH_REQ, "Something is there.");
    return StartMarch(session, request);
  }
  if (request.marchtype() != MARCH_OCCUPY || !HasAll(war.troops.cityarmy(), request.troops()))
    return session.Refuse(MARCH_REQ, "These soldiers aren't on your ship.");
  if (request.subtype() == SEA_PVP_BOX_SEARCH ? !target.has_rebel() : !target.has_city())
    return session.Refuse(MARCH_REQ, "Nothing is there any more.");
  StartMarch(session, request);
}

protocol::SeaPvPEquipment MakeEquipment(int id) {
  protocol::SeaPvPEquipment gear;
  gear.set_type(SEA_PVP_PACKAGE_TYPE_EQUIPMENT);
  gear.set_equipid(id);
  gear.set_cnt(1);
  // The ID doubles as the place where the item is worn, so two items of the same kind replace each
  // other rather than add up.
  gear.set_pos(id);
  // The message carries just the first buff of the table; an item without one is returned as it
  // is.
  const ItemList buffs = GetItemList(GetGameData(DataFileSeaPVPEquipment, id).GetChar("Buff"));
  if (buffs.empty()) return gear;
  // A value counts as a percentage if its ValueType is 0 and its ID is above 100. A table value of
  // 500 then stays 500; otherwise it becomes 5.
  const bool percent = !GetGameData(DataFileCityAttributes, buffs[0].id).GetInt("ValueType") && buffs[0].id > 100;
  gear.add_buffs()->set_buffid(buffs[0].id);
  gear.mutable_buffs(0)->set_buffnum(
      // The table has all values in hundredths, the message only percentages.
      static_cast<int>(buffs[0].count / (percent ? 1 : 100)));
  return gear;
}

// Turns the find into a chest with three random items, which may repeat. The soldiers don't carry
// anything: the player picks the items later through TakeFromChest.
void OpenChest(Session& session, Tile at, const protocol::ProRebelTile& find) {
  constexpr int kStays = 120, kGears = 5;
  SeaWar& war = WarOf(session);
  protocol::ProSeaBox& chest = *war.chests.add_list();
  chest.set_optype(find.optype());
  chest.set_boxid(find.boxid());
  chest.set_disappeartime(zgame::ServerTime() + kStays * kSecond);
  for (int i = 0; i < 3; ++i) *chest.add_boxinfo() = MakeEquipment(zgame::Random(1, kGears));
  // Without this, the same find could be searched again.
  ClearTile(session, at);
  session.Send(SEA_BOX_NTF, war.chests);
}

// Expects the soldiers of the march to be back in cityarmy already, because it subtracts their
// losses there. The player's ship takes no damage to its hull here.
void FightShip(Session& session, const protocol::MarchNtfInfo& march, int number) {
  SeaWar& war = WarOf(session);
  protocol::FightReport fight;
  protocol::FightUser &attacker = *fight.mutable_attacker(), &defender = *fight.mutable_defender();
  SetUser(attacker, session.role->user);
  attacker.set_maptroopid(1);
  AddTroops(attacker, march.armylist());
  defender.set_userid(kFirstCaptain + number);
  defender.set_name(std::string(kNames[number]));
  defender.set_maptroopid(2);
  AddTroops(defender, 1, war.others.at(number).soldiers);
  // The bonus is a tenth of the marching soldiers for each equipped item: 200 soldiers with three
  // items give 60. This matches the share that SendBag shows.
  Decide(session.practice.world, fight, SoldiersIn(march.armylist()) * war.bag.userequip_size() / 10);
  Army losses;
  for (const protocol::ProFightTroop& troop : fight.attacker().troop())
    TroopsOf(losses, troop.warriorresid()).set_armycount(troop.killedcnt() + troop.repaircnt());
  ChangeTroops(*war.troops.mutable_cityarmy(), losses, -1);
  ChangeTroops(*war.troops.mutable_totaltroops(), losses, -1);
  *fight.mutable_pos() = PlaceOf(kSeaServer, {march.dstx(), march.dsty()}).pos();
  KeepFight(*session.role, {.mail = ++session.practice.world.lastMail, .server = kSeaServer, .report = fight});
  SendTroops(session);
  // Has to happen before Sink, which erases the entry.
  war.others.at(number).soldiers = Survivors(fight.defender());
  if (fight.result() != ATK_WIN) return;
  // Counted before Sink, because sinking the last ship ends the battle at once and the result
  // includes this number.
  ++war.sunk;
  SendNews(session, kSunk, {session.role->user.name(), kNames[number]});
  Sink(session, number);
}

void Arrive(Session& session, const protocol::MarchNtfInfo& march) {
  SeaWar& war = WarOf(session);
  const Tile to{march.dstx(), march.dsty()};
  // Read on arrival, since the find may be gone or the ship sunk by now. In that case the soldiers
  // just come back aboard.
  const protocol::ProTile there = TileAt(session.practice.world, kSeaServer, to);
  protocol::MarchComplete news;
  news.set_marchid(march.simplemarch().marchid());
  news.set_maptroopid(march.mapgroupid());
  news.set_canenter(true);
  session.Send(MARCH_COMPLETE_NTF, news);
  // The soldiers return before the target is handled; there is no separate march home.
  ChangeTroops(*war.troops.mutable_cityarmy(), march.armylist(), 1);
  if (march.subtype() == SEA_PVP_MOVE) {
    // The rest begins on arrival, not at departure.
    war.rested = zgame::ServerTime() + kMoveCooldown;
    MoveCity(session, kSeaServer, to);
    return SendShipStatus(session);
  }
  SendTroops(session);
  if (there.has_rebel()) return OpenChest(session, to, there.rebel());
  // An owner of 70,004 gives 4. Water has owner 0 and gives a negative number, which is never a
  // key of others.
  const int64_t captain = there.common().owner() - kFirstCaptain;
  if (war.others.contains(static_cast<int>(captain))) FightShip(session, march, static_cast<int>(captain));
}

// Runs on every frame and drives the battle: first the marches that have arrived, then the end,
// then at most one step.
void UpdateBattle(Session& session) {
  SeaWar& war = WarOf(session);
  if (!war.since || war.result.rank()) return;
  const int64_t now = zgame::ServerTime();
  for (auto march = war.marches.begin(); march != war.marches.end();) {
    if (march->second.simplemarch().progend() > now) {
      ++march;
      continue;
    }
    // A copy, because the entry is erased before Arrive uses the march.
    const protocol::MarchNtfInfo arrived = march->second;
    march = war.marches.erase(march);
    Arrive(session, arrived);
  }
  // A march may have sunk the last ship and so ended the battle.
  if (war.result.rank()) return;
  // While a return is on offer, its deadline replaces the end of the battle.
  if (war.returnsUntil ? war.returnsUntil <= now : TimeSinceStart(war) >= kEnd) return EndBattle(session);
  // The first step is due at 20 seconds, the eighth at 20 + 7 * 5 = 55 and the 48th at 255. The
  // steps pause during an offer to return; afterwards the missed ones follow, one for each call.
  if (!war.returnsUntil && TimeSinceStart(war) >= kReady + war.steps * kStep) AdvanceBattle(session);
}

// ---- Entering and leaving the battle

const char* WhyRefused(const Session& session, const protocol::MarchReqInfo& request) {
  // Shared by entering and returning. The crew must be available in the city, and both limits of
  // the season are themselves allowed. The result is null if nothing speaks against the crew.
  const protocol::SeaPvPBattleEventInfo& season = SeasonOf(session).season;
  const int64_t soldiers = SoldiersIn(request.troops());
  if (!HasAll(session.role->troops.citytroops(), request.troops())) return "You don't have that many soldiers in your city.";
  if (soldiers < season.mintotalarmy() || soldiers > season.maxtotalarmy())
    return "A ship can't carry that many soldiers, or that few.";
  return nullptr;
}

// Nobody is on a march yet, so both lists start equal. The soldiers are copied; those of the city
// aren't reduced here.
void SetCrew(SeaWar& war, const Army& troops) {
  *war.troops.mutable_totaltroops() = troops;
  *war.troops.mutable_cityarmy() = troops;
  war.troops.set_totalcnt(SoldiersIn(troops));
  war.hull = kHull;
}

void EnterBattle(Session& session, const protocol::MarchReqInfo& request) {
  constexpr int64_t kEntry = 180 * kSecond;
  constexpr int kAdmitted = 2;
  // The round must be running, with the player signed up or admitted, and may be entered until
  // three minutes after its start.
  const auto isHis = [](const protocol::SeaPvPSceneList& round) {
    return round.opentag() == SEA_PVP_BATTLE_STATUS_FIGHTING && (round.issignup() || round.optype() == kAdmitted) &&
           zgame::ServerTime() < round.starttime() + kEntry;
  };
  if (IsAtSea(session) || std::ranges::none_of(SeasonOf(session).season.scenelist(), isHis))
    return session.Refuse(MARCH_REQ, "No round waits for you.");
  if (const char* why = WhyRefused(session, request)) return session.Refuse(MARCH_REQ, why);
  if (!MayMove(session, MARCH_REQ)) return;
  // Clears everything left from an earlier battle, including the bag and hasReturned. It comes
  // after the checks, so a refused request changes nothing.
  SeaWar& war = WarOf(session) = {};
  const protocol::UserInfo& user = session.role->user;
  war.since = zgame::ServerTime();
  // The home must be read before MoveCity at the end, because user refers to the live record.
  war.homeServer = user.locationserverid();
  war.homeX = user.xpos();
  war.homeY = user.ypos();
  SetCrew(war, request.troops());
  const Tile middle = CenterOf(session), last = TileAround(session, {1, 1});
  war.circle.mutable_curpos()->set_xpos(middle.x);
  war.circle.mutable_curpos()->set_ypos(middle.y);
  war.circle.mutable_endpos()->set_xpos(last.x);
  war.circle.mutable_endpos()->set_ypos(last.y);
  war.circle.set_curlen(kSight);
  war.circle.set_endlen(3);
  // The circle first shrinks at step 8. Step 1 is due at kReady, so seven more steps lie between
  // them: 55 seconds after the start.
  war.circle.set_startcircletime(war.since + kReady + (kCircle - 1) * kStep);
  for (int number = 0; number < std::ssize(kShips); ++number) {
    const Tile at = TileAround(session, kShips[number]);
    // The crews grow with the number and depend on the player's own: for 1000 soldiers, the first
    // ship gets 1000 * 3 / 20 + 1 = 151 and the last 451. The added 1 prevents an empty ship.
    war.others[number] = {at.x, at.y, war.troops.totalcnt() * (3 + number) / 20 + 1};
    PutShip(session, number, war.others[number]);
  }
  for (int chest = 0; chest < std::ssize(kChests); ++chest)
    PutLoot(session, TileAround(session, kChests[chest]), SEA_PVP_BOX, 1 + chest % 3);
  SendAll(session);
  MoveCity(session, kSeaServer, middle);
}

void ReturnToBattle(Session& session, const protocol::MarchReqInfo& request) {
  SeaWar& war = WarOf(session);
  // Without a lost ship returnsUntil is 0, so this refuses that case too.
  if (war.returnsUntil <= zgame::ServerTime()) return session.Refuse(MARCH_REQ, "It is too late for that.");
  if (const char* why = WhyRefused(session, request)) return session.Refuse(MARCH_REQ, why);
  // With 0, IsFighting can be true again and the steps go on. The ship keeps its place, its bag
  // and its equipment, and SetCrew restores the hull.
  war.returnsUntil = 0;
  SetCrew(war, request.troops());
  SendTroops(session);
  SendShipStatus(session);
}

// ---- The bag

int FreeSlot(const SeaWar& war) {
  // Finds the first free slot. The list may be shorter than the bag, so slots beyond its end are
  // free as well; kSlots means that the bag is full.
  for (int slot = 0; slot < kSlots; ++slot)
    if (slot >= war.bag.useritems_size() || !war.bag.useritems(slot).equipid()) return slot;
  return kSlots;
}
// Lengthens the list with empty items if needed. Slots keep their position when they are emptied,
// so the numbers the game uses stay valid.
protocol::SeaPvPEquipment& Slot(SeaWar& war, int slot) {
  while (war.bag.useritems_size() <= slot) war.bag.add_useritems();
  return *war.bag.mutable_useritems(slot);
}

void TakeFromChest(Session& session, const protocol::PairValue& request) {
  SeaWar& war = WarOf(session);
  // The game counts chests and items from 1.
  const int chest = request.key() - 1, item = request.value() - 1;
  if (chest < 0 || chest >= war.chests.list_size() || item < 0 || item >= war.chests.list(chest).boxinfo_size())
    return session.Refuse(SEA_PVP_USE_ITEM_TYPE_BOX_REQ, "This chest is gone.");
  const int slot = FreeSlot(war);
  if (slot == kSlots) return session.Acknowledge(SEA_PVP_USE_ITEM_TYPE_BOX_REQ, ErrorCode::ERROR_SEA_PVP_PACKAGE_IS_FULL);
  auto& things = *war.chests.mutable_list(chest)->mutable_boxinfo();
  // The item must be copied before the next line erases it from the chest.
  Slot(war, slot) = things[item];
  things.erase(things.begin() + item);
  // An empty chest disappears and those behind it move up by one number, which is why the whole
  // list is sent again.
  if (things.empty()) war.chests.mutable_list()->erase(war.chests.list().begin() + chest);
  SendBag(session, SEA_PVP_USER_UPDATE_ITEM_ACK);
  session.Send(SEA_BOX_NTF, war.chests);
}
void DeleteChest(Session& session, const protocol::SingleInt32& request) {
  SeaWar& war = WarOf(session);
  const int chest = request.id() - 1;
  // An unknown number changes nothing, but the game still gets the current list.
  if (chest >= 0 && chest < war.chests.list_size()) war.chests.mutable_list()->erase(war.chests.list().begin() + chest);
  session.Send(SEA_BOX_NTF, war.chests);
}

// Equips or discards an item. The item that was equipped before goes into the slot of the bag that becomes free.
void UseBagItem(Session& session, const protocol::PairValue& request) {
  SeaWar& war = WarOf(session);
  const int slot = request.value() - 1;
  if (slot < 0 || slot >= war.bag.useritems_size() || !war.bag.useritems(slot).equipid())
    return session.Refuse(SEA_PVP_USER_PACKAGE_REQ, "Nothing is there.");
  // The slot is emptied first. If the key isn't SEA_PVP_PACKAGE_USE_ITEM, that is all, and the
  // item is discarded.
  const protocol::SeaPvPEquipment thing = std::exchange(Slot(war, slot), {});
  if (request.key() == SEA_PVP_PACKAGE_USE_ITEM) {
    auto& gear = *war.bag.mutable_userequip();
    // Items are matched by pos. If that place is taken, the two items swap, so this works even
    // with a full bag.
    const auto equipped = std::ranges::find(gear, thing.pos(), &protocol::SeaPvPEquipment::pos);
    if (equipped == gear.end()) *gear.Add() = thing;
    else Slot(war, slot) = std::exchange(*equipped, thing);
  }
  SendBag(session, SEA_PVP_USER_UPDATE_ITEM_ACK);
}
void UseEquippedItem(Session& session, const protocol::PairValue& request) {
  SeaWar& war = WarOf(session);
  auto& gear = *war.bag.mutable_userequip();
  const auto equipped = std::ranges::find(gear, request.value(), &protocol::SeaPvPEquipment::pos);
  if (equipped == gear.end()) return session.Refuse(SEA_PVP_USER_EQUIP_REQ, "Nothing is worn there.");
  const int slot = FreeSlot(war);
  // Taking an item off needs a free slot. With any other key the item is discarded, which a full
  // bag doesn't prevent.
  if (request.key() == SEA_PVP_EQUIPMENT_REMOVE_ITEM) {
    if (slot == kSlots)
      return session.Acknowledge(SEA_PVP_USER_EQUIP_REQ, ErrorCode::ERROR_SEA_PVP_PACKAGE_IS_FULL, "Your bag is full.");
    Slot(war, slot) = *equipped;
  }
  gear.erase(equipped);
  SendBag(session, SEA_PVP_USER_UPDATE_ITEM_ACK);
}
}  // namespace

// Depends on where the city is, not on SeaWar, so it stays true after the end of the battle until
// LeaveSea moves the city.
bool IsAtSea(const Session& session) { return ServerOf(session) == kSeaServer; }

void LeaveSea(Session& session) {
  // Takes the state out and leaves an empty one, so UpdateBattle no longer finds a battle. The
  // copy is still needed for the way home.
  const SeaWar war = std::exchange(WarOf(session), {});
  ClearWaters(session);
  const Tile home{war.homeX, war.homeY};  // another city may be on this tile by now
  MoveCity(session, war.homeServer, FreeTileNear(session.practice.world, session.role->user, war.homeServer, home));
  // Replaces the crew that SendTroops showed during the battle with the soldiers of the city.
  session.Send(TROOP_NTF, session.role->troops);
}

// Entering and returning are told apart by the type of the march request; HandleMarch is
// registered for marches on the sea server.
ANSWERS(Sea) {
  March_To(SEND_TYPE_GOTO_SEAPVP, EnterBattle);
  March_To(SEND_TYPE_SEAPVP_RESPAWN, ReturnToBattle);
  March_On(kSeaServer, HandleMarch);
  answers.Add(SEA_SETTLEMENT_REQ, &EndBattle);
  answers.Add(SEA_PVP_USER_ITEM_LIST_REQ, [](Session& session) { SendBag(session, SEA_PVP_USER_ITEM_LIST_ACK); });
  answers.Add(SEA_PVP_USE_ITEM_TYPE_BOX_REQ, &TakeFromChest);
  answers.Add(SEA_PVP_USER_DELETE_BOX_REQ, &DeleteChest);
  answers.Add(SEA_PVP_USER_PACKAGE_REQ, &UseBagItem);
  answers.Add(SEA_PVP_USER_EQUIP_REQ, &UseEquippedItem);
  // A player who logs in during a battle, or after its end but before leaving, gets the complete
  // state again.
  answers.atLogin.push_back([](Session& session) {
    if (IsAtSea(session)) SendAll(session);
  });
  answers.everyFrame.push_back(&UpdateBattle);
}

}  // namespace practice
