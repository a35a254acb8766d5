#include "event/festival/ThanksGivenDay.h"

#include "UISystem/RewardShow.h"
#include "core/Module.h"
#include "host/Log.h"

void Event_ThanksGivenDay_RewardAnimEnd() { zgame::Note(__func__); }

MODULE(Events, ThanksGivenDay) { RewardShow_Follow("ThanksGivenDay", {.ends = Event_ThanksGivenDay_RewardAnimEnd}); }
