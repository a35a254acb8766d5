/*
 * Checks how players choose, delete and link accounts, roles and servers. The tests deliver server
 * messages directly or let a portal on the test server answer, then tap through the pages and look
 * at the stored account or the request that was sent. The stored account and the role list are
 * global, so each test sets up what it relies on after creating its game. Many steps run the game
 * for a second between opening a page and tapping it.
 */
#include "Enum/Cmd.h"
#include "Enum/GameState.h"
#include "UISystem/UIManager.h"
#include "core/AccountData.h"
#include "core/GameRecord.h"
#include "core/Time.h"
#include "core/Waiting.h"
#include "host/AccountData.h"
#include "host/Platform.h"
#include "host/Screen.h"
#include "host/calls.h"
#include "login/AccountCentre.h"
#include "login/PlatformLogin.h"
#include "login/Portal.h"
#include "login/RoleDeletion.h"
#include "login/RoleList.h"
#include "protobuf/account2.pb.h"
#include "protobuf/common.pb.h"
#include "protobuf/login.pb.h"
#include "support/Portal.h"

namespace {
struct Role {
  int64_t user;
  int server, power;
  double deletedIn = 0;  // in seconds; 0 if the role isn't being deleted
};
// Sends the roles as the server's answer to a role list request. Deadlines are in milliseconds of
// server time, so deletedIn = 60 becomes now + 60000, and a negative value is a deadline that has
// passed.
void Deliver(Game& game, const std::vector<Role>& roles) {
  protocol::RoleList list;
  for (const Role& role : roles) {
    protocol::SimpleRole& entry = *list.add_list();
    entry.set_userid(role.user);
    entry.set_serverid(role.server);
    entry.set_power(role.power);
    if (role.deletedIn) entry.set_deletedeadline(GetCurrServerTime() + static_cast<int64_t>(role.deletedIn * 1000));
  }
  game.deliver(GET_ROLE_LIST_ACK, list);
}
}  // namespace

TEST(Roles, PutsTheHomeKingdomFirstAndSkipsDeletedRoles) {
  Game game;
  AccountData_SetCurrentHomeServerID(11);
  Deliver(game, {{1, 12, 90}, {2, 11, 10}, {3, 11, 50, 60}, {4, 13, 95, -60}});
  std::vector<int64_t> order;
  for (const protocol::SimpleRole& role : g_roleList) order.push_back(role.userid());
  // The roles of home kingdom 11 come first, then the others, each group by falling power: 50 and
  // 10, then 95 and 90.
  EXPECT_EQ(order, (std::vector<int64_t>{3, 2, 4, 1}));
  // The result is the first role in this order that isn't the given one and has no deadline ahead.
  // For 2, role 3 is passed over because it has 60 seconds left, and role 4 follows. For 4, it is
  // role 2.
  EXPECT_EQ(Login_Swtich_NewAcount(2).userID, 4);
  EXPECT_EQ(Login_Swtich_NewAcount(4).userID, 2);
  Deliver(game, {{2, 11, 10}, {3, 11, 50, 60}});
  // The only other role is being deleted, so there is nothing to switch to, and the user ID is 0.
  EXPECT_EQ(Login_Swtich_NewAcount(2).userID, 0);
}

