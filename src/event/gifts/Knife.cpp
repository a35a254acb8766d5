#include "event/gifts/Knife.h"

#include "core/Module.h"
#include "host/Log.h"
#include "outside/NotAvailable.h"

bool g_EventKnifeOpen = false;

// The lottery's list isn't kept yet.
bool FateKnife_HasFree() { return false; }
void Knife_Open() { NotAvailable(__func__); }
void Knife_OpenCheck() { Knife_Open(); }
void Knife_RefreshDiamond() { zgame::Note(__func__); }

MODULE(Events, Knife) { g_EventKnifeOpen = false; }
