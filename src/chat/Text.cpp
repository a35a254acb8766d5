/*
 * Turns chat messages into strings for display. For rich text, the plain words of a message are
 * fetched, shortened on request and passed through PlainText; only then does the code for the
 * message's kind add its own icons and color tags. Details come from message.about, and the type
 * requested there has to fit the kind. Emoji marks are found by one scanner, FindEmoji, which both
 * the conversion to pictures and the test for messages made of emoji use. The functions keep no
 * state between calls.
 */
#include "chat/Text.h"

#include "Enum/DataFile.h"
#include "Enum/Tile.h"
#include "UISystem/MapLookups.h"
#include "UISystem/PlayerNames.h"
#include "UISystem/RichTexts.h"
#include "UISystem/Tips.h"
#include "UISystem/TypeLooks.h"
#include "core/GameData.h"
#include "core/Host.h"
#include "core/Number.h"
#include "core/Session.h"
#include "host/AccountData.h"
#include "host/DataManager.h"
#include "host/Log.h"
#include "outside/ChatWindow.h"

using zgame::ChatMessage;
using zgame::PosShareInfo;

namespace {
constexpr int kEmojiSize = 30, kIconSize = 32;  // in pixels
constexpr char kLevel[] = " Lv.";
// Each of these opens a color; the code that uses them closes it with "/".
constexpr char kNameColor[] = "//[{42,255,0}]", kInvaderColor[] = "//[{255,236,54}]", kDelayColor[] = "//[{255,145,145}]";
// While this is false, Chat_Helper_Debug_Tips shows nothing.
constexpr bool kDebugTips = false;

// For use inside rich text only: the name has already gone through PlainText, so passing it
// through again would be wrong for plain text and rich text alike.
std::string SenderName(const ChatMessage& message) {
  return PlainText(FullName(message.sender.name, message.sender.alliance));
}

// The size is written twice, as width and height: "emoji_12.png" with 30 gives
// "ICON{emoji_12.png#30#30}".
std::string Picture(std::string_view file, int size) {
  const std::string side = "#" + std::to_string(size);
  return "ICON{" + std::string(file) + side + side + "}";
}

// The range from '\t' to '\r' also covers newline, vertical tab and form feed.
bool IsBlank(char c) { return c == ' ' || (c >= '\t' && c <= '\r'); }
bool IsDigit(char c) { return c >= '0' && c <= '9'; }

// An emoji in a text: "<12>" or "< 12 >".
struct EmojiMark {
  // A length of 0 means that no emoji was found. The loops over FindEmoji end on it.
  size_t begin = std::string_view::npos, length = 0;
  int number = 0;
};
// Tries each '<' from the given position on. After a failed try it goes on one byte later, so
// "<<12>" still yields the mark that starts at the second '<'.
EmojiMark FindEmoji(std::string_view text, size_t from) {
  for (size_t begin = text.find('<', from); begin != text.npos; begin = text.find('<', begin + 1)) {
    size_t at = begin + 1;
    // Moves the shared position forward and returns it, so the calls have to stay in this order:
    // blanks, digits, blanks.
    const auto skip = [&](bool (*is)(char)) {
      while (at < text.size() && is(text[at])) ++at;
      return at;
    };
    const size_t digits = skip(IsBlank), end = skip(IsDigit);
    // Limits the number to 9999, so it fits an int. "<12345>" stays ordinary text.
    constexpr size_t kMostDigits = 4;
    // The last skip runs only after valid digits, and its result is checked before text[at] is
    // read. For "< 12 >", digits is 2, end is 4 and at stops at 5, which gives length 6 and number
    // 12.
    if (end > digits && end - digits <= kMostDigits && skip(IsBlank) < text.size() && text[at] == '>')
      return {begin, at + 1 - begin, ToInt(text.substr(digits, end - digits))};
  }
  return {};
}

// Adds the level to the name. Level 0 adds nothing.
std::string AtLevel(const std::string& name, int level) {
  // An empty name stays empty even with a level, so callers can still test for a missing
  // description.
  return name.empty() || level == 0 ? name : name + kLevel + std::to_string(level);
}

// Returns "" if there is no data for the monster. A negative level counts as 0 and so isn't shown.
std::string MonsterOf(const PosShareInfo& tile) {
  const zgame::DataRow monster = CommUIFunc_GetWarriorDataByCfgId(tile.EnemyID);
  return monster ? AtLevel(GetGameTextChar(monster.GetChar("STR_LC_T")), std::max(tile.Level, 0)) : "";
}
// The Christmas resource has its own text key; other types get theirs from the lookup by tile
// type.
std::string ResourceOf(const PosShareInfo& tile) {
  const std::string_view key = tile.ResType == TILE_EVENT_CHRISTMAS_RES ? "LC_EVENT_Christmas_collection_point"
                                                                        : CommUIFunc_GetResNameByTileType(tile.ResType);
  return AtLevel(GetGameTextChar(key), tile.Level);
}

// Puts the position, the description of the tile and the player's words in one line. The words
// must already have gone through PlainText, because they are added unchanged.
std::string RichPlace(const ChatMessage& message, const std::string& words) {
  const auto& place = message.about<zgame::SharedPlace>();
  const std::string link = "[" + PlaceText(place.server, place.x, place.y) + "]";
  // The description can contain the name of a city's owner, so it needs PlainText too.
  const std::string tile = PlainText(Chat_Helper_GenerateSharePositionTileDescString(place));
  const std::string icon = Picture("ui_icon_Location.png", kIconSize);
  // Without a description, the brackets and the color tags are left out as well.
  if (tile.empty()) return icon + " " + link + " " + words;
  // Each "//6" is closed by a "/": once after the link, once after "-[" and once after "]". The
  // description between the brackets therefore has no color of its own.
  return icon + " //6" + link + "///6-[/" + tile + "//6]/  " + words;
}

// The "Text" column holds a text key, not the text itself. An empty key gives "".
std::string RichSkill(const ChatMessage& message) {
  const std::string text = GetGameData(DataFilePresidentSkill, message.about<zgame::SkillRelease>().skill).GetChar("Text");
  return text.empty() ? "" : Chat_Helper_CreateTextFromTemplateOneValue(text, SenderName(message));
}

// A whisper has one text per item, so item 2 uses the key "LC_CHAT_Flower_Vote_chat_2", and it
// shows only the count. The other kind names sender, receiver and count. Missing details or a
// count below 1 give "".
std::string RichFlowers(const ChatMessage& message) {
  const auto& gift = message.about<zgame::FlowerGift>();
  if (gift.count <= 0) return "";
  if (message.kind == FLOWER_WHISPER_CHAT_NTF)
    return gift.item <= 0 ? ""
                          : Chat_Helper_CreateTextFromTemplateOneValue(
                                "LC_CHAT_Flower_Vote_chat_" + std::to_string(gift.item), gift.count);
  if (gift.receiver.empty()) return "";
  const std::string text = GetGameTextChar("LC_CHAT_Flower_Vote_chat_4");
  return GameTextStringReplaceTab(
      text, {kNameColor + SenderName(message) + "/", kNameColor + PlainText(gift.receiver) + "/", gift.count});
}

// The type selects the text, with the same key prefix as the flower gifts: type 5 uses
// "LC_CHAT_Flower_Vote_chat_5".
std::string RichFlowerRank(const ChatMessage& message) {
  const auto& rank = message.about<zgame::FlowerRank>();
  if (rank.type <= 0 || rank.player.empty()) return "";
  return Chat_Helper_CreateTextFromTemplateOneValue("LC_CHAT_Flower_Vote_chat_" + std::to_string(rank.type),
                                                    PlainText(rank.player));
}

// A delay of 0 selects the text without a delay. Otherwise the number is the second value, in its
// own color.
std::string RichInvader(const ChatMessage& message) {
  const std::string invader = kInvaderColor + PlainText(message.sender.name) + "/";
  const int64_t delay = message.about<zgame::InvaderMove>().delay;
  if (!delay) return Chat_Helper_CreateTextFromTemplateOneValue("LC_CHAT_Invasion_Alert_Chat", invader);
  return Chat_Helper_CreateTextMsgFromTemplateTwoValue("LC_CHAT_Invasion_Alert_Chat_1", invader,
                                                       kDelayColor + std::to_string(delay) + "/");
}

// Returns the number of bytes in the first UTF-8 character of the text. 0 if it is invalid.
size_t LetterLength(std::string_view text) {
  // The text must not be empty, since its first byte is read at once.
  const unsigned char lead = text[0];
  size_t length = 0;
  // The first byte determines the length. 0x80 to 0xC1 and 0xF5 upward can't start a valid
  // character, so they leave the length at 0.
  if (lead < 0x80) length = 1;
  else if (lead >= 0xC2 && lead < 0xE0) length = 2;
  else if (lead >= 0xE0 && lead < 0xF0) length = 3;
  else if (lead >= 0xF0 && lead < 0xF5) length = 4;
  // The text ends in the middle of the character.
  if (length > text.size()) return 0;
  // The following bytes must have the form 10xxxxxx. The max keeps the range valid for length 0:
  // it is then empty, and the function returns 0.
  const bool whole =
      std::all_of(text.begin() + 1, text.begin() + std::max<size_t>(length, 1), [](char c) { return (c & 0xC0) == 0x80; });
  return whole ? length : 0;
}
// Needs a complete character from LetterLength, because the second byte is read after 0xC2. The
// bytes C2 80 to C2 9F are the control characters U+0080 to U+009F.
bool IsControl(std::string_view letter) {
  const unsigned char lead = letter[0];
  return lead < ' ' || lead == 0x7F || (lead == 0xC2 && static_cast<unsigned char>(letter[1]) < 0xA0);
}
}  // namespace

