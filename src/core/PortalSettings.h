#pragma once
#include <cstdint>
#include <string>
#include <vector>

#include "core/GameRecord.h"
#include "host/Kept.h"

// The addresses of the login portal, and the IDs of the game in other services.

// An address of the login portal. It ends in "/".
struct PortalRow {
  std::string url;
  std::string iso;      // the region that uses this address; "global" for all regions
  std::string proxyIP;  // players who log in at this address reach the gateway through the proxy at this host
};
extern Kept<std::vector<PortalRow>> s_httpUrlTable;
extern Kept<PortalRow> s_httpUrlDataFa;  // the only address for the Persian edition

extern Kept<std::string> m_httpUrl;  // the default address; the reviewers of an app store get another one
extern Kept<std::string> m_GPUrl;    // the address of the live portal

// Makes all logins use one portal, such as the practice server or a developer's own.
void Login_UsePortal(const std::string& address);

// For developers: log in as any user of a test server.
extern Kept<bool> g_accountTest;
extern Kept<int64_t> g_accountUserID;
extern Kept<int> m_ServerID;

// Returns the account for the reviewers of an app store.
AccountInfo ReviewAccount();

inline constexpr char kVKAppID[] = "10000000";
inline constexpr char kAppStoreBundleID[] = "example.game";
inline constexpr char kPaymentStation[] = "https://pay.example";  // where players of the Xsolla edition pay
inline constexpr char kTestNetwork[] = "http://192.168.";         // has test portals, whose purchases aren't reported
inline constexpr char kGooglePlayListing[] = "https://store.example/game";

// The analytics service
inline constexpr char TA_SERVER_URL[] = "https://analytics.example/";
inline constexpr char TA_APP_ID[] = "00000000000000000000000000000001";  // for the live portal
inline constexpr char TEST_TA_APP_ID[] = "00000000000000000000000000000002";
