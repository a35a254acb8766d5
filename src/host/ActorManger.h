#pragma once
#include <memory>
#include <string>
#include <vector>

#include "host/Geometry.h"
#include "host/MapManager.h"

namespace zgame {

class CFightUserData;
class Node;

// Whatever stands or moves on a map. Handles: an empty one answers 0 and ignores changes, and one whose actor has left
// the map is empty.
class Actor {
 public:
  struct State;

  Actor() = default;
  explicit Actor(const std::shared_ptr<State>& state) : m_state(state) {}
  explicit operator bool() const { return !m_state.expired(); }
  bool operator==(const Actor& other) const { return m_state.lock() == other.m_state.lock(); }

  int GetType() const;  // enActorType_...
  int GetUniID() const;
  void SetUniID(int id);
  Node GetNode() const;  // the actor on its map: position, scale, visibility, drawing order
  void SetWillNotRemove(bool keep);  // the map keeps it although the server no longer shows it
  bool IsWillNotRemove() const;

 protected:
  State* get() const { return m_state.lock().get(); }
  std::weak_ptr<State> m_state;
};

// A building of the city, or the place where one can be built.
class CityBuilding : public Actor {
 public:
  using Actor::Actor;
  explicit CityBuilding(const Actor& actor) : Actor(actor) {}

  int GetBuildType() const;
  int GetBuildPosId() const;
  int GetBuildLevel() const;  // as the account has it, 0 while it isn't built
  int GetBuildShowState() const;

  void SetMainCityBuildingTouchWidget(const TouchWidgetInfo& area);
  Node GetTouchWidget() const;

  // What floats above it: a layer with three panels, each with its state, and the bars of its queues.
  Node GetTopFloatLayerNode() const;
  void SetTopFloatLayer(const Node& layer);
  bool GetTopFloatState(int panel) const;
  void SetTopFloatState(int panel, bool on);
  Node GetProgressLayer() const;
  void SetProgressLayer(const Node& layer);

  // Effects
  void CreateBuildingEffect(double scale);
  void SetBuildingCanBuiltEffect(int value);
  void FinishBuildingCanBuiltEffect();  // the place has become a building
  void PlayInBuildingEffect();
  void StopInBuildingEffect();
  bool IsInBuildingEffect() const;
  void SetBuildingFinishFlag();
  void PlayBuildingFinishEffect();
  void PlaySpecialParticle(const std::string& file);
  void PlayEmptyParticle(const std::string& file);  // one at a time: it shows a busy or an idle building
  void StopEmptyParticle();
  std::string GetEmptyParticle() const;
  void PlayBurnParticle(const std::string& file);
  void StopBurnParticle();
  bool IsBurning() const;
};

// Something on a tile of the world map: a city, a resource, a monster, a temple.
class WildMapBuilding : public Actor {
 public:
  using Actor::Actor;
  explicit WildMapBuilding(const Actor& actor) : Actor(actor) {}
  int GetTilePosX() const;
  int GetTilePosY() const;
  void SetWildBuildingDisplay();
};

// An army on the world map. It walks one march at a time; marches that the server told of meanwhile are cached.
class Army : public Actor {
 public:
  using Actor::Actor;
  explicit Army(const Actor& actor) : Actor(actor) {}
  bool CheckThisMarchIsCached(int marchID) const;
  void OrderArmyGotoTown();
};

// The actors of the current map.
class CActorManger {
 public:
  static CActorManger& GetInstance();
  void Reset();

  // The city. A place where something can be built is a building without an ID.
  CityBuilding CreateMainCityBuilding(int buildingID, int type, int posID, int showState);
  void AddActorInMap(const Actor& actor, bool sort);
  CityBuilding FindMainCityBuildingByType(int type) const;
  CityBuilding FindMainCityBuildingById(int buildingID) const;
  CityBuilding FindMainCityBuildingByPos(int posID) const;
  int GetMainCityBuildingLen() const { return static_cast<int>(m_cityBuildings.size()); }
  CityBuilding GetMainCityBuildingByIndex(int index) const;
  void CreateMainCityTouchArea(const TouchWidgetInfo& area);

  // The world map
  WildMapBuilding CreateWildMapBuilding(int type, int tileX, int tileY);
  WildMapBuilding FindWildMapBuildingByTilePos(int tileX, int tileY) const;
  WildMapBuilding GetWildRoyalBuilding() const;
  void ClearWildMapActors(bool royalToo = false);
  Army FindArmyByUniID(int armyID) const;
  void MarchArmy(const CFightUserData& march);  // makes the army, or has it march there next

  void Update(double seconds);

 private:
  using Actors = std::vector<std::shared_ptr<Actor::State>>;
  Actors m_cityBuildings, m_wildBuildings, m_armies;
};

}  // namespace zgame
