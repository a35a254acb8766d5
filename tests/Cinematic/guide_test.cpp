/*
 * Checks the state that guide scripts share: guides not yet confirmed, reported taps, waiting
 * events, the guide that is running and the focus page. Waiting commands are run by hand here, so
 * their result shows directly whether the awaited thing has happened.
 */
#include "Cinematic/Guide.h"

#include "Cinematic/Focus.h"
#include "Cinematic/GuideScripts.h"
#include "Cinematic/Waits.h"
#include "Enum/Cmd.h"
#include "Enum/GameState.h"
#include "Enum/Guide.h"
#include "Enum/MenuBar.h"
#include "core/Session.h"
#include "gamestate/Load.h"
#include "host/Platform.h"
#include "host/calls.h"
#include "outside/MainMenuBar.h"
#include "protobuf/account2.pb.h"
#include "support/City.h"

using namespace cinematic;

// The server has confirmed only one of two guides. The other one must be sent again after a reconnect.
TEST(Guide, UnconfirmedGuidesAreKept) {
  Game game;
  Cinematic_FinishGuide(7);
  Cinematic_FinishGuide(8);
  protocol::PlayerGuide confirmed;
  confirmed.set_guideid(7);
  game.deliver(SAVE_PLAYER_GUIDE_ACK, confirmed);
  // Guide 7 left the set with the server's reply, while 8 stays until its own reply comes. The
  // reply also completes the waiting event below.
  EXPECT_EQ(Cinematic_Guide_GetUnFinishGuides(), std::set<int>{8});
  EXPECT_TRUE(WaitingEvent{Cinematic_WaitingEvent_GuideUpdateSucc}.Run());
}

TEST(Guide, ScriptsReceiveEachTapOnce) {
  City game;
  MainMenuBar_OpenMainMenuBarForState(enGameState_MainCity);
  const Command waits = WaitingCtrlTouchEnd{MenuBar::kBag};
  EXPECT_FALSE(waits.Run());
  game.tap("UI/ui_mainmenubar", MenuBar::kBag);
  EXPECT_TRUE(waits.Run());
  // The first successful run used up the tap, so a later step that waits for the same control
  // needs a new one.
  EXPECT_FALSE(waits.Run());
  game.tap("UI/ui_mainmenubar", MenuBar::kBag);
  // Drops a tap that was reported but not yet consumed, so that it can't complete a step that
  // starts later.
  ResetCtrlTouchEnd{}.Run();
  EXPECT_FALSE(waits.Run());

  Cinematic_Guide_TouchendCall(5, zgame::TouchEnded, zgame::Slider::create());
  EXPECT_FALSE(WaitingCtrlTouchEnd{5}.Run()) << "sliders don't report taps";
}

TEST(Guide, StartingAGuideHidesOtherHints) {
  City game;
  const zgame::Page hint = Cinematic_Guide_GetTouchCloseFocusPage(enZorderUI);
  hint.setVisible(true);
  EXPECT_EQ(Cinematic_Guide_GetTouchCloseFocusPage(enZorderUI), hint);
  Cinematic_Guide_SetCurrRunGuideID(7);
  EXPECT_FALSE(hint.isVisible());
  EXPECT_NE(zgame::SentPlatformCommands().back().find("newbieSLG_7"), std::string::npos);
  EXPECT_FALSE(Cinematic_Guide_IsGuideRunning(7)) << "the caller has to mark the guide as running";
  Gamelogic_SetRunningGuide(true);
  EXPECT_TRUE(Cinematic_Guide_IsGuideRunning(7));
  EXPECT_FALSE(Cinematic_Guide_IsGuideRunning(8));
  EXPECT_EQ(Cinematic_Guide_GetTouchCloseFocusPage(enZorderMsgBox).getZorder(), enZorderMsgBox);
  // Asking for the page in another z-order replaced the old one, which leaves this handle empty.
  EXPECT_FALSE(hint) << "only one focus page exists at a time";
}

TEST(Guide, OpeningTheWorldMapFinishesItsWaitingEvent) {
  City game;
  gamestate_Start_load_WorldMap();
  // The map loads over several frames, so the event is polled until it arrives or the limit of 20
  // is reached.
  EXPECT_TRUE(game.until([] { return WaitingEvent{Cinematic_WaitingEvent_SwitchMapStateSucc}.Run(); }, 20));
  EXPECT_EQ(GetGameLogicManager().GetCurrentStateType(), enGameState_WildMap);
}
