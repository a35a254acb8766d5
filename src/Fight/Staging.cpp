/*
 * Puts the two sides of a battle on the map, from the battle's data.
 * FightFunction_CreateFightByNetData gives the data to the attacker if that army exists already;
 * otherwise FightFunction_CreateADByNetData creates both sides and stages them. A live battle gets
 * its targets and attack orders here and is joined at the time that has already passed. A replay
 * starts from the beginning, and its armies are stored as the current fighters, for the replay's
 * code to order the attack. They stay stored until the next replay is staged or
 * FightFunction_ClearCurFighter runs.
 */
#include "Fight/Staging.h"

#include <cmath>

#include "Enum/GameState.h"
#include "Olympus/OlympusMsg.h"
#include "actor/Army.h"
#include "core/Host.h"
#include "core/Module.h"
#include "core/Scene.h"
#include "core/Time.h"
#include "host/ActorManger.h"
#include "host/GameLogic.h"
#include "host/calls.h"

using zgame::CArmy;
using zgame::CBaseActor;
using zgame::CFightData;
using zgame::CFightUserData;
using zgame::Point;
using zgame::Tile;
using zgame::ZGProperty;

namespace {
struct State {
  CArmy m_pCurFightAttacker, m_pCurFightDefender;
} state;

constexpr double kLargestDistance = 300;

// The distance of each army from the place of the battle, toward the tile where the attacker comes from. A negative distance
// is on the far side.
struct StandOff {
  double attacker = 200, defender = -200;
};
// When a replay shows one side, that army stands 100 from the battle and the hidden one 400, so
// they are 500 apart instead of 400.
StandOff StandOffOf(bool replay, int show) {
  if (replay && show == PERSONARENA_SHOW_ATTACK) return {100, -400};
  if (replay && show == PERSONARENA_SHOW_DEFEND) return {400, -100};
  return {};
}

struct Place {
  explicit Place(const CFightData& fight) {
    const ZGProperty fields = fight.GetBaseParam();
    tile = {fields.GetInt("FightTilePosX"), fields.GetInt("FightTilePosY")};
    at = zgame::GetMapPosByTilePos(tile.x, tile.y);
    from = zgame::GetMapPosByTilePos(fields.GetInt("AttackerTilePosX"), fields.GetInt("AttackerTilePosY"));
  }
  Point before(double distance) const { return zgame::ComputeTimeOverPos(from, at, distance); }
  double angle() const { return zgame::CalculateDirectorAngle(from, at); }

  Tile tile;       // of the battle
  Point at, from;  // positions on the map: of the battle, and where the attacker comes from
};

bool ShowsFights(int gameState) {
  return gameState == enGameState_WildMap || gameState == enGameState_MapTrailer || gameState == enGameState_TaskBoss ||
         gameState == enGameState_SLGBattle;
}

void Remove(const CBaseActor& army) { Util_SetUseState(army, enUseState_NeedRemove); }

// Lost soldiers and those under repair both count as out: of 1000, 600 lost and 300 under repair
// leave 100, but 700 and 300 leave none.
bool HasSurvivors(const CFightUserData& side) {
  const ZGProperty fields = side.GetSubParam();
  return fields.GetInt64("TroopLostCnt") + fields.GetInt64("TroopRepairCnt") < fields.GetInt64("TroopCnt");
}

CArmy CreateAttacker(const CFightData& fight) {
  const ZGProperty fields = fight.GetBaseParam();
  const int result = fields.GetInt("Result");
  CArmy army = GetActorManager().CreateArmyByData(fight.GetAttacker(), result);
  army.SetKingValue(Olympus_Msg_CheckIsPresident(army.GetHomeUID()));
  // Only an attacker that lost the battle and still has soldiers gets a wounded team.
  if (result == enFightResult_DEF_WIN && HasSurvivors(fight.GetAttacker())) army.CreateWoundedTeam(army.GetTeamFlag());
  army.SetMission(fields.GetBoolean("CanEnter") ? enMissionType_OccupyRes : enMissionType_AttackCity);
  return army;
}

// An empty result means that there is no opponent: a live attacker then goes for the building on
// the tile, and a replayed one walks across the field.
CArmy CreateDefender(const CFightData& fight) {
  const ZGProperty fields = fight.GetBaseParam();
  if (fields.GetBoolean("SkipDefender")) return {};
  return GetActorManager().CreateArmyByData(fight.GetDefender(), fields.GetInt("Result"));
}

void PlaceAttacker(CArmy army, const Place& place, double distance, int formation) {
  army.SetPosition(place.before(distance), place.angle(), formation);
  army.SetMarchStartPosition(place.from);
  army.SetMarchEndPosition(place.at);
  army.SetAttackTilePos(place.tile);
}

void PlaceDefender(CArmy army, const Place& place, Point position, int formation) {
  army.SetPosition(position, zgame::CalculateDirectorAngle(place.at, place.from), formation);
  army.SetEmbattlePosition(position);
  army.SetMarchStartPosition(place.at);
}

// An army without an opponent crosses the field.
void WalkAcross(CArmy army) {
  // In milliseconds, like the server time, so the walk takes 5 seconds. Its ends are the same
  // tiles as kReplayStart and kReplayFarEnd.
  constexpr int64_t kWalk = 5000;
  const int64_t now = GetCurrServerTime();
  army.OrderArmyMoveToTarget(zgame::GetMapPosByTilePos(-1, 0), zgame::GetMapPosByTilePos(19, 13), now, now + kWalk);
}

bool StageReplay(CArmy attacker, CArmy defender, const CFightData& fight, int show) {
  // Stored before the check for a defender, so that a lone attacker is also a current fighter and
  // OrderReplayArmies succeeds.
  state = {attacker, defender};
  if (!defender) {
    WalkAcross(attacker);
    return true;
  }
  const Place place(fight);
  const StandOff standOff = StandOffOf(true, show);
  PlaceDefender(defender, place, place.before(standOff.defender), enArmyFormation_Replay);
  PlaceAttacker(attacker, place, standOff.attacker, enArmyFormation_Replay);
  defender.SetMission(enMissionType_DefendReplay);
  // The hidden army still gets its place and its target, so OrderReplayArmies only has to show it
  // and give the order.
  attacker.SetVisible(show != PERSONARENA_SHOW_DEFEND);
  defender.SetVisible(show != PERSONARENA_SHOW_ATTACK);
  attacker.SetCurTarget(defender);
  defender.SetCurTarget(attacker);
  return true;
}

bool AttackBuilding(CArmy attacker, Tile tile) {
  const zgame::CWildMapBuilding building = GetActorManager().FindWildMapBuildingByTilePos(tile.x, tile.y);
  // With nothing to attack, the attacker is marked for removal, so that it doesn't stay on the
  // map.
  if (!building) {
    Remove(attacker);
    return false;
  }
  attacker.SetCurTarget(building);
  Army_OrderArmyAttack(attacker, building);
  return true;
}

bool StageFight(CArmy attacker, CArmy defender, const CFightData& fight) {
  const Place place(fight);
  PlaceAttacker(attacker, place, StandOff().attacker, enArmyFormation_Attack);
  if (!defender) return AttackBuilding(attacker, place.tile);
  PlaceDefender(defender, place, defender.ComputeDefenderEmBattlePos(place.at, place.from), enArmyFormation_Attack);
  defender.SetMission(enMissionType_Defend);
  // Without a way to attack, both new armies have to go, as the caller only learns that the battle
  // isn't shown.
  if (!Army_SetArmyAttackWayByDefender(attacker, defender, true)) {
    Remove(attacker);
    Remove(defender);
    return false;
  }
  Army_OrderArmyAttack(defender, attacker);
  defender.SetLongDisTeamInCity(place.at, defender.GetDirectionAngle());
  return true;
}
}  // namespace

