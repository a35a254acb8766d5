/*
 * Takes a login from the portal request to the server's first messages. Login_LoginRun advances
 * step by step: it asks the portal for a gateway, connects, waits for the socket, and then calls
 * Login_Login to send the request. From then on a timeout runs, and handlers that show progress
 * restart it through Util_DebugShowCurProtocolName until Login_StopTimeOut ends it. A failed
 * connection goes to Login_SocketConnectFailed, which picks a way out that suits the current
 * scene. The step and the schedule ID live in `state`, which the module resets.
 */
#include "login/Connection.h"

#include "Cinematic/GuideScripts.h"
#include "Enum/Cinematic.h"
#include "Enum/Cmd.h"
#include "Enum/Edition.h"
#include "Enum/GameState.h"
#include "Enum/Login.h"
#include "UISystem/MessageBox.h"
#include "UISystem/UIManager.h"
#include "core/Analytics.h"
#include "core/City.h"
#include "core/Edition.h"
#include "core/Frame.h"
#include "core/GameRecord.h"
#include "core/Host.h"
#include "core/Module.h"
#include "core/Packet.h"
#include "core/PlatformCommand.h"
#include "core/Schedule.h"
#include "core/Text.h"
#include "core/Waiting.h"
#include "gamestate/Download.h"
#include "gamestate/Logo.h"
#include "gamestate/Reconnect.h"
#include "generalbattle/BattleState.h"
#include "host/AccountData.h"
#include "host/Cjson.h"
#include "host/GameLogic.h"
#include "host/ZGUtils.h"
#include "host/calls.h"
#include "login/Portal.h"
#include "login/StoreMove.h"
#include "login/UserInfo.h"
#include "outside/FaithTitle.h"
#include "outside/MainMenuBar.h"
#include "outside/UserOption.h"
#include "protobuf/common.pb.h"
#include "protobuf/login.pb.h"
#include "protobuf/server.pb.h"
#include "store/DiamondShop.h"
#include "store/PendingPayments.h"

namespace {
// Limits the gap between two login messages, not the whole login. If the schedule starts at 0 and
// a handler runs at 20, the deadline moves from 30 to 50.
constexpr double kTimeOut = 30;
constexpr char kLoadingPage[] = "UI/ui_Loading";

struct State {
  int m_step = enLogin_None;
  int m_timeOutSchedule = 0;
};
Kept<State> state;

Text WaitingText() { return UI_Find<Text>(UI_GetPageLayerByName(kLoadingPage), "Waiting"); }

void Login_TimeOut() {
  // The name of the last step that reported itself shows where the login got stuck.
  Login_SendTimeEvetToTD(*g_Util_CurProtocolName);
  if (Gamelogic_GetIsQuickReconnect()) return Gamelogic_SocketClosed();
  MessageBox_CreateOneWithType(MSG_SEP_TYPE_HELPSHIFT, GetGameTextChar("LC_COMMON_splash_hint_1_detail_2"),
                               GetGameTextChar("LC_COMMON_splash_hint_2_title"), GetGameTextChar("LC_COMMON_Ok"),
                               Login_GiveUp);
}

// Adds what the device platform knows about the device.
void AddDeviceFacts(protocol::LoginInfo& login) {
  const zgame::Cjson facts = PlatformFacts();
  if (!facts) return;
  // These two are checked first because Login_Login has already filled them with "unknow", which a
  // missing value must not replace.
  if (facts.FindValue("osversion")) login.set_osversion(facts.GetValueStr("osversion"));
  if (facts.FindValue("brand")) login.set_devicename(facts.GetValueStr("brand"));
  login.set_bundleid(facts.GetValueStr("bundleID"));
  login.set_macaddress(facts.GetValueStr("macaddress"));
  login.set_nettype(facts.GetValueStr("nettype"));
  login.set_channel(facts.GetValueStr("channel"));
  login.set_advid(facts.GetValueStr("adid"));
  login.set_androidid(facts.GetValueStr("androidID"));
  login.set_localecountry(facts.GetValueStr("country"));
  login.set_thirdpartdeviceid(facts.GetValueStr("appsFlyerId"));

  protocol::TA_Struct& analytics = *login.mutable_taprepro();
  analytics.set_taos(facts.GetValueStr("TA_os"));
  analytics.set_taos_version(facts.GetValueStr("TA_os_version"));
  analytics.set_tabundle_id(facts.GetValueStr("TA_bundle_id"));
  analytics.set_tanetworktype(facts.GetValueStr("TA_network_type"));
  analytics.set_tasystemlanguage(facts.GetValueStr("TA_system_language"));
  analytics.set_tadeviceid(facts.GetValueStr("TA_device_id"));
  analytics.set_taappversion(zgame::CZGUtils::GetVersionCode());
  analytics.set_taip(facts.GetValueStr("TA_ip"));
  analytics.set_taiaptype(std::to_string(Util_GetCurIAPType()));
}

// Sends the token for push notifications to the server. Without a token, cancels the notifications.
void SendPushToken() {
  const zgame::Cjson facts = PlatformFacts();
  if (!facts) return;
  std::string token = facts.GetValueStr("pushToken");
  if (token.empty()) return Packet_Cmd(CANCEL_PUSH_REQ);
  // An iOS token can arrive in the printed form of binary data: "<ab12 cd34>" becomes "ab12cd34".
  // The parameter is an unsigned char because isspace has undefined behavior for most negative
  // values.
  if (Util_GetPlatform() == PLATFORM_IOS)
    std::erase_if(token, [](unsigned char c) { return c == '<' || c == '>' || isspace(c); });
  protocol::UpdatePushInfo push;
  push.set_pushtype(Util_GetCurPushType());
  push.set_token(token);
  Packet_Full(UPDATE_PUSH_INFO_REQ, push);
}

void Login_InitXsollaToken(const std::string& token) {
  if (!token.empty()) SendPlatformCommand("InitXsolla", {{"xsolla", token}});
}
}  // namespace

