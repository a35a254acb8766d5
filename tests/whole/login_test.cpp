/*
 * Runs login, logout, role switch and reconnect scenarios of the game client against a practice
 * server and portal that the tests can inspect and change. A test creates an Online, drives the
 * client with enterCity, tap, run and until, and reaches the other side through game.server. To
 * disturb an exchange it replaces a portal reply, mutes the server, cuts the connection inside a
 * chosen message or sends a kick, then answers the client's dialogs. Mutes, portal replies and
 * onSent handlers stay in force until they are reset, so the tests remove them before the login
 * that must succeed. ExpectSameAccount then compares the client's data with the server's role.
 */
#include "Enum/Login.h"
#include "Enum/AccountKey.h"
#include "Enum/Cmd.h"
#include "Enum/GameState.h"
#include "Enum/Item.h"
#include "core/AccountData.h"
#include "core/GameRecord.h"
#include "core/Host.h"
#include "gamestate/Reconnect.h"
#include "host/AccountData.h"
#include "host/Cjson.h"
#include "host/Connection.h"
#include "host/Log.h"
#include "host/Network.h"
#include "host/Platform.h"
#include "login/AccountCentre.h"
#include "login/Portal.h"
#include "outside/UserOption.h"
#include "practice/Session.h"
#include "protobuf/account2.pb.h"
#include "protobuf/login.pb.h"
#include "support/Online.h"

namespace {
constexpr char kReconnectDialog[] = "UI/ui_messageBoxHyperlink", kDialog[] = "UI/ui_messageBox";

// Builds a handler for game.server.onSent, which receives the command of a message that the server
// has sent. The lambda captures by value because it runs long after this function has returned.
// Callers pass a command other than CONNECT_KICK_NTF, so the kick can't trigger itself.
std::function<void(practice::Session&, int)> KickAfter(int last, int action) {
  return [=](practice::Session& session, int command) {
    if (command != last) return;
    protocol::KickConnection kick;
    kick.set_action(action);
    session.Send(CONNECT_KICK_NTF, kick);
    // The connection closes after the kick has gone out. An immediate close could lose the kick,
    // and the client would see an ordinary disconnection.
    session.connection->CloseWhenSent();
  };
}

// Finds the role by the ID that the client holds, so it works only after a login: at() throws if
// the server has no such role. The result is a reference, through which tests also change the
// server's data.
practice::Role& PlayedRole(Online& game) { return game.server.world.roles.at(GetAccountData().GetPlayerUserID()); }

// Expects the same account data in the game and on the server.
void ExpectSameAccount(Online& game) {
  const practice::Role& role = PlayedRole(game);
  zgame::CAccountData& account = GetAccountData();
  for (int resource : {RES_FOOD, RES_WOOD, RES_STONE, RES_IRON, RES_COIN, RES_DIAMOND})
    EXPECT_EQ(AccountData_GetResNumByType(resource), role.Amount(resource)) << resource;
  // The loop below starts from the server's buildings. Equal counts rule out an extra building in
  // the client.
  EXPECT_EQ(account.GetBuildingInfoLen(), role.buildings.buildings_size());
  for (const auto& building : role.buildings.buildings())
    EXPECT_EQ(account.GetBuildingInfoById(building.id()).GetSubParam().GetInt("Level"), building.level()) << building.type();
  // This loop also starts from the server's list, so an item that remains only in the client needs
  // a check of its own, such as the one for item 201 in SecondRoleHasItsOwnData.
  for (const auto& item : role.items.items()) EXPECT_EQ(account.GetProItemAmountById(item.id()), item.amount());
  for (const auto& troops : role.troops.totaltroops())
    EXPECT_EQ(account.GetTroopInfo().GetTotlalTroopsNumByType(troops.armytype()), troops.armycount());
}
}  // namespace

