#include "UISystem/Attention.h"

#include "UISystem/HyperlinkDialog.h"
#include "UISystem/UIManager.h"
#include "core/Waiting.h"
#include "host/Screen.h"
#include "support/City.h"

TEST(LinkDialog, EachChoiceRunsAndNothingWaitsBehindIt) {
  Game game;
  std::string chosen;
  const auto choice = [&](const char* name) { return DialogChoice{name, [&chosen, name] { chosen += name; }}; };
  CommUIFunc_CreateHyperLinkMessageBox("title", "text", choice("left "), choice("right "), choice("link "));
  WaitingConnnect_Start();
  EXPECT_FALSE(UI_HasPageLayer("UI/Waiting_connect"));
  const Page page = UI_GetPageLayerByName("UI/ui_messageBoxHyperlink");
  for (int button : {1489, 1487, 126}) EXPECT_TRUE(zgame::Screen_Tap(UI_GetButton(page, button)));
  EXPECT_EQ(chosen, "left right link ");
  zgame::Screen_ReleaseKey(zgame::Key_Back);
  EXPECT_TRUE(page.isShown()) << "he hasn't chosen";

  UI_ClosePageLayerByName("UI/ui_messageBoxHyperlink");
  WaitingConnnect_Start();
  EXPECT_TRUE(UI_HasPageLayer("UI/Waiting_connect"));
}

TEST(Attention, AControlGetsOneRing) {
  Game game;
  Button control = Button::create();
  CommUIFunc_QuickFocusClickCtrl(control);
  CommUIFunc_QuickFocusClickCtrl(control);
  EXPECT_EQ(control.getChildrenCount(), 1);
}
