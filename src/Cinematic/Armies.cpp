/*
 * Carries out the script commands that create, move and direct armies on the stage shared through
 * CStage. A command finds its army or team by UID and writes the new path, action or fight data
 * into it; it doesn't wait for the effect. A result of false means that the command isn't done
 * yet, so a missing army or team holds up most commands. CreateArmy therefore has to come before
 * the commands that use its UIDs, and separate waiting commands check when a move or a fight has
 * ended.
 */
#include "Cinematic/Armies.h"

#include "Cinematic/CityLife.h"
#include "Cinematic/Guide.h"
#include "Enum/AccountKey.h"
#include "Enum/DataFile.h"
#include "Enum/Guide.h"
#include "core/GameData.h"
#include "core/Host.h"
#include "core/Module.h"
#include "host/AccountData.h"

using zgame::CStage;
using zgame::StageArmy;
using zgame::StageSkill;
using zgame::StageTeam;

namespace {
// The speed stored with the single path point of an escaping team.
constexpr double kEscapeSpeed = 200;

// Calls `run` with the army. Returns false if the army doesn't exist or `run` returns false.
template <class Function>
bool WithArmy(int armyUID, Function run) {
  StageArmy* army = CStage::GetInstance().FindArmy(armyUID);
  if (!army) return false;
  // A function without a result counts as done once it has run. One that returns bool decides for
  // itself, which lets the waiting commands use the same helper.
  if constexpr (std::is_void_v<decltype(run(*army))>) {
    run(*army);
    return true;
  } else {
    return run(*army);
  }
}
// Works like WithArmy, but takes the whole command and reads its armyUID and teamUID, so it fits
// any command with these two fields.
template <class Command, class Function>
bool WithTeam(const Command& command, Function run) {
  StageTeam* team = CStage::GetInstance().FindTeam(command.armyUID, command.teamUID);
  if (!team) return false;
  if constexpr (std::is_void_v<decltype(run(*team))>) {
    run(*team);
    return true;
  } else {
    return run(*team);
  }
}

int AttackTypeOf(int soldier) { return GetGameData(DataFileWarriorData, soldier).GetInt("INT_AtkType"); }

// Returns how many soldiers of the same attack type the player has, of all levels together.
int64_t CountOwnedOfSameType(int soldier) {
  const zgame::CTroopInfo& troops = GetAccountData().GetTroopInfo();
  int64_t sum = 0;
  for (int i = 0; i < troops.GetTotalTroopsDataLen(); ++i) {
    const zgame::ZGProperty troop = troops.GetTotalTroopByIndex(i).GetSubParam();
    // Compares attack types and not soldier IDs. With 300 and 200 soldiers of two levels of one
    // type and 50 of another type, the sum is 500.
    if (AttackTypeOf(troop.GetInt("ArmyType")) == AttackTypeOf(soldier)) sum += troop.GetInt64("ArmyCount");
  }
  return sum;
}

// Gives one army everything it needs for a fight. Fight calls this once for each side, with the
// other side's UID as the enemy.
void PrepareSide(StageArmy& army, const cinematic::FightSide& side, int enemy, double seconds) {
  army.fightTotal = seconds;
  // Without this, time used in an earlier fight would count, and WaitFightFinished could return
  // true too early.
  army.fightUsed = 0;
  army.target = enemy;
  army.god = side.god < 0 ? GetAccountData().GetIntParam(Account::GodID) : side.god;
  army.skills = side.skills;
  // Entry 0 belongs to team 1, because team UIDs start at 1. Entries beyond the army's last team
  // are skipped, since the result isn't checked.
  for (size_t i = 0; i < side.teams.size(); ++i) Cinematic_SetTeamFightData(army, static_cast<int>(i) + 1, side.teams[i]);
  army.action = enActionState_Attack;
  army.face = side.face;
}
}  // namespace

StageArmy* CreateArmy_In_Cinematic(const cinematic::CreateArmy& record) {
  StageArmy& army = CStage::GetInstance().CreateArmy(record.armyUID, record.teams);
  army.isPVEMode = record.isPVEMode;
  return &army;
}

bool Cinematic_SetTeamFightData(StageArmy& army, int teamUID, const cinematic::FightTeam& entry) {
  StageTeam* team = army.FindTeam(teamUID);
  if (!team) return false;
  team->aliveSeconds = entry.aliveSeconds;
  team->survivors = entry.survivors;
  team->targets = entry.targets;
  team->action = enActionState_Find;
  return true;
}

bool cinematic_releaseSkill(StageArmy& army, const StageSkill& skill) {
  const StageTeam* team = army.FindTeam(skill.teamUID);
  // A skill with isGeekGod set needs no team. Any other skill is dropped if its team is missing or
  // no longer active.
  if (!skill.isGeekGod && (!team || !team->IsActive())) return false;
  army.ReleaseSkill(skill);
  return true;
}

void Cinematic_Func_PauseFight(bool pause) { CStage::GetInstance().SetFightPause(pause); }

