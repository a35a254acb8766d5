#include "event/festival/ThanksGivenPray.h"

#include "host/Log.h"

void Event_ThanksGivenDay_RefreshPray() { zgame::Note(__func__); }
