/*
 * Advances scripted armies in time. The state is one CStage, which maps army UIDs to armies that
 * own their teams. A caller creates an army and sets actions, paths and fight times. Update then
 * reads the actions: it walks the teams that move and fights for the armies that attack, and both
 * end by setting the action back to standing.
 */
#include "host/Stage.h"

#include <algorithm>
#include <cmath>

#include "host/Kept.h"
#include "host/Log.h"

namespace zgame {

namespace {
// Moves a team along its path. At the end of the path the team stands.
void Walk(StageTeam& team, double seconds) {
  // Time left over at one point is spent on the way to the next. With 3 seconds at speed 10 and
  // points after 20 and 30 units, the first takes 2 seconds and the last second covers 10 units
  // more.
  while (seconds > 0 && !team.path.empty()) {
    const StageTeam::PathPoint next = team.path.front();
    const Point way = next.to - team.position;
    const double length = std::hypot(way.x, way.y), reach = next.speed * seconds;
    // Since reach isn't negative here, length is above 0 in the division below.
    if (next.speed > 0 && reach < length) {
      team.position = team.position + Point{way.x * reach / length, way.y * reach / length};
      return;
    }
    // A point without a positive speed is reached at once and costs no time.
    seconds -= next.speed > 0 ? length / next.speed : 0;
    team.position = next.to;
    team.path.erase(team.path.begin());
  }
  if (team.path.empty()) team.action = enActionState_Stand;
}

void Fight(StageArmy& army, double seconds) {
  const double before = army.fightUsed;
  army.fightUsed = std::min(before + seconds, army.fightTotal);
  // Includes the start of the step but not its end, so that a moment on the border of two steps
  // counts once: with steps 0 to 0.5 and 0.5 to 1, 0.5 belongs to the second.
  const auto isDue = [&](double moment) { return moment >= before && moment < army.fightUsed; };
  for (const StageSkill& skill : army.skills)
    if (isDue(skill.triggerTime)) army.ReleaseSkill(skill);
  const bool over = army.fightUsed >= army.fightTotal;
  for (StageTeam& team : army.teams) {
    if (team.action != enActionState_Find) continue;
    // The losses come in one step, at aliveSeconds or at the latest when the fight ends.
    if (over || isDue(team.aliveSeconds)) team.warriorNum = team.survivors;
    if (over || !team.IsActive()) team.action = enActionState_Stand;
  }
  if (over) army.action = enActionState_Stand;
}
}  // namespace

bool StageArmy::IsActive() const { return std::ranges::any_of(teams, &StageTeam::IsActive); }

StageTeam* StageArmy::FindTeam(int uid) { return uid >= 1 && uid <= std::ssize(teams) ? &teams[uid - 1] : nullptr; }

void StageArmy::ReleaseSkill(const StageSkill& skill) { Note("ReleaseSkill " + std::to_string(skill.resID)); }

CStage& CStage::GetInstance() {
  static Kept<CStage> stage;
  return *stage;
}

StageArmy& CStage::CreateArmy(int uid, const std::vector<StageTeamData>& teams) {
  // Resets an existing entry in place, so pointers to its former teams become invalid.
  StageArmy& army = m_armies[uid] = {};
  for (const StageTeamData& team : teams) army.teams.emplace_back(team);
  return army;
}

StageArmy* CStage::FindArmy(int uid) {
  const auto found = m_armies.find(uid);
  return found == m_armies.end() ? nullptr : &found->second;
}

StageTeam* CStage::FindTeam(int armyUID, int teamUID) {
  StageArmy* army = FindArmy(armyUID);
  return army ? army->FindTeam(teamUID) : nullptr;
}

void CStage::StopAllArmy() {
  for (auto& [uid, army] : m_armies) {
    army.action = enActionState_Stand;
    for (StageTeam& team : army.teams) {
      team.action = enActionState_Stand;
      // Otherwise a later move action would resume the old path.
      team.path.clear();
    }
  }
}

void CStage::Update(double seconds) {
  for (auto& [uid, army] : m_armies) {
    for (StageTeam& team : army.teams)
      if (team.action == enActionState_PathMove || team.action == enActionState_Escape) Walk(team, seconds);
    // A pause stops fights, but teams keep walking.
    if (army.action == enActionState_Attack && !m_paused) Fight(army, seconds);
  }
}

void CStage::Clear() {
  m_armies.clear();
  m_paused = false;
}

}  // namespace zgame
