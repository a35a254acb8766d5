// Fights for what stands on the maps.
#include "practice/Fights.h"

#include "Enum/Actor.h"
#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/Fight.h"
#include "Enum/Item.h"
#include "Enum/March.h"
#include "Enum/Royal.h"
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

constexpr int64_t kCamp = 10;  // of a lord's soldiers one in so many guards what he holds outside his city

// Each of its heroes calls out what he does for the army, one after the other.
void AddSkills(FightUser& side, const Role& role) {
  constexpr int kFirstForHeroes = 200;
  for (const protocol::BaseHero& hero : role.heroes.list()) {
    if (std::ranges::find(side.herolist(), hero.id(), &protocol::GroupHeroInfo::heroid) == side.herolist().end()) continue;
    const auto skill =
        std::ranges::find_if(hero.skills(), [](const auto& entry) { return entry.skillid() < kFirstForHeroes; });
    if (skill == hero.skills().end()) continue;
    protocol::SkillRelease& release = *side.add_skills();
    release.set_skillid(skill->skillid());
    release.set_skilllv(skill->level());
    release.set_round(side.skills_size());
  }
}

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

FightUser DefenderOf(const World& world, const ProTile& tile) {
  FightUser side;
  if (const int monster = MonsterOn(tile)) {
    AddMonsters(side, monster, GetGameData(DataFileTypePVEEnemy, monster).GetInt("Level"));
    return side;
  }
  const auto role = world.roles.find(tile.common().owner());
  if (role != world.roles.end()) {
    SetUser(side, role->second.user);
    AddTroops(side, role->second.troops.citytroops());
  }
  if (const Lord* lord = LordOf(tile.common().owner())) {
    const int64_t soldiers = SoldiersOf(*lord) / (tile.has_city() ? 1 : kCamp);
    SetLord(side, *lord);
    side.set_homeserverid(tile.common().ownerhomeserverid());
    AddTroops(side, 1, soldiers - soldiers / 3);
    AddTroops(side, 3, soldiers / 3);
  }
  return side;
}

// What the king's skills are worth to an army, in soldiers.
int64_t Blessing(const World& world, const March& march) {
  const auto works = [&](int skill) { return IsBlessed(world, march.server, march.news.allianceid(), skill); };
  return SoldiersIn(march.news.armylist()) *
         (works(PRESIDENT_SKILL_BUFF_TROOPCOUNTUP) + works(PRESIDENT_SKILL_BUFF_PROPERTYUP)) / 5;
}

void Plunder(FightUser& winner, const March& march, const ProTile& tile) {
  if (const int monster = MonsterOn(tile)) {
    protocol::ItemLoot& loot = *winner.add_itemdetail();
    loot.set_userid(winner.userid());
    ItemList items = GetItemList(GetGameData(DataFileTypePVEEnemy, monster).GetChar("Award1"));
    for (ItemCount& item : items) item.count *= march.attacks;
    AddItems(*loot.mutable_items(), items);
  }
  const int64_t left = Survivors(winner);
  if (!tile.has_city() || left <= 0) return;
  protocol::SimpleRes& food = *winner.mutable_loot()->add_resource();
  food.set_type(RES_FOOD);
  food.set_amount(left);
}

void Add(google::protobuf::RepeatedPtrField<protocol::ProArmyInfo>& list, int type, int64_t count) {
  protocol::ProArmyInfo& troops = TroopsOf(list, type);
  troops.set_armycount(std::max<int64_t>(troops.armycount() + count, 0));  // some may have left during the fight
}

// Those who fell on a march had left the city already.
void Bury(Role& role, const FightUser& side, bool inCity) {
  for (const protocol::ProFightTroop& troop : side.troop()) {
    const int type = troop.warriorresid();
    const int64_t fallen = troop.killedcnt() + troop.repaircnt();
    Add(*role.troops.mutable_totaltroops(), type, -fallen);
    if (inCity) Add(*role.troops.mutable_citytroops(), type, -fallen);
    if (troop.repaircnt()) Add(*HospitalOf(role).mutable_pendinglist(), type, troop.repaircnt());
    LayToRest(role, type, troop.killedcnt());
  }
}
}  // namespace

