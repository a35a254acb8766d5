#pragma once
#include <string_view>
#include <vector>

namespace protocol {
class UserBonus;
}

// Bonuses from research, buildings, heroes, gear and other sources, for battles and for the work in the city.
namespace practice {

class Session;
struct Role;
struct World;

// Attributes that can be raised (rows of DataFileCityAttributes): percentages as a part of 1, other amounts as they are.
inline constexpr int kInfantryAttack = 101;  // followed by the other kinds of soldiers, in the order of TROOP_...
inline constexpr int kTroopsInMarch[] = {109, 633};
inline constexpr int kMarchSpeed = 105, kBuildingSpeed = 106, kResearchSpeed = 107, kTrainingSpeed = 108;
// kDiamondsMade is an amount per day.
inline constexpr int kFoodMade = 111, kWoodMade = 112, kIronMade = 113, kCoinMade = 114, kDiamondsMade = 115;
// Of the titan that fights, see TitanAtArms.
inline constexpr int kTitanAttack = 185, kTitanDefence = 186, kTitanHealth = 187;
inline constexpr int kTitanDamage = 189, kTitanProtection = 190;
inline constexpr int kTroopAttack = 201, kTroopDefence = 202, kTroopHealth = 203, kGatheringSpeed = 204;

// Returns what a feature adds to an attribute. If this changes a value in BonusesOf, the feature calls SendBonuses.
using BonusFrom = double (*)(const Role& role, int attribute);
void Bonus_On(BonusFrom feature);
// Returns what one hero adds to an attribute, for his army or for the city.
using HeroBonusFrom = double (*)(const Role& role, int hero, int attribute);
void HeroBonus_On(HeroBonusFrom feature);

double AsBonus(int attribute, int64_t stored);          // converts a table's value; for percentages, 10,000 is 100 %
double BonusIn(std::string_view buffs, int attribute);  // sums up the attribute in a table's list: "101#250;105#100"

// Returns the sum of all bonuses for an attribute. Of the given heroes, only the best one counts.
double BonusOf(const World& world, const Role& role, int attribute, const std::vector<int>& heroes);
double BonusOf(const World& world, const Role& role, int attribute);  // for the city: the best of all heroes counts
// Returns by how much soldiers of a kind are stronger under the given heroes, as a part of 1.
double ArmyBonus(const World& world, const Role& role, int troopKind, const std::vector<int>& heroes);

protocol::UserBonus BonusesOf(const Session& session);
void SendBonuses(Session& session);  // sends the values of BonusesOf; call it whenever they change

}  // namespace practice
