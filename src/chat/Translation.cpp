/*
 * Prepares texts for translation and takes the results back. For a translation with a spinner, the
 * callback is stored under a small ID, the request carries that ID, and the response uses it to
 * find the callback again. Emoji are swapped for placeholders before a text is sent and restored
 * afterwards; chat messages keep their emoji in a list for this, while other texts use a fixed
 * mark. The language, the callbacks and the last ID are shared in one state, which is reset on
 * logout except for the ID.
 */
#include "chat/Translation.h"

#include <map>

#include "chat/Text.h"
#include "core/Host.h"
#include "core/Module.h"
#include "core/Number.h"
#include "core/Waiting.h"
#include "host/ChatCalls.h"
#include "host/ChatMessage.h"
#include "host/ZGUtils.h"
#include "outside/UserOption.h"

using zgame::ChatMessage;

namespace {
// IDs run from 1 to 50 and then start again.
constexpr int m_nMaxTranslationCallBackID = 50;
constexpr std::string_view kEmojiPlaceholder = "---";  // replaces an emoji in a chat message
constexpr std::string_view m_EMOJI_BEGIN = " 4zAQ1 ",
                           kReturnedPlaceholder = "4zaq1";  // the same for other texts: as sent, and as returned
constexpr size_t kMostText = 2000;                          // bytes of a translation

struct State {
  // Empty means that the language has to be looked up again.
  std::string m_UserLanguage;
  std::map<int, TranslationTaken> m_tableTranslationCallBack;
  int m_nTranslationCallBackIDCount = 0;
} state;

struct Language {
  std::string_view game, code;
};
// "zh" stands for zh-TW here but for zh-CN in the table for devices, so the two tables can't be
// merged.
constexpr Language kLanguages[] = {{"en", "en"},    {"de", "de"}, {"fr", "fr"}, {"ru", "ru"},  {"cn", "zh-CN"},
                                   {"zh", "zh-TW"}, {"kr", "ko"}, {"jp", "ja"}, {"sp", "es"},  {"po", "pt"},
                                   {"it", "it"},    {"nl", "nl"}, {"tr", "tr"}, {"pls", "pl"}, {"id", "id"},
                                   {"thai", "th"},  {"ar", "ar"}, {"ro", "ro"}, {"fa", "fa"}};
// Devices use the same language codes as the translation service, except for Chinese.
constexpr Language kDeviceLanguages[] = {{"zh", "zh-CN"}, {"ko", "ko"}, {"ja", "ja"}, {"pt", "pt"},
                                         {"fr", "fr"},    {"it", "it"}, {"de", "de"}, {"es", "es"},
                                         {"ru", "ru"},    {"hu", "hu"}, {"ar", "ar"}, {"en", "en"}};
// Returns "" for a language that isn't in the table.
std::string CodeOf(std::span<const Language> languages, std::string_view game) {
  const auto found = std::ranges::find(languages, game, &Language::game);
  return found == languages.end() ? "" : std::string(found->code);
}

// Goes by the UTF-8 bytes of one character. Four bytes or more always count, one or two never do.
// Of three bytes, U+2100 to U+2B7F, U+3000 to U+303F and U+3280 to U+32BF count: a star, E2 98 85,
// is an emoji.
bool IsEmoji(std::string_view letter) {
  const auto at = [&](size_t i) { return static_cast<unsigned char>(letter[i]); };
  if (letter.size() != 3) return letter.size() > 3;
  return (at(0) == 0xE2 && at(1) >= 0x84 && at(1) <= 0xAD) || (at(0) == 0xE3 && (at(1) == 0x80 || at(1) == 0x8A));
}

// Returns the length of an emoji such as "<12>" at the start of the text. 0 if there is none.
size_t EmojiLength(std::string_view text) {
  if (!text.starts_with('<')) return 0;
  // For "<12>", end is 3 and the length 4. For "<>", end is 1, so there are no digits and the
  // result is 0.
  const size_t end = text.find_first_not_of("0123456789", 1);
  return end != text.npos && end > 1 && text[end] == '>' ? end + 1 : 0;
}

// Continues after the inserted text, so a replacement is never replaced again. The text to find
// must not be empty, or the loop wouldn't end.
std::string ReplaceAll(std::string text, std::string_view what, std::string_view with) {
  for (size_t at = 0; (at = text.find(what, at)) != text.npos; at += with.size()) text.replace(at, what.size(), with);
  return text;
}
}  // namespace

