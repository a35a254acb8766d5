#pragma once
#include <memory>

#include "Enum/Actor.h"
#include "Enum/Zorder.h"
#include "host/Widget.h"

namespace zgame {

// An object on a map, such as a building, an army or a monster. This is a handle: an empty one returns 0 and ignores
// changes. A handle becomes empty when the object is removed from the map.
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
  void SetWillNotRemove(bool keep);  // true: the object stays on the map although the server no longer sends it
  bool IsWillNotRemove() const;
  void SetUseState(int state);  // enUseState_NeedRemove: removed with the next frame
  bool IsInUse() const;         // true: exists and isn't about to be removed

 protected:
  State* get() const { return m_state.lock().get(); }  // stays valid, because the host owns the state
  std::weak_ptr<State> m_state;
};

// The data of all kinds of actors. Each kind has a State derived from this one.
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
