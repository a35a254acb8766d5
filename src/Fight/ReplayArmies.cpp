// The armies of a replay.
#include "Enum/Actor.h"
#include "Fight/FightFunction.h"
#include "Fight/ReplayState.h"
#include "Fight/Staging.h"
#include "actor/Army.h"
#include "core/Host.h"
#include "host/ActorManger.h"

using zgame::CArmy;
using zgame::Tile;

// Old fighters are dropped first, so that OrderReplayArmies can't pick them up if staging fails.
bool wildPVPFight_CreateArmyInReplay(const protocol::FightReport& report, Tile start, Tile fight, int show) {
  FightFunction_ClearCurFighter();
  return wildPVPFight_CreateFightData(report, start, fight, show);
}

// An army that still has this troop ID would only get the new data and not become a current
// fighter, so the previous armies have to be released before the next battle.
bool wildPVPFight_CreateFightData(const protocol::FightReport& report, Tile start, Tile fight, int show) {
  return FightFunction_CreateFightByNetData(report.attacker().maptroopid(), FightRecord(report, fight, start), false, true,
                                            show);
}

bool OrderReplayArmies() {
  CArmy attacker = FightFunction_GetCurAttacker(), defender = FightFunction_GetCurDefender();
  attacker.SetVisible(true);
  defender.SetVisible(true);
  // A lone attacker is already crossing the field, so it gets no order and still counts as
  // success.
  if (attacker && defender) {
    Army_OrderArmyAttack(attacker, defender);
    Army_OrderArmyAttack(defender, attacker);
  }
  return static_cast<bool>(attacker);
}

void RemoveReplayArmies() { GetActorManager().ReleaseAllArmy(); }
