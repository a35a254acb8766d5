#pragma once
#include "UISystem/Changed.h"
#include "host/Held.h"

namespace protocol {
class ChapterMissionList;
class ProExchangeStoreList;
}

// The player's quests, the chapters of his story, and the missions of his first seven days.
extern Changed Tasks_Changed;  // quests and chapters

int Task_List_GetCurrRecommendTaskID();  // 0 for none

enum : int { kNoTasks = 0, kTasksToDo = 1, kTaskRewards = 2 };
int Task_NeedShowBillBoardFloat();
constexpr int g_Task_List_Task2 = 2;  // the list of daily tasks
void Task_Detail_OpenSwitchDetailPage(int list = 0, int tab = 0);

Held<protocol::ChapterMissionList> Task_Detail_GetChapterDetail();  // none: the server hasn't told yet

// What the seven days' points can be exchanged for.
void Task_SetSevenDaysExchangeList(Held<protocol::ProExchangeStoreList> list);
Held<protocol::ProExchangeStoreList> Task_GetSevenDaysExchangeList();
void Task_Detail_RefreshCurrActive7DaysTab();

void Task_Detail_PerClear();
void Task_List_PerClear();
void Task_SevenDaysMissions_PerClear();
