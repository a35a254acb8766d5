#include "event/Knife.h"

bool g_EventKnifeOpen = false;

// The lottery's list isn't kept yet.
bool FateKnife_HasFree() { return false; }
