/*
 * Checks a dialog with a hyperlink, a highlight on a control and a banner for finished work. Each
 * test creates its own Game, calls the UI function and then looks up the page layer by name, taps
 * it through the simulated screen or counts child nodes. The banner test also advances time with
 * game.run to see when the page goes away.
 */
#include "UISystem/Attention.h"

#include "Enum/DataFile.h"
#include "UISystem/Description.h"
#include "UISystem/HyperlinkDialog.h"
#include "UISystem/UIManager.h"
#include "core/GameData.h"
#include "core/Waiting.h"
#include "host/Screen.h"
#include "support/City.h"
#include "support/Tables.h"

TEST(LinkDialog, RunsEachChoiceAndShowsNoSpinner) {
  Game game;
  std::string chosen;
  const auto choice = [&](const char* name) { return DialogChoice{name, [&chosen, name] { chosen += name; }}; };
  CommUIFunc_CreateHyperLinkMessageBox("title", "text", choice("left "), choice("right "), choice("link "));
  WaitingConnnect_Start();
  EXPECT_FALSE(UI_HasPageLayer("UI/Waiting_connect"));
  const Page page = UI_GetPageLayerByName("UI/ui_messageBoxHyperlink");
  // The taps follow the order of the three choices above, so the joined names show which button
  // runs which choice: 1489 the left one, 1487 the right one and 126 the link.
  for (int button : {1489, 1487, 126}) EXPECT_TRUE(zgame::Screen_Tap(UI_GetButton(page, button)));
  EXPECT_EQ(chosen, "left right link ");
  zgame::Screen_ReleaseKey(zgame::Key_Back);
  EXPECT_TRUE(page.isShown()) << "the back key must not close it";

  UI_ClosePageLayerByName("UI/ui_messageBoxHyperlink");
  // The same call now shows the spinner, so it was the open dialog that held it back.
  WaitingConnnect_Start();
  EXPECT_TRUE(UI_HasPageLayer("UI/Waiting_connect"));
}

TEST(Attention, HighlightsAControlOnlyOnce) {
  Game game;
  Button control = Button::create();
  CommUIFunc_QuickFocusClickCtrl(control);
  CommUIFunc_QuickFocusClickCtrl(control);
  EXPECT_EQ(control.getChildrenCount(), 1);
}

TEST(Attention, CompletionBannerLetsTouchesThroughAndCloses) {
  Game game;
  Util_ShowDescription("Rules", "text");
  const Button below = UI_GetButton(UI_GetPageLayerByName("UI/simple_info"), 258);
  Tables tables;
  tables.load(DataFileEquipBase, zgame::enDateKeyType_oneKey, "ID,Icon,Quality\n1,sword.png,3\n");
  Util_GearComplete("Forged", GetGameData(DataFileEquipBase, 1));
  const ImageView icon = UI_GetImageView(UI_GetPageLayerByName("UI/Building_complete"), 3);
  EXPECT_EQ(icon.getChildrenCount(), 1);
  // The icon node was looked up before this call, so its child count dropping from 1 to 0 shows
  // that the second banner reuses the page of the first.
  Util_BuildingComplete("Finished", "icon.png");
  EXPECT_EQ(icon.getChildrenCount(), 0) << "the gear's icon still covers the building";
  EXPECT_EQ(zgame::Screen_Hit(below), below);
  // The page is still there after 1.4 and gone after 1.6 in total, with no tap in between.
  game.run(1.4);
  EXPECT_TRUE(UI_HasPageLayer("UI/Building_complete"));
  game.run(0.2);
  EXPECT_FALSE(UI_HasPageLayer("UI/Building_complete"));
}
