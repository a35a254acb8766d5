#pragma once
#include "event/Event.h"

namespace protocol {
class TurntableList;
class TurntableQuest;
class TurntableQuestList;
}  // namespace protocol

// What only pages outside call, under the names by which they do. Our own code says the same with EventPage.h, EventData.h
// and Quests.h.

void Event_Task_SetMsg(Held<protocol::TurntableQuestList> quests);
Held<protocol::TurntableQuestList> Event_Task_GetMsg();
void Event_Task_TaskOpen(int type);
void Event_Task_RefreshPage();
bool Event_Task_HasFinish(const EventRecord& event = {});  // without one: of either kind
bool Event_Task_isItemFinish(const protocol::TurntableQuestList& quests);

void EventUnion_Refresh();
void EventUnion_RefreshRewardPage();
void EventUnion_RewardRefresh();

void Event_GodsVSHumansOpenReq();
void Event_GodsVSHumansSetData(Held<protocol::TurntableQuestList> quests);  // of the gods

void Event_UseDiamondOpen();

void Event_TaskConstellationOpen();
void Event_TaskConstellationRefresh();

void Event_RefreshConstellation(bool onlyIfOpen = false);

void Event_AppointmentOpenReq();
void Event_AppointmentRefresh();

void Event_SurveyOpen(const protocol::TurntableList& list);  // of an event that is listed

void Event_UpdateHint_OpenReq();
void Event_UpdateHint_Open();
void Event_UpdateHint_Refresh();

void Event_TaskNewOpen();
void Event_TaskNewRefresh();

void Event_WelcomeBackMainRefresh();
void Event_WelcomeBackSetData(Held<protocol::TurntableQuestList> quests);
void Event_WelcomeBackRefreshData(const protocol::TurntableQuest& quest);
void Event_WelcomeBackIAPData();
void Event_WelcomeBackMainSetTurntableChestsMsg(Held<protocol::TurntableList> chests);
