/*
 * Signs the player in with a social platform, or links a guest's city to such an account. The
 * login functions send a command to the device platform and note in g_isLinkAcc what it is for.
 * The answer arrives in OnSignInAnswer, which continues with Login_CallBack for a login or with
 * Login_LinkAcc for a link. Both read the account from PlatformFacts; the first stores it for the
 * login that follows, and the second posts it to the portal, whose response goes to OnBindReply.
 */
#include "login/PlatformLogin.h"

#include "Enum/GameState.h"
#include "UISystem/Changed.h"
#include "UISystem/MessageBox.h"
#include "UISystem/UIManager.h"
#include "core/Edition.h"
#include "core/GameRecord.h"
#include "core/Host.h"
#include "core/Module.h"
#include "core/PlatformCommand.h"
#include "core/PortalSettings.h"
#include "core/Schedule.h"
#include "core/Text.h"
#include "core/Time.h"
#include "core/Waiting.h"
#include "gamestate/Logo.h"
#include "gamestate/Reconnect.h"
#include "host/Cjson.h"
#include "host/GameLogic.h"
#include "host/Http.h"
#include "login/AccountCentre.h"
#include "login/Portal.h"

using zgame::Cjson;

namespace {
void StartSignIn(const char* command, bool link) {
  SendPlatformCommand(command);
  // Kept until the answer arrives, because loginCB is the same for logins and links.
  g_isLinkAcc = link;
}

void SendLoginTime(int minutes) { SendPlatformCommand("loginTime", {{"loginTime", minutes}}); }
void Login_LoginTimerID1Callback(int64_t) { SendLoginTime(6); }
void Login_LoginTimerID2Callback(int64_t) { SendLoginTime(20); }
void Login_LoginTimerID3Callback(int64_t) { SendLoginTime(60); }

void StartLoginTimers() {
  // Converts minutes to milliseconds: 6 becomes 360000. The callback sends a fixed number of its
  // own, so a changed duration has to be changed in both places.
  const auto start = [](int number, int minutes, zgame::Name<int64_t> operation) {
    TimerManager_AddTimer(TimerManager_ID(g_TimerManager_OtherType, number), GetCurrServerTime() + minutes * 60000,
                          operation);
  };
  start(g_TimerManager_LoginTimeID1, 6, NAME(Login_LoginTimerID1Callback));
  start(g_TimerManager_LoginTimeID2, 20, NAME(Login_LoginTimerID2Callback));
  start(g_TimerManager_LoginTimeID3, 60, NAME(Login_LoginTimerID3Callback));
}

std::string AppleCredential(const Cjson& facts) {
  Cjson credential = Cjson::Create();
  credential.SetValueStr("id_token", facts.GetValueStr("identityToken"));
  credential.SetValueStr("authorization_code", facts.GetValueStr("authorizationCode"));
  credential.SetValueStr("bundle_id", kAppStoreBundleID);
  return credential.toString();
}

// The account that the player has used to sign in. `type` is empty if the game doesn't know the social platform.
struct PlatformAccount {
  std::string type, userID, credential;
  // The form stored as the account name, for example "facebook:123". The comparisons with the
  // stored account rely on it.
  std::string name() const { return type + ":" + userID; }
};
// For an unknown channel everything stays empty, and the callers test `type` or the single fields.
// The credential for Apple isn't a plain token but a JSON text with three values.
PlatformAccount ReadPlatformAccount(const Cjson& facts) {
  const std::string channel = facts.GetValueStr("channelId"), user = facts.GetValueStr("userId");
  if (channel == "apple") return {channel, user, AppleCredential(facts)};
  if (channel != "googleplus" && channel != "facebook" && channel != "twitter" && channel != "vk") return {};
  if (channel == "vk") g_vkidPicUrl = facts.GetValueStr("vkPicUrl");
  return {channel, user, facts.GetValueStr("token")};
}
void RememberUserID(const PlatformAccount& account) {
  if (account.type == "facebook") g_fbUserID = account.userID;
  if (account.type == "twitter") g_twitterUserID = account.userID;
  if (account.type == "vk") g_vkidUserID = account.userID;
}

// ---- Linking a guest's city to an account

void LogInWith(const PlatformAccount& account) {
  // No password, above all not the guest's: the next login signs in with the social platform to get one.
  SetAccountInfo({account.type, account.name(), "", GetAccountInfo().openID, 0});
  // Saved before the logout, so that the next login finds the new account even if the game is
  // closed in between.
  SaveGameRecord();
  Gamelogic_Logout();
}

// Asks twice before the guest's session is given up: the first dialog offers the other account,
// the second confirms it. Closing the first calls Login_PlatformLoginOut. The lambdas copy the
// account because the dialogs outlast this call.
void OfferOtherAccount(const PlatformAccount& account) {
  const std::string title = GetGameTextChar("LC_COMMON_sever_restart_title");
  MessageBox_CreateTwo(
      GetGameTextChar(account.type == "vk" ? "LC_ALERT_Binding_VK_account_failed" : "LC_ALERT_Binding_account_failed"),
      title, GetGameTextChar("LC_COMMON_Ui_Close"), Login_PlatformLoginOut, GetGameTextChar("LC_EVENT_Version_Off_Button_4"),
      [=] {
        MessageBox_Ask(GetGameTextChar("LC_ALERT_Bind_account_login"), "LC_COMMON_sever_restart_title", "LC_COMMON_Ok",
                       [=] { LogInWith(account); });
      });
}

void OnBindReply(const PlatformAccount& account, int64_t guest, const std::string& body) {
  // Ignore the response if another player has logged in since the request, or if the social platform is unknown.
  if (guest != GetUID() || account.type.empty()) return;
  const Cjson reply = Cjson::Create(body);
  // An invalid response must not count as success.
  if (!reply || !reply.FindValue("code")) {
    MessageBox_CreateOne(GetGameTextChar("LC_COMMON_CANT_CONNECT_SERVER_NOTICE"),
                         GetGameTextChar("LC_COMMON_splash_hint_2_title"), GetGameTextChar("LC_COMMON_Ok"));
    return;
  }
  const std::string token = reply.GetValueStr("token");
  // An error response can bring a new token too, so this comes before the check of the code. An
  // empty one must not erase the current token.
  if (!token.empty()) s_GameServerPath.m_token = token;
  // After a double tap, the second request fails because the first one has linked the account.
  if (reply.GetValueInt("code") != 0 && GetGameRecordConf("account") == account.name()) return;
  if (reply.GetValueInt("code") != 0) return OfferOtherAccount(account);
  g_isGuestAcc = false;
  SetGameRecordConf("accounttype", account.type);
  SetGameRecordConf("account", account.name());
  // The credential serves as the password, as in Login_CallBack, so the stored record matches a
  // direct sign-in with this account.
  SetGameRecordConf("pwd", account.credential);
  SetGameRecordConf(RecordKey::guest, "");  // the guest's city now belongs to the linked account
  SaveGameRecord();
  for (const char* page : {"UI/bindAcc", "UI/channelSelect"}) UI_ClosePageLayerByName(page);
  Player_Changed();
}

void OnSignInAnswer(const Cjson& answer) {
  WaitingConnnect_End();
  // A result other than 0 means success. The rest of the function handles a failed sign-in.
  if (answer.GetValueInt("result") != 0) return g_isLinkAcc ? Login_LinkAcc() : Login_CallBack();
  if (!g_isLinkAcc) {
    // If the player has already continued with the stored account, choosing another one would end the session.
    if (GetGameLogicManager().GetCurrentStateType() != enGameState_Logo) return;
    gamestate_LogoShowBtn();
    Login_ChannelMainSelect();
  }
  MessageBox_CreateOneWithType(MSG_SEP_TYPE_HELPSHIFT,
                               GetGameTextChar(Util_IsXsolla() ? "LC_COMMON_Link_failed_VK" : "LC_COMMON_Link_failed"),
                               GetGameTextChar("LC_COMMON_splash_hint_1_title"), GetGameTextChar("LC_COMMON_Ok"));
}
}  // namespace

