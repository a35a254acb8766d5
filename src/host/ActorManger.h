#pragma once
#include <map>
#include <memory>
#include <vector>

#include "host/Army.h"
#include "host/CityBuilding.h"
#include "host/MapLevel.h"
#include "host/WildBuilding.h"

namespace zgame {

// The actors of the current map. Each kind has its own source file.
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
  void RemoveWildBuildings();  // those that have to go
  void WalkArmies();

  std::vector<std::shared_ptr<CMainCityBuilding::State>> m_cityBuildings;
  std::map<Tile, std::shared_ptr<CWildMapBuilding::State>> m_wildBuildings;
  std::map<int, std::shared_ptr<CArmy::State>> m_armies;  // by ID
};

}  // namespace zgame
