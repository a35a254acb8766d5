// Stands in for operations that others are writing right now; each gives way to the real one when it is there.
#include <string>

#include "gamestate/ViewServer.h"
#include "host/Log.h"

#define LATER __attribute__((weak))

LATER void Call_SwitchServerByID(int server, int, int, int) { zgame::Note("Call_SwitchServerByID " + std::to_string(server)); }
