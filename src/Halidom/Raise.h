#pragma once
#include "Halidom/Treasures.h"
#include "core/ItemList.h"

// Levels and stars of treasures: sends the requests, and shows the results.
void Treasure_UseExpItem(int id, int item);  // if the player has no such item, opens the page with its sources
void Treasure_AskForNextLevel();  // for the treasure on the open page: shows the needed items and asks for confirmation
void Treasure_RaiseStar(int id);  // also composes a new treasure from fragments

void HalidomDetail_ShowExpItemsConfirmPage(const ItemList& items, int toLevel, bool canLevelUp);
enum { kLevelGained = 1, kStarGained };
void HalidomDetail_ShowSuccPageByType(const Treasure& before, const Treasure& now, int type);