// Goes through the text one character at a time and stops at the first one that would exceed the
// limit, so the result never ends in a partial character. With a limit of 5 bytes, two characters
// of 3 bytes each become one.
std::string Chat_CleanText(std::string_view text, size_t mostBytes) {
  std::string clean;
  // Invalid input has length 0 but still removes one byte; otherwise the loop would never end. The
  // next byte is then tried as a new start.
  for (size_t length = 0; !text.empty(); text.remove_prefix(std::max<size_t>(length, 1))) {
    length = LetterLength(text);
    if (length == 0) continue;
    // Counts the original length, even where a control character of two bytes becomes a single
    // space.
    if (clean.size() + length > mostBytes) break;
    const std::string_view letter = text.substr(0, length);
    clean += IsControl(letter) ? " " : letter;
  }
  return clean;
}

// ---- Plain text

std::string Chat_Helper_GetChatTextMessage(const ChatMessage& message, bool translated) {
  return translated ? message.translation : message.text;
}

// Only the default case can return the translation. The kinds listed before it ignore that flag.
std::string Chat_Helper_GetChatMessageTextString(const ChatMessage& message, bool translated) {
  switch (message.kind) {
    case RECRUIT_NTF:
      // The alliance's name takes the place of a player's name here, with the sender's alliance as
      // its tag.
      return FullName(message.about<zgame::Recruitment>().alliance, message.sender.alliance) + " " + message.text;
    case RALLY_CHAT_NTF:
    case FAITH_TITLE_MESSAGE:
    case RED_BAG_CHAT_NTF: return message.text;
    case RELEASE_PRESIDENT_SKILL_MESSAGE:
    case RELEASE_GOD_SKILL_MESSAGE: return "";  // these only have a rich text
    default: return Chat_Helper_GetChatTextMessage(message, translated);
  }
}

