/*
 * Checks how pages of the game become numbered text and how typed lines become taps. A test
 * describes a page in a few words and opens it; Screen collects its texts and controls on Update,
 * and Paint or Text turns them into lines. Player matches a typed line against the targets that
 * the player saw and returns a complaint, which is empty if the command was accepted. Update has
 * to come between a change of a page and a look at the targets, and the fixture's helpers take
 * care of that.
 */
#include "terminal/Screen.h"
#include "Enum/Page.h"

#include <clocale>

#include "../host/Scene.h"
#include "Cinematic/Lock.h"
#include "Enum/Actor.h"
#include "Enum/Item.h"
#include "UISystem/ItemInfo.h"
#include "UISystem/RewardShow.h"
#include "UISystem/UI.h"
#include "core/SoldierCamp.h"
#include "gamestate/DataFiles.h"
#include "support/City.h"
#include "terminal/Pictures.h"
#include "terminal/Player.h"

using terminal::Canvas;
using terminal::Outcome;
using terminal::Target;

struct ScreenTest : Scene {
  terminal::Screen screen;
  terminal::Player player{screen, 0, [] {}};

  std::string picture(int width = 80, int height = 23) {
    screen.Update();
    const Canvas canvas = screen.Paint(width, height);
    std::string text;
    for (int y = 0; y < canvas.height(); ++y) text += canvas.line(y) + "\n";
    return text;
  }
  bool shows(const std::string& text) { return picture().find(text) != std::string::npos; }
  std::string type(const std::string& line) { return type(line, screen.Targets()); }
  // Returns the complaint, which is empty on success. A test that passes an older copy of the
  // targets acts like a player who read the screen before it changed: the screen is updated here,
  // the copy isn't.
  std::string type(const std::string& line, const std::vector<Target>& seen) {
    screen.Update();
    return player.Do(line, seen, 1).complaint;
  }
  // Gives 0 if no label is exactly this text. Both calls of Targets must refer to the same vector,
  // or the comparison with end would be meaningless.
  int numberOf(const std::string& label) {
    screen.Update();
    const auto found = std::ranges::find(screen.Targets(), label, &Target::label);
    return found == screen.Targets().end() ? 0 : found->number;
  }
  // Records the taps on these buttons.
  void count(const Page& page, std::initializer_list<const char*> buttons) {
    // The names are strung together in the order of the taps: Pay and then Upgrade leave
    // "PayUpgrade", and a refused tap leaves the string as it was.
    for (const char* button : buttons) OnTouch(page, button, [this, name = std::string(button)] { touched += name; });
  }
  std::string touched;
};

TEST_F(ScreenTest, TapReachesTheNamedControlOrNothing) {
  // A line of such a description has the kind, number, name, position and size of a control, and
  // its indentation puts it into the control above. Heights count from the bottom, so Pay at 500
  // is above Upgrade at 300.
  count(open("UI/below",
             "layout 1 Back 0,0,640,1136 touch\n  button 2 Pay 200,500,200,80\n  button 3 Upgrade 200,300,200,80\n"),
        {"Pay", "Upgrade"});
  const std::string pay = std::to_string(numberOf("Pay"));
  const std::vector<Target> seen = screen.Targets();
  EXPECT_EQ(type(pay), "");
  EXPECT_EQ(type("tap upg"), "");
  EXPECT_EQ(touched, "PayUpgrade");

  // A dialog opens while the player types.
  const Page above = open("UI/above", "layout 1 Back 0,0,640,1136 touch\n  button 2 Yes 200,500,200,80\n");
  count(above, {"Yes"});
  // Pay's old number could now belong to Yes, so a number from the earlier screen must be refused
  // and not reach the new dialog.
  EXPECT_NE(type(pay, seen), "");
  EXPECT_NE(type("Pay"), "");
  EXPECT_EQ(touched, "PayUpgrade");
  EXPECT_EQ(type("Yes"), "");
  EXPECT_EQ(touched, "PayUpgradeYes");
}

