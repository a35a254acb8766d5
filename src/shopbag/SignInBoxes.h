#pragma once

// Sign-in boxes are items in the bag that give a reward on each of several days. Returns whether one waits to be opened.
bool ShopBag_HasSignInBox();
void ShopBag_SetSingBoxCount();   // called when the player has opened a box
constexpr int kSignInBoxTab = 5;  // the tab of the bag with these boxes
