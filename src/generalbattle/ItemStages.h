#pragma once
#include <cstdint>

#include "UISystem/Widgets.h"

// Where an item can be won that a hero lacks: stages of the campaign, treasure hunts, for his pieces also the shop.
void OpenItemSourcePageToDungeonList(int itemId, int64_t needed);
void EventClickItemSourceOfDungeon(const Node& go);  // to the stage that the button holds
bool CloseItemSourceWhenMet();                       // true: it was open, and the player owns as many as he needs
