/*
 * Runs the game's per-frame update through the Game helper with a simulated clock and checks which
 * periodic work happens and when. Evidence comes from two places: game.count() gives the requests
 * sent, and zgame::Notes() lists the host calls by name. Most checks take a count, advance the
 * clock, then compare.
 */
#include "Enum/Cmd.h"
#include "Enum/GameState.h"
#include "Enum/SeaPVP.h"
#include "SeaPVP/Mainmenubar.h"
#include "UISystem/UIManager.h"
#include "core/Host.h"
#include "core/Module.h"
#include "core/Session.h"
#include "host/AccountData.h"
#include "host/Clock.h"
#include "host/GameLogic.h"
#include "host/Log.h"
#include "host/Platform.h"
#include "host/Screen.h"
#include "host/calls.h"
#include "protobuf/common.pb.h"
#include "protobuf/sea3.pb.h"
#include "support/Game.h"

namespace {
// Counts exact matches in the notes so far, so a test that needs an increase must first save the
// earlier count.
int Count(std::string_view note) {
  const auto& notes = zgame::Notes();
  return static_cast<int>(std::count(notes.begin(), notes.end(), note));
}
}  // namespace

// The first frame sends one ping, and 50 s add ten, which is one every 5 s. After that the
// interval is 30 s: nothing within 29 s, then two pings by 60 s.
TEST(Frame, PingsFasterAfterTheLoginAndNeverBeforeIt) {
  Game game;
  game.frames();
  EXPECT_EQ(game.count(TIME_REQ), 1);
  game.frames(50, 1);
  EXPECT_EQ(game.count(TIME_REQ), 11);
  game.frames(29, 1);
  EXPECT_EQ(game.count(TIME_REQ), 11);
  game.frames(31, 1);
  EXPECT_EQ(game.count(TIME_REQ), 13);

  for (const int state : {enGameState_Logo, enGameState_Login, enGameState_Download}) {
    Game outside(state);
    outside.frames(3);
    EXPECT_EQ(outside.count(TIME_REQ), 0) << state;
  }
}

// Compares the whole list, so an additional or repeated note in the first frame fails the test
// just like a wrong order.
TEST(Frame, RunsItsTasksInAFixedOrder) {
  Game game;
  game.frames();
  const std::vector<std::string> order{"Util_GCMemory", "Tower_Enemy_UpdateShowWarning",
                                       "MainMenuBar_RefreshTowerWarningButton", "MainMenuBar_RefreshSeaPVPShortCut"};
  EXPECT_EQ(zgame::Notes(), order);
}

// The server time jumps by an hour. Periodic work must not stop for that hour.
TEST(Frame, KeepsItsIntervalsWhenTheServerTimeJumps) {
  for (const int hours : {-1, 1}) {
    Game game;
    game.frames(100, 1);
    zgame::SetServerTime(zgame::ServerTime() + hours * 3'600'000);
    // This frame takes in whatever the jump itself triggers. The counts that follow are therefore
    // a clean baseline for the next 31 s, which hold exactly one 30 s interval.
    game.frames();
    const int pings = game.count(TIME_REQ), collections = Count("Util_GCMemory"),
              warnings = Count("Tower_Enemy_UpdateShowWarning"), seas = Count("MainMenuBar_RefreshSeaPVPShortCut");
    game.frames(31, 1);
    EXPECT_EQ(game.count(TIME_REQ), pings + 1) << hours;
    EXPECT_EQ(Count("Util_GCMemory"), collections + 1) << hours;
    EXPECT_GE(Count("Tower_Enemy_UpdateShowWarning"), warnings + 30) << hours;
    EXPECT_GE(Count("MainMenuBar_RefreshSeaPVPShortCut"), seas + 15) << hours;
  }
}

// Calls Gamelogic_Update directly instead of using frames(). The 60 s would cover two collections,
// yet none may run, and the next 30 s bring one rather than making up for those missed.
TEST(Frame, CollectsNoGarbageWhileTheHostIsBusy) {
  Game game;
  for (int second = 0; second < 60; ++second) {
    zgame::Clock_Step(1);
    Gamelogic_Update(enGameState_MainCity, 1, 1);
  }
  EXPECT_EQ(Count("Util_GCMemory"), 0);
  game.frames(30, 1);
  EXPECT_EQ(Count("Util_GCMemory"), 1);
}

TEST(Frame, ShowsTheNextTaskToAnIdlePlayer) {
  Game game;
  const auto shown = [] { return Count("MainMenuBar_FocusRecommandTask"); };
  game.frames(15, 1);
  EXPECT_EQ(shown(), 0);
  game.frames(1, 1);
  EXPECT_EQ(shown(), 1);

  // The tap and the changes of state split the next 31 s into stretches shorter than the 16 s of
  // idling needed above, so the task must not be shown again.
  game.frames(10, 1);
  const Page page = UI_CreatePageLayerByFileName("UI/ui_messageBoxHyperlink");
  ASSERT_TRUE(zgame::Screen_Tap(UI_GetButton(page, 126)));
  game.frames(10, 1);
  GetGameLogicManager().PutInState(enGameState_WildMap);
  game.frames(1, 1);
  GetGameLogicManager().PutInState(enGameState_MainCity);
  game.frames(10, 1);
  EXPECT_EQ(shown(), 1);
}

TEST(Frame, UpdatesTheMenuBarOfTheSeaBattle) {
  Game game;
  Util_SetSeaBattleServerID(901);
  GetAccountData().SetLocationServerID(901);
  Event_SeaPVP_Mainmenubar_Open();
  protocol::SeaDelayMessageList phases;
  protocol::SeaDelayMessage& phase = *phases.add_list();
  phase.set_type(SEA_WAR_END);
  // Server time is in milliseconds, so the phase starts 1.5 s from now: the status is hidden at
  // first and visible after three frames of one second.
  phase.set_starttime(zgame::ServerTime() + 1500);
  phase.set_endtime(zgame::ServerTime() + 60'000);
  game.deliver(SEA_DELAY_MESSAGE_NTF, phases);
  const auto tells = [] { return UI_GetNode(UI_GetPageLayerByName("UI/Event_SeaPVP_mainmenubar"), "Status").isVisible(); };
  EXPECT_FALSE(tells());
  game.frames(3, 1);
  EXPECT_TRUE(tells()) << "the end of the sea battle has begun";
  EXPECT_EQ(Count("MainMenuBar_RefreshSeaPVPShortCut"), 0);
}

TEST(Frame, ReportsTheIPAddressOncePerLogin) {
  Game game;
  const auto reports = [&] { return game.count(CLIENT_REPORT_USER_IP_REQ); };
  for (const char* unknown : {"", "0.0.0.0"}) {
    zgame::Platform_SetFact("TA_ip", unknown);
    game.frames(2, 1);
  }
  EXPECT_EQ(reports(), 0);
  zgame::Platform_SetFact("TA_ip", "10.1.2.3");
  game.frames(5, 1);
  EXPECT_EQ(reports(), 1);
  EXPECT_EQ(game.sent<protocol::SingleString>(CLIENT_REPORT_USER_IP_REQ).content(), "10.1.2.3");
  // Reloading the scripts forgets that the address was reported, as for a new login, so the same
  // address is sent again.
  reload_script_files();
  game.frames(1, 1);
  EXPECT_EQ(reports(), 2);
}