// The button that skips a story is on a page above the story's text.
TEST_F(ScreenTest, PageWithoutBackgroundHidesNoText) {
  open("UI/story", "button 1 Next 0,0,640,1136\n  text 2 Line 0,0,300,40 \"Shields up!\"\n");
  open("UI/skip", "button 1 Skip 520,1060,100,56\n");
  EXPECT_TRUE(shows("Shields up!") && shows("Skip"));
  EXPECT_NE(screen.Text().find("Shields up!"), std::string::npos);
}

// Both pages offer a control with the caption X and neither has a background, so the order of
// opening decides. A tap that reached both would leave more than "chest".
TEST_F(ScreenTest, CaptionMeansTheControlOfTheTopPage) {
  OnTouch(open("UI/campaign", "button 1 Close 580,1076,52,52 \"X\"\n"), "Close", [this] { touched += "campaign"; });
  OnTouch(open("UI/chest", "button 1 Close 520,670,50,50 \"X\"\n"), "Close", [this] { touched += "chest"; });
  EXPECT_EQ(type("X"), "");
  EXPECT_EQ(touched, "chest");
}

TEST_F(ScreenTest, LongMessageDoesNotCoverDialog) {
  open("UI/question",
       "layout 1 Back 0,0,640,1136 touch\n  text 2 Text 0,600,300,40 \"Leave?\"\n  button 3 Yes 0,500,200,80\n");
  screen.Say("1\n2\n3\n4\n5\n6\n7\n8\n9\n10\n11\nThat was all.");
  EXPECT_TRUE(shows("Leave?") && shows("Yes") && shows("That was all."));
}

// The bar may show what a character says. Its first line contains the resources, which need no numbers, but buttons do.
TEST_F(ScreenTest, LongMessageDoesNotCoverBar) {
  open("UI/bar", "button 1 Leave 0,1000,99,40\ntext 2 Line 0,100,300,40 \"Build barracks!\"\n", enZorderMainMenuBar);
  screen.Say("1\n2\n3\n4\n5\n6\n7\n8\n9\n10\n11\nThat was all.");
  EXPECT_TRUE(shows("]Leave") && shows("Build barracks!") && shows("That was all.")) << picture();
}

// Another message may replace the story for a while.
TEST_F(ScreenTest, StoryIsShownUntilItsPageCloses) {
  open("UI/story", "text 1 Line 0,0,300,40 \"Night falls.\"\n");
  EXPECT_TRUE(shows("Night falls."));
  screen.Say("There is nothing called this");
  EXPECT_FALSE(shows("Night falls."));
  screen.Say("");
  EXPECT_TRUE(shows("Night falls."));
  UI_ClosePageLayerByName("UI/story", EUICloseAction_None, 0);
  EXPECT_FALSE(shows("Night falls."));
}

TEST_F(ScreenTest, EqualButtonsAreFoundByIndexOrRowName) {
  // The hidden row is a pattern: each entry of the list is a clone of it, so the buttons share the
  // name Use and differ just in the text beside them.
  const Page page = open("UI/a",
                         "layout 1 Back 0,0,640,1136 touch\nlist 2 Items 0,100,640,1000\n"
                         "layout 3 Row 0,0,600,80 hidden\n  text 4 Name 0,0,300,80\n  button 5 Use 300,0,100,80\n");
  for (const char* name : {"(ARG)Bread", "Wine"}) {
    const Layout row = UI_GetCloneLayout(UI_GetLayout(page, "Row"));
    Write(row, "Name", name);
    OnTouch(row, "Use", [this, name] { touched += name; });
    UI_GetListView(page, "Items").pushBackCustomItem(row);
  }
  EXPECT_NE(type("Use").find("choose one of"), std::string::npos);
  // The index counts from 1, so this is the row of Wine. The next command finds Bread by the text
  // of its row, though that text begins with (ARG).
  EXPECT_EQ(type("use#2"), "");
  EXPECT_EQ(type("bread"), "");
  EXPECT_EQ(touched, "Wine(ARG)Bread");
  // A row keeps its number when another one is removed.
  const int wine = screen.Targets().back().number;
  // This removes Bread, the first row. If Wine had number 2, it must still have 2 and not move up
  // to 1.
  UI_GetListView(page, "Items").removeItem(0);
  screen.Update();
  EXPECT_EQ(screen.Targets().back().number, wine);
}

