/*
 * Keeps the last reported life of each hero in a battle and works out the outcome and a
 * turn-by-turn record from it on request. StoreLives only updates battles that are already in the
 * role's map, and Replay reads the same entries. CountHeroes compares the lives with the scene,
 * ResultOf rests on its counts, and StarsOf rests on both. Nothing derived is stored, so a later
 * report changes the result, the stars and the replay together.
 */
#include "practice/HeroBattle.h"

#include "Enum/Cmd.h"
#include "Enum/Fight.h"
#include "Enum/Hero.h"
#include "practice/Session.h"
#include "protobuf/chapter2.pb.h"

// Hero battles run on the player's device. The server stores the heroes' remaining lives, and derives results and replays
// from them.
namespace practice {

static void Keep(Saved& saved, HeroFight& fight) { KEEP_ALL(saved, fight, scene, lives); }
std::map<int, HeroFight>& HeroBattlesOf(Role& role) { return role.records.Of<std::map<int, HeroFight>>("heroBattles"); }

namespace {
constexpr int kTurns = 20;  // of a replay

int64_t FullLife(const protocol::FightHero& hero) {
  constexpr int64_t kUsualLife = 2000;
  // Properties are stored from index 0 but numbered from 1, hence the minus one. A hero whose list
  // is too short to include his life gets the usual value.
  return hero.fightproperty_size() >= HERO_HP ? hero.fightproperty(HERO_HP - 1) : kUsualLife;
}
int64_t RemainingLife(const HeroFight& fight, const protocol::FightHero& hero) {
  const auto known = fight.lives.find(hero.objectid());
  // A hero without a report counts as unhurt. Reported values come from the device, so they are
  // limited to the range from 0 to full life.
  return known == fight.lives.end() ? FullLife(hero) : std::clamp<int64_t>(known->second, 0, FullLife(hero));
}
int CountHeroes(const HeroFight& fight, bool attacker, bool standing) {
  int count = 0;
  for (const protocol::FightCell& side : fight.scene.celllist())
    for (const protocol::FightHero& hero : side.herolist())
      count += side.isattacker() == attacker && (!standing || RemainingLife(fight, hero) > 0);
  return count;
}

void StoreLives(Session& session, const protocol::SyncFightCellAction& news) {
  const auto fight = HeroBattlesOf(*session.role).find(static_cast<int>(news.fightid()));
  if (fight == HeroBattlesOf(*session.role).end()) return;
  // The reports carry the life that is left, not the damage, so each one overwrites the last.
  for (const protocol::DirectDamageAction& side : news.list())
    for (const protocol::DamageHero& hero : side.targetlist()) fight->second.lives[hero.objectid()] = hero.curhp();
}

// Sends a replay, which only approximates the battle: each hero loses his life evenly over all turns.
void Replay(Session& session, const protocol::RPGFightCinematicReq& request) {
  const auto kept = HeroBattlesOf(*session.role).find(request.fightid());
  if (kept == HeroBattlesOf(*session.role).end())
    return session.Refuse(RPG_TURN_CINEMATIC_REQ, "This battle is no longer kept.");
  const HeroFight& fight = kept->second;
  protocol::RPGTurnFightCinematic record;
  record.set_fightid(request.fightid());
  *record.add_list()->mutable_scence() = fight.scene;
  // The first entry of the record holds only the scene, and the turns follow it.
  for (int turn = 1; turn <= kTurns; ++turn) {
    protocol::RPGTurnFightSection& section = *record.add_list();
    section.set_turn(turn);
    for (const protocol::FightCell& side : fight.scene.celllist()) {
      for (const protocol::FightHero& hero : side.herolist()) {
        protocol::DamageHero& entry = *section.mutable_synchp()->add_herolist();
        entry.set_objectid(hero.objectid());
        // Multiplying before dividing makes the last turn end exactly at the remaining life. With
        // 500 of 2000 left, turn 1 shows 2000 - 1500 * 1 / 20 = 1925 and turn 20 shows 500.
        entry.set_curhp(FullLife(hero) - (FullLife(hero) - RemainingLife(fight, hero)) * turn / kTurns);
      }
    }
  }
  protocol::SyncFightResult& result = *record.mutable_list()->rbegin()->mutable_result();
  result.set_result(ResultOf(fight));
  result.set_score(StarsOf(fight));
  session.Send(RPG_TURN_CINEMATIC_ACK, record);
}
}  // namespace

int ResultOf(const HeroFight& fight) {
  // The defenders are checked first, so the attacker also wins if nobody is left on either side.
  if (!CountHeroes(fight, false, true)) return ATK_WIN;
  return CountHeroes(fight, true, true) ? RPG_FIGHT_TIMEOUT : DEF_WIN;
}
int StarsOf(const HeroFight& fight) {
  if (ResultOf(fight) != ATK_WIN) return 0;
  const int all = CountHeroes(fight, true, false), standing = CountHeroes(fight, true, true);
  // Of five attackers, five standing give 3 stars, three give 2 because 6 >= 5, and two give 1
  // because 4 < 5.
  return standing == all ? 3 : 2 * standing >= all ? 2 : 1;
}

ANSWERS(HeroBattle) {
  answers.Add(RPG_SYNC_TEAMS_REQ, &StoreLives);
  answers.Add(RPG_TURN_CINEMATIC_REQ, &Replay);
}

}  // namespace practice
