#include "outside/ChooseNetWork.h"

#include "gamestate/Reconnect.h"

// The game server has one address, so that the way to it is tried anew.
void ChooseNetWork_TryToGetTcpConnectStatus() { Gamelogic_QuickReconnect(); }
