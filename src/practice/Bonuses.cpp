// Bonuses for battles and for work in the city. The server sends those that the game needs, and calculates with the same
// values.
#include "practice/Bonuses.h"

#include <set>

#include "Enum/Actor.h"
#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/MainCity.h"
#include "core/GameData.h"
#include "host/DataManager.h"
#include "host/MapManager.h"
#include "practice/City.h"
#include "practice/Kingdom.h"

namespace practice {
namespace {
constexpr int kApollo = 1, kAres = 2, kAthena = 3;  // IDs of the temples

// Created on the first call, so features can register before the globals of this file are
// initialized. As a set of function pointers, it counts a feature once even if it registers twice.
std::set<BonusFrom>& Features() {
  static std::set<BonusFrom> features;
  return features;
}
std::set<HeroBonusFrom>& HeroFeatures() {
  static std::set<HeroBonusFrom> features;
  return features;
}

// Adds up what all features give for this one hero. BonusOf then compares the sums of different
// heroes.
double BonusOfHero(const Role& role, int hero, int attribute) {
  double bonus = 0;
  for (const HeroBonusFrom feature : HeroFeatures()) bonus += feature(role, hero, attribute);
  return bonus;
}

// Returns the share of the working time that is saved, at most 0.9. The alliance that holds the temple saves more.
double SavedTime(const Session& session, int temple, int attribute) {
  const World& world = session.practice.world;
  const protocol::UserInfo& user = session.role->user;
  const zgame::TempleInfo place = zgame::CMapManager::GetInstance().GetMapTempleNumericInfoByID(temple);
  const protocol::ProTile tile = TileAt(world, user.locationserverid(), {place.TilePosX, place.TilePosY});
  // The temple's 0.2 is added to the bonus, not multiplied: 0.2 + 0.35 saves 0.55 of the time. A
  // sum of 1.1 is cut to 0.9, so that work still takes a tenth of its time.
  return std::min((IsOurs(user, tile.common()) ? 0.2 : 0) + BonusOf(world, *session.role, attribute), 0.9);
}

// Returns the factor by which the player's armies can be larger.
double ArmyFactor(const Session& session) {
  constexpr int kLeastTroops = 5000;  // the page for marches allows this many with any bath house
  const Role& role = *session.role;
  const int troops = GetGameData(DataFileBathHouse, LevelOf(role, MainCity_Type_BathHouse)).GetInt("Troops_Num");
  double more = 0;
  // These attributes are numbers of soldiers, not percentages, so they are divided by the size of
  // a march below. With 8,000 troops from the bath house and 2,000 more from bonuses, the factor
  // is 1.25; with 3,000 troops, it is 1 + 2,000 / 5,000 = 1.4.
  for (const int attribute : kTroopsInMarch) more += BonusOf(session.practice.world, role, attribute);
  return 1 + more / std::max(troops, kLeastTroops);
}
}  // namespace

void Bonus_On(BonusFrom feature) { Features().insert(feature); }
void HeroBonus_On(HeroBonusFrom feature) { HeroFeatures().insert(feature); }

// ValueType 0 marks a percentage: a stored 250 becomes 0.025. Other attributes keep their number,
// so 250 stays 250.
double AsBonus(int attribute, int64_t stored) {
  constexpr double kWhole = 10'000;
  const bool isPercent = GetGameData(DataFileCityAttributes, attribute).GetInt("ValueType") == 0;
  return static_cast<double>(stored) / (isPercent ? kWhole : 1);
}
// Entries for the same attribute add up: "101#250;105#100;101#50" gives 0.03 for 101, if that is a
// percentage.
double BonusIn(std::string_view buffs, int attribute) {
  double bonus = 0;
  for (const ItemCount& buff : GetItemList(buffs))
    if (buff.id == attribute) bonus += AsBonus(attribute, buff.count);
  return bonus;
}

// Title and features always count, heroes only with their best sum: 0.3 from features and heroes
// with 0.1 and 0.25 make 0.55. `best` starts at 0, so an empty list adds nothing and a hero can't
// lower the result.
double BonusOf(const World& world, const Role& role, int attribute, const std::vector<int>& heroes) {
  double bonus = TitleBonus(world, role.user.id(), attribute), best = 0;
  for (const BonusFrom feature : Features()) bonus += feature(role, attribute);
  for (const int hero : heroes) best = std::max(best, BonusOfHero(role, hero, attribute));
  return bonus + best;
}
double BonusOf(const World& world, const Role& role, int attribute) {
  std::vector<int> all;
  for (const protocol::BaseHero& hero : role.heroes.list()) all.push_back(hero.id());
  return BonusOf(world, role, attribute, all);
}

double ArmyBonus(const World& world, const Role& role, int troopKind, const std::vector<int>& heroes) {
  double bonus = 0;
  // The first attribute depends on the kind: TROOP_INFANTRY gives 101, the next kind 102. The
  // other three apply to all kinds. The best hero is chosen for each attribute separately, so
  // different heroes can contribute to one sum.
  for (const int attribute : {kInfantryAttack - TROOP_INFANTRY + troopKind, kTroopAttack, kTroopDefence, kTroopHealth})
    bonus += BonusOf(world, role, attribute, heroes);
  return bonus;
}

protocol::UserBonus BonusesOf(const Session& session) {
  protocol::UserBonus bonuses;
  for (const int key : {1, 2, 3, 4, 5, 8, 25, 27, 36, 52, 55, 56}) bonuses.add_key(key);
  // Speeds are sent as whole percentages, so 0.15 becomes 15, while the saved times below stay
  // parts of 1. The empty list leaves heroes out; without it, the best of all heroes would count.
  const double speed = 100 * BonusOf(session.practice.world, *session.role, kMarchSpeed, {});
  bonuses.set_marchspeedpercent(speed);
  bonuses.set_rebelspeedpercent(speed);
  bonuses.set_buidlingtimepercent(SavedTime(session, kAthena, kBuildingSpeed));
  bonuses.set_researchtimepercent(SavedTime(session, kApollo, kResearchSpeed));
  bonuses.set_traintimepercent(SavedTime(session, kAres, kTrainingSpeed));
  bonuses.set_maxarmycountpercent(ArmyFactor(session));
  // Factors that never change
  bonuses.set_tranresspeedincrease(5);  // as fast as marches
  bonuses.set_asarenamaxarmycountpercent(1);
  bonuses.set_equipbonus(1);
  bonuses.set_titanrepairbonus(1);
  bonuses.set_titanrepairresdecrease(1);
  bonuses.set_userrallymarchpercent(1);
  return bonuses;
}

void SendBonuses(Session& session) { session.Send(SYNC_USER_BONUS, BonusesOf(session)); }

}  // namespace practice
