#include "chat/RedBag.h"

// The chat doesn't know of any event's yet.
RedBag Chat_Helper_GetEventRedBagInfo() { return {}; }
