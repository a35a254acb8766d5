#pragma once
#include "host/Held.h"

namespace protocol {
class BlackFridayInfo;
}

// Black Friday: a voucher for each player, and the way to where it counts.
void Event_BlackFriday_SetMsg(Held<protocol::BlackFridayInfo> record);
Held<protocol::BlackFridayInfo> Event_BlackFriday_GetMsg();  // empty until the server has told
void Event_BlackFriday_OpenPage();
bool Event_BlackFriday_HasFinish();  // he can have it
