#pragma once
#include "host/Actor.h"

namespace zgame {

// Something on a tile of the world map: a city, a resource, a monster, a temple.
class CWildMapBuilding : public CBaseActor {
 public:
  struct State;
  CWildMapBuilding() = default;
  explicit CWildMapBuilding(const std::shared_ptr<State>& state);

  int GetTilePosX() const;
  int GetTilePosY() const;
  void SetWildBuildingDisplay();  // shows it as it is now

 private:
  State* get() const;
};

}  // namespace zgame
