#pragma once
#include <string>

// A lost connection is offered a quick reconnect: to the gate that the portal named, without a new login there and
// without leaving the scene. A logout leads back to the logo from wherever the player is.

void Gamelogic_Logout();
void Gamelogic_SwitchAccount();  // the same; the next login goes where the player chose
void Gamelogic_QuickReconnect();
void Gamelogic_UpdateConnection();  // every frame: a quick reconnect goes on as soon as the socket is connected
void Gamelogic_ConnectionFailed();  // it is of no more use; the caller tells the player
void Gamelogic_OfferReconnect();    // the dialog of a lost connection, with these three buttons
void Gamelogic_ClickExcuteLogOut();
void Gamelogic_ClickExcuteQuickReconnect();
void Gamelogic_ClickGetTcpConnectStatus();  // looks for another way to the server
bool Gamelogic_IsOnChosenLink();            // the connection that is made now takes it
void Gamelogic_LoginFailedNotfity(const std::string& text);

bool Gamelogic_GetIsQuickReconnect();
void Gamelogic_SetIsQuickReconnect(bool quick);
void Gamelogic_SetTryReconnect(bool tries);  // whether it waits for the socket

bool Gamelogic_IsMsgReceiveComplete();  // the second wave of the login's messages has arrived whole
void Gamelogic_SetMsgReceiveComplete(bool complete);
