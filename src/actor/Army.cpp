/*
 * Chooses the next step of an army when it nears its target, ends a march or a fight, dies or goes
 * home. It keeps no state of its own: the mission, action, substate and target are stored in the
 * army and steer the next call. An attack leads from Army_Move through the meeting with a defender
 * to Army_OrderArmyToSiegeTarget and Army_OrderArmyAttack. Army_ArmyRequestGoBack then prepares
 * the way home, which Army_ExecuteMarchBackInfo starts from a march-back record. An army with no
 * step left is marked for removal.
 */
#include "actor/Army.h"

#include <cmath>

#include "Cinematic/Guide.h"
#include "Enum/Fight.h"
#include "Enum/GameState.h"
#include "Enum/Guide.h"
#include "Enum/March.h"
#include "Enum/Progress.h"
#include "Enum/Team.h"
#include "Enum/Tile.h"
#include "Fight/TaskFight.h"
#include "core/Host.h"
#include "core/Scene.h"
#include "core/Time.h"
#include "host/ActorManger.h"
#include "host/GameLogic.h"
#include "host/MapManager.h"
#include "host/ProgManager.h"
#include "host/ZGUtils.h"
#include "host/calls.h"
#include "outside/MainMenuBar.h"
#include "outside/Soldier.h"

using zgame::CArmy;
using zgame::CBaseActor;
using zgame::CTeam;
using zgame::CWildMapBuilding;
using zgame::Point;
using zgame::Tile;
using zgame::ZGProperty;

namespace {
constexpr double DEFEND_WARING_DIS = 300, DEFEND_WARING_DIS_IN_BATTLEFIELD = 70;
constexpr double GOTO_TOWN_DIS = 150;
constexpr double MOVE_IN_POS_SPEED = 120;
constexpr double kAtTile = 0.1;  // an army this close to its target has arrived
constexpr double kBattleOrder = 50;

// Only marks the army through its use state and destroys nothing here. Callers give the army no
// further orders afterwards.
void Remove(const CArmy& army) { Util_SetUseState(army, enUseState_NeedRemove); }
void WalkIn(CArmy army) {
  army.SetArmyMoveSpeed(MOVE_IN_POS_SPEED);
  Util_OrderArmyGotoTown(army);
}
bool IsInTaskBoss() { return GetGameLogicManager().GetCurrentStateType() == enGameState_TaskBoss; }

// The answer can change during the game: a resource building counts only while rebels hold it, and
// a temple only on the map of the top battle.
bool CanBeSieged(const CBaseActor& target) {
  switch (target.GetType()) {
    case enActorType_WildCityBuilding:
    case enActorType_WildGroupWarrior: return true;
    case enActorType_WildResBuilding: return CWildMapBuilding(target).GetInRebelState();
    case enActorType_WildTempleBuilding: return GetMapManager().IsCurrentInTopBattleWild();
    default: return false;
  }
}
// Resource buildings and temples are either besieged or occupied, never both at once. Once the
// rebels are gone from a resource building, the same tile can be occupied.
bool CanBeOccupied(const CBaseActor& target) {
  switch (target.GetType()) {
    case enActorType_WildResBuilding:
    case enActorType_WildTempleBuilding: return !CanBeSieged(target);
    case enActorType_WildFortBuilding:
    case enActorType_WildAllianceBuilding:
    case enActorType_WildLandBuilding: return true;
    default: return false;
  }
}
// Used only for the choice of the speed bonus. Unlike CanBeSieged, it also accepts a single
// warrior and asks about rebels whatever the type of building is.
bool HoldsMonsters(const CWildMapBuilding& target) {
  const int type = target.GetType();
  return type == enActorType_WildGroupWarrior || type == enActorType_WildSingleWarrior || target.GetInRebelState();
}
}  // namespace

