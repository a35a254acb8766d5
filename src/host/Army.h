#pragma once
#include "host/Actor.h"
#include "host/FightData.h"
#include "host/MapLevel.h"

namespace zgame {

class CTeam;

// From one point of the map to another, by server time.
struct Way {
  Way() = default;
  Way(Point from, Point to, int64_t start, int64_t end);
  Point At(int64_t now) const;

  Point from, to;
  int64_t start = 0, end = 0;

 private:
  double m_step = 1;  // the part that a millisecond takes
};

// An army on a map. It walks one march at a time; one that the server tells of meanwhile is cached until then.
class CArmy : public CBaseActor {
 public:
  struct State;
  CArmy() = default;
  explicit CArmy(const std::shared_ptr<State>& state);
  explicit CArmy(const CBaseActor& actor) : CBaseActor(actor.GetType() == enActorType_Army ? actor : CBaseActor()) {}

  void SetUniID(int id);               // an older army with that ID leaves
  Node GetNode() const;                // nobody moves it while it can't be seen; here it stands where the army is
  CFightUserData GetArmyData() const;  // its march, or the side of a fight that it was made from
  bool CheckThisMarchIsCached(int marchID) const;

  // Why it is out, and what it does now.
  int GetMission() const;  // enMissionType_...
  void SetMission(int mission);
  int GetArmySubState() const;  // enArmySubState_...
  void SetArmySubState(int state);
  bool IsCurrentActionAt(int action) const;  // enActionState_...
  void SetCurrentAction(int action);
  void SetTeamCurActionState(int action);  // of its teams, whatever it does itself
  void SetWaitingNetStep(int step);        // enWaitingNetStep_...

  // Where it is, and its way. Positions are those of the map.
  Point GetPosition() const;
  void SetPosition(Point position, double angle, int formation);  // enArmyFormation_...
  double GetDirectionAngle() const;                               // in degrees, from the right against the clock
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
  Point GetEmbattlePosistion() const;  // where it stands in battle order
  void SetEmbattlePosition(Point position);
  void OrderArmyMoveToTarget(Point from, Point to, int64_t start, int64_t end);  // server time; by its speed without
  void SetArmyMoveSpeed(double speed);                                           // units of the map a second
  void OrderArmyGotoTown();  // into the town or building at the end of its way
  void SetVisible(bool visible);

  // What a way home is made of: the host attaches it, or the game makes one up.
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
  bool AttackArmy(const CArmy& enemy, bool toAttackPos = false);  // false: it can't
  void SiegeEnemy(const CBaseActor& target);
  void OrderArmyToEmbattle(Point position);
  void SetLongDisTeamInCity(Point position, double angle);
  Point ComputeDefenderEmBattlePos(Point fight, Point attacker) const;

  // Its teams
  bool IsArmyDead() const;  // it has lost its fighting troops
  void SetDead(bool dead);
  bool CheckIsScoutArmy() const;
  bool IsTitanArmy() const;
  int GetIntParam(std::string_view name) const;
  int GetTeamFlag() const;  // enTeamFlag_...
  int64_t GetHomeUID() const;
  void SetKingValue(bool king);
  void ClearNormalTeams();
  CTeam GetSpecialTeam() const;  // the scouts, the wounded, the carts that bring resources home
  int GetSpecialTeamResID() const;
  void CreateWoundedTeam(int flag);
  void CreateResCarTeam(int flag);
  void SetTeamDisplayData(int teams, double figures);  // how many are drawn, and of how many warriors each
  int GetTeamDisplayNum() const;
  double GetFigureDisplayNum() const;
  int GetHeroResID() const;               // who leads it
  void SetWinTipsPage(const Node& page);  // shows above it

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
  bool CheckIsSelfTeam() const;  // the player's
  CArmy GetParentArmy() const;
  void RemoveAttackUpState();  // what a skill has done to it
  void SetSpeedUpValue(double value);
  Tile GetTilePos() const;
  double GetDirectionAngle() const;
  void SetCurTarget(const CBaseActor& target);
  void SetVisible(bool visible);
  void InitFormation(Point position, double angle, bool stand);

  // The ship that carries it over water.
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

// On the line from one point to another: that far along a direction, or short of its end.
Point ComputePosition(double angle, Point from, double distance);
Point ComputeTimeOverPos(Point from, Point to, double distance);
double CalculateDirectorAngle(Point from, Point to);

}  // namespace zgame
