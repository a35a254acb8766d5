#pragma once
#include "host/Held.h"

namespace protocol {
class SimpleEventInfo;
}

// The timed events that the player's server runs, by their type (Enum/EventType.h).

Held<protocol::SimpleEventInfo> Event_GetSimpleEventInfo(int type);
bool Event_HasEventByType(int type);

void Event_Open();  // asks for the list; its answer opens the page of all events
void Event_GotoByType(int type);
void Event_GotoFirst(int fromType, int toType);  // the first of these that runs
