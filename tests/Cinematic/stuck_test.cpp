/*
 * Checks that guides don't leave the player without a usable menu or map. Play starts a script as
 * a running guide, and CanContinue then acts as a patient player until the menu can be tapped
 * again. One test stops each guide at each of its steps, another interrupts whole guides, and the
 * last one closes the page that a guide points at. The helper commands Once and Never shape these
 * scripts: Once replays a step without waiting for it, and Never holds the guide in place.
 */
#include <filesystem>

#include "Cinematic/Focus.h"
#include "Cinematic/Guide.h"
#include "Cinematic/GuideCommands.h"
#include "Cinematic/GuideScripts.h"
#include "Cinematic/GuideTurn.h"
#include "Cinematic/TextBox.h"
#include "Enum/Cmd.h"
#include "Enum/GameState.h"
#include "Enum/MenuBar.h"
#include "UISystem/Attention.h"
#include "UISystem/UI.h"
#include "core/Input.h"
#include "core/Session.h"
#include "gamestate/Reconnect.h"
#include "host/Screen.h"
#include "host/calls.h"
#include "outside/MainMenuBar.h"
#include "support/City.h"
#include "support/Online.h"
#include "support/Pointed.h"

using namespace cinematic;

namespace {
constexpr char kBar[] = "UI/ui_mainmenubar", kBox[] = "UI/ui_guide_TipBox", kOffer[] = "UI/ui_messageBoxHyperlink";

// Asks whether the switch can really be tapped, because a menu bar that is open but can't be used
// doesn't help the player.
bool HasMenu() { return zgame::Screen_CanTap(UI_GetNode(UI_GetPageLayerByName(kBar), MenuBar::kSwitch)); }

// Plays like somebody who reads each text, taps each highlighted control once, and otherwise presses the back key. Returns
// success as soon as the player can use the menu. There are 20 attempts, one every 10 s.
testing::AssertionResult CanContinue(Game& game, void (*touch)(const Node& control)) {
  // Remembers the last touched control across attempts. If the guide still points at it in the
  // next attempt, touching it didn't help, and the back key is tried instead.
  Node touched;
  for (int time = 0; time < 20; ++time) {
    // 102 frames of 0.1 seconds are 10.2 seconds, slightly more than the stated interval. All 20
    // attempts together last 204 seconds.
    game.frames(102, 0.1);
    if (HasMenu()) return testing::AssertionSuccess();
    const Node next = UI_Find(UI_GetPageLayerByName(kBox), "Next"), control = PointedAt();
    // Text comes first. If the tap works, it uses up the attempt, so the highlighted control has
    // to wait for the next one.
    if (next.isShown() && zgame::Screen_Tap(next)) continue;
    if (control && control != touched) touch(touched = control);
    else zgame::Screen_ReleaseKey(zgame::Key_Back);
  }
  std::string open;
  // Lists the visible pages, which show what the player is stuck on.
  for (const Page& page : GetUIManager().GetPages())
    if (page.isShown()) open += " " + page.getName();
  return testing::AssertionFailure() << "the player has no menu, only these pages:" << open;
}

// Runs its command only once, whatever the result is.
struct Once {
  static constexpr int cmd = 0;
  Command command;
  // Ignoring the result lets earlier steps take effect without their waits.
  bool Run() const {
    command.Run();
    return true;
  }
};
// Keeps the script from ending by itself, which would free the player too easily.
struct Never {
  static constexpr int cmd = 0;
  bool Run() const { return false; }
};

void Play(int guide, std::vector<Command> steps) {
  // The id and the flag are set before the script starts, so that its first command already runs
  // as part of a guide.
  Cinematic_Guide_SetCurrRunGuideID(guide);
  Gamelogic_SetRunningGuide(true);
  Cinematic_StartScript(MakeScript(std::move(steps)));
}
}  // namespace

