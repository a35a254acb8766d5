#pragma once
#include "UISystem/UIManager.h"
#include "host/Held.h"

namespace protocol {
class LivableBuff;
class LivableInfo;
}  // namespace protocol

// The vote on kingdoms: which are good to live in. A vote takes a ballot.
void EventHeavenVote_OpenPage();  // once the votes are known
void EventHeavenVote_Refresh(const Page& page = {});
void EventHeavenVote_InfoAck(Held<protocol::LivableInfo> info);
void EventHeavenVote_VoteAck();

inline constexpr int g_EventHeavenVote_VoteItemID = 4185;  // a ballot

// What the votes have brought the player's own kingdom, and the one in view.
extern Held<protocol::LivableBuff> g_EventHeavenVote_MyServerBuffsInfo, g_EventHeavenVote_ServerBuffsInfo;
