#pragma once
#include <vector>

#include "Cinematic/Script.h"
#include "host/Stage.h"

// Script commands that create and move armies and let them fight. The script chooses the armyUID. The teamUID is the
// position in the army's list of teams, starting at 1. Most commands wait until their army or team exists.
void Cinematic_Func_PauseFight(bool pause);

namespace cinematic {

struct CreateArmy {
  static constexpr int cmd = Cinematic_CMD_CreateArmy;
  int armyUID = 0;
  std::vector<zgame::StageTeamData> teams{};
  bool isPVEMode = false;
  bool Run() const;
};
struct RemoveArmy {
  static constexpr int cmd = Cinematic_CMD_RemoveArmy;
  int armyUID = 0;
  bool Run() const;
};

// Starts the move and continues at once. IsTeamCurStateAt{army, team} waits for the arrival.
struct TeamMove {
  static constexpr int cmd = Cinematic_CMD_TeamMove;
  int armyUID = 0, teamUID = 0;
  std::vector<zgame::StageTeam::PathPoint> path{};
  zgame::Point face{};
  bool Run() const;
};
struct SetTeamPos {
  static constexpr int cmd = Cinematic_CMD_SetTeamPos;
  int armyUID = 0, teamUID = 0;
  zgame::Point position{}, face{};
  bool Run() const;
};
struct SetTeamEscape {
  static constexpr int cmd = Cinematic_CMD_SetTeamEscape;
  int armyUID = 0, teamUID = 0;
  zgame::Point to{};
  bool Run() const;
};

// Lets two armies fight for the given number of seconds. The script decides how each team ends.
struct FightTeam {
  std::vector<int> targets{};  // UIDs of the attacked teams
  int64_t survivors = 0;
  double aliveSeconds = 0;
};
struct FightSide {
  int armyUID = 0;
  int god = 0;  // the god who helps the army; 0: none, below 0: the player's god
  std::vector<FightTeam> teams{};
  std::vector<zgame::StageSkill> skills{};
  zgame::Point face{};
};
struct Fight {
  static constexpr int cmd = Cinematic_CMD_Fight;
  double seconds = 0;
  FightSide attacker{}, defender{};
  bool Run() const;
};
struct WaitFightFinished {
  static constexpr int cmd = Cinematic_CMD_WaitFightFinished;
  int armyUID = 0;
  bool Run() const;
};
struct WaitArmyDead {
  static constexpr int cmd = Cinematic_CMD_WaitArmyDead;
  int armyUID = 0;
  bool Run() const;
};
struct PauseFight {
  static constexpr int cmd = Cinematic_CMD_PauseFight;
  bool isPause = false;
  bool Run() const;
};
struct ReleaseSkill {
  static constexpr int cmd = Cinematic_CMD_ReleaseSkill;
  int armyUID = 0;
  std::vector<zgame::StageSkill> skills{};
  bool Run() const;
};

// Set what an army or a team does, or wait until it does that: enActionState_...
struct SetArmyCurState {
  static constexpr int cmd = Cinematic_CMD_SetArmyCurState;
  int armyUID = 0;
  int state = enActionState_Stand;
  bool Run() const;
};
struct SetTeamCurState {
  static constexpr int cmd = Cinematic_CMD_SetTeamCurState;
  int armyUID = 0, teamUID = 0;
  int state = enActionState_Stand;
  bool Run() const;
};
struct IsArmyCurStateAt {
  static constexpr int cmd = Cinematic_CMD_IsArmyCurStateAt;
  int armyUID = 0;
  int state = enActionState_Stand;
  bool is = true;  // false: waits until the army does something else
  bool Run() const;
};
struct IsTeamCurStateAt {
  static constexpr int cmd = Cinematic_CMD_IsTeamCurStateAt;
  int armyUID = 0, teamUID = 0;
  int state = enActionState_Stand;
  bool is = true;
  bool Run() const;
};

// Change what the player sees of a team.
struct SetTeamStandAnim {
  static constexpr int cmd = Cinematic_CMD_SetTeamStandAnim;
  int armyUID = 0, teamUID = 0;
  int anim = enActorAnim_Stand;
  bool Run() const;
};
struct SetTeamVisible {
  static constexpr int cmd = Cinematic_CMD_SetTeamVisible;
  int armyUID = 0, teamUID = 0;
  bool visible = true;
  bool Run() const;
};
struct RefreshTeamNumByAccountData {  // as many soldiers as the player has of the same attack type
  static constexpr int cmd = Cinematic_CMD_RefreshTeamNumByAccountData;
  int armyUID = 0, teamUID = 0;
  bool Run() const;
};

// The camera in the city follows a team until SetTeamMoveEnd runs or both UIDs are 0.
struct SetCurrentArmyTeamID {
  static constexpr int cmd = Cinematic_CMD_SetCurrentArmyTeamID;
  int armyUID = 0, teamUID = 0;
  bool Run() const;
};
struct SetTeamMoveEnd {
  static constexpr int cmd = Cinematic_CMD_SetTeamMoveEnd;
  bool Run() const;
};

}  // namespace cinematic

// The functions behind some of the commands.
zgame::StageArmy* CreateArmy_In_Cinematic(const cinematic::CreateArmy& record);
bool Cinematic_SetTeamFightData(zgame::StageArmy& army, int teamUID, const cinematic::FightTeam& entry);
bool cinematic_releaseSkill(zgame::StageArmy& army, const zgame::StageSkill& skill);
