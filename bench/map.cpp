// The world map with a view of 5,000 tiles, 1,000 objects and 300 marching armies, and the sea with 300 ships. `times`
// multiplies the numbers of tiles, objects and armies.
#include <cmath>

#include "Enum/Cmd.h"
#include "Enum/GameState.h"
#include "Enum/March.h"
#include "Enum/Tile.h"
#include "Limits.h"
#include "SeaPVP/Mainmenubar.h"
#include "core/Host.h"
#include "core/Module.h"
#include "gamestate/DataFiles.h"
#include "host/AccountData.h"
#include "host/Clock.h"
#include "host/Frame.h"
#include "host/GameLogic.h"
#include "host/MapManager.h"
#include "host/Network.h"
#include "protobuf/map2.pb.h"
#include "protobuf/march.pb.h"

namespace {
// One object comes with 5000 / 1000 = 5 tiles. The columns of the marches repeat after 250.
constexpr int kTiles = 5000, kObjects = 1000, kArmies = 300, kWidth = 250;

// Returns the side length of a square with kTiles * times tiles.
int WidthOf(int times) { return static_cast<int>(std::sqrt(kTiles * times)); }

template <class Message>
void Deliver(int command, const Message& message) {
  zgame::ClientSinkCallbackMgr::GetInstance().Deliver(command, message.SerializeAsString());
}

// Adds a city with the names of its owner and alliance. Every second city burns.
void SetCity(protocol::ProTile& tile, int user) {
  // The users of cities are multiples of 4, so the remainder is 0, 4, 8, 12 or 16, and the cities
  // share these five alliance IDs.
  tile.mutable_common()->set_owner(user);
  tile.mutable_common()->set_allianceid(user % 20);
  protocol::ProCityTile& city = *tile.mutable_city();
  city.set_owner(user);
  city.set_ownername("Lord " + std::to_string(user));
  city.set_allianceabbr("ABC");
  // User 5000 has a city with full endurance, and user 5004 one with half of it.
  city.set_cityendure(user % 8 ? 500 : 1000);  // every fourth object is a city, so `user` is a multiple of 4
  city.set_maxcityendure(1000);
}

// Builds a square of tiles whose first column is `left`, so that a second view can lie beside the
// first. The width is rounded down: 5,000 tiles are 70 wide and need 72 rows, the last of them
// only partly filled.
protocol::GridInfo View(int times, int left = 0) {
  const int width = WidthOf(times);
  constexpr int kKinds[] = {TILE_CITY, TILE_FARM, TILE_REBEL, TILE_MINECAMP};
  protocol::GridInfo grid;
  for (int i = 0; i < kTiles * times; ++i) {
    protocol::ProTile& tile = *grid.add_tilelist();
    tile.mutable_common()->set_misc(zgame::PackTile({left + i % width, i / width}));
    // The first of five tiles holds the object, and the other four are forest. Tile 25 belongs to
    // object 5, whose kind is 5 % 4 = 1, a farm of user 5005. The first entry of kKinds must
    // remain the city, because SetCity relies on users divisible by 4.
    const int object = i / (kTiles / kObjects);
    tile.set_tiletype(i % (kTiles / kObjects) ? static_cast<int>(TILE_FOREST) : kKinds[object % std::size(kKinds)]);
    // Forests and mine camps need no more than their type.
    switch (tile.tiletype()) {
      case TILE_CITY: SetCity(tile, 5000 + object); break;
      case TILE_REBEL:
        tile.mutable_rebel()->set_cfgid(101);
        tile.mutable_rebel()->set_rebelid(object + 1);
        // Between 1 and 100, so no rebel has zero or more than its maximum.
        tile.mutable_rebel()->set_curhp(object % 100 + 1);
        tile.mutable_rebel()->set_maxhp(100);
        break;
      case TILE_FARM: tile.mutable_res()->set_owner(5000 + object); break;
    }
  }
  return grid;
}

// The army moves down its column from row 0 to row 50. Its ID also serves as its map group, so the
// IDs must be distinct.
protocol::MarchNtfInfo March(int id, int subType) {
  protocol::MarchNtfInfo march;
  protocol::SimpleMarch& simple = *march.mutable_simplemarch();
  simple.set_marchid(id);
  simple.set_userid(5000 + id);
  simple.set_progstart(zgame::ServerTime());
  // So far ahead that the army is still on its way while the frames are measured.
  simple.set_progend(zgame::ServerTime() + 100'000'000);
  simple.mutable_srcpos()->set_xpos(id % kWidth);
  march.set_mapgroupid(id);
  march.set_subtype(subType);
  march.set_dstx(id % kWidth);
  march.set_dsty(50);
  return march;
}

// The choice between land and sea is made after FreshGame and before the map is created. The clock
// must be set before March reads it, and the map must exist before the tiles and marches are
// delivered.
void EnterMap(int times, bool atSea = false) {
  FreshGame();
  GetMapManager().SetCurrentInSeaBattle(atSea);
  zgame::Clock_Set(1'700'000'000'000);
  LoadDataFiles();
  GetGameLogicManager().PutInState(enGameState_WildMap);
  GetGameLogicManager().CreateLevelMap(zgame::GameMapLevelType_Wild);
  Deliver(GRID_INFO_NTF, View(times));
  // At 10 times the size, 3,000 armies march. At sea, the subtype turns the same marches into
  // moving ships.
  for (int id = 1; id <= kArmies * times; ++id) Deliver(MARCH_NTF, March(id, atSea ? SEA_PVP_MOVE : 0));
}

// The size is a template argument, because a function registered with BENCHMARK takes only the
// state. Each size thus becomes a benchmark of its own.
template <int kTimes>
void IdleMap(benchmark::State& state) {
  EnterMap(kTimes);
  for (auto _ : state) zgame::RunFrame(1.0 / 60);
}
void SailShips(benchmark::State& state) {
  EnterMap(1, true);
  Event_SeaPVP_Mainmenubar_Open();
  for (auto _ : state) zgame::RunFrame(1.0 / 60);
}
template <int kTimes>
void MoveOverMap(benchmark::State& state) {
  EnterMap(kTimes);
  zgame::CGameMapLevel map = GetGameLogicManager().GetCurGameMapLevel();
  int x = 0;
  for (auto _ : state) {
    // Moves the camera by one column per frame. After column 249 it jumps back to 0, so one frame
    // in 250 has a longer way.
    map.SetToCamera(x++ % kWidth, 10, false);
    zgame::RunFrame(1.0 / 60);
  }
}
template <int kTimes>
void MapView(benchmark::State& state) {
  EnterMap(kTimes);
  const int width = WidthOf(kTimes);
  // Both messages are built and serialized in advance, so that only their handling is measured.
  // The first is the square to the right of the one from EnterMap, and the second is that same
  // square again.
  const std::string views[] = {View(kTimes, width).SerializeAsString(), View(kTimes).SerializeAsString()};
  zgame::CGameMapLevel map = GetGameLogicManager().GetCurGameMapLevel();
  int shown = 0;
  const auto next = [&] {
    // The camera must look at the view that is delivered next. With a width of 70, it goes to
    // column 105 for the right square and to 35 for the left one. `shown` may therefore be raised
    // only after this line.
    map.SetToCamera(width / 2 + (shown % 2 ? 0 : width), width / 2, false);
    zgame::ClientSinkCallbackMgr::GetInstance().Deliver(GRID_INFO_NTF, views[shown++ % 2]);
    zgame::RunFrame(1.0 / 60);
  };
  next(), next();  // shows both views once before the measurement
  for (auto _ : state) next();
}
// The limits below look up the times by these names. Without Name, the template argument would be
// part of the name, and the limits would find no time.
BENCHMARK(IdleMap<1>)->Name("IdleMapFrame")->Unit(benchmark::kMicrosecond);
BENCHMARK(IdleMap<10>)->Name("IdleFullMapFrame")->Unit(benchmark::kMicrosecond);
BENCHMARK(SailShips)->Name("SeaFrame")->Unit(benchmark::kMicrosecond);
BENCHMARK(MoveOverMap<1>)->Name("MapMove")->Unit(benchmark::kMicrosecond);
BENCHMARK(MoveOverMap<10>)->Name("FullMapMove")->Unit(benchmark::kMicrosecond);
BENCHMARK(MapView<1>)->Name("MapView")->Unit(benchmark::kMillisecond);
BENCHMARK(MapView<10>)->Name("FullMapView")->Unit(benchmark::kMillisecond);

// Three percent of a frame at 60 frames per second, which is 500 microseconds.
const Limit idle{"Idle frame of the world map, in microseconds", "IdleMapFrame", "", 1e6 / 60 * 0.03};
// A factor of 10 means that the time grows no faster than the number of objects.
const Limit full{"Idle frame of the world map: factor for 10 times the objects", "IdleFullMapFrame", "IdleMapFrame", 10};
const Limit sea{"Frame of a sea battle with 300 moving ships, in microseconds", "SeaFrame", "", 1000};
const Limit moved{"Frame of a scrolling map: factor for 10 times the objects", "FullMapMove", "MapMove", 10};
// The length of one frame at 60 frames per second, about 16.7 milliseconds.
const Limit next{"Moving to a map view with 1,000 objects, in milliseconds", "MapView", "", 1e3 / 60};
const Limit nextFull{"Moving to a map view: factor for 10 times the objects", "FullMapView", "MapView", 10};
}  // namespace
