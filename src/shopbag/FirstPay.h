#pragma once

// Gifts for a player's first purchase, and for buying a certain number of diamonds in all.
bool FisrtPay_HasFirstPayReward();  // returns whether the player can still get gifts
void FirstPay_OpenMainPage();
void FirstPay_SetPackType(int type);  // selects the gifts on the page: FIRST_PAY_NORMAL or FIRST_PAY_SPECIAL
void FirstPay_RefreshPage();
