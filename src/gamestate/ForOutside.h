#pragma once
#include <string>
#include <string_view>

// Functions for external pages.

// Shorten a text to the number of characters that this type of page has room for. The second function uses the player's
// language.
std::string ShortenStringByLanguage(std::string_view text, std::string_view language, int uiType);
std::string ShortenStringByClientLanguage(std::string_view text, int uiType);
