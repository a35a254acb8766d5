#include "event/quests/WeekQuests.h"

#include "Enum/DataFile.h"
#include "Enum/EventType.h"
#include "UISystem/ItemRow.h"
#include "core/Module.h"
#include "event/EventPage.h"
#include "event/Points.h"
#include "event/Quests.h"
#include "protobuf/draw3.pb.h"
#include "protobuf/event.pb.h"

namespace {
void Paint(const EventPage& page) {
  Say(page, "Detail", "LC_EVENT_EVENT_title_detail");
  const ListView list = UI_GetListView(page, "List");
  list.removeAllItems();
  Points_AddBonuses(page, page.data().detail->info());
  for (const protocol::TurntableQuest& quest : page.data().quests->quests()) {
    const zgame::DataRow data = GetGameData(DataFileTurntableQuest, quest.id());
    if (!data) continue;
    const Layout row = UI_AddRow(list, UI_GetNode(page, "Quest"));
    Write(row, "Text", Event_GetTaskDesc(data, quest));
    UI_ShowFirstItems(row, GetItemList(data.GetChar("AwardItem")), GetGameTextChar("LC_COMMON_Bonus"));
    Quest_ShowState(row, quest);
  }
}
}  // namespace

void Event_TaskNewOpen() { EventPage_Open(SOLO_EVENT_WEEK_2); }
void Event_TaskNewRefresh() { EventPage_Refresh(SOLO_EVENT_WEEK_2); }

MODULE(Events, WeekQuests) {
  Event_Is({SOLO_EVENT_WEEK_2},
           {.asks = {AskQuests, AskDetail}, .page = "UI/Event_Task_New", .paint = Paint, .hasReward = Quest_CanClaim});
}
