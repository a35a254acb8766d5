#include "event/shops/LuckyCat.h"

#include "core/Module.h"
#include "gamestate/DeviceEvents.h"
#include "host/Log.h"

void Event_LuckyCatAnimStop() { zgame::Note(__func__); }

MODULE(Events, LuckyCat) { OnClosedByBackKey("UI/Event_Sweepstakes", Event_LuckyCatAnimStop); }
