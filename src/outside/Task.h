#pragma once
#include "UISystem/Changed.h"
#include "host/Held.h"

namespace protocol {
class ChapterMissionList;
class ProExchangeStoreList;
}

// The player's tasks: the tasks of the city, the chapters of the story, and the missions of the first seven days.
extern Changed Tasks_Changed;  // the tasks of the city and the chapters

int Task_List_GetCurrRecommendTaskID();  // 0 for none

enum : int { kNoTasks = 0, kTasksToDo = 1, kTaskRewards = 2 };
int Task_NeedShowBillBoardFloat();
constexpr int g_Task_List_Task2 = 2;  // the list with the tasks of the city
void Task_Detail_OpenSwitchDetailPage(int list = 0, int tab = 0);

Held<protocol::ChapterMissionList> Task_Detail_GetChapterDetail();  // empty until received

// The items for which the player can exchange the points of the first seven days.
void Task_SetSevenDaysExchangeList(Held<protocol::ProExchangeStoreList> list);
Held<protocol::ProExchangeStoreList> Task_GetSevenDaysExchangeList();
void Task_Detail_RefreshCurrActive7DaysTab();

void Task_Detail_PerClear();
void Task_List_PerClear();
void Task_SevenDaysMissions_PerClear();
