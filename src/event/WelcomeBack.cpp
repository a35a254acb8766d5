/*
 * Returns server 0 and only notes a request to refresh.
 */
#include "event/WelcomeBack.h"

#include "host/Log.h"

int Event_WelcomeBackRecomandServer() { return 0; }
void Event_WelcomeBackMainRefresh() { zgame::Note(__func__); }