TEST(Servers, ListsOnlyServersForANewRole) {
  Game game;
  Deliver(game, {{1, 12, 90}});
  protocol::ServerListInfo list;
  for (const auto& [id, open] : {std::pair{7, 1}, {30, 1}, {12, 1}, {13, 0}}) {
    protocol::ProServerInfo& server = *list.add_list();
    server.set_id(id);
    server.set_stat(open);
  }
  // Index 1 is server 30, the first row of the page later.
  list.mutable_list(1)->set_miniversion(1000);
  Login_GetServerList();
  game.deliver(GET_SERVER_LIST_ACK, list);
  const ListView rows = UI_GetListView(UI_GetPageLayerByName("UI/chooseServer"), 108);
  // Server 12 is left out because the player has a role there, and 13 because its state is 0. The
  // others are listed from the highest ID down.
  ASSERT_EQ(rows.getItems().size(), 2u);
  EXPECT_EQ(UI_GetButton(rows.getItem(0), 5).getIntUserData(), 30);
  EXPECT_EQ(UI_GetButton(rows.getItem(1), 5).getIntUserData(), 7);
  game.run(1);
  EXPECT_TRUE(zgame::Screen_Tap(UI_GetButton(rows.getItem(0), 5)));  // this server needs a newer version of the game
  game.run(1);
  EXPECT_TRUE(game.tap("UI/ui_messageBox", 1487));
  // Confirming the message opens an address outside the game instead of logging in, so the state
  // stays the same.
  EXPECT_EQ(zgame::OpenedAddresses().size(), 1u);
  EXPECT_EQ(zgame::CGameLogic::GetInstance().GetCurrentStateType(), enGameState_MainCity);
}

TEST(Roles, OpensPagesOnlyForPendingResponses) {
  const struct {
    const char* page;
    int answer;
    bool guest;
    void (*ask)();
  } cases[] = {{"UI/bindAcc", FB_LOGIN_SHOW_REWARD_ACK, true, Login_AccountCenterOpen},
               {"UI/accountCenter", GET_ROLE_LIST_ACK, false, Login_AccountCenterOpen},
               {"UI/chooseServer", GET_SERVER_LIST_ACK, false, Login_GetServerList}};
  for (const auto& test : cases) {
    SCOPED_TRACE(test.page);
    Game game;
    g_isGuestAcc = test.guest;
    test.ask();
    // The request is made once, but the response comes twice. The first one opens the page and
    // uses up the request, so the second must not open it again.
    for (const bool opens : {true, false}) {
      game.deliver(test.answer);
      EXPECT_EQ(UI_HasPageLayer(test.page), opens);
      UI_ClosePageLayerByName(test.page);
    }
  }
}

// The number that the player types decides which role is deleted.
TEST(RoleDeletion, AcceptsOnlyACompleteNumber) {
  // Commas and spaces around the number are accepted. Letters, an empty field and a number too
  // large for 64 bits all send 0. 9007199254740993 is 2^53 + 1, which a double would round to
  // another role's ID.
  const std::pair<const char*, int64_t> cases[] = {{"1,234", 1234}, {" 77 ", 77}, {"9007199254740993", 9007199254740993},
                                                   {"12ab", 0},     {"", 0},      {"99999999999999999999", 0}};
  for (const auto& [typed, sent] : cases) {
    Game game;
    OpenAccount_Delect_Info(protocol::SimpleRole());
    game.run(1);
    EXPECT_TRUE(game.tap("UI/account_Delect_Info", 7));
    game.run(1);
    const Page page = UI_GetPageLayerByName("UI/account_Delect_Tips");
    EXPECT_TRUE(zgame::Screen_Type(UI_GetTextField(page, 4), typed));
    EXPECT_TRUE(zgame::Screen_Tap(UI_GetButton(page, 5)));
    EXPECT_EQ(game.sent<protocol::SingleInt64>(DELETE_GS_ROLE_REQ).id(), sent) << typed;
  }
}

TEST(RoleDeletion, ClearsThePreviousNumber) {
  Game game;
  // In the second round nothing is typed, so 0 must be sent. If the field or a variable kept its
  // value, 1234 would be sent again.
  for (const int64_t typed : {1234, 0}) {
    OpenAccount_Delect_Info(protocol::SimpleRole());
    game.run(1);
    EXPECT_TRUE(game.tap("UI/account_Delect_Info", "Ok"));
    game.run(1);
    const Page page = UI_GetPageLayerByName("UI/account_Delect_Tips");
    if (typed) EXPECT_TRUE(zgame::Screen_Type(UI_GetTextField(page, "Number"), std::to_string(typed)));
    // Without this, the check could find the request of the round before.
    game.forgetSent();
    EXPECT_TRUE(game.tap("UI/account_Delect_Tips", "Ok"));
    EXPECT_EQ(game.sent<protocol::SingleInt64>(DELETE_GS_ROLE_REQ).id(), typed);
    game.tap("UI/account_Delect_Tips", "Cancel");
    WaitingConnnect_End();
  }
}

