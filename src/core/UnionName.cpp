/*
 * Checks alliance names and abbreviations byte by byte. Lengths are therefore bytes, not
 * characters: in UTF-8, a Chinese character uses up three of the twelve.
 */
#include "core/UnionName.h"

#include <algorithm>

namespace {
bool IsAscii(char c) { return static_cast<unsigned char>(c) < 0x80; }

bool IsAllowedInUnionName(char c) {
  // Within ASCII, only digits, letters and spaces pass. Bytes of other scripts all pass.
  return !IsAscii(c) || (c >= '0' && c <= '9') || (c >= 'A' && c <= 'Z') || (c >= 'a' && c <= 'z') || c == ' ';
}
}  // namespace

bool Util_CheckUnionName(std::string_view name) {
  return name.size() >= 3 && name.size() <= 12 && name.front() != ' ' && name.back() != ' ' &&
         std::all_of(name.begin(), name.end(), IsAllowedInUnionName);
}

bool Util_CheckUnionShortName(std::string_view abbreviation) {
  // Punctuation is allowed here, and so are spaces unless there is nothing else.
  return abbreviation.size() == 3 && abbreviation != "   " && std::all_of(abbreviation.begin(), abbreviation.end(), IsAscii);
}

bool Util_CheckChinese(std::string_view text) { return !std::all_of(text.begin(), text.end(), IsAscii); }
