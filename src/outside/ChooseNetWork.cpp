#include "outside/ChooseNetWork.h"

#include "gamestate/Reconnect.h"
#include "login/Portal.h"

// The page with a choice of all ways isn't here: each touch tries the next one.
void ChooseNetWork_TryToGetTcpConnectStatus() {
  Login_SelectNextLink();
  Gamelogic_QuickReconnect();
}
