#pragma once
#include <cstdint>
#include <map>
#include <vector>

#include "Enum/Actor.h"
#include "host/Geometry.h"

// Armies that a script puts on the current map. No march and no server moves them: the script places their teams, sends
// them along paths and lets them fight for a given time. They go with the map. Look one up whenever it is needed; nobody
// holds it.
namespace zgame {

struct StageTeamData {
  int warriorResID = 0;  // what kind of soldier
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
    double speed = 0;  // units of the map a second
  };
  Point position;
  std::vector<PathPoint> path;
  int action = enActionState_Stand;
  int standAnim = enActorAnim_Stand;
  bool isVisible = true;

  // In a fight: whom it attacks, how long, and how many are left of it then.
  std::vector<int> targets;
  double aliveSeconds = 0;
  int64_t survivors = 0;
};

struct StageSkill {
  double triggerTime = 0;  // seconds into the fight
  bool isGeekGod = false;  // the army's god releases it, or the team
  int resID = 0;
  int teamUID = 0;
  bool needShowTips = false;
};

struct StageArmy {
  bool IsActive() const;  // somebody is left of it
  StageTeam* FindTeam(int uid);
  void ReleaseSkill(const StageSkill& skill);

  std::vector<StageTeam> teams;  // their UIDs count from 1
  bool isPVEMode = false;
  int action = enActionState_Stand;
  Point face;
  int target = 0;  // the army that it fights
  int god = 0;
  double fightTotal = 0, fightUsed = 0;  // seconds
  std::vector<StageSkill> skills;
};

class CStage {
 public:
  static CStage& GetInstance();

  StageArmy& CreateArmy(int uid, const std::vector<StageTeamData>& teams);  // in place of an older one
  const std::map<int, StageArmy>& GetArmies() const { return m_armies; }
  StageArmy* FindArmy(int uid);
  StageTeam* FindTeam(int armyUID, int teamUID);
  void RemoveArmy(int uid) { m_armies.erase(uid); }
  void StopAllArmy();  // wherever it is, it stands
  void SetFightPause(bool pause) { m_paused = pause; }
  void Update(double seconds);
  void Clear();

 private:
  std::map<int, StageArmy> m_armies;
  bool m_paused = false;
};

}  // namespace zgame
