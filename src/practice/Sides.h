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

// The following functions build the two sides of a fight.
void SetUser(protocol::FightUser& side, const protocol::UserInfo& user);
void SetLord(protocol::FightUser& side, const Lord& lord);
void AddTroops(protocol::FightUser& side, int type, int64_t count);
void AddTroops(protocol::FightUser& side, const google::protobuf::RepeatedPtrField<protocol::ProArmyInfo>& troops);
void AddHero(google::protobuf::RepeatedPtrField<protocol::GroupHeroInfo>& heroes, const protocol::BaseHero* hero);
std::vector<int> HeroesIn(const google::protobuf::RepeatedPtrField<protocol::GroupHeroInfo>& heroes);  // hero IDs
// Monsters of the same level are equally strong, whatever kind of soldiers they are.
void AddMonsters(protocol::FightUser& side, int enemy, int level);            // `enemy` is an ID in PVEEnemyData
void AddEnemies(protocol::FightUser& side, int kind, int level);              // `kind` is an ID in WarriorData
constexpr int64_t PowerOfMonster(int level) { return int64_t{300} * level; }  // a player with the same power wins

// Returns the strength of a side with all bonuses, in soldiers of the lowest kind.
double StrengthIn(const World& world, const protocol::FightUser& side);
// Decides the fight and sets the losses. The stronger side wins, and loses more soldiers the closer the fight was. `allies`
// is the additional strength of the attacker, in soldiers of the lowest kind.
void Decide(const World& world, protocol::FightReport& report, int64_t allies = 0);
// Returns the strength of all troops and heroes that are good against the enemy's first kind of soldiers. Callers add it to
// the army's strength, so that these count twice.
int64_t Advantage(const protocol::FightUser& army, const protocol::FightUser& enemy);
int64_t Survivors(const protocol::FightUser& side);

// Lets all soldiers in the role's city fight a monster, led by the heroes of a formation (0: none). The soldiers aren't
// really lost.
protocol::FightReport FightWith(const World& world, Role& role, int enemy, int formation = 0);

}  // namespace practice
