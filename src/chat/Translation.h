#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "host/Translate.h"

namespace zgame {
struct ChatMessage;
}

// Machine translation into the player's language, of chat messages and of whatever else players have written.

// A language as the translation service names it; "" for one that it doesn't know.
std::string Chat_Helper_GetUserLanguageInGoogleFormat();
std::string Chat_Helper_GetSystemLanuageByGoogleFormat();  // the device's
void Chat_ClearTransTargetLang();                          // the player has changed his

bool Chat_Helper_NeedTranslateChatMessage(const zgame::ChatMessage& message);
bool Chat_Helper_IsChatMessageNeedTranslate(int kind);
bool Chat_Helper_HasTranslateResult(const zgame::ChatMessage& message);

// Translates a text while the player waits. Told once, or never when the translation fails: the text is empty and the flag
// false when the service had nothing to say.
using TranslationTaken = std::function<void(const std::string& translated, bool success)>;
void Chat_Helper_AddTranslationQuest(const std::string& text, const std::string& language, TranslationTaken taken,
                                     double seconds = 20);
int Chat_Helper_AddTranslationCallBack(TranslationTaken taken);  // its ID, 1 to 50
TranslationTaken Chat_Helper_GetTranslationCallBack(int id);
void Chat_Helper_RemoveTranslationCallBack(int id);
void Chat_Helper_CommonTranslationCallBack(const zgame::CTranslatePool::Request& request, int status);

// The translator must not touch emoji: marks stand in their places meanwhile.
std::vector<std::string> TranslatioPool_GetEmojis(std::string_view text);       // as letters, in their order
std::string Chat_Helper_EncodeEmojiValueForTranslation(std::string_view text);  // "[12]" in a plain text
std::string Chat_Helper_DecodeEmojiValueForTranslation(std::string_view text);
