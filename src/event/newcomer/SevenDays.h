#pragma once
#include <cstdint>

#include <google/protobuf/repeated_field.h>

#include "event/EventPage.h"

namespace protocol {
class NewbieTaskDailyInfo;
class NewbieTaskDetail;
class ProRankInfo;
class SevenDayTaskListTotalInfo;
}  // namespace protocol

// An event of seven days. Each day opens new tasks, and all players donate together to unlock rewards.

// Tasks
using SevenDayTasks = google::protobuf::RepeatedPtrField<protocol::NewbieTaskDetail>;
void Event_SetSevenDaysMissions(Held<protocol::SevenDayTaskListTotalInfo> list);
void Event_SetSevenDaysListData(const google::protobuf::RepeatedPtrField<protocol::NewbieTaskDailyInfo>& days);
void Event_SevenDaysListUpdate(const SevenDayTasks& changed, int completion = 0, int flag = 0);
bool Event_CheckSevenDaysRedPoint();  // returns whether a task can be claimed
void Event_SevenDaysMissions_PerClear();
// Server time in ms when the tasks end, and when their rewards end; 0: not active.
extern int64_t g_EventSevenDaysTime, g_EventSevenDaysAwardTime;

// Donations
bool Event_CheckRedPoint();  // returns whether the player has earned a donation reward that is unclaimed or new
void Event_DonateAward();
void Event_DonateRank(const google::protobuf::RepeatedPtrField<protocol::ProRankInfo>& ranks);
