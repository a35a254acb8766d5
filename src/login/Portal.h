#pragma once
#include <cstdint>
#include <string>
#include <string_view>

#include "Enum/Login.h"
#include "host/Kept.h"

namespace zgame {
class Cjson;
}

// The login portal, a web service: it checks the stored account and names the gate of the game server. When it doesn't
// answer, the next of its addresses is tried; after some failures in a row the player decides.

struct HttpData {
  std::string httpUrl;        // the base address in use, to which "auth", "bind", ... are appended
  int serverID = 0;           // where a new guest begins
  int usedUrlTableIndex = 0;  // the row of s_httpUrlTable, from 1; 0 for none
};
extern Kept<HttpData> m_curUseHttpData;

struct GameServerPath {
  std::string m_ip;
  int m_port = 0;
  std::string m_token;         // the session token; never in a log
  bool m_bHasGetPath = false;  // a gate is known
};
extern GameServerPath s_GameServerPath;

extern std::string m_device_id;  // as sent with the authentication
extern int64_t m_userId;         // of the last authentication

// Chooses the portal's address: the last one that answered, or the next one after it, which counts as a retry.
void Login_SelectHttpByLocal(int mode = G_SELECET_STATE_FIRSTENTER);
extern Kept<std::string> s_Current_Local;  // the region of this client: "us", "cn", "fa" or "global"
std::string Login_GetCurrentLocal();       // finds it anew
constexpr int kMostRetries = 2;            // in a row; the next failure asks the player, or does without the answer
void Login_RetryTimeAdd();
void Login_RestRetryTime();
int Login_GetRetryTime();
std::string Login_GetLoginLocal();  // "GP" at the live portal, "Test" at any other

// The authentication. Its answer moves the login on.
void Login_CreateHttpConnect();
void Login_RetryCreateHttpConnect();                         // at the next address
void Login_RetryCreateHttpConnectUseUrlIndex(int urlIndex);  // after the player chose a row

// A request that is silent for 20 seconds is given up, and the next address tried.
void Login_SetCreateHttpTimeOut(int request);  // from now on
void Login_StopCreateHttpTimeOut();            // or never, once this is called
void Login_CreateHttpTimeOutCallBack();        // the time is over

// The gate that s_GameServerPath names: the portal's own, or a proxy to it that belongs to the portal address in use.
bool Login_GetServerPath(const zgame::Cjson& reply);         // by the portal's answer; false: it leads nowhere
bool Login_SaveNetProxyList(const zgame::Cjson& proxies);    // what may be chosen from now on; false: nothing
bool Login_SelectNetProxyList();                             // chooses again; true when it is a proxy
void Login_SetDefaultServerPath();                           // the portal's own
bool Login_SaveFaProxySetting(const zgame::Cjson& proxies);  // the Persian edition has one proxy
void Login_SetUpFaProxy();
void Login_SelectNextLink();                           // another way to the game server, where the portal has named several
void Login_SendTimeEvetToTD(std::string_view detail);  // reports what went wrong

// What the player chose for the next login. A server without a role begins a new one there.
// Once he gives a login up that fails, the next one is his last role's again.
void Login_GiveUp();  // and logs out
int GetSelectServerID();
void SetSelectServerID(int serverId);
int64_t GetSelectUserID();
void SetSelectUserID(int64_t userId);
