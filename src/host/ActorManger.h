#pragma once
#include <memory>
#include <string>
#include <vector>

#include "Enum/Actor.h"
#include "host/FightData.h"
#include "host/MapManager.h"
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
  Node GetNode() const;  // the actor on its map: position, scale, visibility
  void SetMapLayer(int layer);  // enMapZorder_...
  int GetMapLayer() const;
  void SetWillNotRemove(bool keep);  // the map keeps it although the server no longer shows it
  bool IsWillNotRemove() const;
  void SetUseState(int state);  // enUseState_NeedRemove: gone with the next frame

 protected:
  State* get() const { return m_state.lock().get(); }  // the manager holds it
  std::weak_ptr<State> m_state;
};

// A building of the city, or the place where one can be built.
class CMainCityBuilding : public CBaseActor {
 public:
  using CBaseActor::CBaseActor;
  explicit CMainCityBuilding(const CBaseActor& actor) : CBaseActor(actor) {}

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
  void SetBuildingCanBuiltEffect(int value);
  void FinishBuildingCanBuiltEffect();  // the place has become a building
  void PlayInBuildingEffect();
  void StopInBuildingEffect();
  bool IsInBuildingEffect() const;
  void PlayBuildingFinishEffect();
  void ShowNumberWithAction(int64_t number, std::string_view kind);  // rises from the building: "ActionPoint"
  void PlaySpecialParticle(std::string_view file);
  void PlayEmptyParticle(const std::string& file);  // one at a time: it shows a busy or an idle building
  void StopEmptyParticle();
  std::string GetEmptyParticle() const;
  void PlayBurnParticle(std::string_view file);
  void StopBurnParticle();
  bool IsBurning() const;
};

// Something on a tile of the world map: a city, a resource, a monster, a temple.
class CWildMapBuilding : public CBaseActor {
 public:
  using CBaseActor::CBaseActor;
  explicit CWildMapBuilding(const CBaseActor& actor) : CBaseActor(actor) {}
  int GetTilePosX() const;
  int GetTilePosY() const;
  void SetWildBuildingDisplay();  // shows it as it is now
};

// An army on the world map. It walks one march at a time; one that the server tells of meanwhile is cached until then.
class CArmy : public CBaseActor {
 public:
  using CBaseActor::CBaseActor;
  explicit CArmy(const CBaseActor& actor) : CBaseActor(actor) {}
  bool CheckThisMarchIsCached(int marchID) const;
  CFightUserData GetArmyData() const;  // its march
  void OrderArmyGotoTown();  // into the town or building at the end of its way
};

// The actors of the current map.
class CActorManger {
 public:
  static CActorManger& GetInstance();
  void Reset();
  void Update();  // armies go their ways

  // The city. A place where something can be built is a building without an ID.
  CMainCityBuilding CreateMainCityBuilding(int buildingID, int type, int posID, int showState);
  void AddActorInMap(const CBaseActor& actor);
  CMainCityBuilding FindMainCityBuildingByType(int type) const;
  CMainCityBuilding FindMainCityBuildingById(int buildingID) const;
  CMainCityBuilding FindMainCityBuildingByPos(int posID) const;
  int GetMainCityBuildingLen() const { return static_cast<int>(m_cityBuildings.size()); }
  CMainCityBuilding GetMainCityBuildingByIndex(int index) const;
  void CreateMainCityTouchArea(const TouchWidgetInfo& area);

  // The world map
  CWildMapBuilding CreateWildMapBuilding(int type, int tileX, int tileY);
  CWildMapBuilding FindWildMapBuildingByTilePos(int tileX, int tileY) const;
  CWildMapBuilding GetWildRoyalBuilding() const;
  void ClearWildMapActors(bool royalToo = false);
  CArmy FindArmyByUniID(int armyID) const;
  void OrderMarch(const CFightUserData& march);  // the army appears, or marches there next

 private:
  using Actors = std::vector<std::shared_ptr<CBaseActor::State>>;
  Actors m_cityBuildings, m_wildBuildings, m_armies;
};

}  // namespace zgame
