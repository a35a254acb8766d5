#include "outside/Task.h"

#include "Enum/DataFile.h"
#include "core/City.h"
#include "core/Host.h"
#include "core/LogoutCleanup.h"
#include "core/Module.h"
#include "host/AccountData.h"
#include "host/DataManager.h"
#include "host/Log.h"
#include "protobuf/shop2.pb.h"
#include "outside/NotAvailable.h"

using zgame::Note;

namespace {
struct State {
  Held<protocol::ProExchangeStoreList> m_sevenDays;
} state;

constexpr int kBuild = 1;  // a quest to have a building at a level
}  // namespace

// The quests stand in the order in which a city grows: the first building that isn't there yet.
int Task_List_GetCurrRecommendTaskID() {
  for (int i = 0; i < GetDataManager().GetDataSize(DataFileQuest); ++i) {
    const zgame::DataRow quest = GetDataManager().GetGameDataByIndex(DataFileQuest, i);
    if (quest.GetInt("INT_Type") == kBuild && GetBuildLevel(quest.GetInt("INT_Param1")) < quest.GetInt("INT_Param2"))
      return quest.GetInt("ID");
  }
  return 0;
}

int Task_NeedShowBillBoardFloat() { return Task_List_GetCurrRecommendTaskID() ? kTasksToDo : kNoTasks; }

void Task_Detail_OpenSwitchDetailPage(int, int) { NotAvailable(__func__); }

void Task_SetSevenDaysExchangeList(Held<protocol::ProExchangeStoreList> list) { state.m_sevenDays = list; }
Held<protocol::ProExchangeStoreList> Task_GetSevenDaysExchangeList() { return state.m_sevenDays; }
void Task_Detail_RefreshCurrActive7DaysTab() { Note(__func__); }

void Task_Detail_PerClear() { Note(__func__); }
void Task_List_PerClear() { Note(__func__); }
void Task_SevenDaysMissions_PerClear() { state = {}; }

MODULE(Pages, Task) {
  state = {};
  Logout_OnCleanUp(LogoutPlace::Task_Detail, Task_Detail_PerClear);
  Logout_OnCleanUp(LogoutPlace::Task_List, Task_List_PerClear);
  Logout_OnCleanUp(LogoutPlace::Task_SevenDaysMissions, Task_SevenDaysMissions_PerClear);
}
