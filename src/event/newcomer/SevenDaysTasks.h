#pragma once
#include "Enum/Task.h"
#include "event/newcomer/SevenDays.h"
#include "protobuf/task3.pb.h"

// Functions that the files of the seven-day event share.
using SevenDay = protocol::NewbieTaskDailyInfo;
const SevenDay& SevenDays_Day(int day);  // returns a closed day without tasks if there is none
int SevenDays_Today();                   // the last open day; 0 for none
inline bool IsOpen(const SevenDay& day) { return day.flag() == NEWBIE_DAILY_TASK_FLAG_OPEN; }

int SevenDays_StatusOf(const protocol::NewbieTaskDetail& task);  // returns a TASK_STATUS_... value
// Returns the day's tasks of a type, sorted by status with claimable tasks first.
std::vector<protocol::NewbieTaskDetail> SevenDays_TasksOf(const SevenDay& day, int type);
bool SevenDays_CanClaim(const SevenDay& day);
bool SevenDays_CanClaim(const SevenDay& day, int type);
void SevenDays_Claim(int task);  // also buys an offer

void SevenDays_PaintDonation(const EventPage& page);
