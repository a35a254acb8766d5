// Armies on the world map: their marches and movement.
#include <numbers>

#include "Enum/Fight.h"
#include "Enum/March.h"
#include "host/AccountData.h"
#include "host/ActorManger.h"
#include "host/ArmyState.h"
#include "host/GameLogic.h"
#include "host/calls.h"

namespace zgame {
namespace {
constexpr Size kTouchAreaSize{90, 45};
constexpr double kHalfTile = 67;        // from the middle of a tile to the middle of its edge
// At the default speed, an army covers this distance in about 2.2 seconds (300 / 134).
constexpr double kTargetRange = 300;    // distance from its target within which an army needs StepArmy
constexpr double kVisibleRange = 3000;  // distance from the camera within which an army can be visible, at any zoom
constexpr double kDefaultSpeed = 134;   // one tile per second

// End time and end tile together identify the goal of a march. OrderMarch compares this pair with
// m_serverGoal to tell a mere repetition from a changed march.
std::pair<int64_t, Tile> EndOf(const CFightUserData& march) {
  const ZGProperty fields = march.GetSubParam();
  return {fields.GetInt64("ProgEnd"), {fields.GetInt("EndTilePosX"), fields.GetInt("EndTilePosY")}};
}

// Creates the record of a return march (GetMarchBackInfo).
CZGBaseData MakeMarchBackRecord(const CFightUserData& march) {
  const ZGProperty fields = march.GetSubParam();
  CZGBaseData record = CZGBaseData::create();
  ZGProperty way = record.GetSubParam();
  way.SetInt("nSrcTilePosX", fields.GetInt("SrcTilePosX"));
  way.SetInt("nSrcTilePosY", fields.GetInt("SrcTilePosY"));
  way.SetInt("nEndTilePosX", fields.GetInt("EndTilePosX"));
  way.SetInt("nEndTilePosY", fields.GetInt("EndTilePosY"));
  const int flag = fields.GetInt("MarchFlag");
  // 0 stays 0, so that a march without a flag can still be recognised. Any other flag is moved up:
  // 2 becomes enFightResult_March_SpecialBegin + 2.
  way.SetInt("MarchFlag", flag ? enFightResult_March_SpecialBegin + flag : 0);
  way.SetInt64("StartTime", fields.GetInt64("ProgStart"));
  way.SetInt64("EndTime", fields.GetInt64("ProgEnd"));
  return record;
}

int MissionOf(const CFightUserData& march) {
  // This must come first, because the homeward types would otherwise end up with no mission below.
  if (IsHomeward(march)) return enMissionType_FightGoBack;
  const ZGProperty fields = march.GetSubParam();
  const int type = fields.GetInt("MarchType");
  // No mission: the army only walks there, until the server sends more.
  if (type != MARCH_OCCUPY && type != MARCH_RALLY) return 0;
  return fields.GetBoolean("CanEnter") ? enMissionType_OccupyRes : enMissionType_AttackCity;
}
}  // namespace

double Distance(Point from, Point to) { return std::hypot(to.x - from.x, to.y - from.y); }

// m_step is the part of the way covered per millisecond. If the end isn't after the start, a step
// of 1 avoids the division by zero. At never multiplies a positive time by it then, because the
// army is either still at from or already at to.
Way::Way(Point from, Point to, int64_t start, int64_t end)
    : from(from), to(to), start(start), end(end), m_step(end > start ? 1.0 / static_cast<double>(end - start) : 1) {}
Point Way::At(int64_t now) const {
  // Clamped at both ends: the army waits at from until the start and stays at to after the end.
  // With start 1000, end 5000 and now 2000, the part is 1000 / 4000 = 0.25, so a way from x = 100
  // to x = 500 gives x = 200.
  const double part = now >= end ? 1 : static_cast<double>(std::max<int64_t>(now - start, 0)) * m_step;
  return {from.x + (to.x - from.x) * part, from.y + (to.y - from.y) * part};
}

bool IsHomeward(const CFightUserData& march) {
  const int type = march.GetSubParam().GetInt("MarchType");
  return type == MARCH_OCCUPY_BACK || type == MARCH_SCOUT_BACK || type == MARCH_REINFORCE_BACK ||
         type == MARCH_SEND_RES_BACK;
}

CArmy::State::State(int id) : CBaseActor::State(enActorType_Army, id, enMapZorder_Army) {
  m_node = CreateMapTouchArea(kTouchAreaSize);
  m_node.addChild(m_name);
}
// Returns the server time when the army comes within kTargetRange of its end, or 0 if it needs
// StepArmy right away, because it isn't walking or its whole way is that short. For a way of
// length 1200 from time 10000 to 18000, the last 300 take 8000 * 300 / 1200 = 2000, so the result
// is 16000.
int64_t CArmy::State::GetTurn() const {
  const double length = Distance(m_way.from, m_way.to);
  if (m_action != enActionState_Move || length <= kTargetRange) return 0;
  return m_way.end - static_cast<int64_t>(static_cast<double>(m_way.end - m_way.start) * kTargetRange / length);
}
void CArmy::State::Walk(const Way& way) {
  m_way = way;
  // A way without length has no direction, so the army keeps its old angle.
  if (way.from != way.to) m_angle = CalculateDirectorAngle(way.from, way.to);
  m_action = enActionState_Move;
  m_idle = 0;
  // SettleArmies copies the way into m_walkers. Without this call, the widget would go on along
  // the old way.
  CActorManger::GetInstance().SomeChanged();
}
void CArmy::State::Halt(Point position) {
  // With both ends equal, At returns this position at any time. m_action is left as it is, so
  // callers that want another action must set it themselves.
  m_way = Way(position, position, 0, 0);
  CActorManger::GetInstance().SomeChanged();
}

void BeginMarch(const std::shared_ptr<CArmy::State>& army) {
  // There must be at least one march. The first one in the list is the current one, and everything
  // below is derived from it.
  const CFightUserData& march = army->m_marches.front();
  const ZGProperty fields = march.GetSubParam();
  const std::string target = fields.GetString("DstName");
  army->m_name.setString(fields.GetString("Name") + (target.empty() ? "" : " > " + target));
  const Tile from{fields.GetInt("SrcTilePosX"), fields.GetInt("SrcTilePosY")};
  // Remembered apart from m_progEnd and m_endTile, because those can be changed by local orders,
  // while OrderMarch needs what the server sent last.
  army->m_serverGoal = EndOf(march);
  const auto [end, to] = army->m_serverGoal;
  army->m_start = GetMapPosByTilePos(from.x, from.y);
  army->m_end = army->m_embattle = GetMapPosByTilePos(to.x, to.y);
  army->m_endTile = to;
  // On the way home, the target lies where the march starts, not where it ends.
  army->m_attackTile = IsHomeward(march) ? from : to;
  army->m_progEnd = end;
  army->m_mission = MissionOf(march);
  army->m_subState = army->m_mission == enMissionType_AttackCity ? enArmySubState_Move_EnemyDefend : enArmySubState_None;
  army->m_back = {};
  army->m_toTown = false;
  army->m_speed = 0;
  army->Walk({army->m_start, army->m_end, fields.GetInt64("ProgStart"), end});
  GatherTeams(army);
}
void BeginNextMarch(const std::shared_ptr<CArmy::State>& army) {
  // Must come before the pop, because LeaveTarget reads the user from the first march, and the
  // tile of the old target is overwritten by BeginMarch. At least one more march must be waiting.
  CActorManger::GetInstance().LeaveTarget(*army);
  army->m_marches.pop_front();
  army->m_fight = {};
  army->m_target = {};
  army->m_dead = false;
  BeginMarch(army);
}

CArmy::CArmy(const std::shared_ptr<State>& state) : CBaseActor(state) {}
CArmy::State* CArmy::get() const { return static_cast<State*>(CBaseActor::get()); }

void CArmy::SetUniID(int id) {
  // The ID is also the key in the manager's map, so the manager has to change both together.
  if (get() && id != GetUniID()) CActorManger::GetInstance().RenameArmy(GetUniID(), id);
}
CFightUserData CArmy::GetArmyData() const {
  if (!get()) return {};
  // An army created by CreateArmyByData has no march, only its side of the fight.
  return get()->m_marches.empty() ? get()->m_side : get()->m_marches.front();
}
bool CArmy::CheckThisMarchIsCached(int marchID) const {
  if (!get()) return false;
  const auto& marches = get()->m_marches;
  // The search starts at the second march, because the first is already under way and isn't
  // waiting. The check for an empty list keeps begin() + 1 within range.
  return !marches.empty() && std::any_of(marches.begin() + 1, marches.end(), [=](const CFightUserData& march) {
    return march.GetSubParam().GetInt("ProgID") == marchID;
  });
}

int CArmy::GetMission() const { return get() ? get()->m_mission : 0; }
void CArmy::SetMission(int mission) {
  if (get()) get()->m_mission = mission;
}
int CArmy::GetArmySubState() const { return get() ? get()->m_subState : enArmySubState_None; }
void CArmy::SetArmySubState(int state) {
  if (get()) get()->m_subState = state;
}
bool CArmy::IsCurrentActionAt(int action) const { return get() && get()->m_action == action; }
void CArmy::SetCurrentAction(int action) {
  if (!get()) return;
  // The position is taken from the old way before Halt replaces it, so the army stops where it is
  // now. Choosing enActionState_Move leaves the way alone.
  if (action != enActionState_Move) get()->Halt(GetPosition());
  get()->m_action = action;
  get()->m_idle = 0;
}
// Teams have no position of their own. If they stop, the army stops, too.
void CArmy::SetTeamCurActionState(int action) {
  if (get() && action != enActionState_Move) get()->Halt(GetPosition());
}
void CArmy::SetWaitingNetStep(int) {}  // ignored, because there is only one step

Node CArmy::GetNode() const {
  Node node = CBaseActor::GetNode();
  // WalkArmies skips armies far from the camera, so the widget's own position may be old. It is
  // brought up to date before anyone uses the widget.
  node.setPosition(GetPosition());
  return node;
}
Point CArmy::GetPosition() const { return get() ? get()->m_way.At(ServerTime()) : Point(); }
void CArmy::SetPosition(Point position, double angle, int) {
  if (!get()) return;
  get()->Halt(position);
  get()->m_embattle = position;
  get()->m_angle = angle;
}
double CArmy::GetDirectionAngle() const { return get() ? get()->m_angle : 0; }
void CArmy::SetDirectionAngle(double angle) {
  if (get()) get()->m_angle = angle;
}
Tile CArmy::GetAttackTilePos() const { return get() ? get()->m_attackTile : Tile(); }
void CArmy::SetAttackTilePos(Tile tile) {
  if (get()) get()->m_attackTile = tile;
}
Tile CArmy::GetHomeTilePos() const {
  if (!get()) return {};
  // A returning army has its home at the end of its way, any other at the start.
  return GetTilePosFromMapPos(get()->m_mission == enMissionType_FightGoBack ? get()->m_end : get()->m_start);
}
void CArmy::SetMarchEndTile(Tile tile) {
  if (get()) get()->m_endTile = tile;
}
bool CArmy::CheckEndTileIsSame(Tile tile) const { return get() && get()->m_endTile == tile; }
Point CArmy::GetMarchStartPosition() const { return get() ? get()->m_start : Point(); }
void CArmy::SetMarchStartPosition(Point position) {
  if (get()) get()->m_start = position;
}
Point CArmy::GetMarchEndPosition() const { return get() ? get()->m_end : Point(); }
void CArmy::SetMarchEndPosition(Point position) {
  if (get()) get()->m_end = position;
}
Point CArmy::GetEmbattlePosistion() const { return get() ? get()->m_embattle : Point(); }
void CArmy::SetEmbattlePosition(Point position) {
  if (get()) get()->m_embattle = position;
}

void CArmy::OrderArmyMoveToTarget(Point from, Point to, int64_t start, int64_t end) {
  if (!get()) return;
  // Without an end time, the duration follows from the speed, and the given start is ignored. A
  // distance of 670 at the default speed of 134 takes 670 * 1000 / 134 = 5000 milliseconds from
  // now.
  if (end <= 0) {
    const double speed = get()->m_speed > 0 ? get()->m_speed : kDefaultSpeed;
    start = ServerTime();
    end = start + static_cast<int64_t>(Distance(from, to) * 1000 / speed);
  }
  get()->m_end = to;
  get()->m_progEnd = end;
  get()->m_toTown = false;
  get()->Walk({from, to, start, end});
}
void CArmy::SetArmyMoveSpeed(double speed) {
  if (get()) get()->m_speed = speed;
}
// An army that is already on its way to the town keeps its speed, unless SetArmyMoveSpeed has set another one.
void CArmy::OrderArmyGotoTown() {
  if (!get()) return;
  // The order clears m_toTown, so the flag is set only afterwards. The speed is used up by this
  // call. A second call then finds the army walking to m_end with speed 0 and leaves its way
  // unchanged.
  if (get()->m_speed > 0 || get()->m_action != enActionState_Move || get()->m_way.to != get()->m_end)
    OrderArmyMoveToTarget(GetPosition(), get()->m_end, 0, 0);
  get()->m_speed = 0;
  get()->m_toTown = true;
}
void CArmy::SetVisible(bool visible) { GetNode().setVisible(visible); }

bool CArmy::IsHasMarchBackInfo() const { return GetMarchBackInfo() != CZGBaseData(); }
CZGBaseData CArmy::GetMarchBackInfo() const { return get() ? get()->m_back : CZGBaseData(); }
void CArmy::SetMarchBackInfo(const CZGBaseData& record) {
  if (get()) get()->m_back = record;
}
// Called when the return march begins. If the server has already sent the return march, it becomes the current one.
void CArmy::ClearMarchBackInfo() {
  if (!get()) return;
  get()->m_back = {};
  // Needs the old first march, so it must come before the pop.
  CActorManger::GetInstance().LeaveTarget(*get());
  auto& marches = get()->m_marches;
  // Only the march directly after the current one counts. The army's way and mission stay as they
  // are; just the list and the server's goal move on, so that OrderMarch treats a repetition of
  // this march as known.
  if (marches.size() < 2 || !IsHomeward(marches[1])) return;
  marches.pop_front();
  get()->m_serverGoal = EndOf(marches.front());
}

// The angle is in degrees, with 0 along the x axis. From (5, 5) with distance 10, angle 0 gives
// (15, 5) and angle 90 gives (5, 15).
Point ComputePosition(double angle, Point from, double distance) {
  const double radians = angle * std::numbers::pi / 180;
  return {from.x + std::cos(radians) * distance, from.y + std::sin(radians) * distance};
}
// Goes back from the end of the way: from (0, 0) to (100, 0) with distance 30, the result is (70,
// 0). A distance longer than the way gives a point behind its start.
Point ComputeTimeOverPos(Point from, Point to, double distance) {
  return ComputePosition(CalculateDirectorAngle(from, to), to, -distance);
}
double CalculateDirectorAngle(Point from, Point to) {
  return std::atan2(to.y - from.y, to.x - from.x) * 180 / std::numbers::pi;
}

CArmy CActorManger::FindArmyByUniID(int armyID) const {
  const auto found = m_armies.find(armyID);
  // A marked army stays in the map until SettleArmies deletes it, but is treated as gone from the
  // moment it is marked.
  return found == m_armies.end() || found->second->m_needRemove ? CArmy() : CArmy(found->second);
}

void CActorManger::RenameArmy(int from, int to) {
  // Taking out the whole entry keeps the same state object, so existing handles to the army remain
  // valid under the new ID.
  auto army = m_armies.extract(from);
  if (!army) return;
  army.mapped()->m_id = army.key() = to;
  // An insertion doesn't replace an existing entry. If another army had this ID, the renamed one
  // would be lost.
  m_armies.erase(to);
  m_armies.insert(std::move(army));
  m_someChanged = true;
}

CArmy CActorManger::CreateArmyByData(const CFightUserData& side, int result) {
  if (!side) return {};
  // The first temporary ID is -2, because -1 means "no army" in GetArmyUIDByTouchPos and
  // GetTileInFightingData.
  const int id = --m_lastNameless;
  const auto army = m_armies[id] = std::make_shared<CArmy::State>(id);
  army->m_side = side;
  army->m_result = result;
  army->m_name.setString(side.GetSubParam().GetString("Name"));
  AddActorInMap(CArmy(army));
  GatherTeams(army);
  m_someChanged = true;
  return CArmy(army);
}

void CActorManger::StopAllArmy() {
  for (const auto& [id, army] : m_armies) CArmy(army).SetCurrentAction(enActionState_Stand);
}

void CActorManger::ReleaseAllArmy() {
  m_armies.clear();
  m_walkers.clear();
  // m_busy shares ownership of the states, so clearing m_armies alone would keep those armies
  // alive.
  m_busy.clear();
  m_armiesGone = true;
}

int CActorManger::GetArmyUIDByTouchPos(Point onMap) const {
  int nearest = -1;
  double least = kHalfTile;
  const int64_t now = ServerTime();
  for (const auto& [id, army] : m_armies) {
    // Calculated from the way, because widgets far from the camera aren't moved. The limit shrinks
    // with each hit; at equal distance, the army with the higher ID wins.
    const double distance = Distance(army->m_way.At(now), onMap);
    if (army->m_needRemove || distance > least) continue;
    nearest = id;
    least = distance;
  }
  return nearest;
}

// The server may send the same march several times. The army's way changes only if the end time or the target has changed.
void CActorManger::OrderMarch(const CFightUserData& march) {
  const int armyID = march.GetSubParam().GetInt("ArmyID");
  auto& army = m_armies[armyID];
  // An army about to be removed isn't revived. Its entry is emptied here and filled with a new
  // army below.
  if (army && army->m_needRemove) army = nullptr;
  if (!army) {
    army = std::make_shared<CArmy::State>(armyID);
    army->m_marches.push_back(march);
    AddActorInMap(CArmy(army));
    return BeginMarch(army);
  }
  auto& marches = army->m_marches;
  // Marches behind the first one only wait here. They don't affect the current way.
  if (std::find(marches.begin(), marches.end(), march) == marches.end()) marches.push_back(march);
  if (march == marches.front()) {
    // The new goal is stored even during a fight, but the way is then left alone.
    if (std::exchange(army->m_serverGoal, EndOf(march)) == EndOf(march)) return;
    if (!army->IsFighting()) {
      // Must come before BeginMarch, which replaces the tile of the target.
      if (IsHomeward(march)) LeaveTarget(*army);
      return BeginMarch(army);
    }
  }
  if (!IsHomeward(march)) return;
  // A return march that can't begin yet is kept as a record for the end of the fight or of the
  // current march.
  army->m_back = MakeMarchBackRecord(march);
  // The army has already turned round by itself. From here on, it follows the server's march.
  if (army->m_mission == enMissionType_FightGoBack && !army->IsFighting())
    CArmy(army).SetCurrentAction(enActionState_Goback);
}

int CActorManger::GetTileInFightingData(int tileX, int tileY) const {
  const auto found = m_fights.find({tileX, tileY});
  // A fight whose time is over counts as none, although its entry stays in the map.
  return found == m_fights.end() || found->second.until <= ServerTime() ? -1 : found->second.armyID;
}
CArmy CActorManger::GetArmyByFightTilePos(int tileX, int tileY) const {
  return FindArmyByUniID(GetTileInFightingData(tileX, tileY));
}

// Called when an army no longer needs its target. If it is the player's army, the map has kept the target until now.
void CActorManger::LeaveTarget(const CArmy::State& army) {
  const CFightUserData march = army.m_marches.empty() ? army.m_side : army.m_marches.front();
  if (march.GetSubParam().GetInt64("UserID") != CAccountData::GetInstance().GetPlayerUserID()) return;
  // If nothing is on the tile any more, the handle is empty and the call has no effect.
  FindWildMapBuildingByTilePos(army.m_attackTile.x, army.m_attackTile.y).SetWillNotRemove(false);
}

// Deletes the armies marked for removal, and finds out which of the others need StepArmy.
void CActorManger::SettleArmies() {
  const int64_t now = ServerTime();
  // Both lists are built anew from m_armies, which also drops the references to deleted armies.
  m_walkers.clear();
  m_busy.clear();
  m_nextTurn = INT64_MAX;
  // The condition is called once for each army, so this one pass both deletes and sorts.
  std::erase_if(m_armies, [&](const auto& entry) {
    const std::shared_ptr<CArmy::State>& army = entry.second;
    if (army->m_needRemove) {
      LeaveTarget(*army);
      return true;
    }
    const CTeam team(army->m_special ? army->m_special : army->m_team);
    m_walkers.push_back({army->m_way, army->m_node, team.IsHasTeamAnim() ? team : CTeam()});
    const int64_t turn = army->GetTurn();
    // A turn of 0 always lands here. Other armies wait, and the earliest of their turns tells
    // Update when to sort again.
    if (turn <= now) {
      m_busy.push_back(army);
    } else {
      m_nextTurn = std::min(m_nextTurn, turn);
    }
    return false;
  });
}

// Moves only the armies that are near the camera.
void CActorManger::WalkArmies() {
  const CGameMapLevel map = CGameLogic::GetInstance().GetCurGameMapLevel();
  const Point camera = map.GetCameraPosition();
  const int64_t now = ServerTime();
  for (Walker& walker : m_walkers) {
    const Point at = walker.way.At(now);
    // Comparing each axis separately avoids a square root per army and frame.
    if (std::abs(at.x - camera.x) >= kVisibleRange || std::abs(at.y - camera.y) >= kVisibleRange) continue;
    walker.node.setPosition(at);
    if (!walker.ship) continue;
    const Tile tile = GetTilePosFromMapPos(at);
    // The check runs only when the ship enters another tile. A rebuilt walker starts with tile
    // (-1, -1), so its first move normally triggers a check as well.
    if (std::exchange(walker.tile, tile) != tile) CheckCurrentPhy(walker.ship);
  }
}

}  // namespace zgame
