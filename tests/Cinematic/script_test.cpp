/*
 * Checks how scripts advance, stop, replace each other and end, and how waiting events and text
 * boxes behave. Most tests build a small script from Try commands, which write their letters into
 * the shared string `tried`, and then compare this string with the expected order. ScriptGame
 * clears the string, so it must be created before a script runs. Scenes of the opening and the
 * trailer have to end without the player's help, while scripts in other states may wait forever.
 */
#include "Cinematic/Script.h"

#include "Cinematic/Guide.h"
#include "Cinematic/Skip.h"
#include "Cinematic/TextBox.h"
#include "Cinematic/Waits.h"
#include "Enum/GameState.h"
#include "Enum/Guide.h"
#include "UISystem/UIManager.h"
#include "core/Module.h"
#include "host/Screen.h"
#include "support/Game.h"
#include "support/Scenes.h"

using namespace cinematic;

namespace {
// Shared by all Try commands, because Run() is const and a command can't count its own calls.
std::string tried;
// A command that appends its letter to `tried` in each frame, and is done after the given number of times.
struct Try {
  static constexpr int cmd = 9999;
  char letter = '?';
  int times = 1;
  std::function<void()> also{};
  bool Run() const {
    tried += letter;
    if (also) also();
    // Counts the letter in the whole string, so two commands with the same letter would share
    // their count. Try{'b', 3} returns false for "ab" and "abb", and true for "abbb".
    return std::ranges::count(tried, letter) >= times;
  }
};

struct ScriptGame : Game {
  explicit ScriptGame(int state = enGameState_SLGBattle) : Game(state) { tried.clear(); }
};
}  // namespace

TEST(Script, RunsOneCommandPerFrameUntilItIsDone) {
  ScriptGame game;
  EXPECT_FALSE(Cinematic_StartScript({}));
  Cinematic_StartScript(MakeScript({Try{'a'}, Try{'b', 3}, Try{'c'}}));
  // The first frame runs a, and the next three run b until it is done. One more frame runs c. The
  // script still counts as running then, and ends in the frame after that.
  game.frames(4);
  EXPECT_EQ(tried, "abbb");
  game.frames();
  EXPECT_EQ(tried, "abbbc");
  EXPECT_TRUE(IsCinematicRuning());
  game.frames();
  EXPECT_FALSE(IsCinematicRuning());
}

// A command can end its own script, replace it now or in the next frame, or clear everything.
TEST(Script, CommandsCanStopOrReplaceTheirScript) {
  const Script next = MakeScript({Try{'x'}, Try{'y'}});
  // Each change happens while command a runs. A queued script survives Cinematic_Stop but not
  // Cinematic_Clear. An empty queued script replaces nothing, so the old script goes on with b.
  const struct {
    std::function<void()> change;
    const char* runs;
  } cases[] = {
      {Cinematic_Stop, "a"},
      {[&] { Cinematic_StartScript(next); }, "axy"},
      {[&] { Cinematic_SetNextScript(next); }, "axy"},
      {[&] { Cinematic_SetNextScript(next), Cinematic_Stop(); }, "axy"},
      {[&] { Cinematic_SetNextScript(next), Cinematic_Clear(); }, "a"},
      {[&] { Cinematic_SetNextScript({}); }, "ab"},
      {[&] { SetNextScript{next}.Run(); }, "axy"},
  };
  for (const auto& test : cases) {
    ScriptGame game;
    Cinematic_StartScript(MakeScript({Try{'a', 1, test.change}, Try{'b'}}));
    // Six frames are more than the longest case needs, so a command that shouldn't run has time to
    // show up in the string.
    game.frames(6);
    // The pointer difference is the index of the case, which tells a failure in one row from the
    // others.
    EXPECT_EQ(tried, test.runs) << &test - cases;
    EXPECT_FALSE(IsCinematicRuning());
  }
}

// An event never happens, a page has no layout, and the player does nothing. The scene must end anyway.
TEST(Script, ScenesAlwaysEnd) {
  const Script waits = MakeScript({
      ShowSkipButton{},
      WaitingEvent{Cinematic_WaitingEvent_OverallViewTouch},
      WaitingForPageOpen{"UI/nowhere"},
      SetNextScript{},
      WaitingTime{.seconds = 2, .slot = 1},
  });
  // The same script runs with each of the three skip functions. The first two share a state, so
  // both ways to skip have to work there.
  ExpectSceneEnds(enGameState_BeginMap, waits, Cinematic_func_Begin_SetIsSkipCinematic);
  ExpectSceneEnds(enGameState_BeginMap, waits, Cinematic_func_Plot_SetIsSkipCinematic);
  ExpectSceneEnds(enGameState_MapTrailer, waits, Cinematic_Trailer_SetIsSkipCinematic);
}

