// Stands in for operations that others are writing right now; each gives way to the real one when it is there.
#include "host/Log.h"
#include "host/calls.h"

#define LATER __attribute__((weak))
#define RESOURCE(operation) LATER void operation() { zgame::Note(#operation); }

RESOURCE(gamestate_beginmapstate_Enter)
RESOURCE(gamestate_beginmapstate_Leave)
RESOURCE(gamestate_generalbattlestate_Enter)
RESOURCE(gamestate_generalbattlestate_Leave)
RESOURCE(gamestate_recordplaystate_Enter)
RESOURCE(gamestate_recordplaystate_Leave)
RESOURCE(gamestate_tailermapstate_Enter)
RESOURCE(gamestate_tailermapstate_Leave)