// On the phone's screen, the list shows other rows than in the terminal.
TEST_F(ScreenTest, ControlUnderGuideFingerIsMarkedAndInView) {
  std::setlocale(LC_CTYPE, "C.UTF-8");
  for (const char* file : {"ui_guide_Focus.layout", "ui_guide_FocusLock.layout"})
    std::filesystem::copy(std::filesystem::path("layouts/UI") / file, folder / "UI");
  const Page page = open("UI/a",
                         "layout 1 Back 0,0,640,1136 touch\nbutton 5 Shop 0,0,600,80\nlist 2 Items 0,100,640,1000\n"
                         "layout 3 Row 0,0,600,80 hidden\n  button 4 Use 300,0,100,80\n");
  // Sixty rows are more than 23 lines can hold, so the marked one can be scrolled out of view.
  for (int row = 0; row < 60; ++row) {
    const Layout item = UI_GetCloneLayout(UI_GetLayout(page, "Row"));
    OnTouch(item, "Use", [this, row] { touched = std::to_string(row); });
    UI_GetListView(page, "Items").pushBackCustomItem(item);
  }
  const Node meant = UI_GetNode(UI_GetListView(page, "Items").getItem(7), "Use");
  Cinematic_Guide_PointAt(meant);
  EXPECT_TRUE(shows("►["));
  Cinematic_Guide_LockRect(false);
  // What these commands answer doesn't matter. Nine pages down would leave row 7 far behind if the
  // guide didn't hold it in view.
  for (int page = 0; page < 9; ++page) type("down");
  EXPECT_TRUE(shows("►["));
  EXPECT_FALSE(shows("]Shop")) << "out of reach";
  EXPECT_NE(type("Shop").find("the guide leaves you alone"), std::string::npos);
  // Sixty buttons are called Use, and normally that needs an index. Here the guide leaves a single
  // one to choose.
  EXPECT_EQ(type("use"), "");
  EXPECT_EQ(touched, "7");
}

TEST(Canvas, CoveringPageRemovesTheTextsItCuts) {
  Canvas canvas(40), page(5);
  // The page covers columns 10 to 14. Lv.5 at 8 to 11 and Fight here at 14 to 23 are cut, so they
  // vanish entirely and no halves remain. Sale, two columns behind the cut text, goes too, while
  // Flag stays after its wider gap. Senate ends at column 5 and isn't touched.
  canvas.put(0, 0, "Senate  Lv.5  Fight here  Sale     Flag");
  page.put(0, 0, "|OK |");
  canvas.cover(page, 10, 0);
  EXPECT_EQ(canvas.line(0), "Senate    |OK |                    Flag");
}

TEST_F(ScreenTest, TextsOfOneCellStayTogether) {
  // The copies put three cells side by side, each 195 further right. Sorted by height alone, the
  // three levels would form one line and the three buttons the next, and nobody could tell which
  // belong together.
  open("UI/a",
       "layout 1 Back 0,0,640,1136 touch\n"
       "  layout 2 Slot1 0,200,170,180 copies 3 195,0\n    text 3 Level 20,140,130,34 \"+1\"\n"
       "    button 4 Wear 20,0,130,130\n"
       "  layout 5 Slot4 0,0,170,180 copies 3 195,0\n    text 3 Level 20,140,130,34 \"+2\"\n"
       "    button 4 Wear 20,0,130,130\n");
  EXPECT_TRUE(shows("+1  [1]Wear  +1  [2]Wear  +1  [3]Wear"));
  EXPECT_TRUE(shows("+2  [4]Wear  +2  [5]Wear  +2  [6]Wear"));
}

