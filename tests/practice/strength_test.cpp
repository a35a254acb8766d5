/*
 * Checks how the practice server decides fights and applies bonuses, mostly by comparing two
 * outcomes instead of expecting exact losses. The first tests put small armies straight into a
 * fight report and let Decide name the winner. For the player's bonuses, FightOf grows a fresh
 * role, saves and reloads it, and counts the losses of a fixed battle. The last test changes the
 * role of a live session and measures the effect before and after.
 */
#include "Enum/Actor.h"
#include "Enum/Cmd.h"
#include "Enum/Fight.h"
#include "Enum/Hero.h"
#include "Enum/Item.h"
#include "Enum/MainCity.h"
#include "core/Packet.h"
#include "practice/Bonuses.h"
#include "practice/Gear.h"
#include "practice/HeroBattle.h"
#include "practice/Marches.h"
#include "practice/Power.h"
#include "practice/Research.h"
#include "practice/Sides.h"
#include "practice/World.h"
#include "protobuf/chapter2.pb.h"
#include "protobuf/hero.pb.h"
#include "protobuf/titan3.pb.h"
#include "support/City.h"
#include "support/Online.h"

namespace {
constexpr int kMilitia = 1, kSpearmen = 5, kBandits = 103, kInfantryHero = 1, kHorseman = 4;

// The defaults describe militia without a hero. A hero with 0 soldiers fights alone, as in the
// cases against bandits.
struct Army {
  int soldiers = 0, kind = kMilitia, hero = 0, level = 0;
};
// Without a monster, enemies is a number of militia. With one it is the monster's level, so 3 with
// kBandits means level 3, not three bandits.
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
  // Compares both sides, so they have to be filled before.
  practice::Decide({}, fight, practice::Advantage(fight.attacker(), fight.defender()));
  return fight.result() == ATK_WIN;
}
}  // namespace

// Better soldiers and heroes can beat a larger army.
TEST(Strength, IsMoreThanTheNumberOfSoldiers) {
  City game;
  // The cases come in pairs that differ in one thing, which alone can turn the result: 100 militia
  // lose to 150, but 100 spearmen beat them.
  EXPECT_FALSE(Beats({.soldiers = 100}, 150));
  EXPECT_TRUE(Beats({.soldiers = 100, .kind = kSpearmen}, 150));
  EXPECT_FALSE(Beats({.soldiers = 50, .hero = kInfantryHero, .level = 1}, 200));
  EXPECT_TRUE(Beats({.soldiers = 50, .hero = kInfantryHero, .level = 30}, 200));
  EXPECT_FALSE(Beats({.hero = kInfantryHero, .level = 6}, 3, kBandits));
  EXPECT_TRUE(Beats({.hero = kHorseman, .level = 6}, 3, kBandits)) << "a cavalry hero has the advantage";
}

