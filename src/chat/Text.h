#pragma once
#include <string>
#include <string_view>

#include "core/Text.h"
#include "host/ChatMessage.h"

// What a chat message says, as plain text and as the rich text of the chat pages. Players' words are shown, not run: only
// the emoji among them, written "<12>", become pictures.

// A text from outside as a page can show it: no broken letters, no control characters, no more bytes than that.
std::string Chat_CleanText(std::string_view text, size_t mostBytes);

std::string Chat_Helper_GenerateMessageRichTextString(const zgame::ChatMessage& message, bool translated,
                                                      bool shortened = false, size_t length = 60);
std::string Chat_Helper_GetChatMessageTextString(const zgame::ChatMessage& message, bool translated);  // plain, by its kind
std::string Chat_Helper_GetChatTextMessage(const zgame::ChatMessage& message, bool translated);        // as it was written
std::string Chat_Helper_FormatTextStringWithLength(std::string_view text, size_t length = 60);
std::string Chat_Helper_GetRallyTextMessageString(const zgame::ChatMessage& message);
std::string Chat_Helper_GetFaithTitleTextMessageString(const zgame::ChatMessage& message);
std::string Chat_Helper_GenerateSharePositionTileDescString(const zgame::SharedPlace& place);  // "" for an unknown tile

// Rich text. The first turns emoji into pictures of that size and leaves the rest as it is.
std::string Chat_Helper_CovertToRichTextString(std::string_view text, int size);
std::string Chat_Helper_GenerateNormalTextMessageWithEmojiRichText(std::string_view text, int size = 32);
std::string Chat_Helper_EmojiStr(std::string_view picture);
std::string Chat_Helper_ConverToRichTextHyperLinkString(std::string_view link, std::string_view text);

// The sender
std::string Chat_Helper_GetChatMessageSenderName(
    const zgame::ChatMessage& message);  // "#17 (ABC)Kora ", his server if not ours
struct ChatSenderInfo {
  bool success = false;
  std::string name, account;
  int icon = 0;
  int64_t time = 0;
};
ChatSenderInfo Chat_Helper_GetSenderInfo(const zgame::ChatMessage& message);
bool Chat_Helper_IsChatMessageSender(const zgame::ChatMessage& message);  // it is the player's own

bool Chat_Helper_IsAllEmojiMessage(const zgame::ChatMessage& message);
bool Chat_Helper_IsIgnoreMessageType(const zgame::ChatMessage& message);  // that some views skip

// Texts of the game with their places filled; "" for an empty one.
std::string Chat_Helper_CreateTextFromTemplateOneValue(std::string_view key, const TextValue& value);
std::string Chat_Helper_CreateTextMsgFromTemplateTwoValue(std::string_view key, const TextValue& one, const TextValue& two);
std::string Chat_Helper_CreateTextMsgFromTemplateFourValue(std::string_view key, const TextValue& one, const TextValue& two,
                                                           const TextValue& three, const TextValue& four);
std::string CreateTextMsgFromTemplateTwoValue(std::string_view key, const TextValue& one, const TextValue& two);
std::string CreateTextMsgFromTemplateFourValue(std::string_view key, const TextValue& one, const TextValue& two,
                                               const TextValue& three, const TextValue& four);

// For developers
std::string Chat_Helper_DebugStr(std::string_view name, bool present);
void Chat_Helper_Debug_Tips(std::string_view text);
