/*
 * Authenticates the account over HTTP and turns the response into a gateway for the game
 * connection. Login_SelectHttpByLocal must have put an address into m_curUseHttpData before
 * Login_CreateHttpConnect posts to it; OnReply then takes over. A usable response ends in
 * FinishAuthentication, which moves the login on to enLogin_Connect. A refusal ends in
 * ShowRefusal, while other failures and the timeout go through RetryOrAskPlayer. The gateway and
 * its proxies stay in `state`, so that Login_SelectNextLink can change the link without another
 * request.
 */
#include "login/Portal.h"

#include "Enum/Edition.h"
#include "UISystem/MessageBox.h"
#include "core/Analytics.h"
#include "core/Edition.h"
#include "core/GameRecord.h"
#include "core/Module.h"
#include "core/Number.h"
#include "core/PlatformCommand.h"
#include "core/PortalSettings.h"
#include "core/Session.h"
#include "core/Text.h"
#include "gamestate/Download.h"
#include "gamestate/Reconnect.h"
#include "host/Cjson.h"
#include "host/ZGUtils.h"
#include "login/AccountCentre.h"
#include "login/Connection.h"
#include "login/PlatformLogin.h"
#include "login/PortalRequest.h"
#include "login/Reports.h"

using zgame::Cjson;

