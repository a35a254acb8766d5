/*
 * Keeps one global flag, which Reinforce_Load sets to false.
 */
#include "event/Reinforce.h"

bool g_EventReinforceOpen = false;

void Reinforce_Load() { g_EventReinforceOpen = false; }
