/*
 * Fills the trailer's world map without a server: it builds the same kind of protocol tiles and
 * passes each to CActorManger::ChangeTile. The cities come from a data table, the player's own
 * from the account data.
 */
#include "host/TrailerMap.h"

#include "Enum/DataFile.h"
#include "Enum/Tile.h"
#include "host/AccountData.h"
#include "host/ActorManger.h"
#include "host/DataManager.h"
#include "protobuf/map2.pb.h"

namespace zgame {
namespace {
constexpr int kWhole = 100;  // percent; the walls are undamaged

// Only TILE_CITY gets the city part, so callers can test has_city() before they fill in more.
protocol::ProTile MakeTile(int type, Tile at, int64_t owner, int god = 0) {
  protocol::ProTile tile;
  tile.set_tiletype(type);
  tile.mutable_common()->set_misc(PackTile(at, god));
  tile.mutable_common()->set_owner(owner);
  if (type != TILE_CITY) return tile;
  tile.mutable_city()->set_owner(owner);
  tile.mutable_city()->set_godid(god);
  tile.mutable_city()->set_cityendure(kWhole);
  tile.mutable_city()->set_maxcityendure(kWhole);
  return tile;
}
}  // namespace

void CMapTrailerState::ShowCities() {
  const CDataManager& data = CDataManager::GetInstance();
  for (int i = 0; i < data.GetDataSize(DataFileTrailerMapBuild); ++i) {
    const DataRow row = data.GetGameDataByIndex(DataFileTrailerMapBuild, i);
    // The negated row ID serves as owner: row 7 belongs to -7, apart from positive user IDs.
    protocol::ProTile tile =
        MakeTile(row.GetInt("TileType"), {row.GetInt("TilePosX"), row.GetInt("TilePosY")}, -row.GetInt("ID"));
    if (tile.has_city()) {
      tile.mutable_city()->set_ownername(data.GetTextChar(row.GetChar("Name")));
      // Replaces the full value from MakeTile; the maximum stays 100.
      tile.mutable_city()->set_cityendure(row.GetInt("Walls"));
    }
    CActorManger::GetInstance().ChangeTile(tile);
  }
}

void CMapTrailerState::setPlayerCityLandByGodID(int god) {
  const CAccountData& account = CAccountData::GetInstance();
  protocol::ProTile tile =
      MakeTile(TILE_CITY, {account.GetPlayerTilePosX(), account.GetPlayerTilePosY()}, account.GetPlayerUserID(), god);
  // Called for its side effect: the tile now has a land part, though no value in it is set.
  tile.mutable_land();
  CActorManger::GetInstance().ChangeTile(tile);
}

}  // namespace zgame
