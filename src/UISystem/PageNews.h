#pragma once
#include <string_view>

// Who wants to hear of every page, whichever it is, as it opens and as it has closed. One listener: the tutorial.
void UI_OnPageNews(void (*opened)(std::string_view page), void (*closed)(std::string_view page));
