/*
 * Counts closed sockets and failed connections, keeps the JSON texts and ignores the flow calls.
 */
#include "Net.h"

#include "host/calls.h"

Calls calls;

void Gamelogic_SocketClosed() { ++calls.closed; }
void Login_SocketConnectFailed() { ++calls.connectFailed; }
void GameLogic_Network_Flow(int, int) {}
void Gamelogic_dealCmdInMainThread(const std::string& json) { calls.platform.push_back(json); }
