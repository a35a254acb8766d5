#include "event/quests/WeekQuests.h"

#include "Enum/EventType.h"
#include "core/Module.h"
#include "event/EventPage.h"
#include "event/Points.h"
#include "event/Quests.h"
#include "protobuf/event.pb.h"

namespace {
void Paint(const EventPage& page) {
  Say(page, "Detail", "LC_EVENT_EVENT_title_detail");
  UI_GetListView(page, "List").removeAllItems();
  Points_AddBonuses(page, page.data().detail->info(), true);
  Quest_AddRows(page, page.type);
}
}  // namespace

void Event_TaskNewOpen() { EventPage_Open(SOLO_EVENT_WEEK_2); }
void Event_TaskNewRefresh() { EventPage_Refresh(SOLO_EVENT_WEEK_2); }

MODULE(Events, WeekQuests) {
  Event_Is({SOLO_EVENT_WEEK_2},
           {.asks = {AskQuests, AskDetail}, .page = "UI/Event_Task_New", .paint = Paint, .hasReward = Quest_CanClaim});
}