TEST(Binding, KeepsTheGuestAccountUnlessThePortalConfirms) {
  // An error code, a page that isn't JSON, an empty reply and an object without a code must all
  // count as a refusal.
  for (const char* reply : {R"({"code":8})", "<html>", "", "{}"}) {
    SCOPED_TRACE(reply);
    PortalGame game;
    const AccountInfo guest{"anonymous", "guest1", "secret", "device", 1001};
    SetAccountInfo(guest);
    zgame::Platform_SetFact("channelId", "facebook");
    zgame::Platform_SetFact("userId", "77");
    m_curUseHttpData->httpUrl = game.server.portalAddress();
    game.answer("bind", reply);
    Login_FBLogin(true);
    // The platform reports its login with this command. The game then reads the channel and user
    // set above and asks the portal, so the facts and the answer must be in place before.
    Gamelogic_dealCmdInMainThread(R"({"cmd":"loginCB","result":1})");
    ASSERT_TRUE(game.until([] { return UI_HasPageLayer("UI/ui_messageBox"); }, 10));
    EXPECT_TRUE(GetAccountInfo() == guest);
    EXPECT_TRUE(*g_isGuestAcc);
  }
}

// A guest can only log in on this device. Once the account is linked, the city belongs to the other account.
TEST(Guest, ReturnsToTheSameCityUnlessItWasBound) {
  // Without binding, the player only switches to the other account, and the guest button brings
  // back the same guest. With binding, it must give a different anonymous account, because the old
  // one now belongs to the other login.
  for (const bool binds : {false, true}) {
    PortalGame game;
    const AccountInfo guest{"anonymous", "guest1", "secret", "device", 1001};
    SetAccountInfo(guest);
    GetGameLogicManager().PutInState(enGameState_Logo);
    m_curUseHttpData->httpUrl = game.server.portalAddress();
    zgame::Platform_SetFact("channelId", "facebook");
    zgame::Platform_SetFact("userId", "77");
    game.answer("bind", R"({"code":0})");
    Login_FBLogin(binds);
    Gamelogic_dealCmdInMainThread(R"({"cmd":"loginCB","result":1})");
    ASSERT_TRUE(game.until([] { return GetAccountInfo().type == "facebook"; }, 10));
    Login_ChannelMainSelect();
    game.run(1);
    ASSERT_TRUE(game.tap("UI/channelSelectMain", "Guest"));
    EXPECT_EQ(GetAccountInfo().type, "anonymous");
    EXPECT_EQ(GetAccountInfo() == guest, !binds);
  }
}

// The secure store was lost, but not the rest of the game record. The portal refuses the old account.
TEST(Guest, StartsAnewWithoutPasswordAndDeviceID) {
  for (const bool hasOtherAccount : {false, true}) {
    Game game;
    SetAccountInfo({"anonymous", "guest1", "", "", 1001});
    // The account set last is the current one. In this round the damaged guest account is
    // therefore not the current one when the button is tapped.
    if (hasOtherAccount) SetAccountInfo({"facebook", "facebook:77", "secret", "device", 1002});
    Login_ChannelMainSelect();
    game.run(1);
    ASSERT_TRUE(game.tap("UI/channelSelectMain", "Guest"));
    // The old name must go, since it is useless without its password. The new device ID lets the
    // portal create another guest.
    EXPECT_EQ(GetAccountInfo().account, "");
    EXPECT_NE(GetAccountInfo().openID, "");
  }
}