void Army_OrderArmyAttack(CArmy army, const CBaseActor& target) {
  if (!army.IsInUse()) return;
  if (target.GetType() == enActorType_Army) {
    // The army turns back if the host refuses the fight, and the attack action is set only after
    // it has accepted.
    if (!army.AttackArmy(CArmy(target))) return Army_ArmyRequestGoBack(army);
    return army.SetCurrentAction(enActionState_Attack);
  }
  if (CanBeSieged(target)) {
    army.SiegeEnemy(target);
    return army.SetCurrentAction(enActionState_Siege);
  }
  // Only a single warrior is left as a possible target here. Armies and targets for a siege have
  // returned above.
  if (target.GetType() != enActorType_WildSingleWarrior) return Army_ArmyRequestGoBack(army);
  army.SiegeEnemy(target);
  // A single warrior fights back, so both sides get the attack action, whereas a siege sets only
  // the army's.
  CWildMapBuilding(target).SetCurrentAction(enActionState_Attack);
  army.SetCurrentAction(enActionState_Attack);
  if (IsInTaskBoss()) TaskFight_StartFightWithEnemy();
}

void Army_OrderArmyToSiegeTarget(CArmy army) {
  if (!army.IsInUse()) return;
  const Tile tile = army.GetAttackTilePos();
  const CWildMapBuilding target = GetActorManager().FindWildMapBuildingByTilePos(tile.x, tile.y);
  const bool walksIn = army.GetMission() == enMissionType_OccupyRes;
  // The tile may be empty by now. An army that came to occupy it still walks in; the others turn
  // back.
  if (!target) return walksIn ? WalkIn(army) : Army_ArmyRequestGoBack(army);
  if (army.CheckIsScoutArmy()) {
    if (!Army_ScoutTarget(army, target)) Remove(army);
    return;
  }
  // A single warrior is fought but not besieged, so CanBeSieged doesn't cover it and it's named
  // here.
  if (CanBeSieged(target) || target.GetType() == enActorType_WildSingleWarrior) {
    army.SetCurTarget(target);
    return Army_OrderArmyAttack(army, target);
  }
  if (!CanBeOccupied(target)) return Remove(army);
  // The target can be occupied and has nobody to fight. For example, a resource building without
  // rebels lets an army with the mission OccupyRes in, while one with AttackCity turns back.
  walksIn ? WalkIn(army) : Army_ArmyRequestGoBack(army);
}

bool Army_ScoutTarget(CArmy army, const CBaseActor& target) {
  if (!army || !target || !army.CheckIsScoutArmy()) return false;
  // The target belongs to the special team, because that team does the scouting, while the action
  // is set on the army.
  army.GetSpecialTeam().SetCurTarget(target);
  army.SetCurrentAction(enActionState_Scout);
  return true;
}

void Army_DealMarchTimeEndEvent(CArmy army, bool hasFight, bool canEnter, bool needBack) {
  if (!army.IsInUse()) return;
  const bool scouts = army.CheckIsScoutArmy();
  // With no fight, no entry, no return and nothing to scout, the army has nothing left to show.
  if (!hasFight && !canEnter && !needBack && !scouts) return Remove(army);
  if (hasFight && army.IsCurrentActionAt(enActionState_Move)) army.SetTeamCurActionState(enActionState_Stand);
  // A scout that can't enter does its work on the tile. One that can enter walks in below, even if
  // there is a fight.
  if (scouts && !canEnter) return Army_OrderArmyToSiegeTarget(army);
  // An army on its way home is left alone here, because Army_Move sends it into the town when it's
  // near enough.
  if (canEnter && !scouts && army.GetMission() == enMissionType_FightGoBack) return;
  if (canEnter && (scouts || !hasFight)) {
    army.SetMission(enMissionType_ChangePart);
    return WalkIn(army);
  }
  // The mission decides what follows the battle. With `hasFight` and `canEnter` it's OccupyRes,
  // and Army_Siege_WaitSiegeEnd lets the army walk in. With `hasFight` alone it's AttackCity, and
  // the army goes home from there.
  army.SetMission(canEnter ? enMissionType_OccupyRes : enMissionType_AttackCity);
  // The server's message about the army's fight may have arrived before the end of the march.
  if (army.IsCurrentActionAt(enActionState_Attack) || army.IsCurrentActionAt(enActionState_Siege)) return;
  Army_OrderArmyReadyToAttackCity(army);
}