// The restart drops the client's account data while the server's world lives on. The second login
// must therefore use what the client has stored, and a second role on the server would show that
// it has registered again.
TEST(Login, RestartFindsTheSameAccount) {
  Online game;
  ASSERT_TRUE(game.enterCity());
  ExpectSameAccount(game);
  const int64_t user = GetAccountData().GetPlayerUserID();
  const AccountInfo account = GetAccountInfo();
  EXPECT_EQ(account.uid, user);
  EXPECT_EQ(account.account, PlayedRole(game).account);
  EXPECT_TRUE(practice::IsRight(account.password, game.server.world.passwords[account.account]));
  EXPECT_TRUE(Gamelogic_IsMsgReceiveComplete());

  game.start();
  // Without this check, the comparison after the second login could pass on data left over from
  // before the restart.
  EXPECT_EQ(GetAccountData().GetPlayerUserID(), 0);
  ASSERT_TRUE(game.enterCity());
  EXPECT_EQ(GetAccountData().GetPlayerUserID(), user);
  EXPECT_TRUE(GetAccountInfo() == account);
  EXPECT_EQ(game.server.world.roles.size(), 1u);
  ExpectSameAccount(game);
  // Neither the password nor the current token may appear in the log. An empty value would be
  // found at position 0 of a line, so the test also fails if the client has lost one of them.
  for (const std::string& line : zgame::LogLines()) {
    EXPECT_EQ(line.find(account.password), line.npos) << line;
    EXPECT_EQ(line.find(s_GameServerPath.m_token), line.npos) << line;
  }
}

TEST(Login, NoAutomaticLoginAfterALogout) {
  Online game;
  ASSERT_TRUE(game.enterCity());
  const int64_t user = GetAccountData().GetPlayerUserID();
  Login_LogOut();
  // The first pass checks the client that has just logged out, the second one a restarted client.
  // The restart at the end of the second pass precedes the manual login.
  for (int start = 0; start < 2; ++start) {
    // An automatic login needs time to leave the logo. A check right after the logout would pass
    // even if one had just begun.
    game.run(5);
    EXPECT_EQ(game.state(), enGameState_Logo) << start;
    game.start();
  }
  ASSERT_TRUE(game.enterCity());
  EXPECT_EQ(GetAccountData().GetPlayerUserID(), user);
  game.start();
  EXPECT_TRUE(game.until([&] { return game.state() == enGameState_MainCity; }))
      << "the start after a manual login must log in by itself";
}

// The login that has just failed must not be repeated automatically.
TEST(Login, NoAutomaticLoginAfterGivingUpUntilTheNextStart) {
  Online game;
  ASSERT_TRUE(game.enterCity());
  Login_GiveUp();
  game.run(5);
  EXPECT_EQ(game.state(), enGameState_Logo);
  // Unlike a logout, giving up lasts only until the restart. The client must now reach the city
  // without enterCity.
  game.start();
  EXPECT_TRUE(game.until([&] { return game.state() == enGameState_MainCity; }));
}

TEST(Login, SecondRoleHasItsOwnData) {
  Online game;
  ASSERT_TRUE(game.enterCity());
  practice::Role& first = PlayedRole(game);
  // The second role belongs to the same account but lives on another server, so the switch needs
  // no new login data.
  practice::Role& second = game.server.world.NewRole(first.account, practice::World::kServers[1]);
  // The roles must differ, or leftovers of the first one would go unnoticed. The second role has
  // two of item 301 and, unlike the first, none of item 201.
  second.items.clear_items();
  second.AddItem(301, 2);
  // The selection must be made before the switch, because the login that follows takes its role
  // from it.
  SetSelectServerID(second.user.homeserverid());
  SetSelectUserID(second.user.id());
  Gamelogic_SwitchAccount();
  // The old city is still open when the switch begins. Waiting for the logo ensures that enterCity
  // starts a new login.
  ASSERT_TRUE(game.until([] { return Online::state() == enGameState_Logo; }));
  ASSERT_TRUE(game.enterCity());
  EXPECT_EQ(GetAccountData().GetPlayerUserID(), second.user.id());
  EXPECT_EQ(GetAccountData().GetProItemAmountById(201), 0);
  ExpectSameAccount(game);
}