// The pages of each step are open, but the guide never gets past this step.
TEST(Guides, DontTrapThePlayerAtAnyStep) {
  City game{{MainCity_Type_Senate, 1},     {MainCity_Type_Barracks, 1}, {MainCity_Type_Dungeon, 1},
            {MainCity_Type_Temple, 1},     {MainCity_Type_Library, 5},  {MainCity_Type_Hospital, 1},
            {MainCity_Type_BathHouse, 11}, {MainCity_Type_Trade, 1},    {MainCity_Type_Tower, 1},
            {MainCity_Type_ArtGallery, 2}};
  // These commands may end the script. Replayed as an earlier step, they could stop it before the
  // step that is tested, so they are left out of `before`.
  const std::set<int> kEndsHere = {Cinematic_CMD_CheckLevelToBreakScript, Cinematic_CMD_CheckMCBuildingNotExist,
                                   Cinematic_CMD_CheckDungeonFinishedToBreakScript, Cinematic_CMD_OnlyIf};
  Init_All_Cinematic_Function();
  // A guide opens a page for the player's account, which needs this response.
  game.onFrame = [&] {
    if (!game.wasSent(FB_LOGIN_SHOW_REWARD_REQ)) return;
    // Forgets the request before answering it. Otherwise each later frame would find it again and
    // send another response.
    game.forgetSent();
    game.deliver(FB_LOGIN_SHOW_REWARD_ACK);
  };
  for (const auto& [guide, script] : *g_Guide_Func_ID_tableScriptFuncID) {
    // Collects what earlier steps left behind. For commands A, B and C, the third script is Once
    // A, Once B, C and Never, with the pages that these steps need opened in between.
    std::vector<Command> before;
    for (size_t step = 0; step < script->size(); ++step) {
      SCOPED_TRACE("guide " + std::to_string(guide) + ", step " + std::to_string(step + 1));
      const Command& command = (*script)[step];
      UI_CloseAllPageLayerNoExcept();
      MainMenuBar_OpenMainMenuBarForState(enGameState_MainCity);
      const std::string page = PageOf(command);
      // Opens the page of the step first, but only if a layout exists. The path is relative, so
      // the tests must run in the directory that contains the layouts.
      if (std::filesystem::exists("layouts/" + page + ".layout")) before.push_back(OpenPage{page});
      std::vector<Command> steps = before;
      steps.push_back(command);
      steps.push_back(Never{});
      Play(guide, std::move(steps));
      // Reports the touch directly to the guide, while the next test taps the screen.
      EXPECT_TRUE(CanContinue(
          game, [](const Node& control) { Cinematic_Guide_TouchendCall(control.getTag(), zgame::TouchEnded, control); }));
      // Ends the guide before the next step, which builds its own script from the start.
      Cinematic_Guide_End();
      // Spoken texts are not replayed either, so the player doesn't have to read them again at
      // each later step.
      if (!kEndsHere.contains(command.cmd()) && !command.as<Speak>()) before.push_back(Once{command});
    }
  }
}

// The interruption comes shortly after the start of the guide, or while it waits for the player.
TEST(Guides, DontTrapThePlayerAfterAnInterruption) {
  const struct {
    const char* what;
    void (*happens)(Online& game);
  } kInterruptions[] = {
      {"a drag of the map",
       [](Online&) {
         GetGameLogicManager().GetCurGameMapLevel().SetToCamera({0, 0}, false);
       }},
      {"the back key", [](Online&) { zgame::Screen_ReleaseKey(zgame::Key_Back); }},
      {"closed pages", [](Online&) { UI_CloseAllPageLayerByZOrder(); }},
      {"a lost connection",
       [](Online& game) {
         game.server.CutConnections();
         // The offer to reconnect has to appear within 10 seconds, and its right button is the way
         // back into the game.
         ASSERT_TRUE(game.until([] { return UI_HasPageLayer(kOffer); }, 10));
         EXPECT_TRUE(game.tap(kOffer, "Right"));
       }},
      {"a logout",
       [](Online& game) {
         Gamelogic_Logout();
         ASSERT_TRUE(game.enterCity());
       }},
  };
  // One session serves all guides and interruptions, so each pass has to restore the city for the
  // next one.
  Online game;
  ASSERT_TRUE(game.enterCity());
  for (const auto& [guide, script] : *g_Guide_Func_ID_tableScriptFuncID) {
    for (const auto& [what, happens] : kInterruptions) {
      SCOPED_TRACE("guide " + std::to_string(guide) + ", " + what);
      Play(guide, *script);
      // Odd guides are interrupted after 0.5 seconds and even ones after 2, which covers both an
      // early and a later moment without running each case twice.
      game.run(guide % 2 ? 0.5 : 2);
      happens(game);
      EXPECT_TRUE(CanContinue(game, [](const Node& control) { zgame::Screen_Tap(control); }));
      Cinematic_Guide_End();
      UI_CloseAllPageLayerNoExcept();
      // The guide or the player's taps may have led to another state. The map can only be checked
      // once the city is back.
      if (Online::state() != enGameState_MainCity) MainMenuBar_SwitchToMCState();
      ASSERT_TRUE(game.until([] { return Online::state() == enGameState_MainCity; }));
      const Node senate = GetActorManager().FindMainCityBuildingByType(MainCity_Type_Senate).GetNode();
      EXPECT_TRUE(zgame::Screen_TapMap(senate.getPosition())) << "the player can't tap the map";
      // The tap on the building may have changed the menu, which the next pass needs.
      MainMenuBar_OpenMainMenuBarForState(enGameState_MainCity);
    }
  }
}

// The player closes the page instead of tapping the control.
TEST(Guides, UnlockTheMapWhileTheirPageIsClosed) {
  constexpr char kPage[] = "UI/BuildingLvup";
  City game{{MainCity_Type_Senate, 1}};
  UI_CreatePageLayerByFileName(kPage);
  // Never stays the open question, so the guide can't finish and unlock the map that way.
  Play(25, {Ask{FocusPageControl{{kPage, {57}}}, Never{}}});
  game.frames(5);
  // Makes sure that the guide was really pointing at the control. Without this check, the tap on
  // the map could succeed because nothing had been locked.
  ASSERT_TRUE(PointedAt());
  UI_ClosePageLayerByName(kPage);
  // The guide gets a few frames to notice that its page is gone.
  game.frames(5);
  EXPECT_TRUE(zgame::Screen_TapMap(game.at(MainCity_Type_Senate).GetNode().getPosition()));
}
