/*
 * Interrupts guides at different moments and checks that the screen can be used again.
 * GuidedPlayer starts a guide by its script, follows its highlights and measures how long the
 * player is locked out, while kActions holds the interruptions. The test tries each guide with
 * each action after 0, 3 and 6 steps, which makes 22 * 4 * 3 = 264 runs. They share one game, so
 * what one run leaves behind meets the next.
 */
#include "Cinematic/Guide.h"
#include "Cinematic/GuideScripts.h"
#include "Cinematic/Script.h"
#include "UISystem/Attention.h"
#include "UISystem/UI.h"
#include "core/Host.h"
#include "core/Session.h"
#include "outside/MainMenuBar.h"
#include "support/Online.h"

namespace {
constexpr char kTextBox[] = "UI/ui_guide_TipBox", kScreenLock[] = "UI/ui_guide_ScreenLock",
               kLock[] = "UI/ui_guide_FocusLock";
constexpr char kReconnectDialog[] = "UI/ui_messageBoxHyperlink";
constexpr char kDialog[] = "UI/ui_messageBox";
constexpr int kGuides[] = {5, 12, 13, 15, 16, 18, 20, 21, 27, 29, 31, 32, 37, 38, 42, 43, 44, 45, 46, 47, 48, 49};
// Forty locked steps add up to 10 seconds and pass; the next makes 10.25 and fails.
constexpr double kLongestLock = 10.1, kStep = 0.25;  // seconds

// A player who follows guides until something interrupts them.
struct GuidedPlayer : Online {
  double locked = 0;  // seconds for which the player couldn't tap anything

  GuidedPlayer() {
    server.world.beginning = practice::Beginning::Grown;
    start();
  }
  // Only time spent here counts toward the lock, as run() alone leaves locked unchanged. A failed
  // ASSERT_LT returns from this method only, so the test has to look for the failure itself.
  void wait(double seconds) {
    for (double passed = 0; passed < seconds; passed += kStep) {
      run(kStep);
      const bool stuck = !zgame::Screen_IsTouchEnabled() || UI_GetPageLayerByName(kScreenLock).isVisible();
      locked = stuck ? locked + kStep : 0;
      ASSERT_LT(locked, kLongestLock);
    }
  }
  // Searches depth first and gives up a whole branch when its root is hidden. An empty node means
  // that nothing was found.
  static Node Highlighted(const Node& node) {
    if (!node.isVisible()) return {};
    if (node.getChildByTag(kFocusRing) && zgame::Screen_CanTap(node)) return node;
    for (const Node& child : node.getChildren())
      if (const Node found = Highlighted(child)) return found;
    return {};
  }
  void follow() {
    if (const Page tip = UI_GetPageLayerByName(kTextBox)) return void(zgame::Screen_Tap(UI_GetNode(tip, "Next")));
    // The map comes first, then the pages in their order; the first match is kept.
    Node highlighted = Highlighted(zgame::Screen_GetMapNode());
    for (const Page& page : GetUIManager().GetPages())
      if (!highlighted) highlighted = Highlighted(page);
    zgame::Screen_Tap(highlighted);
  }
  void startGuide(int guide) {
    UI_CloseAllPageLayerNoExcept();
    MainMenuBar_OpenMainMenuBarForState(enGameState_MainCity);
    Cinematic_Guide_SetCurrRunGuideID(guide);
    Cinematic_SetNextScript(g_Guide_Func_ID_tableScriptFuncID->at(guide));
    Gamelogic_SetRunningGuide(true);
  }
};

const std::pair<const char*, void (*)(GuidedPlayer&)> kActions[] = {
    {"closes all pages", [](GuidedPlayer&) { UI_CloseAllPageLayerByZOrder(); }},
    {"drags the map",
     [](GuidedPlayer&) {
       GetGameLogicManager().GetCurGameMapLevel().SetToCamera({0, 0}, false);
     }},
    {"presses the back key", [](GuidedPlayer&) { zgame::Screen_ReleaseKey(zgame::Key_Back); }},
    {"loses the connection",
     [](GuidedPlayer& game) {
       game.server.CutConnections();
       ASSERT_TRUE(game.until([] { return UI_HasPageLayer(kReconnectDialog); }));
       game.run(0.5);
       EXPECT_TRUE(game.tap(kReconnectDialog, "Right"));
     }},
};
}  // namespace

TEST(UnrulyPlayers, InterruptedGuidesUnlockTheScreen) {
  GuidedPlayer game;
  ASSERT_TRUE(game.enterCity());
  for (const int guide : kGuides) {
    for (const auto& [name, act] : kActions) {
      for (const int steps : {0, 3, 6}) {
        SCOPED_TRACE(std::to_string(guide) + " " + name + " after " + std::to_string(steps));
        if (game.state() != enGameState_MainCity) {
          MainMenuBar_SwitchToMCState();
          game.until([] { return Online::state() == enGameState_MainCity; });
        }
        game.startGuide(guide);
        for (int step = 0; step < steps; ++step) game.wait(1), game.follow();
        game.wait(0.5);
        act(game);
        game.run(0.5);
        // Closes the dialog that asks whether to quit the game.
        if (UI_HasPageLayer(kDialog)) zgame::Screen_ReleaseKey(zgame::Key_Back);
        // Twelve seconds exceed kLongestLock, so a lock that never opens is caught in here.
        game.wait(12);
        for (int touch = 0; touch < 25; ++touch) zgame::Screen_TapAt({3, 1133}), game.run(0.1);
        // wait() doesn't watch this lock, so it is checked on its own, after the taps.
        EXPECT_FALSE(UI_GetPageLayerByName(kLock).isVisible());
        EXPECT_TRUE(zgame::Screen_IsTouchEnabled());
        if (HasFatalFailure()) return;
      }
    }
  }
}
