/*
 * Plays sessions from the logo into the city, breaks the connection in different situations and
 * checks which dialog the player gets and what its buttons do. Session wraps the steps that the
 * tests repeat: entering the city, losing the connection and tapping a button. The usual path is
 * entersCity, then losesConnection, then a tap on "Right" to reconnect or "Left" to log out. Other
 * tests silence the server, or call the game's handlers for a lost connection or a refused login
 * directly.
 */
#include "gamestate/Reconnect.h"
#include "Enum/Cmd.h"
#include "Enum/GameState.h"
#include "Enum/MenuBar.h"
#include "UISystem/UIManager.h"
#include "core/GameRecord.h"
#include "core/Waiting.h"
#include "gamestate/Load.h"
#include "host/AccountData.h"
#include "host/HeroBattle.h"
#include "host/Network.h"
#include "host/Screen.h"
#include "host/calls.h"
#include "login/Portal.h"
#include "outside/MainMenuBar.h"
#include "protobuf/login.pb.h"
#include "support/Portal.h"

namespace {
constexpr char kLost[] = "UI/ui_messageBoxHyperlink", kBox[] = "UI/ui_messageBox", kWaiting[] = "UI/Waiting_connect";

// Starts at the logo with an anonymous account. The constructor only begins the login, so a test
// that needs the city has to call entersCity first.
struct Session : PortalGame {
  Session() {
    SetAccountInfo(CreatetAnonymousAccountInfo());
    gamestate_Start_GameLogo();
  }
  bool entersCity() {
    // Reaching the state is not enough: touches are still locked for a while after it, and a tap
    // in that time would be lost.
    return reaches(enGameState_MainCity) && until([] { return zgame::Screen_IsTouchEnabled(); });
  }
  bool tap(const char* page, Control button) {
    // Hides the tap of Game, so that a tap in these tests comes 0.4 s after the step before it.
    run(0.4);
    return Game::tap(page, button);
  }
  bool losesConnection() {
    // Cutting the connections is not noticed at once, so the method waits for the dialog. A true
    // result means that kLost is open.
    server.CutConnections();
    return until([] { return UI_HasPageLayer(kLost); });
  }
};
}  // namespace

TEST(Reconnect, ReturnsToTheSameScene) {
  Session game;
  ASSERT_TRUE(game.entersCity());
  ASSERT_TRUE(game.losesConnection());
  // Drops the login request of the first entry. Without this, the count of LOGIN_REQ below would
  // include it and could not prove that one tap sends one request.
  game.forgetSent();
  ASSERT_TRUE(game.tap(kLost, "Right"));
  EXPECT_FALSE(UI_HasPageLayer(kLost));
  EXPECT_TRUE(UI_HasPageLayer(kWaiting)) << "the spinner is shown during the attempt";
  EXPECT_TRUE(game.until([] { return !Gamelogic_GetIsQuickReconnect(); }));
  EXPECT_TRUE(game.until([] { return Gamelogic_IsMsgReceiveComplete(); }));
  EXPECT_EQ(game.count(LOGIN_REQ), 1);
  EXPECT_FALSE(UI_HasPageLayer(kWaiting));
  EXPECT_EQ(game.state(), enGameState_MainCity);
}

TEST(Reconnect, KeepsTheTaskBarHiddenOnTheWorldMap) {
  Session game;
  ASSERT_TRUE(game.entersCity());
  MainMenuBar_SwitchToWMState();
  ASSERT_TRUE(game.reaches(enGameState_WildMap));
  game.run(3);
  ASSERT_TRUE(game.losesConnection());
  ASSERT_TRUE(game.tap(kLost, "Right"));
  // The flag has to be seen on before the next line waits for it to go off. Otherwise that wait
  // could succeed at once with the values from before the attempt.
  ASSERT_TRUE(game.until([] { return Gamelogic_GetIsQuickReconnect(); }));
  ASSERT_TRUE(game.until([] { return !Gamelogic_GetIsQuickReconnect() && Gamelogic_IsMsgReceiveComplete(); }));
  game.run(1);
  EXPECT_FALSE(UI_Find(UI_GetPageLayerByName("UI/ui_mainmenubar"), MenuBar::kTaskBar).isVisible());
}

