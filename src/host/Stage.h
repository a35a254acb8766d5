#pragma once
#include <cstdint>
#include <map>
#include <vector>

#include "Enum/Actor.h"
#include "host/Geometry.h"

// Armies that are moved by a script: those in the battles of the tutorial, and the soldiers in the player's city. The script
// places their teams on the current map, moves them along paths and lets them fight for a given time. They are removed
// together with the map, so don't keep pointers to them.
namespace zgame {

struct StageTeamData {
  int warriorResID = 0;  // the type of the soldiers
  int64_t warriorNum = 0;
  Point bornPos, facePos;
  double scale = 1;
  int dontShowFlag = 0;
  bool isFriend = false;
  int skill = 0, skillLv = 0;
};

struct StageTeam : StageTeamData {
  explicit StageTeam(const StageTeamData& data) : StageTeamData(data), position(data.bornPos) {}
  bool IsActive() const { return warriorNum > 0; }

  struct PathPoint {
    Point to;
    double speed = 0;  // map units per second
  };
  Point position;
  std::vector<PathPoint> path;
  int action = enActionState_Stand;
  int standAnim = enActorAnim_Stand;
  bool isVisible = true;

  // In a fight: the UIDs of the attacked teams, and after how many seconds only the survivors are left.
  std::vector<int> targets;
  double aliveSeconds = 0;
  int64_t survivors = 0;
};

struct StageSkill {
  double triggerTime = 0;  // seconds after the start of the fight
  bool isGeekGod = false;  // true: the army's god releases the skill; false: the team
  int resID = 0;
  int teamUID = 0;
  bool needShowTips = false;
};

struct StageArmy {
  bool IsActive() const;  // whether any team has soldiers left
  StageTeam* FindTeam(int uid);
  void ReleaseSkill(const StageSkill& skill);

  std::vector<StageTeam> teams;  // the UID of a team is its index + 1
  bool isPVEMode = false;
  int action = enActionState_Stand;
  Point face;
  int target = 0;  // the UID of the enemy army
  int god = 0;
  double fightTotal = 0, fightUsed = 0;  // seconds
  std::vector<StageSkill> skills;
};

class CStage {
 public:
  static CStage& GetInstance();

  StageArmy& CreateArmy(int uid, const std::vector<StageTeamData>& teams);  // replaces an army with the same UID
  const std::map<int, StageArmy>& GetArmies() const { return m_armies; }
  StageArmy* FindArmy(int uid);
  StageTeam* FindTeam(int armyUID, int teamUID);
  void RemoveArmy(int uid) { m_armies.erase(uid); }
  void StopAllArmy();  // armies stop where they are and lose their paths
  void SetFightPause(bool pause) { m_paused = pause; }
  void Update(double seconds);
  void Clear();

 private:
  std::map<int, StageArmy> m_armies;
  bool m_paused = false;
};

}  // namespace zgame
