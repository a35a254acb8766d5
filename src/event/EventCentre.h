#pragma once
#include "host/Widget.h"

// The page of all events, "UI/Event_all". Event_Open (event/Event.h) asks for it.
void Event_OpenInner();   // for the list that is held
void Event_Refresh();     // the events of the tab that shows, and all marks
void Event_TabRefresh();  // which tab that is, and the marks on tabs and menu
void Event_PerClear();    // lets go of the rows

void Event_EventOpenEventDetail(const zgame::Node& button);  // whose numbers are an event's ID and type

void Event_EventOpenExChangePerview(const zgame::Node& button);  // an exchange's ID, and how often he has done it

void EventCentre_Ask();                    // for the list; the answer opens the page
void EventCentre_ListCame(bool isAnswer);  // or the server tells of it, as after a login
void EventCentre_Refresh(int type);        // one event, and the marks