// An enemy's strength depends on its level, not on its kind of soldiers. A player's power includes soldiers and heroes.
TEST(Strength, MatchesTheShownLevelAndPower) {
  City game;
  constexpr int kXerxes = 120, kLevel = 20;
  const auto isBeatenBy = [&](int soldiers, bool onMap) {
    protocol::FightReport fight;
    practice::AddTroops(*fight.mutable_attacker(), kMilitia, soldiers);
    // The second way names spearmen on purpose: if their kind counted, they would need more
    // militia to beat than the monsters on the map.
    onMap ? practice::AddMonsters(*fight.mutable_defender(), kXerxes, kLevel)
          : practice::AddEnemies(*fight.mutable_defender(), kSpearmen, kLevel);
    practice::Decide({}, fight);
    return fight.result() == ATK_WIN;
  };
  for (const bool onMap : {true, false}) {
    // Brackets the strength of level 20 between 990 and 1000 militia, for both ways of adding
    // enemies.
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

namespace {
using practice::Role;

// These structs write records as the features store them, but only with the members that the test needs.
struct Wardrobe {
  int inUse = 0;
};
// KEEP_ALL stores a member under its own name, so inUse must be spelled as the feature reads it.
// Under another name the skin would give no bonus.
void Keep(practice::Saved& saved, Wardrobe& skins) { KEEP_ALL(saved, skins, inUse); }
struct Constellations {
  std::map<int, std::map<int, protocol::StarEquip>> heroes;
};
void Keep(practice::Saved& saved, Constellations& stars) { KEEP_ALL(saved, stars, heroes); }
struct TitanEquipment {
  protocol::TitanEquipList pieces;
};
void Keep(practice::Saved& saved, TitanEquipment& store) { KEEP_ALL(saved, store, pieces); }

constexpr int kTitan = 1;
void AddTitan(Role& role, int level, int stars) {
  protocol::BaseTitanInfo& titan = *role.records.Of<protocol::ProTitanList>("titans").add_list();
  titan.set_id(kTitan);
  titan.set_level(level);
  titan.set_starlv(stars);
  titan.set_curstamina(100);
  titan.set_power(1);
}
// emplace() starts an empty store, so a second call for the same role would drop the first gear.
// The callback decides whether the buff belongs to the gear or to its rune.
void WearGear(Role& role, void (*add)(protocol::ProEquipment& gear)) {
  protocol::ProEquipment& gear = *role.records.Of<std::optional<practice::GearStore>>("Gear").emplace().gear.add_equiplist();
  gear.set_pos(1);
  add(gear);
}
// The number counts hundredths of a percent: 300 is the 3 percent expected for gear and rune.
// buffs[0] is the new entry only while the list was empty before.
void AddAttackBuff(google::protobuf::RepeatedPtrField<protocol::ProBuff>& buffs) {
  buffs.Add()->set_buffid(practice::kInfantryAttack);
  buffs[0].set_buffnum(300);
}

struct BonusSource {
  const char* what;
  void (*grow)(Role& role);
  double percent;  // the bonus for infantry that the source's page shows
};
// Each row is applied alone to a role without other bonuses, so percent is the full result and
// nothing has to be subtracted.
const BonusSource kBonusSources[] = {
    {"research", [](Role& role) { practice::ResearchesOf(role)[5] = 3; }, 6},
    {"a building", [](Role& role) { role.AddBuilding(MainCity_Type_Shelter, 10); }, 5},
    {"a hero's equipment", [](Role& role) { role.Hero(1)->mutable_properties(HERO_ATTACK - 1)->set_value(400); }, 4},
    {"gear", [](Role& role) { WearGear(role, [](auto& gear) { AddAttackBuff(*gear.mutable_buffs()); }); }, 3},
    {"a rune", [](Role& role) { WearGear(role, [](auto& gear) { AddAttackBuff(*gear.mutable_runebuffs()); }); }, 3},
    {"a skin", [](Role& role) { role.records.Of<Wardrobe>("Skins").inUse = 101; }, 4},
    {"a treasure",
     [](Role& role) {
       auto& treasure = role.records.Of<std::map<int, protocol::HalidomInfo>>("treasures")[1];
       treasure.set_level(4);
       treasure.set_starlv(5);
     },
     1.5},
    {"a titan's stars", [](Role& role) { AddTitan(role, 1, 3); }, 7.5},
    {"a constellation",
     [](Role& role) {
       protocol::StarEquip& star = role.records.Of<Constellations>("constellations").heroes[1][1];
       star.set_id(1);
       star.set_star(1);
       star.set_level(1);
       star.set_propid(1);
     },
     1}};

struct Outcome {
  int64_t losses;
  double percent;  // the player's bonus for infantry
};
// Lets infantry fight under the player's first hero. The role is saved and loaded first, because each feature reads its
// records with a type of its own.
Outcome FightOf(std::initializer_list<void (*)(Role& role)> grown) {
  practice::World world;
  // The key and the user's ID must agree. The fight carries only the user, and Decide has to find
  // the role in the world by it.
  Role& role = world.roles[1];
  role.user.set_id(1);
  role.AddHero(1, 1, 1);
  // Clears the hero's own values, which would otherwise add to each percentage. This must happen
  // before the role grows, or it would erase the 400 of the equipment row.
  for (protocol::BaseHeroProperty& property : *role.Hero(1)->mutable_properties()) property.set_value(0);
  for (const auto grow : grown) grow(role);
  practice::Saved written;
  Keep(written, role.records);
  practice::Saved read(written.text());
  // Keep writes into an empty Saved and reads from one made of text. The records are emptied
  // first, because reading a name with a second type throws; after loading, each feature can
  // choose its type again.
  Keep(read, role.records = {});

  protocol::FightReport fight;
  practice::SetUser(*fight.mutable_attacker(), role.user);
  // Losses are whole numbers, so the armies are large enough for a bonus of 1 percent to save at
  // least one soldier.
  practice::AddTroops(*fight.mutable_attacker(), kMilitia, 10'000);
  practice::AddTroops(*fight.mutable_defender(), kMilitia, 8'000);
  practice::AddHero(*fight.mutable_attacker()->mutable_herolist(), role.Hero(1));
  practice::Decide(world, fight);
  const protocol::FightStatic& sum = fight.attacker().stat();
  // Adds both kinds of losses, so that moving soldiers from one to the other doesn't look like a
  // gain. ArmyBonus returns a fraction: 0.06 becomes the 6 of the research row.
  return {sum.trooplostcnt() + sum.trooprepaircnt(), 100 * practice::ArmyBonus(world, role, TROOP_INFANTRY, {1})};
}
}  // namespace

// Each source reduces the player's losses, and gives the bonus that its page shows.
TEST(Strength, GrowsWithEveryBonusOfThePlayer) {
  City game;
  const practice::Answers features;  // registers the bonuses of all features
  const int64_t lossesWithoutBonus = FightOf({}).losses;
  for (const BonusSource& source : kBonusSources) {
    const auto [losses, percent] = FightOf({source.grow});
    EXPECT_LT(losses, lossesWithoutBonus) << source.what;
    EXPECT_NEAR(percent, source.percent, 0.01) << source.what;
  }
  const auto add = [](Role& role) { AddTitan(role, 1, 1); };
  // Changes the first titan in the list, so add has to run before it. FightOf applies the steps in
  // the given order.
  const auto raise = [](Role& role) { role.records.Of<protocol::ProTitanList>("titans").mutable_list(0)->set_level(50); };
  const auto arm = [](Role& role) {
    protocol::TitanEquip& piece = *role.records.Of<TitanEquipment>("titanEquip").pieces.add_list();
    piece.set_equipid(601);
    piece.set_titanid(kTitan);
    piece.set_wear(1);
  };
  EXPECT_LT(FightOf({add, raise}).losses, FightOf({add}).losses) << "a titan's level";
  EXPECT_LT(FightOf({add, raise, arm}).losses, FightOf({add, raise}).losses) << "a titan's equipment";
}

TEST(Strength, BonusesAlsoWorkInTheCityAndTheCampaign) {
  Online game;
  ASSERT_TRUE(game.enterCity());
  practice::Session& session = *game.server.sessions().front();
  Role& role = *session.role;
  const auto dailyProduction = [&](int resource) {
    constexpr int64_t kDay = 86'400'000;
    const int64_t before = role.Amount(resource);
    // Moves the last production back by a day of 86,400,000 ms, so that the short run below yields
    // a whole day's amount at once.
    role.records.Of<int64_t>("produced") -= kDay;
    game.run(0.5);
    return double(role.Amount(resource) - before);
  };
  const auto heroLife = [&](int) {
    constexpr int kStage = 101;
    protocol::ChallegeScence request;
    request.set_dungeonid(kStage);
    // An old battle would end the wait below at once, with the hero's life from before the change.
    practice::HeroBattlesOf(role).clear();
    Packet_Full(RPG_PVE_REQ, request);
    game.until([&] { return !practice::HeroBattlesOf(role).empty(); });
    return double(practice::HeroBattlesOf(role).begin()->second.scene.celllist(0).herolist(0).fightproperty(HERO_HP - 1));
  };
  const auto savedBuildTime = [&](int) { return practice::BonusesOf(session).buidlingtimepercent(); };
  const auto armySize = [&](int) { return practice::BonusesOf(session).maxarmycountpercent(); };
  // A shorter march is better, so the time is negated: 90 instead of 100 gives -90, which is
  // greater than -100.
  const auto marchSpeed = [&](int) { return -double(practice::MarchTime(game.server.world, role, {120, 200}, {160, 200})); };

  const struct {
    const char* what;
    std::function<double(int)> measure;
    int resource;
    void (*grow)(Role& role);
  } kCases[] = {
      {"ploughs", dailyProduction, RES_FOOD, [](Role& role) { practice::ResearchesOf(role)[1] = 4; }},
      {"the diamond cave", dailyProduction, RES_DIAMOND, [](Role& role) { role.AddBuilding(MainCity_Type_DiamondHole, 3); }},
      {"the agora", savedBuildTime, 0, [](Role& role) { role.AddBuilding(MainCity_Type_Agora, 3); }},
      {"roads", marchSpeed, 0, [](Role& role) { practice::ResearchesOf(role)[4] = 4; }},
      {"a treasure", armySize, 0,
       [](Role& role) { role.records.Of<std::map<int, protocol::HalidomInfo>>("treasures")[9].set_level(5); }},
      {"a hero's quality", heroLife, 0, [](Role& role) { role.Hero(1)->set_quality(5); }},
      {"weapons", heroLife, 0, [](Role& role) {
         for (const int research : {5, 6, 7, 8}) practice::ResearchesOf(role)[research] = 4;
       }}};
  // The role keeps what earlier rows have added, so the starting value is measured again for each
  // row.
  for (const auto& [what, measure, resource, grow] : kCases) {
    const double before = measure(resource);
    grow(role);
    EXPECT_GT(measure(resource), before) << what;
  }
}
