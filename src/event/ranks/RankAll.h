#pragma once
#include "UISystem/Widgets.h"

// The ranking of all events of a week together. The server sends it together with the ranks of past events.
void Event_RankAll_Open();
void Event_RankAll_RefreshList();
void Event_RankAll_EventJumpToMyPos();  // scrolls to the player's own row
Layout Event_RankAll_GetCacheItemBuIndex(int place);
void Event_RankAll__PerClear();
void Event_RankAll_Forget();  // deletes the ranking, so that the next one opens the page even if it is the same
