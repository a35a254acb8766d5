/*
 * Checks the player's switches and a few small helpers for pages. The switches are bits of
 * g_notFlags, where a set bit means off, and they are also written to the game record, so the
 * tests look at the value in memory, the record on the disk and the controls on the screen. The
 * rest covers the description page, the banner for completed work and the control point of a
 * curve.
 */
#include "Enum/AccountKey.h"
#include "Enum/City.h"
#include "Enum/DataFile.h"
#include "Enum/GameState.h"
#include "UISystem/Attention.h"
#include "UISystem/Curve.h"
#include "UISystem/Description.h"
#include "UISystem/PlayerSwitches.h"
#include "UISystem/UIManager.h"
#include "core/AccountData.h"
#include "core/Flags.h"
#include "core/GameData.h"
#include "core/GameRecord.h"
#include "core/Host.h"
#include "host/AccountData.h"
#include "host/GameLogic.h"
#include "host/Screen.h"
#include "outside/MainMenuBar.h"
#include "outside/UserOption.h"
#include "support/Game.h"
#include "support/Tables.h"

TEST(PlayerSwitches, OptionsShareASetOfBitsWithTheMapMenu) {
  Game game;
  EXPECT_TRUE(Util_IsAPEnable() && Util_IsSpearEnable()) << "a fresh record has everything on";
  Util_SetAPEnable(false);
  EXPECT_FALSE(Util_IsAPEnable());
  EXPECT_TRUE(Util_IsSpearEnable() && AccountData_GetMapMenuStyleFlag());
  // One switch goes off and the other on again. Only the bit of the map menu may remain, 1 << 5 =
  // 32, so neither call has changed the other's bit.
  AccountData_SetMapMenuStyleFlag(false);
  Util_SetAPEnable(true);
  EXPECT_EQ(g_notFlags, 1u << 5);

  GetAccountData().SetInt64Param(Account::UserMisc, Util_AddFlag(0, USER_MISC_BIT_YALADA));
  EXPECT_TRUE(Util_CheckHasUserMisc(USER_MISC_BIT_YALADA));
  // Two bits with similar names must not be mistaken for each other.
  EXPECT_FALSE(Util_CheckHasUserMisc(USER_MISC_BIT_IN_YALADA));
}

TEST(PlayerSwitches, TheTaskBarStaysAwayFromTheWorldMap) {
  for (const int state : {enGameState_MainCity, enGameState_WildMap}) {
    Game game(state);
    Util_SetTaskRedBarEnable(false);  // long before there is a bar
    MainMenuBar_OpenMainMenuBarForState(state);
    const Node mark = UI_GetNode(UI_GetPageLayerByName("UI/ui_mainmenubar"), 192);
    EXPECT_FALSE(mark.isShown());
    Util_SetTaskRedBarEnable(true);
    // On the world map the mark stays hidden even when the switch is on. The switch itself must
    // still read as on, as the next check shows.
    EXPECT_EQ(mark.isShown(), state == enGameState_MainCity);
    EXPECT_TRUE(Util_IsTaskRedBarEnable());
  }
}

TEST(PlayerSwitches, WhatThePlayerSwitchesOffIsWrittenDown) {
  Game game;
  SetAccountInfo(CreatetAnonymousAccountInfo());
  OptionPage_OpenMusicOption();
  const ListView list = UI_GetListView(UI_GetPageLayerByName("UI/UserOption_music"), 4);
  ASSERT_TRUE(zgame::Screen_Tap(UI_GetCheckBox(list.getItem(0), 6)));
  EXPECT_FALSE(Util_IsMusicEnable());
  EXPECT_TRUE(Util_IsSoundEffectEnable());
  CleanGameRecord();  // what is on the disk counts
  EXPECT_EQ(GetGameRecordConf(RecordKey::MusicEnable), "0");
  // This switch was not touched, so any value but "0" will do.
  EXPECT_NE(GetGameRecordConf(RecordKey::SoundEffEnable), "0");
  zgame::Screen_Tap(UI_GetCheckBox(list.getItem(4), 6));
  CleanGameRecord();
  // Clear the bits in memory, so that the switch can be off below only if that was read from the
  // record.
  g_notFlags = 0;
  GetAccountInfo();  // the next start reads them with it
  EXPECT_FALSE(Util_IsAPEnable());
}

