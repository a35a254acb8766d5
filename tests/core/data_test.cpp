/*
 * Checks how the core functions turn table rows, short text lists and facts about the device into
 * values for the game. The table tests load a few rows and then call the function, so the expected
 * numbers can be worked out from the rows beside them. The edition and network tests change the
 * device instead and look at whether the answer follows. Several cases are pairs on both sides of
 * a limit.
 */
#include "Enum/DataFile.h"
#include "Enum/Edition.h"
#include "UISystem/ItemInfo.h"
#include "core/AccountData.h"
#include "core/Edition.h"
#include "core/GameData.h"
#include "core/Portrait.h"
#include "core/Text.h"
#include "core/UnionName.h"
#include "host/DataManager.h"
#include "host/Platform.h"
#include "host/Widget.h"
#include "host/ZGUtils.h"
#include "support/Game.h"
#include "support/Tables.h"

using zgame::enDataKeyType_text, zgame::enDateKeyType_oneKey;

TEST(GameData, ParsesItemLists) {
  // Six pieces give only five entries, and a missing id or count reads as 0. The count 3000000000
  // is too large for a signed 32-bit integer.
  EXPECT_EQ(GetItemList("10#5;11#3000000000;12;#7;;x#y"),
            (std::vector<ItemCount>{{10, 5}, {11, 3000000000}, {12, 0}, {0, 7}, {0, 0}}));
  EXPECT_TRUE(GetItemList("").empty());
}

TEST(GameData, ConvertsTimeAndResourcesToDiamonds) {
  Game game;
  Tables tables;
  const std::string columns = "ID,INT_SpeedUp,INT_CostDiamond,INT_Titan_CostDiamond\n";
  tables.load(DataFileSuexchg, enDateKeyType_oneKey, columns);
  EXPECT_EQ(TimeConvertToDiamond(100), 0);
  tables.load(DataFileSuexchg, enDateKeyType_oneKey, columns + "1,60,1,2\n2,300,3,6\n3,3600,20,40\n");
  // The price is that of the first row that covers the time: 61 seconds need the row for 300.
  // Beyond the last row, its price is paid for each started 3600 seconds, so 4000 costs 2 * 20 and
  // 7201 costs 3 * 20.
  const std::pair<double, int> prices[] = {{-1, 0},  {0, 0},    {30, 1},    {60, 1},    {61, 3},
                                           {300, 3}, {301, 20}, {3600, 20}, {4000, 40}, {7201, 60}};
  for (const auto& [seconds, diamonds] : prices) EXPECT_EQ(TimeConvertToDiamond(seconds), diamonds) << seconds;
  // The flag selects the price from the Titan column.
  EXPECT_EQ(TimeConvertToDiamond(30, true), 2);

  tables.load(DataFileResexchg, enDateKeyType_oneKey,
              "ID,INT_CostDiamond,INT_Food,INT_Wood\n1,1,1000,500\n2,9,10000,5000\n");
  EXPECT_EQ(ResConvertToDiamond("INT_Food", 1000), 1);
  // 1000 wood is more than the 500 of the first row, so the second row with 5000 sets the price.
  EXPECT_EQ(ResConvertToDiamond("INT_Wood", 1000), 9);
  EXPECT_EQ(ResConvertToDiamond("INT_Wood", 0), 0);
  // 1e15 / 5000 * 9 is 1.8e12 diamonds, far beyond an int, so the result stops at INT_MAX.
  EXPECT_EQ(ResConvertToDiamond("INT_Wood", 1e15), INT_MAX);
}

TEST(UnionName, ChecksNamesAndAbbreviations) {
  // The length limits are 3 and 12 bytes, not characters: four Chinese characters take 12 bytes in
  // UTF-8 and pass, five take 15 and fail. Spaces may stand inside a name but not at its ends.
  const std::pair<const char*, bool> names[] = {{"ab", false},      {"abc", true},        {"Iron Wall 7", true},
                                                {" abc", false},    {"abc ", false},      {"abcdefghijkl", true},
                                                {"a_c", false},     {"a-c", false},       {"abcdefghijklm", false},
                                                {"战神联盟", true}, {"战神联盟军", false}};
  for (const auto& [name, good] : names) EXPECT_EQ(Util_CheckUnionName(name), good) << name;
  // Leading spaces are allowed here, but not spaces alone. "é1" has three bytes as well and still
  // fails because of the é.
  const std::pair<const char*, bool> shortNames[] = {{"ABC", true}, {"A-.", true}, {"  a", true},  {"   ", false},
                                                     {"é1", false}, {"AB", false}, {"ABCD", false}};
  for (const auto& [name, good] : shortNames) EXPECT_EQ(Util_CheckUnionShortName(name), good) << name;
  EXPECT_FALSE(Util_CheckChinese("plain ~"));
  // é is enough for a positive answer, so the check isn't limited to Chinese characters.
  EXPECT_TRUE(Util_CheckChinese("café"));
}

TEST(GameData, ParsesColors) {
  EXPECT_EQ(ColorStringToRgb("ff#00#80"), (zgame::Color{255, 0, 128}));
  // There must be exactly three hexadecimal parts, none of them empty or above ff.
  for (const char* bad : {"", "ff#00", "ff#00#80#00", "ff##80", "100#0#0", "gg#0#0"})
    EXPECT_FALSE(ColorStringToRgb(bad)) << bad;
}

