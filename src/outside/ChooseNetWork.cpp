#include "outside/ChooseNetWork.h"

#include "gamestate/Reconnect.h"
#include "login/Portal.h"

// The stand-in has no page to choose a connection: each call tries the next one.
void ChooseNetWork_TryToGetTcpConnectStatus() {
  Login_SelectNextLink();
  Gamelogic_QuickReconnect();
}
