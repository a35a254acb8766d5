#pragma once
#include "UISystem/UIManager.h"

// The sign-in of a new kingdom. It lasts seven days, and the last one brings fragments of a hero.
void ServerSignin_OpenReq();  // the response opens the page
void ServerSignin_Open();
void ServerSignin_Refresh(const Page& page);

bool ShowNewSign();               // returns whether this sign-in is active and replaces the daily one in the main menu bar
bool Signin_CouldGetRewardNew();  // returns whether a day can be claimed