// A normal rally names the sender; other types show the level instead. The name goes in without
// PlainText, because the result is plain text.
std::string Chat_Helper_GetRallyTextMessageString(const ChatMessage& message) {
  const auto& rally = message.about<zgame::RallyCall>();
  if (rally.type == RALLY_TYPE_NORMAL)
    return Chat_Helper_CreateTextFromTemplateOneValue("LC_ALLIANCE_Fight_together", message.sender.name);
  return Chat_Helper_CreateTextFromTemplateOneValue("LC_ALLIANCE_Fight_together2", rally.level);
}

// A challenge names both players, a change names the holder and the title, and other news gives
// "".
std::string Chat_Helper_GetFaithTitleTextMessageString(const ChatMessage& message) {
  const auto& news = message.about<zgame::TitleFight>();
  const std::string holder = FullName(news.holder.name, news.holder.alliance);
  if (news.what == FAITH_TITLE_CHANNLENGE)
    return Chat_Helper_CreateTextMsgFromTemplateTwoValue("LC_CHAT_Faith_title_challenge", holder,
                                                         FullName(news.challenger.name, news.challenger.alliance));
  if (news.what == FAITH_TITLE_CHANGE)
    return Chat_Helper_CreateTextMsgFromTemplateTwoValue(
        "LC_CHAT_Faith_title_announce", holder, GetGameTextChar(GetGameData(DataFileTitle, news.title).GetChar("Name_LC")));
  return "";
}

// The result is plain text and may contain a player's name, so rich text needs PlainText around
// it. RichPlace also relies on "" to leave out the brackets.
std::string Chat_Helper_GenerateSharePositionTileDescString(const zgame::SharedPlace& place) {
  switch (place.tile.tileType) {
    case G_SHARE_POS_TYPE_EMPTY: return GetGameTextChar("LC_MAP_Map_tile_7");
    case G_SHARE_POS_TYPE_CITY: return place.tile.CityOwner;
    case G_SHARE_POS_TYPE_TEMPLE: return GetGameTextChar("LC_BUILD_Trade_Temple_self");
    case G_SHARE_POS_TYPE_SINGLE_WARRIOR: return MonsterOf(place.tile);
    case G_SHARE_POS_TYPE_RES: return ResourceOf(place.tile);
    case G_SHARE_POS_TYPE_GROUP_WARRIOR: return AtLevel(GetGameTextChar(place.tile.MultiTextKey), place.tile.Level);
    case G_SHARE_POS_TYPE_GROUP_ROYAL: return GetGameTextChar("LC_OTHER_More_government_title");
    default: return "";
  }
}

