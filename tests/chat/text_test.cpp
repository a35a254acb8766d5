/*
 * Checks how the chat prepares text: building rich text from a message, cutting and cleaning
 * strings, and protecting emoji during a translation. The markup test builds the rich text with
 * Shown and counts its images with Pictures.
 */
#include "chat/Text.h"

#include "Talk.h"
#include "chat/Translation.h"
#include "host/ChatCalls.h"
#include "support/Tables.h"

namespace {
using zgame::ChatMessage;

RichText Shown(const ChatMessage& message) {
  const RichText shown = RichText::create();
  shown.pushBackElement({.text = Chat_Helper_GenerateMessageRichTextString(message, false)});
  return shown;
}
size_t Pictures(const RichText& text) {
  return std::ranges::count_if(text.getElements(), [](const auto& element) { return !element.image.empty(); });
}
}  // namespace

// Markup tags that players write are shown as text. They must not create pictures, colors or links.
TEST(ChatText, OnlyEmojiBecomePictures) {
  Game game;
  Tables tables;
  tables.texts("LC_EVENT_Team_Tournament_invite,[p1] invites you\n");
  constexpr char kMarks[] = "ICON{a.png#900#900}HTML{jump}x//6red/ //[{1,2,3}]y/";
  const ChatMessage messages[] = {
      {.kind = NORMAL_MESSAGE, .text = kMarks},
      {.kind = SHARE_MAIL_MESSAGE, .subject = zgame::SharedMail{.title = kMarks}},
      {.kind = SHARE_POS_MESSAGE,
       .subject = zgame::SharedPlace{.tile = {.tileType = G_SHARE_POS_TYPE_CITY, .CityOwner = kMarks}}},
      {.sender = {.name = kMarks}, .kind = GROUP_ARENA_INVIDE_CHAT_NTF}};
  for (const ChatMessage& message : messages) {
    const RichText shown = Shown(message);
    EXPECT_EQ(Pictures(shown), message.kind == SHARE_POS_MESSAGE) << message.kind;  // the location icon
    for (const auto& element : shown.getElements()) EXPECT_EQ(element.link, "");
    EXPECT_NE(shown.getString().find("{a.png#900#900}"), std::string::npos) << shown.getString();
  }
  EXPECT_EQ(Pictures(Shown({.kind = NORMAL_MESSAGE, .text = "<3> < 12 > <0> <51> <<3"})), 2);
}

TEST(ChatText, CutsBetweenLettersButNotInsideAnEmoji) {
  EXPECT_EQ(Chat_Helper_FormatTextStringWithLength(std::string(60, 'a')), std::string(60, 'a'));
  // The length counts letters, not bytes: "ä" takes two bytes in UTF-8, yet three such letters
  // fit. The dots come on top of it. In the next case a cut after 6 characters would split "<12>",
  // so the whole code is dropped.
  EXPECT_EQ(Chat_Helper_FormatTextStringWithLength("äöüß", 3), "äöü...");
  EXPECT_EQ(Chat_Helper_FormatTextStringWithLength("abc<12>", 6), "abc...");
  EXPECT_EQ(Chat_Helper_FormatTextStringWithLength("I <3"), "I <3");
  // The escape character becomes a space, and invalid or incomplete UTF-8 disappears. This limit
  // counts bytes: "üü" takes 4, so 3 leave room for one whole letter.
  EXPECT_EQ(Chat_CleanText("a\x1b[2J\xff\xc3ü\xe2\x82", 100), "a [2Jü");
  EXPECT_EQ(Chat_CleanText("üü", 3), "ü");
}

TEST(ChatText, RestoresEmojiAfterTranslation) {
  ChatMessage message{.text = "a<3>b\U0001F600<5>"};
  EncodeMessageDataEmojiValueForTranslation(message);
  EXPECT_EQ(message.encoded, "a---b------");
  // The placeholders look alike, so they are filled in the original order, even though the
  // translation has swapped the words around them.
  DecodeMessageDataEmojiValueForTranslation("--- B --- A ---", message);
  EXPECT_EQ(message.translation, "<3> B \U0001F600 A <5>");
  // Encoding writes 4zAQ1, but decoding must also recognize the marker in lower case.
  EXPECT_EQ(Chat_Helper_DecodeEmojiValueForTranslation("x 4zaq1 y"), "x [1] y");
  EXPECT_EQ(Chat_Helper_EncodeEmojiValueForTranslation("[ 12 ][a]"), " 4zAQ1 [a]");
}
