#pragma once
#include <cstdint>

// Settings and notices that the server sends during the login.

extern bool g_isUseRetrieveAccount;
extern int64_t g_FirstWeekEventExpiredMsec;  // when the event of the first week ends
