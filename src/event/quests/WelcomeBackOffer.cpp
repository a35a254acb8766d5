#include "event/quests/WelcomeBackOffer.h"

#include "host/Log.h"

int Event_WelcomeBackRecomandServer() { return 0; }
bool Event_WelcomeBackNeedChoose() { return false; }
void Event_WelcomeBackOpen() { zgame::Note(__func__); }
