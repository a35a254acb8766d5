#pragma once
#include "event/EventPage.h"

namespace protocol {
class AllianceMissionInfo;
}

// The alliance's commission: each member works on one mission at a time, all fill chests together, and in the end the best
// alliances rise to a higher level.
void EventUnion_Req(const EventRecord& event = {});  // opens its page
Held<protocol::AllianceMissionInfo> EventUnion_GetAllianceMission();
bool EventUion_IsMissionFinish();  // his own
bool EventUnion_HasRedPoint();     // he can choose and take what the chests hold
void EventUnion_Clear();

// While the missions run
void EventUnion_Open();  // once they are over: the results

// The chests
void EventUnion_RequestRewardPage();
void EventUnion_OpenRewardPage();
void EventUnion_RefreshRewardItemPanel(int chest, int place);  // chooses one of the three items
void EventUnion_ConfirmRewards();

// The results
void EventUnion_RewardOpen();
void EventUnion_ReqRank(int kind);  // PERSON_RANK or ALLIANCE_RANK
