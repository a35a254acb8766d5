#pragma once
#include <cstdint>

#include "host/Kept.h"

namespace protocol {
class BatchSyncUserShowInfoReq;
}

// What the server tells of the player's account, after a login as while he plays. A message with a whole list takes the
// place of what was known, one with a single record changes that record; then the pages that show it are repainted.

extern Kept<bool> g_bGetBuildInfoMsg;  // a list of buildings has arrived since the game started
extern bool g_isOpenSecondProg;        // the player may build two things at once

// Where players are, and how they look now. The answer opens what the request's type says, once.
void CommMsg_AskForPlayers(const protocol::BatchSyncUserShowInfoReq& request);

// A CLIENT_SWITCH_ is open unless the server has closed it.
int GetClientSwitchValueByKey(int key);

// War between servers. Who invades another server is sent home at the return time, in server milliseconds.
extern int64_t g_ZVZReturnTime;
extern int g_InvaderBackType;  // how he relocates then
extern int g_ZVZPreviewTime;   // days for which the invasion is announced
