#pragma once
#include "UISystem/UIManager.h"
#include "host/Held.h"

namespace protocol {
class LivableBuff;
class LivableInfo;
}  // namespace protocol

// The event in which players vote for the best kingdoms to live in. Each vote costs a ballot.
void EventHeavenVote_OpenPage();  // does nothing until the votes have been received
void EventHeavenVote_Refresh(const Page& page = {});
void EventHeavenVote_InfoAck(Held<protocol::LivableInfo> info);
void EventHeavenVote_VoteAck();

inline constexpr int g_EventHeavenVote_VoteItemID = 4185;  // the ballot

// The buffs that the votes give to the player's home kingdom, and those of another kingdom.
extern Held<protocol::LivableBuff> g_EventHeavenVote_MyServerBuffsInfo, g_EventHeavenVote_ServerBuffsInfo;
