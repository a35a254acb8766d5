#pragma once
#include <string_view>

// A page of text: rules, help. Other kinds than 0 are rich texts.
void Util_ShowDescription(std::string_view title, std::string_view text, int kind = 0);