int m_Key1 = 0, m_Key2 = 0;

// Also works outside debug versions: the first lines restart the timeout, remember the handler for
// Login_TimeOut, and report the progress of a new device. Just the list and the text on the
// loading page are for debugging. A login handler that shows progress has to call this, or a slow
// login can time out although messages arrive.
void Util_DebugShowCurProtocolName(std::string_view handler) {
  RestSchedule(state->m_timeOutSchedule, kTimeOut, 0);
  g_Util_CurProtocolName = std::string(handler);
  if (g_isNewDevice) Util_TrackEventAndParam("NewPlayerProtoPass", handler, "UserNum");
  if (!zgame::CZGUtils::IsDebugVersion()) return;
  g_Util_ProtocolList->emplace_back(handler);
  Text text = WaitingText();
  text.setVisible(true);
  text.setString(handler);
}

void Util_ShowWaitingNetInLoadingPage() {
  Text text = WaitingText();
  text.setString(GetGameTextChar("LC_ALERT_SEVER_CONFIGURATION"));
  text.setVisible(true);
}
void Util_HideWaitingNetInLoadingPage() { WaitingText().setVisible(false); }

void Login_InitConnectParam() {
  state->m_step = enLogin_HttpGet;
  Login_GetCurrentLocal();
}

void Login_SetStep(int step) { state->m_step = step; }
bool Login_CheckHasServerPath() { return s_GameServerPath.m_bHasGetPath; }

void Login_LoginRun() {
  switch (state->m_step) {
    case enLogin_HttpGet:
      Util_ShowWaitingNetInLoadingPage();
      // This step has no case here, so the request goes out once, and the login rests until other
      // code sets the next step. It is set before the call so that a step set during the call
      // isn't overwritten.
      state->m_step = enLogin_HttpWaiting;
      Login_CreateHttpConnect();
      break;
    case enLogin_Connect:
      if (!Login_CheckHasServerPath()) {
        state->m_step = enLogin_HttpGet;
        break;
      }
      state->m_step = enLogin_ConnectWaiting;
      zgame::ClientSink::GetInstance().Connect(s_GameServerPath.m_ip, s_GameServerPath.m_port);
      break;
    case enLogin_ConnectWaiting:
      if (!zgame::ClientSink::GetInstance().IsConnected()) break;
      // Cleared first, so that the following frames don't send the login request again.
      state->m_step = enLogin_None;
      Login_Login();
      break;
  }
}

void Login_Login() {
  const AccountInfo account = GetAccountInfo();
  const int platform = Util_GetPlatform();
  protocol::LoginInfo login;
  login.set_accounttype(1);
  login.set_token(s_GameServerPath.m_token);
  login.set_username(account.account);
  login.set_ip("unknow");
  login.set_cltversion(std::to_string(gamestate_getVersionCode()));
  login.set_osversion("unknow");
  login.set_devicename("unknow");
  login.set_deviceid(m_device_id);
  login.set_locale(std::to_string(UserOption_language_GetCurrSelLanguageIndex()));
  login.set_openudid(account.openID);
  login.set_invalidusername("default");
  login.set_platformid(platform == PLATFORM_ANDROID || platform == PLATFORM_IOS ? platform : 0);
  AddDeviceFacts(login);

  // A selected role counts when both IDs are set: server 12 with user 345 sends exactly these. If
  // one of them is 0, the request has the stored user ID and server 0.
  const bool chosen = GetSelectServerID() && GetSelectUserID();
  login.set_userid(chosen ? GetSelectUserID() : account.uid);
  login.set_serverid(chosen ? GetSelectServerID() : 0);
  login.set_mode(1);
  login.set_deviceidtype(1);
  login.set_iaptype(Util_GetCurIAPType());
  if (!GetGameRecordConf(RecordKey::recomandServer).empty()) login.set_ifreturnevent(true);
  Packet_Full(LOGIN_REQ, login);

  Util_DebugShowCurProtocolName("Login_Login");
  // A repeated login would otherwise overwrite the ID of the running timeout, which could then no
  // longer be stopped.
  Login_StopTimeOut();
  state->m_timeOutSchedule = AddSchedule(Login_TimeOut, kTimeOut, 0);
}