// Only the attacker is looked up. If it exists, no defender is created, and `replay` and `show`
// have no effect.
bool FightFunction_CreateFightByNetData(int armyID, const CFightData& fight, bool checkPosition, bool replay, int show) {
  if (armyID <= 0 || !fight || !ShowsFights(GetGameLogicManager().GetCurrentStateType())) return false;
  CArmy army = GetActorManager().FindArmyByUniID(armyID);
  if (!army) return FightFunction_CreateADByNetData(armyID, fight, replay, show);
  if (checkPosition) FightFunction_CheckArmyFightPos(army, fight);
  army.SetFightData(fight);
  return true;
}

// If the army is still far from its battle, moves it closer at once.
void FightFunction_CheckArmyFightPos(CArmy army, const CFightData& fight) {
  if (!army || !fight) return;
  const Place place(fight);
  const Point away = army.GetPosition() - place.at;
  // An army 500 away is set down 300 from the battle, on the attacker's side; one at exactly 300
  // stays where it is.
  if (std::hypot(away.x, away.y) <= kLargestDistance) return;
  const Point position = place.before(kLargestDistance);
  army.SetEmbattlePosition(position);
  army.SetPosition(position, place.angle(), enArmyFormation_Attack);
  army.SetTeamCurActionState(enActionState_Stand);
}

bool FightFunction_CreateADByNetData(int armyID, const CFightData& fight, bool replay, int show) {
  if (armyID <= 0 || !fight) return false;
  const int64_t start = fight.GetBaseParam().GetInt64("FightTime"), lasts = fight.GetBaseParam().GetInt64("TotalTime");
  // A live battle of 30000 ms that began 12000 ms ago is joined at 12 of 30 seconds; once 30000 ms
  // have passed, it isn't shown. A start time of 0 counts as just begun.
  const int64_t passed = !replay && start > 0 ? GetCurrServerTime() - start : 0;
  if (!replay && passed >= lasts) return false;

  CArmy attacker = CreateAttacker(fight);
  if (!attacker) return false;
  attacker.SetUniID(armyID);
  CArmy defender = CreateDefender(fight);
  // A lone attacker in a replay only walks, so it gets no battle data.
  if (defender || !replay) attacker.SetFightData(fight);
  attacker.InitSkillReleaseListByNetData(fight.GetAttacker());
  defender.InitSkillReleaseListByNetData(fight.GetDefender());
  for (CArmy army : {attacker, defender})
    army.SetFightTotalTime(static_cast<double>(lasts) / 1000, static_cast<double>(passed) / 1000);
  return replay ? StageReplay(attacker, defender, fight, show) : StageFight(attacker, defender, fight);
}

void FightFunction_ClearCurFighter() { state = {}; }
CArmy FightFunction_GetCurAttacker() { return state.m_pCurFightAttacker; }
CArmy FightFunction_GetCurDefender() { return state.m_pCurFightDefender; }

MODULE(Features, Staging) { FightFunction_ClearCurFighter(); }
