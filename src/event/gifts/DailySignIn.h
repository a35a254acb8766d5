#pragma once
#include "UISystem/Widgets.h"

// The daily sign-in: seven days with a reward each, and one more for many days. The server keeps the calendar.
void Signin_Open();
void Signin_Refresh();
extern bool g_needOpenSignIn;  // the next record opens the page

// The menu bar has one button for this sign-in and that of a new kingdom, which comes first while it is on.
bool Signin_CouldGetReward();  // also as long as the server hasn't told
bool Signin_CheckNotice();     // the button's red mark
void Sign_CheckRedPoint(int gameState);
void UpdateMainBarSignBtn();

void Signin_ShowLinks(const Node& page, int reachedDay);  // between the days: Link1 to Link6
