#pragma once
#include "host/Held.h"

namespace protocol {
class TurntableQuestList;
}  // namespace protocol

// Events with quests for actions or purchases. They use the page for packs.
void Event_NewResearchEventOpen();  // opens the event of g_eventEventDetail, if its quests were received
void Event_NewUserTaskOpen();

// Quests for points from bought packs. Four event types have them.
void Event_TotalPayOpen();
bool Event_TotalPayHasReward();

// Functions for external pages that receive the quests themselves: all quests of an event, or the ID of a claimed one.
void Event_NewResearchRefreshRefresh(Held<protocol::TurntableQuestList> quests);
void Event_PackageMissionRefresh(Held<protocol::TurntableQuestList> quests);
void Event_PackageMissionFinsh(int quest);
void Event_TotalPayMissionRefresh(Held<protocol::TurntableQuestList> quests);
void Event_TotalPayMissionFinsh(int quest);
