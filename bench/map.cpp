// The world map as a player looks at it: a view of 5,000 tiles with 1,000 things on them, and 300 armies on their way.
#include "Enum/Cmd.h"
#include "Enum/GameState.h"
#include "Enum/Tile.h"
#include "Limits.h"
#include "core/Host.h"
#include "core/Module.h"
#include "host/AccountData.h"
#include "host/Clock.h"
#include "host/Frame.h"
#include "host/GameLogic.h"
#include "host/Network.h"
#include "gamestate/DataFiles.h"
#include "protobuf/map2.pb.h"
#include "protobuf/march.pb.h"

namespace {
constexpr int kTiles = 5000, kObjects = 1000, kArmies = 300, kWidth = 250;

template <class Message>
void Deliver(int command, const Message& message) {
  zgame::ClientSinkCallbackMgr::GetInstance().Deliver(command, message.SerializeAsString());
}

protocol::GridInfo View(int times) {
  constexpr int kKinds[] = {TILE_CITY, TILE_FARM, TILE_REBEL, TILE_MINECAMP};
  protocol::GridInfo grid;
  for (int i = 0; i < kTiles * times; ++i) {
    protocol::ProTile& tile = *grid.add_tilelist();
    tile.mutable_common()->set_misc(zgame::PackTile({i % kWidth, i / kWidth}));
    tile.set_tiletype(i % (kTiles / kObjects) ? static_cast<int>(TILE_FOREST) : kKinds[i % std::size(kKinds)]);
  }
  return grid;
}

protocol::MarchNtfInfo March(int id) {
  protocol::MarchNtfInfo march;
  protocol::SimpleMarch& simple = *march.mutable_simplemarch();
  simple.set_marchid(id);
  simple.set_userid(5000 + id);
  simple.set_progstart(zgame::ServerTime());
  simple.set_progend(zgame::ServerTime() + 100'000'000);
  simple.mutable_srcpos()->set_xpos(id % kWidth);
  march.set_mapgroupid(id);
  march.set_dstx(id % kWidth);
  march.set_dsty(50);
  return march;
}

void EnterMap(int times) {
  FreshGame();
  zgame::Clock_Set(1'700'000'000'000);
  LoadDataFiles();
  GetGameLogicManager().PutInState(enGameState_WildMap);
  GetGameLogicManager().CreateLevelMap(zgame::GameMapLevelType_Wild);
  Deliver(GRID_INFO_NTF, View(times));
  for (int id = 1; id <= kArmies * times; ++id) Deliver(MARCH_NTF, March(id));
}

void IdleMapFrame(benchmark::State& state) {
  EnterMap(1);
  for (auto _ : state) zgame::RunFrame(1.0 / 60);
}
BENCHMARK(IdleMapFrame)->Unit(benchmark::kMicrosecond);

void IdleFullMapFrame(benchmark::State& state) {
  EnterMap(10);
  for (auto _ : state) zgame::RunFrame(1.0 / 60);
}
BENCHMARK(IdleFullMapFrame)->Unit(benchmark::kMicrosecond);

// The player has moved on: the next view arrives and is shown.
void MapView(benchmark::State& state) {
  EnterMap(1);
  const std::string view = View(1).SerializeAsString();
  for (auto _ : state) {
    zgame::ClientSinkCallbackMgr::GetInstance().Deliver(GRID_INFO_NTF, view);
    zgame::RunFrame(1.0 / 60);
  }
}
BENCHMARK(MapView)->Unit(benchmark::kMillisecond);

const Limit idle{"An idle frame of the world map, in microseconds", "IdleMapFrame", "", 1e6 / 60 * 0.03};
const Limit full{"The same with ten times as much on it", "IdleFullMapFrame", "IdleMapFrame", 10};
}  // namespace
