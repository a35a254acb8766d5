#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "host/Translate.h"

namespace zgame {
struct ChatMessage;
}

// Translates chat messages and other texts of players into the player's language.

// Return the code of a language for the translation service; "" for an unknown language.
std::string Chat_Helper_GetUserLanguageInGoogleFormat();
std::string Chat_Helper_GetSystemLanuageByGoogleFormat();  // the language of the device
void Chat_ClearTransTargetLang();                          // call when the player has changed the language

bool Chat_Helper_NeedTranslateChatMessage(const zgame::ChatMessage& message);
bool Chat_Helper_IsChatMessageNeedTranslate(int kind);
bool Chat_Helper_HasTranslateResult(const zgame::ChatMessage& message);

// Translates a text while a spinner is shown. Calls `taken` once, or never if the translation fails. `success` is false if
// the service returns an empty text.
using TranslationTaken = std::function<void(const std::string& translated, bool success)>;
void Chat_Helper_AddTranslationQuest(const std::string& text, const std::string& language, TranslationTaken taken,
                                     double seconds = 20);
int Chat_Helper_AddTranslationCallBack(TranslationTaken taken);  // returns an ID from 1 to 50; 0 for a null callback
TranslationTaken Chat_Helper_GetTranslationCallBack(int id);
void Chat_Helper_RemoveTranslationCallBack(int id);
void Chat_Helper_CommonTranslationCallBack(const zgame::CTranslatePool::Request& request, int status);

// The translator must not change emoji. So placeholders replace them during a translation.
std::vector<std::string> TranslatioPool_GetEmojis(std::string_view text);       // emoji characters, in their order
std::string Chat_Helper_EncodeEmojiValueForTranslation(std::string_view text);  // replaces emoji such as "[12]"
std::string Chat_Helper_DecodeEmojiValueForTranslation(std::string_view text);