TEST(Login, SendsDeviceDataToServerAndPortal) {
  Online game;
  const char* const facts[] = {
      "osversion",     "brand",        "bundleID",        "macaddress",         "nettype",      "channel",
      "adid",          "androidID",    "country",         "appsFlyerId",        "deviceID",     "TA_os",
      "TA_os_version", "TA_bundle_id", "TA_network_type", "TA_system_language", "TA_device_id", "TA_ip"};
  // A fact's value contains its own name, so two swapped fields fail the comparison. The facts
  // must be set before the login because its request carries them.
  for (const char* fact : facts) zgame::Platform_SetFact(fact, std::string("my ") + fact);
  ASSERT_TRUE(game.enterCity());
  const auto login = game.sent<protocol::LoginInfo>(LOGIN_REQ);
  const protocol::TA_Struct& analytics = login.taprepro();
  const std::pair<std::string, const char*> told[] = {{login.osversion(), "osversion"},
                                                      {login.devicename(), "brand"},
                                                      {login.bundleid(), "bundleID"},
                                                      {login.macaddress(), "macaddress"},
                                                      {login.nettype(), "nettype"},
                                                      {login.channel(), "channel"},
                                                      {login.advid(), "adid"},
                                                      {login.androidid(), "androidID"},
                                                      {login.localecountry(), "country"},
                                                      {login.thirdpartdeviceid(), "appsFlyerId"},
                                                      {login.deviceid(), "deviceID"},
                                                      {analytics.taos(), "TA_os"},
                                                      {analytics.taos_version(), "TA_os_version"},
                                                      {analytics.tabundle_id(), "TA_bundle_id"},
                                                      {analytics.tanetworktype(), "TA_network_type"},
                                                      {analytics.tasystemlanguage(), "TA_system_language"},
                                                      {analytics.tadeviceid(), "TA_device_id"},
                                                      {analytics.taip(), "TA_ip"}};
  for (const auto& [value, fact] : told) EXPECT_EQ(value, std::string("my ") + fact);
  // The portal uses names of its own: adid arrives here as open_udid, but as advid in the login
  // request.
  const zgame::Cjson auth = zgame::Cjson::Create(game.server.portalVisits["auth"]);
  EXPECT_EQ(auth.GetValueStr("device_id"), "my deviceID");
  EXPECT_EQ(auth.GetValueStr("open_udid"), "my adid");
}

TEST(Login, SendsTheChosenLanguage) {
  Online game;
  // The choice travels three ways: as the text "4" in the login request, as the number 4 in the
  // language request, and as the number 4 in the portal query for announcements.
  UserOption_language_Select("ru");
  ASSERT_TRUE(game.enterCity());
  EXPECT_EQ(game.sent<protocol::LoginInfo>(LOGIN_REQ).locale(), "4");
  EXPECT_EQ(game.sent<protocol::SetUserLangReq>(SET_USER_LANG_REQ).lang(), 4);
  EXPECT_EQ(zgame::Cjson::Create(game.server.portalVisits["GetEmergencyAnnonce"]).GetValueInt("language"), 4);
}

// Two proxies don't work. The player can choose each of them, and can still reconnect afterwards.
TEST(Login, EveryProxyCanBeChosen) {
  Online game;
  ASSERT_TRUE(game.enterCity());
  // The proxies differ only in their ports, which lets the loop below tell which one has been
  // chosen.
  Login_SaveNetProxyList(
      zgame::Cjson::Create(R"([{"proxy_ip":"127.0.0.1","proxy_port":"1"},{"proxy_ip":"127.0.0.1","proxy_port":"2"}])"));
  game.server.CutConnections();
  // A tap on the link moves on to the next proxy in the list. The attempt fails, and the dialog
  // must come back for the second pass.
  for (const int port : {1, 2}) {
    ASSERT_TRUE(game.until([] { return UI_HasPageLayer(kReconnectDialog); }));
    game.run(0.5);
    EXPECT_TRUE(game.tap(kReconnectDialog, "Link"));
    EXPECT_EQ(s_GameServerPath.m_port, port);
    game.run(1);
  }
  // The last choice was the broken proxy on port 2. Retry must nevertheless find a working address
  // within 5 seconds.
  EXPECT_TRUE(game.tap(kReconnectDialog, "Right"));
  EXPECT_TRUE(
      game.until([] { return !UI_HasPageLayer(kReconnectDialog) && zgame::ClientSink::GetInstance().IsConnected(); }, 5));
}

