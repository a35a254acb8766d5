// What the server tells of the tiles in view becomes the buildings of the world map.
#include "Enum/Cmd.h"
#include "Enum/Tile.h"
#include "host/AccountData.h"
#include "host/ActorManger.h"
#include "host/DataManager.h"
#include "host/GameLogic.h"
#include "host/Log.h"
#include "host/MapManager.h"
#include "host/Network.h"
#include "host/ZGUtils.h"
#include "host/calls.h"
#include "protobuf/map2.pb.h"

namespace zgame {
namespace {
int ActorOf(int tileType) {
  switch (tileType) {
    case TILE_CITY: return enActorType_WildCityBuilding;
    case TILE_TEMPLE: return enActorType_WildTempleBuilding;
    default: return enActorType_None;
  }
}

std::string NameOf(const protocol::ProTile& tile, Tile at) {
  if (tile.tiletype() == TILE_CITY) return tile.city().ownername();
  return CDataManager::GetInstance().GetTextChar(
      CMapManager::GetInstance().GetMapTempleNumericInfoByPos(at.x, at.y).GetNameStr());
}

void ShowTile(const protocol::ProTile& tile) {
  const Tile at = UnpackTile(tile.common().misc());
  const int type = ActorOf(tile.tiletype());
  CActorManger& actors = CActorManger::GetInstance();
  if (!type || actors.FindWildMapBuildingByTilePos(at.x, at.y)) return;
  const CWildMapBuilding building = actors.CreateWildMapBuilding(type, at.x, at.y);
  building.GetNode().setPosition(GetMapPosByTilePos(at.x, at.y));
  Text name = Text::create();
  name.setString(NameOf(tile, at));
  building.GetNode().addChild(name);
  actors.AddActorInMap(building);
}

void OnGrid(std::string_view body) {
  protocol::GridInfo grid;
  if (CGameLogic::GetInstance().GetCurGameMapLevel().GetMapLevelType() != GameMapLevelType_Wild) return;
  if (!grid.ParsePartialFromArray(body.data(), static_cast<int>(body.size()))) return;
  for (const protocol::ProTile& tile : grid.tilelist()) ShowTile(tile);
}

const bool registered = [] {
  for (const int command : {GRID_INFO_NTF, GUEST_GRID_INFO_NTF})
    ClientSinkCallbackMgr::GetInstance().RegisterHostHandler(command, OnGrid);
  return true;
}();
}  // namespace

void CZGUtils::CallSendWildMapViewRequest() {
  Note("CallSendWildMapViewRequest");
  const CAccountData& account = CAccountData::GetInstance();
  const auto [x, y] = CGameLogic::GetInstance().GetCurGameMapLevel().GetCurCenterTilePos();
  const bool own = account.GetCurrentViewServerID() == account.GetLocationServerID();
  own ? WorldMapMsg_ReqTileInfo(x, y, 0) : WorldMapMsg_GuestReqTileInfo(x, y, 0);
}

}  // namespace zgame
