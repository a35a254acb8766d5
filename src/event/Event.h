#pragma once

// The timed events that the player's server runs, by their type (Enum/EventType.h).
bool Event_HasEventByType(int type);
void Event_GotoByType(int type);
