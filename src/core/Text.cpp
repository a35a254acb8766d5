/*
 * Looks up texts by key, fills in their placeholders and offers helpers for cutting, splitting and
 * converting strings. A text from the server takes the longest path: both forms of
 * GetResultOfParamsStr collect its parameters as TextParts, Compose looks up and formats each one,
 * and FillPlaceholders puts them into the text of the key. The functions that cut text work on
 * UTF-8 and keep characters whole.
 */
#include "core/Text.h"

#include <charconv>
#include <span>

#include "Enum/Chat.h"
#include "Enum/DataFile.h"
#include "core/GameData.h"
#include "core/Host.h"
#include "core/Number.h"
#include "core/Time.h"
#include "host/BaseData.h"
#include "host/Chat.h"
#include "host/DataManager.h"
#include "host/Log.h"
#include "protobuf/monument2.pb.h"

namespace {
struct TextPart {
  std::string m_text;  // a text or the key of a text
  int m_kind = 0;
};

std::string Compose(const std::string& key, const std::vector<TextPart>& parts) {
  if (key.empty()) return "";
  std::vector<TextValue> values;
  // Each parameter is tried as a key first. GetGameTextChar returns the input if there is no such
  // key, so a player's name passes through unchanged while a key is translated.
  for (const TextPart& part : parts) values.push_back(GetFinalStringByStringType(GetGameTextChar(part.m_text), part.m_kind));
  return GameTextStringReplaceTab(GetGameTextChar(key), values);
}

// Returns number and length of the placeholder at the start of a text, such as "[p12]" or "[P12]". The number is 0 if there
// is none.
std::pair<int, size_t> ParsePlaceholder(std::string_view text) {
  // "[p1]" is the shortest form. The first digit can't be 0, so "[p0]" and "[p01]" stay plain
  // text.
  if (text.size() < 4 || text[0] != '[' || (text[1] != 'p' && text[1] != 'P') || text[2] < '1' || text[2] > '9') return {};
  int number = 0;
  // If the digits are too large for an int, `number` stays 0, which means no placeholder.
  const char* const end = std::from_chars(text.data() + 2, text.data() + text.size(), number).ptr;
  // The text needn't end in a zero byte, so the end must be tested before *end is read.
  if (end == text.data() + text.size() || *end != ']') return {};
  return {number, end + 1 - text.data()};
}

// Replaces the placeholders from number `first` on with the values. A value may look like a placeholder itself, such as the
// name of a player. It isn't replaced again.
std::string FillPlaceholders(std::string_view text, std::span<const TextValue> values, int first) {
  constexpr size_t kLongest = 1 << 20;  // far more than any page shows
  std::string result;
  while (!text.empty() && result.size() < kLongest) {
    const auto [number, length] = ParsePlaceholder(text);
    // With `first` 2 and a single value only "[p2]" is filled. The others stay in the text, so a
    // later call can fill them.
    const bool filled = number >= first && number - first < static_cast<int>(values.size());
    if (!filled) {
      // The search starts at 1 because the text may begin with a '[' that isn't filled. From 0 it
      // would find that one again, and the loop would never advance.
      const size_t next = std::min(text.find('[', 1), text.size());
      result += text.substr(0, next);
      text.remove_prefix(next);
      continue;
    }
    const std::string& value = values[number - first].text();
    for (size_t i = 0; i < value.size(); ++i) {
      result += value[i];
      if (value.compare(i, 2, "%%") == 0) ++i;
    }
    text.remove_prefix(length);
  }
  return result;
}
}  // namespace

std::string ToText(double number) {
  // The largest double has 309 digits before the point, so the buffer is long enough for fixed
  // notation.
  char text[512];
  if (number != std::trunc(number)) {
    // Rounding to 14 digits first hides errors of floating point: 0.1 + 0.2 becomes 0.3. This
    // format may use an exponent, so the number is read back and written again in fixed notation,
    // 0.00001 and not 1e-05.
    std::snprintf(text, sizeof text, "%.14g", number);
    number = std::strtod(text, nullptr);
  }
  // Adding 0.0 turns -0.0 into 0.0, which would otherwise be written as "-0".
  return {text, std::to_chars(text, std::end(text), number + 0.0, std::chars_format::fixed).ptr};
}

std::string GetGameTextChar(std::string_view key) {
  const std::string& text = GetDataManager().GetTextChar(key);
  return text.empty() ? std::string(key) : text;
}

std::string GetGameString(int index) { return GetGameData(DataFileText, index).GetChar("m_szContent"); }

std::string GameTextStringReplace(std::string_view text, const TextValue& value, int number) {
  return FillPlaceholders(text, {&value, 1}, number);
}
std::string GameTextStringReplaceTab(std::string_view text, const std::vector<TextValue>& values) {
  return FillPlaceholders(text, values, 1);
}

std::string Util_LevelString() { return GetGameTextChar("LC_COMMON_Level_abb"); }
std::string LevelText(int level) { return Util_LevelString() + std::to_string(level); }

std::string Util_GetClientDisplayServerName(int serverId) {
  return GameTextStringReplace(GetGameTextChar("LC_COMMON_NationTitle"), " #" + std::to_string(serverId), 1);
}

