// The armies of the world map and their ways.
#include <deque>

#include "host/ActorManger.h"
#include "host/Clock.h"

namespace zgame {

struct CArmy::State : CBaseActor::State {
  explicit State(int id) : CBaseActor::State(enActorType_Army, id, enMapZorder_Army) {}
  std::deque<CFightUserData> m_marches;  // the one under way, then those that wait for it to end
};

CArmy::CArmy(const std::shared_ptr<State>& state) : CBaseActor(state) {}
CArmy::State* CArmy::get() const { return static_cast<State*>(CBaseActor::get()); }

CFightUserData CArmy::GetArmyData() const {
  return get() && !get()->m_marches.empty() ? get()->m_marches.front() : CFightUserData();
}
void CArmy::OrderArmyGotoTown() { SetUseState(enUseState_NeedRemove); }
bool CArmy::CheckThisMarchIsCached(int marchID) const {
  if (!get()) return false;
  const auto& marches = get()->m_marches;
  for (size_t i = 1; i < marches.size(); ++i) {
    if (marches[i].GetSubParam().GetInt("ProgID") == marchID) return true;
  }
  return false;
}

CArmy CActorManger::FindArmyByUniID(int armyID) const {
  const auto found = m_armies.find(armyID);
  return found == m_armies.end() ? CArmy() : CArmy(found->second);
}

void CActorManger::OrderMarch(const CFightUserData& march) {
  const int armyID = march.GetSubParam().GetInt("ArmyID");
  auto& army = m_armies[armyID];
  if (!army) army = std::make_shared<CArmy::State>(armyID);
  auto& marches = army->m_marches;
  if (std::find(marches.begin(), marches.end(), march) == marches.end()) marches.push_back(march);
}

void CActorManger::WalkArmies() {
  const int64_t now = ServerTime();
  for (const auto& [id, army] : m_armies) {
    auto& marches = army->m_marches;
    while (!marches.empty() && marches.front().GetSubParam().GetInt64("ProgEnd") <= now) marches.pop_front();
  }
  std::erase_if(m_armies, [](const auto& entry) { return entry.second->m_needRemove || entry.second->m_marches.empty(); });
}

}  // namespace zgame
