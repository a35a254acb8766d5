/*
 * Checks how texts are looked up, filled with values and shortened. Placeholders are filled in a
 * single pass, and cuts respect UTF-8, so that neither a player's name nor a long message can
 * spoil the result.
 */
#include "core/Text.h"

#include "Enum/Chat.h"
#include "protobuf/monument2.pb.h"
#include "support/Game.h"
#include "support/Tables.h"
#include "support/TimeZone.h"

TEST(Text, PlaceholdersAreFilledByNumber) {
  // Upper case works too, but [p10] is a different placeholder than [p1], and an unclosed one
  // stays as it is.
  EXPECT_EQ(GameTextStringReplace("[p1] of [P1], [p10], [p", "x", 1), "x of x, [p10], [p");
  EXPECT_EQ(GameTextStringReplace("+[p1]", "50%%", 1), "+50%");
  EXPECT_EQ(GameTextStringReplace("[p1]", "[p1]", 1), "[p1]");
  EXPECT_EQ(GameTextStringReplaceTab("[p2]-[p1]-[p3]-[p4]", {"a", 3, 12.5, int64_t{1} << 40}), "3-a-12.5-1099511627776");
}

// A value from the server or a player may look like a placeholder.
TEST(Text, DoesNotFillPlaceholdersInsideValues) {
  EXPECT_EQ(GameTextStringReplaceTab("[p1] beats [p2]", {"[p2][p2]", "Ajax"}), "[p2][p2] beats Ajax");
  protocol::ParamsStr params;
  params.set_replacestring("[p1]");
  for (int i = 2; i <= 20; ++i) {
    // Each value has ten copies of the next placeholder. If values were filled again, the 19 steps
    // would grow the text to 10^19 placeholders.
    std::string next;
    for (int n = 0; n < 10; ++n) next += "[p" + std::to_string(i) + "]";
    params.add_strpara(next);
  }
  EXPECT_EQ(GetResultOfParamsStr(params), params.strpara(0));
}

TEST(Text, AMissingTextShowsItsKey) {
  Game game;
  Tables tables;
  tables.texts("LC_Yes,Yes\nLC_Empty,\n");
  EXPECT_EQ(GetGameTextChar("LC_Yes"), "Yes");
  // An empty text counts as missing.
  EXPECT_EQ(GetGameTextChar("LC_Empty"), "LC_Empty");
  EXPECT_EQ(GetGameTextChar("LC_No"), "LC_No");
}

TEST(Text, ComposesServerTextsFromKeysAndParameters) {
  Game game;
  Tables tables;
  tables.texts("LC_Gift,[p1] sent [p2] [p3] at [p4]\nLC_Food,food\nLC_Plain,No parameters\n");
  protocol::ParamsStr params;
  params.set_replacestring("LC_Gift");
  for (const char* text : {"Leonidas", "12345.6", "LC_Food", "1797792305700"}) params.add_strpara(text);
  // The kinds belong to the parameters in order. The unknown kind 77 looks its value up as a text
  // key, and MAIL_GMT ignores the local time zone set below.
  for (int kind : {int(MAIL_NORMAL), int(MAIL_COMMA), 77, int(MAIL_GMT)}) params.add_paratype(kind);
  const TimeZone here("PST8");
  EXPECT_EQ(GetResultOfParamsStr(params), "Leonidas sent 12,345 food at 26/12/20 18:45");

  protocol::ParamsStr plain;
  EXPECT_EQ(GetResultOfParamsStr(plain), "");
  plain.set_replacestring("LC_Plain");
  EXPECT_EQ(GetResultOfParamsStr(plain), "No parameters");
}

TEST(Text, IsCutBetweenCharacters) {
  EXPECT_EQ(FirstCharacters("Ἀχιλλεύς", 3), "Ἀχι");
  EXPECT_EQ(FirstCharacters("ab", 3), "ab");
  // é takes two bytes, and only one of them would fit, so it is left out whole.
  EXPECT_EQ(FirstBytes("aé", 2), "a");
  EXPECT_EQ(FirstBytes("aé", 3), "aé");
  EXPECT_EQ(CreateChatSimpleStr("Ajax", "hail"), "Ajax : hail");
  // "Ajax : " and 53 letters make 60 bytes, which already brings the dots. Below, the é would
  // cross byte 60 and is dropped.
  EXPECT_EQ(CreateChatSimpleStr("Ajax", std::string(53, 'x')), "Ajax : " + std::string(53, 'x') + "...");
  EXPECT_EQ(CreateChatSimpleStr("Ajax", std::string(52, 'x') + "é"), "Ajax : " + std::string(52, 'x') + "...");
  // Spaces inside the text are removed as well.
  EXPECT_EQ(Util_Trim(" a b\tc\r\n"), "abc");
}

TEST(Text, WritesNumbersAsWatermarkSymbols) {
  EXPECT_EQ(Int2BinStr(0), "");
  EXPECT_EQ(Int2BinStr(6), "110");
  // The first symbol is the sign, then 5 follows as binary 101 with ■ for 1. Zero has no digits,
  // so only its sign remains.
  EXPECT_EQ(Int2BinSymbol(5), "■ ▲■▲");
  EXPECT_EQ(Int2BinSymbol(-5), "▲ ▲■▲");
  EXPECT_EQ(Int2BinSymbol(0), "■ ");
}
