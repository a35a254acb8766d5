#include "event/shops/TitanFete.h"

#include "UISystem/RewardShow.h"
#include "core/Module.h"
#include "host/Log.h"

void Event_TitanFete_RewardAnimEnd() { zgame::Note(__func__); }

MODULE(Events, TitanFete) { RewardShow_Follow("TitanFete", {.ends = Event_TitanFete_RewardAnimEnd}); }
