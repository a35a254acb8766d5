#include "event/festival/ThanksGivenDay.h"

#include "UISystem/RewardShow.h"
#include "core/Module.h"
#include "host/Log.h"

using zgame::Note;

void Event_ThanksGivenDay_RefreshPray() { Note(__func__); }
void Event_ThanksGivenDay_RewardAnimEnd() { Note(__func__); }

MODULE(Events, ThanksGivenDay) { RewardShow_Follow("ThanksGivenDay", {.ends = Event_ThanksGivenDay_RewardAnimEnd}); }
