#include "Enum/Cmd.h"
#include "Enum/ErrorCode.h"
#include "Enum/Fight.h"
#include "Enum/Hero.h"
#include "practice/Session.h"
#include "protobuf/chapter2.pb.h"

// The replays of hero battles: what the player's device did with the same heroes, turn by turn.
namespace practice {
namespace {
constexpr int kMostTurns = 240, kBlowsForALife = 20;

struct Fighter {
  int id;
  bool attacker;
  int64_t full, life;
};

std::vector<Fighter> FightersOf(const protocol::FightInitScence& scene) {
  constexpr int64_t kUsualLife = 2000;
  std::vector<Fighter> fighters;
  for (const protocol::FightCell& side : scene.celllist()) {
    for (const protocol::FightHero& hero : side.herolist()) {
      const int64_t life = hero.fightproperty_size() >= HERO_HP ? hero.fightproperty(HERO_HP - 1) : kUsualLife;
      fighters.push_back({hero.objectid(), side.isattacker(), life, life});
    }
  }
  return fighters;
}

// Everybody strikes the first of his enemies who still stands. False: there is none.
bool Strike(std::vector<Fighter>& fighters, protocol::RPGTurnFightSection& turn) {
  for (const bool attacker : {true, false}) {
    const auto stands = [](const Fighter& fighter) { return fighter.life > 0; };
    const auto hurt = std::ranges::find_if(fighters, [&](const Fighter& one) { return one.attacker != attacker && stands(one); });
    if (hurt == fighters.end()) return false;
    const auto blows = std::ranges::count_if(fighters, [&](const Fighter& one) { return one.attacker == attacker && stands(one); });
    hurt->life = std::max<int64_t>(0, hurt->life - blows * std::max<int64_t>(1, hurt->full / kBlowsForALife));
    protocol::DamageHero& entry = *turn.mutable_synchp()->add_herolist();
    entry.set_objectid(hurt->id);
    entry.set_curhp(hurt->life);
  }
  return true;
}

void Replay(Session& session, const protocol::RPGFightCinematicReq& request) {
  const auto kept = session.role->heroBattles.find(request.fightid());
  if (kept == session.role->heroBattles.end())
    return session.Acknowledge(RPG_TURN_CINEMATIC_REQ, ErrorCode::ERROR_UNKOWN_PARAM, "This battle is no longer kept.");
  protocol::RPGTurnFightCinematic record;
  record.set_fightid(request.fightid());
  *record.add_list()->mutable_scence() = kept->second;
  std::vector<Fighter> fighters = FightersOf(kept->second);
  for (int turn = 1; turn <= kMostTurns; ++turn) {
    protocol::RPGTurnFightSection& section = *record.add_list();
    section.set_turn(turn);
    if (!Strike(fighters, section)) break;
  }
  const auto survives = [&](bool attacker) {
    return std::ranges::any_of(fighters, [=](const Fighter& one) { return one.attacker == attacker && one.life > 0; });
  };
  protocol::SyncFightResult& result = *record.mutable_list()->rbegin()->mutable_result();
  result.set_result(!survives(false) ? ATK_WIN : survives(true) ? RPG_FIGHT_TIMEOUT : DEF_WIN);
  if (result.result() == ATK_WIN) result.set_score(3);
  session.Send(RPG_TURN_CINEMATIC_ACK, record);
}
}  // namespace

void HeroBattle_Answers(Answers& answers) { answers.Add(RPG_TURN_CINEMATIC_REQ, &Replay); }

}  // namespace practice
