/*
 * Gives external pages thin entry points to the shared event system. Most functions fix one event
 * type and open its page, refresh it or go to it by type. The setters hand an arrived message to
 * the data of one event, where the painting code finds it again. The bounty functions work on a
 * pair of types instead, and nothing is stored in this file itself.
 */
#include "event/quests/ForOutside.h"

#include <algorithm>

#include "Enum/Cmd.h"
#include "Enum/EventType.h"
#include "Enum/Task.h"
#include "event/EventPage.h"
#include "event/Quests.h"
#include "protobuf/draw3.pb.h"
#include "protobuf/event.pb.h"

namespace {
// The order counts: Event_Task_GetMsg takes the first type that has a quest list, and falls back
// to the first entry.
constexpr int kBounties[] = {SOLO_EVENT_BOUNTY_PERSON, SOLO_EVENT_BOUNTY};
}

void Event_Task_SetMsg(Held<protocol::TurntableQuestList> quests) {
  // The type is read before std::move gives the list away. Inside the call, the order in which
  // arguments are evaluated would not be fixed.
  const int type = quests->eventtype();
  Event_Keep(type, TURNTABLE_QUEST_LIST_NTF, &EventData::quests, std::move(quests));
}
// If neither bounty has a list, the result tests false, so callers must check it before they
// dereference it.
Held<protocol::TurntableQuestList> Event_Task_GetMsg() {
  const auto held = std::ranges::find_if(kBounties, [](int type) { return static_cast<bool>(Event_Data(type).quests); });
  return Event_Data(held == std::end(kBounties) ? kBounties[0] : *held).quests;
}
// Does nothing, without a message, until the event exists and its quest list is stored.
void Event_Task_TaskOpen(int type) {
  if (Event_HasEventByType(type) && Event_Data(type).quests) EventPage_Open(type);
}
void Event_Task_RefreshPage() {
  for (const int type : kBounties) EventPage_Refresh(type);
}
// A given event is judged by its own type, even if it is not a bounty.
bool Event_Task_HasFinish(const EventRecord& event) {
  return event ? Quest_CanClaim(event->type()) : std::ranges::any_of(kBounties, Quest_CanClaim);
}
// Looks only at the list it is given, not at stored data. An empty list gives false.
bool Event_Task_isItemFinish(const protocol::TurntableQuestList& quests) {
  return std::ranges::any_of(quests.quests(), [](const auto& quest) { return quest.status() == QSTATUS_FINISH; });
}

void EventUnion_Refresh() { EventPage_Refresh(ALLIANCE_EVENT_MISSION); }
void EventUnion_RefreshRewardPage() { EventPage_Refresh(ALLIANCE_EVENT_MISSION); }
void EventUnion_RewardRefresh() { EventPage_Refresh(ALLIANCE_EVENT_MISSION); }

void Event_GodsVSHumansOpenReq() { Event_GotoByType(SOLO_EVENT_MAN_AND_GOD); }
// Writes the field directly and names no command, unlike the setters that use Event_Keep. The
// gods' panel reads its points and chests from here.
void Event_GodsVSHumansSetData(Held<protocol::TurntableQuestList> quests) {
  Event_EditData(SOLO_EVENT_MAN_AND_GOD).quests = quests;
}

void Event_UseDiamondOpen() { EventPage_Open(SOLO_EVENT_DIAMONDS_CONSUMPTION); }

void Event_TaskConstellationOpen() { EventPage_Open(SOLO_EVENT_LIMIT_TASK); }
void Event_TaskConstellationRefresh() { EventPage_Refresh(SOLO_EVENT_LIMIT_TASK); }

void Event_RefreshConstellation(bool onlyIfOpen) {
  onlyIfOpen ? EventPage_Refresh(SOLO_EVENT_MISSION) : EventPage_Open(SOLO_EVENT_MISSION);
}

void Event_AppointmentOpenReq() { Event_GotoByType(SOLO_EVENT_APPOINTMENT); }
void Event_AppointmentRefresh() { EventPage_Refresh(SOLO_EVENT_APPOINTMENT); }

void Event_SurveyOpen(const protocol::TurntableList& list) {
  if (Event_HasEventByType(list.eventtype())) EventPage_Open(SOLO_EVENT_PLAYER_SURVEY);
}

void Event_UpdateHint_OpenReq() { Event_GotoByType(SOLO_EVENT_UPDATE_NOTICE); }
void Event_UpdateHint_Open() { EventPage_Open(SOLO_EVENT_UPDATE_NOTICE); }
void Event_UpdateHint_Refresh() { EventPage_Refresh(SOLO_EVENT_UPDATE_NOTICE); }

void Event_TaskNewOpen() { EventPage_Open(SOLO_EVENT_WEEK_2); }
void Event_TaskNewRefresh() { EventPage_Refresh(SOLO_EVENT_WEEK_2); }

void Event_WelcomeBackMainRefresh() { EventPage_Refresh(SOLO_EVENT_RETURN); }
void Event_WelcomeBackSetData(Held<protocol::TurntableQuestList> quests) {
  Event_Keep(SOLO_EVENT_RETURN, TURNTABLE_QUEST_LIST_NTF, &EventData::quests, std::move(quests));
}
void Event_WelcomeBackRefreshData(const protocol::TurntableQuest& quest) { Event_TurntableQuestNtf(quest); }
// Stores nothing and only reports that the answer has come.
void Event_WelcomeBackIAPData() { Event_Came(SOLO_EVENT_RETURN, IAP_LIST_BY_TYPE_ACK); }
void Event_WelcomeBackMainSetTurntableChestsMsg(Held<protocol::TurntableList> chests) {
  Event_Keep(SOLO_EVENT_RETURN, TURNTABLE_CHEST_NTF, &EventData::chests, std::move(chests));
}