void Army_AttackFinish(int result, CArmy army, const CBaseActor& target) {
  if (!army || !target) return;
  const int mission = army.GetMission();
  // Read before the branches below, which may already remove the army or send it home.
  const zgame::CFightData fight = army.GetFightData();
  const bool own = army.GetTeamFlag() == enTeamFlag_Self;
  if (target.GetType() == enActorType_WildSingleWarrior) {
    IsInTaskBoss() ? TaskFight_FinishThisTaskBossBattle() : Army_ArmyRequestGoBack(army);
  } else if (mission == enMissionType_Defend) {
    Army_ArmyRequestGoBack(army);
  } else if (Army_IsAttackMission(army)) {
    // Beating the defending army isn't the end: unless the defender has won, the army goes on to
    // the target itself. The army's own fight result decides this, not `result`.
    army.GetFightResult() == enFightResult_DEF_WIN ? Army_ArmyRequestGoBack(army) : Army_OrderArmyToSiegeTarget(army);
  }
  const ZGProperty fields = fight.GetBaseParam();
  if (result == enFightResult_ATK_WIN && fight)
    GetActorManager().RemoveTileInFightMap(fields.GetInt("FightTilePosX"), fields.GetInt("FightTilePosY"));
  if (own) Cinematic_Guide_FinishWaitingEvent(Cinematic_WaitingEvent_EndFightMonster);
}

void Army_Siege_WaitTeamAttack(int result, CArmy army, const CBaseActor& target) {
  if (!army || !target) return;
  CWildMapBuilding building(target);
  const bool city = target.GetType() == enActorType_WildCityBuilding;
  if (city) building.SetFight(true);
  // A city is looted only if the attacker has won, a group of warriors in any case.
  if (city ? result == enFightResult_ATK_WIN : target.GetType() == enActorType_WildGroupWarrior) building.PlayLootParicle();
  army.SetArmySubState(enArmySubState_Siege_WaitSiegeEnd);
}

void Army_Siege_WaitSiegeEnd(CArmy army, const CBaseActor& target) {
  if (!army || !target) return;
  CWildMapBuilding building(target);
  const int type = target.GetType();
  if (type == enActorType_WildCityBuilding || type == enActorType_WildGroupWarrior) building.EndLootParicle();
  if (type == enActorType_WildGroupWarrior) building.SetRebelOver();
  // Clearing the rebel state also changes the answers of CanBeSieged and CanBeOccupied: from now
  // on a resource building here can be occupied. The display is updated after the state, since it
  // has to show the new one.
  if (building.GetInRebelState()) {
    building.SetInRebelState(false);
    building.SetWildBuildingDisplay();
    GetGameLogicManager().GetCurGameMapLevel().PlayResCleanSeEffect(building.GetNode().getPosition());
  }
  army.GetMission() == enMissionType_OccupyRes ? WalkIn(army) : Army_ArmyRequestGoBack(army);
}

// An army that dies while attacking or returning loses its normal teams, but its special team may
// still march home. With any other mission, or without such a team, it's removed.
void Army_Die(CArmy army) {
  if (!Army_IsAttackMission(army) && army.GetMission() != enMissionType_FightGoBack) return Remove(army);
  army.ClearNormalTeams();
  army.GetSpecialTeam() ? Army_ArmyRequestGoBack(army) : Remove(army);
}

// Fight data is enough, so an army still counts as an attacker after its mission has changed to
// the return.
bool Army_IsAttcker(const CArmy& army) { return army.GetFightData() || Army_IsAttackMission(army); }
bool Army_IsAttackMission(const CArmy& army) {
  return army.GetMission() == enMissionType_AttackCity || army.GetMission() == enMissionType_OccupyRes;
}
bool Army_CheckIsNeedReturn(const CArmy& army) { return army.GetFightData().GetBaseParam().GetBoolean("NeedReturn"); }
bool Army_CheckHasFightArmyAt(int x, int y) {
  const CArmy army = GetActorManager().GetArmyByFightTilePos(x, y);
  return army.IsCurrentActionAt(enActionState_Attack) || army.IsCurrentActionAt(enActionState_Embattle) ||
         army.IsCurrentActionAt(enActionState_Siege) || army.IsCurrentActionAt(enActionState_WaitingNetData);
}

