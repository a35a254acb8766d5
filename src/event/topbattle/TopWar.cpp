#include "event/topbattle/TopWar.h"

int64_t Event_TheTopWar_GetCurrentFightTime() { return 0; }  // the server hasn't told of a fight