TEST(Reconnect, IsOfferedWhenTheServerStopsResponding) {
  Session game;
  ASSERT_TRUE(game.entersCity());
  // A quiet player is no reason for the dialog: 90 s pass while the server still responds. After
  // it goes silent, the dialog must stay away for 59 s and be open after 59 + 32 = 91 s.
  game.run(90);
  EXPECT_FALSE(UI_HasPageLayer(kLost));
  game.server.mute = true;
  game.run(59);
  EXPECT_FALSE(UI_HasPageLayer(kLost));
  game.run(32);
  EXPECT_TRUE(UI_HasPageLayer(kLost));
}

// A load closes the dialog about the failed attempt. The player must be able to reconnect in the next scene.
TEST(Reconnect, IsOfferedAgainAfterAFailureAndALoad) {
  Session game;
  ASSERT_TRUE(game.entersCity());
  ASSERT_TRUE(game.losesConnection());
  s_GameServerPath.m_port = 1;  // no server uses this port
  ASSERT_TRUE(game.tap(kLost, "Right"));
  ASSERT_TRUE(game.until([] { return UI_HasPageLayer(kBox); }));
  game.frames(2);
  EXPECT_FALSE(UI_HasPageLayer(kLost)) << "the error dialog is already open";
  gamestate_Start_load_WorldMap();
  ASSERT_TRUE(game.reaches(enGameState_WildMap));
  game.frames(2);
  // Either dialog gives the player a way on. Having neither would leave the world map without a
  // connection and without a button to restore it.
  EXPECT_TRUE(UI_HasPageLayer(kBox) || UI_HasPageLayer(kLost));
}

TEST(Reconnect, KeepsItsDialogOpenAndOnTop) {
  Session game;
  ASSERT_TRUE(game.entersCity());
  // Starts the switch to the world map without waiting for it, so the connection breaks during the
  // transition. The dialog must survive the change of state.
  MainMenuBar_SwitchToWMState();
  ASSERT_TRUE(game.losesConnection()) << "the connection is lost while the mist closes";
  ASSERT_TRUE(game.reaches(enGameState_WildMap));
  game.run(2);
  EXPECT_TRUE(UI_HasPageLayer(kLost));
  UI_CreatePageLayerByFileName("UI/Mail_Main_List");  // a page above the dialog, such as the result of a battle
  EXPECT_TRUE(game.tap(kLost, "Right"));
}

TEST(Reconnect, IsOfferedAfterTheCurrentLoad) {
  // Both handlers must put the dialog off until the load ends, so each one gets its own session
  // and runs through the same steps.
  for (const auto told : {Gamelogic_SocketClosed, Login_SocketConnectFailed}) {
    Session game;
    ASSERT_TRUE(game.entersCity());
    gamestate_Start_load_WorldMap();
    ASSERT_TRUE(game.reaches(enGameState_Loading));
    game.frames(4);
    // The client closes its own socket and the handler is called by hand. This fixes the moment of
    // the loss inside the load, instead of leaving it to the time that a cut needs to be noticed.
    zgame::ClientSink::GetInstance().Close();
    told();
    EXPECT_FALSE(UI_HasPageLayer(kLost));
    zgame::Screen_ReleaseKey(zgame::Key_Back);  // opens the dialog to quit the game, which stays open
    ASSERT_TRUE(game.reaches(enGameState_WildMap));
    // The quit dialog is still open here, and it must not keep the postponed dialog from
    // appearing.
    EXPECT_TRUE(game.until([] { return UI_HasPageLayer(kLost); }));
  }
}

// The connection is lost right after the login request. The timeout of that attempt must not affect the next one.
TEST(Reconnect, StopsTheTimeoutOfAFailedAttempt) {
  Session game;
  ASSERT_TRUE(game.entersCity());
  ASSERT_TRUE(game.losesConnection());
  // Silences the server after the loss, so that the new attempt gets as far as sending its login
  // request and then hangs.
  game.server.mute = true;
  game.forgetSent();
  ASSERT_TRUE(game.tap(kLost, "Right"));
  ASSERT_TRUE(game.until([&] { return game.wasSent(LOGIN_REQ); }));
  ASSERT_TRUE(game.losesConnection());
  game.server.mute = false;
  // Gives a leftover timeout of the first attempt 31 s to open kBox. The tap comes after this
  // wait, so a box seen here can't belong to the second attempt.
  game.run(31);
  EXPECT_FALSE(UI_HasPageLayer(kBox));
  ASSERT_TRUE(game.tap(kLost, "Right"));
  EXPECT_TRUE(game.until([] { return Gamelogic_IsMsgReceiveComplete(); }));
}