// ---- The march to the target

int Army_Get_BaseSpeed(const CArmy& army) {
  if (!army) return -1;
  const CTeam special = army.GetSpecialTeam();
  // A dead or scouting army is represented by its special team, so that team's speed counts.
  const bool forAll = special && (army.IsArmyDead() || army.CheckIsScoutArmy());
  return forAll ? special.GetIntParam("MarchSpeed") : army.GetIntParam("MarchSpeed");
}

int64_t Army_CalculateMarchTime(const CArmy& army, int fromX, int fromY, int toX, int toY) {
  constexpr double kLeastSpeed = 0.1;
  const int base = Army_Get_BaseSpeed(army);
  if (base <= 0) return -1;
  const bool monsters = HoldsMonsters(GetActorManager().FindWildMapBuildingByTilePos(toX, toY));
  const double percent = monsters ? Soldier_Send_GetRebelSpeedPercent() : Soldier_Send_GetMarchSpeedPercent();
  const double speed = base * percent / 100;
  // The straight distance less half a tile, but at least 0. From (0, 0) to (3, 4) that's 5 - 0.5 =
  // 4.5 tiles; with a base speed of 2 at 100 percent, the march takes 4500 / 2 = 2250 ms.
  const double distance = std::max(std::hypot(toX - fromX, toY - fromY) - 0.5, 0.0);
  // The percentage can bring the speed down to 0, so the least speed prevents a division by zero.
  const double time = std::floor(distance * 1000 / (speed > 0 ? speed : kLeastSpeed));
  // The limit applies to the time before the temple factor below.
  if (time > MAX_MARCH_DEST) return -1;
  const bool temple = zgame::CZGUtils::GetGIDFromTile(fromX, fromY) == enPlusMapGIDTempleTile ||
                      zgame::CZGUtils::GetGIDFromTile(toX, toY) == enPlusMapGIDTempleTile;
  return static_cast<int64_t>(temple ? time * RUIN_DELAY_PARAM : time);
}

// Called with the remaining distance. An attack passes through two substates, and each step sets
// the next one, so that it runs only once. Both steps can't happen in the same call, even if the
// army is already close enough for the second.
void Army_Move(CArmy army, double distance, double warning) {
  if (!army.IsInUse()) return;
  switch (army.GetMission()) {
    case enMissionType_AttackCity:
      if (army.GetArmySubState() == enArmySubState_Move_EnemyDefend) {
        if (distance > (IsInTaskBoss() ? DEFEND_WARING_DIS_IN_BATTLEFIELD : DEFEND_WARING_DIS)) return;
        Army_OrderEnemyCityDefend(army);
        army.SetArmySubState(enArmySubState_Move_ReadyAttack);
      } else if (army.GetArmySubState() == enArmySubState_Move_ReadyAttack && distance <= warning) {
        army.SetTeamCurActionState(enActionState_Stand);
        Army_OrderArmyReadyToAttackCity(army);
        army.SetArmySubState(enArmySubState_None);
      }
      return;
    case enMissionType_OccupyRes:
      // The army stops short of the tile and waits for the server there, since only the server
      // decides about the occupation.
      if (distance > warning) return;
      army.SetTeamCurActionState(enActionState_Stand);
      army.SetWaitingNetStep(enWaitingNetStep_WaitingOccupyRes);
      return army.SetCurrentAction(enActionState_WaitingNetData);
    case enMissionType_ChangePart:
      if (distance <= kAtTile) Util_OrderArmyGotoTown(army);
      return;
    case enMissionType_FightGoBack:
      if (distance <= GOTO_TOWN_DIS) Util_OrderArmyGotoTown(army);
  }
}