std::string Chat_Helper_GetUserLanguageInGoogleFormat() {
  // The result is kept, so Chat_ClearTransTargetLang has to be called after a change of language.
  if (state.m_UserLanguage.empty()) state.m_UserLanguage = CodeOf(kLanguages, userOption_Language_GetLanguage());
  return state.m_UserLanguage;
}
std::string Chat_Helper_GetSystemLanuageByGoogleFormat() { return CodeOf(kDeviceLanguages, zgame::Device().language); }
void Chat_ClearTransTargetLang() { state.m_UserLanguage.clear(); }

bool Chat_Helper_NeedTranslateChatMessage(const ChatMessage& message) {
  constexpr int kNeverTranslated[] = {RED_BAG_CHAT_NTF,    RALLY_CHAT_NTF,  RECRUIT_NTF,           SHARE_MAIL_MESSAGE,
                                      FAITH_TITLE_MESSAGE, FLOWER_CHAT_NTF, FLOWER_TITLE_CHAT_NTF, FLOWER_WHISPER_CHAT_NTF};
  if (Chat_Helper_IsChatMessageSender(message) || TableFind(kNeverTranslated, message.kind)) return false;
  // A message is translated once. A shared place needs it only if the player wrote something with
  // it.
  return message.translation.empty() && (message.kind != SHARE_POS_MESSAGE || !message.text.empty());
}
bool Chat_Helper_IsChatMessageNeedTranslate(int kind) { return kind && kind != RED_BAG_CHAT_NTF; }
bool Chat_Helper_HasTranslateResult(const ChatMessage& message) { return !message.translation.empty(); }

// ---- Translations with a spinner

void Chat_Helper_AddTranslationQuest(const std::string& text, const std::string& language, TranslationTaken taken,
                                     double seconds) {
  // Leave before the spinner starts, because no response would come to end it.
  if (text.empty() || !taken) return;
  // Store the callback first, since the request contains only its ID.
  const int id = Chat_Helper_AddTranslationCallBack(std::move(taken));
  Util_GetTranslatePool().AddTranslateRequest(text, language, "", id, seconds, NAME(Chat_Helper_CommonTranslationCallBack));
  WaitingConnnect_Start(seconds);
}
int Chat_Helper_AddTranslationCallBack(TranslationTaken taken) {
  // 0 is never given to a callback, so it can stand for none.
  if (!taken) return 0;
  int& id = state.m_nTranslationCallBackIDCount;
  // Counts 1, 2 up to 50, then 1 again. A callback still stored under the new ID is replaced.
  id = id % m_nMaxTranslationCallBackID + 1;
  state.m_tableTranslationCallBack[id] = std::move(taken);
  return id;
}
TranslationTaken Chat_Helper_GetTranslationCallBack(int id) {
  const auto found = state.m_tableTranslationCallBack.find(id);
  // Returns a copy, which stays usable after the entry is removed.
  return found == state.m_tableTranslationCallBack.end() ? nullptr : found->second;
}
void Chat_Helper_RemoveTranslationCallBack(int id) { state.m_tableTranslationCallBack.erase(id); }

void Chat_Helper_CommonTranslationCallBack(const zgame::CTranslatePool::Request& request, int status) {
  const TranslationTaken taken = Chat_Helper_GetTranslationCallBack(request.id);
  if (!taken) return;  // the player has logged out, so the spinner belongs to another request
  // The spinner and the entry go before the callback runs, so the callback can start another
  // translation without losing its spinner or its ID.
  WaitingConnnect_End();
  Chat_Helper_RemoveTranslationCallBack(request.id);  // also after a failure
  // After a failure the callback isn't called. An empty result counts as a response without a
  // translation and passes false.
  if (status == enTranslateResult_Success) taken(request.result, !request.result.empty());
}

