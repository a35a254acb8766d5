#pragma once
#include <string_view>

#include "core/ItemList.h"
#include "core/Text.h"

// A short message over the screen that goes away by itself. A new one replaces it.
void TipsManager_ShowTips(std::string_view text, double seconds = 1.5);
// The same with a text of the game; values fill its places: Tip("LC_MAP_Map_Expand_Tip", {days}).
void Tip(std::string_view textKey, const std::vector<TextValue>& values = {});

// Shows the first of the items that the player was given; the key names the reason.
void UIGetAward_ShowAwardItem(const ItemList& items, std::string_view reasonKey = {});
void UIGetAward_CloseWidnow();