std::string GetFinalStringByStringType(std::string_view text, int kind) {
  switch (kind) {
    case MAIL_LOGO: return Short(ToNumber(text));
    case MAIL_COMMA: return Whole(ToNumber(text));
    // The parameter is a thousand times finer than what the formatter takes: 90000 is passed on as
    // 90.
    case MAIL_LOCAL: return GetFormatTimeYMDHMString(ToNumber(text) / 1000, "/");
    case MAIL_GMT: return GetFormatTimeYMDHMString(ToNumber(text) / 1000, "/", false);
    default: return std::string(text);
  }
}

std::string GetResultOfParamsStr(const protocol::ParamsStr& paramsStr) {
  std::vector<TextPart> parts;
  for (int i = 0; i < paramsStr.strpara_size(); ++i) {
    // The list of kinds may be shorter than the list of parameters; those without an entry get
    // kind 0.
    parts.push_back({paramsStr.strpara(i), i < paramsStr.paratype_size() ? int(paramsStr.paratype(i)) : 0});
  }
  return Compose(paramsStr.replacestring(), parts);
}

std::string GetResultOfParamsStr(const zgame::CZGBaseData& record) {
  std::vector<TextPart> parts;
  for (int i = 0; i < record.GetParas().GetArraySize(); ++i) {
    parts.push_back({record.GetParas().GetArrayValue(i).getChar(), record.GetParaTypes().GetArrayValue(i).getInt()});
  }
  return Compose(record.GetSubParam().GetString("ReplaceString"), parts);
}

// The result points into `text` and must not outlive it. The same holds for FirstBytes.
std::string_view FirstCharacters(std::string_view text, size_t count) {
  size_t end = 0;
  for (; end < text.size(); ++end) {
    // In UTF-8 a byte of the form 10xxxxxx continues a character. The loop stops where character
    // `count` + 1 begins: for "aéb" and 2 that is byte 3, so "aé" remains.
    const bool begins = (text[end] & 0xC0) != 0x80;
    if (begins && count-- == 0) break;
  }
  return text.substr(0, end);
}

std::string_view FirstBytes(std::string_view text, size_t most) {
  // This also keeps text[most] in range below. The cut then moves back to the start of a
  // character: "aé" with 2 bytes gives "a", since byte 2 is the second half of the "é".
  if (text.size() <= most) return text;
  while (most > 0 && (text[most] & 0xC0) == 0x80) --most;
  return text.substr(0, most);
}

std::string CreateChatSimpleStr(std::string_view sender, std::string_view message) {
  constexpr size_t kMostBytes = 60;
  const std::string line = std::string(sender) + " : " + std::string(message);
  // The dots come on top of the limit, so the result can have 63 bytes.
  return line.size() < kMostBytes ? line : std::string(FirstBytes(line, kMostBytes)) + "...";
}

std::string GetPublicChannelTagByChannelID(std::string_view channelId) {
  zgame::Log("Try to Get Public Channel Tag by ChannelID " + std::string(channelId));
  return Util_GetChatMananger().GetPublicChannelTagByChannelID(channelId);
}

int GetPublicChatMessageCache(std::string_view channelTag, int, int) {
  return Util_GetChatMananger().HasPublicChannel(channelTag) ? 0 : GET_CHAT_MSG_ERROR;
}
int GetPublicChatMessageCacheByIndex(std::string_view channelTag, int, int) {
  return GetPublicChatMessageCache(channelTag, 0, 0);
}
int GetPrivateChatMessageCache(std::string_view channelId, int, int) {
  return Util_GetChatMananger().GetChannelByChannelKey(channelId) ? 0 : GET_CHAT_MSG_ERROR;
}

std::string Util_Trim(std::string_view text) {
  std::string trimmed(text);
  // The range covers tab, line feed, vertical tab, form feed and carriage return. Bytes of longer
  // UTF-8 characters never match, whether char is signed or not.
  std::erase_if(trimmed, [](char c) { return c == ' ' || (c >= '\t' && c <= '\r'); });
  return trimmed;
}

std::string Int2BinStr(int64_t number) {
  std::string digits;
  // The lowest digit comes first, so the result is reversed: 6 collects "011" and returns "110". 0
  // and negative numbers give "".
  for (; number > 0; number /= 2) digits += static_cast<char>('0' + number % 2);
  return {digits.rbegin(), digits.rend()};
}

std::string Int2BinSymbol(int64_t number) {
  const char* const symbols[] = {"■", "▲"};
  // The first symbol is the sign, because Int2BinStr gets the absolute value. 5 gives "■ ▲■▲" and
  // -5 gives "▲ ▲■▲".
  std::string signs = symbols[number < 0] + std::string(" ");
  for (const char digit : Int2BinStr(std::abs(number))) signs += symbols[digit - '0'];
  return signs;
}

std::vector<std::string> Split(std::string_view text, char separator) {
  // Starting with one empty field means that the result is never empty, so callers such as
  // ReadAmount can use the first field unchecked. "5#" gives "5" and "".
  std::vector<std::string> fields(1);
  for (const char c : text) {
    if (c == separator) {
      fields.emplace_back();
    } else {
      fields.back() += c;
    }
  }
  return fields;
}
