#pragma once
#include <string_view>

#include "UISystem/Widgets.h"

// A page of text: rules, help. Other kinds than 0 are rich texts.
void Util_ShowDescription(std::string_view title, std::string_view text, int kind = 0);
// The button of a page that opens one. The texts are keys.
void UI_HelpOnTouch(const Node& parent, Control button, std::string_view titleKey, std::string_view textKey);
