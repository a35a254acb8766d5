#pragma once
#include "host/Widget.h"

// The event center: the page "UI/Event_all" with all events. Event_Open (event/Event.h) requests the list and opens the
// page.
void Event_OpenInner();   // opens the page with the current list
void Event_Refresh();     // refreshes the selected tab and all red dots
void Event_TabRefresh();  // refreshes which tab is selected, and the red dots of the tabs and the main menu
void Event_PerClear();    // releases the kept rows of the list

void Event_EventOpenEventDetail(const zgame::Node& button);  // the button stores the event's ID and type

// The button stores the ID of an exchange, and how often it was done.
void Event_EventOpenExChangePerview(const zgame::Node& button);

void EventCentre_Ask();                    // requests the list; the response opens the page
void EventCentre_ListCame(bool isAnswer);  // false after a login, when the server sends the list by itself
void EventCentre_Refresh(int type);        // refreshes the rows of one event type, and the red dots