namespace {
constexpr int kFirstRealServer = 4;  // smaller server IDs count as none

struct Gateway {
  std::string ip;
  int port = 0;
};
struct Proxy {
  std::string host, port;
};

struct State {
  int m_retries = 0;
  PortalRequest m_request;
  bool m_skipProxies = false;    // the portal address in use has no proxy to the gateway
  Gateway m_portalGateway;       // the gateway that the portal has returned
  std::vector<Proxy> m_proxies;  // to that gateway; at most one is for the portal address in use
  Proxy m_persianProxy;
  size_t m_link = 0;  // the link that Login_SelectNextLink has chosen: 0 for the gateway, then its proxies
};
Kept<State> state;

// The role for the next login. It is kept after a logout, because each switch to another role logs the player out.
struct Choice {
  int m_server = 0;
  int64_t m_user = 0;
};
Kept<Choice> choice;

bool IsInRegion(const PortalRow& row) { return row.iso == *s_Current_Local || row.iso == "global"; }

// With `retry`, the player can try again or give up. Without it, the only button gives up, because
// the portal has refused this account.
void AskPlayer(bool retry) {
  const std::string text = GetGameTextChar("LC_ALERT_Connect_Error_create_socket_failed");
  const std::string title = GetGameTextChar("LC_COMMON_splash_hint_1_title");
  const std::string ok = GetGameTextChar("LC_COMMON_Ok");
  if (retry) {
    MessageBox_CreateTwoWithType(MSG_SEP_TYPE_HELPSHIFT, text, title, GetGameTextChar("LC_COMMON_Cancel"), Login_GiveUp, ok,
                                 Login_RetryCreateHttpConnect);
    return;
  }
  MessageBox_CreateOneWithType(MSG_SEP_TYPE_HELPSHIFT, text, title, ok, Login_GiveUp);
}

// Each retry adds 1 to the count. Starting from 0, the game retries at 0, 1 and 2, and the fourth
// failure, at 3, asks the player. The count goes back to 0 before the question, but OK itself
// counts as a retry, so two automatic ones follow it.
void RetryOrAskPlayer() {
  if (state->m_retries <= kMostRetries) return Login_RetryCreateHttpConnect();
  state->m_retries = 0;
  AskPlayer(true);
}

// ---- The gateway

Proxy ReadProxy(const Cjson& entry) { return {entry.GetValueStr("proxy_ip"), entry.GetValueStr("proxy_port")}; }

bool UseGateway(const std::string& ip, int port) {
  s_GameServerPath.m_ip = ip;
  s_GameServerPath.m_port = port;
  s_GameServerPath.m_bHasGetPath = true;
  return true;
}
// An empty `host`, which ProxyHostInUse returns for none, matches no proxy, because a proxy
// without a host is rejected first.
bool UseProxy(const Proxy& proxy, const std::string& host) {
  if (proxy.host.empty() || proxy.port.empty() || proxy.host != host) return false;
  return UseGateway(proxy.host, ToInt(proxy.port));
}

std::string ProxyHostInUse() {
  const std::vector<PortalRow>& rows = *s_httpUrlTable;
  // The index can come from GetLastSucIndex, so it is checked against the table before it is used.
  // Row 0 means that no row is in use.
  const int row = m_curUseHttpData->usedUrlTableIndex;
  if (state->m_skipProxies || row < 1 || row > static_cast<int>(rows.size())) return "";
  return rows[row - 1].iso == "global" ? "" : rows[row - 1].proxyIP;
}

// ---- The authentication

// Reads a text from the response. Keeps the old value if it is missing or invalid, so that the player keeps the account.
void ReadIfPresent(std::string& value, const Cjson& reply, std::string_view key) {
  // A key for which GetValue yields a value, as it does for the proxy lists, isn't read as a text
  // and leaves `value` unchanged.
  const std::string text = reply.GetValue(key) ? "" : reply.GetValueStr(key);
  if (!text.empty()) value = text;
}

// `account` is a copy of what was sent, with the advertising ID in openID if there was one. It
// must be stored before Util_SendInfoToServer, which reads the stored account.
void FinishAuthentication(AccountInfo account, const Cjson& reply) {
  ReadIfPresent(account.account, reply, "account");
  ReadIfPresent(account.password, reply, "pwd");
  if (reply.FindValue("user_id")) account.uid = reply.GetValueInt("user_id");
  const int server = static_cast<int>(reply.GetValueInt("server_id"));

  // For Apple, the password is a JSON text with both tokens. It is read after "pwd" has been
  // applied, so tokens in the response win. If it can't be parsed, the saved tokens stay.
  if (account.type == "apple") {
    const Cjson tokens = Cjson::Create(account.password);
    if (tokens) GameRecord_SaveAppleTokens({tokens.GetValueStr("id_token"), tokens.GetValueStr("authorization_code")});
  }
  SetAccountInfo(account);
  if (server > 0) SaveServerID(server);
  g_isGuestAcc = account.type == "anonymous";  // also if the social platform hasn't responded to the sign-in
  m_userId = account.uid;
  if (GetIsNewPlayer()) Util_TrackEventAndParam("NewPlayerEnterGameStart", "UserUID", m_userId);
  Util_SendAccount(m_userId);
  Util_SendInfoToServer(server, m_userId, "auth");
  // The next first attempt starts at this row. A retry has set the saved row to 0, so it must be
  // written again here.
  SaveLastSucIndex(m_curUseHttpData->usedUrlTableIndex);
  SaveGameRecord();
  Login_SetStep(enLogin_Connect);
}

void ShowRefusal(const std::string& code, const std::string& account) {
  Login_SendTimeEvetToTD("CHTO_" + code + "_" + account);
  SendPlatformCommand("logout");
  GameRecord_SaveAppleTokens({});
  AskPlayer(false);
}

void OnReply(const AccountInfo& account, const zgame::HttpAnswer& answer) {
  Util_DebugShowCurProtocolName("auth http respond");
  // An empty body is retried with the Apple tokens kept. The other failures clear them before the
  // retry.
  if (answer.body.empty()) {
    Login_SendTimeEvetToTD("CHTON_" + account.account + "_" + std::to_string(answer.status) + "_" + answer.statusText);
    return RetryOrAskPlayer();
  }
  std::string error;
  const Cjson reply = answer.status == 200 ? Cjson::Create(answer.body) : Cjson();
  if (answer.status != 200) {
    error = "status:" + answer.statusText;
  } else if (!reply) {
    error = "CjsonNull";
  } else {
    const bool hasGate = Login_GetServerPath(reply);
    // Success needs a gateway and a code that isn't positive. Of the positive codes, "422" clears
    // the saved server and retries, "5020" retries without a report, and the others end in
    // ShowRefusal, which offers no retry.
    error = reply.GetValueStr("code");
    const bool refused = ToNumber(error) > 0;
    if (hasGate && !refused) return FinishAuthentication(account, reply);
    if (refused && error != "422" && error != "5020") return ShowRefusal(error, account.account);
    if (error == "422") SaveServerID(0);
  }
  GameRecord_SaveAppleTokens({});
  if (error != "5020") Login_SendTimeEvetToTD("CHTO_" + error + "_" + account.account);
  RetryOrAskPlayer();
}

struct LoginTarget {
  int server = 0;
  int64_t user = 0;
};
// The test account comes first, then a new guest, then the player's choice. A chosen role is sent
// without its server: the choice {12, 900} gives {0, 900}, while {12, 0} gives {12, 0} for a new
// role there.
LoginTarget ChooseLoginTarget(const AccountInfo& account) {
  LoginTarget target;
  if (g_accountTest) {
    target = {m_ServerID, g_accountUserID};
  } else if (account.type == "anonymous" && account.uid == 0) {
    target = {m_curUseHttpData->serverID, 0};
  } else if (choice->m_server && choice->m_user) {
    target = {0, choice->m_user};
  } else {
    target = {choice->m_server, 0};
  }
  // Smaller IDs are sent as 0, and the saved server is cleared with them: {3, 0} becomes {0, 0}.
  // This also happens when just a user is requested.
  if (target.server >= kFirstRealServer) return target;
  SaveServerID(0);
  return {0, target.user};
}
}  // namespace

