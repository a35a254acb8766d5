#include "event/festival/ThanksGivenDay.h"

#include "host/Log.h"

void Event_ThanksGivenDay_RewardAnimEnd() { zgame::Note(__func__); }
