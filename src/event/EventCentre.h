#pragma once
#include "host/Widget.h"

// The event center: the page "UI/Event_all", which lists the events in three tabs. Event_Open (event/Event.h) requests the
// list and opens the page.
void Event_OpenInner();   // opens the page with the current list
void Event_Refresh();     // refreshes the selected tab and all red dots
void Event_TabRefresh();  // refreshes the selection mark and the red dots of the tabs, and the red dot of the main menu bar
void Event_PerClear();    // releases the kept rows of the list

void Event_EventOpenEventDetail(const zgame::Node& button);  // opens the event whose ID and type the button stores

// Shows all stages of an exchange. The button stores its ID, and how often the player has used the current stage.
void Event_EventOpenExChangePerview(const zgame::Node& button);

void EventCentre_Ask();                    // requests the list; the response opens the page
void EventCentre_ListCame(bool isAnswer);  // false for the list that the server sends after a login
void EventCentre_Refresh(int type);        // refreshes the rows of one event type, and the red dots
