#pragma once
#include "host/Held.h"

namespace protocol {
class TurntableQuestList;
}  // namespace protocol

// Events that reward what the player has done or paid, quest by quest, on the page of packs.
void Event_NewResearchEventOpen();  // of the event whose detail came last, once its quests are there
void Event_NewUserTaskOpen();

// What he has paid for while the event lasts. Four types of event count it.
void Event_TotalPayOpen();
bool Event_TotalPayHasReward();

// The server tells of quests by itself; others may hand them over: all of an event, one, or that one was claimed.
void Event_NewResearchRefreshRefresh(Held<protocol::TurntableQuestList> quests);
void Event_PackageMissionRefresh(Held<protocol::TurntableQuestList> quests);
void Event_PackageMissionFinsh(int quest);
void Event_TotalPayMissionRefresh(Held<protocol::TurntableQuestList> quests);
void Event_TotalPayMissionFinsh(int quest);