Kept<bool> g_isLinkAcc(false);
Kept<bool> g_isGuestAcc(true);
Kept<std::string> g_fbUserID, g_twitterUserID, g_vkidUserID, g_vkidPicUrl;

void Login_FBLogin(bool link) { StartSignIn("facebooklogin", link); }
void Login_GoogleLogin(bool link) { StartSignIn("googlepluslogin", link); }
void Login_VKIDLogin(bool link) { StartSignIn("vkidlogin", link); }
void Login_TwitterLogin(bool link) { StartSignIn("twitterlogin", link); }
void Login_AppleLogin(bool link, std::string_view userIdentifier, std::string_view idToken, std::string_view authCode) {
  SendPlatformCommand("SignInWithApple", {{"userIdentifier", userIdentifier}, {"IDToken", idToken}, {"AuthCode", authCode}});
  g_isLinkAcc = link;
}

void Login_CallBack() {
  WaitingConnnect_End();
  const int scene = GetGameLogicManager().GetCurrentStateType();
  // The player has already continued as a guest.
  if (scene != enGameState_Logo && GetAccountInfo().type == "anonymous") return;
  g_isGuestAcc = false;
  // The timers start in each scene that gets here, but the account is changed just in the logo and
  // download states.
  StartLoginTimers();
  if (scene != enGameState_Logo && scene != enGameState_Download) return;

  const Cjson facts = PlatformFacts();
  const PlatformAccount signedIn = ReadPlatformAccount(facts);
  AccountInfo account = GetAccountInfo();
  // Missing facts keep the stored values, so an unknown platform doesn't erase the account.
  if (!signedIn.type.empty()) account.type = signedIn.type;
  if (!signedIn.userID.empty()) {
    // Must compare before the new name is stored. If "facebook:1" was stored and "facebook:2" has
    // signed in, the old password belongs to another account and is cleared; for the same account
    // it stays unless a new credential replaces it below.
    if (account.account != signedIn.name()) account.password.clear();
    account.account = signedIn.name();
    RememberUserID(signedIn);
  }
  if (!signedIn.credential.empty()) account.password = signedIn.credential;
  const std::string device = facts.GetValueStr("deviceID");
  if (!device.empty()) account.openID = device;
  SetAccountInfo(account);
  // In the logo state, the game continues now, or after the announcement. In the download state, it has already continued.
  if (scene == enGameState_Logo) gamestate_logo_OnEnter();
}

