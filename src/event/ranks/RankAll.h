#pragma once
#include "UISystem/Widgets.h"

// The ranks of all events of a week together. The server sends them by itself.
void Event_RankAll_Open();
void Event_RankAll_RefreshList();
void Event_RankAll_EventJumpToMyPos();  // to the player's own row
Layout Event_RankAll_GetCacheItemBuIndex(int place);
void Event_RankAll__PerClear();
void Event_RankAll_Forget();  // what was told: the next is news
