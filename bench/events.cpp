// The event center with 300 events of 50 quests each.
#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/Task.h"
#include "Limits.h"
#include "UISystem/UI.h"
#include "core/Host.h"
#include "core/Module.h"
#include "event/Event.h"
#include "event/EventCentre.h"
#include "event/EventData.h"
#include "event/EventPage.h"
#include "event/Quests.h"
#include "host/DataManager.h"
#include "host/Network.h"
#include "protobuf/draw3.pb.h"
#include "protobuf/event.pb.h"

namespace {
// Together 15,000 quests are sent, in one message per event.
constexpr int kEvents = 300, kQuests = 50;

// Sends a message through its registered handler, as bytes. Inside a measured loop, the time
// includes the serialization as well as the parsing.
void Deliver(int command, const google::protobuf::MessageLite& message) {
  zgame::ClientSinkCallbackMgr::GetInstance().Deliver(command, message.SerializeAsString());
}

// Starts 300 events. Their types repeat, because the game's table has fewer.
protocol::EventListInfo StartEvents() {
  // The tables must be loaded before the events are built, because the number of rows in the event
  // table is the divisor that selects each type.
  FreshGame();
  for (const DataFileRow& row : g_loadData)
    GetDataManager().LoadDataFile(row.storage, row.file, row.keyType, row.alternative);
  protocol::EventListInfo list;
  const int rows = GetDataManager().GetDataSize(DataFileEventClient);
  for (int i = 0; i < kEvents; ++i) {
    protocol::SimpleEventInfo& event = *list.add_events();
    event.set_type(GetDataManager().GetGameDataByIndex(DataFileEventClient, i % rows).GetInt("Type"));
    // The ID is distinct even where the type repeats. Events i and i + rows have the same type but
    // different IDs.
    event.set_id(i + 1);
    event.set_begintime(GetCurrServerTime());
    // The durations differ by one from event to event, from 3,600,000 to 3,600,299.
    event.set_lasttime(3'600'000 + i);
    Event_Is({event.type()}, {.hasReward = Quest_CanClaim});
    protocol::TurntableQuestList quests;
    // Quests belong to an event type, not to an event ID. For a repeated type, the same list of
    // quests is simply delivered again.
    quests.set_eventtype(event.type());
    for (int quest = 1; quest <= kQuests; ++quest) {
      quests.add_quests()->set_id(quest);
      // The quest was just appended, so its index is one less than its ID.
      quests.mutable_quests(quest - 1)->set_status(QSTATUS_NORMAL);
    }
    Deliver(TURNTABLE_QUEST_LIST_NTF, quests);
  }
  list.set_isloginntf(true);
  Deliver(EVENT_LIST_NTF, list);
  protocol::EventReadList marks;
  // Marks all 300 events as read, which is possible only with the IDs given above.
  for (const protocol::SimpleEventInfo& event : list.events()) {
    marks.add_list()->set_id(event.id());
    marks.mutable_list(marks.list_size() - 1)->set_status(true);
  }
  Deliver(EVENT_READ_NTF, marks);
  return list;
}

// The events are set up once. Each round then measures opening the page, refreshing its list and
// closing it again, so the next round starts without the page.
void EventListOpens(benchmark::State& state) {
  StartEvents();
  for (auto _ : state) {
    Event_OpenInner();
    UI_GetListView(UI_GetPageLayerByName("UI/Event_all"), "List").refreshView();
    UI_ClosePageLayerByName("UI/Event_all");
  }
}
BENCHMARK(EventListOpens)->Unit(benchmark::kMillisecond);
const Limit list{"Opening the list of 300 events, in milliseconds", "EventListOpens", "", 5};

// Changes a quest while the event list is open.
void OneEventChanges(benchmark::State& state) {
  // The list is kept because its first event supplies the type for the changed quest.
  const protocol::EventListInfo events = StartEvents();
  Event_OpenInner();
  protocol::TurntableQuest quest;
  quest.set_id(1);
  quest.set_eventtype(events.events(0).type());
  for (auto _ : state) {
    // The status alternates between two values, so each message differs from the one before.
    // Sending the same status again could measure an update that changes nothing.
    quest.set_status(quest.status() == QSTATUS_NORMAL ? QSTATUS_FINISH : QSTATUS_NORMAL);
    Deliver(TURNTABLE_QUEST_NTF, quest);
  }
  UI_ClosePageLayerByName("UI/Event_all");
}
BENCHMARK(OneEventChanges)->Unit(benchmark::kMicrosecond);
const Limit change{"Updating a quest while the event list is open, in microseconds", "OneEventChanges", "", 500};
}  // namespace
