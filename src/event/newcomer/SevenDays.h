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

// Seven days of tasks, which open one after another, and donations for which all players earn awards together.

// The tasks
using SevenDayTasks = google::protobuf::RepeatedPtrField<protocol::NewbieTaskDetail>;
void Event_SetSevenDaysMissions(Held<protocol::SevenDayTaskListTotalInfo> list);
void Event_SetSevenDaysListData(const google::protobuf::RepeatedPtrField<protocol::NewbieTaskDailyInfo>& days);
void Event_SevenDaysListUpdate(const SevenDayTasks& changed, int completion = 0, int flag = 0);
bool Event_CheckSevenDaysRedPoint();  // one can be claimed
void Event_SevenDaysMissions_PerClear();
extern int64_t g_EventSevenDaysTime, g_EventSevenDaysAwardTime;  // when the tasks and when their awards end; 0 for none

// The donations
bool Event_CheckRedPoint();  // an award can be claimed, or is new
void Event_DonateAward();
void Event_DonateRank(const google::protobuf::RepeatedPtrField<protocol::ProRankInfo>& ranks);