void Login_LinkAcc() {
  const PlatformAccount account = ReadPlatformAccount(PlatformFacts());
  RememberUserID(account);
  Cjson request = Cjson::Create();
  request.SetValueStr("token", s_GameServerPath.m_token);
  // For an unknown platform the name is empty instead of a colon without a type. The request still
  // goes out, but OnBindReply ignores its response.
  request.SetValueStr("username", account.type.empty() ? "" : account.name());
  request.SetValueStr("pwd", account.credential);
  request.SetValueStr("appid", account.type == "vk" ? kVKAppID : "");
  request.SetValueInt("link", 1);
  request.SetValueInt("user_id", GetUID());
  request.SetValueInt("enter_type", 0);
  // The callback holds the account and the user ID of this moment, because the player may have
  // changed by the time the response arrives. OnBindReply compares the ID with the current one.
  zgame::Http_Post(
      m_curUseHttpData->httpUrl + "bind", request.toString(),
      [account, guest = GetUID()](const zgame::HttpAnswer& answer) { OnBindReply(account, guest, answer.body); });
}

std::string Login_GetThirdName() { return PlatformFacts().GetValueStr("userName"); }

void Util_RefreshThirdUserName() {
  WaitingConnnect_Start();
  SendPlatformCommand("RefreshThirdUserName");
}

MODULE(Account, PlatformLogin) { OnPlatformCommand("loginCB", OnSignInAnswer); }
