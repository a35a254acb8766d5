#include "event/shops/TitanFete.h"

#include "host/Log.h"

void Event_TitanFete_RewardAnimEnd() { zgame::Note(__func__); }