namespace cinematic {

bool CreateArmy::Run() const { return CreateArmy_In_Cinematic(*this); }
bool RemoveArmy::Run() const {
  CStage::GetInstance().RemoveArmy(armyUID);
  return true;
}

bool TeamMove::Run() const {
  return WithTeam(*this, [this](StageTeam& team) {
    // Adds to the path instead of replacing it, so a second move continues after the first: two
    // points left plus three new ones make five.
    team.path.insert(team.path.end(), path.begin(), path.end());
    team.action = enActionState_PathMove;
    team.facePos = face;
  });
}
bool SetTeamPos::Run() const {
  return WithTeam(*this, [this](StageTeam& team) {
    // Leaves the path and the action as they are, so this alone doesn't stop a moving team.
    team.position = position;
    team.facePos = face;
  });
}
bool SetTeamEscape::Run() const {
  return WithTeam(*this, [this](StageTeam& team) {
    // Unlike TeamMove, this drops the points that are left, so the team heads straight for the
    // target.
    team.path = {{to, kEscapeSpeed}};
    team.action = enActionState_Escape;
  });
}

bool Fight::Run() const {
  StageArmy* first = CStage::GetInstance().FindArmy(attacker.armyUID);
  StageArmy* second = CStage::GetInstance().FindArmy(defender.armyUID);
  // Both armies must exist before either is changed. Otherwise, a waiting fight would leave one
  // side attacking alone.
  if (!first || !second) return false;
  PrepareSide(*first, attacker, defender.armyUID, seconds);
  PrepareSide(*second, defender, attacker.armyUID, seconds);
  return true;
}
bool WaitFightFinished::Run() const {
  return WithArmy(armyUID, [](const StageArmy& army) { return army.fightUsed >= army.fightTotal; });
}
bool WaitArmyDead::Run() const {
  const StageArmy* army = CStage::GetInstance().FindArmy(armyUID);
  // A removed army counts as dead. WithArmy would return false here and the script would wait for
  // it forever.
  return !army || !army->IsActive();
}
bool PauseFight::Run() const {
  Cinematic_Func_PauseFight(isPause);
  return true;
}
bool ReleaseSkill::Run() const {
  return WithArmy(armyUID, [this](StageArmy& army) {
    // The results are ignored, so a skill that can't be released doesn't hold up the script or the
    // skills after it.
    for (const StageSkill& skill : skills) cinematic_releaseSkill(army, skill);
  });
}

bool SetArmyCurState::Run() const {
  return WithArmy(armyUID, [this](StageArmy& army) { army.action = state; });
}
bool SetTeamCurState::Run() const {
  return WithTeam(*this, [this](StageTeam& team) { team.action = state; });
}
bool IsArmyCurStateAt::Run() const {
  // With is = false, the result is true as soon as the action differs from the state. A missing
  // army gives false in both cases.
  return WithArmy(armyUID, [this](const StageArmy& army) { return (army.action == state) == is; });
}
bool IsTeamCurStateAt::Run() const {
  return WithTeam(*this, [this](const StageTeam& team) { return (team.action == state) == is; });
}

bool SetTeamStandAnim::Run() const {
  return WithTeam(*this, [this](StageTeam& team) {
    team.standAnim = anim;
    // Also ends the team's current action, because the animation is meant for a standing team.
    team.action = enActionState_Stand;
  });
}
bool SetTeamVisible::Run() const {
  return WithTeam(*this, [this](StageTeam& team) { team.isVisible = visible; });
}
bool RefreshTeamNumByAccountData::Run() const {
  return WithTeam(*this, [](StageTeam& team) { team.warriorNum = CountOwnedOfSameType(team.warriorResID); });
}

bool SetCurrentArmyTeamID::Run() const {
  City_Cinematic_SetCameraMoveTeamID(armyUID, teamUID);
  return true;
}
bool SetTeamMoveEnd::Run() const {
  // Releases the camera first, then reports the end of the move to a guide that waits for it.
  City_Cinematic_SetCameraMoveTeamID(0, 0);
  Cinematic_Guide_FinishWaitingEvent(Cinematic_WaitingEvent_SoldierMoveInCityEnd);
  return true;
}

}  // namespace cinematic

// Links the commands to the script. A new command needs its own line here besides its Run method.
MODULE(Features, Armies) {
  using namespace cinematic;
  SCRIPT_COMMAND(CreateArmy);
  SCRIPT_COMMAND(TeamMove);
  SCRIPT_COMMAND(Fight);
  SCRIPT_COMMAND(SetTeamPos);
  SCRIPT_COMMAND(ReleaseSkill);
  SCRIPT_COMMAND(SetTeamCurState);
  SCRIPT_COMMAND(SetArmyCurState);
  SCRIPT_COMMAND(SetTeamEscape);
  SCRIPT_COMMAND(WaitFightFinished);
  SCRIPT_COMMAND(WaitArmyDead);
  SCRIPT_COMMAND(IsTeamCurStateAt);
  SCRIPT_COMMAND(IsArmyCurStateAt);
  SCRIPT_COMMAND(RemoveArmy);
  SCRIPT_COMMAND(PauseFight);
  SCRIPT_COMMAND(SetTeamStandAnim);
  SCRIPT_COMMAND(RefreshTeamNumByAccountData);
  SCRIPT_COMMAND(SetTeamVisible);
  SCRIPT_COMMAND(SetTeamMoveEnd);
  SCRIPT_COMMAND(SetCurrentArmyTeamID);
}
