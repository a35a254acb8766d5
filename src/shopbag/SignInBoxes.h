#pragma once

// Boxes that the player can open today with an item from the bag.
bool ShopBag_HasSignInBox();
void ShopBag_SetSingBoxCount();   // call when the player has opened one
constexpr int kSignInBoxTab = 5;  // the tab of the bag with these items