// The connection is lost in the city, and perhaps again during the reconnect. Retry must keep the player in the city.
TEST(Login, ReconnectKeepsThePlayerInTheCity) {
  Online game;
  ASSERT_TRUE(game.enterCity());
  // With 0 the reconnect runs undisturbed. The other values break it while resources or buildings
  // are being sent.
  for (const int cutInside : {int{0}, int{SYNC_RES_NTF}, int{BUILDING_NTF}}) {
    SCOPED_TRACE(cutInside);
    game.server.CutConnections();
    ASSERT_TRUE(game.until([] { return !!UI_GetPageLayerByName(kReconnectDialog); }));
    // A client that kept its old data after the reconnect would pass the comparison below if
    // nothing had changed in the meantime.
    PlayedRole(game).Add(RES_FOOD, 77);  // the data changes while the game is offline
    PlayedRole(game).AddItem(201, 1);
    game.server.cutInside = cutInside;
    // An undisturbed reconnect needs one tap. If it is cut, the dialog returns within the 5
    // seconds and the next pass taps again.
    while (UI_GetPageLayerByName(kReconnectDialog)) {
      EXPECT_TRUE(game.tap(kReconnectDialog, "Right"));
      game.run(5);
    }
    EXPECT_EQ(Online::state(), enGameState_MainCity);
    EXPECT_FALSE(Gamelogic_GetIsQuickReconnect());
    ExpectSameAccount(game);
  }
}

// The connection is lost during a first login. The player sees a dialog and logs in again, with the same account.
TEST(Login, InterruptedFirstLoginContinuesWithItsAccount) {
  // These points lie at the login's answer, amid the account data and at the login's last message.
  for (const int cutInside : {int{LOGIN_ACK}, int{BUILDING_NTF}, int{CLIENT_CONFIG_NTF}}) {
    SCOPED_TRACE(cutInside);
    Online game;
    // The cut happens once. It isn't reset below, and yet the second login must get past the same
    // message.
    game.server.cutInside = cutInside;
    EXPECT_FALSE(game.enterCity());
    const Page told = UI_GetPageLayerByName("UI/ui_messageBox");
    ASSERT_TRUE(told);
    EXPECT_TRUE(zgame::Screen_Tap(UI_GetButton(told, "Middle")));
    ASSERT_TRUE(game.enterCity());
    // Two logins and one role: the second attempt must continue with the role of the first instead
    // of creating another.
    EXPECT_EQ(game.server.world.roles.size(), 1u);
    ExpectSameAccount(game);
  }
}

// The server closes the connection after the last message of the login.
TEST(Login, OffersAReconnectIfTheConnectionEndsWithTheLogin) {
  Online game;
  game.server.onSent = [&](practice::Session& session, int command) {
    if (command == CLIENT_CONFIG_NTF) session.connection->CloseWhenSent();
  };
  // The client has received the whole login, so it enters the city first and notices the lost
  // connection there.
  ASSERT_TRUE(game.enterCity());
  // A handler left in place would close the connection again if the reconnect repeats that
  // message.
  game.server.onSent = {};
  ASSERT_TRUE(game.until([] { return UI_HasPageLayer(kReconnectDialog); }));
  EXPECT_TRUE(game.tap(kReconnectDialog, "Right"));
  EXPECT_TRUE(game.until([] { return Gamelogic_IsMsgReceiveComplete(); }));
  ExpectSameAccount(game);
}

// The server disconnects the player during a login. After the player has answered the dialogs, the next login must work.
TEST(Login, PlayerCanLogInAgainAfterAKick) {
  for (const int after : {int{SESSION_TOKEN_NTF}, int{BUILDING_NTF}, int{CLIENT_CONFIG_NTF}}) {
    for (const int action : {CONNECT_KICK_ACTION_REPEAT_LOGIN, CONNECT_KICK_ACTION_SERVER_STOP}) {
      SCOPED_TRACE(std::to_string(after) + " " + std::to_string(action));
      Online game;
      game.server.onSent = KickAfter(after, action);
      const auto asked = [] { return UI_HasPageLayer(kReconnectDialog) || UI_HasPageLayer(kDialog); };
      // The result is ignored because it depends on the moment of the kick: after the last message
      // the client may already have reached the city.
      game.enterCity();
      ASSERT_TRUE(game.until(asked));
      // The kick handler is still active during this wait, so a login that the client started by
      // itself would be kicked as well.
      game.run(31);
      game.server.onSent = {};
      // Dialogs can follow one another. The limit of three keeps a dialog that won't close from
      // looping forever, and the checks below then report it.
      for (int dialogs = 0; asked() && dialogs < 3; ++dialogs) {
        for (const char* page : {kDialog, kReconnectDialog})
          for (const char* button : {"Middle", "Right"})
            if (UI_Find(UI_GetPageLayerByName(page), button).isShown()) game.tap(page, button);
        game.run(2);
      }
      ASSERT_TRUE(game.enterCity());
      EXPECT_FALSE(asked());
      EXPECT_EQ(game.server.world.roles.size(), 1u);
      ExpectSameAccount(game);
    }
  }
}

