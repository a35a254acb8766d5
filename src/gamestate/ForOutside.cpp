/*
 * Cuts texts to a length looked up by language and page type; an empty language leaves the text
 * whole.
 */
#include "gamestate/ForOutside.h"

#include "core/Text.h"
#include "outside/UserOption.h"

std::string ShortenStringByLanguage(std::string_view text, std::string_view language, int uiType) {
  if (language.empty()) return std::string(text);
  const int length = UserOption_language_GetShortenNumByLanguageAndUIType(language, uiType);
  // Without a positive length in the lookup, 10 characters remain.
  return std::string(FirstCharacters(text, length > 0 ? length : 10));
}

std::string ShortenStringByClientLanguage(std::string_view text, int uiType) {
  return ShortenStringByLanguage(text, userOption_Language_GetLanguage(), uiType);
}
