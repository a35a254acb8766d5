/*
 * Opens dialogs, taps their buttons and checks which dialog is shown next and which callbacks have
 * run. Dialogs share one queue: a new one waits while another is open, so the tests create
 * several, read the first, answer it and read its successor. Counters and strings record callbacks
 * that should run, and ADD_FAILURE stands in those that must not. The remaining tests cover markup
 * in rich text, tips and the award page.
 */
#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "UISystem/MessageBox.h"
#include "UISystem/RichTexts.h"
#include "UISystem/Tips.h"
#include "UISystem/UIManager.h"
#include "core/Host.h"
#include "core/Module.h"
#include "host/AccountData.h"
#include "host/Screen.h"
#include "host/ZGUtils.h"
#include "support/Game.h"
#include "support/Tables.h"

namespace {
constexpr char kPlain[] = "UI/ui_messageBox", kItem[] = "UI/ui_messageBoxitem", kCost[] = "UI/ui_messageBoxCost",
               kRadio[] = "UI/ui_messageBoxRadioButton";

struct Dialogs : Game {
  using Game::Game;
  // An empty string means that the area holds no text.
  std::string shown(const char* page = kPlain, Control area = "Text") {
    const std::vector<Node> texts = UI_Find(UI_GetPageLayerByName(page), area).getChildren();
    return texts.empty() ? "" : RichText(texts[0]).getString();
  }
  // A dialog does not accept a tap right after the previous one was answered, so let 0.4 seconds
  // pass first. The result tells whether the tap reached the button, and tests also use it to show
  // that a button can't be used.
  bool answer(Control button = "Middle", const char* page = kPlain) {
    run(0.4);
    return zgame::Screen_Tap(UI_Find(UI_GetPageLayerByName(page), button));
  }
};
void Ask(const std::string& text, Action operation = {}) { MessageBox_CreateOne(text, "Notice", "OK", operation); }
}  // namespace

TEST(MessageBox, ShowsDialogsInOrderAndThoseOfCallbacksLast) {
  Dialogs game;
  std::string done;
  // The callback runs after "two" has been queued, so the dialog it opens comes behind "two".
  Ask("one", [&] {
    done += "one ";
    Ask("after one");
  });
  MessageBox_CreateTwo(
      "two", "", "No", [&] { done += "no"; }, "Yes", [&] { done += "yes "; }, true);
  EXPECT_EQ(game.shown(), "one");
  EXPECT_TRUE(game.answer());
  EXPECT_EQ(game.shown(), "two");
  // A dialog with two buttons can't be answered in the middle. The failed tap must leave it open
  // for the next one.
  EXPECT_FALSE(game.answer("Middle"));
  EXPECT_TRUE(game.answer("Right"));
  EXPECT_EQ(game.shown(), "after one");
  EXPECT_TRUE(game.answer());
  EXPECT_FALSE(UI_HasPageLayer(kPlain));
  EXPECT_EQ(done, "one yes ");
}

// A callback that leads to another scene closes all pages, and may open a dialog.
TEST(MessageBox, CallbackCanCloseAllPagesAndOpenADialog) {
  Dialogs game;
  Ask("go?", [] {
    UI_CloseAllPageLayerByZOrder();
    Ask("arrived");
  });
  // This dialog is still waiting when the callback closes the pages. It must be dropped with them,
  // so that "arrived" is shown at once and nothing follows it.
  Ask("forgotten");
  game.answer();
  EXPECT_EQ(game.shown(), "arrived");
  game.answer();
  EXPECT_FALSE(UI_HasPageLayer(kPlain));
}

TEST(MessageBox, ClosingAnUnansweredDialogDoesNotBlockTheNext) {
  Dialogs game;
  Ask("one");
  Ask("two");
  // Closing the page by its name moves the queue on, although "one" was never answered.
  UI_ClosePageLayerByName(kPlain);
  EXPECT_EQ(game.shown(), "two");
  // This way of closing pages does not count as an answer, so "two" keeps its place ahead of
  // "three".
  GetUIManager().CloseAllPageLayer(true);
  Ask("three");
  EXPECT_EQ(game.shown(), "two") << "nobody has answered it yet";
  game.answer();
  EXPECT_EQ(game.shown(), "three");

  MessageBox_ClearOpenedMessageData();
  // The tap below falls on the button that belonged to "three". It must not run this callback, and
  // "four" must be open afterwards.
  Ask("four", [] { ADD_FAILURE() << "the button of dialog three answered dialog four"; });
  game.answer();
  EXPECT_EQ(game.shown(), "four");
}

TEST(MessageBox, DialogLeftOpenByALogoutDoesNotAnswerTheNext) {
  Dialogs game;
  Ask("old");
  reload_script_files();
  // Only one tap follows. It may clear away the old dialog but must not answer this one, which is
  // still open at the end.
  Ask("new", [] { ADD_FAILURE() << "the old dialog's button answered the new one"; });
  game.answer();
  EXPECT_EQ(game.shown(), "new");
}

