#pragma once

// The treasures. The first list that arrives opens their page, and the raffle that belongs to the event, if one is given.
void Halidom_ListReq(int eventType = 0);
void Halidom_ClearData();  // the page's lists are made anew when it opens again
void EventGotoType();      // back to the event from which the player came

extern bool m_lotterygain;  // what the next list adds came from the raffle, and is marked as new
