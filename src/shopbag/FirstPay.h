#pragma once

// The gifts for a player's first purchase, and for a large one.
bool FisrtPay_HasFirstPayReward();  // the gifts are available
void FirstPay_OpenMainPage();
void FirstPay_SetPackType(int type);  // selects the gift on the page: FIRST_PAY_NORMAL or FIRST_PAY_SPECIAL
void FirstPay_RefreshPage();
