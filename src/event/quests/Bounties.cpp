// Two events with bounty quests: for the player alone, and for the player's alliance.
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
// Empties the list and fills it again from the top, so the order of the calls is the order on the
// page: section title, description, bonuses, then one row for each quest.
void Paint(const EventPage& page) {
  const ListView list = UI_GetListView(page, "List");
  list.removeAllItems();
  Say(UI_AddRow(list, UI_GetNode(page, "Section")), "Text", "LC_EVENT_EVENT_title_tips");
  AddText(page, "List", "Body", GetGameTextChar(page.row().GetChar("Desc")));
  Points_AddBonuses(page, page.data().detail->info(), true);
  for (const protocol::TurntableQuest& quest : page.data().quests->quests()) {
    const zgame::DataRow data = GetGameData(DataFileTurntableQuest, quest.id());
    const Layout row = UI_AddRow(list, UI_GetNode(page, "Quest"));
    // The current points over the target from the quest's table row, such as "3/5".
    const std::string progress = ToText(GetIntPartOfNumber(quest.curpoint())) + "/" + ToText(Quest_Progress(data, 0).most);
    // Without a table row there is no text to build, but the rewards and the state are still
    // shown.
    if (data) Write(row, "Text", Quest_Text(data, progress));
    UI_ShowFirstItems(row, quest.items(), GetGameTextChar("LC_COMMON_Bonus"));
    Quest_ShowState(row, quest, {.go = "LC_COMMON_Position", .open = ""});
  }
}
}  // namespace

MODULE(Events, Bounties) {
  // Both kinds share one page, and their differences come from the page's own row and data. Paint
  // reads the quests and the detail, so both are requested.
  Event_Is({SOLO_EVENT_BOUNTY_PERSON, SOLO_EVENT_BOUNTY}, {.asks = {AskQuests, AskDetail},
                                                           .tooEarly = "LC_ALERT_playgame_not_open",
                                                           .page = "UI/Event_Task",
                                                           .paint = Paint,
                                                           .hasReward = Quest_CanClaim});
}
