#pragma once
#include <string_view>

#include "UISystem/Widgets.h"

// Opens a page with a long text, such as rules or help. Kind 0 is plain text, all others are rich text.
void Util_ShowDescription(std::string_view title, std::string_view text, int kind = 0);
// Makes a button open such a page. Both texts are text keys.
void UI_HelpOnTouch(const Node& parent, Control button, std::string_view titleKey, std::string_view textKey);
