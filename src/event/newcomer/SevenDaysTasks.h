#pragma once
#include "Enum/Task.h"
#include "event/newcomer/SevenDays.h"
#include "protobuf/task3.pb.h"

// What the page of the seven days shows of one day.
using SevenDay = protocol::NewbieTaskDailyInfo;
const SevenDay& SevenDays_Day(int day);  // an empty one is closed
int SevenDays_Today();                   // the last day that has opened; 0 for none
inline bool IsOpen(const SevenDay& day) { return day.flag() == NEWBIE_DAILY_TASK_FLAG_OPEN; }

int SevenDays_StatusOf(const protocol::NewbieTaskDetail& task);                            // a TASK_STATUS_
std::vector<protocol::NewbieTaskDetail> SevenDays_TasksOf(const SevenDay& day, int type);  // what can be claimed first
bool SevenDays_CanClaim(const SevenDay& day);
bool SevenDays_CanClaim(const SevenDay& day, int type);
void SevenDays_Claim(int task);  // or buys what is offered

void SevenDays_PaintDonation(const EventPage& page);
