/*
 * Reads the tables that describe the city and the temples, and answers lookups by index, ID, type
 * or tile. The two load functions fill the lists through ForEachRow, so they must run before the
 * lookups can find anything. City ways and figures aren't stored here but passed straight on to
 * the City_Cinematic functions. A lookup in the tables that finds nothing returns a default value
 * instead of failing. Who holds a temple is separate data in m_templeHolders, with its own request
 * and clear functions.
 */
#include "host/MapManager.h"

#include "Enum/Cmd.h"
#include "host/DataManager.h"
#include "host/Kept.h"
#include "host/Log.h"
#include "host/Network.h"
#include "host/calls.h"
#include "protobuf/temple3.pb.h"

namespace zgame {
namespace {
// IDs of the tables that describe the maps. They are negative, because the IDs of the game's other tables start at 0.
enum : int { kCityPlaces = -100, kCityTouchAreas, kTemples, kCityWays, kCityFigures };

// Loads a table under the ID `storage`, then calls `row` for its rows in index order. An empty
// table leads to no calls.
template <class Row>
void ForEachRow(int storage, const char* file, int keyType, Row row) {
  CDataManager& data = CDataManager::GetInstance();
  data.LoadDataFile(storage, file, keyType, storage);
  for (int i = 0; i < data.GetDataSize(storage); ++i) row(data.GetGameDataByIndex(storage, i));
}

// Used for both CityPlaces and CityTouchAreas, so both tables need these columns.
TouchWidgetInfo ReadTouchArea(const DataRow& row) {
  return {.PosID = row.GetInt("Pos"),
          .position = {row.GetFloat("TouchX"), row.GetFloat("TouchY")},
          .size = {row.GetFloat("TouchWidth"), row.GetFloat("TouchHeight")}};
}

// Returns a copy of the first match, or a default Info, so callers can't change the stored entry
// through it.
template <class Info, class Test>
Info Find(const std::vector<Info>& infos, Test test) {
  const auto found = std::find_if(infos.begin(), infos.end(), test);
  return found == infos.end() ? Info() : *found;
}
}  // namespace

CMapManager& CMapManager::GetInstance() {
  static Kept<CMapManager> manager;
  return *manager;
}

void CMapManager::InitMCBuildingPostionInfo() {
  // The lists are appended to below, so without clearing them a second call would double the
  // entries and shift nothing out.
  m_places.clear();
  m_touchWidgets.clear();
  m_touchAreas.clear();
  m_levelSigns.clear();
  ForEachRow(kCityPlaces, "CityPlaces.bin", enDateKeyType_oneKey, [this](const DataRow& row) {
    const int pos = row.GetInt("Pos");
    // The table has a single scale, which fills both scale fields.
    m_places.push_back({pos,
                        row.GetInt("BuildType"),
                        {row.GetFloat("X"), row.GetFloat("Y")},
                        row.GetFloat("Scale"),
                        row.GetFloat("Scale")});
    // If a Pos occurs twice, the last touch area wins here, while GetBuildingPosInfoByPosId finds
    // the first place.
    m_touchWidgets[pos] = ReadTouchArea(row);
    // Stores the position ID, not a level. GetBuildingLvInfoByIndex returns these IDs in table
    // order.
    if (row.GetInt("LevelSign")) m_levelSigns.push_back(pos);
  });
  ForEachRow(kCityTouchAreas, "CityTouchAreas.bin", enDateKeyType_oneKey,
             [this](const DataRow& row) { m_touchAreas.push_back(ReadTouchArea(row)); });
  ForEachRow(kCityWays, "CityWays.bin", enDateKeyType_oneKey, [](const DataRow& row) {
    City_Cinematic_InitNodePath(row.GetInt("Point"), row.GetFloat("X"), row.GetFloat("Y"));
  });
  ForEachRow(kCityFigures, "CityFigures.bin", enDateKeyType_oneKey, [](const DataRow& row) {
    City_Cinematic_InitNpc(row.GetChar("Name"), row.GetFloat("X"), row.GetFloat("Y"), row.GetInt("BuildType"),
                           row.GetFloat("ScaleX"), row.GetInt("ID"), row.GetInt("Night"));
  });
}

void CMapManager::InitBMBuildingPostionInfo() { Note(__func__); }

BuildingPosInfo CMapManager::GetBuildingPosInfoByIndex(int index) const {
  return index >= 0 && index < GetBuildingPosInfoCount() ? m_places[index] : BuildingPosInfo();
}
BuildingPosInfo CMapManager::GetBuildingPosInfoByPosId(int posID) const {
  return Find(m_places, [=](const BuildingPosInfo& place) { return place.PosID == posID; });
}
// Several places can share a type; the first one in the table is returned.
BuildingPosInfo CMapManager::GetBuildingPosInfoByType(int buildingType) const {
  return Find(m_places, [=](const BuildingPosInfo& place) { return place.BuildType == buildingType; });
}
TouchWidgetInfo CMapManager::GetBuildingTouchWidgetInfoByPosId(int posID) const {
  const auto found = m_touchWidgets.find(posID);
  return found == m_touchWidgets.end() ? TouchWidgetInfo() : found->second;
}
TouchWidgetInfo CMapManager::GetMCTouchAreaTouchWidgetInfoByIndex(int index) const {
  return index >= 0 && index < GetMCTouchAreaTouchWidgetInfoCount() ? m_touchAreas[index] : TouchWidgetInfo();
}
// Returns the ID of a position that has a level sign, or 0 if the index is out of range.
int CMapManager::GetBuildingLvInfoByIndex(int index) const {
  return index >= 0 && index < GetMainCityBuildLvInfoCount() ? m_levelSigns[index] : 0;
}

// Each temple goes into one of two lists, depending on its TopBattle column. Lookups search just
// one of them, so an ID or a tile can occur in both without a conflict.
void CMapManager::LoadMapTempleDataInfo() {
  m_temples.clear();
  m_topBattleTemples.clear();
  ForEachRow(kTemples, "Temples.bin", enDateKeyType_twoKey, [this](const DataRow& row) {
    (row.GetInt("TopBattle") ? m_topBattleTemples : m_temples)
        .push_back({row.GetInt("ID"), row.GetInt("TilePosX"), row.GetInt("TilePosY"), row.GetChar("Name"),
                    row.GetChar("Text"), row.GetChar("Subordinates")});
  });
}
// Here the caller chooses the list, whereas the lookup by position follows m_topBattle. The same
// temple may thus be found by one and not by the other.
TempleInfo CMapManager::GetMapTempleNumericInfoByID(int id, bool topBattle) const {
  return Find(topBattle ? m_topBattleTemples : m_temples, [=](const TempleInfo& temple) { return temple.UID == id; });
}
TempleInfo CMapManager::GetMapTempleNumericInfoByPos(int x, int y) const {
  return Find(m_topBattle ? m_topBattleTemples : m_temples,
              [=](const TempleInfo& temple) { return temple.TilePosX == x && temple.TilePosY == y; });
}
// Relies on a default TempleInfo converting to false, since that is the result for a tile without
// a temple.
bool CMapManager::CheckIsTempleTilePos(int x, int y) const { return static_cast<bool>(GetMapTempleNumericInfoByPos(x, y)); }

// Just sends the request, with an empty body; m_templeHolders stays as it is.
void CMapManager::RequestMapTempleInfo() { ClientSink::GetInstance().sendStringPacket(GET_SIMPLE_TEMPLE_LIST_REQ, ""); }
void CMapManager::ClearSimpleTempleInfo() { m_templeHolders = {}; }
// The result refers to an entry of m_templeHolders, so don't keep it across ClearSimpleTempleInfo.
// For a tile without an entry, it is protobuf's shared default instance, not null.
const protocol::SimpleTempleTile& CMapManager::GetMapTempleInfoByPosition(Tile tile) const {
  const auto& temples = m_templeHolders->templelist();
  // misc has the format of PackTile, and UnpackTile ignores the god in the upper bits: 8590131205
  // matches tile (3, 5), whatever the god.
  const auto found = std::ranges::find_if(temples, [=](const auto& temple) { return UnpackTile(temple.misc()) == tile; });
  return found == temples.end() ? protocol::SimpleTempleTile::default_instance() : *found;
}
void CMapManager::ClearTopFaithTitleInfo() { Note(__func__); }

}  // namespace zgame
