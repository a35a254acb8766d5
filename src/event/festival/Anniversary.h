#pragma once
#include "host/Held.h"

namespace protocol {
class AnniversarySignInInfo;
}

// The birthday of the game: the player signs in on ten days.
Held<protocol::AnniversarySignInInfo> Event_VarnianBirthday2020_GetMsg();  // how many he has, and whether today is due
void Event_VarnianBirthday2020_SetMsg(Held<protocol::AnniversarySignInInfo> record);
bool Event_VarnianBirthday2020__HasFinish();  // he can sign in today
