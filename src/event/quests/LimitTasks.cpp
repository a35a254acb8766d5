// An event with tasks that the server counts and rewards by itself. Some tasks are rewarded only a few times.
#include <algorithm>

#include "Enum/DataFile.h"
#include "Enum/EventType.h"
#include "core/Module.h"
#include "event/EventPage.h"
#include "event/ItemLines.h"
#include "event/Points.h"
#include "protobuf/event.pb.h"

using protocol::EventTask;

namespace {
constexpr Color kLeft{0x63, 0x43, 0x33}, kNoneLeft{0xa2, 0x23, 0x23};

void AddTask(const Node& page, const EventTask& task, const zgame::DataRow& data) {
  const Layout row = UI_AddRow(UI_GetListView(page, "List"), UI_GetNode(page, "Task"));
  // A limit of 0 means that the task has no limit. With a limit of 3, one completion leaves 2 and
  // the row shows "2/3"; five completions would give -2, which is raised to 0.
  const int limit = data.GetInt("Limit"), left = std::max(0, limit - task.curfinish());
  // Without a limit, left is 0 too, so the limit must be tested as well. A done task shows its
  // mark instead of the text for a used-up one.
  const bool done = task.status() == 1, isUsedUp = limit > 0 && !left && !done;
  Say(row, "Text", data.GetChar("Desc"), {data.GetInt("Score")});
  Say(row, "AwardTitle", "LC_OTHER_Reward_Title");
  Say(row, "LeftTitle", "LC_EVENT_Constellation_task_Number");
  Write(row, "Left", std::to_string(left) + "/" + std::to_string(limit));
  UI_GetText(row, "Left").setTextColor(isUsedUp ? kNoneLeft : kLeft);
  // Hides the counter of an unlimited task, which would otherwise read "0/0".
  for (const char* control : {"LeftTitle", "Left"}) Show(row, control, limit > 0);
  Say(row, "State", isUsedUp ? "LC_OTHER_PrizeCenter_Tips3" : "LC_EVENT_Daily_recharge_btn_4");
  Show(row, "State", !done);
  Show(row, "Done", done);
  Show(row, "Mask", done);
  ItemLines_Show(page, row, GetItemList(data.GetChar("AwardItem")), {"Mask"});
}

// Adds the heading first, even if no task follows it. Tasks without a data row are skipped, and
// the others appear only if having a limit matches the argument. Paint calls this once for each
// kind, so no task is listed twice.
void AddTasks(const Node& page, std::string_view title, Control head, const protocol::EventInfo& event, bool limited) {
  Say(UI_AddRow(UI_GetListView(page, "List"), UI_GetNode(page, head)), "Text", title);
  for (const EventTask& task : event.tasklist()) {
    const zgame::DataRow data = GetGameData(DataFileEventTask, task.taskid());
    if (data && (data.GetInt("Limit") > 0) == limited) AddTask(page, task, data);
  }
}

void Paint(const EventPage& page) {
  const protocol::EventInfo& event = page.data().detail->info();
  Say(page, "Detail", "LC_EVENT_EVENT_title_detail");
  Show(page, "Help", false);  // the page already shows the text of the help
  // Everything below appends to the list, so it must be emptied before each painting.
  UI_GetListView(page, "List").removeAllItems();
  Say(UI_AddRow(UI_GetListView(page, "List"), UI_GetNode(page, "Section")), "Text", page.row().GetChar("Name"));
  AddText(page, "List", "Body", GetGameTextChar(page.row().GetChar("Desc")));
  Points_AddBonuses(page, event, true);
  // Stops before the two headings, which would have nothing beneath them.
  if (event.tasklist().empty()) return;
  AddTasks(page, "LC_EVENT_Constellation_task_Title1", "Section", event, true);
  AddTasks(page, "LC_EVENT_Constellation_task_Title2", "Section2", event, false);
}
}  // namespace

// Registers no check for rewards, since there is nothing here that the player claims.
MODULE(Events, LimitTasks) { Event_Is({SOLO_EVENT_LIMIT_TASK}, {.page = "UI/Event_Task_New", .paint = Paint}); }
