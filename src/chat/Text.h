#pragma once
#include <string>
#include <string_view>

#include "core/Text.h"
#include "host/ChatMessage.h"

// The texts of chat messages: plain, and as rich text. Markup tags in the texts of players have no effect; only emoji such
// as "<12>" can become pictures.

// Removes invalid characters, replaces control characters with spaces, and limits the length.
std::string Chat_CleanText(std::string_view text, size_t mostBytes);

std::string Chat_Helper_GenerateMessageRichTextString(const zgame::ChatMessage& message, bool translated,
                                                      bool shortened = false, size_t length = 60);
// Returns the message as plain text, or "" for a kind that only has a rich text.
std::string Chat_Helper_GetChatMessageTextString(const zgame::ChatMessage& message, bool translated);
// Returns the text in the message, or its translation.
std::string Chat_Helper_GetChatTextMessage(const zgame::ChatMessage& message, bool translated);
std::string Chat_Helper_FormatTextStringWithLength(std::string_view text, size_t length = 60);
std::string Chat_Helper_GetRallyTextMessageString(const zgame::ChatMessage& message);
std::string Chat_Helper_GetFaithTitleTextMessageString(const zgame::ChatMessage& message);
// Returns "" for an unknown kind of tile.
std::string Chat_Helper_GenerateSharePositionTileDescString(const zgame::SharedPlace& place);

// Create rich text. The first two functions replace emoji with pictures of the given size, and leave the rest as it is.
std::string Chat_Helper_CovertToRichTextString(std::string_view text, int size);
std::string Chat_Helper_GenerateNormalTextMessageWithEmojiRichText(std::string_view text, int size = 32);
std::string Chat_Helper_EmojiStr(std::string_view picture);
std::string Chat_Helper_ConverToRichTextHyperLinkString(std::string_view link, std::string_view text);

// The sender of a message.
std::string Chat_Helper_GetChatMessageSenderName(
    const zgame::ChatMessage& message);  // "#17 (ABC)Kora "; without the server ID for players of the home kingdom
struct ChatSenderInfo {
  bool success = false;
  std::string name, account;
  int icon = 0;
  int64_t time = 0;
};
ChatSenderInfo Chat_Helper_GetSenderInfo(const zgame::ChatMessage& message);
bool Chat_Helper_IsChatMessageSender(const zgame::ChatMessage& message);  // returns whether the player has sent it

bool Chat_Helper_IsAllEmojiMessage(const zgame::ChatMessage& message);
bool Chat_Helper_IsIgnoreMessageType(const zgame::ChatMessage& message);  // true: some pages hide such messages

// Fill the placeholders of the game text with this key. Return "" for an empty key.
std::string Chat_Helper_CreateTextFromTemplateOneValue(std::string_view key, const TextValue& value);
std::string Chat_Helper_CreateTextMsgFromTemplateTwoValue(std::string_view key, const TextValue& one, const TextValue& two);
std::string Chat_Helper_CreateTextMsgFromTemplateFourValue(std::string_view key, const TextValue& one, const TextValue& two,
                                                           const TextValue& three, const TextValue& four);
std::string CreateTextMsgFromTemplateTwoValue(std::string_view key, const TextValue& one, const TextValue& two);
std::string CreateTextMsgFromTemplateFourValue(std::string_view key, const TextValue& one, const TextValue& two,
                                               const TextValue& three, const TextValue& four);

// For developers.
std::string Chat_Helper_DebugStr(std::string_view name, bool present);
void Chat_Helper_Debug_Tips(std::string_view text);
