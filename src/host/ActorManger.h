#pragma once
#include <map>
#include <memory>
#include <unordered_map>
#include <vector>

#include "host/Army.h"
#include "host/CityBuilding.h"
#include "host/MapLevel.h"
#include "host/WildBuilding.h"

namespace protocol {
class GridInfo;
}

namespace zgame {

// The actors of the current map. Each kind has its own source file.
class CActorManger {
 public:
  static CActorManger& GetInstance();
  void Reset();
  void Update(double seconds);  // armies go their ways and fight

  // The city. A place where something can be built is a building without an ID.
  CMainCityBuilding CreateMainCityBuilding(int buildingID, int type, int posID, int showState);
  void AddActorInMap(const CBaseActor& actor);
  CMainCityBuilding FindMainCityBuildingByType(int type) const;
  CMainCityBuilding FindMainCityBuildingById(int buildingID) const;
  CMainCityBuilding FindMainCityBuildingByPos(int posID) const;
  int GetMainCityBuildingLen() const { return static_cast<int>(m_cityBuildings.size()); }
  CMainCityBuilding GetMainCityBuildingByIndex(int index) const;
  void CreateMainCityTouchArea(const TouchWidgetInfo& area);

  // The world map: what the server shows. A tile can hold land and a building on it.
  void ShowView(const Held<protocol::GridInfo>& grid);  // everything in view; what else was there leaves
  void ChangeTile(const protocol::ProTile& tile);       // all that is there now
  CWildMapBuilding FindWildMapBuildingByTilePos(int tileX, int tileY) const;
  CWildMapBuilding FindWildMapLandingByTilePos(int tileX, int tileY) const;
  CWildMapBuilding GetWildMapBuildingBySequnceId(int id) const;
  CWildMapBuilding GetWildRoyalBuilding() const;
  void RemoveWildMapBuildingByTilePos(int tileX, int tileY);
  void ClearWildMapActors(bool royalToo = false);
  std::vector<CBaseActor> GetWildMapActors() const;  // all that stands and walks there
  void SomeChanged() { m_someChanged = true; }       // actors have to leave or go elsewhere, with the next frame

  // Armies. One that has to go isn't found any more.
  CArmy FindArmyByUniID(int armyID) const;
  void OrderMarch(const CFightUserData& march);  // the army appears, or marches there next, or at other times
  int GetArmyUIDByTouchPos(Point onMap) const;   // the nearest within half a tile; -1 for none
  void RenameArmy(int from, int to);
  void LeaveTarget(const CArmy::State& army);  // the map needn't keep it any longer
  // An army made from a side of a fight. It has no ID that the server knows, until it is given one.
  CArmy CreateArmyByData(const CFightUserData& side, int result);
  void StopAllArmy();     // where it is
  void ReleaseAllArmy();  // at once

  // The tiles on which somebody fights, with which army, and until which moment of server time.
  void AddTileToFightMap(int tileX, int tileY, int armyID, int64_t until = INT64_MAX) {
    m_fights[{tileX, tileY}] = {armyID, until};
  }
  void RemoveTileInFightMap(int tileX, int tileY) { m_fights.erase({tileX, tileY}); }
  int GetTileInFightingData(int tileX, int tileY) const;  // -1 for peace
  CArmy GetArmyByFightTilePos(int tileX, int tileY) const;

 private:
  void ShowTile(const Held<protocol::ProTile>& tile, bool isNear = true);
  void ShowOnTile(int type, const Held<protocol::ProTile>& tile, bool isNear);
  CWildMapBuilding FindOnTile(Tile at, bool land) const;
  void RemoveWildBuildings();  // those that leave
  void SettleArmies();
  void WalkArmies();

  std::vector<std::shared_ptr<CMainCityBuilding::State>> m_cityBuildings;
  std::unordered_map<int64_t, std::shared_ptr<CWildMapBuilding::State>> m_wildBuildings;  // by tile, land apart
  std::map<int, std::shared_ptr<CArmy::State>> m_armies;                                  // by ID
  struct Walker {
    Way way;
    Node node;
    CTeam ship;  // who has one
    Tile tile{-1, -1};
  };
  std::vector<Walker> m_walkers;                      // the armies again, side by side for the frames
  std::vector<std::shared_ptr<CArmy::State>> m_busy;  // those that do more than walk
  int64_t m_nextTurn = 0;                             // when another one will
  int m_lastNameless = -1;
  struct TileFight {
    int armyID;
    int64_t until;
  };
  std::map<Tile, TileFight> m_fights;
  bool m_someChanged = false;
  bool m_armiesGone = true;  // all of them, since the map is new or was cleared
};

}  // namespace zgame