Kept<HttpData> m_curUseHttpData;
Kept<std::string> s_Current_Local{"cn"};
GameServerPath s_GameServerPath;
std::string m_device_id;
int64_t m_userId = 0;

// The first attempt uses the saved row, and a retry moves on from the row in use. The Persian
// edition has one fixed address, as has Xsolla if the table has rows; their retries are counted
// but use the same address again.
void Login_SelectHttpByLocal(int mode) {
  HttpData& use = *m_curUseHttpData;
  use.serverID = choice->m_server > 0 ? choice->m_server : GetServerID();
  if (use.serverID > 0 && use.serverID < kFirstRealServer) use.serverID = 0;
  const bool retry = mode == G_SELECET_STATE_RETRY;
  if (retry) Login_RetryTimeAdd();
  if (!retry) use.usedUrlTableIndex = GetLastSucIndex();

  const std::vector<PortalRow>& rows = *s_httpUrlTable;
  if (Util_IsPesiaVersion()) {
    use.httpUrl = s_httpUrlDataFa->url;
    return;
  }
  if (Util_IsXsolla() && !rows.empty()) {
    use.httpUrl = rows[0].url;
    return;
  }
  // This address stays if the table is empty, if it isn't the live portal or if no row fits the
  // region. Proxies are off for the early return below, so that a row used earlier can't select
  // one.
  use.httpUrl = *m_httpUrl;
  state->m_skipProxies = true;
  if (rows.empty() || *m_httpUrl != *m_GPUrl) return;

  const int count = static_cast<int>(rows.size());
  // With 4 rows, a retry after row 2 starts at 3 and passes over rows of other regions. After row
  // 4, the index 5 is out of range, so the search starts at 1 again. An index of 0 leads to row 1
  // in both modes.
  int row = use.usedUrlTableIndex + (retry ? 1 : 0);
  if (row < 1 || row > count) row = 1;
  while (row <= count && !IsInRegion(rows[row - 1])) ++row;
  state->m_skipProxies = row <= count && rows[row - 1].iso == "global";
  if (row > count) return;
  use.httpUrl = rows[row - 1].url;
  use.usedUrlTableIndex = row;
}

// Later checks win: the Persian edition gives "fa" even for a test account.
// Login_SelectHttpByLocal filters the rows by the stored region, so a change of region takes
// effect at its next call.
std::string Login_GetCurrentLocal() {
  std::string& region = *s_Current_Local;
  region = zgame::Device().language == "zh" || Util_IsBanShuVersion() ? "cn" : "us";
  if (g_accountTest) region = "global";
  if (Util_IsPesiaVersion()) region = "fa";
  return region;
}

void Login_RetryTimeAdd() { ++state->m_retries; }
void Login_RestRetryTime() { state->m_retries = 0; }
int Login_GetRetryTime() { return state->m_retries; }

std::string Login_GetLoginLocal() { return !m_GPUrl->empty() && *m_GPUrl == *m_httpUrl ? "GP" : "Test"; }

