// Army battles on the maps.
#include "practice/Fights.h"

#include "Enum/Actor.h"
#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/Fight.h"
#include "Enum/Item.h"
#include "Enum/March.h"
#include "Enum/Royal.h"
#include "Enum/Tile.h"
#include "host/Clock.h"
#include "practice/Groups.h"
#include "practice/Hospital.h"
#include "practice/Kingdom.h"
#include "practice/Purse.h"
#include "practice/Sanctuary.h"
#include "practice/Shield.h"
#include "practice/Sides.h"
#include "protobuf/task3.pb.h"

namespace practice {
namespace {
using protocol::FightUser;
using protocol::ProTile;

constexpr int64_t kGuardShare = 10;  // one in ten soldiers of a computer player guards each of his tiles outside the city

// Adds an army skill of each hero. They are used one after another, one per round.
void AddSkills(FightUser& side, const Role& role) {
  // Skills with lower IDs belong to the army.
  constexpr int kFirstForHeroes = 200;
  for (const protocol::BaseHero& hero : role.heroes.list()) {
    // Only heroes who march with this side count, so its hero list has to be filled before this is
    // called.
    if (std::ranges::find(side.herolist(), hero.id(), &protocol::GroupHeroInfo::heroid) == side.herolist().end()) continue;
    const auto skill =
        std::ranges::find_if(hero.skills(), [](const auto& entry) { return entry.skillid() < kFirstForHeroes; });
    if (skill == hero.skills().end()) continue;
    protocol::SkillRelease& release = *side.add_skills();
    release.set_skillid(skill->skillid());
    release.set_skilllv(skill->level());
    // The size after adding, so the first skill comes in round 1, the second in round 2.
    release.set_round(side.skills_size());
  }
}

// The march has to belong to a player with a role, or `at` throws.
FightUser AttackerOf(const World& world, const March& march) {
  FightUser side;
  const Role& role = world.roles.at(march.news.simplemarch().userid());
  SetUser(side, role.user);
  side.set_maptroopid(march.news.mapgroupid());
  *side.mutable_herolist() = march.news.herolist();
  AddSkills(side, role);
  AddTroops(side, march.news.armylist());
  return side;
}

// The count may be negative: ApplyLosses uses this to take soldiers away.
void AddSoldiers(Army& list, int type, int64_t count) {
  protocol::ProArmyInfo& troops = TroopsOf(list, type);
  troops.set_armycount(troops.armycount() + count);
}

// Soldiers of one player, in his city or in an army.
struct Band {
  // Both refer into the world and copy nothing, so losses written through a band reach the real
  // army. Don't remove roles or marches while a band is in use.
  Role& lord;
  Army& soldiers;
};

// An army with a fight of its own doesn't defend. This also leaves out the attacker, once
// BeginFight has stored his fight.
bool IsStationedAtTarget(const March& attacker, const March& army) {
  return army.server == attacker.server && army.to() == attacker.to() && Stands(army) && !army.fight;
}
// Returns the players' soldiers who defend a tile: those in a city, and the armies that are stationed on the tile.
std::vector<Band> DefendersOf(World& world, const March& march, const ProTile& tile) {
  std::vector<Band> bands;
  // A city's own troops come first, and only if a player owns it. Computer players have no band;
  // DefenderOf adds their soldiers.
  if (const auto lord = world.roles.find(tile.common().owner()); tile.has_city() && lord != world.roles.end())
    bands.push_back({lord->second, *lord->second.troops.mutable_citytroops()});
  for (auto& [id, army] : world.maps.marches)
    if (const auto lord = world.roles.find(army.news.simplemarch().userid());
        lord != world.roles.end() && IsStationedAtTarget(march, army))
      bands.push_back({lord->second, *army.news.mutable_armylist()});
  return bands;
}

FightUser DefenderOf(World& world, const March& march, const ProTile& tile) {
  FightUser side;
  // Monsters fight alone: the owner of the tile and armies on it don't join them.
  if (const int monster = MonsterOn(tile)) {
    AddMonsters(side, monster, GetGameData(DataFileTypePVEEnemy, monster).GetInt("Level"));
    return side;
  }
  const auto role = world.roles.find(tile.common().owner());
  if (role != world.roles.end()) SetUser(side, role->second.user);
  // All bands fight as one army, added up by type. ApplyLosses later splits the losses among them
  // again.
  Army all;
  for (const Band& band : DefendersOf(world, march, tile))
    for (const protocol::ProArmyInfo& troop : band.soldiers) AddSoldiers(all, troop.armytype(), troop.armycount());
  if (const Lord* lord = LordOf(tile.common().owner())) {
    // A lord with 9000 soldiers has them all in his city, but only 900 on another tile: 600 of
    // type 1 and 300 of type 3.
    const int64_t soldiers = SoldiersOf(*lord) / (tile.has_city() ? 1 : kGuardShare);
    SetLord(side, *lord);
    side.set_homeserverid(tile.common().ownerhomeserverid());
    // Subtracting the third keeps the sum exact when it doesn't divide evenly: 100 becomes 67 and
    // 33.
    AddSoldiers(all, 1, soldiers - soldiers / 3);
    AddSoldiers(all, 3, soldiers / 3);
  }
  AddTroops(side, all);
  return side;
}

// Returns the effect of the king's skills on an army, as a number of additional soldiers.
int64_t SkillBonus(const World& world, const March& march) {
  // Each skill that works adds a fifth: 1000 soldiers get 200 more from one and 400 from both.
  const auto works = [&](int skill) { return IsBlessed(world, march.server, march.news.allianceid(), skill); };
  return SoldiersIn(march.news.armylist()) *
         (works(PRESIDENT_SKILL_BUFF_TROOPCOUNTUP) + works(PRESIDENT_SKILL_BUFF_PROPERTYUP)) / 5;
}

// Adds what the winner takes: the reward for a monster, or food from a city. A player can't lose more food than he has.
void AddLoot(const World& world, FightUser& winner, const March& march, const ProTile& tile) {
  if (const int monster = MonsterOn(tile)) {
    protocol::ItemLoot& loot = *winner.add_itemdetail();
    loot.set_userid(winner.userid());
    ItemList items = GetItemList(GetGameData(DataFileTypePVEEnemy, monster).GetChar("Award1"));
    // The reward is for one attack, and a march can make several at once.
    for (ItemCount& item : items) item.count *= march.attacks;
    AddItems(*loot.mutable_items(), items);
  }
  const auto lord = world.roles.find(tile.common().owner());
  // Each survivor carries one food, so 300 survivors take 200 from a player who has 200. The
  // stores of a computer player set no limit. This needs the outcome of the fight, so Decide has
  // to run first.
  const int64_t carried = Survivors(winner),
                taken = lord == world.roles.end() ? carried : std::min(carried, lord->second.Amount(RES_FOOD));
  if (!tile.has_city() || taken <= 0) return;
  protocol::SimpleRes& food = *winner.mutable_loot()->add_resource();
  food.set_type(RES_FOOD);
  food.set_amount(taken);
}

// Distributes the losses of a side over its bands by their size, without rounding errors.
void ApplyLosses(const FightUser& side, const std::vector<Band>& bands) {
  for (const protocol::ProFightTroop& troop : side.troop()) {
    // These are what remains to be shared out. Each band takes its part of the rest, and the last
    // one gets what is left. With 10 fallen, 4 of them killed, among bands of 30 and 70, the first
    // loses 3 with 1 dead, the second 7 with 3 dead.
    int64_t all = troop.totalcount(), killed = troop.killedcnt(), fallen = killed + troop.repaircnt();
    for (const auto& [lord, soldiers] : bands) {
      for (protocol::ProArmyInfo& army : soldiers) {
        const int type = army.armytype();
        const int64_t own = army.armycount();
        // Skipping empty armies and finished losses also prevents a division by zero below.
        if (type != troop.warriorresid() || !own || !fallen) continue;
        const int64_t lost = fallen * own / all, dead = killed * lost / fallen;
        // The fallen leave both this army and the player's total. Those who aren't dead wait in
        // the hospital, and the dead go to LayToRest.
        army.set_armycount(own - lost);
        AddSoldiers(*lord.troops.mutable_totaltroops(), type, -lost);
        if (lost > dead) AddSoldiers(*HospitalOf(lord).mutable_pendinglist(), type, lost - dead);
        LayToRest(lord, type, dead);
        all -= own, killed -= dead, fallen -= lost;
      }
    }
  }
}
}  // namespace

std::deque<MapFight>& FightsOf(Role& role) { return role.records.Of<std::deque<MapFight>>("fights"); }
// One fight is added at a time, so dropping the oldest one is enough to keep the limit.
void KeepFight(Role& role, const MapFight& fight) {
  FightsOf(role).push_back(fight);
  if (FightsOf(role).size() > kMostFights) FightsOf(role).pop_front();
}

bool MapFight::won() const { return report.result() == ATK_WIN; }

// Covers only cities of players. Either a shield or a protection time that hasn't run out is
// enough.
bool IsShielded(const World& world, const ProTile& tile) {
  const auto role = world.roles.find(tile.common().owner());
  if (!tile.has_city() || role == world.roles.end()) return false;
  return HasShield(role->second) || role->second.user.protecttime() > zgame::ServerTime();
}
bool IsVeiled(const World& world, const ProTile& tile) {
  const auto role = world.roles.find(tile.common().owner());
  return tile.has_city() && role != world.roles.end() && HasVeil(role->second);
}

// A tile without an owner isn't hostile, nor is one with rebels, which IsDefended checks apart.
bool IsHostile(const protocol::UserInfo& user, const ProTile& tile) {
  const protocol::TileCommInfo& holder = tile.common();
  return !tile.has_rebel() && holder.owner() && !IsOurs(user, holder);
}

// Tells whether the arriving march has to fight. It doesn't ask whether soldiers are there, so an
// enemy tile without any still leads to a fight.
bool IsDefended(const World& world, const March& march, const ProTile& tile) {
  const int type = march.news.simplemarch().marchtype();
  if (type != MARCH_OCCUPY) return false;
  // A city has moved here or away since the march left.
  if (tile.has_city() != (march.news.dsttiletype() == TILE_CITY)) return false;
  // Before the question of the shield, which doesn't concern monsters.
  if (MonsterOn(tile)) return true;
  if (IsShielded(world, tile)) return false;  // the march has to turn around
  return IsHostile(world.roles.at(march.news.simplemarch().userid()).user, tile);
}

// Only works out the fight and its report. Losses and loot reach the armies and stores in
// BeginFight.
MapFight FightOf(World& world, const March& march, const ProTile& tile) {
  MapFight fight{.server = march.server};
  protocol::FightReport& report = fight.report;
  *report.mutable_attacker() = AttackerOf(world, march);
  *report.mutable_defender() = DefenderOf(world, march, tile);
  Decide(world, report, march.allies + SkillBonus(world, march) + Advantage(report.attacker(), report.defender()));
  // The loot depends on the survivors, whom Decide has settled.
  if (fight.won()) AddLoot(world, *report.mutable_attacker(), march, tile);

  report.set_fightid(march.news.simplemarch().marchid());
  // The winner can stay only on a tile without a city or rebels. In all other cases the army has
  // to return.
  report.set_canenter(fight.won() && !tile.has_rebel() && !tile.has_city());
  report.set_needreturn(!report.canenter());
  report.set_dsttile(tile.tiletype());
  if (MonsterOn(tile)) report.set_cfgid(MonsterOn(tile));
  *report.mutable_pos() = PlaceOf(march.server, march.to()).pos();
  *report.mutable_attackerpos() = PlaceOf(march.server, march.from()).pos();
  return fight;
}

void BeginFight(World& world, March& march, const ProTile& tile) {
  // The fight is worked out with the full armies, before the losses below are taken off.
  MapFight& fight = march.fight.emplace(FightOf(world, march, tile));
  Role& attacker = world.roles.at(march.news.simplemarch().userid());
  // Against monsters no player loses soldiers, even if his army stands on the tile.
  const std::vector<Band> defenders = MonsterOn(tile) ? std::vector<Band>() : DefendersOf(world, march, tile);
  ApplyLosses(fight.report.attacker(), {{attacker, *march.news.mutable_armylist()}});
  ApplyLosses(fight.report.defender(), defenders);
  // The food leaves the defender now, at the beginning. AddLoot has limited it to what he has.
  if (const auto lord = world.roles.find(fight.report.defender().userid()); lord != world.roles.end())
    for (const protocol::SimpleRes& loot : fight.report.attacker().loot().resource())
      lord->second.Add(loot.type(), -loot.amount());
  // Those whom EndFight will tell. IDs without a session, such as those of computer players, are
  // passed over there.
  fight.lords = {attacker.user.id(), fight.report.defender().userid()};
  for (const Band& band : defenders) fight.lords.insert(band.lord.user.id());
}

// Monsters stay in their camp, so the map shows no army for them.
void SendFight(Session& session, const MapFight& fight) {
  // A copy, because only the client should miss the defender. The stored fight keeps him.
  protocol::FightReport report = fight.report;
  report.set_skipdefender(report.has_cfgid() || !report.defender().troop_size());
  if (report.skipdefender()) report.clear_defender();
  session.Send(FIGHT_REPORT_NTF, report);
}

MapFight EndFight(Practice& practice, March& march) {
  World& world = practice.world;
  // This has to come before the fight is taken from the march: it needs the result, and the stored
  // fight keeps the attacker from being marked as beaten himself.
  for (auto& [id, army] : world.maps.marches) army.beaten |= march.fight->won() && IsStationedAtTarget(march, army);
  // Leaves the march without a fight, so that the army can count as stationed from now on.
  MapFight fight = *std::exchange(march.fight, {});
  fight.mail = ++world.lastMail;
  const FightUser &attacker = fight.report.attacker(), &defender = fight.report.defender();
  // Each player is credited with the losses of the other side. An enemy without a user ID doesn't
  // count.
  for (const auto& [side, enemy] : {std::pair(&attacker, &defender), std::pair(&defender, &attacker)})
    if (const auto role = world.roles.find(side->userid()); role != world.roles.end() && enemy->userid())
      role->second.records.Of<int64_t>(kKills) += enemy->stat().trooplostcnt();
  for (const int64_t lord : fight.lords) {
    const std::shared_ptr<Session> player = practice.SessionOf(lord);
    if (!player) continue;
    // Only players with a session keep the report and get the news. Their losses were already
    // applied in BeginFight.
    KeepFight(*player->role, fight);
    player->Send(TROOP_NTF, player->role->troops);
    player->Send(SYNC_RES_NTF, player->role->resources);
    player->Send(REPAIR_NTF, HospitalOf(*player->role));
    player->Send(SUPER_HOSPITAL_INFO_NTF, *FallenOf(*player->role));
  }
  return fight;
}

}  // namespace practice
