#pragma once
// What the host's sources share of its armies.
#include <deque>
#include <memory>

#include "host/Army.h"
#include "host/Clock.h"

namespace zgame {

struct CTeam::State : CBaseActor::State {
  State(const CArmy& army, int troop) : CBaseActor::State(enActorType_Team, troop), m_army(army) {}

  const CArmy m_army;
  CBaseActor m_target;
  Sprite m_ship;
};

struct CArmy::State : CBaseActor::State {
  explicit State(int id);

  Text m_name = Text::create();           // whose it is, and where it goes
  std::deque<CFightUserData> m_marches;   // the one under way, then those that wait for it to end
  CFightUserData m_side;                  // of a fight that it was made from
  int64_t m_progEnd = 0;                  // when its march ends, wherever it stands meanwhile
  std::pair<int64_t, Tile> m_serverGoal;  // end and target, as the server last said

  int m_mission = 0, m_subState = enArmySubState_None, m_action = enActionState_Stand;
  Way m_way;
  double m_angle = 0, m_speed = 0;  // without a speed it walks as fast as it marches
  bool m_toTown = false;            // ordered into what stands at the end of its way
  double m_idle = 0;                // seconds for which it has had nothing to do
  Tile m_attackTile, m_endTile;
  Point m_start, m_end, m_embattle;
  CZGBaseData m_back;

  CFightData m_fight;
  int m_result = 0;  // enFightResult_..., of an army without a record of its fight
  CBaseActor m_target;
  double m_left = 0, m_fought = 0;   // seconds until what it does in its fight is over, and since it began
  std::vector<ZGProperty> m_skills;  // that it still calls out there, the next one last
  Node m_winTip;
  bool m_dead = false;

  // The figures aren't drawn, so one team stands for all that march together.
  std::shared_ptr<CTeam::State> m_team, m_special;
  int m_teams = 0;
  double m_figures = 0;

  bool IsFighting() const;
  int64_t GetTurn() const;  // until then it only walks
  void Walk(const Way& way);
  void Halt(Point position);
};

bool IsHomeward(const CFightUserData& march);
void BeginMarch(const std::shared_ptr<CArmy::State>& army);  // the first of those that it has
void BeginNextMarch(const std::shared_ptr<CArmy::State>& army);
void GatherTeams(const std::shared_ptr<CArmy::State>& army);  // as its march or its side of a fight says
void StepArmy(const std::shared_ptr<CArmy::State>& army, double seconds);

double Distance(Point from, Point to);

}  // namespace zgame
