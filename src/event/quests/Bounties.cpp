#include "event/quests/Bounties.h"

#include <algorithm>

#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/EventType.h"
#include "Enum/Task.h"
#include "UISystem/ItemRow.h"
#include "core/Module.h"
#include "event/Points.h"
#include "event/Quests.h"
#include "protobuf/draw3.pb.h"
#include "protobuf/event.pb.h"

namespace {
constexpr int kTypes[] = {SOLO_EVENT_BOUNTY_PERSON, SOLO_EVENT_BOUNTY};

void Paint(const EventPage& page) {
  const ListView list = UI_GetListView(page, "List");
  list.removeAllItems();
  Say(UI_AddRow(list, UI_GetNode(page, "Section")), "Text", "LC_EVENT_EVENT_title_tips");
  AddText(page, "List", "Body", GetGameTextChar(page.row().GetChar("Desc")));
  Points_AddBonuses(page, page.data().detail->info(), true);
  for (const protocol::TurntableQuest& quest : page.data().quests->quests()) {
    const zgame::DataRow data = GetGameData(DataFileTurntableQuest, quest.id());
    const Layout row = UI_AddRow(list, UI_GetNode(page, "Quest"));
    const std::string progress = ToText(GetIntPartOfNumber(quest.curpoint())) + "/" + ToText(Quest_Progress(data, 0).most);
    if (data) Write(row, "Text", Quest_Text(data, progress));
    UI_ShowFirstItems(row, quest.items(), GetGameTextChar("LC_COMMON_Bonus"));
    Quest_ShowState(row, quest, {.go = "LC_COMMON_Position", .open = ""});
  }
}
}  // namespace

void Event_Task_SetMsg(Held<protocol::TurntableQuestList> quests) {
  const int type = quests->eventtype();
  Event_Keep(type, TURNTABLE_QUEST_LIST_NTF, &EventData::quests, std::move(quests));
}
Held<protocol::TurntableQuestList> Event_Task_GetMsg() {
  const auto held = std::ranges::find_if(kTypes, [](int type) { return static_cast<bool>(Event_Data(type).quests); });
  return Event_Data(held == std::end(kTypes) ? kTypes[0] : *held).quests;
}
void Event_Task_TaskOpen(int type) {
  if (Event_HasEventByType(type) && Event_Data(type).quests) EventPage_Open(type);
}
void Event_Task_RefreshPage() {
  for (const int type : kTypes) EventPage_Refresh(type);
}
bool Event_Task_HasFinish(const EventRecord& event) {
  return event ? Quest_CanClaim(event->type()) : std::ranges::any_of(kTypes, Quest_CanClaim);
}
bool Event_Task_isItemFinish(const protocol::TurntableQuestList& quests) {
  return std::ranges::any_of(quests.quests(), [](const auto& quest) { return quest.status() == QSTATUS_FINISH; });
}

MODULE(Events, Bounties) {
  Event_Is({SOLO_EVENT_BOUNTY_PERSON, SOLO_EVENT_BOUNTY}, {.asks = {AskQuests, AskDetail},
                                                           .tooEarly = "LC_ALERT_playgame_not_open",
                                                           .page = "UI/Event_Task",
                                                           .paint = Paint,
                                                           .hasReward = Quest_CanClaim});
}