TEST(GameData, ReadsTreasureBoxesAndRevengeCooldowns) {
  Game game;
  Tables tables;
  tables.load(DataFileItem, enDateKeyType_oneKey,
              "ID,Box_Preview,INT_SubType,INT_OpType,INT_OpValue\n1,2#1;3#1,0,0,0\n2,,37,0,0\n3,,0,0,0\n4,3#1;2#1,0,0,0\n");
  // Boxes 1 and 4 preview the same two items in a different order. Item 2 has subtype 37, and the
  // box counts only if that item comes first.
  EXPECT_TRUE(Util_IsHolyChooseBox(1));
  EXPECT_FALSE(Util_IsHolyChooseBox(4));
  EXPECT_FALSE(Util_IsHolyChooseBox(99));
  tables.load(DataFileGdConst, enDataKeyType_text,
              "Name,INT_value,StrValue\nREVENGE_ATTACK_CD,0,1#5#30#9;1#10#30;2#25#60\n");
  // The first entry also has the time 30, but it is passed over because it has four fields instead
  // of three.
  EXPECT_EQ(Util_GetNeedPercentByRevengeCDTime(30), "10");
  EXPECT_EQ(Util_GetNeedPercentByRevengeCDTime(60), "25");
  EXPECT_FALSE(Util_GetNeedPercentByRevengeCDTime(0));
}

TEST(Edition, DependsOnTheChannelId) {
  Game game;
  const struct {
    int channel;
    bool google, appStore, persian, persianGoogle, xsolla;
    int purchase, push;
  } editions[] = {
      {100, true, false, false, false, false, IAP_TYPE_GPLAY, PUSH_TYPE_FCM},
      {101, false, false, false, false, false, IAP_TYPE_GPLAY, PUSH_TYPE_FCM},
      {102, false, true, false, false, false, IAP_TYPE_IOS, PUSH_TYPE_APNS},
      {103, false, false, false, false, false, IAP_TYPE_AWS, PUSH_TYPE_FCM},
      {104, true, false, false, false, false, IAP_TYPE_GPLAY_KT, PUSH_TYPE_FCM},
      {105, false, false, true, false, false, IAP_TYPE_PERSIA, PUSH_TYPE_FCM},
      {108, false, false, true, true, false, IAP_HILLAPAY, PUSH_TYPE_FCM},
      {109, false, false, false, false, false, IAP_TYPE_TOVARNE_HUAWEI, PUSH_TYPE_FCM},
      {110, false, false, true, false, false, IAP_TYPE_MYKET, PUSH_TYPE_FCM},
      {111, false, false, false, false, true, IAP_TYPE_XSOLLA, PUSH_TYPE_FCM},
  };
  for (const auto& e : editions) {
    // The channel changes while the game runs, so the functions below must read it on each call
    // and not remember an earlier answer.
    zgame::Device().channel = e.channel;
    EXPECT_EQ(Util_IsGooglePlay(), e.google) << e.channel;
    EXPECT_EQ(Util_IsAppStore(), e.appStore) << e.channel;
    EXPECT_EQ(Util_IsPesiaVersion(), e.persian) << e.channel;
    EXPECT_EQ(Util_IsPesianGoogleVersion(), e.persianGoogle) << e.channel;
    EXPECT_EQ(Util_IsXsolla(), e.xsolla) << e.channel;
    EXPECT_EQ(Util_GetCurIAPType(), e.purchase) << e.channel;
    EXPECT_EQ(Util_GetCurPushType(), e.push) << e.channel;
  }
}

TEST(Edition, CachesTheNetworkTypeButNotTheWifiCheck) {
  Game game;
  zgame::Platform_SetFact("nettype", "1");
  EXPECT_EQ(Util_GetNetType(), "1");
  EXPECT_FALSE(Util_IsWifi());
  zgame::Platform_SetFact("nettype", "2");
  // The fact is now "2", but the type read first is kept. The wifi check asks again and sees the
  // change.
  EXPECT_EQ(Util_GetNetType(), "1");
  EXPECT_TRUE(Util_IsWifi());
}

TEST(Portrait, FileDependsOnTheIconId) {
  Game game;
  Tables tables;
  tables.load(DataFileHeroBase, enDateKeyType_oneKey, "ID,Head_Icon\n5,hero_ajax.png\n");
  // Ids up to 0 give the default picture, and 7 and 999 become part of the file name. Above 1000,
  // the rest is a hero id: 1005 finds hero 5, while 1006 has no row and falls back to the default.
  const std::pair<int, const char*> icons[] = {{-3, "ui_icon_head.png"}, {0, "ui_icon_head.png"},
                                               {7, "ui_icon_head7.png"}, {999, "ui_icon_head999.png"},
                                               {1005, "hero_ajax.png"},  {1006, "ui_icon_head.png"}};
  for (const auto& [icon, file] : icons) EXPECT_EQ(Util_GetIconImageFile(icon), file) << icon;
  tables.texts("LC_COMMON_NationTitle,Realm[p1]\n");
  // The text has neither a space nor a number sign before the placeholder, so both come with the
  // value.
  EXPECT_EQ(Util_GetClientDisplayServerName(12), "Realm #12");
}
