#pragma once
#include "UISystem/UIManager.h"

// The sign-in of a new kingdom: seven days, and a hero on the last.
void ServerSignin_OpenReq();  // its page opens with the answer
void ServerSignin_Open();
void ServerSignin_Refresh(const Page& page);

bool ShowNewSign();               // it is on: the menu bar's button belongs to it
bool Signin_CouldGetRewardNew();  // something can be claimed
