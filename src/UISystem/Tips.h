#pragma once
#include <string_view>

#include "core/ItemList.h"
#include "core/Text.h"

// Shows a short message that disappears by itself. A new one replaces it.
void TipsManager_ShowTips(std::string_view text, double seconds = 1.5);
// Shows a text from the text table as a tip. The values fill its placeholders: Tip("LC_MAP_Map_Expand_Tip", {days}).
void Tip(std::string_view textKey, const std::vector<TextValue>& values = {});

// Shows the first of the items that the player has received. The text of reasonKey says why.
void UIGetAward_ShowAwardItem(const ItemList& items, std::string_view reasonKey = {});
void UIGetAward_CloseWidnow();
