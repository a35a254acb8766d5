#pragma once
#include "host/Held.h"

namespace protocol {
class BlackFridayInfo;
}

// Black Friday: each player gets a voucher for the diamond shop.
void Event_BlackFriday_SetMsg(Held<protocol::BlackFridayInfo> record);
Held<protocol::BlackFridayInfo> Event_BlackFriday_GetMsg();  // empty until received
void Event_BlackFriday_OpenPage();
bool Event_BlackFriday_HasFinish();  // returns whether the player can claim the voucher