void Login_CreateHttpConnect() {
  AccountInfo account = GetAccountInfo();
  Util_DebugShowCurProtocolName("create auth http");
  // The new guest is stored before the request, so that a retry uses the same account instead of
  // creating another one.
  if (account.type == "none") {
    account = CreatetAnonymousAccountInfo();
    SetAccountInfo(account);
  }
  const Cjson facts = PlatformFacts();
  m_device_id = facts.GetValueStr("deviceID");
  const std::string advertisingID = facts.GetValueStr("adid");
  // This changes the local copy only. FinishAuthentication stores it if the login succeeds.
  if (!advertisingID.empty()) account.openID = advertisingID;
  const LoginTarget target = ChooseLoginTarget(account);

  Cjson body = Cjson::Create();
  body.SetValueInt("action_type", g_accountTest ? ACCOUNT_ACTION_TEST : AUTH_ACTION_LOCAL);
  body.SetValueStr("username", account.account);
  body.SetValueStr("pwd", account.password);
  body.SetValueStr("device_id", m_device_id);
  body.SetValueStr("open_udid", account.openID);
  body.SetValueInt("platform_id", Util_GetPlatform());
  body.SetValueStr("locale", Util_IsPesiaVersion() ? "fa" : "en");
  body.SetValueInt("ClientVersion", gamestate_getVersionCode());
  body.SetValueInt("GuideType", Util_IsPesiaVersion() ? 1 : 0);
  body.SetValueInt("user_id", target.user);
  body.SetValueInt("server_id", target.server);
  body.SetValueInt("mode", 0);
  body.SetValueStr("appid", account.type == "vk" ? kVKAppID : "");

  // The handler holds its own copy of `account`, so the response is applied to the account that
  // was sent, even if the stored one has changed meanwhile.
  state->m_request.Post(
      "auth", body, [account](const zgame::HttpAnswer& answer) { OnReply(account, answer); },
      Login_CreateHttpTimeOutCallBack);
}

void Login_RetryCreateHttpConnect() {
  // This clears the saved row only. The retry goes on from usedUrlTableIndex, so it still reaches
  // the next address.
  SaveLastSucIndex(0);
  Login_SelectHttpByLocal(G_SELECET_STATE_RETRY);
  Login_CreateHttpConnect();
  Login_SetStep(enLogin_HttpWaiting);
}

// Unlike Login_RetryCreateHttpConnect, this neither counts as a retry nor checks the row's region.
// A row outside the table is treated as 0.
void Login_RetryCreateHttpConnectUseUrlIndex(int urlIndex) {
  const std::vector<PortalRow>& rows = *s_httpUrlTable;
  if (urlIndex < 1 || urlIndex > static_cast<int>(rows.size())) urlIndex = 0;
  SaveLastSucIndex(urlIndex);
  if (urlIndex) {
    m_curUseHttpData->httpUrl = rows[urlIndex - 1].url;
    m_curUseHttpData->usedUrlTableIndex = urlIndex;
    state->m_skipProxies = rows[urlIndex - 1].iso == "global";
  }
  Login_CreateHttpConnect();
  Login_SetStep(enLogin_HttpWaiting);
}

void Login_SetCreateHttpTimeOut(int request) { state->m_request.Watch(request, Login_CreateHttpTimeOutCallBack); }
void Login_StopCreateHttpTimeOut() { state->m_request.StopTimeOut(); }
void Login_CreateHttpTimeOutCallBack() {
  state->m_request.End();
  Login_SendTimeEvetToTD("CreateHttpTimeOut");
  RetryOrAskPlayer();
}

bool Login_GetServerPath(const Cjson& reply) {
  const std::string token = reply.GetValueStr("token");
  // Without a token, the old gateway and proxies stay as they are.
  if (token.empty()) return false;
  s_GameServerPath.m_token = token;
  state->m_portalGateway.ip = reply.GetValueStr("gate_ip");
  const std::string port = reply.GetValueStr("gate_port");
  // A response without a port keeps the last one, whereas the IP is replaced even by an empty
  // text.
  if (!port.empty()) state->m_portalGateway.port = ToInt(port);

  if (Util_IsPesiaVersion()) {
    Login_SaveFaProxySetting(reply.GetValue("FAProxy"));
    Login_SetUpFaProxy();
  } else {
    Login_SaveNetProxyList(reply.GetValue("net_proxy_list"));
    Login_SelectNetProxyList();
  }
  return s_GameServerPath.m_bHasGetPath;
}

