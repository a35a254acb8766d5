#pragma once
#include <cstdint>

#include "UISystem/Widgets.h"

// Shows where the player can get an item for a hero: stages of the campaign, treasure hunts and, for fragments of a hero,
// packs.
void OpenItemSourcePageToDungeonList(int itemId, int64_t needed);
void EventClickItemSourceOfDungeon(const Node& go);  // opens the stage whose ID the button contains
bool CloseItemSourceWhenMet();  // closes the page if the player now has enough of the item; returns whether it did
