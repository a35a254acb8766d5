#pragma once
#include <string>

// After a lost connection, the player can reconnect quickly: to the same gateway, without the portal and without leaving the
// scene. A logout is possible in any scene, and starts the login again.

void Gamelogic_Logout();
void Gamelogic_SwitchAccount();  // logs out; the next login uses the selected role
void Gamelogic_QuickReconnect();
void Gamelogic_UpdateConnection();  // runs in each frame: continues a quick reconnect, or opens its dialog again
void Gamelogic_ConnectionFailed();  // closes the connection; the caller informs the player
void Gamelogic_OfferReconnect();    // shows the dialog about the lost connection; its buttons call the next three functions
void Gamelogic_ClickExcuteLogOut();
void Gamelogic_ClickExcuteQuickReconnect();
void Gamelogic_ClickGetTcpConnectStatus();  // looks for another gateway (outside/ChooseNetWork.h)
bool Gamelogic_IsOnChosenLink();  // returns whether the current attempt uses the gateway that the player has asked for
void Gamelogic_LoginFailedNotfity(const std::string& text);

bool Gamelogic_GetIsQuickReconnect();
void Gamelogic_SetIsQuickReconnect(bool quick);
void Gamelogic_SetTryReconnect(bool tries);  // whether to log in as soon as the socket is connected

bool Gamelogic_IsMsgReceiveComplete();  // returns whether the second login batch is complete
void Gamelogic_SetMsgReceiveComplete(bool complete);
