#include "Enum/Actor.h"
#include "Enum/Fight.h"
#include "practice/Power.h"
#include "practice/Sides.h"
#include "practice/World.h"
#include "protobuf/hero.pb.h"
#include "support/City.h"

namespace {
constexpr int kMilitia = 1, kSpearmen = 5, kBandits = 103, kInfantryHero = 1, kHorseman = 4;

struct Army {
  int soldiers = 0, kind = kMilitia, hero = 0, level = 0;
};
bool Beats(const Army& army, int enemies, int monster = 0) {
  protocol::FightReport fight;
  practice::AddTroops(*fight.mutable_attacker(), army.kind, army.soldiers);
  if (army.hero) {
    protocol::BaseHero hero;
    hero.set_id(army.hero);
    hero.set_level(army.level);
    hero.set_quality(1);
    practice::AddHero(*fight.mutable_attacker()->mutable_herolist(), &hero);
  }
  if (monster) practice::AddMonsters(*fight.mutable_defender(), monster, enemies);
  else practice::AddTroops(*fight.mutable_defender(), kMilitia, enemies);
  practice::Decide(fight, practice::Advantage(fight.attacker(), fight.defender()));
  return fight.result() == ATK_WIN;
}
}  // namespace

// What a player has trained and grown wins fights that his numbers alone would lose.
TEST(Strength, IsMoreThanTheNumberOfSoldiers) {
  City game;
  EXPECT_FALSE(Beats({.soldiers = 100}, 150));
  EXPECT_TRUE(Beats({.soldiers = 100, .kind = kSpearmen}, 150));
  EXPECT_FALSE(Beats({.soldiers = 50, .hero = kInfantryHero, .level = 1}, 200));
  EXPECT_TRUE(Beats({.soldiers = 50, .hero = kInfantryHero, .level = 30}, 200));
  EXPECT_FALSE(Beats({.hero = kInfantryHero, .level = 6}, 3, kBandits));
  EXPECT_TRUE(Beats({.hero = kHorseman, .level = 6}, 3, kBandits)) << "cavalry rides them down";
}

// Whoever fights for him, an enemy is as strong as his level says. What a lord is worth counts soldiers and heroes, too.
TEST(Strength, AgreesWithWhatIsTold) {
  City game;
  constexpr int kXerxes = 120, kLevel = 20;
  const auto isBeatenBy = [&](int soldiers, bool onMap) {
    protocol::FightReport fight;
    practice::AddTroops(*fight.mutable_attacker(), kMilitia, soldiers);
    onMap ? practice::AddMonsters(*fight.mutable_defender(), kXerxes, kLevel)
          : practice::AddEnemies(*fight.mutable_defender(), kSpearmen, kLevel);
    practice::Decide(fight);
    return fight.result() == ATK_WIN;
  };
  for (const bool onMap : {true, false}) {
    EXPECT_FALSE(isBeatenBy(990, onMap));
    EXPECT_TRUE(isBeatenBy(1000, onMap));
  }
  practice::Role role;
  const int64_t nothing = practice::PowerOf(role);
  role.AddTroops(kSpearmen, 100);
  const int64_t soldiers = practice::PowerOf(role);
  role.AddHero(kInfantryHero, 10, 2);
  EXPECT_GT(soldiers, nothing);
  EXPECT_GT(practice::PowerOf(role), soldiers);
}
