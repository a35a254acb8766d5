#pragma once
#include <cstdint>

#include "host/Kept.h"

namespace protocol {
class BatchSyncUserShowInfoReq;
}

// Stores what the server sends about the player's account, after the login and during the game. A message with a full list
// replaces the stored data, one with a single record changes only this record. Then the pages that show the data are
// refreshed.

extern Kept<bool> g_bGetBuildInfoMsg;  // a list of buildings has arrived since the game started
extern bool g_isOpenSecondProg;        // the second build queue is open

// Requests the positions and current names of players. The type of the request decides what its response opens.
void CommMsg_AskForPlayers(const protocol::BatchSyncUserShowInfoReq& request);

// A CLIENT_SWITCH_ is open unless the server has closed it.
int GetClientSwitchValueByKey(int key);

// The kingdom war. Players who have invaded another kingdom must return at this server time, in ms.
extern int64_t g_ZVZReturnTime;
extern int g_InvaderBackType;  // how these players are relocated
extern int g_ZVZPreviewTime;   // how many days before an invasion it is announced
