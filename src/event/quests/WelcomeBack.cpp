#include "event/quests/WelcomeBack.h"

#include "host/Log.h"

void Event_WelcomeBackMainRefresh() { zgame::Note(__func__); }
