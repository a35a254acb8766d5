#pragma once
#include <cstdint>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

#include "host/Held.h"

// Texts in the player's language, and helpers for strings.

namespace protocol {
class ParamsStr;
}
namespace zgame {
class CZGBaseData;
}

// Converts a number to text. Whole numbers get no decimal point, others at most 14 significant digits.
std::string ToText(double number);

// The value for a placeholder: a text or a number.
class TextValue {
 public:
  TextValue(std::string text) : m_text(std::move(text)) {}
  TextValue(std::string_view text) : m_text(text) {}
  TextValue(const char* text) : m_text(text) {}
  template <class Number>
  TextValue(Number number) requires std::is_arithmetic_v<Number> {
    if constexpr (std::is_integral_v<Number>) {
      m_text = std::to_string(number);
    } else {
      m_text = ToText(number);
    }
  }
  const std::string& text() const { return m_text; }

 private:
  std::string m_text;
};

// Returns the text of a key in the player's language, or the key itself if it has no text.
std::string GetGameTextChar(std::string_view key);
std::string GetGameString(int index);  // for texts that have a number instead of a key

// Replace the placeholders "[p1]", "[p2]" and so on. A "%%" in a value becomes "%".
std::string GameTextStringReplace(std::string_view text, const TextValue& value, int number);
std::string GameTextStringReplaceTab(std::string_view text, const std::vector<TextValue>& values);

std::string Util_LevelString();                             // "Lv."
std::string LevelText(int level);                           // "Lv.7"
std::string Util_GetClientDisplayServerName(int serverId);  // "Kingdom #17"

// Texts that the server sends as a key with parameters. Each parameter has a kind, which sets its format: MAIL_NORMAL,
// MAIL_COMMA and others.
std::string GetFinalStringByStringType(std::string_view text, int kind = 0);
std::string GetResultOfParamsStr(const protocol::ParamsStr& paramsStr);
std::string GetResultOfParamsStr(const zgame::CZGBaseData& record);  // for a text that the host has stored as a record

std::string_view FirstCharacters(std::string_view text, size_t count);
std::string_view FirstBytes(std::string_view text, size_t most);  // at most `most` bytes; never ends inside a character

std::string CreateChatSimpleStr(std::string_view sender, std::string_view message);  // a chat message in one short line

std::string GetPublicChannelTagByChannelID(std::string_view channelId);  // "" if there is no such public channel

// These functions return no messages, only 0, or GET_CHAT_MSG_ERROR if the channel doesn't exist. Pages read messages from
// the channels themselves.
int GetPublicChatMessageCache(std::string_view channelTag, int count, int head);
int GetPublicChatMessageCacheByIndex(std::string_view channelTag, int start, int count);
int GetPrivateChatMessageCache(std::string_view channelId, int count, int head);

std::string Util_Trim(std::string_view text);  // removes all white space, also inside the text

// Convert a number to binary digits, and to symbols for the watermark of a page.
std::string Int2BinStr(int64_t number);
std::string Int2BinSymbol(int64_t number);

// Splits a text at a separator, such as "5#10" at '#'. Keeps empty fields.
std::vector<std::string> Split(std::string_view text, char separator);
