/*
 * Holds one global flag and sets it to false in the module block.
 */
#include "event/festival/Reinforce.h"

#include "core/Module.h"

bool g_EventReinforceOpen = false;

MODULE(Events, Reinforce) { g_EventReinforceOpen = false; }