// Shortens a text with more than `length` characters and adds "...". Leaves out an emoji that would be cut.
std::string Chat_Helper_FormatTextStringWithLength(std::string_view text, size_t length) {
  // With length 8, "Hello <12>" is first cut to "Hello <1".
  std::string_view kept = FirstCharacters(text, length);
  const bool whole = kept.size() == text.size();
  // Looks back over trailing digits for an open '<'. In "Hello <1" it is at 6, so "Hello " remains
  // and the result is "Hello ...". A complete emoji ends with '>' and is kept. If the '<' is the
  // very first character, nothing more is removed, so some text remains before the dots.
  const size_t mark = kept.find_last_not_of("0123456789");
  if (!whole && mark != kept.npos && mark > 0 && kept[mark] == '<') kept = kept.substr(0, mark);
  return std::string(kept) + (whole ? "" : "...");
}

// ---- Rich text

std::string Chat_Helper_CovertToRichTextString(std::string_view text, int size) {
  std::string rich;
  size_t done = 0;
  // Copies the text before each mark, then the picture, and continues after the mark. With size
  // 30, "Hi <12>!" becomes "Hi ICON{emoji_12.png#30#30}!".
  for (EmojiMark mark; (mark = FindEmoji(text, done)).length; done = mark.begin + mark.length) {
    rich += text.substr(done, mark.begin - done);
    // A number outside the available emoji leaves the mark as the player typed it.
    const bool known = mark.number >= 1 && mark.number <= Chat_Window_GetMaxEmojiID("emoji");
    rich += known ? Picture("emoji_" + std::to_string(mark.number) + ".png", size)
                  : std::string(text.substr(mark.begin, mark.length));
  }
  // Adds what follows the last emoji, or the whole text if there was none.
  return rich.append(text.substr(done));
}
std::string Chat_Helper_GenerateNormalTextMessageWithEmojiRichText(std::string_view text, int size) {
  return Chat_Helper_CovertToRichTextString(text, size);
}
std::string Chat_Helper_EmojiStr(std::string_view picture) { return picture.empty() ? "" : Picture(picture, kIconSize); }
std::string Chat_Helper_ConverToRichTextHyperLinkString(std::string_view link, std::string_view text) {
  return "HTML{" + std::string(link) + "}" + std::string(text);
}

std::string Chat_Helper_GenerateMessageRichTextString(const ChatMessage& message, bool translated, bool shortened,
                                                      size_t length) {
  const std::string plain = Chat_Helper_GetChatMessageTextString(message, translated);
  // Shorten first, then call PlainText: the length then counts the characters of the message, and
  // no cut can fall inside anything added for rich text.
  const std::string words = PlainText(shortened ? Chat_Helper_FormatTextStringWithLength(plain, length) : plain);
  switch (message.kind) {
    case SHARE_POS_MESSAGE: return RichPlace(message, words);
    case RALLY_CHAT_NTF: return Picture("ui_icon_Fight.png", kEmojiSize) + " //8" + words + "/";
    case RECRUIT_NTF: return words + " //6[Join]/";
    // The title comes with the message and isn't part of the words, so it needs its own PlainText.
    case SHARE_MAIL_MESSAGE: return " //6" + PlainText(message.about<zgame::SharedMail>().title) + "/  " + words;
    case FAITH_TITLE_MESSAGE: return words;
    case RED_BAG_CHAT_NTF:
      // Only the shortened form gets the icon and the color.
      if (!shortened) return words;
      return Picture(Chat_Window_Helper_GetRedBagUIConfigFromChatMessage(message), kEmojiSize) + " //9" + words + "/";
    // From here to the vote, the text is built from the message's details or a game text, and the
    // words and their length limit aren't used.
    case RELEASE_PRESIDENT_SKILL_MESSAGE:
    case RELEASE_GOD_SKILL_MESSAGE: return RichSkill(message);
    case FLOWER_CHAT_NTF:
    case FLOWER_WHISPER_CHAT_NTF: return RichFlowers(message);
    case FLOWER_TITLE_CHAT_NTF: return RichFlowerRank(message);
    case GROUP_ARENA_INVIDE_CHAT_NTF:
      return Chat_Helper_CreateTextFromTemplateOneValue("LC_EVENT_Team_Tournament_invite", SenderName(message));
    case GROUP_MAN_AND_GOD_CHAT_NTF: return GetGameTextChar("LC_EVENT_ManAndGod_God_10");
    case REVENGE_INVADER_RELOCATE: return RichInvader(message);
    case NEW_ALLIANCE_VOTE_NTF: return GetGameTextChar("LC_CHAT_NEWS_League_voting");
    // Emoji become pictures only after PlainText, so the "ICON{...}" tags created here keep their
    // effect.
    default: return Chat_Helper_CovertToRichTextString(words, kEmojiSize);
  }
}

