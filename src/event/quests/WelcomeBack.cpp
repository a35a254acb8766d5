#include "event/quests/WelcomeBack.h"

#include "host/Log.h"

int Event_WelcomeBackRecomandServer() { return 0; }
void Event_WelcomeBackMainRefresh() { zgame::Note(__func__); }

bool Event_WelcomeBackNeedChoose() { return false; }
void Event_WelcomeBackOpen() { zgame::Note(__func__); }
