#pragma once
#include "host/Held.h"

namespace protocol {
class LivableBuff;
}

// The vote of a kingdom: whether it is good to live in.
inline constexpr int g_EventHeavenVote_VoteItemID = 4185;  // a ballot

// What the votes have brought the player's own kingdom, and the one in view.
extern Held<protocol::LivableBuff> g_EventHeavenVote_MyServerBuffsInfo, g_EventHeavenVote_ServerBuffsInfo;