TEST_F(ScreenTest, RowWithDetailButtonIsTappedByItsName) {
  // The button has no caption and covers the whole row, so its label comes from the text called
  // Name, not from Kind, although that stands first.
  const Page page =
      open("UI/a",
           "layout 1 Back 0,0,640,1136 touch\nlist 2 Heroes 0,100,640,1000\nlayout 3 Row 0,0,600,80 hidden\n"
           "  button 5 Detail 0,0,600,80\n  text 6 Kind 0,0,99,40 \"Archers\"\n  text 4 Name 0,40,300,40 \"Helen\"\n");
  const Layout row = UI_GetCloneLayout(UI_GetLayout(page, "Row"));
  OnTouch(row, "Detail", [this] { touched = "Helen"; });
  UI_GetListView(page, "Heroes").pushBackCustomItem(row);
  EXPECT_TRUE(shows("Archers  [1]Helen")) << picture();
  EXPECT_EQ(type("1"), "");
  EXPECT_EQ(touched, "Helen");
}

TEST_F(ScreenTest, SelectedTabIsMarked) {
  // There are two ways to mark a choice: a visible TabMark with the number of its tab, or a
  // visible picture Chosen inside the button. Both must give the same tick.
  const Page page = open("UI/a",
                         "layout 1 Back 0,0,640,1136 touch\n"
                         "  button 2 Tab1 10,1016,200,50 \"Owned\"\n  button 3 Tab2 220,1016,200,50 \"Others\"\n"
                         "  image 4 TabMark1 10,1010,200,6\n  image 5 TabMark2 220,1010,200,6 hidden\n"
                         "  button 6 Side 10,900,200,50 \"Shop\"\n    image 7 Chosen 0,0,200,50\n");
  EXPECT_TRUE(shows("[1]Owned (✓)  [2]Others"));
  EXPECT_TRUE(shows("[3]Shop (✓)"));
  Show(page, "TabMark1", false);
  Show(page, "TabMark2", true);
  EXPECT_TRUE(shows("[1]Owned  [2]Others (✓)"));  // both tabs keep their numbers
}

// A control that returns after others were shown, on another tab or in another scene, has its old number.
TEST_F(ScreenTest, ControlsKeepNumbersAcrossTabsAndScenes) {
  const Page page = open("UI/a",
                         "layout 1 Back 0,0,640,1136 touch\n  button 2 Wine 10,1016,200,50\n"
                         "    image 3 Chosen 0,0,200,50\n  button 4 Oil 220,1016,200,50\n    image 5 Chosen 0,0,200,50\n"
                         "  button 6 Amphora 10,900,200,50\n  button 7 Jug 10,800,200,50\n  button 8 Cup 10,700,200,50\n");
  // Shows one good and hides the other two, like a shop that changes its shelf. The comparison
  // uses string_view because two char pointers would compare addresses.
  const auto look = [&](const char* good) {
    for (const char* each : {"Amphora", "Jug", "Cup"}) Show(page, each, each == std::string_view(good));
    return numberOf(good);
  };
  // The tabs are given by their control numbers, 2 for Wine and 4 for Oil. The visible Chosen
  // tells which tab is open.
  const auto choose = [&](int tab) {
    for (const int each : {2, 4}) Show(UI_GetNode(page, each), "Chosen", each == tab);
  };
  choose(2);
  const int amphora = look("Amphora");
  look("Jug");
  choose(4);
  look("Cup");
  choose(2);
  EXPECT_EQ(look("Amphora"), amphora);
  look("Jug");
  zgame::CGameLogic::GetInstance().PutInState(enGameState_WildMap);
  look("Cup");
  zgame::CGameLogic::GetInstance().PutInState(enGameState_MainCity);
  EXPECT_EQ(look("Amphora"), amphora);
}

TEST_F(ScreenTest, StageShowsItsStarsAfterItsName) {
  // Stage1 has two star pictures and becomes "Stage 1 **", while the picture Lock turns Stage10
  // into "Stage 10 closed". The stars aren't part of the name that a player types.
  count(open("UI/a",
             "layout 1 Back 0,0,640,1136 touch\n"
             "  button 2 Stage1 200,100,100,100\n    image 1 Star1 0,0,30,30 notouch\n    image 2 Star2 30,0,30,30 notouch\n"
             "  button 3 Stage10 200,500,100,100\n    image 7 Lock 0,0,30,30 notouch\n"),
        {"Stage1"});
  EXPECT_TRUE(shows("Stage 1 **") && shows("Stage 10 closed"));
  EXPECT_EQ(type("stage 1"), "");
  EXPECT_EQ(touched, "Stage1");
}

