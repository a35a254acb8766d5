#include "gamestate/Gamelogic.h"

#include "Enum/Cmd.h"
#include "Enum/GameState.h"
#include "UISystem/Changed.h"
#include "core/Frame.h"
#include "core/Memory.h"
#include "core/Module.h"
#include "core/Packet.h"
#include "core/PlatformCommand.h"
#include "core/Time.h"
#include "core/UserRecords.h"
#include "gamestate/Reconnect.h"
#include "host/Cjson.h"
#include "host/GameLogic.h"
#include "host/Network.h"
#include "host/calls.h"
#include "outside/MainMenuBar.h"
#include "outside/SpeedUp.h"
#include "outside/Tower.h"
#include "outside/Union.h"
#include "protobuf/common.pb.h"

namespace {
// Periods in milliseconds, unless noted otherwise.
constexpr int kFirstPings = 11;  // the number of pings after a login that use the shorter interval
constexpr int64_t kFirstPingInterval = 5'000, kPingInterval = 30'000, kMemoryInterval = 30'000;
constexpr int64_t kAddressInterval = 1'000;
constexpr double kLongestSilence = 60;  // seconds
constexpr double kIdleMilliseconds = 15'000;

struct State {
  int m_pings = 0;
  bool m_pingPending = false;
  double m_silentSeconds = 0;  // since the first ping without a response
  int64_t m_lastPing = 0, m_lastMemory = 0, m_lastAddress = 0;
  int64_t m_day = 0;  // days since 1970
  double m_idleMilliseconds = 0;
  bool m_addressReported = false;
} state;

void Gamelogic_SendPing() {
  Packet_Cmd(TIME_REQ);
  state.m_pingPending = true;
}

void Ping(int gameState, int64_t now) {
  if (gameState < enGameState_MainCity || Gamelogic_GetIsQuickReconnect()) return;
  if (!Frame_IsDue(state.m_lastPing, now, state.m_pings < kFirstPings ? kFirstPingInterval : kPingInterval)) return;
  Gamelogic_SendPing();
  ++state.m_pings;
}

// Reports a new day (in UTC, by server time). If the connection is lost, it waits until the game has reconnected.
void DetectNewDay(int gameState, int64_t now) {
  constexpr int64_t kDay = 24 * 3600 * 1000LL;
  const int64_t day = now / kDay;
  if (gameState <= enGameState_Login) state.m_day = day;
  if (gameState < enGameState_MainCity || day <= state.m_day) return;
  if (Gamelogic_GetIsQuickReconnect() || !zgame::ClientSink::GetInstance().IsConnected()) return;
  state.m_day = day;
  Day_Begun();
  Outdated();
}

// Treats the connection as lost if the server doesn't respond to pings for a minute. Each frame counts as 1 s at most,
// because the game may have been suspended.
void DetectSilentConnection(double seconds) {
  if (!zgame::ClientSink::GetInstance().IsConnected()) return Gamelogic_PingAnswered();
  if (state.m_pingPending) state.m_silentSeconds += std::min(seconds, 1.0);
  if (state.m_silentSeconds < kLongestSilence) return;
  Gamelogic_PingAnswered();
  Gamelogic_SocketClosed();
}

// Highlights the recommended task if the player has been idle in the city for 15 s.
void HelpIdlePlayer(int gameState, double seconds) {
  if (gameState != enGameState_MainCity) return Gamelogic_MainCityNoTouchTime(0);
  state.m_idleMilliseconds += seconds * 1000;
  if (state.m_idleMilliseconds <= kIdleMilliseconds) return;
  MainMenuBar_FocusRecommandTask();
  Gamelogic_MainCityNoTouchTime(0);
}

void GameLogic_SendIPToServer() {
  const std::string address = PlatformFacts().GetValueStr("TA_ip");
  if (address.empty() || address == "0.0.0.0") return;  // the device platform doesn't know the address yet
  protocol::SingleString report;
  report.set_content(address);
  Packet_Full(CLIENT_REPORT_USER_IP_REQ, report);
  state.m_addressReported = true;
}

void ShowAttackWarning(double) {
  Tower_Enemy_UpdateShowWarning();
  MainMenuBar_RefreshTowerWarningButton();
}

void Gamelogic_SpeedUpBatchUseButtonUpdate(int64_t now) {
  constexpr int64_t kShownFor = 3000;
  const int64_t shown = SpeedUp_GetPopBtachUseButtonLastShowTime();
  if (now - shown >= kShownFor || now < shown) SpeedUp_SetBtachUseButtonState(false);
}

void UpdateAllianceWar(double seconds) {
  Unionwar_fight_Update(seconds);
  Unionwar_schedule_Update(seconds);
}
}  // namespace

void GameLogic_Network_Flow(int command, int) { GameCmdRecord_AddCmdCnt(command); }

void Gamelogic_PingAnswered() {
  state.m_pingPending = false;
  state.m_silentSeconds = 0;
}

void Gamelogic_MainCityNoTouchTime(double milliseconds) { state.m_idleMilliseconds = milliseconds; }

void Gamelogic_RunStateUpdate(int gameState) { Frame_RunState(gameState); }

void Gamelogic_Update(int gameState, int invalidCount, double seconds) {
  Gamelogic_RunStateUpdate(gameState);
  const int64_t now = GetCurrServerTime();
  Ping(gameState, now);
  DetectSilentConnection(seconds);
  DetectNewDay(gameState, now);
  if (invalidCount > 0) state.m_lastMemory = now;
  if (Frame_IsDue(state.m_lastMemory, now, kMemoryInterval)) Util_GCMemory();
  HelpIdlePlayer(gameState, seconds);
  Gamelogic_UpdateConnection();
  Frame_Run(seconds);
  const bool report = gameState == enGameState_MainCity && !state.m_addressReported;
  if (report && Frame_IsDue(state.m_lastAddress, now, kAddressInterval)) GameLogic_SendIPToServer();
}

MODULE(Account, Gamelogic) {
  state = {};
  Frame_On(FramePlace::AttackWarning, 500, ShowAttackWarning);
  Frame_On(FramePlace::SpeedUpButton, 0, [](double) { Gamelogic_SpeedUpBatchUseButtonUpdate(GetCurrServerTime()); });
  Frame_On(FramePlace::AllianceWar, 0, UpdateAllianceWar);
}