std::deque<MapFight>& FightsOf(Role& role) { return role.records.Of<std::deque<MapFight>>("fights"); }
void KeepFight(Role& role, const MapFight& fight) {
  FightsOf(role).push_back(fight);
  if (FightsOf(role).size() > kMostFights) FightsOf(role).pop_front();
}

bool MapFight::won() const { return report.result() == ATK_WIN; }

bool IsShielded(const World& world, const ProTile& tile) {
  const auto role = world.roles.find(tile.common().owner());
  return tile.has_city() && role != world.roles.end() && HasShield(role->second);
}
bool IsVeiled(const World& world, const ProTile& tile) {
  const auto role = world.roles.find(tile.common().owner());
  return tile.has_city() && role != world.roles.end() && HasVeil(role->second);
}

bool IsHostile(const protocol::UserInfo& user, const ProTile& tile) {
  const protocol::TileCommInfo& holder = tile.common();
  return !tile.has_rebel() && holder.owner() && holder.owner() != user.id() &&
         holder.allianceid() != user.alliance().allianceid();
}

bool IsDefended(const World& world, const March& march, const ProTile& tile) {
  const int type = march.news.simplemarch().marchtype();
  if (type != MARCH_OCCUPY) return false;
  if (MonsterOn(tile)) return true;
  if (IsShielded(world, tile)) return false;  // whoever comes has to turn round
  return IsHostile(world.roles.at(march.news.simplemarch().userid()).user, tile);
}

MapFight FightOf(const World& world, const March& march, const ProTile& tile) {
  MapFight fight{.server = march.server};
  protocol::FightReport& report = fight.report;
  *report.mutable_attacker() = AttackerOf(world, march);
  *report.mutable_defender() = DefenderOf(world, tile);
  Decide(world, report, march.allies + Blessing(world, march) + Advantage(report.attacker(), report.defender()));
  if (fight.won()) Plunder(*report.mutable_attacker(), march, tile);

  report.set_fightid(march.news.simplemarch().marchid());
  report.set_canenter(fight.won() && !tile.has_rebel() && !tile.has_city());
  report.set_needreturn(!report.canenter());
  report.set_dsttile(tile.tiletype());
  if (MonsterOn(tile)) report.set_cfgid(MonsterOn(tile));
  *report.mutable_pos() = PlaceOf(march.server, march.to()).pos();
  *report.mutable_attackerpos() = PlaceOf(march.server, march.from()).pos();
  return fight;
}

// Monsters don't leave their camp for it, so there is no army of theirs to be shown.
void SendFight(Session& session, const MapFight& fight) {
  protocol::FightReport report = fight.report;
  report.set_skipdefender(report.has_cfgid() || !report.defender().troop_size());
  if (report.skipdefender()) report.clear_defender();
  session.Send(FIGHT_REPORT_NTF, report);
}

MapFight EndFight(Session& session, March& march) {
  World& world = session.practice.world;
  MapFight fight = *std::exchange(march.fight, {});
  fight.mail = ++world.lastMail;
  const FightUser& attacker = fight.report.attacker();
  for (const protocol::ProFightTroop& troop : attacker.troop())
    Add(*march.news.mutable_armylist(), troop.warriorresid(), -troop.killedcnt() - troop.repaircnt());
  for (const FightUser* side : {&attacker, &fight.report.defender()}) {
    const auto role = world.roles.find(side->userid());
    if (role == world.roles.end()) continue;
    Bury(role->second, *side, side != &attacker);
    const FightUser& enemy = side == &attacker ? fight.report.defender() : attacker;
    if (enemy.userid()) role->second.records.Of<int64_t>(kKills) += enemy.stat().trooplostcnt();
    KeepFight(role->second, fight);
    for (const std::shared_ptr<Session>& player : session.practice.sessions()) {
      if (player->role != &role->second) continue;
      player->Send(TROOP_NTF, player->role->troops);
      player->Send(REPAIR_NTF, HospitalOf(*player->role));
      player->Send(SUPER_HOSPITAL_INFO_NTF, *FallenOf(*player->role));
    }
  }
  return fight;
}

}  // namespace practice