TEST(MessageBox, ModalDialogDropsOtherDialogsUntilAnswered) {
  Dialogs game;
  // The flag applies to the next dialog, "quit?". While that one is open, "lost" is dropped
  // instead of queued. "really?" is accepted because it is created by the answer itself.
  MessageBox_EnableModalMessage();
  Ask("quit?", [] { Ask("really?"); });
  Ask("lost");
  game.answer();
  EXPECT_EQ(game.shown(), "really?");
  game.answer();
  EXPECT_FALSE(UI_HasPageLayer(kPlain));
}

TEST(MessageBox, DroppedDialogDoesNotUseUpTheModalFlag) {
  Dialogs game;
  MessageBox_EnableModalMessage();
  Ask("quit?");
  // The flag is set again while "quit?" is still open, so the diamond question is dropped. The
  // flag must remain for "really?", which then drops "lost". If it were used up, "lost" would wait
  // in the queue and still be open at the end.
  MessageBox_EnableModalMessage();
  MessageBox_CreateDiamondConfirm(5, [] {});
  game.answer();
  Ask("really?");
  Ask("lost");
  game.answer();
  EXPECT_FALSE(UI_HasPageLayer(kPlain));
}

TEST(MessageBox, RepeatedTapsSpendDiamondsOnce) {
  Dialogs game;
  Tables tables;
  tables.texts("LC_COMMON_Use_Diamond_Tips,Spend [p1] diamonds?\n");
  int spent = 0;
  const auto spend = [&] { ++spent; };
  // The same question asked three times opens one dialog and leaves no copies in the queue. One
  // answer spends once, and the second tap finds nothing to press.
  for (int tap = 0; tap < 3; ++tap) MessageBox_CreateDiamondConfirm(1500, spend);
  EXPECT_EQ(game.shown(kRadio, 91), "Spend 1,500 diamonds?");
  EXPECT_TRUE(game.answer("Right", kRadio));
  EXPECT_FALSE(game.answer("Right", kRadio));
  EXPECT_EQ(spent, 1);
  // Ordinary dialogs must still follow each other after the repeated questions.
  Ask("one");
  Ask("two");
  game.answer();
  EXPECT_EQ(game.shown(), "two");

  // With nothing to pay the callback runs at once, which raises the count from 1 to 2.
  MessageBox_CreateDiamondConfirm(0, spend);
  EXPECT_EQ(spent, 2) << "no question for 0 diamonds";
}

TEST(MessageBox, QuickSecondTapDoesNotAnswerTheNextDialog) {
  Dialogs game;
  Ask("news");
  MessageBoxCost_Create(
      "Pay?", "", "Pay", [] { ADD_FAILURE() << "the second tap paid"; }, 5);
  game.answer();
  // This is much shorter than the 0.4 seconds that answer waits, so the tap is made directly. It
  // must fail on the dialog that has just appeared.
  game.run(0.1);
  EXPECT_FALSE(game.tap(kCost, "Right"));
}

TEST(MessageBox, DiamondQuestionStaysOffUntilTheGameIsClosed) {
  Dialogs game;
  int spent = 0;
  const auto spend = [&] { ++spent; };
  MessageBox_CreateDiamondConfirm(5, spend);
  // The box is ticked but the question is then declined, so the choice must not be kept. It takes
  // effect below, where the box is ticked and the payment confirmed.
  game.answer("Check", kRadio);
  game.answer("Left", kRadio);
  EXPECT_TRUE(MessageBox_IsNeedConfirm(g_MessageBox_Radio_DiamondConfirm)) << "the player has canceled";

  MessageBox_CreateDiamondConfirm(5, spend);
  game.answer("Check", kRadio);
  game.answer("Right", kRadio);
  // The choice survives a logout. The last question is therefore skipped and its callback runs
  // directly, giving one confirmed and one direct payment.
  reload_script_files();
  MessageBox_CreateDiamondConfirm(5, spend);
  EXPECT_EQ(spent, 2);
  EXPECT_FALSE(UI_HasPageLayer(kRadio));
}

TEST(MessageBox, ItemDialogOffersToUseOrBuyTheItem) {
  Dialogs game;
  Tables tables;
  tables.items("ID,STR_LC_T,STR_LC_D,STR_PIC,ItemID\n5,Shield,Protects,a.png,ITEM_5\n6,Torch,Burns,b.png,ITEM_6\n");
  // The dialog for item 5 shows 100, the price in the row ITEM_5_1, and not the 90 of the row
  // ITEM_5.
  tables.load(DataFileShop, zgame::enDataKeyType_text,
              "ItemID,INT_ShopPrice,INT_FastBuy\nITEM_5,90,1\nITEM_5_1,100,0\nITEM_6,7,0\n");
  // Only item 6 is entered in the account, so its dialog offers to use it, while the one for item
  // 5 offers to buy it.
  GetAccountData().UpdateProItemData(6, 3);
  enum { kUse = 2027, kBuy = 16 };
  int confirmed = 0;
  for (const auto& [item, button, other] : {std::tuple{5, kBuy, kUse}, {6, kUse, kBuy}}) {
    MessageBoxItem_Create(item, [&] { ++confirmed; });
    const Page page = UI_GetPageLayerByName(kItem);
    EXPECT_FALSE(UI_GetButton(page, other).isVisible());
    if (button == kBuy) EXPECT_EQ(UI_GetTextBMFont(page, "Price").getString(), "100");
    EXPECT_TRUE(game.answer(button, kItem));
  }
  MessageBoxItem_Create(5, [&] { ++confirmed; });
  // Closing the dialog is not a confirmation, so the count stays at the 2 from the loop.
  game.answer("close", kItem);
  EXPECT_EQ(confirmed, 2);
}

