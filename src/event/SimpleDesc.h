#pragma once
#include "event/EventData.h"

// A page that describes an event, for events that take place elsewhere. It shows the text and the time. Some events also
// have rewards and a button that goes there.
void Event_SimpleDesc(int type);
void Event_TheTopWar_Preview();  // opens this page for the top battle

// Store the rewards of SOLO_EVENT_SKIN_SELL_2 and the quest of SOLO_EVENT_BIND_MAIL, for external pages.
void Event_SetSkillDetailEventInfo(const Held<protocol::RepeatedItemInfo>& items);
void Event_SetMailBindEventInfo(const Held<protocol::TurntableQuestList>& quests);
