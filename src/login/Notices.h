#pragma once
#include <cstdint>

// Settings that the server sends at the login, and notices for the player.

extern bool g_isUseRetrieveAccount;
extern int64_t g_FirstWeekEventExpiredMsec;  // server time in ms when the event of the first week ends
