/*
 * Counts network events and keeps received JSON texts in order in one global object, which tests
 * can read.
 */
#include "calls.h"

#include "host/calls.h"

Calls calls;

void Gamelogic_SocketClosed() { ++calls.closed; }
void Login_SocketConnectFailed() { ++calls.connectFailed; }
void GameLogic_Network_Flow(int, int) {}
void CommMsg_OnUSER_ITEMS_NTF_CPPCallback() { ++calls.items; }
void Gamelogic_dealCmdInMainThread(const std::string& json) { calls.platform.push_back(json); }
