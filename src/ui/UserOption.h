#pragma once
#include <string>
#include <string_view>

std::string userOption_Language_GetLanguage();  // "en"
// How many characters of a text a page has room for; 0: as usual.
int UserOption_language_GetShortenNumByLanguageAndUIType(std::string_view language, int uiType);
