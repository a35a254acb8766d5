#pragma once
#include <string_view>
#include <vector>

namespace protocol {
class UserBonus;
}

namespace practice {

class Session;
struct Role;
struct World;

// Attributes that things which grow raise (DataFileCityAttributes): percentages as a part of 1, other amounts as they are.
inline constexpr int kInfantryAttack = 101;  // and on in the order of TROOP_...
inline constexpr int kTroopsInMarch[] = {109, 633};
inline constexpr int kMarchSpeed = 105, kBuildingSpeed = 106, kResearchSpeed = 107, kTrainingSpeed = 108;
inline constexpr int kFoodMade = 111, kWoodMade = 112, kIronMade = 113, kCoinMade = 114, kDiamondsMade = 115;  // a day
inline constexpr int kTitanAttack = 185, kTitanDefence = 186, kTitanHealth = 187;  // of the one at arms
inline constexpr int kTitanDamage = 189, kTitanProtection = 190;
inline constexpr int kTroopAttack = 201, kTroopDefence = 202, kTroopHealth = 203, kGatheringSpeed = 204;

// What a feature adds to an attribute. It sends the bonuses anew when that changes.
using BonusFrom = double (*)(const Role& role, int attribute);
void Bonus_On(BonusFrom feature);
// What one of his heroes adds where he is.
using HeroBonusFrom = double (*)(const Role& role, int hero, int attribute);
void HeroBonus_On(HeroBonusFrom feature);

double AsBonus(int attribute, int64_t stored);          // tables have percentages in hundredths
double BonusIn(std::string_view buffs, int attribute);  // of a list in a table: "101#250;105#100"

// All of it together: for what these heroes do, of whom the best one counts.
double BonusOf(const World& world, const Role& role, int attribute, const std::vector<int>& heroes);
double BonusOf(const World& world, const Role& role, int attribute);  // for the city, where all of them are at hand
// By how much soldiers of a kind are stronger under these heroes than others.
double ArmyBonus(const World& world, const Role& role, int troopKind, const std::vector<int>& heroes);

protocol::UserBonus BonusesOf(const Session& session);
void SendBonuses(Session& session);  // whenever they change

}  // namespace practice
