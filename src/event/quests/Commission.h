#pragma once
#include "event/EventPage.h"

namespace protocol {
class AllianceMissionInfo;
}

// The alliance commission, an event for the whole alliance. Each member works on one mission at a time, and all members fill
// the same chests. At the end, the best alliances move up a level.
void EventUnion_Req(const EventRecord& event = {});  // requests the missions, then calls EventUnion_Open
Held<protocol::AllianceMissionInfo> EventUnion_GetAllianceMission();
bool EventUion_IsMissionFinish();  // returns whether the player's own mission is finished
bool EventUnion_HasRedPoint();     // returns whether the player can claim the chests
void EventUnion_Clear();

// The missions
void EventUnion_Open();  // opens the page of missions, or the results if the missions have ended

// The chests
void EventUnion_RequestRewardPage();
void EventUnion_OpenRewardPage();
// Chooses one of the three items in a chest; both numbers start at 1.
void EventUnion_RefreshRewardItemPanel(int chest, int place);
void EventUnion_ConfirmRewards();

// The results
void EventUnion_RewardOpen();
void EventUnion_ReqRank(int kind);  // PERSON_RANK or ALLIANCE_RANK