bool Login_SaveNetProxyList(const Cjson& proxies) {
  state->m_proxies.clear();
  for (const Cjson& entry : proxies.Elements()) state->m_proxies.push_back(ReadProxy(entry));
  return !state->m_proxies.empty();
}

bool Login_SelectNetProxyList() {
  const std::string host = ProxyHostInUse();
  for (const Proxy& proxy : state->m_proxies)
    if (UseProxy(proxy, host)) return true;
  Login_SetDefaultServerPath();
  return false;
}

void Login_SetDefaultServerPath() {
  const Gateway& gate = state->m_portalGateway;
  // The old IP and port stay in place, so the flag must be cleared first: if the IP, port or token
  // is missing, Login_GetServerPath then returns false.
  s_GameServerPath.m_bHasGetPath = false;
  if (!gate.ip.empty() && gate.port && !s_GameServerPath.m_token.empty()) UseGateway(gate.ip, gate.port);
}

// The Persian proxy is tried once. If the connection fails, the game connects to the gateway itself.
bool Login_SaveFaProxySetting(const Cjson& proxies) {
  // With an empty list, Login_SelectNextLink can choose nothing but the gateway, so it leaves the
  // Persian proxy and doesn't come back to it.
  state->m_proxies.clear();
  const std::vector<Cjson> entries = proxies.Elements();
  state->m_persianProxy = entries.empty() ? Proxy() : ReadProxy(entries[0]);
  return !entries.empty();
}
void Login_SetUpFaProxy() {
  if (!UseProxy(state->m_persianProxy, s_httpUrlDataFa->proxyIP)) Login_SetDefaultServerPath();
}

// m_link only grows, and the remainder wraps it around. With gateway A and proxies B and C, calls
// starting from A at 0 give B, C and then A again. The link in use is skipped, so a single link
// that is already in use stays. If no link is usable, the loop doesn't run and nothing is divided
// by 0.
void Login_SelectNextLink() {
  std::vector<Gateway> links = {state->m_portalGateway};
  for (const Proxy& proxy : state->m_proxies) links.push_back({proxy.host, ToInt(proxy.port)});
  std::erase_if(links, [](const Gateway& link) { return link.ip.empty() || !link.port; });
  for (size_t i = 0; i < links.size(); ++i) {
    const Gateway& next = links[++state->m_link % links.size()];
    if (next.ip == s_GameServerPath.m_ip && next.port == s_GameServerPath.m_port) continue;
    UseGateway(next.ip, next.port);
    return;
  }
}

// The event name is the same for timeouts, refusals and invalid responses; `detail` tells them
// apart. Code "7" for account "g1" is reported as "CHTO_7_g1", and an empty body starts with
// "CHTON_".
void Login_SendTimeEvetToTD(std::string_view detail) {
  if (detail.empty()) return;
  const int64_t user = Util_GetAccountID();
  Util_TrackEventAndParam("LoginTimeOut" + Util_GetNetType(), user > 0 ? std::to_string(user) : "unknown", detail);
}

void Login_GiveUp() {
  g_isChannelSelect = true;  // otherwise the same login would start again and fail
  *choice = {};
  Gamelogic_Logout();
}
int GetSelectServerID() { return choice->m_server; }
void SetSelectServerID(int serverId) { choice->m_server = serverId; }
int64_t GetSelectUserID() { return choice->m_user; }
void SetSelectUserID(int64_t userId) { choice->m_user = userId; }

MODULE(Account, Portal) {
  // The request must end before `state` is overwritten: its IDs would be lost, and the response or
  // timeout could still arrive after the reset. `choice` isn't reset here.
  state->m_request.End();
  *state = {};
  s_GameServerPath = {};
  m_device_id.clear();
  m_userId = 0;
  SetReviewAccount(ReviewAccount());
}
