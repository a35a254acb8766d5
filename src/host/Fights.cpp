// Fights of armies, and other actions at their targets. The game decides what happens next. This file measures the time.
#include <algorithm>

#include "Enum/Fight.h"
#include "host/ActorManger.h"
#include "host/ArmyState.h"
#include "host/GameLogic.h"
#include "host/Log.h"
#include "host/ReplayCalls.h"
#include "host/SkillCalls.h"
#include "host/calls.h"
#include "protobuf/map2.pb.h"

namespace zgame {
namespace {
// Duration of scouting and of each part of a siege. Without a further march, an army also waits this long before it is
// removed.
constexpr double kActionSeconds = 2;
// Used both for marching armies and in AttackArmy, so a march and a direct attack end at the same
// distance.
constexpr double kEmbattleDistance = 200;  // distance from the target at which an army takes up battle order
constexpr double kDefenderDistance = 50;   // distance from the defended tile at which the defenders meet the attacker

using Army = std::shared_ptr<CArmy::State>;

// Starts the fight as soon as its data has arrived. Otherwise, after the end of its march, the army returns, starts the next
// march, or is removed.
void Wait(const Army& army, double seconds) {
  // An army that is already in battle order or standing doesn't pass this test. So AttackDefender
  // can call Wait without ordering the army into battle order again in each frame.
  const bool ready = army->m_action == enActionState_Move || army->m_action == enActionState_WaitingNetData;
  if (ready && army->m_fight && Army_IsAttackMission(CArmy(army)))
    return CArmy(army).OrderArmyToEmbattle(army->m_way.At(ServerTime()));
  // Without marches there is nothing to wait for, and the army stays as it is. Otherwise nothing
  // below happens before the server's time reaches the end of the march.
  if (army->m_marches.empty() || ServerTime() < army->m_progEnd) return;
  if (army->m_back) return CArmy(army).SetCurrentAction(enActionState_Goback);
  if (army->m_marches.size() > 1) return BeginNextMarch(army);
  if (Army_CheckHasFightArmyAt(army->m_attackTile.x, army->m_attackTile.y)) return;  // another army fights there first
  // The check comes before the addition, so the army stays for at least one more frame after the
  // time is full. With frames of 0.5 seconds, m_idle reaches 2 in the fourth call, and the fifth
  // one marks the army for removal.
  if (army->m_idle >= kActionSeconds) CArmy(army).SetUseState(enUseState_NeedRemove);
  army->m_idle += seconds;
}

// Moves the army along its way and decides what follows at the end of it. On the way to a town,
// Army_Move isn't called. Instead, m_toTown is cleared at the end of the way and Army_GotoTown
// runs once. If another march follows and the army isn't on its way back, Wait starts that march
// and m_toTown stays set.
void Walk(const Army& army, double seconds) {
  if (!army->m_toTown) Army_Move(CArmy(army), Distance(army->m_way.At(ServerTime()), army->m_end), kEmbattleDistance);
  // Army_Move may have changed the action or marked the army for removal, so both are read again
  // here.
  if (army->m_needRemove || army->m_action != enActionState_Move || ServerTime() < army->m_way.end) return;
  if (!army->m_toTown || (army->m_marches.size() > 1 && !army->m_back)) return Wait(army, seconds);
  army->m_toTown = false;
  Army_GotoTown(CArmy(army));
}

// Called for an army in battle order. Attacks the army that defends the target.
void AttackDefender(const Army& army, double seconds) {
  // The army can be in battle order before the data of its fight is there. Wait then still handles
  // the end of the march, so the army can't get stuck here.
  if (!army->m_fight) return Wait(army, seconds);
  const CArmy self(army);
  // Asks for a defender only while there is no target. The call may end the attack in another way,
  // which is why the next line reads the state again before it uses m_target.
  if (!army->m_target) Army_OrderEnemyCityDefend(self);
  if (army->m_needRemove || army->m_action != enActionState_Embattle) return;
  // If no way to the defender can be set, the army goes home instead of trying again in each
  // frame.
  if (!Army_SetArmyAttackWayByDefender(self, army->m_target, true)) Army_ArmyRequestGoBack(self);
}

// Tells whether any troops can still fight. Lost troops and those in repair both count as gone: of
// 100 troops, 60 lost and 40 in repair leave none, but 30 lost and 20 in repair leave some. A
// total of 0 means that the number isn't known, and the army then counts as having troops, so that
// it isn't removed by mistake. The fight's attacker data takes precedence over the army's own
// data.
bool HasTroops(const CArmy& army) {
  const CFightData fight = army.GetFightData();
  const ZGProperty fields = (fight ? fight.GetAttacker() : army.GetArmyData()).GetSubParam();
  const int64_t all = fields.GetInt64("TroopCnt");
  return !all || fields.GetInt64("TroopLostCnt") + fields.GetInt64("TroopRepairCnt") < all;
}

// Removes the mark of the fight from its tile, whoever has won.
void FreeTile(const CFightData& fight) {
  const ZGProperty fields = fight.GetBaseParam();
  if (fight)
    CActorManger::GetInstance().RemoveTileInFightMap(fields.GetInt("FightTilePosX"), fields.GetInt("FightTilePosY"));
}

// These two states show a single fight on a scene of its own.
bool IsBattleScene() {
  const int scene = CGameLogic::GetInstance().GetCurrentStateType();
  return scene == enGameState_SLGBattle || scene == enGameState_TaskBoss;
}

// Skills are shown only in a battle scene, not on the world map.
void ShowReleasedSkills(const Army& army, double seconds) {
  // m_skills is sorted with the latest release first, so the next skill due is at the back. The
  // loop shows several skills in one frame if a long frame has passed more than one release time.
  // Outside a battle scene they are still removed, or they would all appear at once later.
  army->m_fought += seconds;
  while (!army->m_skills.empty() && army->m_skills.back().GetInt("ReleaseTime") <= army->m_fought) {
    // Read before pop_back, which destroys the entry.
    const int skill = army->m_skills.back().GetInt("SkillID");
    army->m_skills.pop_back();
    CSkillTip tip;
    if (IsBattleScene()) SkillFuction_ShowSkillInfoPage(tip, CArmy(army), skill);
  }
}

// Ends a fight for both armies, although only the attacker calls it. Each result other than a win
// of the defender counts as a win of the attacker, so exactly one side is marked as dead.
void EndArmyFight(const Army& army, CArmy enemy) {
  CArmy self(army);
  // Keeps the fight's data, and the next line its result, because the calls below may replace or
  // clear the data in the army. FreeTile needs it at the very end.
  const CFightData fight = army->m_fight;
  const int result = self.GetFightResult();
  army->m_dead = result == enFightResult_DEF_WIN;
  enemy.SetDead(result != enFightResult_DEF_WIN);
  for (CArmy one : {self, enemy}) one.SetCurrentAction(enActionState_Stand);
  SkillFuction_ShowWinTipsPage(army->m_dead ? enemy : self);
  // In this scene the game ends the fight itself and gets the ID of the loser. Nothing below runs,
  // so the tile isn't freed here.
  if (CGameLogic::GetInstance().GetCurrentStateType() == enGameState_SLGBattle)
    return gamestate_SLGBatle_FightFinished((army->m_dead ? self : enemy).GetUniID());
  Army_AttackFinish(result, self, enemy);
  Army_AttackFinish(result, enemy, self);
  for (const CArmy& one : {self, enemy}) {
    // Army_AttackFinish may already have released an army, so IsInUse comes first. A beaten army
    // that still has troops doesn't die, because it can march home.
    if (one.IsInUse() && one.IsArmyDead() && !HasTroops(one)) Army_Die(one);
  }
  FreeTile(fight);
}

// Unlike EndArmyFight, this sets only the monster to standing. The army's next action is left to
// Army_AttackFinish.
void EndMonsterFight(const Army& army, CWildMapBuilding monster) {
  const CArmy self(army);
  const CFightData fight = army->m_fight;
  const int result = self.GetFightResult();
  army->m_dead = result == enFightResult_DEF_WIN;
  monster.SetCurrentAction(enActionState_Stand);
  const bool hasMoreLife = monster.GetTile()->rebel().maxhp() > 0;  // if so, the server reports the monster's death
  if (!army->m_dead && !hasMoreLife) {
    monster.SetRebelOver();
    WorldMap_ExeFuncWhenSingleRebelDie(monster);
  }
  Army_AttackFinish(result, self, monster);
  if (army->m_dead && !army->m_needRemove && !HasTroops(self)) Army_Die(self);
  FreeTile(fight);
}

// The attacker has lost, so the target keeps its owner.
void LoseSiege(const Army& army, CWildMapBuilding target) {
  const CArmy self(army);
  army->m_dead = true;
  target.EndLootParicle();
  Army_AttackFinish(self.GetFightResult(), self, target);
  if (!army->m_needRemove && !HasTroops(self)) Army_Die(self);
}

// Runs each time the countdown in Fight reaches 0, and has two stages. Until the sub-state is
// enArmySubState_Siege_WaitSiegeEnd, it restarts the countdown with 2 seconds and calls
// Army_Siege_WaitTeamAttack. After that, it ends the siege for the army and the target.
void Besiege(const Army& army, CWildMapBuilding target) {
  CArmy self(army);
  if (army->m_subState != enArmySubState_Siege_WaitSiegeEnd) {
    army->m_left = kActionSeconds;
    return Army_Siege_WaitTeamAttack(self.GetFightResult(), self, target);
  }
  // Copied because the calls below may change the army's data, and FreeTile must run after both
  // outcomes.
  const CFightData fight = army->m_fight;
  army->m_subState = enArmySubState_None;
  self.SetCurrentAction(enActionState_Stand);
  target.SetFight(false);
  if (self.GetFightResult() == enFightResult_DEF_WIN) LoseSiege(army, target);
  else Army_Siege_WaitSiegeEnd(self, target);
  FreeTile(fight);
}

// Counts down the time of a fight or siege and passes its end to the function for the kind of
// target. If the target is gone, the army goes back without a result.
void Fight(const Army& army, double seconds) {
  const CArmy self(army);
  const CBaseActor target = army->m_target;
  if (!target.IsInUse()) return Army_ArmyRequestGoBack(self);
  ShowReleasedSkills(army, seconds);
  const bool againstArmy = target.GetType() == enActorType_Army;
  // Comes after ShowReleasedSkills, so the defender's skills are shown too. If both sides went on
  // from here, EndArmyFight would run twice.
  if (againstArmy && !Army_IsAttackMission(self)) return;  // the attacker measures the time for both
  army->m_left -= seconds;
  if (army->m_left > 0) return;
  army->m_left = 0;
  if (againstArmy) return EndArmyFight(army, CArmy(target));
  if (army->m_action == enActionState_Siege) return Besiege(army, CWildMapBuilding(target));
  EndMonsterFight(army, CWildMapBuilding(target));
}

// The child's name marks a team that already has its arrow, so repeated attacks don't add a second
// one.
void ShowArrow(const CTeam& team) {
  if (!team || team.GetNode().getChildByName("Arrow")) return;
  const ImageView arrow = ImageView::create();
  arrow.setName("Arrow");
  team.GetNode().addChild(arrow);
  Team_InitArrow(arrow, team);
}
}  // namespace

// Advances one army by the given seconds. The action selects the function, and that function may
// change the action, which then takes effect in the next call.
void StepArmy(const Army& army, double seconds) {
  switch (army->m_action) {
    case enActionState_Move: return Walk(army, seconds);
    case enActionState_Embattle: return AttackDefender(army, seconds);
    case enActionState_Attack:
    case enActionState_Siege: return Fight(army, seconds);
    case enActionState_Goback: return Army_GoBack(CArmy(army));
    case enActionState_Scout:
      army->m_idle += seconds;
      if (army->m_idle >= kActionSeconds) Army_ArmyRequestGoBack(CArmy(army));
      return;
    default: return Wait(army, seconds);
  }
}

// In battle order, an army counts as fighting only once the data of its fight has arrived.
bool CArmy::State::IsFighting() const {
  return m_action == enActionState_Attack || m_action == enActionState_Siege || m_action == enActionState_Scout ||
         (m_action == enActionState_Embattle && m_fight);
}

CFightData CArmy::GetFightData() const { return get() ? get()->m_fight : CFightData(); }
void CArmy::SetFightData(const CFightData& fight) {
  if (get()) get()->m_fight = fight;
}
// An army without fight data, such as a defender, falls back on the result stored in its own
// state.
int CArmy::GetFightResult() const {
  if (!get()) return enFightResult_NULL;
  return get()->m_fight ? get()->m_fight.GetBaseParam().GetInt("Result") : get()->m_result;
}
void CArmy::SetDead(bool dead) {
  if (get()) get()->m_dead = dead;
}
void CArmy::SetCurTarget(const CBaseActor& target) {
  if (get()) get()->m_target = target;
}
// Both values are in seconds. With a total of 30 and 12 already passed, 18 are left. The skill
// list must be set before this call, because skills released before second 12 are removed from it.
// One due exactly at 12 stays and is shown.
void CArmy::SetFightTotalTime(double seconds, double passed) {
  if (!get()) return;
  get()->m_left = seconds - passed;
  get()->m_fought = passed;
  std::erase_if(get()->m_skills, [=](const ZGProperty& skill) { return skill.GetInt("ReleaseTime") < passed; });
}
void CArmy::InitSkillReleaseListByNetData(const CFightUserData& side) {
  if (!get()) return;
  get()->m_skills = side.GetSkillReleaseList();
  // The latest comes first, so that ShowReleasedSkills can take the earliest from the back.
  std::ranges::stable_sort(get()->m_skills, std::greater(),
                           [](const ZGProperty& skill) { return skill.GetInt("ReleaseTime"); });
}

// Joins a fight at the point that it has reached on the server. Times arrive in milliseconds: with
// a TotalTime of 30000 and a start 12000 ago, 18 seconds are left. Without a start time, or with
// one in the future, the fight begins at 0.
bool CArmy::InitAttackerByNetData(const CFightData& fight) {
  if (!get() || !fight) return false;
  const ZGProperty fields = fight.GetBaseParam();
  const int64_t start = fields.GetInt64("FightTime");
  const int64_t passed = start > 0 ? std::max<int64_t>(ServerTime() - start, 0) : 0;
  SetFightData(fight);
  InitSkillReleaseListByNetData(fight.GetAttacker());
  SetFightTotalTime(static_cast<double>(fields.GetInt64("TotalTime")) / 1000, static_cast<double>(passed) / 1000);
  return true;
}

// Call this on the attacker after InitAttackerByNetData, whose times it uses. The result is an
// empty army if the data asks for no defender or lists none.
CArmy CArmy::CreateDefenderByNetData(const CFightData& fight) {
  const ZGProperty fields = fight.GetBaseParam();
  if (!get() || fields.GetBoolean("SkipDefender") || fight.GetDefender().GetProArmyList().empty()) return {};
  CArmy defender = CActorManger::GetInstance().CreateArmyByData(fight.GetDefender(), fields.GetInt("Result"));
  const Point town = GetMapPosByTilePos(fields.GetInt("FightTilePosX"), fields.GetInt("FightTilePosY"));
  const Point place = defender.ComputeDefenderEmBattlePos(town, GetPosition());
  defender.InitSkillReleaseListByNetData(fight.GetDefender());
  // The time left plus the time fought is the total, so the defender gets the same clock as the
  // attacker, for example 18 + 12 = 30 with 12 passed.
  defender.SetFightTotalTime(get()->m_left + get()->m_fought, get()->m_fought);
  defender.SetMission(enMissionType_Defend);
  defender.SetMarchStartPosition(town);
  defender.SetPosition(place, CalculateDirectorAngle(town, GetPosition()), enArmyFormation_Attack);
  defender.SetEmbattlePosition(place);
  defender.SetCurTarget(*this);
  defender.SetCurrentAction(enActionState_Attack);
  return defender;
}

// With toAttackPos, an army that is too far away is put 200 from the enemy, facing it. One at a
// distance of 150 stays where it is. An army can't attack itself.
bool CArmy::AttackArmy(const CArmy& enemy, bool toAttackPos) {
  if (!IsInUse() || !enemy.IsInUse() || enemy == *this) return false;
  const Point from = GetPosition(), to = enemy.GetPosition();
  if (toAttackPos && Distance(from, to) > kEmbattleDistance)
    SetPosition(ComputeTimeOverPos(from, to, kEmbattleDistance), CalculateDirectorAngle(from, to), enArmyFormation_Attack);
  SetCurTarget(enemy);
  ShowArrow(CTeam(get()->m_team));
  return true;
}
// Clearing the sub-state makes Besiege start with its first stage. The siege lasts at least 2
// seconds, even if the time of the fight is already over.
void CArmy::SiegeEnemy(const CBaseActor& target) {
  if (!get()) return;
  SetCurTarget(target);
  get()->m_subState = enArmySubState_None;
  get()->m_left = std::max(get()->m_left, kActionSeconds);
  ShowArrow(CTeam(get()->m_team));
}
void CArmy::OrderArmyToEmbattle(Point position) {
  if (!get()) return;
  SetPosition(position, GetDirectionAngle(), enArmyFormation_Attack);
  SetEmbattlePosition(position);
  SetCurrentAction(enActionState_Embattle);
}
void CArmy::SetLongDisTeamInCity(Point, double) { Note(__func__); }
Point CArmy::ComputeDefenderEmBattlePos(Point fight, Point attacker) const {
  return ComputeTimeOverPos(attacker, fight, kDefenderDistance);
}

}  // namespace zgame
