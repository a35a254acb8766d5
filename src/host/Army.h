#pragma once
#include "host/Actor.h"
#include "host/FightData.h"

namespace zgame {

// An army on the world map. It walks one march at a time; one that the server tells of meanwhile is cached until then.
class CArmy : public CBaseActor {
 public:
  struct State;
  CArmy() = default;
  explicit CArmy(const std::shared_ptr<State>& state);

  bool CheckThisMarchIsCached(int marchID) const;
  CFightUserData GetArmyData() const;  // its march
  void OrderArmyGotoTown();  // into the town or building at the end of its way

 private:
  State* get() const;
};

}  // namespace zgame
