#pragma once
#include <cstdint>

#include "UISystem/Changed.h"
#include "host/Held.h"

namespace protocol {
class MonumentDetailInfo;
}

// What the server tells of the royal city in the middle of each of its maps: who holds it, and how the war for it stands.
Held<protocol::MonumentDetailInfo> Olympus_Msg_GetOlympusDetail();  // of the map in view; empty until the server has told
void Olympus_Msg_SetOlympusDetail(Held<protocol::MonumentDetailInfo> city);
extern Changed RoyalCity_Changed;

bool Olympus_Msg_CheckIsPresident(int64_t userID);
// These cast their skills only on the map of the server on which their own city stands.
bool Olympus_Msg_CheckCanUsePresidentSkill(int64_t userID);
bool Olympus_Msg_CheckCanUseGodLordSkill(int64_t userID);

void Olympus_Msg_SetOlympusWarStatus(int status);  // MONUMENT_STAT_..., for the map
void Olympus_Msg_SetOlympusOverallMap();           // shows its owner on the overall map
void Olympus_Msg_ReqForMOUNUMENT_Detail(int serverID);