TEST(ScreenOfACity, PicturesAreShownAsWords) {
  City game;
  LoadText("en");
  // The file name carries the details: 201 is the number of the item, and the 5 of the Crit sign
  // returns in its words.
  const std::pair<const char*, const char*> pictures[] = {{"item_201.png", "Sack of food"},
                                                          {"ui_troop_Rider_1.png", "Scouts"},
                                                          {"icon_Food_2.png", "Food"},
                                                          {"icon_box3_open.png", "Taken"},
                                                          {"ui_sign_Crit_5.png", "5 times the usual"},
                                                          {"ui_lock.png", ""},
                                                          {"", ""}};
  for (const auto& [picture, words] : pictures) EXPECT_EQ(terminal::WordsOf(picture).text, words) << picture;
}

TEST(ScreenOfACity, RewardIsStillShownAfterItsAnimation) {
  City game;
  LoadText("en");
  terminal::Screen screen;
  screen.Update();
  RewardShowManager_ShowItemReward({{201, 3}});
  // Forty steps of 0.1 last longer than the animation: its page is gone at the end, yet the text
  // must be there at every step.
  for (int i = 0; i < 40; ++i) {
    screen.Update();
    EXPECT_TRUE(screen.Shows("Sack of food x3"));
    game.run(0.1);
  }
  EXPECT_FALSE(UI_HasPageLayer("UI/UI_Reward_Item_Show"));

  RewardShowManager_ShowResReward({{RES_FOOD, 5000}});
  screen.Update();
  EXPECT_TRUE(screen.Shows("Food 5K"));
}

TEST(ScreenOfACity, ShowsItemDescription) {
  City game;
  LoadText("en");
  terminal::Screen screen;
  Util_ShowItemInfoStr(UI_CreatePageLayerByFileName("UI/ui_bag"), "Gives 1000 wood.");
  screen.Update();
  EXPECT_TRUE(screen.Shows("Gives 1000 wood."));
}

TEST_F(ScreenTest, OnlyAmountsAreShortened) {
  open("UI/bar", "text 1 Who 0,1000,200,40 \"Kora1001\"\ntext 2 Soldiers 220,1000,200,40 \"12,345,678\"\n",
       enZorderMainMenuBar);
  // The line with 12.3M takes 24 of 26 columns; the full number would need 29. The digits inside
  // the name Kora1001 are no amount and stay. Position 0 means that the bar is the first line.
  EXPECT_EQ(picture(26).find("Kora1001  Soldiers 12.3M\n"), 0u) << picture(26);
}

TEST_F(ScreenTest, LongListScrollsWhileTheRestOfThePageStays) {
  const Page page = open("UI/a",
                         "layout 1 Back 0,0,640,1136 touch\n  text 9 Title 0,1080,300,40 \"Ranking\"\n"
                         "  list 2 Lords 0,100,640,900\n  button 3 Close 0,0,200,60\n"
                         "layout 4 Row 0,0,600,80 hidden\n  text 5 Name 0,0,300,80\n");
  zgame::ListView list = UI_GetListView(page, "Lords");
  for (int i = 1; i <= 60; ++i) {
    const Layout row = UI_GetCloneLayout(UI_GetLayout(page, "Row"));
    // The full stop prevents a search for Lord 1 from also finding Lord 10.
    Write(row, "Name", "Lord " + std::to_string(i) + ".");
    list.pushBackCustomItem(row);
  }
  bool reachedEnd = false;  // such lists request more rows at their end
  // Scrolling by command must raise this event too, or a list that loads more rows at its end
  // would never grow.
  list.addEventListener([&](const zgame::ScrollView&, int event) { reachedEnd |= event == UISCROLLVIEW_SCROLL_TO_BOTTOM; });
  EXPECT_TRUE(shows("Ranking") && shows("Close") && shows("Lord 1.") && !shows("Lord 60."));
  // Stops at the first report of the end, after at most five pages down.
  for (int i = 0; i < 5 && !reachedEnd; ++i) {
    EXPECT_EQ(type("down"), "");
    picture();
  }
  EXPECT_TRUE(reachedEnd);
  EXPECT_TRUE(shows("Ranking") && shows("Close") && shows("Lord 60.") && !shows("Lord 1."));
}

