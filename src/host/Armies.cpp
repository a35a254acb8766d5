// The armies of the world map and their ways.
#include <deque>
#include <numbers>

#include "host/AccountData.h"
#include "Enum/Zorder.h"
#include "host/ActorManger.h"
#include "host/Clock.h"
#include "host/GameLogic.h"

namespace zgame {
namespace {
constexpr Size kTouch{90, 45};
constexpr double kHalfTile = 67;  // from a tile's middle to its rim, on the way to the next one

constexpr double kSeen = 3000;    // from the camera, however small the map is drawn

double Distance(Point from, Point to) { return std::hypot(to.x - from.x, to.y - from.y); }
}  // namespace

Way::Way(Point from, Point to, int64_t start, int64_t end)
    : from(from), to(to), start(start), end(end), m_step(end > start ? 1.0 / static_cast<double>(end - start) : 1) {}
Point Way::At(int64_t now) const {
  const double part = now >= end ? 1 : static_cast<double>(std::max<int64_t>(now - start, 0)) * m_step;
  return {from.x + (to.x - from.x) * part, from.y + (to.y - from.y) * part};
}

struct CArmy::State : CBaseActor::State {
  explicit State(int id) : CBaseActor::State(enActorType_Army, id, enMapZorder_Army) {
    m_node = CreateMapTouchArea(kTouch);
    m_node.addChild(m_name);
  }

  Text m_name = Text::create();  // whose it is, and where it goes
  std::deque<CFightUserData> m_marches;  // the one under way, then those that wait for it to end
  int m_mission = 0, m_subState = enArmySubState_None, m_action = enActionState_Stand;

  Way m_way;

  void Walk(const Way& way) {
    m_way = way;
    m_action = enActionState_Move;
    CActorManger::GetInstance().SomeChanged();
  }
  void BeginMarch() {
    const ZGProperty march = m_marches.front().GetSubParam();
    const std::string target = march.GetString("DstName");
    m_name.setString(march.GetString("Name") + (target.empty() ? "" : " > " + target));
    Walk({GetMapPosByTilePos(march.GetInt("SrcTilePosX"), march.GetInt("SrcTilePosY")),
          GetMapPosByTilePos(march.GetInt("EndTilePosX"), march.GetInt("EndTilePosY")), march.GetInt64("ProgStart"),
          march.GetInt64("ProgEnd")});
  }
};

CArmy::CArmy(const std::shared_ptr<State>& state) : CBaseActor(state) {}
CArmy::State* CArmy::get() const { return static_cast<State*>(CBaseActor::get()); }

void CArmy::SetUniID(int id) {
  if (get() && id != GetUniID()) CActorManger::GetInstance().RenameArmy(GetUniID(), id);
}
CFightUserData CArmy::GetArmyData() const {
  return get() && !get()->m_marches.empty() ? get()->m_marches.front() : CFightUserData();
}
bool CArmy::CheckThisMarchIsCached(int marchID) const {
  if (!get()) return false;
  const auto& marches = get()->m_marches;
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
  if (get()) get()->m_action = action;
}

Node CArmy::GetNode() const {
  Node node = CBaseActor::GetNode();
  node.setPosition(GetPosition());
  return node;
}
Point CArmy::GetPosition() const { return get() ? get()->m_way.At(ServerTime()) : Point(); }
double CArmy::GetDirectionAngle() const {
  return get() ? CalculateDirectorAngle(get()->m_way.from, get()->m_way.to) : 0;
}
void CArmy::OrderArmyGotoTown() { SetUseState(enUseState_NeedRemove); }
void CArmy::SetVisible(bool visible) { GetNode().setVisible(visible); }

Point ComputePosition(double angle, Point from, double distance) {
  const double radians = angle * std::numbers::pi / 180;
  return {from.x + std::cos(radians) * distance, from.y + std::sin(radians) * distance};
}
Point ComputeTimeOverPos(Point from, Point to, double distance) {
  return ComputePosition(CalculateDirectorAngle(from, to), to, -distance);
}
double CalculateDirectorAngle(Point from, Point to) {
  return std::atan2(to.y - from.y, to.x - from.x) * 180 / std::numbers::pi;
}

CArmy CActorManger::FindArmyByUniID(int armyID) const {
  const auto found = m_armies.find(armyID);
  return found == m_armies.end() || found->second->m_needRemove ? CArmy() : CArmy(found->second);
}

void CActorManger::RenameArmy(int from, int to) {
  auto army = m_armies.extract(from);
  if (!army) return;
  army.mapped()->m_id = army.key() = to;
  m_armies.erase(to);
  m_armies.insert(std::move(army));
}

int CActorManger::GetArmyUIDByTouchPos(Point onMap) const {
  int nearest = -1;
  double least = kHalfTile;
  const int64_t now = ServerTime();
  for (const auto& [id, army] : m_armies) {
    const double distance = Distance(army->m_way.At(now), onMap);
    if (army->m_needRemove || distance > least) continue;
    nearest = id;
    least = distance;
  }
  return nearest;
}

void CActorManger::OrderMarch(const CFightUserData& march) {
  const int armyID = march.GetSubParam().GetInt("ArmyID");
  auto& army = m_armies[armyID];
  if (army && army->m_needRemove) army = nullptr;
  const bool isNew = !army;
  if (isNew) army = std::make_shared<CArmy::State>(armyID);
  auto& marches = army->m_marches;
  if (std::find(marches.begin(), marches.end(), march) == marches.end()) marches.push_back(march);
  if (march == marches.front()) army->BeginMarch();
  if (isNew) AddActorInMap(CArmy(army));
}

int CActorManger::GetTileInFightingData(int tileX, int tileY) const {
  const auto found = m_fights.find({tileX, tileY});
  return found == m_fights.end() ? -1 : found->second;
}
CArmy CActorManger::GetArmyByFightTilePos(int tileX, int tileY) const {
  return FindArmyByUniID(GetTileInFightingData(tileX, tileY));
}

// The player's army has come to what the map kept for it.
void CActorManger::Arrive(const CFightUserData& march) {
  const ZGProperty fields = march.GetSubParam();
  if (fields.GetInt64("UserID") != CAccountData::GetInstance().GetPlayerUserID()) return;
  FindWildMapBuildingByTilePos(fields.GetInt("EndTilePosX"), fields.GetInt("EndTilePosY")).SetWillNotRemove(false);
}

// Marches end, the next ones begin, and who has none left goes.
void CActorManger::SettleArmies() {
  const int64_t now = ServerTime();
  m_walkers.clear();
  m_nextArrival = INT64_MAX;
  std::erase_if(m_armies, [&](const auto& entry) {
    CArmy::State& army = *entry.second;
    while (!army.m_marches.empty() && army.m_way.end <= now) {
      Arrive(army.m_marches.front());
      army.m_marches.pop_front();
      if (!army.m_marches.empty()) army.BeginMarch();
    }
    if (army.m_needRemove || army.m_marches.empty()) return true;
    m_walkers.emplace_back(army.m_way, army.m_node);
    m_nextArrival = std::min(m_nextArrival, army.m_way.end);
    return false;
  });
}

// Only those that the player sees, or soon may see, have to be moved.
void CActorManger::WalkArmies() {
  const CGameMapLevel map = CGameLogic::GetInstance().GetCurGameMapLevel();
  const Point camera = map.GetCameraPosition();
  const int64_t now = ServerTime();
  for (const auto& [way, node] : m_walkers) {
    const Point at = way.At(now);
    if (std::abs(at.x - camera.x) < kSeen && std::abs(at.y - camera.y) < kSeen) node.setPosition(at);
  }
}

}  // namespace zgame
