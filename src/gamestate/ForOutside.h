#pragma once
#include <string>
#include <string_view>

// What only pages outside call.

// The beginning of a text, as long as a page has room for it in that language.
std::string ShortenStringByLanguage(std::string_view text, std::string_view language, int uiType);
std::string ShortenStringByClientLanguage(std::string_view text, int uiType);
