#pragma once
#include "host/DataManager.h"

// The page with the player's materials and fragments for treasures.
void Halidom_OpenHalidomBagPage();
void Halidom_BagRefreshMainPage();

// The first page shows what fragments compose and where to get them. It takes the ID of a treasure or of its fragment. The
// second one shows the highest bonuses of a treasure. It also takes the treasure's item.
void Halidom_BagOpenDetail(int id);
void Halidom_BagOpenMaxInfo(int id);
zgame::DataRow Halidom_SetGroup(int id);  // finds a treasure by its own ID, its item or its fragment
