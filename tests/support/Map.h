/*
 * Puts a test on the world map and builds the messages that fill it. The constructor sets the
 * account's ids and home first and then enters the state, so the map starts with the right player
 * and kingdom. tile() and march() only build messages; show() and change() deliver tiles, and a
 * march has to be delivered by the test.
 */
#pragma once
#include <initializer_list>

#include "Enum/Cmd.h"
#include "Enum/GameState.h"
#include "Enum/Tile.h"
#include "core/City.h"
#include "host/Clock.h"
#include "host/MapManager.h"
#include "host/Screen.h"
#include "protobuf/map.pb.h"
#include "protobuf/map2.pb.h"
#include "protobuf/march.pb.h"
#include "support/City.h"

// A fresh game on the world map of the city's kingdom. The player's city is on tile (20, 30), in the middle of the screen.
struct WorldMap : City {
  static constexpr int kServer = 11;
  static constexpr int64_t kMe = 1001;

  WorldMap() {
    zgame::CAccountData& account = GetAccountData();
    account.SetInt64Param(Account::ID, kMe);
    account.SetPlayerUserID(kMe);
    account.SetLocationServerID(kServer);
    account.SetCurrentViewServerID(kServer);
    SetHome({20, 30});
    GetMapManager().LoadMapTempleDataInfo();
    GetGameLogicManager().PutInState(enGameState_WildMap);
    map().SetToCamera(20, 30, false);
  }
  // Uses the current level if it is the wild map and creates that level otherwise, so callers get
  // a wild map in either case.
  zgame::CGameMapLevel map() {
    const zgame::CGameMapLevel level = GetGameLogicManager().GetCurGameMapLevel();
    return level.GetMapLevelType() == zgame::GameMapLevelType_Wild
               ? level
               : GetGameLogicManager().CreateLevelMap(zgame::GameMapLevelType_Wild);
  }

  static protocol::ProTile tile(int type, int x, int y, int64_t owner = 0) {
    protocol::ProTile tile;
    tile.set_tiletype(type);
    // Both coordinates travel packed in this one field, so a tile has no separate x and y here.
    tile.mutable_common()->set_misc(zgame::PackTile({x, y}));
    tile.mutable_common()->set_owner(owner);
    // A city carries its owner a second time in its own part, and both must name the same player.
    if (type == TILE_CITY) tile.mutable_city()->set_owner(owner);
    return tile;
  }
  // Sends all tiles in one message, while change() sends a single tile together with its server.
  void show(std::initializer_list<protocol::ProTile> tiles) {
    protocol::GridInfo grid;
    for (const protocol::ProTile& tile : tiles) *grid.add_tilelist() = tile;
    deliver(GRID_INFO_NTF, grid);
  }
  void change(const protocol::ProTile& tile, int server = kServer) {
    protocol::TileUpdateInfo update;
    update.set_serverid(server);
    *update.mutable_tile() = tile;
    deliver(TILE_UPDATE_NTF, update);
  }

  // Returns a march from the player's city to a tile, which starts now.
  static protocol::MarchNtfInfo march(int id, int x, int y, double seconds = 10, int64_t user = kMe) {
    protocol::MarchNtfInfo march;
    protocol::SimpleMarch& simple = *march.mutable_simplemarch();
    simple.set_marchid(id);
    simple.set_userid(user);
    simple.mutable_srcpos()->set_xpos(20);
    simple.mutable_srcpos()->set_ypos(30);
    simple.set_progstart(zgame::ServerTime());
    // Times are in milliseconds: with the default of 10 seconds, the march ends 10,000 after its
    // start.
    simple.set_progend(zgame::ServerTime() + static_cast<int64_t>(seconds * 1000));
    // Gives each march id its own group: march 1 belongs to group 101.
    march.set_mapgroupid(100 + id);
    march.set_dstx(x);
    march.set_dsty(y);
    return march;
  }

  // Moves the camera to a tile and taps it.
  bool touch(int x, int y) {
    // The camera jumps first, because the tap below hits the middle of the screen, whatever tile
    // is there.
    map().SetToCamera(x, y, false);
    const zgame::Size screen = zgame::Screen_GetVisibleSize();
    return zgame::Screen_TapAt({screen.width / 2, screen.height / 2});
  }
};
