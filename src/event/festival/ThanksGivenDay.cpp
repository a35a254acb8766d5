#include "event/festival/ThanksGivenDay.h"

#include "host/Log.h"

using zgame::Note;

void Event_ThanksGivenDay_RefreshPray() { Note(__func__); }
void Event_ThanksGivenDay_RewardAnimEnd() { Note(__func__); }
