#pragma once
#include <cstdint>
#include <string>
#include <string_view>

#include "Enum/Login.h"
#include "host/Kept.h"

namespace zgame {
class Cjson;
}

// The login portal is a web service that checks the account and returns the gateway of the game server. If the portal
// doesn't respond, the game tries its next address. After several failures in a row, it asks the player whether to try
// again.

struct HttpData {
  std::string httpUrl;        // the address in use; requests append "auth", "bind" or others
  int serverID = 0;           // the server for a new guest
  int usedUrlTableIndex = 0;  // the row in s_httpUrlTable, starting at 1; 0 for none
};
extern Kept<HttpData> m_curUseHttpData;

struct GameServerPath {
  std::string m_ip;
  int m_port = 0;
  std::string m_token;         // the session token; must not be logged
  bool m_bHasGetPath = false;  // the gateway is known
};
extern GameServerPath s_GameServerPath;

extern std::string m_device_id;  // the device's ID, as sent to the portal
extern int64_t m_userId;         // the user ID of the last authentication

// Chooses the address of the portal: the last one that worked, or with G_SELECET_STATE_RETRY the next one. Counts retries.
void Login_SelectHttpByLocal(int mode = G_SELECET_STATE_FIRSTENTER);
extern Kept<std::string> s_Current_Local;  // the region of this client: "us", "cn", "fa" or "global"
std::string Login_GetCurrentLocal();       // determines the region again and returns it
constexpr int kMostRetries = 2;            // after more retries, the game asks the player or continues without the response
void Login_RetryTimeAdd();
void Login_RestRetryTime();
int Login_GetRetryTime();
std::string Login_GetLoginLocal();  // "GP" at the live portal, "Test" at any other

// Authenticates the account at the portal. The response continues the login.
void Login_CreateHttpConnect();
void Login_RetryCreateHttpConnect();  // authenticates again with the portal's next address
// Uses the address in this row of s_httpUrlTable; 0 for the address in use.
void Login_RetryCreateHttpConnectUseUrlIndex(int urlIndex);

// After 20 s without a response, the request ends. The game tries the portal's next address, or asks the player.
void Login_SetCreateHttpTimeOut(int request);  // starts the timeout for an HTTP request
void Login_StopCreateHttpTimeOut();            // stops the timeout: the request waits without a limit
void Login_CreateHttpTimeOutCallBack();        // runs at the timeout

// These functions choose the gateway in s_GameServerPath: the one that the portal has returned, or a proxy to it that
// belongs to the portal address in use. Login_SelectNextLink tries all proxies.
bool Login_GetServerPath(const zgame::Cjson& reply);       // reads the portal's response; true: token and gateway are known
bool Login_SaveNetProxyList(const zgame::Cjson& proxies);  // stores the proxies; returns false if there are none
bool Login_SelectNetProxyList();                           // chooses the gateway again; returns whether it is a proxy
void Login_SetDefaultServerPath();                         // chooses the gateway without a proxy
bool Login_SaveFaProxySetting(const zgame::Cjson& proxies);  // stores the only proxy of the Persian edition
void Login_SetUpFaProxy();
void Login_SelectNextLink();  // switches to the next proxy or back to the gateway, if there is any proxy
void Login_SendTimeEvetToTD(std::string_view detail);  // reports a failure during the login to the analytics service

// The kingdom and role for the next login, as chosen by the player. User ID 0 creates a new role in that kingdom. If a login
// fails and the player gives up, the next login uses the last role again.
void Login_GiveUp();  // clears this choice and logs out
int GetSelectServerID();
void SetSelectServerID(int serverId);
int64_t GetSelectUserID();
void SetSelectUserID(int64_t userId);
