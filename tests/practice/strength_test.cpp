#include "Enum/Actor.h"
#include "Enum/Fight.h"
#include "practice/Sides.h"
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