TEST(Description, TheTextStandsInAListThatHoldsAllOfIt) {
  for (const int kind : {0, 5}) {
    Game game;
    // Without a title no page may open.
    Util_ShowDescription("", "text");
    EXPECT_FALSE(UI_HasPageLayer("UI/simple_info"));
    Util_ShowDescription("Rules", "first", kind);
    // The second description must replace the first, so the list still has one item. The 400
    // letters need several lines, which makes the height worth checking.
    Util_ShowDescription("Rules", std::string(400, 'x') + "\n", kind);
    const Page page = UI_GetPageLayerByName("UI/simple_info");
    const ListView list = UI_GetListView(page, 10);
    ASSERT_EQ(list.getItemsCount(), 1);
    const Text text(list.getItem(0));
    // For kind 5 a RichText inside the text does the drawing, so the height has to be measured
    // there.
    const Size laidOut = kind == 0 ? text.GetTextRealSize() : RichText(text.getChildren().at(0)).GetTextRealSize();
    EXPECT_EQ(text.getContentSize().height, laidOut.height + 10);
    EXPECT_GT(laidOut.height, 100);
    // The inner text must start at the same point as the outer one, or it would stick out of the
    // item that the list scrolls.
    for (const Node& rich : text.getChildren()) EXPECT_EQ(rich.convertToWorldSpace({}), text.convertToWorldSpace({}));
    EXPECT_TRUE(zgame::Screen_Tap(UI_GetButton(page, 258)));
    EXPECT_FALSE(page);
  }
}

TEST(Attention, TheBannerOfWhatIsCompleteLeavesThePageBelowUsableAndCloses) {
  Game game;
  Util_ShowDescription("Rules", "text");
  const Button below = UI_GetButton(UI_GetPageLayerByName("UI/simple_info"), 258);
  Tables tables;
  tables.load(DataFileEquipBase, zgame::enDateKeyType_oneKey, "ID,Icon,Quality\n1,sword.png,3\n");
  // The gear is drawn as a child of the icon. The next banner uses the same page, so it has to
  // remove that child before it sets its own picture.
  Util_GearComplete("Forged", GetGameData(DataFileEquipBase, 1));
  const ImageView icon = UI_GetImageView(UI_GetPageLayerByName("UI/Building_complete"), 3);
  EXPECT_EQ(icon.getChildrenCount(), 1);
  Util_BuildingComplete("Finished", "icon.png");
  EXPECT_EQ(icon.getChildrenCount(), 0) << "the gear still covers it";
  // The banner is still open here, and yet a touch must reach the button of the page beneath it.
  EXPECT_EQ(zgame::Screen_Hit(below), below);
  game.run(1.4);
  EXPECT_TRUE(UI_HasPageLayer("UI/Building_complete"));
  game.run(0.2);
  EXPECT_FALSE(UI_HasPageLayer("UI/Building_complete"));
}

TEST(Curve, BendsToTheSideOfItsDirection) {
  struct {
    int direction;
    zgame::Point end, expected;
  } const cases[] = {{0, {0, 10}, {0, 10}},        {90, {0, 10}, {5, 5}},         {270, {0, 10}, {-5, 5}},
                     {45, {10, 10}, {1.46, 8.54}}, {135, {10, 10}, {8.54, 1.46}}, {45, {10, 0}, {5, 5}}};
  for (const auto& [direction, end, expected] : cases) {
    // In these cases the control point lies 5 units from the middle of the line. For the end {10,
    // 10} the middle is {5, 5}, and 5 / sqrt(2) = 3.54 on each axis gives {1.46, 8.54} or {8.54,
    // 1.46}.
    const zgame::Point point = Util_GetBezierCtrlPoint({0, 0}, end, 5, direction);
    EXPECT_NEAR(point.x, expected.x, 0.01) << direction;
    EXPECT_NEAR(point.y, expected.y, 0.01) << direction;
  }
}
