#pragma once
#include "Halidom/Treasures.h"
#include "core/ItemList.h"

// A treasure grows: what is asked for, and the pages that tell what has come of it.
void Treasure_UseExpItem(int id, int item);  // tells where to get one when the player has none
void Treasure_AskForNextLevel();             // of the treasure on its page: what it takes at once, before it is taken
void Treasure_RaiseStar(int id);             // makes one of fragments, too

void HalidomDetail_ShowExpItemsConfirmPage(const ItemList& items, int toLevel, bool canLevelUp);
enum { kLevelGained = 1, kStarGained };
void HalidomDetail_ShowSuccPageByType(const Treasure& before, const Treasure& now, int type);
