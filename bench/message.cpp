// Measures the time until a message's handler has returned: for a handler that only stores the message, compared with plain
// parsing, and for changed resources, including the refresh of the main menu bar.
#include "Enum/Cmd.h"
#include "Enum/GameState.h"
#include "Enum/Item.h"
#include "Limits.h"
#include "core/Host.h"
#include "core/Module.h"
#include "core/Packet.h"
#include "host/Framing.h"
#include "host/GameLogic.h"
#include "outside/MainMenuBar.h"
#include "protobuf/account.pb.h"
#include "protobuf/hero.pb.h"

namespace {
constexpr int kCommand = 9999;  // isn't used by any module, so that only this handler runs

Held<protocol::BaseHero> received;
void Bench_Hero(std::string_view body) {
  Held<protocol::BaseHero> hero;
  Packet_Parse(hero.edit(), body, __func__);
  received = hero;
}

std::string Hero() {
  protocol::BaseHero hero;
  hero.set_id(12);
  hero.set_level(60);
  hero.set_quality(5);
  for (int i = 1; i <= 12; ++i) {
    hero.add_skills()->set_skillid(100 + i);
    hero.mutable_skills()->rbegin()->set_level(i);
  }
  for (int i = 1; i <= 24; ++i) {
    hero.add_properties()->set_property(i);
    hero.mutable_properties()->rbegin()->set_value(1000 * i);
  }
  return hero.SerializeAsString();
}

void Parse(benchmark::State& state) {
  const std::string body = Hero();
  for (auto _ : state) {
    protocol::BaseHero hero;
    benchmark::DoNotOptimize(hero.ParseFromString(body));
  }
}
BENCHMARK(Parse);

void Deliver(benchmark::State& state) {
  zgame::ClientSinkCallbackMgr::GetInstance().RegisterHandler(kCommand, "Bench_Hero", Bench_Hero);
  const std::string bytes = zgame::Frame(kCommand, Hero());
  zgame::PacketReader reader;
  for (auto _ : state) {
    reader.Add(bytes);
    const auto packet = reader.Next();
    zgame::ClientSinkCallbackMgr::GetInstance().Deliver(packet->command, packet->body);
  }
}
BENCHMARK(Deliver);
const Limit delivery{"Delivering a message: factor compared with only parsing it", "Deliver", "Parse", 1.1};

void Resources(benchmark::State& state) {
  FreshGame();
  GetGameLogicManager().PutInState(enGameState_MainCity);
  MainMenuBar_OpenMainMenuBarForState(enGameState_MainCity);
  protocol::SyncResourceInfo resources;
  for (int type = RES_FOOD; type <= RES_DIAMOND; ++type) {
    protocol::SimpleRes& resource = *resources.add_list();
    resource.set_type(type);
    resource.set_amount(1'000'000 + type);
  }
  // The amounts must change each time. Otherwise, the main menu bar doesn't animate them.
  const std::string body = resources.SerializeAsString();
  for (protocol::SimpleRes& resource : *resources.mutable_list()) resource.set_amount(resource.amount() + 1000);
  const std::string bodies[] = {body, resources.SerializeAsString()};
  size_t turn = 0;
  for (auto _ : state) zgame::ClientSinkCallbackMgr::GetInstance().Deliver(SYNC_RES_NTF, bodies[turn ^= 1]);
}
BENCHMARK(Resources)->Unit(benchmark::kMicrosecond);
const Limit update{"Receiving and showing changed resources, in microseconds", "Resources", "", 1000};
}  // namespace
