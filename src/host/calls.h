#pragma once
#include <cstdint>
#include <string>

// Every operation that the host calls by name, once, with its signature. They have C linkage so that a definition
// with other arguments does not compile. The host calls up nowhere else.
extern "C" {

// Frames and states
void Gamelogic_Update(int state, int invalidCount, double seconds);
void gamestate_Start_GameLogo();
void gamestate_logo_Enter();
void gamestate_logo_Leave();
void gamestate_Load_Enter();
void gamestate_Load_Leave();
void gamestate_maincitystate_Enter();
void gamestate_maincitystate_Leave();
void gamestate_worldmapstate_Enter();
void gamestate_worldmapstate_Leave();
void gamestate_beginmapstate_Enter();
void gamestate_beginmapstate_Leave();
void gamestate_tailermapstate_Enter();
void gamestate_tailermapstate_Leave();
void gamestate_generalbattlestate_Enter();
void gamestate_generalbattlestate_Leave();
void gamestate_recordplaystate_Enter();
void gamestate_recordplaystate_Leave();

// Connection and device platform
void Gamelogic_SocketClosed();
void Login_SocketConnectFailed();
void GameLogic_Network_Flow(int command, int length);
void Gamelogic_dealCmdInMainThread(const std::string& json);

}  // extern "C"
