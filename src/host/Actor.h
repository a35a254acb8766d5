#pragma once
#include <memory>

#include "Enum/Actor.h"
#include "Enum/Zorder.h"
#include "host/Widget.h"

namespace zgame {

// Whatever stands or moves on a map. Handles: an empty one answers 0 and ignores changes, and one whose actor has left
// the map is empty.
class CBaseActor {
 public:
  struct State;

  CBaseActor() = default;
  explicit CBaseActor(const std::shared_ptr<State>& state) : m_state(state) {}
  explicit operator bool() const { return !m_state.expired(); }
  bool operator==(const CBaseActor& other) const { return m_state.lock() == other.m_state.lock(); }

  int GetType() const;  // enActorType_...
  int GetUniID() const;
  void SetUniID(int id);
  Node GetNode() const;         // the actor on its map: position, scale, visibility
  void SetMapLayer(int layer);  // enMapZorder_...
  int GetMapLayer() const;
  void SetWillNotRemove(bool keep);  // the map keeps it although the server no longer shows it
  bool IsWillNotRemove() const;
  void SetUseState(int state);  // enUseState_NeedRemove: gone with the next frame
  bool IsInUse() const;         // it is there, and stays

 protected:
  State* get() const { return m_state.lock().get(); }  // the manager holds it
  std::weak_ptr<State> m_state;
};

// What every kind of actor has. Each kind adds its own.
struct CBaseActor::State {
  State(int type, int id, int layer = enMapZorder_City) : m_type(type), m_id(id), m_layer(layer) {}
  State(const State&) = delete;
  virtual ~State() { m_node.removeFromParent(); }

  const int m_type;
  int m_id;
  Node m_node = Node::create();
  int m_layer;
  bool m_willNotRemove = false, m_needRemove = false;
};

}  // namespace zgame
