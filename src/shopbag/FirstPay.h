#pragma once

// The gifts for a player's first purchase, and for a great one.
bool FisrtPay_HasFirstPayReward();  // they are offered
void FirstPay_OpenMainPage();
void FirstPay_SetPackType(int type);  // FIRST_PAY_NORMAL or FIRST_PAY_SPECIAL: which of them is shown
void FirstPay_RefreshPage();
