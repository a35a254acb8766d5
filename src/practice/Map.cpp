#include "Enum/Cmd.h"
#include "Enum/Tile.h"
#include "host/MapLevel.h"
#include "host/MapManager.h"
#include "practice/Session.h"
#include "protobuf/map2.pb.h"

namespace practice {
namespace {
protocol::ProTile& AddTile(protocol::GridInfo& grid, int type, int x, int y) {
  protocol::ProTile& tile = *grid.add_tilelist();
  tile.set_tiletype(type);
  tile.mutable_common()->set_misc(zgame::PackTile({x, y}));
  return tile;
}

// Small as the practice world is, a player sees all of it.
protocol::GridInfo MapOf(const World& world, int server) {
  protocol::GridInfo grid;
  for (const auto& [id, role] : world.roles) {
    if (role.user.locationserverid() != server || role.deleteDeadline) continue;
    AddTile(grid, TILE_CITY, role.user.xpos(), role.user.ypos()).mutable_city()->set_ownername(role.user.name());
  }
  for (int id = 1; const auto temple = zgame::CMapManager::GetInstance().GetMapTempleNumericInfoByID(id); ++id)
    AddTile(grid, TILE_TEMPLE, temple.TilePosX, temple.TilePosY);
  return grid;
}

void SendView(Session& session) {
  session.Send(GRID_INFO_NTF, MapOf(session.practice.world, session.role->user.locationserverid()));
}

void SendGuestView(Session& session, const protocol::ServerGridPos& request) {
  if (!request.serverid()) return;
  protocol::ServerGridInfo view;
  view.set_serverid(request.serverid());
  *view.mutable_grid() = MapOf(session.practice.world, request.serverid());
  session.Send(GUEST_GRID_INFO_NTF, view);
}

void SwitchView(Session& session, const protocol::SwitchServerInfo& request) {
  protocol::SwitchResult result;
  result.set_desserverid(request.serverid());
  session.Send(GUEST_SWITCH_SERVER_VIEW_ACK, result);
}

void LeaveMap(Session&) {}
}  // namespace

void Map_Answers(Answers& answers) {
  answers.Add(GRID_VIEW_REQ, &SendView);
  answers.Add(GUEST_GRID_VIEW_REQ, &SendGuestView);
  answers.Add(GUEST_SWITCH_SERVER_VIEW_REQ, &SwitchView);
  answers.Add(GOBACK_CITY_REQ, &LeaveMap);
}

}  // namespace practice