TEST(MessageBox, RecallingLostMarchesLeavesTheDialogOpen) {
  Dialogs game;
  MessageBox_CreateOneWithType(MSG_SEP_TYPE_INVALID_MARCH, "No march free", "", "OK");
  EXPECT_TRUE(game.answer(2580));
  EXPECT_TRUE(game.wasSent(REMOVE_MY_INVALID_MARCH_GROUP_REQ));
  EXPECT_TRUE(UI_HasPageLayer(kPlain));
}

TEST(RichTexts, PlainTextDisablesMarkupTags) {
  // The name contains several kinds of tags and ends with a slash, which could join the slash that
  // follows it.
  const std::string name = "a//1b ICON{x.png#9#9}HTML{buy#1}c//[{255,0,0}]d/";
  RichText text = RichText::create();
  text.pushBackElement({.text = "//[{9,9,9}]" + PlainText(name) + "/!"});
  // Only the outer colour tag may take effect. The first element is then the name without a link,
  // and the second is the "!" after the slash that ends the colour.
  ASSERT_EQ(text.getElements().size(), 2u);
  EXPECT_EQ(text.getElements()[0].link, "");
  EXPECT_EQ(text.getElements()[1].text, "!");
}

TEST(Tips, NewTipReplacesTheOldOneAndDisappears) {
  for (const bool arabic : {false, true}) {
    Dialogs game;
    zgame::Device().arabic = arabic;
    TipsManager_ShowTips("first");
    game.run(1);
    TipsManager_ShowTips("second", 2);
    const Layout tip(UI_GetNode(UI_GetPageLayerByName("UI/UI_Tips"), 999).getChildren().at(0));
    const RichText text(UI_GetText(tip, 113).getChildren().at(0));
    EXPECT_EQ(text.getString(), "second");
    // Arabic text is placed by its right edge, so subtract the width to get the left one. The text
    // is centred if twice the left margin plus its width fills the area: a text of 100 in an area
    // of 300 starts at 100.
    const double left = text.getPositionX() - (arabic ? text.GetTextRealSize().width : 0);
    EXPECT_DOUBLE_EQ(left * 2 + text.GetTextRealSize().width, UI_GetText(tip, 113).getContentSize().width);
    // A tip of 2 seconds is still there after 2.1 seconds and has gone after 2.3, since it takes a
    // moment to disappear.
    game.run(2.1);
    EXPECT_TRUE(tip);
    game.run(0.2);
    EXPECT_FALSE(UI_HasPageLayer("UI/UI_Tips"));
  }
}

TEST(Award, ShowsTheFirstItemUntilATouch) {
  Dialogs game;
  // An empty list must not open a page.
  UIGetAward_ShowAwardItem({});
  EXPECT_FALSE(UI_HasPageLayer("UI/get_award"));
  UIGetAward_ShowAwardItem({{101, 1500}, {102, 1}});
  MessageBox_ClearMessageBoxData();  // closes the dialog that offers an update for the unknown item
  const Page page = UI_GetPageLayerByName("UI/get_award");
  EXPECT_EQ(UI_GetText(page, 1106).getString(), "x1,500");
  EXPECT_FALSE(UI_GetText(page, 83).isVisible());
  // The beginning of a touch is enough to close the page; no complete tap is needed.
  zgame::Screen_TouchBegin(UI_GetButton(page, 258));
  EXPECT_FALSE(page);
}

// The player must see why the connection has ended, even behind a modal dialog and after a change of scene.
TEST(MessageBox, LastingDialogStaysUntilAnswered) {
  Dialogs game;
  int answered = 0;
  // Even a lasting dialog waits for its turn behind a question that is already open.
  MessageBox_CreateDiamondConfirm(5, [] {});
  MessageBox_CreateLasting("kicked", "LC_COMMON_Tips_icon", "LC_COMMON_Ok", [&] {
    ++answered;
    UI_CloseAllPageLayerByZOrder();
  });
  EXPECT_FALSE(UI_HasPageLayer(kPlain));
  EXPECT_TRUE(game.answer("Left", kRadio));
  EXPECT_EQ(game.shown(), "kicked");
  // The first of these calls makes the queue forget ordinary dialogs, but a lasting one must
  // survive both. Its own callback closes the pages too, and that must neither bring it back nor
  // answer it twice.
  UI_CloseAllPageLayerByZOrder();
  UI_CloseAllPageLayerNoExcept();
  EXPECT_EQ(game.shown(), "kicked");
  EXPECT_TRUE(game.answer());
  EXPECT_FALSE(UI_HasPageLayer(kPlain));
  EXPECT_EQ(answered, 1);
}
