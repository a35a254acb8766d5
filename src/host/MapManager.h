#pragma once
#include <map>
#include <string>
#include <vector>

#include "host/Geometry.h"
#include "host/Held.h"
#include "host/MapLevel.h"

namespace protocol {
class SimpleTempleTile;
class SimpleUserTempleList;
}

namespace zgame {

// The touch area of a building or another object in the city. `position` is the position of its anchor.
struct TouchWidgetInfo {
  int PosID = 0;
  Point position, anchor{0.5, 0.5};
  Size size;
  explicit operator bool() const { return PosID != 0; }
};

// A building site in the city, for one type of building.
struct BuildingPosInfo {
  int PosID = 0, BuildType = 0;
  Point position;
  double scaleX = 1, scaleY = 1;
  explicit operator bool() const { return PosID != 0; }
  Point GetPosition() const { return position; }
};

// A temple of the world map as defined in the game tables. The server sends who owns it.
struct TempleInfo {
  int UID = 0;
  int TilePosX = 0, TilePosY = 0;
  std::string nameKey, textKey;
  std::string subordinates;  // IDs of the temples that it commands, separated by "#"
  explicit operator bool() const { return UID != 0; }
  int GetUID() const { return UID; }
  const std::string& GetNameStr() const { return nameKey; }
  const std::string& GetDesStr() const { return textKey; }
  const std::string& GetSubordingStr() const { return subordinates; }
};

// Data about the maps, such as building sites and temples, and settings for their display.
class CMapManager {
 public:
  static CMapManager& GetInstance();

  // The city, from the tables CityPlaces, CityTouchAreas, CityWays and CityFigures. An unknown building site is an empty
  // record.
  void InitMCBuildingPostionInfo();
  void InitBMBuildingPostionInfo();  // for the map of the opening, which has no building sites here
  int GetBuildingPosInfoCount() const { return static_cast<int>(m_places.size()); }
  BuildingPosInfo GetBuildingPosInfoByIndex(int index) const;
  BuildingPosInfo GetBuildingPosInfoByPosId(int posID) const;
  BuildingPosInfo GetBuildingPosInfoByType(int buildingType) const;
  TouchWidgetInfo GetBuildingTouchWidgetInfoByPosId(int posID) const;
  int GetMCTouchAreaTouchWidgetInfoCount() const { return static_cast<int>(m_touchAreas.size()); }
  TouchWidgetInfo GetMCTouchAreaTouchWidgetInfoByIndex(int index) const;
  // Position IDs of the building sites that show the level of their building.
  int GetMainCityBuildLvInfoCount() const { return static_cast<int>(m_levelSigns.size()); }
  int GetBuildingLvInfoByIndex(int index) const;

  // Sets the zoom that the next map starts with. This host ignores the limits.
  void InitMapZoomVal(double start, double /*least*/, double /*most*/) { m_startZoom = start; }

  // The world map. Sizes are in tiles.
  void SetBigMap(bool big) { m_size = big ? 1024 : 512; }
  int GetMapSize() const { return m_size; }
  void LoadMapTempleDataInfo();  // data/Temples.csv
  bool CheckIsTempleTilePos(int x, int y) const;
  TempleInfo GetMapTempleNumericInfoByID(int id, bool topBattle = false) const;
  TempleInfo GetMapTempleNumericInfoByPos(int x, int y) const;

  bool CheckTileIsWaterGid(int x, int y) const;
  bool CheckTileIsBottomCloudGid(int x, int y) const;
  int GetServerNextAreaOpenedDays(int /*server*/) const { return 0; }  // all areas of the map are open

  void SetGeneralBattleBGImageID(int) {}  // the picture behind the next hero battle

  // The war for the royal city
  void SetOlympusRoyalWarLocked(bool locked) { m_royalWarLocked = locked; }
  void SetOlympusRoyalWarEnable(bool open) { m_royalWarOpen = open; }
  bool IsOlympusRoyalWarLocked() const { return m_royalWarLocked; }
  bool IsOlympusRoyalWarEnable() const { return m_royalWarOpen; }

  // The owners of the temples, as received from the server. The request is for the kingdom where the player's city is.
  void RequestMapTempleInfo();
  void ClearSimpleTempleInfo();
  void SetMapTemples(Held<protocol::SimpleUserTempleList> temples) { m_templeHolders = std::move(temples); }
  const Held<protocol::SimpleUserTempleList>& GetMapTemples() const { return m_templeHolders; }
  const protocol::SimpleTempleTile& GetMapTempleInfoByPosition(Tile tile) const;
  void ClearTopFaithTitleInfo();

  // Day or night, and which special battle the world map shows.
  void SetCurrentInNight(bool night) { m_night = night; }
  void SetCurrentInNightWild(bool night) { m_nightWild = night; }
  void SetCurrentInTopBattleWild(bool in) { m_topBattle = in; }
  void SetCurrentInSeaBattle(bool in) { m_seaBattle = in; }
  void SetCurrentInDragonBattle(bool in) { m_dragonBattle = in; }
  // The look of the shields over cities. (0, 0) is the normal one.
  void SetUseSpecialSheildDisplayInfo(int id, int index) { m_shieldID = id, m_shieldIndex = index; }
  int GetShieldID() const { return m_shieldID; }
  int GetShieldIndex() const { return m_shieldIndex; }
  bool IsCurrentInNight() const { return m_night; }
  bool IsCurrentInNightWild() const { return m_nightWild; }
  bool IsCurrentInTopBattleWild() const { return m_topBattle; }
  bool IsCurrentInSeaBattle() const { return m_seaBattle; }
  bool IsCurrentInDragonBattle() const { return m_dragonBattle; }

  double GetStartZoom() const { return m_startZoom; }

 private:
  std::vector<BuildingPosInfo> m_places;
  std::map<int, TouchWidgetInfo> m_touchWidgets;  // by position ID
  std::vector<TouchWidgetInfo> m_touchAreas;
  std::vector<int> m_levelSigns;
  std::vector<TempleInfo> m_temples, m_topBattleTemples;
  Held<protocol::SimpleUserTempleList> m_templeHolders;
  int m_size = 512;
  double m_startZoom = 1;
  bool m_night = false, m_nightWild = false, m_topBattle = false, m_seaBattle = false, m_dragonBattle = false;
  int m_shieldID = 0, m_shieldIndex = 0;
  bool m_royalWarLocked = false, m_royalWarOpen = false;
};

}  // namespace zgame
