#pragma once
#include "host/DataManager.h"

// What belongs to the treasures in the player's bag.
void Halidom_OpenHalidomBagPage();
void Halidom_BagRefreshMainPage();

// What fragments make, and where to get them; what a treasure gives when it is full grown. Either takes a treasure, its item
// or its fragment.
void Halidom_BagOpenDetail(int id);
void Halidom_BagOpenMaxInfo(int id);
zgame::DataRow Halidom_SetGroup(int id);  // the row of such a treasure
