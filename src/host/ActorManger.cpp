/*
 * Implements the actor handles and the frame step of the map. A handle looks up its state anew in
 * each call, so it does nothing once the object is gone. Changes that affect removal are only
 * recorded and reported with SomeChanged. Update acts on them first, then steps the busy armies
 * and finally moves the widgets.
 */
#include "host/ActorManger.h"

#include "host/ArmyState.h"
#include "host/Clock.h"
#include "host/Kept.h"
#include "host/Stage.h"
#include "host/ZGUtils.h"

namespace zgame {

int CBaseActor::GetType() const { return get() ? get()->m_type : enActorType_None; }
int CBaseActor::GetUniID() const { return get() ? get()->m_id : 0; }
void CBaseActor::SetUniID(int id) {
  if (get()) get()->m_id = id;
}
Node CBaseActor::GetNode() const { return get() ? get()->m_node : Node(); }
int CBaseActor::GetMapLayer() const { return get() ? get()->m_layer : 0; }
void CBaseActor::SetMapLayer(int layer) {
  if (!get()) return;
  get()->m_layer = layer;
  // AddActorInMap reads the stored layer, so an actor already on the map is added again to get
  // there.
  if (get()->m_node.getParent()) CActorManger::GetInstance().AddActorInMap(*this);
}
void CBaseActor::SetWillNotRemove(bool keep) {
  if (!get()) return;
  get()->m_willNotRemove = keep;
  if (!keep) CActorManger::GetInstance().SomeChanged();
}
bool CBaseActor::IsWillNotRemove() const { return get() && get()->m_willNotRemove; }
void CBaseActor::SetUseState(int state) {
  if (!get()) return;
  get()->m_needRemove = state == enUseState_NeedRemove;
  CActorManger::GetInstance().SomeChanged();
}

bool CBaseActor::IsInUse() const { return get() && !get()->m_needRemove; }

CActorManger& CActorManger::GetInstance() {
  static Kept<CActorManger> manager;
  return *manager;
}

void CActorManger::Reset() {
  m_cityBuildings.clear();
  m_wildBuildings.clear();
  ReleaseAllArmy();
  m_fights.clear();
  CStage::GetInstance().Clear();
}

void CActorManger::AddActorInMap(const CBaseActor& actor) { CZGUtils::AddInMap(actor.GetNode(), actor.GetMapLayer()); }

void CActorManger::Update(double seconds) {
  // The flag is cleared before the work, so a change reported during the work is handled in the
  // next frame.
  if (std::exchange(m_someChanged, false)) {
    RemoveWildBuildings();
    SettleArmies();
  }
  // Armies also become busy merely because time passes, which sets no flag.
  if (ServerTime() >= m_nextTurn) SettleArmies();
  for (const auto& army : std::vector(m_busy)) {  // a copy, because a step may delete the map
    if (!army->m_needRemove) StepArmy(army, seconds);
  }
  WalkArmies();
}

}  // namespace zgame