// A guide waits for the player without a timeout.
TEST(Script, StepsOutsideOfScenesHaveNoTimeout) {
  ScriptGame game;
  Cinematic_StartScript(MakeScript({WaitingEvent{Cinematic_WaitingEvent_BuildingLvup}, Try{'a'}}));
  // These are 100 frames of 10 seconds each, so 1000 seconds pass without the step being given up.
  game.frames(100, 10);
  EXPECT_EQ(tried, "");
  Cinematic_Guide_FinishWaitingEvent(Cinematic_WaitingEvent_BuildingLvup);
  // One frame ends the wait, and the next one runs a.
  game.frames(2);
  EXPECT_EQ(tried, "a");
}

TEST(Script, TheSkipButtonEndsTheScene) {
  for (const auto& [button, state] : std::vector<std::pair<Command, int>>{{ShowSkipButton{}, enGameState_BeginMap},
                                                                          {ShowPlotSkipButton{}, enGameState_BeginMap}}) {
    ScriptGame game(state);
    // The button is shown twice to make sure that one tap removes it completely. Try{'a', 1000}
    // can't finish within these frames, so only the skip can end the script.
    Cinematic_StartScript(MakeScript({button, button, Try{'a', 1000}}));
    game.frames(3);
    ASSERT_TRUE(game.tap("UI/Beginmap_skip", "Skip"));
    game.frames();
    // Still one letter, so the frame after the tap ran no further command.
    EXPECT_EQ(tried, "a");
    EXPECT_FALSE(IsCinematicRuning());
    EXPECT_FALSE(UI_HasPageLayer("UI/Beginmap_skip"));
  }
}

TEST(WaitingEvents, StayFinishedUntilAResetOrLogout) {
  ScriptGame game;
  constexpr int kEvent = Cinematic_WaitingEvent_TrainSoldierSucc, kNone = 12345;
  EXPECT_FALSE(WaitingEvent{kEvent}.Run());
  EXPECT_TRUE(Cinematic_Guide_FinishWaitingEvent(kEvent));
  // A wait doesn't use up the event, so a later wait for the same event passes at once. Only
  // ResetEvent or a logout makes it wait again.
  EXPECT_TRUE(WaitingEvent{kEvent}.Run());
  EXPECT_TRUE(WaitingEvent{kEvent}.Run());
  EXPECT_TRUE(ResetEvent{kEvent}.Run());
  EXPECT_FALSE(WaitingEvent{kEvent}.Run());
  Cinematic_Guide_FinishWaitingEvent(kEvent);
  reload_script_files();
  EXPECT_FALSE(Cinematic_Guide_CheckCinematicEventFinished(kEvent)) << "a logout resets the events";

  // An unknown event can't be finished, and a wait for it doesn't pass. The check nevertheless
  // reports it as finished, so the two functions can't replace each other.
  EXPECT_FALSE(Cinematic_Guide_FinishWaitingEvent(kNone));
  EXPECT_FALSE(WaitingEvent{kNone}.Run());
  EXPECT_TRUE(Cinematic_Guide_CheckCinematicEventFinished(kNone));
}

TEST(TextBox, ShowsOneTextAfterTheOther) {
  ScriptGame game;
  int ends = 0;
  // The callback refers to the local counter, so the box must be closed before the test returns.
  const Command say = OpenTextBox{{.texts = {"LC_COMMON_Ok", "LC_COMMON_Skip"}, .right = true, .atEnd = [&] { ++ends; }}};
  EXPECT_TRUE(say.Run());
  const Page box = UI_GetPageLayerByName("UI/ui_guide_TipBox");
  const auto shown = [&] {
    return RichText(UI_GetLayout(UI_GetLayout(box, "Right"), "Text").getChildren().at(0)).getString();
  };
  EXPECT_FALSE(UI_GetLayout(box, "Left").isVisible());
  game.tap("UI/ui_guide_TipBox", "Next");  // the speaker is still sliding in
  EXPECT_EQ(shown(), "LC_COMMON_Ok");
  // Gives the speaker time to arrive, after which a tap counts.
  game.run(0.2);
  game.tap("UI/ui_guide_TipBox", "Next");
  EXPECT_EQ(shown(), "LC_COMMON_Skip");
  // The callback belongs to the last text: it runs when that text is tapped away, not when it
  // appears.
  EXPECT_EQ(ends, 0);
  game.tap("UI/ui_guide_TipBox", "Next");
  EXPECT_FALSE(UI_HasPageLayer("UI/ui_guide_TipBox"));
  EXPECT_EQ(ends, 1);
}