void Army_OrderEnemyCityDefend(CArmy army) {
  const zgame::CFightData fight = army.GetFightData();
  if (!army.IsInUse() || !fight) return;
  // The attacker is set up first, then the defender. Without a defender to meet, the army goes
  // straight on to the siege of the tile.
  if (!army.InitAttackerByNetData(fight)) return Army_ArmyRequestGoBack(army);
  const CArmy defender = army.CreateDefenderByNetData(fight);
  defender ? army.SetCurTarget(defender) : Army_OrderArmyToSiegeTarget(army);
}

void Army_OrderArmyReadyToAttackCity(CArmy army) {
  if (army.IsInUse())
    army.OrderArmyToEmbattle(zgame::ComputePosition(army.GetDirectionAngle(), army.GetPosition(), kBattleOrder));
}

bool Army_SetArmyAttackWayByDefender(CArmy army, const CBaseActor& defender, bool toAttackPos) {
  return Army_SetArmyAttackWayByDefArmy(army, CArmy(defender), toAttackPos);
}
bool Army_SetArmyAttackWayByDefArmy(CArmy army, const CArmy& defender, bool toAttackPos) {
  if (!army || !defender || !army.AttackArmy(defender, toAttackPos)) return false;
  army.SetCurrentAction(enActionState_Attack);
  return true;
}

// ---- The return march

void Army_ArmyRequestGoBack(CArmy army) {
  if (!army) return;
  // Attackers and scouts need a march-back record to return. Other armies get the action without
  // one, and Army_GoBack turns a defender round by itself.
  if (Army_IsAttcker(army) || army.CheckIsScoutArmy()) {
    // The fight data says whether anyone comes back. A scout that isn't an attacker has no such
    // condition.
    if (Army_IsAttcker(army) && !Army_CheckIsNeedReturn(army)) return Remove(army);
    if (!army.IsHasMarchBackInfo() && !Army_AutoCreateMarchBackData(army)) return Remove(army);
  }
  army.SetCurrentAction(enActionState_Goback);
}

bool Army_AutoCreateMarchBackData(CArmy army) {
  const Tile from = army.GetAttackTilePos(), to = army.GetHomeTilePos();
  const int64_t time = Army_CalculateMarchTime(army, from.x, from.y, to.x, to.y);
  // A time of 0 fails as well: if both tiles are the same, there's no march to show, and
  // Army_ArmyRequestGoBack removes the army.
  if (time <= 0) return false;
  const zgame::CZGBaseData record = zgame::CZGBaseData::create();
  // Army_ExecuteMarchBackInfo and Army_GotoTown read these fields by the same names, so a name
  // must be changed in all these places.
  ZGProperty way = record.GetSubParam();
  way.SetInt("nSrcTilePosX", from.x);
  way.SetInt("nSrcTilePosY", from.y);
  way.SetInt("nEndTilePosX", to.x);
  way.SetInt("nEndTilePosY", to.y);
  // A dead army returns as its wounded. Army_GetSpecialBackTeam subtracts
  // enFightResult_March_SpecialBegin again and finds MARCH_FLAG_DEFEAT.
  way.SetInt("MarchFlag", army.IsArmyDead() ? int{enFightResult_March_SpecialBegin} + MARCH_FLAG_DEFEAT : 0);
  way.SetInt64("StartTime", GetCurrServerTime());
  way.SetInt64("EndTime", GetCurrServerTime() + time);
  army.SetMarchBackInfo(record);
  return true;
}

CTeam Army_GetSpecialBackTeam(CArmy army, int marchFlag) {
  if (!army || marchFlag <= enFightResult_March_SpecialBegin) return {};
  const int kind = marchFlag - enFightResult_March_SpecialBegin;
  const int team = army.GetSpecialTeamResID();
  // A team of the right kind is kept, and only a missing or different one is created. For other
  // kinds the present special team is returned, which may be empty.
  if (kind == MARCH_FLAG_DEFEAT && team != kWoundedTeam) army.CreateWoundedTeam(army.GetTeamFlag());
  if (kind == MARCH_FLAG_RES && team != kResCarTeam) army.CreateResCarTeam(army.GetTeamFlag());
  return army.GetSpecialTeam();
}

