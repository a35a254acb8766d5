#pragma once
#include <cstdint>

// Settings of the server and notices that come around the login.

extern bool g_isUseRetrieveAccount;
extern int64_t g_FirstWeekEventExpiredMsec;  // when the event of the first week ends
