#include "gamestate/Reconnect.h"

#include <utility>

#include "Enum/GameState.h"
#include "Olympus/PresidentSkills.h"
#include "UISystem/HyperlinkDialog.h"
#include "UISystem/MessageBox.h"
#include "UISystem/UIManager.h"
#include "chat/Session.h"
#include "core/Host.h"
#include "core/Input.h"
#include "core/Module.h"
#include "core/Text.h"
#include "core/Waiting.h"
#include "gamestate/Load.h"
#include "gamestate/SceneResources.h"
#include "generalbattle/BattleState.h"
#include "generalbattle/Chapter.h"
#include "host/GameLogic.h"
#include "host/Network.h"
#include "host/calls.h"
#include "login/Connection.h"
#include "login/Portal.h"
#include "outside/ChooseNetWork.h"
#include "outside/Mail.h"
#include "outside/Temple.h"
#include "outside/Union.h"

namespace {
struct State {
  bool m_quickReconnect = false;  // the current connection attempt is a quick reconnect
  bool m_loginPending = false;    // the login request follows as soon as the socket is connected
  bool m_connectionLost = false;  // true until the next attempt to connect
  bool m_failureShown = false;    // the dialog about a failed attempt is open; it also lets the player retry or log out
  bool m_choosingLink = false;    // the player has asked for another gateway
  bool m_secondBatchComplete = false;
} state;

constexpr char kDialog[] = "UI/ui_messageBoxHyperlink", kMessageBox[] = "UI/ui_messageBox";

bool IsInGame() { return GetGameLogicManager().GetCurrentStateType() >= enGameState_MainCity; }

// Closes the connection and ends all waits of this session. Its login timeout would otherwise end the next login.
void EndConnection() {
  zgame::ClientSink::GetInstance().Close();
  Login_StopTimeOut();
  WaitingConnnect_Clear();
  WaitingConnnect_End();
}
}  // namespace

void Gamelogic_Logout() {
  UI_ClosePageLayerByName(kDialog);
  Chat_Helper_DoLogOut();
  union_research_logout();
  Temple_ClearTalentsInfo();
  Mail_Main_List_ClearMailData();
  state.m_quickReconnect = state.m_loginPending = state.m_connectionLost = false;
  EndConnection();
  Olympus_SkillClearPresidentSkillInfo();
  Olympus_SkillClearPresidentSkillParticleEffect();
  ResetChapterDungeonFields();
  SetFirstLoadDayNightResWild(true);
  gamestate_Start_logout();
}

void Gamelogic_SwitchAccount() { Gamelogic_Logout(); }

void Gamelogic_QuickReconnect() {
  UI_ClosePageLayerByName(kDialog);
  if (!Login_CheckHasServerPath()) return Gamelogic_Logout();
  WaitingConnnect_Start();  // at its timeout, the player can try to reconnect again
  zgame::ClientSink::GetInstance().Connect(s_GameServerPath.m_ip, s_GameServerPath.m_port);
  state.m_connectionLost = false;
  state.m_quickReconnect = state.m_loginPending = true;
  Chat_Helper_QuickReConnect();
}

void Gamelogic_UpdateConnection() {
  if (zgame::ClientSink::GetInstance().IsConnected()) {
    state.m_connectionLost = false;
    if (std::exchange(state.m_loginPending, false)) Login_Login();
    return;
  }
  // A load or a jump may have closed the dialog about the lost connection. Open it again, or else the player would continue
  // without a connection.
  if (!state.m_connectionLost || !IsInGame()) return;
  if (!UI_HasPageLayer(kDialog)) {
    state.m_failureShown = state.m_failureShown && UI_HasPageLayer(kMessageBox);
    return state.m_failureShown ? Util_SetTouchEnable() : Gamelogic_SocketClosed();  // a guide may have locked the screen
  }
  // A battle continues in the background, and may open pages above the dialog.
  if (!state.m_choosingLink && GetUIManager().GetCurPageLayer() != UI_GetPageLayerByName(kDialog))
    GetUIManager().SetOnTop(kDialog);
}

void Gamelogic_ConnectionFailed() {
  Requests_Lost();
  if (IsInGame()) WaitingConnnect_Clear();
  WaitingConnnect_End();
  zgame::ClientSink::GetInstance().Close();
  state.m_choosingLink = false;
  state.m_connectionLost = state.m_failureShown = true;
}

void Gamelogic_OfferReconnect() {
  Login_StopTimeOut();    // the timeout of an earlier reconnect that has failed
  Util_SetTouchEnable();  // a guide may have locked the screen
  CommUIFunc_CreateHyperLinkMessageBox(
      GetGameTextChar("LC_ALERT_NetTitle"), GetGameTextChar("LC_ALERT_YOUR_NETWORK_NOTGOOD"),
      {GetGameTextChar("LC_COMMON_Cancel"), Gamelogic_ClickExcuteLogOut},
      {GetGameTextChar("LC_COMMON_Retry"), Gamelogic_ClickExcuteQuickReconnect},
      {GetGameTextChar("LC_ALERT_SWITCH_TO_OTHER_LINK"), Gamelogic_ClickGetTcpConnectStatus});
}
void Gamelogic_ClickExcuteLogOut() { Gamelogic_Logout(); }
void Gamelogic_ClickExcuteQuickReconnect() { Gamelogic_QuickReconnect(); }
void Gamelogic_ClickGetTcpConnectStatus() {
  state.m_choosingLink = true;
  ChooseNetWork_TryToGetTcpConnectStatus();
}

bool Gamelogic_IsOnChosenLink() { return state.m_choosingLink; }

void Gamelogic_SocketClosed() {
  Gamelogic_ConnectionFailed();
  state.m_failureShown = false;
  if (!IsInGame()) return;  // the login has its own dialogs; after a load, Gamelogic_UpdateConnection opens this one
  const int scene = GetGameLogicManager().GetCurrentStateType();
  if (scene == enGameState_GeneralBattle) gamestate_generalbattlestate_pause(false);
  Gamelogic_OfferReconnect();
}

void Gamelogic_LoginFailedNotfity(const std::string& text) {
  Login_StopTimeOut();  // the server has responded
  const std::string title = GetGameTextChar("LC_COMMON_splash_hint_1_title"), cancel = GetGameTextChar("LC_COMMON_Cancel"),
                    retry = GetGameTextChar("LC_COMMON_Retry");
  if (state.m_quickReconnect) {
    Gamelogic_ConnectionFailed();
    return MessageBox_CreateTwo(text, title, cancel, Gamelogic_Logout, retry, Gamelogic_QuickReconnect);
  }
  MessageBox_CreateTwoWithType(MSG_SEP_TYPE_HELPSHIFT, text, title, cancel, Login_GiveUp, retry,
                               Login_RetryCreateHttpConnect);
}

bool Gamelogic_GetIsQuickReconnect() { return state.m_quickReconnect; }
void Gamelogic_SetIsQuickReconnect(bool quick) { state.m_quickReconnect = quick; }
void Gamelogic_SetTryReconnect(bool tries) { state.m_loginPending = tries; }
bool Gamelogic_IsMsgReceiveComplete() { return state.m_secondBatchComplete; }
void Gamelogic_SetMsgReceiveComplete(bool complete) { state.m_secondBatchComplete = complete; }

MODULE(Account, Reconnect) { state = {}; }
