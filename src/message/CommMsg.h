#pragma once
#include <cstdint>

#include "host/Kept.h"

namespace protocol {
class BatchSyncUserShowInfoReq;
}

// Stores what the server sends about the player's account, during the login and the game. A message with a full list
// replaces the stored data, one with single records changes only these. Then the pages that show the data are refreshed.

extern Kept<bool> g_bGetBuildInfoMsg;  // a list of buildings has arrived since the game started
extern bool g_isOpenSecondProg;        // the second build queue is open

// Requests the current details of players, such as name and position. The type of the request decides what its response
// starts.
void CommMsg_AskForPlayers(const protocol::BatchSyncUserShowInfoReq& request);

// Returns CLIENT_SWITCH_VALUE_... for a CLIENT_SWITCH_... key. A switch is open unless the server has closed it.
int GetClientSwitchValueByKey(int key);

// The kingdom war. Players who have invaded another kingdom must return by this server time, in ms.
extern int64_t g_ZVZReturnTime;
extern int g_InvaderBackType;  // the KRELOCATE_TYPE_... for their return
extern int g_ZVZPreviewTime;   // how many days before an invasion it is announced
