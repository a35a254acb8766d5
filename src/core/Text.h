#pragma once
#include <cstdint>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

#include "host/Held.h"

namespace protocol {
class ParamsStr;
}
namespace zgame {
class CZGBaseData;
}

// Numbers become text here and nowhere else: whole ones without a point, others with at most 14 significant digits.
std::string ToText(double number);

// What fills a placeholder: a text or a number.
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

// The text of a key in the player's language; the key itself when there is none.
std::string GetGameTextChar(std::string_view key);
std::string GetGameString(int index);  // a text with a number instead of a key

// Placeholders are numbered from 1 and written "[p1]". A percent sign of a value is written "%%".
std::string GameTextStringReplace(std::string_view text, const TextValue& value, int number);
std::string GameTextStringReplaceTab(std::string_view text, const std::vector<TextValue>& values);

std::string Util_LevelString();                             // "Lv."
std::string LevelText(int level);                           // "Lv.7"
std::string Util_GetClientDisplayServerName(int serverId);  // "Kingdom #17"

// Texts that the server composes: the key of a text, and parameters, each with a kind (MAIL_NORMAL, MAIL_COMMA, ...).
std::string GetFinalStringByStringType(std::string_view text, int kind = 0);
std::string GetResultOfParamsStr(const protocol::ParamsStr& paramsStr);
std::string GetResultOfParamsStr(const zgame::CZGBaseData& record);  // the same as the host keeps it

std::string_view FirstCharacters(std::string_view text, size_t count);
std::string_view FirstBytes(std::string_view text, size_t most);  // cut between characters

std::string CreateChatSimpleStr(std::string_view sender, std::string_view message);  // a chat message in one short line

std::string GetPublicChannelTagByChannelID(std::string_view channelId);  // "" for a channel that doesn't exist

// Pages read messages from their channels, never here: these answer 0, or GET_CHAT_MSG_ERROR where there is no such channel.
int GetPublicChatMessageCache(std::string_view channelTag, int count, int head);
int GetPublicChatMessageCacheByIndex(std::string_view channelTag, int start, int count);
int GetPrivateChatMessageCache(std::string_view channelId, int count, int head);

std::string Util_Trim(std::string_view text);  // without any white space, inside too

// A number as signs for a page's watermark.
std::string Int2BinStr(int64_t number);
std::string Int2BinSymbol(int64_t number);

// Fields of a text: "5#10" at "#". Empty fields count.
std::vector<std::string> Split(std::string_view text, char separator);
