/*
 * Registers a function, which only logs, for closing the sweepstakes page by the back key.
 */
#include "event/LuckyCat.h"

#include "gamestate/DeviceEvents.h"
#include "host/Log.h"

void Event_LuckyCatAnimStop() { zgame::Note(__func__); }

void LuckyCat_Load() { OnClosedByBackKey("UI/Event_Sweepstakes", Event_LuckyCatAnimStop); }
