/*
 * Calculates a hero's power from the attributes that matter for its troop kind, and the size of a
 * march from building, military rank, march type and account bonuses. Both read the current
 * account data, so results can change while the hero stays the same.
 */
#include "hero/HeroPower.h"

#include "Enum/AccountKey.h"
#include "Enum/Actor.h"
#include "Enum/DataFile.h"
#include "Enum/Hero.h"
#include "Enum/MainCity.h"
#include "Enum/March.h"
#include "core/City.h"
#include "core/GameData.h"
#include "core/Host.h"
#include "core/Number.h"
#include "core/Numbered.h"
#include "hero/AttrInfo.h"
#include "host/AccountData.h"
#include "outside/Soldier.h"
#include "protobuf/hero.pb.h"

namespace {
constexpr int kArenaTroops = 30000;

// The attributes that a troop kind fights with.
struct Arms {
  int attack = 0, defence = 0;
};
// Indexed by troop kind. The attribute names are no guide here: the second kind attacks with
// HERO_SPEED, the third with HERO_REPUTATION and the fourth with HERO_LEADERSHIP.
constexpr Numbered<Arms, TROOP_CATAPULT> kArms{
    {{HERO_ATTACK, HERO_DEFENCE}, {HERO_SPEED, HERO_DEFENCE}, {HERO_REPUTATION, HERO_LUCKY}, {HERO_LEADERSHIP, HERO_LUCKY}}};

// 0 if the lookup for this march type finds no hero.
int TroopsOfRank(int heroID, int sendType) {
  const Held<protocol::BaseHero> hero = Soldier_SendNew_GetHeroByID(heroID, sendType);
  return hero ? GetGameData(DataFileHeroAdvance, hero->advlevel()).GetInt("ArmyCnt") : 0;
}

// A factor that multiplies the troops directly: 1.5 makes 7000 troops 10500.
double TroopRate(int sendType) {
  switch (sendType) {
    case SEND_TYPE_AS_ARENA_REPORT: return GetAccountData().GetFloatParam(Account::AsArenaMaxArmyCountPercent);
    case SEND_TYPE_RALLY_ATK:
    case SEND_TYPE_JOIN_RALLY: return GetAccountData().GetFloatParam(Account::UserRallyMarchPercent);
  }
  return GetAccountData().GetFloatParam(Account::MaxArmyCountPercent);
}
}  // namespace

int64_t Hero_Hall_GetHeroPower(const HeroRecord& hero) {
  const int troopKind = GetGameData(DataFileHeroBase, hero->id()).GetInt("Type");
  if (!troopKind) return 0;
  return Hero_PowerAt(hero, GetAccountData().GetAttRate(troopKind), GetAccountData().GetDefRate(troopKind));
}
// The rates are percentages and don't apply to HERO_HP. Attack 200 at rate 110, defence 150 at
// rate 100 and 300 HP give (220 + 150 + 300) * 20 = 13400. A hero without a troop kind has power
// 0.
int64_t Hero_PowerAt(const HeroRecord& hero, double attackRate, double defenceRate) {
  const int troopKind = GetGameData(DataFileHeroBase, hero->id()).GetInt("Type");
  if (!troopKind) return 0;
  const Arms arms = kArms[troopKind];
  const auto value = [&](int attribute) { return Hero_AttrInfo_GetAttrValByIndex(hero, attribute, true); };
  const double attack = value(arms.attack) * attackRate / 100.0;
  const double defence = value(arms.defence) * defenceRate / 100.0;
  return GetIntPartOfNumber((attack + defence + value(HERO_HP)) * 20);
}

int64_t Hero_Hall_GetMaxSendSoldierNum(int heroID, int sendType, bool withHero, bool barbarians) {
  const int ofHero = TroopsOfRank(heroID, sendType);
  double troops = GetGameData(DataFileBathHouse, GetBuildLevel(MainCity_Type_BathHouse)).GetInt("Troops_Num");
  if (withHero) troops += ofHero;
  // Replaces the sum so far, so the building and `withHero` don't count. It must stay before the
  // additions below, which would otherwise be lost.
  if (sendType == SEND_TYPE_PVP_ARENA_REPORT) troops = kArenaTroops + ofHero;
  if (sendType == SEND_TYPE_HIDE_TROOPS) troops += GetAccountData().GetInt64Param(Account::HideCapacity);
  if (barbarians) troops += GetAccountData().GetInt64Param(Account::BabarianCapacity);
  if (sendType == SEND_TYPE_REINFORCE) troops += GetAccountData().GetFloatParam(Account::ReinfoceTroopMaxPlus);
  // The rate applies to the whole sum, bonuses included, and the fraction is dropped.
  return GetIntPartOfNumber(troops * TroopRate(sendType));
}

// Uses neither building, bonuses nor rate. Outside the arena report, only the troops for the
// hero's rank remain.
int64_t Hero_Hall_GetArenaMaxSendSoldierNum(int heroID, int sendType, bool withHero) {
  const int ofHero = TroopsOfRank(heroID, sendType);
  if (sendType == SEND_TYPE_PVP_ARENA_REPORT) return kArenaTroops + ofHero;
  return withHero ? ofHero : 0;
}
