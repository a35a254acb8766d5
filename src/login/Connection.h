#pragma once
#include <string_view>

// From the portal's answer to the game server: connects to the gate, sends the login request, and watches that the
// messages of the first wave keep coming.

void Login_InitConnectParam();  // the next frame of the login state begins with the portal
void Login_LoginRun();          // one frame of the login state
void Login_SetStep(int step);   // enLogin_...
bool Login_CheckHasServerPath();
void Login_Login();
void Login_Reconnect();
void Login_StopTimeOut();  // the first wave has arrived
// Handlers of the login's messages tell that one has arrived: the time-out starts again.
void Util_DebugShowCurProtocolName(std::string_view handler);

// "Fetching the configuration" on the loading page, while the first wave runs.
void Util_ShowWaitingNetInLoadingPage();
void Util_HideWaitingNetInLoadingPage();

extern int m_Key1, m_Key2;  // of the connection's session
