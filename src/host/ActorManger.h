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

// All objects on the current map, such as the buildings of the city, or the tiles and armies of the world map. Each kind has
// its own source file.
class CActorManger {
 public:
  static CActorManger& GetInstance();
  void Reset();
  void Update(double seconds);  // removes marked objects, moves the armies and runs their fights

  // The city. A free building site is a building with the ID 0.
  CMainCityBuilding CreateMainCityBuilding(int buildingID, int type, int posID, int showState);
  void AddActorInMap(const CBaseActor& actor);
  CMainCityBuilding FindMainCityBuildingByType(int type) const;
  CMainCityBuilding FindMainCityBuildingById(int buildingID) const;
  CMainCityBuilding FindMainCityBuildingByPos(int posID) const;
  int GetMainCityBuildingLen() const { return static_cast<int>(m_cityBuildings.size()); }
  CMainCityBuilding GetMainCityBuildingByIndex(int index) const;
  void CreateMainCityTouchArea(const TouchWidgetInfo& area);

  // The world map, as sent by the server. A tile can have land and also a building on it.
  void ShowView(const Held<protocol::GridInfo>& grid);  // the part in view; clears all other tiles (see SetWillNotRemove)
  void ChangeTile(const protocol::ProTile& tile);       // updates everything on the tile
  CWildMapBuilding FindWildMapBuildingByTilePos(int tileX, int tileY) const;
  CWildMapBuilding FindWildMapLandingByTilePos(int tileX, int tileY) const;
  CWildMapBuilding GetWildMapBuildingBySequnceId(int id) const;
  CWildMapBuilding GetWildRoyalBuilding() const;
  void RemoveWildMapBuildingByTilePos(int tileX, int tileY);
  void ClearWildMapActors(bool royalToo = false);
  std::vector<CBaseActor> GetWildMapActors() const;  // everything on the tiles, and all armies
  void SomeChanged() { m_someChanged = true; }  // an actor must be removed or has another way; handled in the next frame

  // Armies. An army that is about to be removed can't be found any more.
  CArmy FindArmyByUniID(int armyID) const;
  void OrderMarch(const CFightUserData& march);  // creates the army, or gives it another march or other times
  int GetArmyUIDByTouchPos(Point onMap) const;   // the ID of the nearest army within half a tile, or -1
  void RenameArmy(int from, int to);
  void LeaveTarget(const CArmy::State& army);  // if it is the player's army, the map may now remove its target
  // Creates an army from one side of a fight. It has a temporary ID below 0 until SetUniID.
  CArmy CreateArmyByData(const CFightUserData& side, int result);
  void StopAllArmy();     // the armies stay where they are
  void ReleaseAllArmy();  // removes all armies immediately

  // The tiles with a fight, each with the ID of the fighting army and the server time when the fight ends.
  void AddTileToFightMap(int tileX, int tileY, int armyID, int64_t until = INT64_MAX) {
    m_fights[{tileX, tileY}] = {armyID, until};
  }
  void RemoveTileInFightMap(int tileX, int tileY) { m_fights.erase({tileX, tileY}); }
  int GetTileInFightingData(int tileX, int tileY) const;  // the ID of the fighting army, or -1
  CArmy GetArmyByFightTilePos(int tileX, int tileY) const;

 private:
  void ShowTile(const Held<protocol::ProTile>& tile, bool isNear = true);
  void ShowOnTile(int type, const Held<protocol::ProTile>& tile, bool isNear);
  CWildMapBuilding FindOnTile(Tile at, bool land) const;
  void RemoveWildBuildings();  // those for which isLeaving returns true (see WildBuilding.cpp)
  void SettleArmies();
  void WalkArmies();

  std::vector<std::shared_ptr<CMainCityBuilding::State>> m_cityBuildings;
  // By tile (see KeyOf). A tile can have two entries: its land, and the object on it.
  std::unordered_map<int64_t, std::shared_ptr<CWildMapBuilding::State>> m_wildBuildings;
  std::map<int, std::shared_ptr<CArmy::State>> m_armies;  // by ID
  struct Walker {
    Way way;
    Node node;
    CTeam ship;  // empty if the army has no ship
    Tile tile{-1, -1};
  };
  std::vector<Walker> m_walkers;                      // all armies again, with only what is needed to move them, for speed
  std::vector<std::shared_ptr<CArmy::State>> m_busy;  // the armies that need StepArmy in every frame
  int64_t m_nextTurn = 0;                             // server time when another army joins m_busy
  int m_lastNameless = -1;
  struct TileFight {
    int armyID;
    int64_t until;
  };
  std::map<Tile, TileFight> m_fights;
  bool m_someChanged = false;
  bool m_armiesGone = true;  // the armies must be created again with the next view of the map
};

}  // namespace zgame
