#pragma once
#include "protobuf/fight2.pb.h"

namespace protocol {
class BaseHero;
class UserInfo;
}

namespace practice {

struct Lord;
struct Role;
struct World;

// Who fights.
void SetUser(protocol::FightUser& side, const protocol::UserInfo& user);
void SetLord(protocol::FightUser& side, const Lord& lord);
void AddTroops(protocol::FightUser& side, int type, int64_t count);
void AddTroops(protocol::FightUser& side, const google::protobuf::RepeatedPtrField<protocol::ProArmyInfo>& troops);
void AddHero(google::protobuf::RepeatedPtrField<protocol::GroupHeroInfo>& heroes, const protocol::BaseHero* hero);
std::vector<int> HeroesIn(const google::protobuf::RepeatedPtrField<protocol::GroupHeroInfo>& heroes);  // their IDs
// Monsters are as strong as their level says, whoever fights for them.
void AddMonsters(protocol::FightUser& side, int enemy, int level);            // a row of PVEEnemyData
void AddEnemies(protocol::FightUser& side, int kind, int level);              // of that kind of soldiers
constexpr int64_t PowerOfMonster(int level) { return int64_t{300} * level; }  // a lord of as much power beats him

// In soldiers of the lowest kind, with all that has grown.
double StrengthIn(const World& world, const protocol::FightUser& side);
// Who is stronger wins, and the closer it was, the more the winner loses. Allies are as many soldiers who help the
// attacker.
void Decide(const World& world, protocol::FightReport& report, int64_t allies = 0);
// Whoever is good against the enemy's kind counts twice: that much more are they worth.
int64_t Advantage(const protocol::FightUser& army, const protocol::FightUser& enemy);
int64_t Survivors(const protocol::FightUser& side);

// The soldiers in a role's city against a monster, on a field of their own, led by the heroes of one of its formations.
// Nobody is hurt.
protocol::FightReport FightWith(const World& world, Role& role, int enemy, int formation = 0);

}  // namespace practice
