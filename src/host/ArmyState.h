#pragma once
// The state of armies and their teams, for the source files of the host.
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

  Text m_name = Text::create();           // the owner's name; during a march, also the target's if it has one
  std::deque<CFightUserData> m_marches;   // the current march, then the waiting ones
  CFightUserData m_side;                  // the side of a fight from which the army was created
  int64_t m_progEnd = 0;                  // end of its march in server time, even if it stands still
  std::pair<int64_t, Tile> m_serverGoal;  // end time and target tile that the server sent last

  int m_mission = 0, m_subState = enArmySubState_None, m_action = enActionState_Stand;
  Way m_way;
  double m_angle = 0, m_speed = 0;  // speed 0: kDefaultSpeed
  bool m_toTown = false;            // must enter the building at the end of its way
  double m_idle = 0;                // seconds that it has waited or scouted
  Tile m_attackTile, m_endTile;
  Point m_start, m_end, m_embattle;
  CZGBaseData m_back;

  CFightData m_fight;
  int m_result = 0;  // enFightResult_...; only used without m_fight
  CBaseActor m_target;
  double m_left = 0, m_fought = 0;   // seconds until the current stage of the fight ends, and since the fight began
  std::vector<ZGProperty> m_skills;  // skills still to be shown in this fight, the next one last
  Node m_winTip;
  bool m_dead = false;

  // Soldiers aren't drawn, so one team represents all normal teams.
  std::shared_ptr<CTeam::State> m_team, m_special;
  int m_teams = 0;
  double m_figures = 0;

  bool IsFighting() const;
  int64_t GetTurn() const;  // server time from which the army needs StepArmy; until then it only walks
  void Walk(const Way& way);
  void Halt(Point position);
};

bool IsHomeward(const CFightUserData& march);
void BeginMarch(const std::shared_ptr<CArmy::State>& army);  // starts the first march in m_marches
void BeginNextMarch(const std::shared_ptr<CArmy::State>& army);
void GatherTeams(const std::shared_ptr<CArmy::State>& army);  // creates the teams for its march or its side of a fight
void StepArmy(const std::shared_ptr<CArmy::State>& army, double seconds);

double Distance(Point from, Point to);

}  // namespace zgame