void Login_StopTimeOut() { RemoveSchedule(std::exchange(state->m_timeOutSchedule, 0)); }

void Login_OnSessionTokenNtf(const protocol::SessionTokenInfo& session) {
  Util_DebugShowCurProtocolName(__func__);
  m_Key1 = session.key1();
  m_Key2 = session.key2();
}

void Login_OnACK(Held<protocol::UserInfo> user) {
  Util_DebugShowCurProtocolName(__func__);
  Login_InitXsollaToken(user->xsollatoken());
  if (user->has_aws()) Amazon_GetOut_SetAmazonToGoogleTipsInfo(Held<protocol::AWSQuit>(user->aws()));
  // The selection has served its purpose. If it stayed, the next Login_Login would use this role
  // instead of the stored user ID.
  SetSelectServerID(0);
  SetSelectUserID(0);
  SetUsetInfo(user, true);
  Util_RestartPesiaPay();
  Login_InitMapConfig();
  FaithTitle_InitFaithTitleNumericData();
  MaiMenuBar_IAPPRivilegeReq();
  // Cleared and saved after the successful login, so that later requests no longer set the return
  // event flag.
  SetGameRecordConf(RecordKey::recomandServer, "");
  SaveGameRecord();
  Util_TrackEvent("track_login");
  SendPushToken();
}

// Doesn't call Util_DebugShowCurProtocolName: the city can move at any time, so this message doesn't show that the login
// makes progress.
void Login_OnRENOTIFY_USER_POS(const protocol::TilePos& pos) {
  // Read before SetHome overwrites it. The tile (-1, -1) stands for a position that isn't known
  // yet, and just the change from unknown to known places the buildings on the open map.
  const bool unknown = GetHome() == zgame::Tile{-1, -1};
  SetHome({pos.xpos(), pos.ypos()});
  MainMenuBar_SetHomePosX(pos.xpos(), pos.ypos());
  if (unknown && GetGameLogicManager().GetCurrentStateType() == enGameState_WildMap) worldmap_setCityBuildings();
}

void Login_OnConfigToClientNtf(const protocol::ConfigToClientInfo& config) {
  Util_DebugShowCurProtocolName(__func__);
  GetGameLogicManager().SetUseProGameData(config.usenewgamedate());
  Cinematic_Alter_PageName_List[SEND_SOLDIER_PAGE] = config.usenewgamedate() ? "UI/Soldier_SendNew" : "UI/Soldier_Send";
  Init_All_Cinematic_Function();
}

// Skips the portal and connects again to the gateway it returned earlier. Login_LoginRun does the
// work, so this takes effect in the login state; the game scenes use Gamelogic_QuickReconnect.
void Login_Reconnect() {
  if (!Login_CheckHasServerPath()) return Gamelogic_Logout();
  state->m_step = enLogin_Connect;
}

void Login_SocketConnectFailed() {
  const bool chosen = Gamelogic_IsOnChosenLink();
  Gamelogic_ConnectionFailed();
  Login_SelectNetProxyList();
  if (chosen) return Gamelogic_OfferReconnect();  // the player can choose another connection
  const std::string title = GetGameTextChar("LC_ALERT_NetTitle"), ok = GetGameTextChar("LC_COMMON_Ok");
  if (!Login_CheckHasServerPath()) {
    MessageBox_CreateOne(GetGameTextChar("LC_COMMON_Cannot_login_text2_X"), title, ok, Login_GiveUp);
    return;
  }
  // The second button needs an action that fits the scene: the login state repeats the connection
  // step, while the game scenes reconnect in place. A battle calls its pause function first and
  // then shares the action of the other scenes.
  Action again;
  switch (GetGameLogicManager().GetCurrentStateType()) {
    case enGameState_Login: again = Login_Reconnect; break;
    case enGameState_GeneralBattle: gamestate_generalbattlestate_pause(false); [[fallthrough]];
    case enGameState_WildMap:
    case enGameState_MainCity:
    case enGameState_BeginMap:
    case enGameState_MapTrailer: again = Gamelogic_QuickReconnect; break;
    default: return Gamelogic_SocketClosed();  // shows the dialog after the load
  }
  MessageBox_CreateTwo(GetGameTextChar("LC_ALERT_Connect_Error_create_socket_failed"), title,
                       GetGameTextChar("LC_COMMON_Cancel"), Login_GiveUp, ok, again, true);
}

MODULE(Account, Connection) {
  Frame_InStates({enGameState_Login}, FramePlace::State, Login_LoginRun);
  // Has to come before the reset of the state, which would lose the ID.
  Login_StopTimeOut();  // otherwise the old timeout would end the next login
  *state = {};
  m_Key1 = m_Key2 = 0;
  HANDLE(SESSION_TOKEN_NTF, Login_OnSessionTokenNtf);
  HANDLE(LOGIN_ACK, Login_OnACK);
  HANDLE(RENOTIFY_USER_POS, Login_OnRENOTIFY_USER_POS);
  HANDLE(CONFIG_TO_CLIENT_NTF, Login_OnConfigToClientNtf);
}