// On a phone, the position and a picture explain a number.
TEST_F(ScreenTest, NumbersWithoutExplanationShowTheirControlName) {
  const Page page = open("UI/a",
                         "layout 1 Back 0,0,640,1136 touch\n  text 2 Name 0,1000,300,40 \"Wolves\"\n"
                         "  bmfont 3 TimeLeft 0,950,300,40\n  text 4 Points 0,900,300,40 \"7/100\"\n"
                         "  text 5 BigTitle 0,850,300,40 \"Your rank:\"\n  bmfont 6 Big 310,850,99,40 \"2\"\n"
                         "  text 7 Cost 0,800,300,40 \"8,000\"\n  image 8 Kind 0,700,60,60\n"
                         "  layout 9 Round 0,500,300,90\n    text 10 Title 0,44,300,40 \"Free again in\"\n"
                         "    bmfont 11 TimeLeft 0,0,300,40\n");
  UI_GetImageView(page, "Kind").loadTexture(SoldierCamp_ArmyTypeIcon(TROOP_ARCHER));
  UI_GetTextBMFont(page, "TimeLeft").startTimer(60);
  UI_GetTextBMFont(UI_GetNode(page, "Round"), "TimeLeft").startTimer(60);
  for (const char* line : {"Time left 00:0", "Points 7/100", "Your rank: 2", "Cost 8,000", "LC_COMMON_Archer"})
    EXPECT_TRUE(shows(line)) << line << "\n" << picture();
  const std::string text = picture();
  // The first and the last match are the same, so the words appear once. The page's own timer
  // needs them, while "Free again in" already explains the one in Round.
  EXPECT_EQ(text.find("Time left"), text.rfind("Time left")) << text;
  open("UI/b",
       "layout 1 Back 0,0,640,1136 touch\n  bmfont 2 Power 0,900,99,40 \"5,200\"\n"
       "  button 3 Powers 0,800,99,40 \"Powers\"\n");
  EXPECT_TRUE(shows("Power 5,200")) << picture();
}

// The terminal must not rely on the server to check the names of other players.
TEST_F(ScreenTest, TextsContainNoControlCharacters) {
  std::setlocale(LC_CTYPE, "C.UTF-8");
  const Page page =
      open("UI/a", "layout 1 Back 0,0,640,1136 touch\n  text 2 Name 0,0,300,40\n  button 3 Close 0,200,99,40\n");
  const Page said = open("UI/said", "text 1 Line 0,0,300,40\n");
  for (const std::string name :
       {"a\033[2Jb", "\x9b[31m", "\xff\xfe", "\r\b\x7f", "\xe4\xbd", "a\u202eb", "\u2067b", "漢字漢字"}) {
    Write(page, "Name", name);
    Write(said, "Line", name);
    // Characters such as 漢 take two columns, so at widths like 5 or 1 one of them can meet the
    // edge with half its width.
    for (const int width : {80, 21, 20, 5, 1}) {
      const std::string text = picture(width, 23) + screen.Text();
      EXPECT_EQ(text.find_first_of("\033\r\b\x7f"), std::string::npos) << name;
      EXPECT_EQ(text.find("\u202e"), std::string::npos);
      EXPECT_EQ(text.find("\u2067"), std::string::npos);
      picture(width, 1);
    }
  }
  EXPECT_TRUE(shows("漢字漢字"));
}

TEST_F(ScreenTest, MalformedCommandsDoNotCrash) {
  open("UI/a", "layout 1 Back 0,0,640,1136 touch\n  edit 2 Name 0,0,300,40\n  slider 3 Amount 0,200,300,40 max=7\n");
  // The answers are ignored, since surviving is the test. The long numbers don't fit in 32 bits,
  // and the one with twenty digits doesn't fit in 64 either.
  for (const char* line :
       {"", " ", "tap", "tap ", "type", "type ", "type Name", "type Amount", "type Amount 99999999999", "type Amount x",
        "wait 9..9", "wait ", "#", "99999999999999999999", "tap #2", "tap x#0", "\xff", "up", "down"})
    type(line);
  EXPECT_EQ(type("type Name Leonidas of Sparta "), "");
  EXPECT_EQ(type("type Amount 5"), "");
  EXPECT_TRUE(shows("Name: Leonidas of Sparta") && shows("Amount: 5 of 7"));
}

