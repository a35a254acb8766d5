#pragma once
#include "event/EventData.h"

// The page of an event that is played elsewhere: what it is about, until when, what it gives, and the way there.
void Event_SimpleDesc(int type);
void Event_TheTopWar_Preview();  // of the war of the top battle

// What two of them give, for who is told of it by other ways than the server's answers.
void Event_SetSkillDetailEventInfo(const Held<protocol::RepeatedItemInfo>& items);
void Event_SetMailBindEventInfo(const Held<protocol::TurntableQuestList>& quests);