MarchBack Army_ExecuteMarchBackInfo(CArmy army, bool setTeamPos) {
  if (!army) return {};
  // Without a record the army stays unchanged, and the caller decides what becomes of it.
  if (!army.IsHasMarchBackInfo()) return {.sound = true};
  const ZGProperty way = army.GetMarchBackInfo().GetSubParam();
  const Tile from{way.GetInt("nSrcTilePosX"), way.GetInt("nSrcTilePosY")};
  const Tile to{way.GetInt("nEndTilePosX"), way.GetInt("nEndTilePosY")};
  const Point start = zgame::GetMapPosByTilePos(from.x, from.y), end = zgame::GetMapPosByTilePos(to.x, to.y);
  army.SetMarchEndTile(to);
  army.SetMarchStartPosition(start);
  army.SetMarchEndPosition(end);
  const int flag = way.GetInt("MarchFlag");
  // The special team takes the place of the normal ones. It's fetched before they are cleared, and
  // if there is none, the army is removed. Titan armies keep their normal teams.
  if (flag > enFightResult_March_SpecialBegin && !army.IsTitanArmy()) {
    CTeam team = Army_GetSpecialBackTeam(army, flag);
    if (!team) {
      Remove(army);
      return {};
    }
    army.ClearNormalTeams();
    team.SetVisible(true);
    team.InitFormation(army.GetEmbattlePosistion(), zgame::CalculateDirectorAngle(start, end), true);
  }
  // The record serves for one march only, so a later call doesn't start the same march again.
  army.ClearMarchBackInfo();
  const int64_t now = GetCurrServerTime();
  const int marchID = army.GetArmyData().GetSubParam().GetInt("ProgID");
  // The march is shown from now on, but its end stays as recorded, so a late start shortens it. A
  // record that ends at 61000 and starts at 11000 gives a march of 50 seconds. The progress data
  // gets the same start, so that the bar agrees with the army.
  GetProgManager().GetProgData(enProgType_March, marchID).GetSubParam().SetInt64("ProgStart", now);
  army.SetMission(enMissionType_FightGoBack);
  army.OrderArmyMoveToTarget(setTeamPos ? start : army.GetPosition(), end, now, way.GetInt64("EndTime"));
  MainMenu_RefreshMarchProgressBar();
  return {true, true};
}

void Army_GoBack(CArmy army) {
  if (!army.IsInUse()) return;
  const bool fromTheBall = army.GetArmyData().GetSubParam().GetInt("SubType") == OCCUPY_SOCCER;
  const MarchBack back = Army_ExecuteMarchBackInfo(army, fromTheBall);
  // Only an army that exists but has no record goes on from here.
  if (back.started || !back.sound) return;
  if (army.GetMission() != enMissionType_Defend) return Remove(army);
  army.SetMission(enMissionType_FightGoBack);
  // The start of the way out becomes the goal. It must be copied before the next line overwrites
  // it with the army's present place.
  army.SetMarchEndPosition(army.GetMarchStartPosition());
  army.SetMarchStartPosition(army.GetEmbattlePosistion());
  army.OrderArmyMoveToTarget(army.GetMarchStartPosition(), army.GetMarchEndPosition(), 0, 0);
}

void Army_GotoTown(CArmy army) {
  const ZGProperty way = army.GetMarchBackInfo().GetSubParam();
  // Without a record, or at the record's end tile, the army is home and disappears. Otherwise a
  // return march is still due, and it starts at the tile in the record.
  if (!way || army.CheckEndTileIsSame({way.GetInt("nEndTilePosX"), way.GetInt("nEndTilePosY")})) return Remove(army);
  Army_ExecuteMarchBackInfo(army, true);
}
