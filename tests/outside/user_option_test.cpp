/*
 * Taps controls on the options pages and checks what is switched, stored and shown. SavesSwitches
 * clears the values in memory along the way, so that its later checks pass only with saved ones.
 */
#include "outside/UserOption.h"

#include "UISystem/UIManager.h"
#include "core/AccountData.h"
#include "core/Flags.h"
#include "core/GameRecord.h"
#include "gamestate/PlayerSwitches.h"
#include "host/Screen.h"
#include "support/Game.h"

TEST(UserOption, SavesSwitches) {
  Game game;
  SetAccountInfo(CreatetAnonymousAccountInfo());
  OptionPage_OpenMusicOption();
  const ListView list = UI_GetListView(UI_GetPageLayerByName("UI/UserOption_music"), 4);
  ASSERT_TRUE(zgame::Screen_Tap(UI_GetCheckBox(list.getItem(0), 6)));
  EXPECT_FALSE(Util_IsMusicEnable());
  EXPECT_TRUE(Util_IsSoundEffectEnable());
  CleanGameRecord();  // forgets the values in memory, so that they are read from the disk
  EXPECT_EQ(GetGameRecordConf(RecordKey::MusicEnable), "0");
  // Off is stored as "0"; an untouched switch may hold anything else.
  EXPECT_NE(GetGameRecordConf(RecordKey::SoundEffEnable), "0");
  zgame::Screen_Tap(UI_GetCheckBox(list.getItem(4), 6));
  CleanGameRecord();
  // Without this, the flag set by the tap would still be in memory and prove nothing.
  g_notFlags = 0;
  GetAccountInfo();  // restores g_notFlags, as the next start does
  EXPECT_FALSE(Util_IsAPEnable());
}

TEST(UserOption, SupportButtonShowsATipWithoutASupportDesk) {
  Game game;
  OptionPage_Open();
  ASSERT_TRUE(game.tap("UI/UserOption", "Support"));
  EXPECT_TRUE(UI_HasPageLayer("UI/UI_Tips"));
}
