/*
 * Checks how numbers become text for the player, how text becomes a number again, and how versions
 * are compared. The cases concentrate on signs, halves, limits and inexact doubles, where similar
 * functions give different results.
 */
#include "core/Number.h"
#include "core/Text.h"
#include "gamestate/ClientVersion.h"

TEST(Number, AmountsAreGroupedOrShortened) {
  // Grouping rounds down, so -0.5 becomes -1. Shortening cuts toward zero: -12345 gives -12.3K,
  // and 999999 stays at 999.9K instead of becoming 1000K. M is the largest unit, even for
  // 1234567.8M.
  const struct {
    double number;
    const char *grouped, *cut;
  } cases[] = {{0, "0", "0"},
               {999, "999", "999"},
               {1000, "1,000", "1K"},
               {1234.9, "1,234", "1.2K"},
               {-12345, "-12,345", "-12.3K"},
               {-0.5, "-1", "0"},
               {999999, "999,999", "999.9K"},
               {7500000, "7,500,000", "7.5M"},
               {1234567890123, "1,234,567,890,123", "1234567.8M"}};
  for (const auto& c : cases) {
    EXPECT_EQ(GetFormatNumberString(c.number, false), c.grouped);
    EXPECT_EQ(GetFormatNumberString(c.number), c.cut);
  }
  // A number given as text keeps its decimals, unlike the double 1234.9 above.
  EXPECT_EQ(GetFormatNumberString("12345.5", false), "12,345.5");
  EXPECT_EQ(GetFormatNumberString("12,345"), "12.3K");
  EXPECT_EQ(GetFormatNumberString("", true), "");
}

TEST(Number, ReadsATextWithInvalidCharactersAsZero) {
  // The whole text must be a finite number: "12ab" gives 0, not 12, and 1e999 is too large. Commas
  // and outer spaces are accepted.
  const std::pair<const char*, double> cases[] = {
      {"", 0},     {" ", 0},    {"1,234", 1234}, {" -2.5 ", -2.5}, {"+7", 7},    {"+-7", 0}, {"1e3", 1000},
      {"12ab", 0}, {"0x10", 0}, {"nan", 0},      {"inf", 0},       {"1e999", 0}, {"5 6", 0}, {".5", 0.5},
  };
  for (const auto& [text, number] : cases) EXPECT_EQ(ToNumber(text), number) << '"' << text << '"';
}

TEST(Number, Rounds) {
  EXPECT_EQ(ZGRounding(1.25, 1), 1.3);
  // A half is rounded up, not away from zero, so -2.5 becomes -2.
  EXPECT_EQ(ZGRounding(-2.5, 0), -2);
  EXPECT_EQ(ZGRounding(-2.6, 0), -3);
  EXPECT_EQ(GetPreciseDecimal(2.675, 2), 2.67);
  EXPECT_EQ(GetPreciseDecimal(12.5, 2), 12.5);
  EXPECT_EQ(GetIntPartOfNumber(-2.7), -2);
  EXPECT_EQ(GetIntPartOfNumber(2.7), 2);
  EXPECT_TRUE(Is_Equal(0.1 + 0.2, 0.3));
}

TEST(Number, BecomesTextWithoutRoundingNoise) {
  // 14 significant digits hide the error of 0.1 + 0.2, and large or small numbers are written
  // without an exponent.
  const std::pair<double, const char*> cases[] = {{3, "3"},
                                                  {12.5, "12.5"},
                                                  {0.1 + 0.2, "0.3"},
                                                  {-0.0, "0"},
                                                  {1e15, "1000000000000000"},
                                                  {0.00001, "0.00001"},
                                                  {100.0 / 3, "33.333333333333"}};
  for (const auto& [number, text] : cases) EXPECT_EQ(ToText(number), text);
}

TEST(Number, ComparesVersionsPartByPart) {
  for (const char* notNewer : {"2.2.999", "2.1.1000", "1.9.9"}) EXPECT_TRUE(CompareVersion(notNewer)) << notNewer;
  // Parts are compared as numbers, since 1000 is newer than 999. Texts without exactly three parts
  // give false too.
  for (const char* newer : {"2.3.0", "2.2.1000", "2.2", "2.2.999.0", ""}) EXPECT_FALSE(CompareVersion(newer)) << newer;
}