// ---- Emoji

std::vector<std::string> TranslatioPool_GetEmojis(std::string_view text) {
  // Collects single emoji characters in order, with duplicates. Marks such as "<12>" aren't
  // included.
  std::vector<std::string> emoji;
  for (; !text.empty(); text.remove_prefix(FirstCharacters(text, 1).size())) {
    const std::string_view letter = FirstCharacters(text, 1);
    if (IsEmoji(letter)) emoji.emplace_back(letter);
  }
  return emoji;
}

// Fills both the encoded text and the list of emoji, in the same order. "Hi <12>" gives "Hi ---"
// and the list {"<12>"}. Clearing both first allows repeated calls.
void EncodeMessageDataEmojiValueForTranslation(ChatMessage& message) {
  message.emoji.clear();
  message.encoded.clear();
  for (std::string_view rest = message.text; !rest.empty();) {
    const std::string_view letter = FirstCharacters(rest, 1);
    const size_t mark = EmojiLength(rest);
    const std::string_view piece = mark ? rest.substr(0, mark) : letter;
    const bool isEmoji = mark || IsEmoji(letter);
    if (isEmoji) message.emoji.emplace_back(piece);
    message.encoded += isEmoji ? kEmojiPlaceholder : piece;
    rest.remove_prefix(piece.size());
  }
}
void DecodeMessageDataEmojiValueForTranslation(const std::string& translated, ChatMessage& message) {
  // The limit applies before the emoji return, so they can make the result longer.
  std::string text = Chat_CleanText(translated, kMostText);
  size_t at = 0;
  // Gives the placeholders their emoji in order, which needs the list from the encoding of the
  // same message. If the translation lost a placeholder, the emoji left over are dropped.
  for (const std::string& emoji : message.emoji) {
    at = text.find(kEmojiPlaceholder, at);
    if (at == text.npos) break;
    text.replace(at, kEmojiPlaceholder.size(), emoji);
    // Continue after the emoji, so that its own characters aren't searched.
    at += emoji.size();
  }
  message.translation = std::move(text);
}

std::string Chat_Helper_EncodeEmojiValueForTranslation(std::string_view text) {
  std::string encoded;
  while (!text.empty()) {
    // Looks for "[", blanks, digits, blanks and "]", each search starting where the last one
    // stopped. In "[ 3 ]", digits is 2, after is 3 and end is 4, so five bytes are replaced. If a
    // step fails, npos is passed on and only one byte is copied.
    const size_t digits = text[0] == '[' ? text.find_first_not_of(" \t\n\v\f\r", 1) : text.npos;
    const size_t after = digits == text.npos ? text.npos : text.find_first_not_of("0123456789", digits);
    const size_t end = after == text.npos || after == digits ? text.npos : text.find_first_not_of(" \t\n\v\f\r", after);
    const bool isEmoji = end != text.npos && text[end] == ']';
    encoded += isEmoji ? m_EMOJI_BEGIN : text.substr(0, 1);
    text.remove_prefix(isEmoji ? end + 1 : 1);
  }
  return encoded;
}
std::string Chat_Helper_DecodeEmojiValueForTranslation(std::string_view text) {
  // The placeholder doesn't carry the number, so "[7]" also comes back as "[1]".
  return ReplaceAll(std::string(text), kReturnedPlaceholder, "[1]");
}

// The IDs continue after a logout, so that a late response doesn't find the callback of a new request.
MODULE(Features, ChatTranslation) {
  // Save the ID before the reset sets it to 0. If it was 7, the next request gets 8, and a late
  // response for 7 finds no callback and is ignored.
  const int lastID = state.m_nTranslationCallBackIDCount;
  state = {};
  state.m_nTranslationCallBackIDCount = lastID;
}
