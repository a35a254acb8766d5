/*
 * Holds the portal addresses and the developers' login settings as Kept values with their
 * defaults. Login_UsePortal overwrites the addresses at run time.
 */
#include "core/PortalSettings.h"

// The build can set the account for the reviewers of an app store (-DREVIEW_ACCOUNT=... -DREVIEW_PASSWORD=...).
#ifndef REVIEW_ACCOUNT
#define REVIEW_ACCOUNT ""
// Gets a default only together with the account, so a build that sets REVIEW_ACCOUNT must set the
// password too, or it doesn't compile.
#define REVIEW_PASSWORD ""
#endif

namespace {
constexpr char kPortal[] = "https://portal.example/";

std::vector<PortalRow> Rows() {
  // The game record keeps the last successful address as a row number, so after a change of this
  // order a saved 2 means another address.
  return {
      {"https://proxy1.example/portal/", "us", "proxy1.example"},
      {"https://proxy2.example/portal/", "cn", "proxy2.example"},
      {"https://proxy3.example/portal/", "cn", "proxy3.example"},
      {kPortal, "global", "portal.example"},
  };
}
}  // namespace

Kept<std::vector<PortalRow>> s_httpUrlTable(Rows());
Kept<PortalRow> s_httpUrlDataFa({"https://proxyfa.example/portal/", "fa", "proxyfa.example"});
Kept<std::string> m_httpUrl(kPortal);
Kept<std::string> m_GPUrl(kPortal);

Kept<bool> g_accountTest(false);
Kept<int64_t> g_accountUserID(0);
Kept<int> m_ServerID(0);

void Login_UsePortal(const std::string& address) {
  // Replaces only the addresses: the region and proxy of each row stay as they were.
  for (PortalRow& row : *s_httpUrlTable) row.url = address;
  s_httpUrlDataFa->url = address;
  m_httpUrl = address;
  m_GPUrl = address;
}

AccountInfo ReviewAccount() { return {"anonymous", REVIEW_ACCOUNT, REVIEW_PASSWORD, "", 0}; }