// The server doesn't respond, and the player switches to another role before the timeout.
TEST(Logout, StopsTheTimeoutsOfTheOldSession) {
  Session game;
  game.server.mute = true;
  ASSERT_TRUE(game.until([&] { return game.wasSent(LOGIN_REQ); }));
  // Of these 29 s, 20 pass before the switch of accounts. A timer that survives it would fire 9 s
  // later, which the entry into the city and the second run of 20 s cover.
  WaitingConnnect_Start(29, {.onTimeOut = [] { ADD_FAILURE() << "a timeout of the old session has run in the new one"; }});
  game.run(20);
  // The chosen server and user have to be set before the switch and must survive it, since the new
  // login request is expected to carry them.
  SetSelectServerID(12);
  SetSelectUserID(777);
  game.forgetSent();
  Gamelogic_SwitchAccount();
  // The server answers again only after the switch, so the old login request can't complete in the
  // meantime.
  game.server.mute = false;
  ASSERT_TRUE(game.reaches(enGameState_Logo));
  EXPECT_TRUE(game.server.sessions().empty()) << "the server must have closed the old session";
  ASSERT_TRUE(game.entersCity());
  EXPECT_EQ(game.sent<protocol::LoginInfo>(LOGIN_REQ).userid(), 777);
  EXPECT_EQ(game.sent<protocol::LoginInfo>(LOGIN_REQ).serverid(), 12);
  EXPECT_EQ(game.server.sessions().size(), 1u);
  game.run(20);
  EXPECT_FALSE(UI_HasPageLayer(kBox));
  EXPECT_EQ(game.state(), enGameState_MainCity);
}

TEST(Logout, IsOfferedWhenTheConnectionIsLost) {
  Session game;
  ASSERT_TRUE(game.entersCity());
  ASSERT_TRUE(game.losesConnection());
  ASSERT_TRUE(game.tap(kLost, "Left"));
  EXPECT_TRUE(game.reaches(enGameState_Logo));
  EXPECT_FALSE(UI_HasPageLayer(kLost));

  // The same game enters the city a second time, which also shows that a logout from the dialog
  // leaves a state from which a login works.
  ASSERT_TRUE(game.entersCity());
  ASSERT_TRUE(game.losesConnection());
  // With no gateway to connect to, "Right" can't start an attempt and has to lead back to the logo
  // like a logout.
  s_GameServerPath = {};  // the gateway is unknown
  ASSERT_TRUE(game.tap(kLost, "Right"));
  EXPECT_FALSE(UI_HasPageLayer(kLost));
  EXPECT_TRUE(game.reaches(enGameState_Logo));
}

TEST(Reconnect, IsNotOfferedBeforeTheGameHasLoaded) {
  for (const int state : {enGameState_Logo, enGameState_Login, enGameState_Download, enGameState_Loading}) {
    Game game(state);
    // The spinner is started before the loss, so the test also proves that the handler leaves no
    // spinner behind in these states.
    WaitingConnnect_Start();
    Gamelogic_SocketClosed();
    EXPECT_FALSE(UI_HasPageLayer(kWaiting)) << state;
    EXPECT_FALSE(UI_HasPageLayer(kLost)) << state;
  }
  // The counterpart to the loop: a battle counts as loaded, so the loss pauses the fight and the
  // dialog is offered.
  Game game(enGameState_GeneralBattle);
  UI_CreatePageLayerByFileName("UI/GeneralFightMenuBar");
  Gamelogic_SocketClosed();
  EXPECT_TRUE(zgame::CHeroBattle::GetInstance().IsPVEFightPause());
  EXPECT_TRUE(UI_HasPageLayer(kLost));
}

TEST(Reconnect, RetriesARefusedLoginWithOrWithoutThePortal) {
  Session game;
  ASSERT_TRUE(game.entersCity());
  game.server.portalVisits.clear();
  game.forgetSent();
  // The flag decides how the retry goes. While it is on, the retry sends the login request without
  // a new "auth" visit to the portal. While it is off, the retry has to ask the portal again.
  Gamelogic_SetIsQuickReconnect(true);
  Gamelogic_LoginFailedNotfity("no");
  ASSERT_TRUE(game.tap(kBox, "Right"));
  EXPECT_TRUE(game.until([&] { return game.wasSent(LOGIN_REQ); }));
  EXPECT_EQ(game.server.portalVisits.count("auth"), 0u);

  Gamelogic_SetIsQuickReconnect(false);
  Gamelogic_LoginFailedNotfity("no");
  ASSERT_TRUE(game.tap(kBox, "Right"));
  EXPECT_TRUE(game.wasAsked("auth"));
}
