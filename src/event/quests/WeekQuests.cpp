// An event with weekly quests.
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
  // Dereferences the detail without a check, so AskDetail has to stay among the asks below. The
  // list was emptied first, so repaints don't pile up rows.
  Points_AddBonuses(page, page.data().detail->info(), true);
  Quest_AddRows(page, page.type);
}
}  // namespace

MODULE(Events, WeekQuests) {
  // The same page lists bonuses and quests, but only claimable quests count for hasReward.
  Event_Is({SOLO_EVENT_WEEK_2},
           {.asks = {AskQuests, AskDetail}, .page = "UI/Event_Task_New", .paint = Paint, .hasReward = Quest_CanClaim});
}
