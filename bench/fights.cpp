// Fights on a busy map, the replay of an army battle, and the beginning of the opening.
#include "Enum/Cmd.h"
#include "Enum/Fight.h"
#include "Enum/GameState.h"
#include "Enum/Hero.h"
#include "Fight/ArmyBattle.h"
#include "Limits.h"
#include "core/Host.h"
#include "core/Module.h"
#include "gamestate/DataFiles.h"
#include "gamestate/Load.h"
#include "host/AccountData.h"
#include "host/Clock.h"
#include "host/Frame.h"
#include "host/GameLogic.h"
#include "host/MapManager.h"
#include "host/Network.h"
#include "protobuf/fight2.pb.h"
#include "protobuf/login.pb.h"
#include "protobuf/march.pb.h"
#include "protobuf/march3.pb.h"

namespace {
// Army numbers grow without end, so the column is taken modulo 250. Army 301, for example, marches
// in column 51.
constexpr int kArmies = 300, kWidth = 250;
// The armies belong to users from 5001 on, so none of them is the player's own.
constexpr int64_t kPlayer = 77;

// Passes the message to its handler as bytes, so parsing is part of the measured time.
template <class Message>
void Deliver(int command, const Message& message) {
  zgame::ClientSinkCallbackMgr::GetInstance().Deliver(command, message.SerializeAsString());
}

// Starts a new game directly in the given state, with the matching map: the wild map for
// enGameState_WildMap, otherwise the city. The clock is set first, so that times taken from it
// later don't depend on the real date.
void Enter(int state) {
  FreshGame();
  zgame::Clock_Set(1'700'000'000'000);
  LoadDataFiles();
  GetMapManager().InitMCBuildingPostionInfo();
  GetAccountData().SetPlayerUserID(kPlayer);
  GetGameLogicManager().PutInState(state);
  GetGameLogicManager().CreateLevelMap(state == enGameState_WildMap ? zgame::GameMapLevelType_Wild
                                                                    : zgame::GameMapLevelType_City);
}
void Run(double seconds) {
  // Simulates the time in frames of 1/60 second, as fast as the machine can. A remaining part of a
  // frame is dropped: 0.2 seconds are 12 frames, and anything below 1/60 second runs none.
  for (int frames = static_cast<int>(seconds * 60); frames > 0; --frames) zgame::RunFrame(1.0 / 60);
}
// Returns false if the game doesn't reach the state within a minute.
bool RunUntil(int state) {
  // 3600 frames are one simulated minute. If the state is already reached, no frame runs.
  for (int frames = 3600; frames > 0 && GetGameLogicManager().GetCurrentStateType() != state; --frames)
    zgame::RunFrame(1.0 / 60);
  return GetGameLogicManager().GetCurrentStateType() == state;
}

// Describes the fight at the end of the march with the same number. The attacker comes from row 0
// of the column and fights in row 50, which are also the start and destination in BusyMapMinute.
protocol::FightReport Report(int army) {
  protocol::FightReport report;
  report.set_fightid(army);
  report.set_fighttime(zgame::ServerTime());
  report.set_totallast(5000);
  // Odd armies win and even ones lose, so both results occur equally often on the map. The replay
  // uses army 1, a victory of the attacker.
  report.set_result(army % 2 ? ATK_WIN : DEF_WIN);
  report.mutable_pos()->set_xpos(army % kWidth);
  report.mutable_pos()->set_ypos(50);
  report.mutable_attackerpos()->set_xpos(army % kWidth);
  report.mutable_attacker()->set_maptroopid(army);
  report.mutable_attacker()->add_troop()->set_totalcount(300);
  report.mutable_defender()->add_troop()->set_totalcount(200);
  return report;
}

// In each minute, 300 armies set out, arrive and fight.
void BusyMapMinute(benchmark::State& state) {
  Enter(enGameState_WildMap);
  // Counts on through all rounds, so that no march or fight uses an ID again.
  int army = 0;
  for (auto _ : state) {
    for (int i = 0; i < kArmies; ++i) {
      ++army;
      protocol::MarchNtfInfo march;
      protocol::SimpleMarch& simple = *march.mutable_simplemarch();
      simple.set_marchid(army);
      simple.set_userid(5000 + army);
      simple.set_progstart(zgame::ServerTime());
      simple.set_progend(zgame::ServerTime() + 5000);
      simple.mutable_srcpos()->set_xpos(army % kWidth);
      // The same number is the attacker's maptroopid in the report, which connects the fight with
      // this march.
      march.set_mapgroupid(army);
      march.set_dstx(army % kWidth);
      march.set_dsty(50);
      Deliver(MARCH_NTF, march);
      // The report follows its march at once, before any frame has run.
      Deliver(FIGHT_REPORT_NTF, Report(army));
      // 60 / 300 = 0.2 seconds pass between two armies. A round therefore runs 300 * 12 = 3600
      // frames.
      Run(60.0 / kArmies);
    }
  }
}
BENCHMARK(BusyMapMinute)->Unit(benchmark::kMillisecond);
// Spread over 3600 frames, this leaves about 0.06 milliseconds for each.
const Limit map{"One minute of a map with 300 fighting armies, in milliseconds", "BusyMapMinute", "", 200};

// Opens the replay of a battle from a mail, runs it for ten seconds, and returns to the city.
void ArmyReplay(benchmark::State& state) {
  Enter(enGameState_MainCity);
  for (auto _ : state) {
    // The request is made first, as in the game. The benchmark then delivers the answer itself.
    wildPVPFight_FAKE_MAIL_FIGHT_REPORT_REQ({.mailID = 7});
    protocol::FakeMailFightReport mail;
    *mail.mutable_report() = Report(1);
    Deliver(GET_FAKE_MAIL_FIGHT_REPORT_ACK, mail);
    // The library allows leaving the loop early only after SkipWithError. Without this check, ten
    // seconds of the city would be measured as a replay.
    if (!RunUntil(enGameState_SLGBattle)) return state.SkipWithError("The replay doesn't start");
    Run(10);
    wildPVPFight_ExitState();
    // The next round must begin in the city again, because it waits for the change from there to
    // the battle.
    if (!RunUntil(enGameState_MainCity)) return state.SkipWithError("The replay doesn't end");
  }
}
BENCHMARK(ArmyReplay)->Unit(benchmark::kMillisecond);
// Covers the 600 frames of the replay and also the frames until both changes of state are done.
const Limit replay{"Replay of an army battle, in milliseconds", "ArmyReplay", "", 5};

// Plays the first ten seconds of the opening and returns to the city.
void OpeningScene(benchmark::State& state) {
  Enter(enGameState_MainCity);
  for (auto _ : state) {
    // Both changes of state are only requested here and take effect while frames run, so each is
    // followed by RunUntil.
    gamestate_Start_load_beginMap();
    if (!RunUntil(enGameState_BeginMap)) return state.SkipWithError("The opening doesn't start");
    Run(10);
    gamestate_Start_load_MainCity();
    if (!RunUntil(enGameState_MainCity)) return state.SkipWithError("The opening doesn't end");
  }
}
BENCHMARK(OpeningScene)->Unit(benchmark::kMillisecond);
const Limit scene{"Ten seconds of the opening, in milliseconds", "OpeningScene", "", 5};
}  // namespace
