#pragma once
#include "UISystem/Widgets.h"

// The daily sign-in. Each of seven days has a reward, and there is another one for a total number of days.
void Signin_Open();
void Signin_Refresh();
extern bool g_needOpenSignIn;  // opens the page when the next record arrives

// The main menu bar has one button for this sign-in and for that of a new kingdom (ServerSignIn.h). While the latter is
// active, the button opens it.
bool Signin_CouldGetReward();  // also returns true if the record hasn't arrived yet
bool Signin_CheckNotice();     // returns whether the button's sign-in has a reward to claim
void Sign_CheckRedPoint(int gameState);
void UpdateMainBarSignBtn();

void Signin_ShowLinks(const Node& page, int reachedDay);  // colors the lines between the days, Link1 to Link6
