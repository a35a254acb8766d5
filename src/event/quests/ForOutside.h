#pragma once
#include "event/Event.h"

namespace protocol {
class TurntableList;
class TurntableQuest;
class TurntableQuestList;
}  // namespace protocol

// Functions that only external pages call. Our own code uses EventPage.h, EventData.h and Quests.h instead.

void Event_Task_SetMsg(Held<protocol::TurntableQuestList> quests);
Held<protocol::TurntableQuestList> Event_Task_GetMsg();
void Event_Task_TaskOpen(int type);
void Event_Task_RefreshPage();
// Returns whether a quest can be claimed; without `event`, in any of the bounty events.
bool Event_Task_HasFinish(const EventRecord& event = {});
bool Event_Task_isItemFinish(const protocol::TurntableQuestList& quests);

void EventUnion_Refresh();
void EventUnion_RefreshRewardPage();
void EventUnion_RewardRefresh();

void Event_GodsVSHumansOpenReq();
void Event_GodsVSHumansSetData(Held<protocol::TurntableQuestList> quests);  // the quests of the gods' side

void Event_UseDiamondOpen();

void Event_TaskConstellationOpen();
void Event_TaskConstellationRefresh();

void Event_RefreshConstellation(bool onlyIfOpen = false);

void Event_AppointmentOpenReq();
void Event_AppointmentRefresh();

void Event_SurveyOpen(const protocol::TurntableList& list);  // opens the survey, unless its event has ended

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
