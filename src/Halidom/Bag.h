#pragma once
#include "host/DataManager.h"

// The page with the player's materials and fragments for treasures.
void Halidom_OpenHalidomBagPage();
void Halidom_BagRefreshMainPage();

// Halidom_BagOpenDetail shows what fragments compose and where to get them. Its `id` is a treasure or its fragment.
// Halidom_BagOpenMaxInfo shows the highest bonuses of a treasure. Its `id` may also be the treasure's item.
void Halidom_BagOpenDetail(int id);
void Halidom_BagOpenMaxInfo(int id);
zgame::DataRow Halidom_SetGroup(int id);  // finds a treasure by its own ID, its item or its fragment