// The player chooses a city that can't be entered. After a tap on the dialog, the next login must enter the old city.
TEST(Login, FailedRoleSwitchReturnsToTheOldCity) {
  // The portal refuses the login, the server doesn't answer, or the server kicks the player after
  // the session token.
  enum { Refused, Silent, Kicked };
  for (const int how : {Refused, Silent, Kicked}) {
    SCOPED_TRACE(how);
    Online game;
    ASSERT_TRUE(game.enterCity());
    const int64_t user = GetAccountData().GetPlayerUserID();
    if (how == Refused) game.server.portalReplies["auth"] = {200, R"({"code":"2"})"};
    if (how == Kicked) game.server.onSent = KickAfter(SESSION_TOKEN_NTF, CONNECT_KICK_ACTION_SERVER_STOP);
    game.server.mute = how == Silent;
    Login_SwitchTo(practice::World::kServers[1], 0);
    ASSERT_TRUE(game.until([] { return UI_HasPageLayer("UI/ui_messageBox"); }));
    game.run(1);
    // The faults must be gone before the tap, which may already start the next login.
    game.server.portalReplies.clear();
    game.server.mute = false;
    game.server.onSent = {};
    EXPECT_TRUE(game.tap("UI/ui_messageBox", "Middle"));
    ASSERT_TRUE(game.enterCity());
    EXPECT_EQ(GetAccountData().GetPlayerUserID(), user);
  }
}

// The portal returns an error, invalid data or nothing instead of an account.
TEST(Login, PortalErrorShowsADialog) {
  // In order: an error code, text that isn't JSON, an empty body, JSON that isn't an object, an
  // HTTP error, and status 0 for no response.
  const practice::PortalReply answers[] = {
      {200, R"({"code":"2"})"}, {200, "<html>"}, {200, ""}, {200, "[]"}, {502, "oops"}, {0, ""}};
  for (const practice::PortalReply& answer : answers) {
    SCOPED_TRACE(answer.body);
    Online game;
    game.server.portalReplies["auth"] = answer;
    EXPECT_FALSE(game.enterCity());
    EXPECT_TRUE(UI_GetPageLayerByName("UI/ui_messageBox"));
    EXPECT_EQ(Online::state(), enGameState_Login);
    game.server.portalReplies.clear();
    // The portal comes before the game server, so a failure there must not leave a role behind.
    EXPECT_TRUE(game.server.world.roles.empty());
  }
}

// The portal returns a gateway that is down. The player can retry or cancel. The next login gets a working gateway.
TEST(Login, UnreachableGatewayCanBeTriedAgain) {
  Online game;
  // The reply is well-formed, so the client accepts it and fails later, when it connects to the
  // gateway.
  game.server.portalReplies["auth"] = {200, R"({"user_id":7,"token":"t","gate_ip":"127.0.0.1","gate_port":"1"})"};
  EXPECT_FALSE(game.enterCity());
  // Right retries and comes first, because the gateway is still down and the dialog must appear
  // again for Left, which cancels.
  for (const Control answer : {Control("Right"), Control("Left")}) {
    ASSERT_TRUE(game.until([] { return UI_HasPageLayer("UI/ui_messageBox"); }));
    game.run(1);
    EXPECT_TRUE(game.tap("UI/ui_messageBox", answer));
    EXPECT_FALSE(UI_HasPageLayer("UI/ui_messageBox"));
  }
  // The next login gets the portal's normal reply. It would fail if the client held on to the old
  // gateway's address.
  game.server.portalReplies.clear();
  EXPECT_TRUE(game.enterCity());
}

TEST(Login, SilentServerShowsADialog) {
  Online game;
  // The connection stays open, so no disconnection tells the client about the problem. It must
  // stop waiting by itself.
  game.server.mute = true;
  EXPECT_FALSE(game.enterCity());
  EXPECT_TRUE(UI_GetPageLayerByName("UI/ui_messageBox"));
}