TEST_F(ScreenTest, TypeCommandPressesNoButton) {
  const Page page = open("UI/a", "layout 1 Back 0,0,640,1136 touch\n  button 2 Buy \"Buy\" 0,0,300,40\n");
  int bought = 0;
  OnTouch(page, "Buy", [&] { ++bought; });
  EXPECT_NE(type("type Buy 5"), "");
  EXPECT_EQ(bought, 0);
  EXPECT_EQ(type("tap Buy"), "");
  EXPECT_EQ(bought, 1);
}

TEST_F(ScreenTest, FieldExplainsItsCommandAndAcceptsBareText) {
  const Page page = open("UI/talk",
                         "layout 1 Back 0,0,640,1136 touch\n  edit 2 Message 20,20,400,60\n  button 3 Send 440,20,160,60\n"
                         "  text 4 Greeting 20,300,200,40 \"Good day\"\n  button 5 Answer 440,300,160,60\n");
  count(page, {"Send", "Answer"});
  const int send = numberOf("Send");
  screen.Update();
  EXPECT_NE(player.Do("Message", screen.Targets(), 1).answer.find("type "), std::string::npos);
  EXPECT_EQ(type("Kalimera"), "");
  EXPECT_EQ(UI_GetTextField(page, "Message").getString(), "Kalimera");
  EXPECT_EQ(numberOf("Send"), send);
  // The word is part of "Good day", the text beside Answer. A match with a control comes before
  // filling the field, so this taps.
  EXPECT_EQ(type("day"), "");
  EXPECT_EQ(touched, "Answer");
}

TEST_F(ScreenTest, BareTextFillsTheOnlyFieldAtOnce) {
  terminal::Player patient{screen, 1, [] {}};
  const Page page = open("UI/name",
                         "layout 1 Back 0,0,640,1136 touch\n  edit 2 Name 20,20,400,60\n"
                         "  text 4 Hint 20,300,200,40 \"Your name\"\n  button 3 OK 440,20,160,60 \"OK\"\n");
  count(page, {"OK"});
  screen.Update();
  EXPECT_TRUE(patient.Do("Myrtis", screen.Targets(), 0).done);
  EXPECT_EQ(UI_GetTextField(page, "Name").getString(), "Myrtis");
  EXPECT_TRUE(patient.Do("OK", screen.Targets(), 0).done);
  EXPECT_EQ(touched, "OK");
}

TEST_F(ScreenTest, ControlKeepsNumberWhenRenamedOrCovered) {
  const Page below = open("UI/below",
                          "layout 1 Back 0,0,640,1136 touch\n  button 2 Gift 0,900,200,80\n"
                          "  button 3 Pay 200,500,200,80\n  button 4 Upgrade 200,300,200,80\n");
  const int pay = numberOf("Pay"), upgrade = numberOf("Upgrade");
  // Gift is the highest control. If numbers followed the position, Pay and Upgrade would now move
  // up by one.
  Show(below, "Gift", false);
  UI_GetButton(below, "Pay").setTitleText("Free");
  EXPECT_EQ(numberOf("Free"), pay);
  open("UI/above", "layout 1 Back 0,0,640,1136 touch\n  button 2 Yes 200,500,200,80\n");
  // A new page starts at 1 again, and closing it brings the old numbers back.
  EXPECT_EQ(numberOf("Yes"), 1);
  EXPECT_NE(type("Upgrade").find("only [1]Yes"), std::string::npos);
  UI_ClosePageLayerByName("UI/above", EUICloseAction_None, 0);
  EXPECT_EQ(numberOf("Free"), pay);
  EXPECT_EQ(numberOf("Upgrade"), upgrade);
}
