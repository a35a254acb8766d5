/*
 * Handles the messages about the connection itself: the server's time, a kick by the server, the
 * answer to CLIENT_REQ and the end of the second wave of messages. A kick leads to a failed login,
 * an offer to reconnect or a message box that gives up the login, depending on its action and the
 * current game state.
 */
#include "login/Connection.h"
#include "Cinematic/CityLife.h"
#include "Enum/Cmd.h"
#include "Enum/GameState.h"
#include "Enum/Login.h"
#include "Titan/Roster.h"
#include "UISystem/MessageBox.h"
#include "core/Host.h"
#include "core/Module.h"
#include "core/Packet.h"
#include "core/Session.h"
#include "core/Text.h"
#include "core/UserRecords.h"
#include "core/Waiting.h"
#include "gamestate/Gamelogic.h"
#include "gamestate/MainCityState.h"
#include "gamestate/Reconnect.h"
#include "host/Clock.h"
#include "host/GameLogic.h"
#include "login/Portal.h"
#include "protobuf/account2.pb.h"
#include "protobuf/login.pb.h"
#include "store/Packs.h"
#include "store/Purchase.h"

void CommMsg_OnTimeNtf(const protocol::TimeNtfInfo& time) {
  Util_DebugShowCurProtocolName(__func__);
  zgame::SetServerTime(time.t());
  Gamelogic_PingAnswered();
  // The time also arrives before the game has been entered, and receipts have to wait until then.
  if (GameLogic_IsEnterGame()) PopReceipt();
  GameCmdRecord_SetTimeSetted(true);
}

void CommMsg_OnCONNECT_KICK_NTF(const protocol::KickConnection& kick) {
  const bool inLogin = GetGameLogicManager().GetCurrentStateType() == enGameState_Login;
  // The kick has already decided this login, so its timeout must not fire on top of the message
  // shown below.
  if (inLogin) Login_StopTimeOut();
  if (kick.action() == CONNECT_KICK_ACTION_REPEAT_LOGIN) {
    // During the login there is no scene to return to, so the player can only retry the login.
    return inLogin ? Gamelogic_LoginFailedNotfity(GetGameTextChar("LC_ALERT_YOUR_NETWORK_NOTGOOD"))
                   : Gamelogic_OfferReconnect();
  }
  // Every action other than a repeated login or a server stop gets the general text.
  const char* text =
      kick.action() == CONNECT_KICK_ACTION_SERVER_STOP ? "LC_POPBOX_Acc_kickoff_detail2" : "LC_POPBOX_Acc_kickoff";
  MessageBox_CreateLasting(GetGameTextChar(text), "LC_COMMON_sever_restart_title", "LC_COMMON_Ok", Login_GiveUp);
}

void CommMsg_OnClientAck() { WaitingConnnect_End(CLIENT_REQ); }

void CommMsg_OnSECOND_MSG_FINISH() {
  // Set first, so that the steps below already find the messages marked as complete.
  Gamelogic_SetMsgReceiveComplete(true);
  City_Cinematic_NormalScript();
  Titan_InitTitanDataAfterSecWaveMsg();
  gamestate_maincitystate_SecondWaveMsgEnd();
  Purchase_AskForPacks();
}

MODULE(Messages, CommMsg_Connection) {
  HANDLE(TIME_NTF, CommMsg_OnTimeNtf);
  HANDLE(CONNECT_KICK_NTF, CommMsg_OnCONNECT_KICK_NTF);
  HANDLE(CLIENT_ACK, CommMsg_OnClientAck);
  HANDLE(SECOND_MSG_FINISH, CommMsg_OnSECOND_MSG_FINISH);
}
