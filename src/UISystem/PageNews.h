#pragma once
#include <string_view>

// Sets the functions that run when any page opens, and when any page of the layer enZorderUI closes. Only the tutorial uses
// them.
void UI_OnPageNews(void (*opened)(std::string_view page), void (*closed)(std::string_view page));
