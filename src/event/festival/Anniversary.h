#pragma once
#include "host/Held.h"

namespace protocol {
class AnniversarySignInInfo;
}

// The anniversary of the game: the player signs in on ten days. The record contains the number of days on which the player
// has signed in, and whether another sign-in is possible today.
Held<protocol::AnniversarySignInInfo> Event_VarnianBirthday2020_GetMsg();
void Event_VarnianBirthday2020_SetMsg(Held<protocol::AnniversarySignInInfo> record);
bool Event_VarnianBirthday2020__HasFinish();  // returns whether the player can sign in today
