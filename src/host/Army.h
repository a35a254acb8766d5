#pragma once
#include "host/Actor.h"
#include "host/FightData.h"
#include "host/MapLevel.h"

// Armies on a map. Each army consists of teams, which are groups of its troops.
namespace zgame {

class CTeam;

// A straight way between two points of the map, with its start and end in server time.
struct Way {
  Way() = default;
  Way(Point from, Point to, int64_t start, int64_t end);
  Point At(int64_t now) const;

  Point from, to;
  int64_t start = 0, end = 0;

 private:
  double m_step = 1;  // the part of the way per millisecond
};

// An army on a map. It has one march at a time. Another march that arrives meanwhile waits until the first one has ended.
class CArmy : public CBaseActor {
 public:
  struct State;
  CArmy() = default;
  explicit CArmy(const std::shared_ptr<State>& state);
  explicit CArmy(const CBaseActor& actor) : CBaseActor(actor.GetType() == enActorType_Army ? actor : CBaseActor()) {}

  void SetUniID(int id);                           // removes an older army with this ID
  Node GetNode() const;                            // updates its position first: far from the camera, nothing else does
  CFightUserData GetArmyData() const;              // its march, or the side of a fight from which it was created
  bool CheckThisMarchIsCached(int marchID) const;  // returns whether this march is still waiting

  // Mission and current action
  int GetMission() const;  // enMissionType_...
  void SetMission(int mission);
  int GetArmySubState() const;  // enArmySubState_...
  void SetArmySubState(int state);
  bool IsCurrentActionAt(int action) const;  // enActionState_...
  void SetCurrentAction(int action);
  void SetTeamCurActionState(int action);  // for its teams; the army's own action stays the same, but it stops with them
  void SetWaitingNetStep(int step);        // enWaitingNetStep_...

  // Position and way, in map coordinates.
  Point GetPosition() const;
  void SetPosition(Point position, double angle, int formation);  // stops the army there; enArmyFormation_...
  double GetDirectionAngle() const;                               // in degrees, counterclockwise from the right
  void SetDirectionAngle(double angle);
  Tile GetAttackTilePos() const;
  void SetAttackTilePos(Tile tile);
  Tile GetHomeTilePos() const;
  void SetMarchEndTile(Tile tile);
  bool CheckEndTileIsSame(Tile tile) const;
  Point GetMarchStartPosition() const;
  void SetMarchStartPosition(Point position);
  Point GetMarchEndPosition() const;
  void SetMarchEndPosition(Point position);
  Point GetEmbattlePosistion() const;  // where it takes up battle order
  void SetEmbattlePosition(Point position);
  // `start` and `end` are server times in ms. With `end` 0, the army starts now, at its own speed.
  void OrderArmyMoveToTarget(Point from, Point to, int64_t start, int64_t end);
  void SetArmyMoveSpeed(double speed);  // map units per second
  void OrderArmyGotoTown();             // enters the town or building at the end of its way
  void SetVisible(bool visible);

  // The record of the return march. The host sets it, or the game creates one.
  bool IsHasMarchBackInfo() const;
  CZGBaseData GetMarchBackInfo() const;
  void SetMarchBackInfo(const CZGBaseData& record);
  void ClearMarchBackInfo();

  // Fights
  CFightData GetFightData() const;
  void SetFightData(const CFightData& fight);
  int GetFightResult() const;  // enFightResult_...
  void SetCurTarget(const CBaseActor& target);
  void SetFightTotalTime(double seconds, double passed);
  void InitSkillReleaseListByNetData(const CFightUserData& side);
  bool InitAttackerByNetData(const CFightData& fight);
  CArmy CreateDefenderByNetData(const CFightData& fight);
  bool AttackArmy(const CArmy& enemy, bool toAttackPos = false);  // returns false if it can't attack
  void SiegeEnemy(const CBaseActor& target);
  void OrderArmyToEmbattle(Point position);
  void SetLongDisTeamInCity(Point position, double angle);
  Point ComputeDefenderEmBattlePos(Point fight, Point attacker) const;

  // Teams
  bool IsArmyDead() const;  // true: it has lost its fight; survivors may return to the city
  void SetDead(bool dead);
  bool CheckIsScoutArmy() const;
  bool IsTitanArmy() const;
  int GetIntParam(std::string_view name) const;
  int GetTeamFlag() const;  // enTeamFlag_...
  int64_t GetHomeUID() const;
  void SetKingValue(bool king);
  void ClearNormalTeams();
  CTeam GetSpecialTeam() const;  // scouts, wounded soldiers, or carts with resources; empty for other armies
  int GetSpecialTeamResID() const;
  void CreateWoundedTeam(int flag);
  void CreateResCarTeam(int flag);
  void SetTeamDisplayData(int teams, double figures);  // number of teams to draw, and of warriors in each
  int GetTeamDisplayNum() const;
  double GetFigureDisplayNum() const;
  int GetHeroResID() const;               // the hero who leads the army, or 0
  void SetWinTipsPage(const Node& page);  // shown above the army

 private:
  State* get() const;
};

// A group of an army's troops.
class CTeam : public CBaseActor {
 public:
  struct State;
  CTeam() = default;
  explicit CTeam(const std::shared_ptr<State>& state);
  explicit CTeam(const CBaseActor& actor) : CBaseActor(actor.GetType() == enActorType_Team ? actor : CBaseActor()) {}

  int GetIntParam(std::string_view name) const;
  bool CheckIsSelfTeam() const;  // true: belongs to the player or, in a shared report, to whoever shared it
  CArmy GetParentArmy() const;
  void RemoveAttackUpState();  // ends the effect of a skill that raises the attack
  void SetSpeedUpValue(double value);
  Tile GetTilePos() const;
  double GetDirectionAngle() const;
  void SetCurTarget(const CBaseActor& target);
  void SetVisible(bool visible);
  void InitFormation(Point position, double angle, bool stand);

  // The ship that carries the team over water
  bool LoadAnimation(std::string_view file, bool loop);
  void PlayAnim(int animation, double angle, bool loop);  // enActorAnim_...
  void SetAnimVisible(bool visible);
  bool IsHasTeamAnim() const;
  void SetIsShowTeamAnim(bool show);
  void AddSelfInMap();
  void SetScale(double scale);

 private:
  State* get() const;
};

// ComputePosition returns the point at a distance from `from`, in the direction of `angle` (in degrees). ComputeTimeOverPos
// returns the point on the line that is `distance` before `to`.
Point ComputePosition(double angle, Point from, double distance);
Point ComputeTimeOverPos(Point from, Point to, double distance);
double CalculateDirectorAngle(Point from, Point to);

}  // namespace zgame
