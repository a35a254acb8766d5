#pragma once
#include <cstdint>

#include "UISystem/Changed.h"
#include "host/Held.h"

namespace protocol {
class MonumentDetailInfo;
}

// Data of the royal city in the middle of a kingdom's map: its holder and the state of the war.
Held<protocol::MonumentDetailInfo> Olympus_Msg_GetOlympusDetail();  // for the kingdom in view; empty until received
void Olympus_Msg_SetOlympusDetail(Held<protocol::MonumentDetailInfo> city);
extern Changed RoyalCity_Changed;

bool Olympus_Msg_CheckIsPresident(int64_t userID);
// Return whether this user may cast the skills of the king or the god lord. Always false while the map shows another kingdom
// than the one where the player's city is.
bool Olympus_Msg_CheckCanUsePresidentSkill(int64_t userID);
bool Olympus_Msg_CheckCanUseGodLordSkill(int64_t userID);

void Olympus_Msg_SetOlympusWarStatus(int status);  // MONUMENT_STAT_...; stored in the map manager
void Olympus_Msg_SetOlympusOverallMap();           // shows the holder on the overall map
void Olympus_Msg_ReqForMOUNUMENT_Detail(int serverID);
