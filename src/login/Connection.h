#pragma once
#include <string_view>

// Connects to the gateway that the portal has returned, sends the login request, and checks that the messages of the first
// login batch keep arriving.

void Login_InitConnectParam();  // the next login starts with a request to the portal
void Login_LoginRun();          // runs in each frame of the login state
void Login_SetStep(int step);   // enLogin_...
bool Login_CheckHasServerPath();
void Login_Login();
void Login_Reconnect();
void Login_StopTimeOut();
// Handlers of login messages call this function with their name. It restarts the timeout of the login.
void Util_DebugShowCurProtocolName(std::string_view handler);

// Show and hide the hint on the loading page that the game is waiting for the server.
void Util_ShowWaitingNetInLoadingPage();
void Util_HideWaitingNetInLoadingPage();

extern int m_Key1, m_Key2;  // the keys of this session, as sent by the server
