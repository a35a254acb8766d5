#pragma once
#include "host/Held.h"

namespace protocol {
class AnniversarySignInInfo;
}

// The anniversary of the game: the player signs in on ten days. The record contains the number of signed days, and whether
// the player can sign in today.
Held<protocol::AnniversarySignInInfo> Event_VarnianBirthday2020_GetMsg();
void Event_VarnianBirthday2020_SetMsg(Held<protocol::AnniversarySignInInfo> record);
bool Event_VarnianBirthday2020__HasFinish();  // the player can sign in today
