#pragma once
#include "event/EventPage.h"

namespace protocol {
class TurntableQuestList;
}

// Bounties: quests of the player, and those of his alliance.
void Event_Task_SetMsg(Held<protocol::TurntableQuestList> quests);
Held<protocol::TurntableQuestList> Event_Task_GetMsg();
void Event_Task_TaskOpen(int type);
void Event_Task_RefreshPage();
bool Event_Task_HasFinish(const EventRecord& event = {});  // without one: of either kind
bool Event_Task_isItemFinish(const protocol::TurntableQuestList& quests);
