#pragma once
#include <cstdint>
#include <string>
#include <vector>

#include "core/GameRecord.h"
#include "host/Kept.h"

// Where this build finds the login portal, and the IDs under which outside services know the game.

// One way to the portal. Base addresses end in "/".
struct PortalRow {
  std::string url;
  std::string iso;      // the region that it serves; "global" serves all
  std::string proxyIP;  // the host whose gate proxy belongs to it
};
extern Kept<std::vector<PortalRow>> s_httpUrlTable;
extern Kept<PortalRow> s_httpUrlDataFa;  // the only way of the Persian edition

extern Kept<std::string> m_httpUrl;  // the default portal; the store's reviewers are sent to another
extern Kept<std::string> m_GPUrl;    // the live portal

// Sends every login to one portal: the practice server, a developer's own.
void Login_UsePortal(const std::string& address);

// For developers: log in as any user of a test server.
extern Kept<bool> g_accountTest;
extern Kept<int64_t> g_accountUserID;
extern Kept<int> m_ServerID;

// The account with which a store's reviewers play.
AccountInfo ReviewAccount();

inline constexpr char kVKAppID[] = "10000000";
inline constexpr char kAppStoreBundleID[] = "example.game";
inline constexpr char kPaymentStation[] = "https://pay.example";  // of the Xsolla edition
inline constexpr char kTestNetwork[] = "http://192.168.";         // portals whose purchases are no real ones
inline constexpr char kGooglePlayListing[] = "https://store.example/game";

// The analytics service
inline constexpr char TA_SERVER_URL[] = "https://analytics.example/";
inline constexpr char TA_APP_ID[] = "00000000000000000000000000000001";  // live servers
inline constexpr char TEST_TA_APP_ID[] = "00000000000000000000000000000002";
