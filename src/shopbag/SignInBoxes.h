#pragma once

// Boxes that the player may open today, with an item of his bag.
bool ShopBag_HasSignInBox();
void ShopBag_SetSingBoxCount();   // he has opened one
constexpr int kSignInBoxTab = 5;  // of the bag
