#pragma once

// The treasures. The first list that arrives opens their page, and the raffle that belongs to the event, if one is given.
void Halidom_ListReq(int eventType = 0);

// The treasures' page closes
void Halidom_ClearData();        // its lists are made anew when it opens again
void Haildom_ClearFilterType();  // it shows all treasures then
void EventGotoType();            // back to the event from which the player came
void Halidom_SortHalidomData();  // one of them has changed

extern bool m_lotterygain;  // what the next list adds came from the raffle, and is marked as new