// ---- The sender

std::string Chat_Helper_GetChatMessageSenderName(const ChatMessage& message) {
  // Server 0 adds no number, just like the home server. The name isn't passed through PlainText,
  // and a space always follows it.
  const int server = message.sender.server;
  const bool foreign = server != 0 && server != GetAccountData().GetHomeServerID();
  return (foreign ? "#" + std::to_string(server) + " " : "") + FullName(message.sender.name, message.sender.alliance) + " ";
}
ChatSenderInfo Chat_Helper_GetSenderInfo(const ChatMessage& message) {
  // Success only says that the message has a sender account; the other fields are filled in either
  // way.
  return {!message.sender.account.empty(), Chat_Helper_GetChatMessageSenderName(message), message.sender.account,
          message.sender.icon, message.sentAt};
}
bool Chat_Helper_IsChatMessageSender(const ChatMessage& message) {
  // Messages of these kinds never count as the player's own, even if the sender's ID matches.
  constexpr int kAboutOthers[] = {FLOWER_CHAT_NTF, FLOWER_TITLE_CHAT_NTF, REVENGE_INVADER_RELOCATE};
  return !TableFind(kAboutOthers, message.kind) && message.sender.id == Util_GetAccountID();
}

// Removes the marks from a copy and checks whether anything but blanks is left: "<1> <2>" leaves
// one space, so it returns true. An empty message returns false.
bool Chat_Helper_IsAllEmojiMessage(const ChatMessage& message) {
  std::string rest = message.text;
  // Each pass shortens the text, so searching again from the start still comes to an end.
  for (EmojiMark mark; (mark = FindEmoji(rest, 0)).length;) rest.erase(mark.begin, mark.length);
  return !message.text.empty() && Util_Trim(rest).empty();
}
bool Chat_Helper_IsIgnoreMessageType(const ChatMessage& message) {
  constexpr int kIgnored[] = {RED_BAG_CHAT_NTF, RALLY_CHAT_NTF, RECRUIT_NTF};
  return TableFind(kIgnored, message.kind);
}

// ---- Text templates

std::string Chat_Helper_CreateTextFromTemplateOneValue(std::string_view key, const TextValue& value) {
  return GameTextStringReplace(GetGameTextChar(key), value, 1);
}
std::string Chat_Helper_CreateTextMsgFromTemplateTwoValue(std::string_view key, const TextValue& one, const TextValue& two) {
  return GameTextStringReplaceTab(GetGameTextChar(key), {one, two});
}
std::string Chat_Helper_CreateTextMsgFromTemplateFourValue(std::string_view key, const TextValue& one, const TextValue& two,
                                                           const TextValue& three, const TextValue& four) {
  return GameTextStringReplaceTab(GetGameTextChar(key), {one, two, three, four});
}
// Gives the same result as the function with the longer name, which it calls.
std::string CreateTextMsgFromTemplateTwoValue(std::string_view key, const TextValue& one, const TextValue& two) {
  return Chat_Helper_CreateTextMsgFromTemplateTwoValue(key, one, two);
}
std::string CreateTextMsgFromTemplateFourValue(std::string_view key, const TextValue& one, const TextValue& two,
                                               const TextValue& three, const TextValue& four) {
  return Chat_Helper_CreateTextMsgFromTemplateFourValue(key, one, two, three, four);
}

// ---- For developers

std::string Chat_Helper_DebugStr(std::string_view name, bool present) {
  // Nothing is logged if the value is present. Otherwise the same line is logged and returned,
  // such as "page is nil".
  if (present) return "";
  const std::string text = std::string(name) + " is nil";
  zgame::Log(text);
  return text;
}
void Chat_Helper_Debug_Tips(std::string_view text) {
  if (kDebugTips) TipsManager_ShowTips(text);
}
