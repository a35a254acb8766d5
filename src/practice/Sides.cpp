/*
 * Fills in the two sides of a fight and computes its result at once, without simulating rounds.
 * Strengths are measured in soldiers of the lowest kind, so that troops, heroes, titans and
 * monsters can be compared. The setters and adders first complete both sides; Decide then compares
 * their strengths and writes the losses into each troop and into the side's statistics. Survivors
 * reads those statistics, so it tells the result only after Decide. FightWith runs the whole
 * sequence for a player against a monster.
 */
#include "practice/Sides.h"

#include "Enum/DataFile.h"
#include "Enum/Fight.h"
#include "core/GameData.h"
#include "core/Text.h"
#include "host/Clock.h"
#include "practice/Bonuses.h"
#include "practice/Heroes.h"
#include "practice/World.h"

namespace practice {
namespace {
using protocol::FightUser;

constexpr int64_t kDuration = 6000;        // milliseconds
constexpr int64_t kSoldiersPerLevel = 50;  // soldiers of the lowest kind that are as strong as one level of a monster
constexpr double kWinnerLoses = 0.4;       // the largest share that a winner loses

// Counts the soldiers as they were before the fight, because losses are stored separately and
// don't change the total count.
int64_t Soldiers(const FightUser& side) {
  int64_t all = 0;
  for (const protocol::ProFightTroop& troop : side.troop()) all += troop.totalcount();
  return all;
}

// Returns how many soldiers of the lowest kind are as strong as one of this kind. A monster counts as one, because the
// number of monsters already depends on their level.
int64_t StrengthOfOne(int type) {
  // The division drops fractions: a power of 7 gives 3. The minimum of 1 matters because
  // AddEnemies divides by this result.
  constexpr int kLowest = 2;
  const zgame::DataRow kind = GetGameData(DataFileWarriorData, type);
  return kind.GetInt("INT_PreBuildType") ? std::max(kind.GetInt("INT_Power") / kLowest, 1) : 1;
}
int64_t StrengthOf(const protocol::ProFightTroop& troop) { return troop.totalcount() * StrengthOfOne(troop.warriorresid()); }
// A hero counts as a fixed number of soldiers: level 10 and quality 3 give 40 + 50 + 30 = 120.
int64_t StrengthOf(const protocol::GroupHeroInfo& hero) { return 40 + 5 * hero.level() + 10 * hero.quanlity(); }
int64_t StrengthOf(const FightUser& side) {
  int64_t strength = 0;
  for (const protocol::ProFightTroop& troop : side.troop()) strength += StrengthOf(troop);
  for (const protocol::GroupHeroInfo& hero : side.herolist()) strength += StrengthOf(hero);
  return strength;
}

// Returns the strength that a player's army gains from bonuses and a titan, in soldiers of the lowest kind. 0 for monsters
// and computer players.
double GrowthOf(const World& world, const FightUser& side) {
  // kTitan points of a titan's attack or defense are worth one soldier. kHealth points of its health count as one such
  // point.
  constexpr double kTitan = 12, kHealth = 10;
  const auto found = world.roles.find(side.userid());
  // A user ID without a role belongs to a monster or a computer player. A side without soldiers
  // gains nothing either, so a titan can't fight alone.
  if (found == world.roles.end() || !Soldiers(side)) return 0;
  const Role& role = found->second;
  const std::vector<int> heroes = HeroesIn(side.herolist());
  const auto bonus = [&](int attribute) { return BonusOf(world, role, attribute, heroes); };
  // Example: 60 attack, 60 defense and 1200 health are (60 + 60 + 120) / 12 = 20 soldiers. Damage
  // and protection of 0.1 each raise them to 24.
  double soldiers = (bonus(kTitanAttack) + bonus(kTitanDefence) + bonus(kTitanHealth) / kHealth) / kTitan *
                    (1 + bonus(kTitanDamage) + bonus(kTitanProtection));
  // Adds just the gain, since StrengthIn already includes the plain strength: a troop with
  // strength 1000 and a bonus of 0.25 adds 250.
  for (const protocol::ProFightTroop& troop : side.troop())
    soldiers += static_cast<double>(StrengthOf(troop)) * ArmyBonus(world, role, troop.attacktype(), heroes);
  return soldiers;
}

// `part` is the share of lost soldiers; the loser loses all. Most of the loser's and half of the winner's lost soldiers can
// be healed.
void SetLosses(FightUser& side, double part) {
  // A share of 1 marks the loser. The winner's share can't be mistaken for it, as it is at most
  // kWinnerLoses.
  const double healed = part < 1 ? 0.5 : 0.75;
  protocol::FightStatic& sum = *side.mutable_stat();
  for (protocol::ProFightTroop& troop : *side.mutable_troop()) {
    // Example for 100 soldiers: a winner with a share of 0.4 loses 40, of which 20 can be healed;
    // a loser loses 100, of which 75 can be healed. The killed are the remainder, so rounding
    // never makes a soldier disappear from the sums.
    const int64_t lost = static_cast<int64_t>(static_cast<double>(troop.totalcount()) * part);
    troop.set_repaircnt(static_cast<int64_t>(static_cast<double>(lost) * healed));
    troop.set_killedcnt(lost - troop.repaircnt());
    // These sums are added to, while the counts of the troop are overwritten. Deciding the same
    // report twice would therefore count the losses twice.
    sum.set_troopcnt(sum.troopcnt() + troop.totalcount());
    sum.set_trooplostcnt(sum.trooplostcnt() + troop.killedcnt());
    sum.set_trooprepaircnt(sum.trooprepaircnt() + troop.repaircnt());
    // Only killed soldiers reduce the power; those that can be healed don't.
    const int power = GetGameData(DataFileWarriorData, troop.warriorresid()).GetInt("INT_Power");
    sum.set_powerlost(sum.powerlost() + troop.killedcnt() * power);
  }
}
}  // namespace

void SetUser(FightUser& side, const protocol::UserInfo& user) {
  side.set_userid(user.id());
  side.set_name(user.name());
  side.set_abbr(user.alliance().abbr());
  side.set_allianceid(user.alliance().allianceid());
  side.set_icon(user.icon());
  side.set_power(user.power());
  side.set_homeserverid(user.homeserverid());
}

// Does for a computer player what SetUser does for a real one, but leaves the home server unset.
void SetLord(FightUser& side, const Lord& lord) {
  side.set_userid(lord.id);
  side.set_name(lord.name);
  side.set_abbr(lord.abbreviation);
  side.set_allianceid(lord.alliance);
  side.set_icon(lord.icon);
  side.set_power(lord.power);
}

void AddTroops(FightUser& side, int type, int64_t count) {
  // Keeps empty troops out of the side. Advantage relies on the first troop to tell the enemy's
  // kind.
  if (count <= 0) return;
  protocol::ProFightTroop& troop = *side.add_troop();
  troop.set_warriorresid(type);
  // The attack type is stored with the troop, because GrowthOf and Advantage choose bonuses by it.
  troop.set_attacktype(GetGameData(DataFileWarriorData, type).GetInt("INT_AtkType"));
  troop.set_totalcount(count);
}

void AddTroops(FightUser& side, const google::protobuf::RepeatedPtrField<protocol::ProArmyInfo>& troops) {
  for (const protocol::ProArmyInfo& troop : troops) AddTroops(side, troop.armytype(), troop.armycount());
}
void AddHero(google::protobuf::RepeatedPtrField<protocol::GroupHeroInfo>& heroes, const protocol::BaseHero* hero) {
  // Callers can pass the result of a lookup directly; a hero that wasn't found is left out.
  if (!hero) return;
  protocol::GroupHeroInfo& entry = *heroes.Add();
  entry.set_heroid(hero->id());
  entry.set_level(hero->level());
  entry.set_advlevel(hero->advlevel());
  entry.set_quanlity(hero->quality());
}

std::vector<int> HeroesIn(const google::protobuf::RepeatedPtrField<protocol::GroupHeroInfo>& heroes) {
  std::vector<int> ids;
  for (const protocol::GroupHeroInfo& hero : heroes) ids.push_back(hero.heroid());
  return ids;
}

void AddMonsters(FightUser& side, int enemy, int level) {
  AddEnemies(side, GetGameData(DataFileTypePVEEnemy, enemy).GetInt("WarriorLeader"), level);
}
void AddEnemies(FightUser& side, int kind, int level) {
  // Stronger kinds come in smaller numbers: at level 10, a kind worth 5 gets 10 * 50 / 5 = 100
  // soldiers, and a kind worth 1 gets 500.
  AddTroops(side, kind, level * kSoldiersPerLevel / StrengthOfOne(kind));
  side.set_power(PowerOfMonster(level));
}

int64_t Advantage(const FightUser& army, const FightUser& enemy) {
  if (enemy.troop().empty()) return 0;
  // The first entry of this column lists the kinds that are good against the enemy. They are
  // compared as text with a troop's attack type or a hero's type.
  const auto meets = GetEntries(GetGameData(DataFileWarriorData, enemy.troop(0).warriorresid()).GetChar("WeakStrong"));
  const auto beats = [&](int kind) { return !meets.empty() && std::ranges::count(meets[0], std::to_string(kind)); };
  int64_t strength = 0;
  for (const protocol::ProFightTroop& troop : army.troop())
    if (beats(troop.attacktype())) strength += StrengthOf(troop);
  for (const protocol::GroupHeroInfo& hero : army.herolist())
    if (beats(GetGameData(DataFileHeroBase, hero.heroid()).GetInt("Type"))) strength += StrengthOf(hero);
  return strength;
}

double StrengthIn(const World& world, const FightUser& side) {
  return static_cast<double>(StrengthOf(side)) + GrowthOf(world, side);
}

// Both sides must be complete before this call, as strengths and losses are computed from their
// troops and heroes. Allies only add to the attacker's strength; they have no losses here.
void Decide(const World& world, protocol::FightReport& report, int64_t allies) {
  FightUser &attacker = *report.mutable_attacker(), &defender = *report.mutable_defender();
  const double attack = StrengthIn(world, attacker) + static_cast<double>(allies), defence = StrengthIn(world, defender);
  // The attacker wins a tie.
  const bool won = attack >= defence;
  // Ranges from 0 to 1. With 1000 against 500 it is 0.5, so the winner loses 0.4 * 0.5 = 20% of
  // its soldiers. The 1.0 avoids a division by zero if both sides have no strength.
  const double close = std::min(attack, defence) / std::max({attack, defence, 1.0});
  SetLosses(attacker, won ? kWinnerLoses * close : 1);
  SetLosses(defender, won ? 1 : kWinnerLoses * close);
  report.set_fighttime(zgame::ServerTime());
  report.set_totallast(kDuration);
  report.set_result(won ? ATK_WIN : DEF_WIN);
  // At least 1, because the next statement divides by it. The losses must already be set: if 400
  // of 500 defenders survive, the rate is 8,000.
  const int64_t soldiers = std::max<int64_t>(Soldiers(defender), 1);
  // For a monster's health bar: 10,000 is full.
  report.set_pveenemyhprate(static_cast<int>(10'000 * Survivors(defender) / soldiers));
}

// Wounded soldiers don't count as survivors, even though they can be healed.
int64_t Survivors(const FightUser& side) {
  return Soldiers(side) - side.stat().trooplostcnt() - side.stat().trooprepaircnt();
}

protocol::FightReport FightWith(const World& world, Role& role, int enemy, int formation) {
  protocol::FightReport fight;
  FightUser &attacker = *fight.mutable_attacker(), &defender = *fight.mutable_defender();
  SetUser(attacker, role.user);
  attacker.set_maptroopid(1);
  // The troops are copied into the report, so the losses never reach the role's own soldiers.
  AddTroops(attacker, role.troops.citytroops());
  if (formation)
    for (const protocol::PosHero& place : FormationsOf(role)[formation].posherolist())
      AddHero(*attacker.mutable_herolist(), role.Hero(place.heroid()));
  const zgame::DataRow monster = GetGameData(DataFileTypePVEEnemy, enemy);
  // Also sets the defender's power. Everything that affects strength has to be in place before
  // Decide.
  AddMonsters(defender, enemy, monster.GetInt("Level"));
  defender.set_name(GetGameTextChar(monster.GetChar("Name")));
  defender.set_maptroopid(2);
  Decide(world, fight);
  return fight;
}

}  // namespace practice
